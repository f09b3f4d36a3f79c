#pragma once

#include <memory>
#include <string>

namespace rt {
class DisplayObjectContainer;
class MovieClip;
} // namespace rt

namespace game {

// Makes the clips of the interface by their plain names, in the art of one family of devices.
class SymbolCreator {
public:
    virtual ~SymbolCreator() = default;

    // Null when the family has no such clip. With `stop`, its nested clips stand still.
    virtual std::shared_ptr<rt::MovieClip> getSymbol(const std::string& name, bool stop = false) const;
    void stopAll(const rt::DisplayObjectContainer& clip) const;
    virtual std::string getSymbolName(const std::string& name) const = 0;
};

class SDSymbolCreator : public SymbolCreator {
public:
    std::string getSymbolName(const std::string& name) const override { return name; }
};

class HDSymbolCreator : public SymbolCreator {
public:
    std::string getSymbolName(const std::string& name) const override { return name + "_HD"; }
};

// Phone art is drawn for a screen of 1136 x 640 and scaled to the height of this one.
class PhoneSymbolCreator : public SymbolCreator {
public:
    static constexpr int BASE_WIDTH = 1136;
    static constexpr int BASE_HEIGHT = 640;

    std::shared_ptr<rt::MovieClip> getSymbol(const std::string& name, bool stop = false) const override;
    std::string getSymbolName(const std::string& name) const override;
};

} // namespace game

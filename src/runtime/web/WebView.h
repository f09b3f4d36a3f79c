#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/display/TextFormat.h"

#include <cstdint>

namespace rt {

struct WebBlock;

// The page is about to be left for another; a listener may prevent that.
class LocationChangeEvent : public Event {
public:
    static constexpr const char* LOCATION_CHANGING = "locationChanging";
    explicit LocationChangeEvent(std::string address)
        : Event(LOCATION_CHANGING, false, true), location(std::move(address))
    {
    }
    std::string location;
};

// A page of the web, plainly: its texts and links, in the given width and as high as they need.
// Raises "complete" or "error" after each loading.
class WebView : public Sprite {
public:
    struct Look {
        TextFormat text, heading;
        std::uint32_t linkColor;
    };
    WebView(double width, Look look);
    ~WebView() override;

    void load(const std::string& address);                    // ends a loading that is under way
    const std::string& location() const { return mLocation; } // of the page that is shown

private:
    struct Loading;

    void show(std::string_view html);
    void addBlock(const WebBlock& block, double& y);
    void follow(const std::string& link);

    double mWidth;
    Look mLook;
    std::string mLocation;
    std::unique_ptr<Loading> mLoading;
};

} // namespace rt

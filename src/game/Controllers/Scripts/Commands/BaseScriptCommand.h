#pragma once

#include "runtime/display/MovieClip.h"
#include "runtime/events/Owner.h"

#include <pugixml.hpp>

#include <functional>
#include <string>

namespace game {

// One step of a tutorial script: either it does something, or it waits for something. The steps
// are made once, and run again whenever their script does.
class BaseScriptCommand : public rt::Owner {
public:
    explicit BaseScriptCommand(pugi::xml_node data) : mDataObject(data) {}

    virtual void execute() = 0; // ends with complete(), now or later, once
    virtual void terminate() {} // undoes what lasts

    std::function<void()> onCompleteHandler;

    std::string describe() const; // its number in the script, and the element there
    std::string text(const char* attribute) const { return mDataObject.attribute(attribute).value(); }

    // The tutorial's dialogue: one clip for all steps, from the first one that shows it; else null.
    static std::shared_ptr<rt::MovieClip>& tutorialMC();

protected:
    void complete();
    double number(const char* attribute) const; // 0 when there is none

    pugi::xml_node mDataObject;
};

} // namespace game

/*
 * Sets up a runtime with a stage, a clip library over the test's folder and a clock that moves
 * only when told to. Tests describe clips as short SVG texts, put them on the stage with show(),
 * and drive them with tap(), frames() and wait(). Frames and timers are advanced separately, so a
 * test decides exactly how much of each has passed.
 */
#pragma once

#include "FolderFixture.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

#include <gmock/gmock.h>

// Controls over small clips, on a stage that takes pointer and keys as the window delivers them.
class ToolkitTest : public FolderTest, public rt::Owner {
protected:
    static constexpr double WIDTH = 1024, HEIGHT = 768;

    ToolkitTest()
    {
        runtime.stage = stage;
        runtime.clips = std::make_shared<rt::ClipLibrary>(folder);
        game::ConfigurationManager::setDevice("google");
    }

    static std::string svg(const std::string& content, const std::string& attributes = "")
    {
        return "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 100' " + attributes + ">" + content + "</svg>";
    }
    // Parses the text straight from memory, without a file in the folder, and leaves the clip off
    // the stage.
    std::shared_ptr<rt::MovieClip> clip(const std::string& content, const std::string& attributes = "") const
    {
        const std::string file = svg(content, attributes);
        return std::make_shared<rt::MovieClip>(runtime.clips->parse(rt::asBytes(file), "test.svg"));
    }
    // A clip on the stage.
    std::shared_ptr<rt::MovieClip> show(const std::string& content, const std::string& attributes = "", double x = 0)
    {
        auto made = clip(content, attributes);
        made->setX(x);
        stage->addChild(made);
        return made;
    }

    static std::string box(const std::string& name, double width = 20, double height = 20, double x = 0, double y = 0)
    {
        return "<g id='" + name + "' transform='translate(" + std::to_string(x) + " " + std::to_string(y) +
               ")'><rect width='" + std::to_string(width) + "' height='" + std::to_string(height) + "'/></g>";
    }
    static rt::Point middleOf(const rt::DisplayObject& node)
    {
        // The node has to be on the stage, since its bounds are measured in the coordinates of the
        // stage, the same ones that tap() uses.
        const rt::Rect area = node.getBounds(node.stage());
        return {area.x + area.width / 2, area.y + area.height / 2};
    }
    void tap(rt::Point point)
    {
        // The pointer moves there first, so that the stage knows what lies under it before the
        // press.
        stage->pointerMove(point);
        stage->pointerDown(point);
        stage->pointerUp(point);
    }
    void tap(const rt::DisplayObject& node) { tap(middleOf(node)); }
    void frames(int count)
    {
        while (count-- > 0) stage->runFrame();
    }
    // Moves the clock and runs the timers that have become due. It calls for no frame; frames()
    // does that.
    void wait(double ms)
    {
        clock.advance(ms);
        runtime.loop->runDue();
    }

    rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    // Refers to the clock that the runtime owns, so it has to be declared after the runtime. The
    // cast holds because the line above passes in a SteppedClock.
    rt::SteppedClock& clock = static_cast<rt::SteppedClock&>(*runtime.clock);
    std::shared_ptr<rt::Stage> stage = std::make_shared<rt::Stage>(WIDTH, HEIGHT);
};

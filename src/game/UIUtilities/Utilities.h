#pragma once

#include "game/UIUtilities/ItemObject.h"
#include "runtime/events/Owner.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace rt {
class DisplayObject;
class DisplayObjectContainer;
class Json;
class MovieClip;
class TextField;
struct TextFormat;
} // namespace rt

namespace game {

// What a text shall look like beside its font; what isn't set stays as the art has it.
struct TextStyle {
    std::optional<std::uint32_t> color{};
    std::optional<double> leading{};
    std::optional<double> letterSpacing{};
    bool bold = false;
    std::optional<double> size{};
};

// Small helpers that all windows share.
class Utilities {
public:
    // --- texts on the screen
    // Gives the field the game's own font, also for texts set later. Nothing for a missing field,
    // or one that has it already.
    static void setDefaultTextFieldStyle(rt::TextField* field, const TextStyle& style = {});
    // The same for the text that the field shows now. Returns the field's new format.
    static rt::TextFormat setTextFieldStyle(rt::TextField& field, const TextStyle& style = {});
    // Shows the field's text in one colour ("#rrggbb"; empty: its own), with "<br/>" as line break.
    static void setHTMLTextStyle(rt::TextField& field, const std::string& color = "", const TextStyle& style = {});
    // For fields whose texts hold paragraphs: "p" gets this format.
    static void setHTMLTextStyleSheet(rt::TextField& field, rt::TextFormat paragraph, bool bold = false);
    // A window without this field is an error, of the world or the caller.
    static rt::TextField& textField(const rt::DisplayObjectContainer& window, const std::string& path);
    // Sets the text of a field, in the game's font.
    static rt::TextField& showText(const rt::DisplayObjectContainer& window, const std::string& path,
                                   const std::string& text);
    // What stands in an entry field at first. Who comes to the field has all of it selected, so that what he types
    // takes its place; a second press places the caret.
    static void setDefaultText(rt::TextField& field, const std::string& text);
    static void showWhole(rt::TextField& field, const std::string& text); // in smaller letters when it is long
    // Shortens the text with "..." until the field can show it whole.
    static void fitTextToField(rt::TextField& field, const std::string& text);

    // --- numbers and times; seconds are whole and not negative
    static std::string formatNumber(std::int64_t number);            // 2,500,000
    static std::string convertSeondosToClockDisplay(int seconds);    // 01:00:09, 05:07
    static std::string convertSecondsToMinutesDisplay(int seconds);  // 05:07, without the hours
    static std::string convertSecondsToTimeDisplay(int seconds);     // "1 std 5 min 7 sek "
    static std::string convertSecondsMinOrHoursDisplay(int seconds); // "59 min", "2 std"
    static std::string dateToString(double utcMs);                   // names a day

    // --- texts
    static bool accountValidation(const std::string& name);      // 3 to 12 letters and digits, a letter first
    static bool passwordValidation(const std::string& password); // 4 to 10 letters and digits
    static bool emailValidation(const std::string& address);
    static bool isStringAscii(const std::string& text); // without control characters
    static bool empty(const std::string& text) { return text.empty(); }
    static std::string capitalizeFirstLetter(const std::string& text);

    // --- the display tree
    static void removeAllChildren(rt::DisplayObjectContainer* container);
    static void setOnTop(rt::DisplayObject& node); // among its siblings
    // Runs the action now when the node is on the stage, else a little after it gets there.
    static void actionOnAddedToStage(rt::DisplayObject& node, const rt::Owner* owner, std::function<void()> action,
                                     double delayMs = 100, int priority = 0);
    // Plays one labelled part of a clip that waits hidden, such as "show" and "hide" of a pop-up.
    static void initPlayableMC(rt::MovieClip& clip);
    static void playLabelTillEnd(rt::MovieClip& clip, const std::string& label, bool visibleAtTheEnd = false);
    static void brightness(rt::DisplayObject& node, double offset); // -255 to 255; 0: plain

    // --- records and chance
    static bool isObjectEmpty(const rt::Json& record);
    static rt::Json& merge(rt::Json& target, const rt::Json& source); // the source's values win
    // What the lists of windows are given.
    template <class Item>
    static std::vector<ItemObject> convertItemsVectorToObjectsVector(const std::vector<Item>& items)
    {
        return {items.begin(), items.end()};
    }
    static double rand(double min, double max); // never max itself
};

} // namespace game

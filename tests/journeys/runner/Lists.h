#pragma once

#include "runtime/display/DisplayObject.h"

#include <optional>
#include <string>
#include <vector>

namespace journey {

// The symbol of a clip or picture, without the ending for a class of devices. Empty for all else.
std::string symbolOf(const rt::DisplayObject& node);

// What tells an entry of a list from the others: the texts that it shows, and the names of its pictures.
std::vector<std::string> marksOf(const rt::DisplayObject& entry);

// Phones show copies of a list's entries, which move when the list is pushed; the clips themselves
// stand still in a hidden one.
bool showsCopies(const rt::DisplayObject& list);
rt::Point distanceToCopy(const rt::DisplayObject& node); // 0 outside such lists

// How a finger pushes such a list to show what comes next, or before. Nothing when all is in view there.
struct Push {
    rt::Point from, to;
};
std::optional<Push> pushFor(const rt::DisplayObject& list, bool isOnwards);

} // namespace journey

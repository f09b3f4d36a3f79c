/*
 * Tells what the entries of a list show, and where to tap or push when the screen shows copies of
 * them. Each copy leads back to its clip through mc(), and that link is how distanceToCopy and
 * pushFor match the display's groups with a list. Both read the groups afresh on every call, since
 * copies move with each push. symbolOf and marksOf look at the clips alone and need no display.
 */
#include "Lists.h"

#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/HWItemContainer.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace journey {
namespace {

using game::HWDisplayObjectContainer;
using game::HWItemContainer;

// The entries' copies, list by list.
std::vector<std::vector<const HWItemContainer*>> shownLists()
{
    // A group without such copies still leaves an empty list here, and callers have to allow for
    // that. Without a display there are no lists at all.
    std::vector<std::vector<const HWItemContainer*>> lists;
    auto* display = game::HardwareRoomDisplay::instance();
    for (int layer = 0; display && layer < display->ScreenObjects().layers(); ++layer)
        for (const game::IHWRenderable* item : display->ScreenObjects().objects(layer)) {
            const auto* group = dynamic_cast<const HWDisplayObjectContainer*>(item);
            if (!group) continue;
            auto& list = lists.emplace_back();
            for (const auto& child : group->objects())
                if (const auto* copy = dynamic_cast<const HWItemContainer*>(child.originalObject.get()))
                    list.push_back(copy);
        }
    return lists;
}

void collectMarks(const rt::DisplayObject& node, std::vector<std::string>& marks)
{
    // A text of nothing but spaces gives no mark. A hidden child is left out with all that is
    // below it, but the node that the search starts from isn't tested.
    if (const auto* field = dynamic_cast<const rt::TextField*>(&node))
        if (field->text().find_first_not_of(' ') != std::string::npos) marks.push_back(field->text());
    // The symbol counts just for direct children of a node named "image"; clips elsewhere in the
    // entry add nothing but their texts.
    const bool isPicture = node.parent() && node.parent()->name == "image";
    if (const std::string symbol = symbolOf(node); isPicture && !symbol.empty()) marks.push_back(symbol);
    for (const auto& child : node.children())
        if (child->visible()) collectMarks(*child, marks);
}

} // namespace

std::string symbolOf(const rt::DisplayObject& node)
{
    const auto* clip = dynamic_cast<const rt::MovieClip*>(&node);
    if (!clip) return "";
    std::string symbol = clip->definition().symbol;
    // Each ending is tried once, in this order: "axe_phone_HD" loses "_HD", then "_phone", and
    // leaves "axe".
    for (const char* ending : {"_HD", "_phone", ".HD", ".phone"})
        if (symbol.ends_with(ending)) symbol.erase(symbol.size() - std::string_view(ending).size());
    return symbol;
}

std::vector<std::string> marksOf(const rt::DisplayObject& entry)
{
    std::vector<std::string> marks;
    collectMarks(entry, marks);
    return marks;
}

bool showsCopies(const rt::DisplayObject& list) { return list.name == "scrollItemInventory"; }

rt::Point distanceToCopy(const rt::DisplayObject& node)
{
    // Climbs to the ancestor that is a direct child of the list, because copies are made of whole
    // entries. From the list itself, or from outside, the climb ends at null.
    const rt::DisplayObject* entry = &node;
    while (entry && !(entry->parent() && showsCopies(*entry->parent()))) entry = entry->parent();
    if (!entry) return {};
    for (const auto& list : shownLists())
        for (const HWItemContainer* copy : list) {
            if (copy->mc().get() != entry) continue;
            const rt::Point place = entry->localToGlobal({});
            // To be added to a place on the clip: with the clip at 40, 100 and its copy at 40, -60
            // this gives 0, -160.
            return {copy->x() - place.x, copy->y() - place.y};
        }
    return {};
}

std::optional<Push> pushFor(const rt::DisplayObject& list, bool isOnwards)
{
    // The list has to be on the stage. Its own origin is the near edge of the view, the stage's
    // far corner the other.
    const rt::Point start = list.localToGlobal({}), end{list.stage()->stageWidth(), list.stage()->stageHeight()};
    for (const auto& copies : shownLists()) {
        const auto isOfList = [&](const HWItemContainer* copy) { return copy->mc() && copy->mc()->parent() == &list; };
        // An empty group is passed over here as well, so front() and back() below have a copy to
        // return.
        if (std::ranges::none_of(copies, isOfList)) continue;
        const HWItemContainer &first = *copies.front(), &last = *copies.back();
        // The first and last copies stand for the ends of the list, so their order in the group
        // has to be the order on screen. When both directions have more to show, the push goes
        // across.
        const bool isAcross = isOnwards ? last.x() + last.width() > end.x : first.x() < start.x;
        const bool isDown = isOnwards ? last.y() + last.height() > end.y : first.y() < start.y;
        if (!isAcross && !isDown) return {};
        // The finger moves against the direction of reading: on a stage 900 wide it goes from 450
        // to 150 for what comes next, and from 450 to 750 for what came before.
        const double part = isOnwards ? -1.0 / 3 : 1.0 / 3;
        const rt::Point from = isAcross ? rt::Point{end.x / 2, start.y + first.height() / 2}
                                        : rt::Point{start.x + first.width() / 2, end.y / 2};
        return Push{from, {from.x + (isAcross ? part * end.x : 0), from.y + (isAcross ? 0 : part * end.y)}};
    }
    return {};
}

} // namespace journey

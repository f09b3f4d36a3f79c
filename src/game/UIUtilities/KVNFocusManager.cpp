/*
 * Keeps the index of the focused field in mActive, which changes in two ways: Tab steps it through
 * mNames, and a focusIn event sets it to whichever field received the focus. So Tab goes on from
 * the field the user last entered, also after a click. Fields are looked up by name each time they
 * are needed.
 */
#include "game/UIUtilities/KVNFocusManager.h"

#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {

KVNFocusManager::KVNFocusManager(std::shared_ptr<rt::Sprite> container, std::vector<std::string> names)
    : mContainer(std::move(container)), mNames(std::move(names))
{
}

void KVNFocusManager::activate()
{
    // Tab is handled here, so the children leave the runtime's own tab order.
    for (const auto& child : mContainer->children()) child->tabEnabled = false;
    mContainer->addEventListener(rt::KeyboardEvent::KEY_DOWN, this, &KVNFocusManager::onKeyDown);
    mActive = -1;
    focusNext();
    for (const std::string& name : mNames)
        if (const auto field = mContainer->getChildByName(name))
            field->addEventListener("focusIn", this, &KVNFocusManager::onFocusIn);
}

void KVNFocusManager::deactivate()
{
    mContainer->removeEventListener(rt::KeyboardEvent::KEY_DOWN, this, &KVNFocusManager::onKeyDown);
    for (const std::string& name : mNames)
        if (const auto field = mContainer->getChildByName(name))
            field->removeEventListener("focusIn", this, &KVNFocusManager::onFocusIn);
}

// A name without a field takes its turn too.
void KVNFocusManager::focusNext()
{
    if (mNames.empty()) return;
    // From -1 this gives 0, and with three names 2 wraps round to 0.
    mActive = (mActive + 1) % static_cast<int>(mNames.size());
    const auto field = mContainer->getChildByName(mNames[static_cast<std::size_t>(mActive)]);
    if (!field) return;
    if (auto* text = dynamic_cast<rt::TextField*>(field.get())) {
        const int end = static_cast<int>(rt::characterCount(text->text()));
        text->setSelection(end, end);
    }
    rt::runtime().stage->setFocus(field); // which may select a default text
}

void KVNFocusManager::onKeyDown(rt::KeyboardEvent& event)
{
    if (event.keyCode == rt::KeyCode::TAB) focusNext();
}

void KVNFocusManager::onFocusIn(rt::Event& event)
{
    const auto* field = dynamic_cast<rt::DisplayObject*>(event.currentTarget());
    const auto found = std::ranges::find(mNames, field->name);
    // After -1 the next Tab starts again with the first name.
    mActive = found == mNames.end() ? -1 : static_cast<int>(found - mNames.begin());
}

} // namespace game

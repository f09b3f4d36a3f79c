#include "game/UIUtilities/DynamicButton.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/display/TextField.h"

#include <stdexcept>

namespace game {

DynamicButton::DynamicButton(const std::string& skin, const std::string& name, const std::string& displayName,
                             bool resize)
{
    const auto clip = rt::runtime().clips->create(skin);
    if (!clip) throw std::invalid_argument("there is no button skin '" + skin + "'");
    const auto background = clip->scale9Grid().isEmpty() ? clip->find<rt::MovieClip>("tabBackground") : clip;
    mButton = clip;
    mButton->name = name;
    auto label = mButton->find<rt::TextField>("label.labelTF");
    if (!label) label = mButton->find<rt::TextField>("labelText.labelTF");
    if (!label || !background) throw std::invalid_argument("button skin '" + skin + "' has no text or background");

    const rt::Rect middle = background->scale9Grid();
    const double width = background->width(), insets = middle.x + (width - middle.right());
    label->setAutoSize("center");
    label->setText(displayName.empty() ? name : displayName);
    Utilities::setDefaultTextFieldStyle(label.get());
    if (!resize) return;

    if (label->textWidth() > middle.width) {
        background->setWidth(label->textWidth() + width - middle.width + insets);
        label->setX(label->x() + (background->width() - width) / 2);
    }
    if (const auto mask = mButton->getChildByName("textMask")) {
        const rt::Rect room = background->scale9Grid();
        mask->setPosition(room.x, room.y);
        mask->setWidth(room.width);
        mask->setHeight(room.height);
    }
}

} // namespace game

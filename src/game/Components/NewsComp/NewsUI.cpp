/*
 * Builds a dialog around a web view that takes its place, size and text styles from the drawing.
 * The view stays hidden until the page has loaded, and a page too tall for its area becomes a list
 * to drag. Links are put to the caller's handler before they are followed.
 */
#include "game/Components/NewsComp/NewsUI.h"

#include "game/Components/QuestDetailsComp/DraggedList.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"
#include "runtime/web/WebView.h"

namespace game {
namespace {

// The drawing has a sample of each.
rt::TextFormat formatOf(const rt::Sprite& samples, const char* name)
{
    const auto sample = samples.find<rt::TextField>(name);
    Utilities::setDefaultTextFieldStyle(sample.get());
    return sample->defaultTextFormat();
}

} // namespace

void NewsUI::activate(const std::string& starturl, LinkHandler onLink)
{
    rt::MovieClip& window = mDialog.create("NewsWindowSymbol");
    mDialog.addCloseButton("closeBtn");
    window.find<rt::MovieClip>("changeableButton")->gotoAndStop("okay");
    mDialog.addCloseButton("changeableButton.btn");
    // Paging isn't offered here, so both buttons are disabled.
    for (const char* name : {"nextPage", "prevPage"}) mDialog.addButton(name, [] {}).disable();

    const auto place = window.find<rt::Sprite>("newsImageContainer.newsImage");
    const rt::Rect area = place->localBounds();
    // The formats are read from the samples, so this has to come before removeChildren() takes
    // them out.
    const rt::WebView::Look look{formatOf(*place, "text"), formatOf(*place, "heading"), formatOf(*place, "link").color};
    place->removeChildren();
    const auto ground = std::make_shared<rt::Shape>(); // takes the drags between the lines
    ground->drawRect(area, 0, 0);
    place->addChild(ground);

    auto& page = mDialog.add<rt::WebView>(area.width, look);
    page.name = "page";
    page.setVisible(false);
    page.setPosition(area.x, area.y);
    place->addChild(page.shared_from_this());
    // `shown` is kept inside the handler between events. When a page reached by a link completes
    // later, it is therefore neither shown nor given a second list.
    page.listen("complete", this, [this, &page, height = area.height, shown = false](rt::Event&) mutable {
        if (!std::exchange(shown, true)) showPage(page, height);
    });
    // A refused address is cancelled, and the present page stays in view.
    page.listen(rt::LocationChangeEvent::LOCATION_CHANGING, this, [&page, onLink](rt::Event& event) {
        if (onLink(page.location(), dynamic_cast<rt::LocationChangeEvent&>(event).location))
            page.setVisible(false);
        else
            event.preventDefault();
    });
    // Loading starts only when both listeners are in place.
    page.load(starturl);
    mDialog.open();
}

void NewsUI::showPage(rt::WebView& page, double height)
{
    page.setVisible(true);
    // In an area 300 high, a page of 500 gets a list, while one of exactly 300 stays still.
    if (page.height() > height)
        mDialog.add<DraggedList>(std::static_pointer_cast<rt::Sprite>(page.shared_from_this()), height);
}

} // namespace game

/*
 * Fetches a page, shows its blocks as text fields one below the other, and loads the next page
 * when a link is clicked. load() asks for the page and its answer goes through show() to
 * addBlock(); a click goes through follow() back to load(). mLocation belongs to the page that is
 * shown, not to the one being loaded, since links are resolved against it.
 */
#include "runtime/web/WebView.h"

#include "runtime/Runtime.h"
#include "runtime/display/TextField.h"
#include "runtime/net/Http.h"
#include "runtime/web/WebPage.h"

namespace rt {
namespace {

constexpr std::size_t MOST_BYTES = 1 << 20;

} // namespace

struct WebView::Loading : Owner {};

WebView::WebView(double width, Look look) : mWidth(width), mLook(std::move(look)) {}
WebView::~WebView() = default;

void WebView::load(const std::string& address)
{
    // The request belongs to this object; replacing it is what ends the loading before.
    mLoading = std::make_unique<Loading>();
    HttpRequest request{address};
    request.maxBytes = MOST_BYTES;
    runtime().http->send(std::move(request), mLoading.get(), [this, address](const HttpResponse& response) {
        // The old page and its location stay as they are.
        if (!response.ok()) {
            dispatchEvent(Event("error"));
            return;
        }
        // Set before "complete", so that listeners already read the new one.
        mLocation = address;
        show({reinterpret_cast<const char*>(response.body->data()), response.body->size()});
        dispatchEvent(Event("complete"));
    });
}

void WebView::show(std::string_view html)
{
    removeChildren();
    double y = 0;
    for (const WebBlock& block : readWebPage(html)) addBlock(block, y);
}

void WebView::addBlock(const WebBlock& block, double& y)
{
    const bool isLink = block.kind == WebBlock::Kind::link;
    TextFormat format = block.kind == WebBlock::Kind::heading ? mLook.heading : mLook.text;
    if (isLink) format.color = mLook.linkColor;
    const auto field = std::make_shared<TextField>();
    field->setDefaultTextFormat(format);
    field->setMultiline(true);
    field->setWordWrap(true);
    field->setWidth(mWidth);
    field->setAutoSize("left");
    field->setHtmlText(isLink ? "› " + block.html : block.html);
    field->setY(y);
    // The height depends on width, format and text, so it is read after all three are set. With a
    // size of 20 the gap is 20 below a link and 12 below other blocks.
    y += field->textHeight() + format.size * (isLink ? 1 : 0.6);
    addChild(field);
    if (!isLink) return;
    // Counts all children, with this field among them: a link after a heading and a text is
    // "link3".
    field->name = "link" + std::to_string(numChildren());
    field->buttonMode = true;
    // The address is copied, as the block is gone once show() returns.
    field->listen("click", this, [this, link = block.address](Event&) { follow(link); });
}

void WebView::follow(const std::string& link)
{
    const std::string address = resolveAddress(mLocation, link);
    // A listener that prevents the event keeps the page where it is.
    if (dispatchEvent(LocationChangeEvent(address))) load(address);
}

} // namespace rt

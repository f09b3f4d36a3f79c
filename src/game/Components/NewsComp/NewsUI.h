#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <functional>
#include <string>

namespace rt {
class WebView;
}

namespace game {

// The window with a page in it. The page is there once it has loaded; when it can't be, the window
// stays empty.
class NewsUI : public rt::Owner {
public:
    // Whether the page may be left for that address. It then goes on unseen, as the game can't
    // answer for other pages.
    using LinkHandler = std::function<bool(const std::string& page, const std::string& address)>;

    void activate(const std::string& starturl, LinkHandler onLink);
    void deactivate() { mDialog.close(); }

private:
    void showPage(rt::WebView& page, double height);

    ModalDialog mDialog;
};

} // namespace game

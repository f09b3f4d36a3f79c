#pragma once

#include "game/Components/NewsComp/NewsUI.h"
#include "game/Components/NewsComp/RatingPrompt.h"

namespace game {

// Shows the player a page: at the start, and when asked for. Links on it can act on the game.
class News : public rt::Owner {
public:
    News();
    void showNews(bool showCVN = false); // `showCVN`: the page for those who ask

private:
    std::string chooseAddress(const std::string& key) const; // empty: no page
    bool leaveFor(const std::string& page, const std::string& address);
    void openWindow(const std::string& request);

    rt::Json mSettings;
    RatingPrompt mRating;
    bool mAsksForRating = false; // the page that is shown
    std::string mHost;           // of that page: only its own links act on the game
    NewsUI mView;
};

} // namespace game

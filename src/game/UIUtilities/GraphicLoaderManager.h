#pragma once

#include "game/UIUtilities/LoadingSection.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <string>
#include <vector>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

// The loader bar of the start-up. It creeps on by itself and moves a section on at each
// section event; during a download it counts megabytes.
class GraphicLoaderManager : public rt::Owner {
public:
    // `bar`: a clip with a frame for each percent. `patternId`: the text's key, with the
    // places CURRENT and TOTAL. The text field may be missing.
    void init(std::shared_ptr<rt::MovieClip> bar, std::shared_ptr<rt::TextField> progressText, std::string patternId,
              std::vector<LoadingSection> sections);

    void setPercentage(double current, double total);
    void setStringPatternId(std::string patternId) { mPatternId = std::move(patternId); }
    void disableAutoIncrement();
    void terminate();
    bool isDone() const { return mDone; }

private:
    void creep();
    void onSection();

    std::shared_ptr<rt::MovieClip> mBar;
    std::shared_ptr<rt::TextField> mText;
    std::string mPatternId;
    std::vector<LoadingSection> mSections;
    std::size_t mSection = 0;
    double mValue = 0;
    bool mDone = false;
};

} // namespace game

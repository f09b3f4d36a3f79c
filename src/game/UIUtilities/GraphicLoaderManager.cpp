#include "game/UIUtilities/GraphicLoaderManager.h"

#include "game/Application/StringsTranslator.h"
#include "game/Backend/Error/Reporter.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <cmath>

namespace game {
namespace {

constexpr double STEP_PER_FRAME = 0.2;

double rounded(double value) { return std::floor(value + 0.5); }

} // namespace

void GraphicLoaderManager::init(std::shared_ptr<rt::MovieClip> bar, std::shared_ptr<rt::TextField> progressText,
                                std::string patternId, std::vector<LoadingSection> sections)
{
    mBar = std::move(bar);
    mText = std::move(progressText);
    mPatternId = std::move(patternId);
    mSections = std::move(sections);
    Utilities::setDefaultTextFieldStyle(mText.get());
    for (const LoadingSection& section : mSections)
        GlobalEvents::addEventListener(section.eventID, this, &GraphicLoaderManager::onSection);
    mBar->addEventListener("enterFrame", this, &GraphicLoaderManager::creep);
}

void GraphicLoaderManager::setPercentage(double current, double total)
{
    if (mText)
        mText->setText(
            StringsTranslator::getString(mPatternId, {{"CURRENT", rounded(current)}, {"TOTAL", rounded(total)}}));
    const double percent = total > 0 ? rounded(current / total * 100) : 0;
    mBar->gotoAndStop(std::max(1, static_cast<int>(percent)));
    mValue = current;
}

void GraphicLoaderManager::creep()
{
    if (!mDone && mValue <= mSections[mSection].percentage) setPercentage(mValue + STEP_PER_FRAME, 100);
}

void GraphicLoaderManager::disableAutoIncrement()
{
    mBar->removeEventListener("enterFrame", this, &GraphicLoaderManager::creep);
}

void GraphicLoaderManager::terminate()
{
    disableAutoIncrement();
    mDone = true;
}

void GraphicLoaderManager::onSection()
{
    ++mSection;
    Reporter::instance().report(ReportEnum::STEP, {std::to_string(mSection), rt::numberToText(mValue)});
    if (mSection < mSections.size())
        mValue = mSections[mSection].percentage;
    else
        terminate();
}

} // namespace game

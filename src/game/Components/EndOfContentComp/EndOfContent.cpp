/*
 * Opens a window when there are no more quests, with texts from a JSON file and the progress of
 * the chapter that holds the last content quest. open creates the dialog and fills it before
 * showing it. showLastChapter picks one of two layouts: a progress bar for an unfinished chapter,
 * or a shorter window without it.
 */
#include "game/Components/EndOfContentComp/EndOfContent.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/IconLoaderComp/ClipLoader.h"
#include "game/Events/NoMoreQuestsEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ProgressBar.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/URLTranslator.h"
#include "runtime/data/Json.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

// A chapter that is complete needs no progress, and the window is shorter.
void removeProgress(rt::MovieClip& window)
{
    const auto progress = window.find("chapterProgressSymbol");
    // The height is taken before the part is removed, as everything below moves up by it. At 60, a
    // button at y 400 goes to 340 and a background 500 high shrinks to 440.
    const double height = progress->height();
    window.find("chapterIcon")->setVisible(false);
    window.removeChild(progress);
    const auto button = window.find("acceptButton");
    button->setY(button->y() - height);
    // Either of these parts may be absent from the symbol, unlike the button and the progress part
    // above.
    for (const char* name : {"windowSizeRef", "windowBg"})
        if (const auto part = window.find(name)) part->setHeight(part->height() - height);
}

} // namespace

EndOfContent::EndOfContent()
{
    GlobalEvents::addEventListener(NoMoreQuestsEvent::NO_MORE_QUESTS, this, &EndOfContent::open);
}

void EndOfContent::open()
{
    rt::MovieClip& window = mDialog.create("EndOfContentSymbol");
    window.stop();
    showTexts(window);
    showLastChapter(window);
    mDialog.addCloseButton("acceptButton");
    mDialog.open();
}

void EndOfContent::showTexts(rt::MovieClip& window) const
{
    const rt::Json& texts = Core::contentLoader()->getJsonFileContent("endOfContent.json");
    Utilities::showText(window, "titleBig", texts["headTitle"].asText());
    Utilities::showText(window, "titleSmall", texts["subTitle"].asText());
    Utilities::showText(window, "descriptionText", texts["text"].asText());
    loadClipInto(window.find<rt::Sprite>("narratorSymbol.narrator"),
                 URLTranslator::getNarratorDialogURL(texts["narrator"].asText()), "Unable to load narrator.");
}

void EndOfContent::showLastChapter(rt::MovieClip& window)
{
    const IQuestsManager& quests = *QWBackend::quests();
    const IQuest* last = quests.getQuestByID(quests.lastContentQuest());
    // With no such quest the index is -1, which is still passed to getChapterByIndex.
    const int index = last ? last->chapterIndex() : -1;
    const rt::Json& chapter = quests.getChapterByIndex(index);
    // A null chapter counts as complete, so its percentage isn't asked for and the code below,
    // which reads its fields, isn't reached.
    const int percent = chapter.isNull() ? 100 : quests.getChapterPCT(index);
    if (percent == 100) return removeProgress(window);

    auto& bar =
        mDialog.add<ProgressBar>(window.find<rt::MovieClip>("chapterProgressSymbol.progressBar.progressSymbol"));
    bar.activate();
    bar.setValues(static_cast<unsigned>(percent), 100, false);
    // At 40 percent the bar stands at 40 of 100 and the text reads "40%".
    Utilities::showText(window, "chapterProgressSymbol.progressCounter", std::to_string(percent) + "%");
    // The index is shown as it is, with nothing added: index 3 gives "chapter 3 : " and the name.
    Utilities::showText(window, "chapterProgressSymbol.NotOnChapter.chapterCountAndName",
                        "chapter " + std::to_string(index) + " : " + chapter["displayName"].asText());
    loadClipInto(window.find<rt::Sprite>("chapterIcon"),
                 URLTranslator::getChapterIconImagesURL(chapter["chapterItem"].asText()),
                 "Unable to load chapter icon.");
}

} // namespace game

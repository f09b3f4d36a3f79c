#include "Checks.h"

#include "Content.h"

namespace worldpack {

std::vector<std::string> faultsOf(const World& world)
{
    Findings findings;
    // Whatever else there is to say about a file that can't be read would only come from it: these throw.
    const Content content(world, findings);
    checkFiles(world, content, findings);
    checkSymbols(world, content, findings);
    checkNames(world, content, findings);
    checkItems(content, findings);
    checkProgress(content, findings);
    checkRooms(content, findings);
    checkQuests(content, findings);
    checkQuestPictures(world, content, findings);
    checkStory(content, findings);
    checkDeadEnds(content, findings);
    checkScripts(world, content, findings);
    checkServices(content, findings);
    checkArt(world, content, findings);
    checkClothes(world, content, findings);
    return findings.faults();
}

} // namespace worldpack

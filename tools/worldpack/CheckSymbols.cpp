#include "Content.h"
#include "World.h"

#include "runtime/clips/ClipLibrary.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace worldpack {
namespace {

using Clips = std::vector<const rt::ClipDefinition*>; // one child may be a different clip on other frames

const rt::ClipDefinition* clipOf(const rt::ClipChild& child)
{
    const auto* clip = std::get_if<std::shared_ptr<const rt::ClipDefinition>>(&child.content);
    return clip ? clip->get() : nullptr;
}

// A need of the table: "child.inner@label,label" or "child#frames".
struct Need {
    std::string path, labels;
    int frames = 0;

    explicit Need(const std::string& text)
    {
        const std::size_t end = std::min(text.find_first_of("@#"), text.size());
        path = text.substr(0, end);
        if (end == text.size()) return;
        if (text[end] == '@')
            labels = text.substr(end + 1);
        else
            frames = static_cast<int>(rt::textToNumber(text.substr(end + 1)));
    }
};

void check(const Findings::Place& place, const rt::ClipDefinition& symbol, const Need& need)
{
    Clips clips{&symbol};
    std::vector<std::string> names = rt::split(need.path, ".");
    if (need.path.empty()) names.clear();
    for (const std::string& name : names) {
        bool found = false;
        Clips inner;
        for (const rt::ClipDefinition* clip : clips) {
            for (const rt::ClipChild& child : clip->children) {
                if (child.name != name) continue;
                found = true;
                if (const auto* next = clipOf(child)) inner.push_back(next);
            }
        }
        if (!place.expect(found, "no child " + inQuotes(name) + " (needed: " + need.path + ")")) return;
        clips = std::move(inner);
    }
    const std::string part = need.path.empty() ? "it" : inQuotes(need.path);
    for (const std::string& label : rt::split(need.labels, ",")) {
        const bool found = std::ranges::any_of(clips, [&](const rt::ClipDefinition* clip) {
            return std::ranges::find(clip->labels, label, &rt::FrameLabel::name) != clip->labels.end();
        });
        place.expect(label.empty() || found, part + " has no frame label " + inQuotes(label));
    }
    const bool longEnough =
        std::ranges::any_of(clips, [&](const rt::ClipDefinition* clip) { return clip->totalFrames >= need.frames; });
    place.expect(need.frames == 0 || longEnough, part + " has fewer than " + std::to_string(need.frames) + " frames");
}

// The stores for real money need a tab, an icon and pictures of what they sell, and all their lines must fit the
// window.
void checkStores(const Content& content, Findings& findings, rt::ClipLibrary& library)
{
    const auto window = library.create("BuyWindowSymbol"), line = library.create("BuyWindowLineSymbol");
    const auto lines = window ? window->find("tabContainer") : nullptr;
    if (!lines || !line || !library.definition("transactionWindowSymbol")) return; // said already
    const int most = static_cast<int>((window->height() - lines->y()) / line->height());
    for (const rt::Json& store : content.json("hardCurrencyStore.json")["stores"].items()) {
        const std::string& id = store["storeId"].asText();
        const auto place = findings.in("hardCurrencyStore.json").at(id);
        const auto need = [&](const char* symbol, const std::string& what) {
            check(place.at(symbol), *library.definition(symbol), Need(what));
        };
        need("BuyWindowSymbol", "tabsContainer." + rt::upperCase(id) + "Tab");
        need("BuyWindowLineSymbol", "itemIcon@" + id);
        place.expect(static_cast<int>(store["items"].size()) <= most,
                     "its window has room for " + std::to_string(most) + " lines");
        for (const rt::Json& product : store["items"].items()) {
            const bool isRefill = product["rewardId"].asText() == "energy";
            need("transactionWindowSymbol", "itemImage@" + product[isRefill ? "productId" : "rewardId"].asText());
        }
    }
}

} // namespace

void checkSymbols(const World& world, const Content& content, Findings& findings)
{
    const rt::Path folder = world.folder() / "symbols";
    rt::ClipLibrary library(folder);
    for (const std::string& file : world.files("symbols", ".svg")) {
        if (!library.definition(file.substr(0, file.size() - 4)))
            throw std::runtime_error("symbols/" + file + " can't be used, for the reason logged above");
    }
    for (std::string line : rt::split(world.text("symbols.txt"), "\n")) {
        line = rt::trim(line.substr(0, line.find("# ")));
        const std::size_t colon = line.find(':');
        if (line.empty() || line == "#" || colon == std::string::npos) continue;
        const bool maybe = line.starts_with('?');
        const std::string symbol = rt::trim(line.substr(maybe ? 1 : 0, colon - (maybe ? 1 : 0)));
        const auto place = findings.in("symbols.txt").at(symbol);
        const auto definition = library.definition(symbol);
        if (!definition) place.expect(maybe, "there is no symbols/" + symbol + ".svg");
        if (!definition) continue;
        std::istringstream needs(line.substr(colon + 1));
        for (std::string need; needs >> need;) check(place, *definition, Need(need));
    }
    checkStores(content, findings, library);
}

} // namespace worldpack

/*
 * Finds clip definitions by symbol name and keeps what it found, absent symbols included, in one
 * map until forgetAll() empties it. A lookup runs from definition() through find() and load() to
 * parse(), and comes back to find() for the symbols that a file places. Errors travel up through
 * the nested reads as exceptions; definition() turns them into a log line and a null entry.
 */
#include "runtime/clips/ClipLibrary.h"

#include "runtime/clips/ClipReader.h"
#include "runtime/clips/ClipVariants.h"
#include "runtime/loop/Log.h"

#include <algorithm>
#include <stdexcept>

namespace rt {

namespace {

constexpr std::size_t DEEPEST_NESTING = 32; // of symbols in symbols

} // namespace

struct ClipLibrary::State {
    Path folder;
    std::map<std::string, std::shared_ptr<const ClipDefinition>> definitions; // null: no such symbol
    std::vector<std::string> reading;                                         // from the outermost symbol inwards
    std::map<std::string_view, ClipScaler> variants{{"_HD", ClipScaler(2)}, {"_phone", ClipScaler(1.25)}};

    // Throws std::runtime_error naming the file that is at fault.
    std::shared_ptr<const ClipDefinition> find(const std::string& symbol)
    {
        if (const auto known = definitions.find(symbol); known != definitions.end()) return known->second;
        // load() runs before the entry is made, so an exception leaves nothing behind here.
        // definition() then stores the null, and only for the symbol that was asked for.
        return definitions[symbol] = load(symbol);
    }

    std::shared_ptr<const ClipDefinition> parse(BytesView svg, const std::string& name, const std::string& symbol)
    {
        // A symbol enters the map only once it is read, so a circle has to be found here: if A
        // places B and B places A, `reading` holds A and B when A comes up again.
        if (std::ranges::find(reading, symbol) != reading.end()) throw std::runtime_error(name + " contains itself");
        if (reading.size() >= DEEPEST_NESTING) throw std::runtime_error(name + ": symbols are nested too deeply");
        reading.push_back(symbol);
        try {
            // Links lead from the symbol's own folder.
            const Path home = Path(symbol).parent_path();
            // Normalising gives a symbol one key however it is linked: "../c" in "a/b" becomes
            // "c".
            auto clip = readClip(svg, name, [&](const std::string& link) {
                return findInner((home / link).lexically_normal().generic_string());
            });
            reading.pop_back();
            return clip;
        } catch (...) {
            reading.pop_back();
            throw;
        }
    }

private:
    // The outer file's error then tells both places.
    std::shared_ptr<const ClipDefinition> findInner(const std::string& symbol)
    {
        try {
            return find(symbol);
        } catch (const std::runtime_error& error) {
            // readClip() passes an SvgSource::Error on unchanged; as a plain runtime_error it gets
            // the outer element's place added.
            throw std::runtime_error(error.what());
        }
    }

    std::shared_ptr<const ClipDefinition> load(const std::string& symbol)
    {
        if (const auto file = inside(folder, symbol + ".svg")) {
            if (const auto svg = readFile(*file)) return parse(*svg, symbol + ".svg", symbol);
        }
        // Reached only without a readable file, so a drawn variant wins over a scaled one.
        // Suffixes add up: "Button_phone_HD" is "Button" at 1.25, then at 2, so 2.5 times as
        // large.
        for (auto& [suffix, scaled] : variants) {
            if (!symbol.ends_with(suffix)) continue;
            const auto plain = find(symbol.substr(0, symbol.size() - suffix.size()));
            return plain ? scaled(*plain) : nullptr;
        }
        return nullptr;
    }
};

ClipLibrary::ClipLibrary(Path symbolsFolder) : mState(std::make_unique<State>())
{
    mState->folder = std::move(symbolsFolder);
}
ClipLibrary::~ClipLibrary() = default;

bool ClipLibrary::has(const std::string& symbol) const { return definition(symbol) != nullptr; }

std::shared_ptr<const ClipDefinition> ClipLibrary::definition(const std::string& symbol) const
{
    try {
        return mState->find(symbol);
    } catch (const std::exception& error) {
        log(std::string("clip not usable: ") + error.what());
        // The null keeps later calls from reading and logging the same file again.
        return mState->definitions[symbol] = nullptr;
    }
}

std::shared_ptr<MovieClip> ClipLibrary::create(const std::string& symbol)
{
    const auto clip = definition(symbol);
    return clip ? std::make_shared<MovieClip>(clip) : nullptr;
}

std::shared_ptr<const ClipDefinition> ClipLibrary::parse(BytesView svg, const std::string& name)
{
    // Only the file name counts as the symbol, so links lead from the symbols folder itself. The
    // result isn't kept in the map.
    return mState->parse(svg, name, Path(name).filename().string());
}

void ClipLibrary::forgetAll() { mState->definitions.clear(); }

} // namespace rt

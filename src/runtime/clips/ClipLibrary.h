#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/MovieClip.h"
#include "runtime/files/Files.h"

#include <map>
#include <memory>
#include <string>

namespace rt {

// The packaged symbols, by class name. A symbol's file is read when it is first asked for;
// one that can't be used is logged and counts as absent.
class ClipLibrary {
public:
    explicit ClipLibrary(Path symbolsFolder);
    ~ClipLibrary();

    bool has(const std::string& symbol) const;
    // A new clip; null when there is no such symbol. A name ending in "_HD" that has no file
    // of its own is the plain symbol at scale 2, one ending in "_phone" at 1.25.
    std::shared_ptr<MovieClip> create(const std::string& symbol);
    std::shared_ptr<const ClipDefinition> definition(const std::string& symbol) const;

    // A clip file that arrived as bytes (same format). Throws std::runtime_error naming `name`.
    std::shared_ptr<const ClipDefinition> parse(BytesView svg, const std::string& name);

    void forgetAll(); // the preview reloads files

private:
    struct State;
    std::unique_ptr<State> mState;
};

} // namespace rt

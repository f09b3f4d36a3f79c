/*
 * Loads a JSON object from its file, or starts with an empty one, and writes it back only on
 * flush.
 */
#include "runtime/files/SharedObject.h"

#include "runtime/data/Text.h"

#include <stdexcept>

namespace rt {

SharedObject::SharedObject(const Path& storageFolder, const std::string& name)
    : data(Json::object()), mFile(storageFolder / "SharedObjects" / (percentEncode(name) + ".json"))
{
    const auto text = readTextFile(mFile);
    if (!text) return;
    try {
        // Parsed apart from `data`, which stays an empty object if the text is damaged or holds
        // something else.
        Json stored = Json::parse(*text, mFile.filename().string());
        if (!stored.isObject()) throw std::runtime_error("not a record");
        data = std::move(stored);
    } catch (const std::runtime_error& error) {
        setAside(mFile, error.what());
    }
}

bool SharedObject::flush() { return replaceFile(mFile, asBytes(data.dump())); }

} // namespace rt

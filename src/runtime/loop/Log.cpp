/*
 * Writes a line to the sink, or to standard error without one, after escaping its control
 * characters. The mutex is held during the write, so lines of several threads don't mix, and a
 * sink must not call log or setLogSink itself.
 */
#include "runtime/loop/Log.h"

#include <cstdio>
#include <mutex>

namespace rt {
namespace {

std::mutex mutex;
std::function<void(std::string_view)>& sink()
{
    static std::function<void(std::string_view)> current;
    return current;
}

} // namespace

std::string escapeControls(std::string_view utf8)
{
    std::string result;
    for (std::size_t i = 0; i < utf8.size(); ++i) {
        auto code = static_cast<unsigned char>(utf8[i]);
        // U+0080 to U+009F are controls too, of two bytes.
        const bool isHighControl = code == 0xC2 && i + 1 < utf8.size() && (utf8[i + 1] & 0xE0) == 0x80;
        if (isHighControl) code = static_cast<unsigned char>(utf8[++i]);
        if (code >= 0x20 && code != 0x7F && !isHighControl) {
            result += utf8[i];
            continue;
        }
        char escaped[8];
        std::snprintf(escaped, sizeof escaped, "\\u%04x", code);
        result += escaped;
    }
    return result;
}

void log(std::string_view text)
{
    const std::string line = escapeControls(text);
    std::lock_guard lock(mutex);
    if (sink())
        sink()(line);
    else
        std::fprintf(stderr, "%s\n", line.c_str());
}

void setLogSink(std::function<void(std::string_view)> newSink)
{
    std::lock_guard lock(mutex);
    sink() = std::move(newSink);
}

} // namespace rt

/*
 * Answers a path with a file from the content folder, or with 404 if there is no regular file to
 * open. Small configuration texts are read whole, so that {server} can be replaced by the host's
 * URL; other files are streamed in chunks.
 */
#include "http/ContentFiles.h"

#include "runtime/data/Text.h"

#include <httplib.h>

#include <fstream>
#include <map>

namespace server {
namespace {

// A longer configuration text is streamed as it stands, with no replacement.
constexpr std::uintmax_t BIGGEST_TEXT = 1 << 20;
constexpr std::size_t CHUNK = 256 << 10;

const char* contentType(const std::string& extension)
{
    static const std::map<std::string, const char*> types{
        {".json", "application/json"}, {".xml", "application/xml"}, {".html", "text/html; charset=utf-8"},
        {".css", "text/css"},          {".svg", "image/svg+xml"},   {".png", "image/png"},
        {".gif", "image/gif"},         {".jpg", "image/jpeg"},      {".mp3", "audio/mpeg"},
        {".zip", "application/zip"}};
    const auto found = types.find(extension);
    return found == types.end() ? "application/octet-stream" : found->second;
}

} // namespace

void ContentFiles::answer(const std::string& path, const std::string& host, httplib::Response& response) const
{
    std::error_code error;
    const auto file = rt::inside(mFolder, path);
    // Shared because the provider below outlives this call, and the std::function that holds it
    // must be copyable, which a file stream isn't.
    auto stream = std::make_shared<std::ifstream>();
    if (file && std::filesystem::is_regular_file(*file, error)) stream->open(*file, std::ios::binary);
    if (!stream->is_open()) {
        response.status = 404;
        return;
    }
    const auto size = std::filesystem::file_size(*file);
    const std::string extension = file->extension();
    const char* const type = contentType(extension);
    const bool isConfiguration = extension == ".json" || extension == ".xml" || extension == ".html";
    if (size == 0 || (isConfiguration && size <= BIGGEST_TEXT)) {
        std::string text(size, '\0');
        stream->read(text.data(), static_cast<std::streamsize>(size));
        response.set_content(rt::replaceAll(std::move(text), "{server}", "http://" + host), type);
        return;
    }
    response.set_content_provider(
        size, type, [stream](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
            // The library calls again with a new offset until all is sent. 600 KiB go out as 256,
            // 256 and 88.
            std::vector<char> buffer(std::min(length, CHUNK));
            stream->seekg(static_cast<std::streamoff>(offset));
            stream->read(buffer.data(), static_cast<std::streamsize>(buffer.size()));
            // False ends the transfer, when nothing could be read or the client takes no more.
            return stream->gcount() > 0 && sink.write(buffer.data(), static_cast<std::size_t>(stream->gcount()));
        });
}

} // namespace server

#pragma once

#include "runtime/files/Files.h"

#include <string>

namespace httplib {
struct Response;
}

namespace server {

// The files of the content network: a folder, and nothing outside it.
class ContentFiles {
public:
    explicit ContentFiles(rt::Path folder) : mFolder(std::move(folder)) {}
    // `host` stands for {server} in configuration texts.
    void answer(const std::string& path, const std::string& host, httplib::Response& response) const;

private:
    rt::Path mFolder;
};

} // namespace server

#pragma once

#include "game/Vantrel/Data/URLManager.h"

namespace game {

// The framework's files on the content network; the server's configuration may put others in
// their place.
class VantrelURLManager : public IURLManager {
public:
    VantrelURLManager();
    std::string getResourcePath(const std::string& path, const std::string& extension) const override;
    void setBasePath(const std::string&) override {}

private:
    const std::string mBasePath;
};

} // namespace game

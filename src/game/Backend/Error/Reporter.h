#pragma once

#include "game/Backend/Error/ReportEnum.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

// Short diagnostic reports to the report server: sent and forgotten. On during start-up,
// afterwards only when the server's configuration says so.
class Reporter {
public:
    static Reporter& instance();

    // A template of ReportEnum and the values for its places.
    void report(std::string_view pattern, const std::vector<std::string>& values = {});
    // The same, whether reports are on or not.
    void forceReport(std::string_view pattern, const std::vector<std::string>& values = {});

    void setEneble(bool enabled) { mEnabled = enabled; }
    void setCodeLocation(const std::string& location); // reports are dropped until there is one
    void setClientVersion(std::string version) { mVersion = std::move(version); }
    void setUsername(std::string name) { mUsername = std::move(name); }

private:
    std::string mAddress;
    bool mEnabled = true;
    std::string mUsername = "NO_LOGIN";
    std::string mVersion = "NO_VERSION";
};

} // namespace game

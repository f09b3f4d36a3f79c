#pragma once

#include <map>
#include <string>

namespace game {

// Reads the parameters of an address.
class URLManager {
public:
    explicit URLManager(const std::string& address);

    const std::string& url() const { return mUrl; } // without the parameters
    bool containsParameter(const std::string& name) const { return mParameters.contains(name); }
    std::string getValue(const std::string& name) const; // empty when there is none

private:
    std::string mUrl;
    std::map<std::string, std::string> mParameters;
};

} // namespace game

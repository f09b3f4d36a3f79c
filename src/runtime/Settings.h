#pragma once

#include <map>
#include <string>

namespace rt {

// Names and values from the settings file, then the command line ("--name value"), which wins.
class Settings {
public:
    Settings() = default;
    static Settings read(const std::string& file, int argc = 0, char** argv = nullptr);
    std::string text(const std::string& name, const std::string& fallback = "") const;
    double number(const std::string& name, double fallback) const;
    bool flag(const std::string& name, bool fallback = false) const;
    void set(const std::string& name, const std::string& value) { mValues[name] = value; }

private:
    std::map<std::string, std::string> mValues;
};

} // namespace rt

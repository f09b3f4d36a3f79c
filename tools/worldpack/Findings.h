#pragma once

#include <string>
#include <vector>

namespace worldpack {

// What is wrong with the world, one sentence a fault: file, entry, what was expected and what came.
class Findings {
public:
    // The place that later faults belong to: "Items/equipment.json, axe".
    class Place {
    public:
        Place(Findings& findings, std::string name) : mFindings(&findings), mName(std::move(name)) {}
        Place at(const std::string& entry) const { return {*mFindings, mName + ", " + entry}; }
        // Adds a fault unless `holds`. Gives `holds`.
        bool expect(bool holds, const std::string& fault) const
        {
            if (!holds) mFindings->mFaults.push_back(mName + ": " + fault);
            return holds;
        }

    private:
        Findings* mFindings;
        std::string mName;
    };

    Place in(const std::string& file) { return {*this, file}; }
    const std::vector<std::string>& faults() const { return mFaults; }

private:
    std::vector<std::string> mFaults;
};

inline std::string inQuotes(std::string_view text) { return '"' + std::string(text) + '"'; }

} // namespace worldpack

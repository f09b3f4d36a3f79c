#pragma once

#include <vector>

namespace game {

class BaseManager;

// The managers that another one waits for.
class ManagersSync {
public:
    void addManager(const BaseManager* manager) { mManagers.push_back(manager); }
    bool areManagersReady() const;

private:
    std::vector<const BaseManager*> mManagers;
};

} // namespace game

#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/RenewableItems/Data/RenewableItemData.h"
#include "game/BackendInterfaces/IRenewableItemsManager.h"

#include <map>

namespace game {

// Lets energy and stamina come back over time, up to the skills of the same names.
class RenewableItemsManager : public BaseManager, public IRenewableItemsManager {
public:
    RenewableItemsManager();
    const RenewableItemData* getRenewableItemData(const std::string& itemId) const; // null for any other item

protected:
    void onInitManager() override;

private:
    void renewItems();
    void renew(RenewableItemData& item, unsigned most);

    std::map<std::string, RenewableItemData> mItems;
    rt::Timer mTimer;
};

} // namespace game

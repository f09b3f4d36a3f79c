#pragma once

#include <string>
#include <vector>

namespace game {

class IHardCurrencyStoreItemData;

// One store that sells for real money.
class IHardCurrencyStoreData {
public:
    virtual ~IHardCurrencyStoreData() = default;
    virtual const std::string& storeId() const = 0;
    virtual std::vector<IHardCurrencyStoreItemData*> items() const = 0;
};

} // namespace game

#pragma once

#include <string>

namespace game {

// An item id and how many there are.
class IOwnedItem {
public:
    virtual ~IOwnedItem() = default;
    virtual const std::string& itemId() const = 0;
    virtual unsigned itemCount() const = 0;
};

} // namespace game

#pragma once

namespace game {

// Where the one object of a class is kept that lives as long as the application; null until
// it is made.
template <class T>
T*& slot()
{
    static T* object = nullptr;
    return object;
}

template <class T>
void dropSlot()
{
    delete slot<T>();
    slot<T>() = nullptr;
}

} // namespace game

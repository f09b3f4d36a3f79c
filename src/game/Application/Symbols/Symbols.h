#pragma once

#include "game/Application/Symbols/SymbolCreator.h"

namespace game {

// The one factory of the interface's clips, chosen by the device class.
class Symbols {
public:
    static void init();
    static SymbolCreator* instance() { return mInstance.get(); }

    // Short for instance()->getSymbol.
    static std::shared_ptr<rt::MovieClip> getSymbol(const std::string& name, bool stop = false)
    {
        return mInstance->getSymbol(name, stop);
    }

private:
    static inline std::unique_ptr<SymbolCreator> mInstance;
};

} // namespace game

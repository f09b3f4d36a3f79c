#pragma once

#include "Art.h"
#include "World.h"

#include <memory>

namespace worldpack {

inline const std::string CHARACTER_CONFIG = "characters/config.json";
inline const std::string CLOTHES = "characters/items/";

// The drawing of something to wear, by its type, body and name ("HAIR/F/bun"); what it is like and
// dyed is put in. Throws with what is wrong.
std::unique_ptr<Art> openClothes(const World& world, const std::string& name);
// All files that the drawing is put together from.
std::vector<rt::Path> sourcesOfClothes(const World& world, const std::string& name);

// Joints are drawn around 0, 0. Calls `use` for each that is seen now.
template <class Use>
void forEachJoint(const Art& art, const Use& use)
{
    for (const auto& node : art.root()->children())
        if (node->name.starts_with("Bip01")) use(dynamic_cast<rt::MovieClip&>(*node));
}
void showDirection(const Art& art, std::string_view direction);
// Throws when the clip hasn't got it.
void showLabel(const Art& art, rt::MovieClip& clip, std::string_view label);

} // namespace worldpack

#pragma once

namespace game {

class AnimationFile;

// Clothes that would get into each other's way: the shafts of boots come to lie over tight
// trousers, and vanish beneath wide ones.
void applyAnimationRules(AnimationFile& animation);

} // namespace game

/*
 * Spells a vector as text, both fields written by rt::numberToText.
 */
#include "game/utils/Vector2D.h"

#include "runtime/data/Text.h"

namespace game {

std::string Vector2D::toString() const { return "(x=" + rt::numberToText(x) + ", y=" + rt::numberToText(y) + ")"; }

} // namespace game

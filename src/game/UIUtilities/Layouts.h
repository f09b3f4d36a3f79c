#pragma once

namespace game {

// How objects follow each other: in columns filled downwards, or in rows filled rightwards.
enum class Layouts { LAYOUT_HORIZONTAL, LAYOUT_VERTICAL };

} // namespace game

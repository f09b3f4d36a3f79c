#pragma once

#include <string>
#include <vector>

namespace rt {
class MovieClip;
}

namespace game {

// The addresses of the art that a room needs; none for a room that the content doesn't know.
std::vector<std::string> roomFiles(const std::string& room);

// Whether the object is drawn from an animation, not from a picture for each of its states.
bool isSpriteSheet(const rt::MovieClip& clip);

// What else belongs to a room object's clip once it is here: its textures and the maps of their
// solid pixels, or its animation.
std::vector<std::string> filesBehindObject(const std::string& clipUrl, const rt::MovieClip& clip);

} // namespace game

/*
 * Passes the id on from the view and the position to and from movableObject, which must not be
 * null for any of the position methods.
 */
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"

#include "game/Components/CharacterComp/CharacterView.h"

namespace game {

const std::string& PlayerDisplayData::id() const { return display->id(); }
double PlayerDisplayData::positionX() const { return movableObject->x(); }
double PlayerDisplayData::positionY() const { return movableObject->y(); }
void PlayerDisplayData::setPosition(rt::Point place) { movableObject->setPosition(place.x, place.y); }

} // namespace game

/*
 * Gives named access to the JSON of a profile from the social network, along with a picture
 * address that the caller supplies.
 */
#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// A player's profile at the social network.
class FacebookPlayerInfo : public BaseJsonContainer {
public:
    // The address isn't read from the JSON: FacebookController::addPlayer gets it from the graph's
    // getImageUrl.
    FacebookPlayerInfo(rt::Json graph, std::string image)
        : BaseJsonContainer(std::move(graph)), mImage(std::move(image))
    {
    }
    const std::string& userId() const { return getDataString("id"); }
    const std::string& name() const { return getDataString("name"); }
    const std::string& firstname() const { return getDataString("first_name"); }
    const std::string& last_name() const { return getDataString("last_name"); }
    const std::string& email() const { return getDataString("email"); }
    const std::string& birthday() const { return getDataString("birthday"); }
    const std::string& gender() const { return getDataString("gender"); }
    const std::string& link() const { return getDataString("link"); }
    // Read from the "locale" field, not from one named after the method.
    const std::string& language() const { return getDataString("locale"); }
    // This one is nested: for {"location": {"name": "X"}} the result is "X".
    const std::string& location() const { return getDataObject("location")["name"].asText(); }
    bool verified() const { return getDataBoolean("verified"); }
    const std::string& image() const { return mImage; }

private:
    std::string mImage;
};

} // namespace game

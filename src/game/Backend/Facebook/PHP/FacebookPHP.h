#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

// Commands about the social network.
class FacebookPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand build(const std::string& action, const FormFields& parameters = {})
    {
        FormFields fields = {{"action", action}};
        fields.insert(fields.end(), parameters.begin(), parameters.end());
        return buildCompleteURL("facebookCommunication.php", std::move(fields));
    }
    static PHPCommand buildSendAchievements(const std::string& achievement, unsigned displayOrder)
    {
        return build("sendAchievements",
                     {{"achievement", achievement}, {"displayOrder", std::to_string(displayOrder)}});
    }
};

} // namespace game

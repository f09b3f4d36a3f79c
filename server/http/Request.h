#pragma once

#include "http/Parameters.h"

#include <string>
#include <vector>

namespace server {

// A command to the game: the script's name and its parameters.
struct Command {
    std::string script;
    Parameters parameters;
};

// What a client asked for.
struct Request {
    std::string method;
    std::string path; // decoded, double slashes collapsed
    std::string host; // as the client named this server
    Parameters parameters;
    std::vector<Command> commands; // those that a combined command carries
    std::string client;            // its address
};

// "interactions.php request=mine objectId=b1": the path or script ends so, and every named
// parameter has that value ("*": any but none). Also finds commands inside a combined one.
class RequestPattern {
public:
    explicit RequestPattern(const std::string& text);
    bool matches(const Request& request) const;

private:
    bool matches(const std::string& path, const Parameters& parameters) const;
    std::string mPath;
    std::vector<std::pair<std::string, std::string>> mValues;
};

} // namespace server

#pragma once

#include "http/Request.h"

#include <list>
#include <mutex>
#include <optional>

namespace server {

// What the server does wrong on command.
struct Fault {
    enum class Kind { drop, delay, error, garbage, lose, status };
    Kind kind = Kind::drop;
    std::string value; // milliseconds, error code or HTTP status

    static Fault parse(const std::string& kind, const std::string& value); // throws std::invalid_argument
    std::string name() const;
};

class Faults {
public:
    // For the next `count` matching requests, or without end when it is 0; of these only every
    // `every`th is hit.
    void add(const RequestPattern& pattern, Fault fault, int count = 1, int every = 1);
    void clear();
    std::optional<Fault> next(const Request& request);

private:
    struct Rule {
        RequestPattern pattern;
        Fault fault;
        int left; // negative: without end
        int every;
        int seen = 0;
    };
    std::mutex mMutex;
    std::list<Rule> mRules;
};

} // namespace server

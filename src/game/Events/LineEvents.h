#pragma once

namespace game {

// Of the line to the game server.
struct LineEvents {
    static constexpr const char* LINE_SILENT = "LINE_SILENT";     // a command has been without an answer for long
    static constexpr const char* LINE_ANSWERED = "LINE_ANSWERED"; // the answer came after all, or never will
    static constexpr const char* LINE_IDLE = "LINE_IDLE";         // every command has its answer
};

} // namespace game

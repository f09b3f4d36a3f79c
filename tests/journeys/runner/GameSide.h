#pragma once

#include "Hands.h"
#include "Wire.h"

#include "runtime/Runtime.h"

#include <vector>

namespace game {
class GameSession;
}

namespace rt {
class FrameLoop;
}

namespace journey {

class Lesson;

// Runs the game in this process and plays it as the wire says: the clock moves only by
// frames, and each frame waits for transfers and workers under way.
class GameSide {
public:
    GameSide(rt::Settings settings, Wire& wire);
    ~GameSide();
    void run(); // until the journey is over

private:
    struct Command {
        const char* name;
        rt::Json (GameSide::*run)(const rt::Json& words);
    };
    static const std::vector<Command>& commands();

    rt::Point place(const std::string& target); // of a clip, a point, or "@object" of the room
    void pass();                                // a frame's time, without the frame
    void frame();
    void settle(); // until nothing is under way but what the server holds back

    void watch(bool isWatched);
    int askDelayed(); // requests that the server holds back until the clock has moved on

    rt::Json hello(const rt::Json& words);
    rt::Json step(const rt::Json& words);
    rt::Json tap(const rt::Json& words);
    rt::Json drag(const rt::Json& words);
    rt::Json wheel(const rt::Json& words);
    rt::Json pinch(const rt::Json& words);
    rt::Json type(const rt::Json& words);
    rt::Json key(const rt::Json& words);
    rt::Json wander(const rt::Json& words);
    rt::Json follow(const rt::Json& words);
    rt::Json suspend(const rt::Json& words);
    rt::Json resume(const rt::Json& words);
    rt::Json lose(const rt::Json& words);
    rt::Json disk(const rt::Json& words);
    rt::Json clip(const rt::Json& words);
    rt::Json text(const rt::Json& words);
    rt::Json tree(const rt::Json& words);
    rt::Json shot(const rt::Json& words);
    rt::Json cores(const rt::Json& words);
    rt::Json opened(const rt::Json& words);
    rt::Json service(const rt::Json& words);
    rt::Json called(const rt::Json& words);
    rt::Json visit(const rt::Json& words);
    rt::Json focus(const rt::Json& words);
    rt::Json neighbour(const rt::Json& words);
    rt::Json ended(const rt::Json& words);
    rt::Json end(const rt::Json& words);

    Wire& mWire;
    rt::SteppedClock* mClock;
    std::unique_ptr<rt::Runtime> mRuntime;
    std::unique_ptr<rt::FrameLoop> mFrames;
    std::unique_ptr<game::GameSession> mSession;
    std::unique_ptr<Hands> mHands;
    std::unique_ptr<Lesson> mLesson;
    int mDelayed = 0;
    bool mIsOver = false;
};

} // namespace journey

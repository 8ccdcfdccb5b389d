#include <gtest/gtest.h>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Scene.h"

using namespace engine;

namespace {

// Notes what a routine does, with the frame in which it does it.
struct Runner : Component {
    std::string Steps;
    RoutineHandle Handle, Other;
    Ref<Runner> Friend;

    void Note(const std::string& what) { Steps += what + std::to_string(Clock::Frame()) + " "; }

    Routine CoWait(Wait wait) {
        Note("a");
        co_await std::move(wait);
        Note("b");
    }
    Routine CoNothing() {
        Note("n");
        co_return;
    }
    Routine CoNested() {
        co_await CoNothing();
        co_await CoWait(NextFrame());
        co_await CoNothing();
        Note("c");
    }
    Routine CoFails(bool inside) {
        if (inside) co_await CoFails(false);
        co_await NextFrame();
        throw FormatError("no good");
    }
    Routine CoCatches() {
        try {
            co_await CoFails(true);
        } catch (const FormatError&) {
            Note("caught");
        }
    }
    Routine CoWaitFor(RoutineHandle other) {
        co_await other;
        Note("over");
    }
};

struct Guard {
    Runner* Owner;
    ~Guard() { Owner->Note("free"); }
};

class RoutinesTest : public testing::Test {
  protected:
    RoutinesTest() {
        Log::SetQuiet(true);
        Log::Clear();
    }
    ~RoutinesTest() { Log::SetQuiet(false); }
    Runner* Make(const char* name = "runner") { return Object::Create(name)->AddComponent<Runner>(); }
    Engine program;
};

}  // namespace

COMPONENT(Runner)

TEST_F(RoutinesTest, WaitsEndInTheRightFrame) {
    struct Case {
        const char* Name;
        Wait What;
        float Scale;
        const char* Steps;
    };
    int polls = 0;
    const Case cases[] = {
        {"next frame", NextFrame(), 1, "a0 b1 "},
        {"end of frame", EndOfFrame(), 1, "a0 b1 "},
        {"seconds", Seconds(0.3f), 1, "a0 b3 "},
        {"no seconds", Seconds(0), 1, "a0 b1 "},
        {"seconds at double speed", Seconds(0.4f), 2, "a0 b2 "},
        {"seconds while time stands", Seconds(0.1f), 0, "a0 "},
        {"frames while time stands", NextFrame(), 0, "a0 b1 "},
        {"real seconds while time stands", RealSeconds(0.3f), 0, "a0 b3 "},
        {"until", Until([&polls] { return ++polls == 3; }), 1, "a0 b2 "},
        {"until what is so already", Until([] { return true; }), 1, "a0 b0 "},
        {"while", While([] { return Clock::Frame() < 4; }), 1, "a0 b4 "},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.Name);
        program.~Engine();
        new (&program) Engine();
        Clock::SetScale(test.Scale);
        Runner* runner = Make();
        runner->StartRoutine(runner->CoWait(test.What));
        program.Frames(5, 0.1f);
        EXPECT_EQ(runner->Steps, test.Steps);
    }
}

TEST_F(RoutinesTest, InnerOnesCostNoFrames) {
    Runner* runner = Make();
    runner->StartRoutine(runner->CoNested());
    program.Frames(3);
    EXPECT_EQ(runner->Steps, "n0 a0 b1 n1 c1 ");
}

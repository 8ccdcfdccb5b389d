/*
 * Pins down when routines start, wait, go on and end. Runner notes a word and the frame number for
 * each step, so a whole run can be compared with one string such as "a0 b1 ". StartRoutine runs
 * the first stretch at once, and the rest follows within the engine's frames. The fixture owns the
 * engine and keeps the log quiet, since some tests cause errors on purpose.
 */
#include <gtest/gtest.h>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Random.h"
#include "engine/Scene.h"

using namespace engine;

namespace {

// Notes what a routine does, with the frame in which it does it.
struct Runner : Component {
    std::string Steps;
    RoutineHandle Handle, Other;
    // Takes the notes that must outlast this component, as in CoGuarded.
    Ref<Runner> Friend;

    void Note(const std::string& what) { Steps += what + std::to_string(Clock::Frame()) + " "; }

    // The wait is taken by value, so it lives in the routine's own frame, and is then moved into
    // co_await.
    Routine CoWait(Wait wait) {
        Note("a");
        co_await std::move(wait);
        Note("b");
    }
    Routine CoNothing() {
        Note("n");
        co_return;
    }
    // Only the NextFrame in the middle costs a frame. Started in frame 0 this gives n0 a0, then b1
    // n1 c1 together in frame 1.
    Routine CoNested() {
        co_await CoNothing();
        co_await CoWait(NextFrame());
        co_await CoNothing();
        Note("c");
    }
    // With true it awaits itself once with false, so the error is thrown one level down and has to
    // rise through the outer co_await.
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
    // The guard's destructor runs when the routine is freed, even in the middle of its wait. It
    // reads Friend through Owner, so the component must still exist at that moment.
    Routine CoGuarded() {
        struct Guard {
            Runner& Owner;
            ~Guard() { Owner.Friend->Note("free"); }
        } guard{*this};
        co_await CoWait(Seconds(100));
        Note("never");
    }
    Routine CoWaitFor(RoutineHandle other) {
        co_await other;
        Note("over");
    }
};

class RoutinesTest : public testing::Test {
  protected:
    // Cleared for each test, so that Log::Contains can't find a message left by an earlier one.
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
    // Frames last 0.1 s here. Seconds(0.3f) ends in frame 3, and 0.4 s at double speed in frame 2.
    // At scale 0 scaled seconds stand still, while frames and real seconds go on. A condition is
    // asked at once when the wait begins, hence "b0"; the third poll therefore falls in frame 2,
    // after those in frames 0 and 1.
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
        // Each row needs a new engine, so that frames count from 0 again. It is built in the same
        // place, so the fixture can still destroy its member as usual; the old one must be gone
        // before the new one is made.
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

TEST_F(RoutinesTest, StoppingOneselfTakesEffectAtTheNextWait) {
    struct Case {
        const char* Name;
        std::function<void(Runner&)> Stop;
    };
    const Case cases[] = {
        {"by its handle", [](Runner& runner) { runner.Handle.Stop(); }},
        {"all of the component", [](Runner& runner) { runner.StopRoutines(); }},
        {"switching the object off", [](Runner& runner) { runner.Off(); }},
        {"destroying the object", [](Runner& runner) { runner.GetObject()->Destroy(); }},
        {"destroying the component", [](Runner& runner) { runner.Destroy(); }},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.Name);
        std::string steps;
        Runner* runner = Make();
        runner->StartRoutine(runner->Handle, [&, runner]() -> Routine {
            // Its destructor tells when the routine's frame is freed, which must come after the
            // last stretch that runs.
            struct AtEnd {
                std::string& Steps;
                ~AtEnd() { Steps += "freed "; }
            } atEnd{steps};
            co_await NextFrame();
            // The routine stops itself while its own code is running, so it can't be freed here.
            // Its handle no longer counts as running, yet the code goes on to the next real wait.
            test.Stop(*runner);
            steps += runner->Handle.IsRunning() ? "runs " : "goes on ";
            // CoNothing ends without waiting, so this co_await doesn't give control back and
            // "still " is reached. The NextFrame after it is where the routine ends.
            co_await runner->CoNothing();
            steps += "still ";
            co_await NextFrame();
            steps += "never ";
        });
        // Copied, because some rows destroy the runner during the frames that follow.
        RoutineHandle handle = runner->Handle;
        EXPECT_TRUE(handle.IsRunning());
        program.Frames(3);
        EXPECT_FALSE(handle.IsRunning());
        EXPECT_EQ(steps, "goes on still freed ");
    }
}

TEST_F(RoutinesTest, WhoeverWaitsForOneGoesOnWhenItEndsInAnyWay) {
    struct Case {
        const char* Name;
        std::function<void(Runner&)> End;
    };
    // The first row does nothing, so there the other routine ends through its own condition, two
    // frames after the start.
    const Case cases[] = {
        {"by itself", [](Runner&) {}},
        {"stopped", [](Runner& other) { other.Handle.Stop(); }},
        {"its object switched off", [](Runner& other) { other.Off(); }},
        {"its object destroyed", [](Runner& other) { other.GetObject()->Destroy(); }},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.Name);
        Runner *waiting = Make(), *other = Make();
        // The engine is kept from row to row, so the condition counts from the present frame and
        // not from 0.
        uint64_t start = Clock::Frame();
        waiting->StartRoutine(waiting->CoWait(NextFrame()));  // stands before the other in the list
        other->StartRoutine(other->Handle,
                            other->CoWait(Until([start] { return Clock::Frame() == start + 2; })));
        waiting->Steps.clear();
        waiting->StartRoutine(waiting->CoWaitFor(other->Handle));
        program.Frame(0.1f);
        test.End(*other);
        program.Frames(2);
        // Searched for and not compared, as the notes also hold the "b" of the first routine, and
        // the frame of "over" may differ between the rows.
        EXPECT_TRUE(waiting->Steps.find("over") != std::string::npos);
        waiting->GetObject()->Destroy();
    }
}

TEST_F(RoutinesTest, TheFirstStretchMayReplaceItsOwnHandle) {
    Runner* runner = Make();
    // The handle is filled before the first stretch runs, so the routine can read its own. The
    // stretch then starts another one into the same handle, and when the outer StartRoutine
    // returns it must leave that newer handle in place.
    runner->StartRoutine(runner->Handle, [runner]() -> Routine {
        RoutineHandle own = runner->Handle;
        EXPECT_TRUE(own.IsRunning());
        runner->StartRoutine(runner->Handle, runner->CoWait(Seconds(5)));
        EXPECT_FALSE(own == runner->Handle);
        co_return;
    });
    EXPECT_TRUE(runner->Handle.IsRunning());
}

TEST_F(RoutinesTest, CanBeSteppedByHandWithTheWaitsPassedOn) {
    Runner* runner = Make();
    runner->StartRoutine([runner]() -> Routine {
        // Next runs the inner routine up to its next wait and tells whether there is one; waiting
        // is then up to the caller. The pause lasts until frame 3, and the inner NextFrame counts
        // only from there, so b comes in frame 4, with n, c and the end in the same frame.
        Routine inner = runner->CoNested();
        while (inner.Next()) {
            co_await Until([] { return Clock::Frame() >= 3; });  // a pause, and only then the wait itself
            co_await inner.GetWait();
        }
        runner->Note("end");
        EXPECT_TRUE(inner.HasEnded());
        EXPECT_FALSE(inner.Next());
    });
    program.Frames(6);
    EXPECT_EQ(runner->Steps, "n0 a0 b4 n4 c4 end4 ");
}

TEST_F(RoutinesTest, WhatIsHandedOnHalfwayKeepsItsWait) {
    Runner* runner = Make();
    runner->StartRoutine([runner]() -> Routine {
        Routine inner = runner->CoWait(Seconds(0.3f));
        EXPECT_TRUE(inner.Next());
        // The inner routine has already stopped at its wait of 0.3 s. Awaiting it now serves that
        // wait first instead of running on at once, hence b3 and not b0.
        co_await std::move(inner);
        runner->Note("end");
    });
    program.Frames(5, 0.1f);
    EXPECT_EQ(runner->Steps, "a0 b3 end3 ");
}

TEST_F(RoutinesTest, AMemberRoutineEndsWithItsObjectWhoeverRunsIt) {
    Runner *outer = Make(), *inner = Make("inner");
    inner->Friend = outer;
    outer->StartRoutine([outer, inner]() -> Routine {
        co_await inner->CoGuarded();
        outer->Note("on");
    });
    program.Frames(2);
    inner->GetObject()->Destroy();
    // Destroy frees the inner routine on the spot, before another frame passes. The outer one,
    // which awaited it, goes on in the next frame.
    EXPECT_EQ(outer->Steps, "free2 ");
    program.Frames(2);
    EXPECT_EQ(outer->Steps, "free2 on3 ");
}

TEST_F(RoutinesTest, ErrorsAreLoggedWithThePathAndEndOnlyTheirRoutine) {
    Runner *runner = Make(), *other = Make("other");
    runner->StartRoutine(runner->CoFails(true));
    runner->StartRoutine(runner->CoCatches());
    // The condition throws when it is first asked, after "a0 " was noted. That ends this routine
    // alone: the one beside it still notes "caught1 ".
    runner->StartRoutine(runner->CoWait(Until([]() -> bool { throw FormatError("bad condition"); })));
    other->StartRoutine(other->CoWait(NextFrame()));
    program.Frames(3);
    EXPECT_TRUE(Log::Contains("runner (Runner) routine: no good"));
    EXPECT_TRUE(Log::Contains("bad condition"));
    EXPECT_EQ(runner->Steps, "a0 caught1 ");
    EXPECT_EQ(other->Steps, "a0 b1 ");
}

TEST_F(RoutinesTest, OnAnInactiveObjectNothingStartsAndActivationBringsNothingBack) {
    Runner* runner = Make();
    runner->StartRoutine(runner->Handle, runner->CoWait(NextFrame()));
    runner->Off();
    EXPECT_FALSE(runner->Handle.IsRunning());
    // The refused start returns an empty handle and logs the reason instead of throwing.
    EXPECT_FALSE(runner->StartRoutine(runner->CoNothing()));
    EXPECT_TRUE(Log::Contains("its object is switched off: runner"));
    runner->On();
    program.Frames(2);
    EXPECT_EQ(runner->Steps, "a0 ");
}

TEST_F(RoutinesTest, ACalledLambdaIsRefused) {
    Runner* runner = Make();
    int caught = 1;
    // A lambda's captures live in the lambda and not in the routine's frame. A routine from
    // lambda() would read them after the lambda may be gone, so only the lambda itself is
    // accepted, which StartRoutine can keep.
    auto lambda = [caught]() -> Routine {
        co_await NextFrame();
        EXPECT_EQ(caught, 1);
    };
    EXPECT_THROW(runner->StartRoutine(lambda()), ArgumentError);
    EXPECT_TRUE(runner->StartRoutine(lambda));
    program.Frames(2);
}

// Has no expectations of its own: it passes if 200 frames of random starts and stops go through. A
// runner may pick itself, and routines may come to wait for each other.
TEST_F(RoutinesTest, ManyStartStopAndEndAtOnce) {
    std::vector<Runner*> runners;
    for (int i = 0; i < 50; i++) runners.push_back(Make());
    for (Runner* runner : runners) {
        runner->StartRoutine(runner->Handle, [&runners, runner]() -> Routine {
            for (;;) {
                co_await NextFrame();
                Runner* other = runners[Random::Below(50)];
                if (Random::Below(2))
                    other->Handle.Stop();
                else if (!other->Handle)
                    other->StartRoutine(other->Handle, other->CoWaitFor(runner->Handle));
                if (Random::Below(10) == 0) other->Off();
                // Off ends the routines, and On lets new ones start on that object later.
                other->On();
            }
        });
    }
    program.Frames(200);
}

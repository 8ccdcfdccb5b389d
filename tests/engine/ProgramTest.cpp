/*
 * Checks how a program run is set up and ended, and some of the services around it: clock, random
 * numbers and device. The first tests follow command line words into ProgramOptions, and options
 * into the exit code of RunProgram. The clock and device tests make an Engine of their own, and
 * the clock test moves it on by frames of a chosen length.
 */
#include "engine/Program.h"

#include <gtest/gtest.h>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/Random.h"
#include "engine/Scene.h"

using namespace engine;

TEST(Program, ReadsItsOptions) {
    ProgramOptions options = ProgramOptions::Parse(
        {"--headless", "--seconds", "2.5", "--screenshot", "a.png", "--scene", "widgets"});
    EXPECT_TRUE(options.IsHeadless && options.Seconds == 2.5 && options.Screenshot == "a.png" &&
                options.Scene == "widgets");
    using Arguments = std::vector<std::string>;
    // An unknown word, a missing value, a value that is no number and a length of zero are all
    // refused, not replaced by a default.
    for (const Arguments& bad :
         {Arguments{"--fast"}, {"--seconds"}, {"--seconds", "soon"}, {"--seconds", "0"}, {"--scene"}}) {
        EXPECT_THROW(ProgramOptions::Parse(bad), ArgumentError) << bad[0];
    }
}

TEST(Program, EndsWellOnlyWithoutErrors) {
    // Quit is asked for while preparing, so the run ends without a limit in seconds. The returned
    // name is that of the only scene defined here, so asking for "other" gives exit code 1.
    static std::string (*prepare)() = [] {
        Scenes::Define<>("empty");
        Engine::GetInstance()->Quit();
        return std::string("empty");
    };
    Log::SetQuiet(true);
    EXPECT_EQ(RunProgram({.IsHeadless = true}, "test", prepare), 0);
    EXPECT_EQ(RunProgram({.IsHeadless = true, .Scene = "other"}, "test", prepare), 1);
    EXPECT_EQ(RunProgram({.IsHeadless = true, .Screenshot = "/nowhere/a.png"}, "test", prepare), 1);
    Log::SetQuiet(false);
}

TEST(Program, OneClockGivesAllTimes) {
    Engine program;
    DateTime start = Clock::UtcNow();
    program.Frame(0.1f);
    EXPECT_FLOAT_EQ(Clock::SmoothDelta(), 0.1f);
    Clock::SetScale(2);
    program.Frame(0.2f);
    EXPECT_FLOAT_EQ(Clock::Delta(), 0.4f);
    EXPECT_FLOAT_EQ(Clock::RealDelta(), 0.2f);
    // The smoothed step moves from 0.1 towards the new 0.4 without reaching it in one frame.
    EXPECT_GT(Clock::SmoothDelta(), 0.2f);
    EXPECT_LT(Clock::SmoothDelta(), 0.4f);
    // A negative scale counts as zero: scaled time stands and never runs back.
    Clock::SetScale(-1);
    program.Frame(0.2f);
    EXPECT_EQ(Clock::Delta() + Clock::SmoothDelta(), 0);
    // Scaled time is 0.1 + 0.4 + 0, real time 0.1 + 0.2 + 0.2, so both come to 0.5.
    EXPECT_NEAR(Clock::Time(), 0.5, 1e-6);
    EXPECT_NEAR(Clock::RealTime(), 0.5, 1e-6);
    EXPECT_NEAR((Clock::UtcNow() - start).TotalSeconds(), 0.5, 1e-5);
    EXPECT_EQ(Clock::Frame(), 3u);
}

TEST(Program, RandomNumbersRepeatAndKeepTheirBounds) {
    auto draw = [] {
        std::vector<float> numbers;
        for (int i = 0; i < 1000; i++) {
            int below = Random::Below(3), between = Random::Between(-2, 2);
            float part = Random::Between(5.0f, 6.0f);
            EXPECT_TRUE(below >= 0 && below < 3 && between >= -2 && between < 2 && part >= 5 && part <= 6);
            glm::vec2 flat = Random::InDisc();
            glm::vec3 round = Random::InSphere();
            EXPECT_LE(flat.x * flat.x + flat.y * flat.y, 1.00001f);
            EXPECT_LE(round.x * round.x + round.y * round.y + round.z * round.z, 1.00001f);
            numbers.insert(numbers.end(), {float(below), float(between), part, flat.x, round.z});
        }
        return numbers;
    };
    Random::SetSeed(9);
    std::vector<float> first = draw();
    Random::SetSeed(9);
    EXPECT_EQ(draw(), first);
    // Without a new seed the sequence goes on, so a third draw differs.
    EXPECT_NE(draw(), first);
    EXPECT_EQ(Random::Below(0), 0);
}

TEST(Program, ADeviceWithoutAScreenKeepsWhatItWasAskedFor) {
    Engine program;
    Device& device = Engine::Get<Device>();
    device.OpenUrl("https://example.org/help");
    device.Share("Join me", "code 7");
    EXPECT_EQ(device.Requests(),
              (std::vector<std::string>{"open https://example.org/help", "share Join me: code 7"}));
    for (const char* bad : {"file:///etc/passwd", "example.org", ""})
        EXPECT_THROW(device.OpenUrl(bad), ArgumentError);
    EXPECT_EQ(Device::Id().size(), 32u);
}

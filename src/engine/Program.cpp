/*
 * Turns command line options into one run of the engine and an exit code. RunProgram builds the
 * engine, seeds chance, lets `prepare` define the scenes, loads the first and then leaves the loop
 * to RunFrames. That loop has two ways to make a frame: with a seed all have one length and
 * nothing waits, without one they follow the real clock. Taps are played from within the loop,
 * while faults and the screenshot are taken after it, as long as the engine still stands.
 * Exceptions on the way are logged, and the count of logged errors decides the result.
 */
#include "engine/Program.h"

#include <poll.h>

#include <chrono>
#include <cstdio>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzRandom.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/widgets/Faults.h"
#include "engine/widgets/TextInput.h"

namespace engine {

const char* ProgramOptions::Help() {
    return "./play [options]\n"
           "  --scene NAME           begin with this scene; \"widgets\" shows what screens are made of, \"engine\" what moves\n"
           "  --headless             without a window\n"
           "  --seconds N            end after so many seconds\n"
           "  --screenshot FILE.png  save the last picture\n"
           "  --size 1440x1080       the shape of the screen\n"
           "  --tap PATH             touch an object, such as LobbyScene/closeButton, once it is there; several, one each second;\n"
           "                         PATH=TEXT writes it into a text field\n"
           "  --seed N               repeat a run; without a window as fast as it goes\n"
           "  --faults               tell which texts are cut and which buttons can't be reached in the last picture\n"
           "  --names                draw the names of all objects over them\n"
           "  --help                 show this\n";
}

ProgramOptions ProgramOptions::Parse(const std::vector<std::string>& arguments) {
    ProgramOptions options;
    for (size_t i = 0; i < arguments.size(); i++) {
        const std::string& option = arguments[i];
        // Moves `i` on to the value, so the loop skips it and the messages below can quote it as
        // arguments[i].
        auto value = [&] {
            if (++i == arguments.size()) throw ArgumentError(option + " needs a value");
            return arguments[i];
        };
        if (option == "--headless") {
            options.IsHeadless = true;
        } else if (option == "--names") {
            options.ShowsNames = true;
        } else if (option == "--faults") {
            options.TellsFaults = true;
        } else if (option == "--seconds") {
            std::optional<double> seconds = TryParseFloat<double>(value());
            // Written as a negated comparison so that NaN is refused as well.
            if (!seconds || !(*seconds > 0))
                throw ArgumentError("--seconds needs a number above 0, not \"" + arguments[i] + "\"");
            options.Seconds = *seconds;
        } else if (option == "--screenshot") {
            options.Screenshot = value();
        } else if (option == "--seed") {
            options.Seed = TryParseInteger<int32_t>(value());
            if (!options.Seed)
                throw ArgumentError("--seed needs a whole number, not \"" + arguments[i] + "\"");
        } else if (option == "--tap") {
            options.Taps.push_back(value());
        } else if (option == "--size") {
            const std::string& size = value();
            // For "1280x720" this is 4, and the height starts at 5. Without an x, find returns
            // npos and the last index is taken instead, so substr never starts past the end: "720"
            // leaves an empty height.
            size_t times = std::min(size.find('x'), size.size() - 1);
            std::optional<int> width = TryParseInteger<int>(size.substr(0, times)),
                               height = TryParseInteger<int>(size.substr(times + 1));
            if (!width || !height || *width < 1 || *height < 1 || *width > 8192 || *height > 8192)
                throw ArgumentError("--size needs something like 1280x720, not \"" + size + "\"");
            options.Width = *width, options.Height = *height;
        } else if (option == "--scene") {
            options.Scene = value();
        } else {
            throw ArgumentError("there is no option " + option);
        }
    }
    return options;
}

namespace {

using Time = std::chrono::steady_clock;

// A window waits for its screen by itself, but that may be faster than the pace that was set.
void WaitForFrame(Time::time_point last, int framesPerSecond) {
    // Cut to whole milliseconds: at 60 frames a second a frame has 16666 microseconds, and if 4000
    // are used up, the rest is 12. The rate must not be 0, as it divides.
    auto rest = std::chrono::duration_cast<std::chrono::milliseconds>(
        last + std::chrono::microseconds(1'000'000 / framesPerSecond) - Time::now());
    // With no descriptors poll just sleeps. A negative time would make it wait forever, hence the
    // check.
    if (rest.count() > 0) poll(nullptr, 0, static_cast<int>(rest.count()));
}

std::string PathOf(const std::string& tap) { return tap.substr(0, tap.find('=')); }
void TapAndWrite(const std::string& tap) {
    // The first = divides path and text, so "a=b=c" writes "b=c". Without one, path and tap are
    // equal and nothing is written; "a=" empties the field.
    std::string path = PathOf(tap);
    Tap(path);
    if (tap == path) return;
    if (auto* field = Scenes::FindObject(path)->GetComponentInChildren<TextInput>()) field->SetValue("");
    Engine::Get<Input>().TypeText(tap.substr(path.size() + 1));
}

void RunFrames(Engine& engine, const ProgramOptions& options) {
    Display& display = Engine::Get<Display>();
    Time::time_point last = Time::now();
    size_t taps = 0;
    double nextTap = 1;
    double end = Clock::RealTime() + options.Seconds;  // the way to the first screen doesn't count
    while (!engine.IsQuitting() && (options.Seconds == 0 || Clock::RealTime() < end)) {
        // Taps keep their order: one that can't be reached yet holds back those behind it. They
        // don't prolong the run, which may end with some left over.
        if (taps < options.Taps.size() && Clock::RealTime() > nextTap && CanTap(PathOf(options.Taps[taps]))) {
            TapAndWrite(options.Taps[taps++]);
            nextTap = Clock::RealTime() + 1;
        }
        // Comes before the time is measured, so that the wait is part of the frame's length.
        if (!options.Seed) WaitForFrame(last, engine.GetPace().FramesPerSecond);
        if (!options.IsHeadless) display.ReadDevices();
        if (options.Seed) {
            engine.Frames(1);  // all of one length
            continue;
        }
        Time::time_point now = Time::now();
        // exchange hands out the previous time and stores the new one in the same step. The cap
        // keeps a long stall from reaching the game as one huge step.
        float seconds = std::min(std::chrono::duration<float>(now - std::exchange(last, now)).count(),
                                 engine.GetPace().LongestFrame);
        // Taken anew from DateTime::UtcNow each time, so the time that capped frames leave out
        // doesn't add up.
        Clock::SetUtcNow(DateTime::UtcNow() - TimeSpan::FromSeconds(seconds));
        engine.Frame(seconds);
    }
    // Just the first one left is tried, since the others were waiting behind it.
    if (taps < options.Taps.size()) Tap(PathOf(options.Taps[taps]));  // tells why it never could
}

}  // namespace

// Sets both generators and the clock, since a run repeats only if all three begin alike. Call it
// before anything draws a number or reads the time.
void SetSeed(int32_t seed) {
    Random::SetSeed(seed);
    vyr::QzRandom::SetSeed(seed);
    Clock::SetUtcNow(DateTime(2026, 1, 1) + TimeSpan(seed));
}

int RunProgram(const ProgramOptions& options, const std::string& title,
               const std::function<std::string()>& prepare) {
    // Errors logged before this run are subtracted at the end and don't spoil its result.
    size_t errors = Log::Count(LogLevel::Error);
    try {
        // Lives inside the try block, so it is gone before the errors are counted, and those
        // logged while it shuts down count too.
        Engine engine({.IsHeadless = options.IsHeadless,
                       .Width = options.Width,
                       .Height = Display::HeightFor(options.Width, options.Height),
                       .Title = title,
                       .ShowsNames = options.ShowsNames});
        if (!options.IsHeadless) Engine::Get<Display>().OpenWindow();
        if (options.Seed)
            SetSeed(*options.Seed);
        else
            Random::SetSeed(static_cast<int32_t>(DateTime::UtcNow().Ticks()));
        // Runs after seeding, so chance used here repeats too, and before Load, which needs the
        // scenes defined. It is called even when the options name another scene to begin with.
        std::string first = prepare();
        Scenes::Load(options.Scene.empty() ? first : options.Scene);
        if (options.Begin) options.Begin();
        // Without a window nobody could close it where it has arrived.
        bool isOver = options.Begin && options.IsHeadless && options.Seconds == 0 && options.Taps.empty();
        if (!isOver) RunFrames(engine, options);
        if (options.TellsFaults) {
            for (const std::string& fault : FindFaults()) std::puts(fault.c_str());
        }
        if (!options.Screenshot.empty()) Engine::Get<Display>().TakePicture()->SavePng(options.Screenshot);
    } catch (const std::exception& error) {
        // Logging is what makes the run fail: the exception itself goes no further, but it adds to
        // the count.
        Log::Error(error.what());
    }
    errors = Log::Count(LogLevel::Error) - errors;
    if (errors > 0) std::fprintf(stderr, "The program logged %zu error(s).\n", errors);
    return errors > 0 ? 1 : 0;
}

}  // namespace engine

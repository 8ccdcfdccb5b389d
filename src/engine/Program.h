// The program around the engine: its options, its loop and how it ended.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

struct ProgramOptions {
    bool IsHeadless = false;
    double Seconds = 0;             // 0: until it is closed
    std::string Screenshot;         // of the last moment
    std::string Scene;              // none: where the game begins
    bool ShowsNames = false;        // of objects, for whoever looks for a path
    bool TellsFaults = false;       // of the last picture
    std::vector<std::string> Taps;  // paths of objects, touched one after the other
    int Width = 1280, Height = 720;
    std::function<void()> Begin;  // runs once the first scene stands, and may make frames itself
    std::optional<int32_t> Seed;  // the same run as before: its chance, its clock and its frames

    // ArgumentError for what is unknown or incomplete.
    static ProgramOptions Parse(const std::vector<std::string>& arguments);
    static const char* Help();
};

// What chance and time decide follows from the seed: the same again in the same frames.
void SetSeed(int32_t seed);

// Runs one program from its first scene on. Returns 0 only if it ran well: no error was logged, and the
// picture is written. `prepare` is called once the engine stands: it defines the scenes and returns the name
// of the first.
int RunProgram(const ProgramOptions& options, const std::string& title,
               const std::function<std::string()>& prepare);

}  // namespace engine

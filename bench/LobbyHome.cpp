// A frame of the home screen with everything on it: the match in its room, offers, menus. At 1280 x 720 on one
// core it should take less than 8 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/Finger.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"

using namespace vyr;

static void AFrameAtHome(benchmark::State& state) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "bench-home";
    std::filesystem::remove_all(folder);
    Engine engine;
    std::shared_ptr<LocalServer> server = StartGame(folder, 0.002);
    SignInTester(*server);
    Scenes::Load("Start");
    auto isThere = [](std::string_view path) {
        Object* object = Scenes::FindObject(path);
        return object && object->IsActive();
    };
    while (!isThere("StartManager/startButton")) engine.Frame(0.01f);
    Tap("StartManager/startButton");
    while (!isThere("LobbyHomeManager")) engine.Frame(0.01f);
    engine.Frames(600);  // the match has begun

    for (auto _ : state) {
        engine.Frame(1 / 60.0f);
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels());
    }
}
BENCHMARK(AFrameAtHome)->Unit(benchmark::kMillisecond)->MinTime(3);

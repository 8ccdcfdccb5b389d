// A frame of the show after a draw, when all eleven stand there in their colours: at 1280 x 720 on one core
// it should take less than 8 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "data/tables/LanguageManager.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/TouchBox.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"
#include "tools/DrawScene.h"

using namespace vyr;

// Times a frame and its picture at one late moment of the show that follows a draw. It first
// starts the game in an emptied folder, loads records, texts and tables, and only then defines and
// loads the scene that needs them. After the skip button it runs a fixed number of frames to reach
// the moment, and the timed frames barely move on from there.
static void AFrameWithEleven(benchmark::State& state) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "bench-draw";
    std::filesystem::remove_all(folder);
    Engine engine;
    std::shared_ptr<LocalServer> server = StartGame(folder);
    InitRecords();
    LanguageManager::Init(LanguageManager::LanguageCode::Eng);
    InfoManager::Init(InfoManager::InitType::Normal);
    LanguageManager::UpdateExternalLanguage();
    DefineDrawScenes();
    Scenes::Load("draw iconic");
    engine.Frames(90);  // the door
    GachaShowManager& show = *GachaShowManager::GetInstance();
    // Calls the button's handler directly, without a touch. The show must be loaded by then, as
    // its instance is dereferenced above.
    show.skipButton->Clicked.Run(*show.skipButton);
    constexpr int UntilColors = 405;
    engine.Frames(UntilColors);

    for (auto _ : state) {
        // With so small a step a thousand frames add only 0.1 seconds, so the show stays at the
        // same moment however many iterations there are.
        engine.Frame(1e-4f);
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels());
    }
    // Saved after the timing, so that one can look at what was measured. The picture stays in the
    // folder until the next run empties it.
    Engine::Get<Display>().TakePicture()->SavePng((folder / "eleven.png").string());
}
BENCHMARK(AFrameWithEleven)->Unit(benchmark::kMillisecond)->MinTime(2);

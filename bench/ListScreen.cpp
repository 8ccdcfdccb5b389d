// From the tap on a button to the first picture of the screen that it leads to, with 1,000 entries in its
// list. It should take less than 100 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/UnitInstance.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "engine/input/Finger.h"
#include "lobby/shell/LobbyMainMenu.h"
#include "lobby/shell/LobbyManager.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"

using namespace vyr;

namespace {

constexpr int32_t Entries = 1000;

bool IsThere(std::string_view path) {
    Object* object = Scenes::FindObject(path);
    return object && object->IsActive();
}

void GoHome(Engine& engine, LocalServer& server) {
    SignInTester(server);
    Scenes::Load("Start");
    while (!IsThere("StartManager/startButton")) engine.Frame(0.01f);
    Tap("StartManager/startButton");
    while (!IsThere("LobbyHomeManager")) engine.Frame(0.01f);
    engine.Frames(600);
}

void AddUnits() {
    auto& units = MyPlayer()->UnitList;
    std::shared_ptr<UnitInstance> first = units.begin()->second;
    for (uint64_t id = 1'000'000; units.Count() < Entries; id++) {
        auto unit = std::make_shared<UnitInstance>(*first);
        unit->Set(id, first->ClassId());
        unit->InitInfo();
        units.Add(id, unit);
    }
}

void FromTheTapToAThousandPlayers(benchmark::State& state) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "bench-list";
    std::filesystem::remove_all(folder);
    Engine engine;
    std::shared_ptr<LocalServer> server = StartGame(folder, 0.002);
    GoHome(engine, *server);
    AddUnits();
    LobbyManager& lobby = *LobbyManager::GetInstance();
    for (auto _ : state) {
        lobby.mainMenu->ClickMainMenuBtn(SceneType::LobbyCharacterInven);
        while (!lobby.IsCurrent(SceneType::LobbyCharacterInven)) engine.Frame(1 / 60.0f);
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels());
        state.PauseTiming();
        engine.Frames(100);
        lobby.GoToLobbyHome();
        engine.Frames(300);
        state.ResumeTiming();
    }
}

}  // namespace

BENCHMARK(FromTheTapToAThousandPlayers)->Unit(benchmark::kMillisecond)->Iterations(10);

// From the tap on a button to the first picture of the screen that it leads to: a list of 1,000 entries, and
// the store. It should take less than 100 ms. A frame of the store's longest list while it scrolls should
// take less than 16 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/client/QzDragPanel.h"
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
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupBase.h"
#include "ui/popup/PopupGroup.h"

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

// The game with its server, at home, where somebody has come far.
struct Lobby {
    Lobby() {
        std::filesystem::remove_all(folder);
        engine = std::make_unique<Engine>();
        server = StartGame(folder, 0.002);
        GoHome(*engine, *server);
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / "bench-list";
    std::unique_ptr<Engine> engine;
    std::shared_ptr<LocalServer> server;
};

void TakePicture() { benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels()); }

void Go(Engine& engine, SceneType screen) {
    LobbyManager& lobby = *LobbyManager::GetInstance();
    lobby.mainMenu->ClickMainMenuBtn(screen);
    while (!lobby.IsCurrent(screen)) engine.Frame(1 / 60.0f);
}

void FromTheTapTo(benchmark::State& state, Engine& engine, SceneType screen) {
    for (auto _ : state) {
        Go(engine, screen);
        TakePicture();
        state.PauseTiming();
        engine.Frames(100);
        LobbyManager::GetInstance()->GoToLobbyHome();
        engine.Frames(300);
        state.ResumeTiming();
    }
}

void FromTheTapToAThousandPlayers(benchmark::State& state) {
    Lobby lobby;
    AddUnits();
    FromTheTapTo(state, *lobby.engine, SceneType::LobbyCharacterInven);
}

void FromTheTapToTheStore(benchmark::State& state) {
    Lobby lobby;
    FromTheTapTo(state, *lobby.engine, SceneType::LobbyStore);
}

void AFrameOfTheScrollingStore(benchmark::State& state) {
    Lobby lobby;
    constexpr StoreTabType longest = StoreTabType::UnitPiece;
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyStore, SceneLobbyStoreArg{longest});
    while (!LobbyManager::GetInstance()->IsCurrent(SceneType::LobbyStore)) lobby.engine->Frame(1 / 60.0f);
    while (PopupBase* greeting = FrontUiManager::GetInstance()->popups->Top()) {
        greeting->Close();
        lobby.engine->Frames(60);
    }
    auto* list = Scenes::FindObject("LobbyStoreManager/rootObj/contentObj/storePieceUnit/pieceList/dragPanel")
                     ->GetComponent<QzDragPanel>();
    glm::vec3 way(0, 24, 0);
    for (auto _ : state) {
        if (list->ScrollProgress() >= 1) way.y = -24;
        if (list->ScrollProgress() <= 0) way.y = 24;
        list->MoveToRefresh(way);
        lobby.engine->Frame(1 / 60.0f);
        TakePicture();
    }
}

}  // namespace

BENCHMARK(FromTheTapToAThousandPlayers)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK(FromTheTapToTheStore)->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK(AFrameOfTheScrollingStore)->Unit(benchmark::kMillisecond)->MinTime(3);

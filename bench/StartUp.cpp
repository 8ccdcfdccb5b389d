// How long a player waits: from the program's start to the title, from the tap on "Start" to the lobby, and
// for another screen of the lobby. Screens wait for their covers in game time, which passes here as fast as
// frames can be made; what is measured is the work. Whoever taps has looked at the title for a second.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/Account.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"

using namespace vyr;

namespace {

struct Game {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "volleyball-bench";
    std::unique_ptr<Engine> engine;
    std::shared_ptr<LocalServer> server;

    Game() {
        Log::SetQuiet(true);
        std::filesystem::remove_all(folder);
    }
    ~Game() {
        End();
        std::filesystem::remove_all(folder);
    }

    void End() {
        engine.reset();
        server.reset();
        InfoManager::Clear();
    }
    void Start(int year = 2026) {
        constexpr double waitSeconds = 0.0005;  // for answers, while game time runs ahead of them
        engine = std::make_unique<Engine>();
        Clock::SetUtcNow(DateTime(year, 3, 4, 12));
        server = StartGame(folder, waitSeconds);
        if (Account::Stored().Id == 0) {
            AccountStore::NewAccount account = *server->Accounts().Create("Mina");
            Account{.Id = account.Id, .IdKey = account.IdKey}.Store();
        }
        Scenes::Load("Start");
        Until([] {
            Object* start = Scenes::FindObject("StartManager/startButton");
            return start && start->IsActive();
        });
    }
    void EnterLobby() {
        Tap("StartManager/startButton");
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }

    static bool IsCurrent(SceneType scene) {
        LobbyManager* lobby = LobbyManager::GetInstance();
        return lobby && lobby->GetCurrentLobbyScene() && lobby->GetCurrentLobbyScene()->Type() == scene;
    }
    template <class F>
    void Until(F isSo) const {
        while (!isSo()) engine->Frame(1 / 60.0f);
    }
};

void ToTheTitle(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        game.Start();
        state.PauseTiming();
        game.End();
        state.ResumeTiming();
    }
}
BENCHMARK(ToTheTitle)->Unit(benchmark::kMillisecond)->UseRealTime();

void FromTheTapToTheLobby(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        state.PauseTiming();
        game.End();
        game.Start(static_cast<int>(state.range(0)));
        game.engine->Frames(60);
        state.ResumeTiming();
        game.EnterLobby();
    }
}
// The league has more seasons behind it each year.
BENCHMARK(FromTheTapToTheLobby)
    ->ArgName("year")
    ->Arg(2026)
    ->Arg(2050)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

void ToAnotherScreen(benchmark::State& state) {
    Game game;
    game.Start();
    game.EnterLobby();
    SceneType next = SceneType::LobbyFriend;
    for (auto _ : state) {
        LobbyManager::GetInstance()->ChangeLobbyScene(next);
        game.Until([next] { return Game::IsCurrent(next); });
        next = next == SceneType::LobbyFriend ? SceneType::LobbyHome : SceneType::LobbyFriend;
    }
}
BENCHMARK(ToAnotherScreen)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

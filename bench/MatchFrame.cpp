// A match as the player sees it in each of its places while a card is to be chosen, and in play, at 1280 x 720 on one
// core: a frame should take less than 6 ms. And a whole stage on automatic without pictures, from its entry to its result: less than 3
// s.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>

#include "app/GameManager.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/draw/Display.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "program/GameProgram.h"
#include "server/LocalServer.h"
#include "tools/Explorer.h"

using namespace vyr;

namespace {

// Stages that are played there.
enum Place { Gym = 110104, Hall = 110201, Arena = 110301, Beach = 500101 };

// In the lobby as the tester, on the way into a stage.
struct Game {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("bench-match-" + std::to_string(getpid()));
    std::unique_ptr<Engine> engine;
    std::shared_ptr<LocalServer> server;

    explicit Game(bool isAuto, int32_t stageId = Gym) {
        Log::SetQuiet(true);
        std::filesystem::remove_all(folder);
        engine = std::make_unique<Engine>();
        Clock::SetUtcNow(DateTime(2026, 3, 4, 12));
        server = StartGame(folder, 0.002);
        SignInTester(*server);
        GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, isAuto);
        while (!Explorer::GoTo(SceneType::LobbyHome)) continue;
        BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = stageId});
        Until([] { return GameManager::CurrentScene() == SceneType::BattleLoading; });
    }
    ~Game() {
        engine.reset();
        server.reset();
        InfoManager::Clear();
        std::filesystem::remove_all(folder);
    }
    template <class F>
    void Until(F isSo) const {
        while (!isSo()) engine->Frame(1 / 30.0f);
    }
};

void AFrameWithCards(benchmark::State& state, Place place) {
    Game game(false, place);
    game.Until([] {
        const BattleManager* match = BattleManager::GetInstance();
        return match && match->skillContainer->IsPlaying() && Clock::Scale() < 1;
    });
    auto frame = [&] {
        game.engine->Frame(0.0005f);  // the time to choose must not run out
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture());
    };
    for (int i = 0; i < 10; i++) frame();  // pictures are made when they are first seen
    for (auto _ : state) frame();
}
BENCHMARK_CAPTURE(AFrameWithCards, Gym, Gym)->Unit(benchmark::kMillisecond)->MinTime(1);
BENCHMARK_CAPTURE(AFrameWithCards, Hall, Hall)->Unit(benchmark::kMillisecond)->MinTime(1);
BENCHMARK_CAPTURE(AFrameWithCards, Arena, Arena)->Unit(benchmark::kMillisecond)->MinTime(1);
BENCHMARK_CAPTURE(AFrameWithCards, Beach, Beach)->Unit(benchmark::kMillisecond)->MinTime(1);

// The camera follows the ball, so nothing stays where it was.
void AFrameInPlay(benchmark::State& state, Place place) {
    Game game(true, place);
    game.Until([] {
        const BattleManager* match = BattleManager::GetInstance();
        return match && match->GameState == BattleGameState::Serve;
    });
    auto frame = [&] {
        game.engine->Frame(1 / 60.0f);
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture());
    };
    for (int i = 0; i < 900; i++) frame();  // as those of the crowd when it cheers
    for (auto _ : state) frame();
}
BENCHMARK_CAPTURE(AFrameInPlay, Gym, Gym)->Unit(benchmark::kMillisecond)->Iterations(600);
BENCHMARK_CAPTURE(AFrameInPlay, Hall, Hall)->Unit(benchmark::kMillisecond)->Iterations(600);
BENCHMARK_CAPTURE(AFrameInPlay, Arena, Arena)->Unit(benchmark::kMillisecond)->Iterations(600);
BENCHMARK_CAPTURE(AFrameInPlay, Beach, Beach)->Unit(benchmark::kMillisecond)->Iterations(600);

void AStageOnAutomatic(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        auto game = std::make_unique<Game>(true);
        state.ResumeTiming();
        game->Until([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->IsEndGame(); });
        state.PauseTiming();
        game.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(AStageOnAutomatic)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

}  // namespace

// A frame of the merge game with a full box: two hundred balls that roll and merge. At 1280 x 720 on one core
// it should take less than 16 ms.
#include <benchmark/benchmark.h>

#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "data/tables/LanguageManager.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Texture.h"
#include "minigame/merge/WaterMelBall.h"
#include "minigame/merge/WaterMelGameManager.h"

using namespace vyr;

namespace {

void AFullBox(benchmark::State& state) {
    Engine engine;
    InitRecords();
    LanguageManager::Init(LanguageManager::LanguageCode::Eng);
    InfoManager::Init(InfoManager::InitType::Normal);
    Scenes::Define<WaterMelGameManager>("merge");
    Scenes::Load("merge");
    auto* game = Scenes::Active()->Objects().front()->GetComponent<WaterMelGameManager>();
    auto fill = [&] {
        for (int i = 0; i < 200; i++) {
            WaterMelBall& ball = game->GetNewBall(i % 5 + 1);
            ball.GetObject()->SetLocalPosition({1.5f + float(i * 7 % 17), 2 + float(i) / 8, 0});
            ball.Play();
        }
    };
    fill();
    int frames = 0;
    for (auto _ : state) {
        engine.Frame(1 / 60.0f);
        benchmark::DoNotOptimize(Engine::Get<Display>().TakePicture()->Pixels());
        if (++frames % 300 == 0) fill();  // many have merged
    }
}
BENCHMARK(AFullBox)->Unit(benchmark::kMillisecond);

}  // namespace

// What a page of player icons costs when a list opens: made anew, and with its portraits drawn before.
#include <benchmark/benchmark.h>

#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "data/tables/UnitInfo.h"
#include "engine/Engine.h"
#include "engine/Object.h"
#include "ui/figure/Portraits.h"
#include "ui/icon/CommonUnitIcon.h"

using namespace vyr;

namespace {

// Times how long it takes to make a page of up to 24 player icons. FillPage loads the tables, then
// builds a page in each iteration and takes it away again with the timer stopped. The two
// benchmarks differ only in whether the portraits are forgotten in between.
constexpr int IconsOnAPage = 24;

void FillPage(benchmark::State& state, bool isFirstTime) {
    InitRecords();
    InfoManager::Init(InfoManager::InitType::Normal);
    engine::Engine engine;
    for (auto _ : state) {
        engine::Object* page = engine::Object::Create("page");
        int count = 0;
        for (const auto& [id, unit] : InfoManager::UnitInfos()) {
            // Counts before it compares, so the 25th unit ends the loop with 24 icons made. With
            // fewer units the page is simply shorter.
            if (++count > IconsOnAPage) break;
            MakeIcon<CommonUnitIcon>(page, 0, 0.7f, true)->Set(unit, 0, 1, 1);
        }
        state.PauseTiming();
        page->Destroy();
        // A frame of no duration clears away the destroyed page without moving time on.
        engine.Frame(0);
        // Comes after the page is gone, so the next one has to draw its portraits anew. Without
        // it, later pages use those from the first iteration.
        if (isFirstTime) Portraits::Clear();
        state.ResumeTiming();
    }
}

void FirstPage(benchmark::State& state) { FillPage(state, true); }
void PageAgain(benchmark::State& state) { FillPage(state, false); }

}  // namespace

BENCHMARK(FirstPage)->Unit(benchmark::kMillisecond);
BENCHMARK(PageAgain)->Unit(benchmark::kMillisecond);

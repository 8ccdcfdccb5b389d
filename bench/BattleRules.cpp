// Whole matches of 25 points that play themselves: how many a second on one core, and on all of them.
#include <benchmark/benchmark.h>

#include "match/League.h"
#include "match/rules/VyrBattlePlay.h"

using namespace vyr;

static void PlayMatches(benchmark::State& state) {
    static const League league;
    int64_t notices = 0;
    VyrBattlePlay battle(state.thread_index() + 1,
                         [&](const VyrBattleNotice& notice, uint32_t) { notices += notice.NoticeCount; });
    for (auto _ : state) {
        battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
        battle.PlayAutoMatch();
        battle.Recycle();
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["notices"] =
        benchmark::Counter(static_cast<double>(notices), benchmark::Counter::kAvgIterations);
}
BENCHMARK(PlayMatches)->Threads(1)->Threads(8)->UseRealTime()->Unit(benchmark::kMicrosecond);

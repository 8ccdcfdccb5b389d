// The schools of the league play each other by themselves: how many sets of 25 points a second on one core,
// and on all of them.
#include <benchmark/benchmark.h>

#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "match/rules/VyrBattlePlay.h"

using namespace vyr;

// Plays automatic matches between pairs of schools and counts the finished sets and the notices
// that come with them. The schools are loaded by the first thread that asks; as a local static is
// initialised once, the others wait for it and then share the table. Everything else belongs to
// one thread: its battle, its counts and its place in the order of pairs.
static const std::vector<VyrLeagueInfo::SchoolData>& Schools() {
    static const auto& schools = []() -> const auto& {
        InitRecords();
        InfoManager::Init(InfoManager::InitType::Normal);
        return InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->SchoolDatas;
    }
    ();
    return schools;
}

static void PlaySets(benchmark::State& state) {
    const auto& schools = Schools();
    int64_t sets = 0, notices = 0;
    // Threads 0 to 7 pass 1 to 8, so no two battles start with the same number.
    VyrBattlePlay battle(state.thread_index() + 1,
                         [&](const VyrBattleNotice& notice, uint32_t) { notices += notice.NoticeCount; });
    size_t match = 0;
    for (auto _ : state) {
        match++;
        // The first match is school 1 against 4, the fifth 5 against 0. The distance of 3 in a
        // ring of 8 keeps a school from meeting itself, and the list must hold at least eight.
        battle.SetRandomMatch(schools[match % 8], schools[(match + 3) % 8], DateTime(2024, 1, 1));
        battle.PlayAutoMatch();
        sets += battle.SetScores()[0] + battle.SetScores()[1];
        battle.Recycle();
    }
    state.SetItemsProcessed(sets);
    // Counters of the threads are added up, so each gives only its share: eight threads with 200
    // notices a set report 25 each, together 200 again.
    state.counters["notices_per_set"] =
        static_cast<double>(notices) / static_cast<double>(sets) / state.threads();
}
BENCHMARK(PlaySets)->Threads(1)->Threads(8)->UseRealTime()->Unit(benchmark::kMicrosecond);

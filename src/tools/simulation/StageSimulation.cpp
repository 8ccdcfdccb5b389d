/*
 * Plays a stage over and over with one squad and turns the sums into averages for a label or a
 * table. Play runs the matches one by one and hands each finished one to Count, which adds to the
 * wins, the scores and the records of the units. The text methods read these sums and divide them
 * by the number of matches counted. Nothing resets the sums, so a second call of Play on the same
 * object adds to the first.
 */
#include "tools/simulation/StageSimulation.h"

#include <algorithm>

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerInstance.h"
#include "data/records/VyrBattleUnitRecord.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Clock.h"
#include "match/rules/VyrBattlePlay.h"
#include "tools/simulation/SimulationDeck.h"

namespace vyr {

StageSimulation::ResultUnit::ResultUnit(const VyrBattleUnitInstance& unit)
    : ClassId(unit.ClassId()),
      Level(unit.Level),
      Rank(unit.Rank),
      Tier(unit.Tier),
      Team(unit.Team),
      Position(unit.Position()) {}

// One match after the other from one seed.
void StageSimulation::Play(const SimulationDeck& deck, int32_t count) {
    // The remainder keeps the seed between 0 and 999,999, well within an int32_t.
    VyrBattlePlay battle(int32_t(Clock::UtcNow().ToLocalTime().Ticks() % 1'000'000));
    PlayerInstance player;
    for (int32_t i = 0; i < count; i++) {
        // The same battle is used for each match, so it is cleared before the stage is set again.
        battle.Recycle();
        battle.SetStage({player, deck.Units, deck.Coaches, deck.Deck}, _stage, nullptr, InfoManager::Now(),
                        BattleType::Story);
        battle.PlayAutoMatch();
        // Counted at once: if a later match throws, the finished ones are already in the sums.
        Count(battle);
    }
}

void StageSimulation::Count(const VyrBattlePlay& battle) {
    const auto& scores = battle.Scores();
    // Team 1 must have more points to win. A score of 3 : 3 gives index 1, so a draw counts as
    // lost.
    size_t winner = scores[1] < scores[0] ? 0 : 1;
    _wins[winner]++;
    // After 5 : 3, 5 goes to _scores[0][0] and 3 to _scores[0][1].
    for (size_t team : {0, 1}) _scores[winner][team] += scores[team];

    for (const VyrBattleUnitInstance* unit : battle.GetAllUnits()) {
        if (unit->ClassId() == 0) continue;
        // All fields of the key must match, so the same class in both teams, or at another
        // position, has a record of its own.
        ResultUnit key(*unit);
        auto record = std::ranges::find(_records, key, &ResultRecord::Unit);
        // Inserting may move the whole vector, so the iterator is taken anew from the result. The
        // counts of the new record start at zero.
        if (record == _records.end()) record = _records.insert(record, {key});
        for (size_t i = 0; i < record->Counts.size(); i++)
            record->Counts[i] += unit->Record.GetCount(CountedPlays[i].Type);
    }
}

// The pointers lead into _records and hold only until Play adds another record.
std::vector<const StageSimulation::ResultRecord*> StageSimulation::GetRecords(uint8_t team) const {
    std::vector<const ResultRecord*> records;
    for (const ResultRecord& record : _records) {
        if (record.Unit.Team == team) records.push_back(&record);
    }
    return records;
}

// ---- texts ----

std::vector<std::pair<std::string, std::string>> StageSimulation::GetFacts() const {
    int32_t count = IterCount();
    auto scores = [](double a, double b) { return FormatText("{0:0.##} : {1:0.##}", a, b); };
    auto scoresOf = [&](size_t winner) {
        const auto& sums = _scores[winner];
        int32_t wins = _wins[winner];
        // Without such a match there is no average; GetSummary looks for exactly this "-".
        return wins == 0 ? "-" : scores(double(sums[0]) / wins, double(sums[1]) / wins);
    };
    // Adds won and lost matches before dividing, so it covers all of them.
    auto all = [&](size_t team) { return PerMatch(_scores[0][team] + _scores[1][team]); };
    // With 600 wins in 1000 matches the average is 0.6, which the format writes as a percentage.
    return {{"전적", FormatText("{0}승 {1}패 ({2:0.00%})", _wins[0], _wins[1], Average(_wins[0], count))},
            {"평균 스코어", scores(all(0), all(1))},
            {"승리 시 평균 스코어", scoresOf(0)},
            {"패배 시 평균 스코어", scoresOf(1)},
            {"시작 스코어", FormatText("{0} : {1}", _stage.StartScoreA, _stage.StartScoreB)}};
}

std::string StageSimulation::GetSummary() const {
    std::string text;
    for (const auto& [name, value] : GetFacts()) {
        // A missing value is left without colour.
        const char* line = value == "-" ? "[b]{0}[/b]\n   {1}\n" : "[b]{0}[/b]\n   [7cffb6]{1}[-]\n";
        text += FormatText(line, name, value);
    }
    return text;
}

std::string StageSimulation::GetTable() const {
    std::string text = FormatText("Stage\t{0}\n", _stage.ClassId);
    for (const auto& [name, value] : GetFacts()) text += name + "\t" + value + "\n";
    text += "\n팀\tClassId\t이름\t포지션\t레벨\t랭크\t티어";
    for (const CountedPlay& play : CountedPlays) text += std::string("\t") + play.Name;
    for (uint8_t team : {1, 2}) {
        for (const ResultRecord* record : GetRecords(team)) {
            const ResultUnit& unit = record->Unit;
            text += FormatText(
                "\n{0}\t{1}\t{2}\t{3}\t{4}\t{5}\t{6}", unit.Team, unit.ClassId,
                LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit.ClassId),
                unit.Position, unit.Level, unit.Rank, unit.Tier);
            // Divided by all matches counted, even if the unit did not play in each: 500 over 1000
            // matches gives 0.5.
            for (uint64_t sum : record->Counts) text += FormatText("\t{0:0.##}", PerMatch(sum));
        }
    }
    return text + "\n";
}

}  // namespace vyr

// Plays a stage many times without showing it, and counts what came of it.
//
//   StageSimulation simulation(stage);
//   simulation.Play(deck, 1000);
//   simulation.GetSummary();
#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/enums/GameEnums.h"
#include "tools/CountedPlays.h"

namespace vyr {

class StageInfo;
class VyrBattlePlay;
class VyrBattleUnitInstance;
struct SimulationDeck;

class StageSimulation {
  public:
    struct ResultUnit {
        int32_t ClassId;
        uint8_t Level, Rank, Tier, Team;
        vyr::Position Position;

        explicit ResultUnit(const VyrBattleUnitInstance& unit);
        friend bool operator==(const ResultUnit&, const ResultUnit&) = default;
    };
    struct ResultRecord {
        ResultUnit Unit;
        std::array<uint64_t, std::size(CountedPlays)> Counts{};  // by CountedPlays
    };

    explicit StageSimulation(const StageInfo& stage) : _stage(stage) {}
    void Play(const SimulationDeck& deck, int32_t count);  // the errors of the match leave it

    int32_t IterCount() const { return _wins[0] + _wins[1]; }
    std::vector<const ResultRecord*> GetRecords(
        uint8_t team) const;  // in the order in which they first played
    double PerMatch(uint64_t sum) const { return Average(double(sum), IterCount()); }
    std::string GetSummary() const;  // with the colours of a label
    std::string GetTable() const;    // the same and all records, for a file: its cells are parted by tabs

  private:
    void Count(const VyrBattlePlay& battle);
    static double Average(double sum, int32_t count) { return count == 0 ? 0 : sum / count; }
    std::vector<std::pair<std::string, std::string>> GetFacts() const;

    const StageInfo& _stage;
    std::array<int32_t, 2> _wins{};  // of team 1 and team 2: who does not win has lost
    // By the winner, then by team: the points at the end, summed up.
    std::array<std::array<uint64_t, 2>, 2> _scores{};
    std::vector<ResultRecord> _records;
};

}  // namespace vyr

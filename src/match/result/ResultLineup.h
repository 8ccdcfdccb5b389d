// Who stands on the cards of a result: the squad that played, with what the match has brought it.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

namespace vyr {

class CoachInstance;
class StageInfo;
class UnitInstance;
class VyrBattleUnitRecord;
struct BattleOutcome;
enum class BattleType : int32_t;

struct ResultMember {
    std::shared_ptr<const UnitInstance> Unit;  // none for an empty place
    int32_t GainedExp = 0;
    const VyrBattleUnitRecord* Record = nullptr;  // none when it did not play
    bool IsMvp = false;
    bool IsFitForStage = false;  // the stage brings such a player itself: it is never in bad condition
};

struct ResultLineup {
    BattleType Type{};  // by which condition and health count
    int32_t SchoolId = 0;
    bool IsWon = false;
    std::vector<ResultMember> Members;  // by place: from the seventh on the bench
    std::shared_ptr<const CoachInstance> Coach;
    int32_t CoachGainedExp = 0;

    bool HasExp() const;
    const ResultMember* FindMvp() const;
    std::vector<uint16_t> BestRecords() const;  // of the squad, as in ContentRules::GetBestRecordList

    // An empty one when the player has no such squad any more.
    static ResultLineup Of(const BattleOutcome& outcome);
};

}  // namespace vyr

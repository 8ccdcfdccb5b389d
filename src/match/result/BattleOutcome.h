// All that the result scene knows of a match, in values: the match itself is gone by then.
#pragma once
#include <array>
#include <vector>

#include "client/records/MatchSettlement.h"
#include "match/rules/VyrBattleArgs.h"
#include "match/rules/VyrBattleUnitBasic.h"
#include "ui/ports/BattlePort.h"

namespace vyr {

class UnitInstance;

struct BattleResultUnit {
    uint32_t Id = 0;  // in the match
    uint64_t DbId = 0;
    uint32_t PlayerId = 0;  // in the match
    int32_t ClassId = 0;
    int32_t CustomModelId = 0;
    int32_t SchoolId = 0;  // whose shirt it wears
    uint8_t Team = 0, Level = 0, Rank = 0, Tier = 0;
    uint8_t RotatePosition = 0;  // from 7 on the bench
    int32_t Power = 0;           // attack and defence together
};

struct BattleOutcome {
    BattleStart Battle;
    bool IsWin = false;
    bool IsGiveUp = false;
    bool IsSkip = false;  // no match was played
    uint8_t MyTeam = 1;
    uint32_t MvpUnitId = 0;                  // whom the match has chosen, for whom the server pays; 0: nobody
    std::array<uint8_t, 2> SetResults{};     // sets won, by team
    std::array<uint8_t, 2> LastSetScores{};  // points of the last set
    std::string WhyEnded;                    // before its last point; otherwise nothing
    vyr::Gains Gains;
    std::vector<int32_t> StageClearProgress;  // by condition of the stage
    int32_t OpenStageClassId = 0;             // what this match has opened; 0: nothing
    int32_t OpenHiddenStageClassId = 0;
    int32_t ShowDialogId = 0;  // before the panel; 0: none
    using SeasonChange = MatchSettlement::SeasonChange;
    SeasonChange Season;  // of a match that counts for one

    std::vector<VyrBattlePlayerArg> Players;
    std::vector<BattleResultUnit> Units;
    std::vector<VyrBattleUnitBasic> UnitRecords;  // in the order of the units, or none

    // It gives stars, and can be played again at will.
    bool IsStage() const;
    std::vector<RewardGoodFixed> Rewards() const;
    int32_t RewardCount(GoodType type, int32_t typeValue) const;  // of the first such good

    // The best player of the side that has won, or none.
    const BattleResultUnit* FindMvp() const;
    // Whether it is one of the player's own.
    bool IsMvp(const UnitInstance& unit) const;
    const VyrBattleUnitRecord* FindRecord(const UnitInstance& unit) const;  // of the player's own, or none
    const VyrBattlePlayerArg* FindMe() const;                               // none for somebody who watched
};

}  // namespace vyr

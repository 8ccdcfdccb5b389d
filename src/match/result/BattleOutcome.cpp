#include "match/result/BattleOutcome.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "data/records/UnitInstance.h"
#include "match/rules/VyrBattleFunc.h"

namespace vyr {

bool BattleOutcome::IsStage() const {
    return Battle.BattleType == BattleType::Tutorial || Battle.BattleType == BattleType::Story ||
           Battle.BattleType == BattleType::DayDungeon;
}

std::vector<RewardGoodFixed> BattleOutcome::Rewards() const {
    std::vector<RewardGoodFixed> rewards;
    for (const RewardGoodShowData& good : Gains.Goods) rewards.push_back(good.Reward);
    return rewards;
}

int32_t BattleOutcome::RewardCount(GoodType type, int32_t typeValue) const {
    return RewardDisplay::GetRewardValue(Rewards(), type, typeValue);
}

static int32_t ScoreOf(const VyrBattleUnitRecord& record) {
    using enum BattleRecordDataType;
    return record.GetCount(Receive) + 2 * (record.GetCount(ScoreAttack) + record.GetCount(ScoreService) +
                                           record.GetCount(ScoreBlock) - record.GetCount(Fault));
}

// Of two who have done as much, the stronger one.
const BattleResultUnit* BattleOutcome::FindMvp() const {
    uint8_t winner = IsWin ? MyTeam : VyrBattleFunc::GetEnemyTeam(MyTeam);
    const BattleResultUnit* best = nullptr;
    std::pair<int32_t, int32_t> bestScore = {-1000, 0};
    for (const VyrBattleUnitBasic& basic : UnitRecords) {
        auto unit = std::ranges::find(Units, basic.Id, &BattleResultUnit::Id);
        if (unit == Units.end() || unit->Team != winner) continue;
        std::pair<int32_t, int32_t> score = {ScoreOf(basic.Record), unit->Power};
        if (score <= bestScore) continue;
        bestScore = score;
        best = &*unit;
    }
    return best;
}

bool BattleOutcome::IsMvp(const UnitInstance& unit) const {
    const BattleResultUnit* mvp = FindMvp();
    return mvp && mvp->Team == MyTeam && mvp->ClassId == unit.ClassId();
}

const VyrBattleUnitRecord* BattleOutcome::FindRecord(const UnitInstance& unit) const {
    for (const VyrBattleUnitBasic& basic : UnitRecords) {
        auto played = std::ranges::find(Units, basic.Id, &BattleResultUnit::Id);
        if (played != Units.end() && played->Team == MyTeam && played->ClassId == unit.ClassId())
            return &basic.Record;
    }
    return nullptr;
}

const VyrBattlePlayerArg* BattleOutcome::FindMe() const {
    auto me = std::ranges::find(Players, MyPlayer()->Id, &VyrBattlePlayerArg::DbId);
    return me == Players.end() ? nullptr : &*me;
}

}  // namespace vyr

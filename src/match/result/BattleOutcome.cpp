/*
 * Answers questions about a finished match from the values stored in BattleOutcome. Records and
 * the best player are tied to Units by the id within the match. The player's own units are
 * recognised by team and class instead, so the same class on the other side does not count.
 */
#include "match/result/BattleOutcome.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "data/records/UnitInstance.h"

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

const BattleResultUnit* BattleOutcome::FindMvp() const {
    auto unit = std::ranges::find(Units, MvpUnitId, &BattleResultUnit::Id);
    // 0 stands for nobody, even if a unit with the default id 0 was found. The pointer leads into
    // Units and holds only while that list is unchanged.
    return MvpUnitId == 0 || unit == Units.end() ? nullptr : &*unit;
}

bool BattleOutcome::IsMvp(const UnitInstance& unit) const {
    const BattleResultUnit* mvp = FindMvp();
    return mvp && mvp->Team == MyTeam && mvp->ClassId == unit.ClassId();
}

const VyrBattleUnitRecord* BattleOutcome::FindRecord(const UnitInstance& unit) const {
    for (const VyrBattleUnitBasic& basic : UnitRecords) {
        // Joined by id, not by index, so a record without its unit is passed over instead of being
        // given to another.
        auto played = std::ranges::find(Units, basic.Id, &BattleResultUnit::Id);
        if (played != Units.end() && played->Team == MyTeam && played->ClassId == unit.ClassId())
            return &basic.Record;
    }
    return nullptr;
}

const VyrBattlePlayerArg* BattleOutcome::FindMe() const {
    // Compares the lasting DbId of the account, as MyPlayer knows nothing of ids within the match.
    auto me = std::ranges::find(Players, MyPlayer()->Id, &VyrBattlePlayerArg::DbId);
    return me == Players.end() ? nullptr : &*me;
}

}  // namespace vyr

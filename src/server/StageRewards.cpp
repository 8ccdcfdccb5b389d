/*
 * Hands out what a finished match brings, through the Grant of the caller. Stars are kept as bits
 * and only ever added to those of earlier matches, and the first rewards depend on how the bits
 * change. Unit gains stand apart from the stage, so that matches without one can use them too.
 */
#include "server/StageRewards.h"

#include "data/tables/StageInfo.h"

namespace vyr {

using Star = StageClearInstance::Star;

namespace {

constexpr int32_t MostFanCoins = 1000;  // that a unit can gain in a match

// Each reward is given when its border is crossed. From no stars to all of them in one match, both
// are given; from all to all, neither is.
void GiveFirstRewards(Grant& grant, const StageInfo& stage, uint8_t before, uint8_t after) {
    constexpr uint8_t all = static_cast<uint8_t>(StageClearInstance::Star::Star_All);
    if (!before && after) {
        for (const RewardGoodFixed& good : stage.FirstReward.OneStarRewards) grant.Give(good);
    }
    if (before != all && after == all) {
        for (const RewardGoodFixed& good : stage.FirstReward.AllStarRewards) grant.Give(good);
    }
}

}  // namespace

Star StarsOf(Star reported) {
    // Drops the bits that are not part of Star_All, so that they don't reach the stored record.
    return static_cast<Star>(static_cast<int32_t>(reported) & static_cast<int32_t>(Star::Star_All));
}

void GiveClearRewards(Grant& grant, const StageInfo& stage) {
    auto value = [](auto type) { return static_cast<int32_t>(type); };
    grant.Give({GoodType::PlayerValue, value(PlayerValueType::AddExp), 0, stage.ClearPlayerExp});
    grant.Give({GoodType::Property, value(PropertyType::Gold), 0, stage.GoldReward});
    for (int32_t group : stage.RewardGroups) grant.Draw(group);
}

std::shared_ptr<StageClearInstance> GiveStageRewards(Grant& grant, PlayerAccount& account,
                                                     const StageInfo& stage, Star stars) {
    // This is a reference to the account's own entry, so the record made below is stored by the
    // assignment.
    std::shared_ptr<StageClearInstance>& clear = account.StageClears.GetOrAdd(stage.ClassId);
    if (!clear) clear = std::make_shared<StageClearInstance>();
    uint8_t before = static_cast<uint8_t>(clear->ClearStar.Get());
    // Joins old and new stars: 001 and 100 become 101. A worse match later takes none away.
    uint8_t after = before | static_cast<uint8_t>(stars);
    clear->Set(stage.ClassId, static_cast<Star>(after));
    GiveFirstRewards(grant, stage, before, after);
    GiveClearRewards(grant, stage);
    return clear;
}

void GiveUnitGains(Grant& grant, PlayerAccount& account, DeckType deckType, int32_t exp,
                   const Dict<uint64_t, int32_t>& fanCoins) {
    const DeckInstance* deck = account.FindDeck(deckType);
    grant.GiveSquadExp(deckType, exp);
    for (uint64_t unitId : deck ? deck->UnitIds : Array<uint64_t>()) {
        const std::shared_ptr<UnitInstance>* unit = account.Units.Find(unitId);
        if (!unit) continue;
        const int32_t* won = fanCoins.Find(unitId);
        // A unit that the report doesn't name gains 0, a reported -5 becomes 0, and 1500 becomes
        // 1000.
        int32_t coins = std::clamp(won ? *won : 0, 0, MostFanCoins);
        (*unit)->SetFanCoin((*unit)->FanCoin + coins);
        (*unit)->FanTotal += static_cast<uint64_t>(coins);
        grant.Tell(*unit);
    }
}

}  // namespace vyr

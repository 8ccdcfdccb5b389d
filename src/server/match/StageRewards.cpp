/*
 * Turns a won stage into stars, goods and experience. GiveStageRewards merges the new stars into
 * the ground's clears, pays the first-time rewards they earn and goes on to GiveClearRewards,
 * which SkipMatches runs once per ticket without touching the stars. Drawn and dropped goods pass
 * through the StageGround, which adds its bonuses, so the squad has to be set on it beforehand.
 * GiveUnitGains works apart from the ground, on the squad and its best player.
 */
#include "server/match/StageRewards.h"

#include "data/load/InfoManager.h"
#include "data/tables/BattleBalanceInfo.h"
#include "data/tables/StageInfo.h"
#include "net/packets/RewardPackets.h"
#include "server/Peer.h"

namespace vyr {

using Star = StageClearInstance::Star;

namespace {

// The two rewards are judged apart: going from no star to all stars at once brings both, from some
// to all only the second, and repeating what was reached brings neither.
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
    // Unknown bits must go, since GiveStageRewards keeps the stars for good and an extra bit would
    // make the comparison with Star_All fail.
    return static_cast<Star>(static_cast<int32_t>(reported) & static_cast<int32_t>(Star::Star_All));
}

void GiveClearRewards(Grant& grant, const StageGround& ground, const StageInfo& stage) {
    auto value = [](auto type) { return static_cast<int32_t>(type); };
    grant.Give({GoodType::PlayerValue, value(PlayerValueType::AddExp), 0, stage.ClearPlayerExp});
    // GetGold has already added the ground's bonus, so this goes straight to the grant;
    // ground.Give would add it a second time.
    grant.Give({GoodType::Property, value(PropertyType::Gold), 0, ground.GetGold(stage)});
    for (int32_t group : stage.RewardGroups) ground.Draw(grant, group);
    ground.GiveDrops(grant, stage);
}

std::shared_ptr<StageClearInstance> GiveStageRewards(Grant& grant, const StageGround& ground,
                                                     const StageInfo& stage, Star stars) {
    // A reference to the slot in the clears, so that a new instance made below is stored there as
    // well.
    std::shared_ptr<StageClearInstance>& clear = ground.Clears().GetOrAdd(stage.ClassId);
    if (!clear) clear = std::make_shared<StageClearInstance>();
    uint8_t before = static_cast<uint8_t>(clear->ClearStar.Get());
    // Stars add up over matches: bits 1 from before and 4 from now make 5. A worse match takes
    // none away.
    uint8_t after = before | static_cast<uint8_t>(stars);
    clear->Set(stage.ClassId, static_cast<Star>(after));
    GiveFirstRewards(grant, stage, before, after);
    GiveClearRewards(grant, ground, stage);
    return clear;
}

void SkipMatches(Peer& peer, Grant& grant, const StageGround& ground, const StageInfo& stage, int32_t count,
                 int32_t stamina) {
    constexpr int32_t mostAtOnce = 50;
    const auto* clear = ground.Clears().Find(stage.ClassId);
    if (!clear || (*clear)->ClearStar != Star::Star_All) throw Refusal{ResultCode::StageNotThreeStar};
    if (stage.IsLockSkipTicket || count < 1 || count > mostAtOnce) throw Refusal{ResultCode::StateError};
    RewardGoodFixed tickets{GoodType::Property, static_cast<int32_t>(PropertyType::SkipTicket), 0, count};
    // Checked before the stamina is paid, so that a lack of tickets does not surface after the
    // first payment. The limit on count above also keeps the product with stamina small.
    if (grant.Held(tickets) < count) throw Refusal{ResultCode::NotEnoughProperty};
    grant.PayStamina(stamina * count);
    grant.Take({tickets});
    ResponseRewardArray runs;
    for (int32_t i = 0; i < count; i++) {
        GiveClearRewards(grant, ground, stage);
        runs.RewardsList.push_back(grant.TakeGiven());
        // Splits the runs over several pushes when one gets nearly full; exchange leaves an empty
        // one to go on with, and the rest follows after the loop.
        if (Peer::IsNearlyFull(runs)) peer.Push(std::exchange(runs, {}));
    }
    peer.Push(runs);
}

void GiveUnitGains(Grant& grant, PlayerAccount& account, DeckType deckType, int32_t exp,
                   uint64_t bestUnitId) {
    int32_t bonus = account.Player->GetPlayerBuffPower(PlayerBuffType::AddStageUnitExpPer, 0);
    // Rounds down: 55 with a bonus of 10 percent gives 60. The raised value is also the base of
    // the best player's extra.
    exp = exp * (100 + bonus) / 100;
    grant.GiveSquadExp(deckType, exp);
    const DeckInstance* deck = account.FindDeck(deckType);
    const std::shared_ptr<UnitInstance>* best = account.Units.Find(bestUnitId);
    // The extra comes on top of the share he had with the squad. An id that is not a unit of this
    // account, or not in this squad, brings nothing.
    if (best && deck && deck->UnitIds.Contains(bestUnitId))
        grant.GiveExp(*best, exp * InfoManager::BattleBalanceInfo().Mvp.BonusExpPercent / 100);
}

}  // namespace vyr

// A match has ended. What several kinds of match have in common then stands here once: deeds for missions,
// gold, fans, and how tired the players are. Each kind adds its own and calls this last, since games show
// goods in the order in which they were given.
//
//     Grant grant(account, now);
//     SettleMatch(grant, account, {.Type = BattleType::Pvp, .IsWin = order.IsWin});
//     answer.Rewards = grant.Result();
#pragma once
#include "data/enums/GameEnums.h"
#include "server/account/Grant.h"

namespace vyr {

class Peer;

struct MatchEnd {
    BattleType Type{};
    bool IsWin = false;
    int32_t SkillCounters = 0;             // cards that were strong against those of the other side
    Dict<uint64_t, uint8_t> UnitHealth{};  // in percent; it lasts for the day
    Dict<uint64_t, int32_t> UnitFans{};    // what each player has won
};

// Returns how many fans the club has won.
int32_t SettleMatch(Grant& grant, PlayerAccount& account, const MatchEnd& end);

// Of matches whose result comes unasked.
void PushReward(Peer& peer, BattleType type, const Grant& grant);

}  // namespace vyr

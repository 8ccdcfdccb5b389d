/*
 * Turns the end of a match into changes of an account and into the reward its player is shown.
 * SettleMatch books the deed and gold of a win, then countered skills, then the health of units,
 * and gives the fans last. Goods gather in one Grant, which the caller made and can read
 * afterwards for its own answer. Where no request waits for an answer, PushReward sends that same
 * result by itself.
 */
#include "server/match/MatchEnd.h"

#include "data/load/InfoManager.h"
#include "data/tables/FanCoinInfo.h"
#include "net/packets/BattlePackets.h"
#include "server/Peer.h"

namespace vyr {

namespace {

constexpr int32_t WinGold = 500;  // against other clubs

void NoteWin(Grant& grant, PlayerAccount& account, BattleType type) {
    struct Win {
        BattleType Type;
        QuestInfo::QuestType Deed;
        int32_t Gold;
    };
    using Deeds = QuestInfo::QuestType;
    // A type without a row notes no deed and earns no gold here; a row with 0 gold only notes its
    // deed.
    static constexpr Win wins[] = {{BattleType::Pvp, Deeds::WinPvp, WinGold},
                                   {BattleType::RealPvp, Deeds::WinRealPvp, WinGold},
                                   {BattleType::DailyMatch, Deeds::WinDailyMatch, WinGold},
                                   {BattleType::DailyStage, Deeds::WinDailyStage, 0},
                                   {BattleType::Tournament, Deeds::WinTournament, 0}};
    const Win* win = std::ranges::find(wins, type, &Win::Type);
    if (win == std::end(wins)) return;  // stages tell which one it was
    account.Note(win->Deed);
    if (win->Gold) grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, win->Gold});
}

void KeepHealth(PlayerAccount& account, const MatchEnd& end) {
    for (auto [unitId, health] : end.UnitHealth) {
        const auto* unit = account.Units.Find(unitId);
        if (!unit) continue;
        // Health arrives as a byte, so only the top needs a limit: 130 becomes 100. Tournament and
        // daily match keep separate values, and other types change neither.
        int32_t percent = std::min<int32_t>(health, 100);
        if (end.Type == BattleType::Tournament) (*unit)->SetHealthTournament(percent);
        if (end.Type == BattleType::DailyMatch) (*unit)->SetHealthDaily(percent);
    }
}

int32_t GiveFans(Grant& grant, PlayerAccount& account, const Dict<uint64_t, int32_t>& unitFans) {
    constexpr int32_t playersOfATeam = 12;
    const FanCoinInfo& rules = InfoManager::FanCoinInfo();
    // A list of 13 or more is dropped whole, not cut to 12.
    if (unitFans.Count() > playersOfATeam || account.Player->Level() < rules.NeedPlayerLevel) return 0;
    int32_t most = rules.BattleFan.MaxAddUnitFanCoinInBattle, all = 0;
    for (auto [unitId, won] : unitFans) {
        const std::shared_ptr<UnitInstance>* unit = account.Units.Find(unitId);
        // With a limit of 5, a win of 9 counts as 5 and one of -3 as 0, which skips the unit. The
        // sum holds only what was really added, so units the account lacks bring nothing.
        int32_t fans = std::clamp(won, 0, most);
        if (!unit || fans == 0) continue;
        (*unit)->SetFanCoin((*unit)->FanCoin + fans);
        (*unit)->FanTotal += static_cast<uint64_t>(fans);
        grant.Tell(*unit);
        all += fans;
    }
    if (all > 0) grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::FanCoin), 0, all});
    return all;
}

}  // namespace

int32_t SettleMatch(Grant& grant, PlayerAccount& account, const MatchEnd& end) {
    if (end.IsWin) NoteWin(grant, account, end.Type);
    if (end.SkillCounters > 0) account.Note(QuestInfo::QuestType::TrySkillCounter, 0, end.SkillCounters);
    KeepHealth(account, end);
    return GiveFans(grant, account, end.UnitFans);
}

void PushReward(Peer& peer, BattleType type, const Grant& grant) {
    ResponseBattleReward reward;
    reward.BattleType = type;
    reward.Rewards = grant.Result();
    reward.PlayerDaily = peer.Account().Player->DailyProperty;
    peer.Push(reward);
}

}  // namespace vyr

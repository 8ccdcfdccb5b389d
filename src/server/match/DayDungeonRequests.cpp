// Day dungeons: stages that are open on some days, a few times each.
#include "data/load/InfoManager.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/StageInfo.h"
#include "net/packets/DayDungeonPackets.h"
#include "server/LocalServer.h"
#include "server/match/MatchEnd.h"
#include "server/match/StageRewards.h"

namespace vyr {

namespace {

// An unknown id ends the request with a Refusal, so callers use the result without a check.
const DayDungeonInfo& FindDungeon(int32_t dungeonId) {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(dungeonId);
    if (!dungeon) throw Refusal{ResultCode::StageNotFound};
    return *dungeon;
}

// Enter and Clear both build the place here, so that a stage is left under the same mode and
// dungeon it was entered with.
StagePlace PlaceOf(const DayDungeonInfo& dungeon) {
    return {StagePlace::Mode::DayDungeon, static_cast<uint32_t>(dungeon.ClassId)};
}

// Makes the record at first need. The reference points into the account, so changes through it are
// changes of the account.
PlayerDayDungeonInstance& RecordOf(PlayerAccount& account) {
    if (!account.DayDungeon) account.DayDungeon = std::make_shared<PlayerDayDungeonInstance>();
    return *account.DayDungeon;
}

// The limit is the table's tries plus those bought. With 2 and 1 it is 3: a count of 2 passes, a
// count of 3 is refused. Nothing is counted here; that is left to the caller.
void CheckTries(PlayerAccount& account, const DayDungeonInfo& dungeon) {
    PlayerDayDungeonInstance& record = RecordOf(account);
    int32_t tries = dungeon.MaxTryCount + record.GetDungeonExtraBuyCount(dungeon.ClassId);
    if (record.GetDungeonTryCount(dungeon.ClassId) >= tries)
        throw Refusal{ResultCode::DayDungeonCanNotClearMore};
}

void Enter(Peer& peer, const RequestDayDungeonStageEnter& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const DayDungeonInfo& dungeon = FindDungeon(order.DungeonId);
    // The position is kept, not just the fact that the stage belongs here, because the stage
    // before it decides whether this one is open.
    auto stage = std::ranges::find(dungeon.StageIds, order.StageClassId);
    if (stage == dungeon.StageIds.end()) throw Refusal{ResultCode::StageNotFound};
    if (!dungeon.OpenDays.Contains(now.DayOfWeek())) throw Refusal{ResultCode::DayDungeonNotEnterDay};
    // The first stage is open to everybody, the others once the one before is cleared. The order
    // of the two tests matters: for the first stage, stage - 1 would point before the list.
    bool isOpen = stage == dungeon.StageIds.begin() ||
                  StageClearInstance::IsClearedStage(account.StageClears, *(stage - 1));
    if (!isOpen) throw Refusal{ResultCode::DayDungeonNotClearExStage};
    // Entering only checks that a try is left. The count goes up in Clear, so a lost match costs
    // none.
    CheckTries(account, dungeon);
    account.EnterStage(order.StageClassId, PlaceOf(dungeon), now);
    peer.Answer(ResponseDayDungeonStageEnter());
}

// Only a win takes one of the day's tries.
void Clear(const LocalServer& server, Peer& peer, const RequestDayDungeonStageClear& order) {
    PlayerAccount& account = peer.Account();
    const DayDungeonInfo& dungeon = FindDungeon(order.DungeonId);
    account.LeaveStage(order.StageClassId, PlaceOf(dungeon));
    Grant grant(account, server.Now());
    ResponseDayDungeonStageClear answer;
    answer.Rewards = grant.Result();
    StageClearInstance::Star stars = StarsOf(order.ClearStar);
    // No star at all means a defeat.
    bool isWon = stars != StageClearInstance::Star::None;
    if (isWon) {
        // Checked again, because tries may have gone since the entry, for instance to tickets in
        // Skip.
        CheckTries(account, dungeon);
        const StageInfo& stage = *InfoManager::StageInfos().At(order.StageClassId);
        RecordOf(account).DungeonTryCounts.GetOrAdd(dungeon.ClassId)++;
        // The ground gets the account's EnterDate, not the present time; Skip, where no stage is
        // entered, passes the present time instead.
        answer.StageClear = GiveStageRewards(
            grant, {server, account, StageGround::Mode::DayDungeon, account.EnterDate}, stage, stars);
        GiveUnitGains(grant, account, order.DeckType, stage.ClearUnitExp, order.MyMvpUnitId);
        account.Note(QuestInfo::QuestType::DayDungeonClear, stage.ClassId);
    }
    // Runs after a defeat too, with IsWin false: skill counters and fans are settled either way.
    SettleMatch(grant, account,
                {.Type = BattleType::DayDungeon,
                 .IsWin = isWon,
                 .SkillCounters = order.TotalSkillCounter,
                 .UnitFans = order.AddUnitFanCoins});
    answer.DayDungeon = account.DayDungeon;
    peer.Answer(answer);
}

// Each time takes a try.
void Skip(const LocalServer& server, Peer& peer, const RequestDayDungeonSkipTicket& order) {
    PlayerAccount& account = peer.Account();
    const DayDungeonInfo& dungeon = FindDungeon(order.DungeonId);
    if (!dungeon.StageIds.Contains(order.StageClassId)) throw Refusal{ResultCode::StageNotFound};
    if (!dungeon.OpenDays.Contains(server.Now().DayOfWeek()))
        throw Refusal{ResultCode::DayDungeonNotEnterDay};
    // A reference to the count itself: the addition after SkipMatches writes straight into the
    // record.
    uint8_t& tries = RecordOf(account).DungeonTryCounts.GetOrAdd(dungeon.ClassId);
    int32_t all = dungeon.MaxTryCount + RecordOf(account).GetDungeonExtraBuyCount(dungeon.ClassId);
    // The tickets must fit into what is left as a whole. With a limit of 3 and 1 try used, 2
    // tickets pass and 3 are refused; none is used in part.
    if (tries + order.UseSkipTicket > all) throw Refusal{ResultCode::DayDungeonCanNotClearMore};
    Grant grant(account, server.Now());
    SkipMatches(peer, grant, {server, account, StageGround::Mode::DayDungeon, server.Now()},
                *InfoManager::StageInfos().At(order.StageClassId), order.UseSkipTicket, 0);
    // Counted only after SkipMatches has returned, so a Refusal thrown there costs no tries.
    tries += order.UseSkipTicket;
    account.Note(QuestInfo::QuestType::DayDungeonClear, order.StageClassId, order.UseSkipTicket);
    ResponseDayDungeonSkipTicket answer;
    answer.DayDungeon = account.DayDungeon;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void BuyTries(Peer& peer, const RequestDayDungeonBuyExtraCnt& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const DayDungeonInfo& dungeon = FindDungeon(order.DungeonId);
    uint8_t& bought = RecordOf(account).ExtraBuyCounts.GetOrAdd(dungeon.ClassId);
    // At least one must be bought, and the total may not pass the dungeon's limit. This also
    // bounds the index into the prices below, so ExtraTryPrices needs an entry for each of the
    // MaxExtraTryCount tries.
    if (order.BuyCnt < 1 || bought + order.BuyCnt > dungeon.MaxExtraTryCount)
        throw Refusal{ResultCode::DayDungeonCanNotBuyExtraMore};
    int32_t price = 0;  // each one has its own
    // Prices go on from what was bought before: with 1 bought and 2 ordered, entries 1 and 2 are
    // added up.
    for (int32_t i = 0; i < order.BuyCnt; i++) price += dungeon.ExtraTryPrices[bought + i];
    Grant grant(account, now);
    grant.Pay(PropertyType::RubyCommon, price);
    // Raised after the payment, since the loop above reads its prices from the old count.
    // CheckTries and Skip then allow that many more tries.
    bought += order.BuyCnt;
    ResponseDayDungeonBuyExtraCnt answer;
    answer.DayDungeon = account.DayDungeon;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

void AddDayDungeonRequests(LocalServer& server) {
    server.On([](Peer& peer, const RequestDayDungeonGetMyInfo&) {
        // Makes the record if there is none yet, so the answer doesn't carry a null one.
        RecordOf(peer.Account());
        ResponseDayDungeonGetMyInfo answer;
        answer.DayDungeon = peer.Account().DayDungeon;
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestDayDungeonStageEnter& order) {
        Enter(peer, order, server.Now());
    });
    server.On(
        [&server](Peer& peer, const RequestDayDungeonStageClear& order) { Clear(server, peer, order); });
    server.On([&server](Peer& peer, const RequestDayDungeonSkipTicket& order) { Skip(server, peer, order); });
    server.On([&server](Peer& peer, const RequestDayDungeonBuyExtraCnt& order) {
        BuyTries(peer, order, server.Now());
    });
}

}  // namespace vyr

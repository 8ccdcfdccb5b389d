// Everything from the login to the first screen.
#include "core/common/CommonDataTypeExtension.h"
#include "core/common/CommonExtension.h"
#include "data/records/EventInstances.h"
#include "data/tables/AttendanceInfo.h"
#include "data/tables/AttendanceRewardInfo.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/RandomUnitPieceInfo.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/AttendancePackets.h"
#include "net/packets/GuideQuestPackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/UnitPackets.h"
#include "net/packets/VyrPassPackets.h"
#include "server/LocalServer.h"
#include "server/Overrides.h"
#include "server/Schedules.h"
#include "server/WebService.h"
#include "server/account/Missions.h"
#include "server/account/UnitConditions.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"
#include "server/league/OnAirLeague.h"
#include "server/match/MatchEnd.h"
#include "server/match/MatchHall.h"
#include "server/room/RoomHelp.h"

namespace vyr {

namespace {

// Answers the requests that lead a player from the login to the first screen, and the daily reset
// that may come with them. Login checks the player, brings the stored account up to date and binds
// it to the peer; the later handlers reach the same account through peer.Account(). LoadRecords
// then pushes the records, ResetDaily begins a new day once, and TellExtras sends the schedules,
// pieces and mails. Player->ResetDate tells them whether the day has begun already, so it must be
// read before account.ResetDaily.
constexpr int32_t ServerId = 1;

// A draw that came anew every few weeks, and now stays, goes on with the progress of its last time.
void KeepProgress(const LocalServer& server, PlayerAccount& account) {
    auto& draws = account.Bought->Draws;
    // Schedule ids are built from a row and a period, so the division drops the period. If
    // IdOfPeriod(1, 0) were 1000, ids 7002 and 7003 would both give row 7.
    auto rowOf = [](uint32_t scheduleId) { return scheduleId / Schedules::IdOfPeriod(1, 0); };
    for (const auto& schedule : server.Schedules().Get<GachaScheduleInstance>(server.Now())) {
        bool stays = schedule->Id == Schedules::IdOfPeriod(rowOf(schedule->Id), 0);
        // Period 0 marks a draw that stays. Once the player has a record under that id there is
        // nothing left to move, so the progress is carried over one time.
        if (!stays || draws.Contains(schedule->Id)) continue;
        std::shared_ptr<PlayerGachaInstance> last;
        for (const auto& [id, draw] : draws) {
            bool isOne = rowOf(draw->GachaScheduleId) == rowOf(schedule->Id);
            // Of several old periods of the same row the highest id wins, which is the latest one.
            if (isOne && (!last || draw->GachaScheduleId > last->GachaScheduleId)) last = draw;
        }
        if (!last) continue;
        // The schedule id is also the key of the map, so the record leaves under its old id before
        // the id changes and comes back under the new one. The shared pointer keeps it alive in
        // between.
        draws.Remove(last->GachaScheduleId);
        last->GachaScheduleId = schedule->Id;
        last->PointBuyDate = last->LastBuyDate;
        last->RefreshPoint(schedule.get(), server.Now());
        draws.Set(schedule->Id, last);
    }
}

// The refusals come first, so a login that fails leaves the accounts untouched. What is left of
// earlier matches is settled before the account is fetched, and the account is put in order before
// the peer gets it.
void Login(LocalServer& server, Peer& peer, const RequestAccountLogin& order) {
    bool isReady = InfoManager::IsLoaded<RandomUnitPieceInfo>();  // the last table
    if (!isReady) throw Refusal{ResultCode::StateError};
    if (server.Accounts().IsDeleted(order.PlayerId)) throw Refusal{ResultCode::AccountDeleted};
    if (!server.Accounts().IsKeyOf(order.PlayerId, order.IdKey.OrEmpty()))
        throw Refusal{ResultCode::AccountIdKeyError};
    server.Accounts().NoteLogin(order.PlayerId, order.IdKey.OrEmpty());
    Neighbours::Settle(server.Accounts(), server.Now());
    server.Matches().SettleLeft();
    std::shared_ptr<PlayerAccount> account = server.Accounts().Get(order.PlayerId, server.Now());
    account->TurnBackTo(server.Now());
    server.Accounts().FillLinks(order.PlayerId, *account->Links);
    account->DropOldMails(server.Now());
    account->JoinRestMails();
    KeepProgress(server, *account);
    // This is the highest value the field can hold; TellExtras replaces it with the real
    // LastMailId when it sends the whole box.
    account->LastToldMail = UINT64_MAX;  // they come with the last part of the login
    Missions missions(*account, server.Now());
    missions.Open();
    Clans(server.Accounts(), server.Now()).RenewMissions(*account);
    // On a day that has not begun yet the season is left to BeginDay, which also pushes the new
    // pass to the game.
    if (CommonDataTypeExtension::IsSameDay(account->Player->ResetDate, server.Now())) missions.BeginSeason();
    missions.Count();  // the game is about to learn of them all
    server.LogIn(peer, account);
    account->Player->DailyProperty->LoginDate = server.Now();  // an earlier visit has ended by now

    ResponseAccountLogin answer;
    // The player is copied because the key goes into the answer alone; the stored record stays as
    // it is. Links and training are shared with the account.
    answer.Player = std::make_shared<PlayerInstance>(*account->Player);
    answer.Player->IdKey = order.IdKey;
    answer.SocialLink = account->Links;
    answer.Training = account->Training;
    answer.ServerId = ServerId;
    answer.BattleId = server.Matches().FindLeftMatch(order.PlayerId);
    answer.ServerTime = server.Now();
    peer.Answer(answer);
}

// Every kind of record goes out in the same response type, page by page, so a new kind needs only
// one more call in LoadRecords.
template <class Records>
void PushAll(Peer& peer, const Records& records) {
    peer.PushPages(records.Values(), [](auto page, bool) { return ResponsePlayerLoadInstanceList(page); });
}

// What nobody has taken of a board that is over.
void SendLeftDays(PlayerAccount& account, const AttendanceInstance& days, DateTime now) {
    // RewardStep is the first step not taken, Progress the number of days reached. With RewardStep
    // 2, Progress 5 and 7 steps, the steps at 2, 3 and 4 are mailed. RewardStep is not moved here,
    // so the caller must reset or drop the board afterwards, or the same days would be mailed
    // twice.
    const auto& steps = InfoManager::AttendanceRewardInfos().At(days.ClassId)->RewardSteps;
    for (size_t step = days.RewardStep; step < std::min<size_t>(days.Progress, steps.size()); step++)
        account.AddMail(LogActionType::AttendanceTakeReward, steps[step], now);
}

// Boards of events, each with its own days. Those of events that are over are gone.
void CountEventDays(const LocalServer& server, PlayerAccount& account, bool isNewDay) {
    // ResetDate is still the day before when ResetDaily calls this; after account.ResetDaily the
    // restart and start checks would lose the day they compare with.
    DateTime now = server.Now(), lastDay = account.Player->ResetDate;
    List<std::shared_ptr<AttendanceEventInstance>> events(Present);
    for (const auto& schedule : server.Schedules().Get<AttendanceEventScheduleInstance>(now)) {
        using Event = AttendanceEventInstance;
        // Both ends belong to the event: at exactly EndDate it still counts.
        if (now < schedule->StartDate || schedule->EndDate < now) continue;
        std::shared_ptr<Event> event = account.FindAttendanceEvent(schedule->ScheduleId);
        // CanStart is asked only for an event the player has no board of. A board once begun goes
        // on without it.
        if (!event && !Event::CanStart(*schedule, account.CreateDate, lastDay, now)) continue;
        bool isNew = !event || Event::IsNeedToRestart(*schedule, lastDay, now);
        // A restart makes a new object instead of clearing the old one, so the loop below finds
        // the old board missing and mails its left days.
        if (isNew) event = std::make_shared<Event>();
        event->EventScheduleId = schedule->ScheduleId;
        event->ClassId = schedule->AttendanceIndex;
        // A board begun now gets its first day even when isNewDay is false; the others move only
        // on a new day.
        if (isNew || isNewDay) event->Progress++;
        events.push_back(event);
    }
    for (const auto& event : account.AttendanceEvents) {
        // Pointers are compared, not ids, so a restarted board counts as gone although its event
        // is still open.
        if (!std::ranges::count(events, event)) SendLeftDays(account, *event, now);
    }
    account.AttendanceEvents = events;
}

void LoadRecords(const LocalServer& server, Peer& peer) {
    PlayerAccount& account = peer.Account();
    // On a day not yet reset the counting is left to ResetDaily. If a board were begun here first,
    // ResetDaily could count the same day for it again.
    if (CommonDataTypeExtension::IsSameDay(account.Player->ResetDate, server.Now()))
        CountEventDays(server, account, false);
    peer.PushPages<AttendanceEventInstance>(
        {account.AttendanceEvents.begin(), account.AttendanceEvents.end()},
        [](auto page, bool) { return ResponsePlayerLoadInstanceList(page); });
    PushAll(peer, account.Units);
    PushAll(peer, account.Coaches);
    PushAll(peer, account.Decks);
    PushAll(peer, account.StageClears);
    PushAll(peer, account.StackItems);
    PushAll(peer, account.Equipments);
    PushAll(peer, account.Emoticons);
    PushAll(peer, account.TitleItems);
    PushAll(peer, account.Quests);
    PushAll(peer, account.CoolTimeRewards);
    PushAll(peer, account.Packages->Steps);
    PushAll(peer, account.Packages->Offers);
    PushAll(peer, account.Bought->Draws);
    ResponseGuideQuestGetMyInfo guide;
    guide.GuideQuest = account.GuideQuest;
    // The list is present but empty, since nothing is added at this point; BeginDay sends it
    // filled.
    guide.AddGuideQuestList.Make();
    peer.Push(guide);

    ResponseSystemContentOpen contents;
    contents.ContentsOpen = std::make_shared<ContentsOpenInstance>();
    for (SystemContent content : ContentsOpenInstance::SystemContentTypes()) {
        contents.ContentsOpen->ContentsOpens.Set(static_cast<uint8_t>(content), true);
    }
    peer.Push(contents);
    server.Overrides().Tell(peer);
    ResponseVyrPassGetMyInfo pass;
    pass.VyrPass = account.Pass;
    peer.Push(pass);
    // This push closes the load, so new records have to go out above it.
    peer.Push(ResponseAccountLoginComplete());
}

void TellConditions(Peer& peer, DateTime now) {
    auto conditions = std::make_shared<const EventBuffConditionInstance>(ConditionsOn(now, peer.Account()));
    // The peer remembers the same snapshot that is pushed, so what it is noted to know and what
    // the game was told agree.
    peer.ToldConditions = conditions;
    PushConditions(peer, [&](const UnitInstance& unit) { return conditions->GetUnitCondition(unit.Id()); });
}

// A board that is full gives way to the next one. Days in a row bring a reward now and then.
void CountDay(PlayerAccount& account, DateTime lastDay, DateTime now) {
    AttendanceInstance& days = *account.Attendance;
    const AttendanceInfo& info = InfoManager::AttendanceInfo();
    const auto& boards = info.AttendanceRewardClassIds;
    // The check comes before today is counted, so a full board stays until the next day. With 7
    // steps the seventh day leaves Progress at 7; on the eighth the left rewards are mailed, the
    // next board opens and Progress becomes 1.
    if (days.Progress >= InfoManager::AttendanceRewardInfos().At(days.ClassId)->RewardSteps.size()) {
        SendLeftDays(account, days, now);
        auto next = std::ranges::find(boards, days.ClassId);
        if (next != boards.end()) ++next;
        // After the last board the first one follows, and a board that is no longer in the list
        // also leads to the first. With boards 1, 2 and 3, board 3 gives way to 1.
        days.ClassId = next == boards.end() ? boards.front() : *next;
        // Both are cleared only after SendLeftDays, which reads them.
        days.Progress = days.RewardStep = 0;
    }
    days.Progress++;
    // Whoever flies west over midnight has the day before again.
    bool isInRow = CommonDataTypeExtension::IsSameDay(lastDay.AddDays(1), now) ||
                   CommonDataTypeExtension::IsSameDay(lastDay, now.AddDays(1));
    bool isOver = days.ContinueCount >= info.MaxContinueDay;
    // A broken row and a completed one both start again at 1. If MaxContinueDay is 7, a count of 6
    // becomes 7 and earns a reward below, and the day after it is 1 again.
    days.ContinueCount = static_cast<uint8_t>(isInRow && !isOver ? days.ContinueCount + 1 : 1);
    if (days.ContinueCount == info.MaxContinueDay) days.ContinueReward++;
    // The old total goes before today is noted, so that today is the first day of the new row.
    if (!isInRow) account.Totals.Remove(static_cast<int32_t>(QuestInfo::QuestType::ContinueDailyLogin));
    account.Note(QuestInfo::QuestType::ContinueDailyLogin);
    account.Note(QuestInfo::QuestType::TryDailyLogin);
}

int32_t LevelToCheer() {
    return InfoManager::PlayerExpRewardInfo().GetContentOpenLevel(OpenContentType::VyrTv);
}

// Everybody is rested for the rooms again, whatever the last week has cost.
void BeginWeek(PlayerAccount& account, DateTime now) {
    // Coins are made before the health is reset below, so they are reckoned with the health the
    // last week has left. A home without Property makes none.
    if (account.Home->Property) RoomHelp::MakeCoins(account, CommonExtension::GetLatestPastSunday(now));
    for (const auto& [id, unit] : account.Units) unit->ResetMyRoomHealth();
    for (const auto& [id, coach] : account.Coaches) coach->ResetMyRoomHealth();
}

// Missions begin anew; the guide has some more of them.
void BeginDay(Peer& peer, bool isWeekly, DateTime now) {
    PlayerAccount& account = peer.Account();
    Missions missions(account, now);
    // The day is reset before the season is looked at, and the guide list below is gathered last,
    // so it shows the quests as both have left them.
    missions.ResetDay(isWeekly);
    if (missions.BeginSeason()) {
        ResponseVyrPassStartNewSeason season;
        season.NewVyrPass = account.Pass;
        peer.Push(season);
    }
    ResponseGuideQuestGetMyInfo guide;
    guide.GuideQuest = account.GuideQuest;
    guide.AddGuideQuestList.Make();
    for (const auto& [classId, quest] : account.Quests) {
        if (InfoManager::QuestInfos().At(classId)->Category == QuestInfo::QuestCategory::GuideQuest)
            guide.AddGuideQuestList.push_back(quest);
    }
    peer.Push(guide);
}

// Begins a new day for the account, at most once a day. The order matters: what depends on the old
// dates is worked out before account.ResetDaily, and what the answer shows is brought up to date
// before it is sent.
void ResetDaily(LocalServer& server, Peer& peer) {
    DateTime now = server.Now();
    PlayerAccount& account = peer.Account();
    PlayerInstance& player = *account.Player;
    if (CommonDataTypeExtension::IsSameDay(player.ResetDate, now)) throw Refusal{ResultCode::SameDay};
    ResponsePlayerResetDaily answer;
    // The week is compared with the old ResetDate, so a player who was away over the turn of the
    // week gets the weekly reset on his first day back.
    answer.IsWeekly = !CommonExtension::IsSameWeek(player.ResetDate, now);
    DateTime lastDay = player.ResetDate;
    CountEventDays(server, account, true);
    // This is asked before account.ResetDaily, and the news is told again after it, when the
    // account stands on the new day.
    bool isEarlyDayOver = !CommonDataTypeExtension::IsSameDay(account.EarlyDate, now);
    account.ResetDaily(now);
    if (isEarlyDayOver && !account.Deeds.empty()) server.TellNews(peer);  // nothing of it is for today
    answer.ResetDate = now;
    CountDay(account, lastDay, now);
    if (server.League().IsBetweenSeasons(now) && player.Level() >= LevelToCheer())
        account.Note(QuestInfo::QuestType::TryVyrTvCheer);  // today there is nobody to cheer for
    answer.Attendance = account.Attendance;
    answer.AttendanceEventList = account.AttendanceEvents;
    TellConditions(peer, now);  // they are those of the new day
    server.Schedules().Tell(peer, now);
    CountPackageDay(peer);
    BeginDay(peer, answer.IsWeekly, now);
    if (answer.IsWeekly) BeginWeek(account, now);
    Clans clans(server.Accounts(), now);
    clans.TellMissions(peer);
    clans.LetNeighboursInvite(account);
    // A ClanId of 0 means no clan. The clan is refreshed before the member is copied, so the
    // answer carries the refreshed figures.
    if (account.Clan->ClanId != 0) {
        clans.Refresh(clans.Of(account));
        answer.ClanMember = std::make_shared<ClanMemberInstance>(clans.MemberOf(account));
    }
    peer.Answer(answer);
    // Of a match that ended after midnight: the game has just set them back.
    const PlayerDailyInstance& daily = *player.DailyProperty;
    if (daily.DailyRealFan > 0 || daily.PvpRewardPoint > 0 || daily.DailyMatchPoint > 0)
        PushReward(peer, BattleType::None, Grant(account, now));
}

// Sends the pieces in pages of 300, and the last push is made without a condition. 700 kinds go as
// 300, 300 and 100; with 600 or with none an empty page closes the list.
void TellSkillPieces(Peer& peer) {
    constexpr int32_t pageSize = 300;
    ResponsePlayerGetSkillPiece page;
    for (const auto& [skill, count] : peer.Account().SkillPieces) {
        page.SkillPieces.Add(skill, count);
        if (page.SkillPieces.Count() < pageSize) continue;
        peer.Push(page);
        page.SkillPieces.Clear();
    }
    peer.Push(page);
}

void TellExtras(const LocalServer& server, Peer& peer) {
    PlayerAccount& account = peer.Account();
    server.Schedules().Tell(peer, server.Now());
    TellSkillPieces(peer);
    ResponsePlayerGetMasterSkillPiece pieces;
    pieces.MasterSkillPieces = account.MasterSkillPieces;
    peer.Push(pieces);
    // Ends the hold that Login has put on the mails: all up to LastMailId go out with the pages
    // below.
    account.LastToldMail = account.LastMailId;
    peer.PushPages(account.Mails.Values(), [](auto page, bool) {
        ResponseMailGetList mails;
        mails.MailList = std::move(page);
        return mails;
    });
    ResponseAccountLoginGetExtra answer;
    answer.Attendance = account.Attendance;
    peer.Answer(answer);
}

}  // namespace

// The lambdas hold the server by reference, since these handlers need more of it than the time.
// All but the login itself expect a peer that Login has bound to an account.
void AddLoginRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestAccountLogin& order) { Login(server, peer, order); });
    server.On([&server](Peer& peer, const RequestPlayerLoadInstanceList&) { LoadRecords(server, peer); });
    server.On(
        [&server](Peer& peer, const RequestUnitGetBuffCondition&) { TellConditions(peer, server.Now()); });
    server.On([&server](Peer& peer, const RequestPlayerResetDaily&) { ResetDaily(server, peer); });
    server.On([&server](Peer& peer, const RequestAccountLoginGetExtra&) { TellExtras(server, peer); });
    server.On([&server](Peer& peer, const RequestServerTimeGet&) {
        ResponseServerTimeGet answer;
        answer.ServerTime = server.Now();
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestAccountGetTempKey&) {
        ResponseAccountGetTempKey answer;
        answer.TempKey = std::make_shared<TempKeyInstance>(server.Web().IssueKey(peer.Account().Player->Id));
        peer.Answer(answer);
    });
}

}  // namespace vyr

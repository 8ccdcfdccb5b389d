/*
 * Takes the player's records over into a new day. An order goes out only when ResetDate and the
 * present time fall on different days. Its answer is applied at once by ResetDay, then the shown
 * marks of the day are forgotten, and clan and offers are fetched one after the other, each step
 * handing on by callback. Whoever asked is told Day or Week only when this chain has run through,
 * even if a clan or offer fetch failed.
 */
#include "client/player/DailyReset.h"

#include "client/Ask.h"
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientRankContents.h"
#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/QuestInstance.h"
#include "data/records/StageInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "net/NetworkManager.h"
#include "net/OnceRequestManager.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/UnitPackets.h"

namespace vyr {

namespace {

using Player = ClientPlayerInstance;
using Quests = QuestLists::Quests;

void ResetQuests(const Quests& quests) {
    for (const auto& [classId, quest] : quests) quest->Reset();
}

// Comes on top of the daily reset: a weekly answer renews the daily quests in ResetDay and these
// lists as well.
void ResetWeek(Player& player) {
    ResetQuests(player.WeeklyQuestList);
    ResetQuests(player.ClanQuestList);
    for (const auto& [id, unit] : player.UnitList) unit->ResetMyRoomHealth();
    for (const auto& [id, coach] : player.CoachList) coach->ResetMyRoomHealth();
}

// The rewards of the answer are applied already; what they counted does not belong to the new day.
void ResetDay(Player& player, const ResponsePlayerResetDaily& answer) {
    // RequestDailyReset compares this date with the present time, so once it is set, another call
    // on the same day ends with None and sends nothing.
    player.ResetDate = answer.ResetDate;
    player.DailyProperty->ResetDaily(InfoManager::Now());
    if (player.PlayerShop) player.PlayerShop->ResetDaily();
    player.SetAttendance(answer.Attendance);
    if (!answer.ClanMember) player.SetPlayerClan(nullptr);  // he may have been sent away meanwhile
    player.SetPlayerClanMemberMine(answer.ClanMember);
    player.ClearClanMemberMyHelpRecordList();
    player.MakeClanDonationDue();
    player.DailyMatch->SetSelectSchool(0);
    for (const auto& [id, unit] : player.UnitList) unit->SetHealthDaily(100);
    if (player.PlayerDayDungeon) player.PlayerDayDungeon->Clear();
    player.SetQuestRefreshLock(false);
    ResetQuests(player.PassDailyQuestList);
    ResetQuests(player.DailyQuestList);
    if (answer.IsWeekly) ResetWeek(player);
    player.RefreshTitleStats(player.TitleQuestList.Values());
    if (OnceRequestManager* once = OnceRequestManager::GetInstance())
        once->Clear(PacketType::DailyStageGetMine);
    // Must come before FetchOffers, which asks for the missions of the event. Without this mark, a
    // player who already holds the record of the running event would not be asked for again and
    // would keep yesterday's missions.
    player.MakeQuestMissionEventDue();
    for (const auto& event : answer.AttendanceEventList) player.UpdateAttendanceEvent(event);
    if (player.IsLoginGetExtra) player.RefreshAttendanceEvent();
    PlayerNews::NoteAll();
}

void ForgetShownToday() {
    ClientHost& host = ClientHost::Get();
    for (PlayerPrefKey key :
         {PlayerPrefKey::FirstOnAirBettingOpenCheck, PlayerPrefKey::TodayPopupNoticeBanner,
          PlayerPrefKey::TodayPopupEventStageBanner})
        host.DeleteSetting(key);
    host.BeginNewDay();
}

// The clan has a new day, too. It may fail: the day has begun all the same.
void RefreshClan(bool isWeekly, std::function<void()> end) {
    // Runs with false when the clan could not be fetched, and then skips the buffs. MyPlayer() is
    // looked up again because the player may be gone by the time the answer comes; end is called
    // on each of these ways, or the reset would wait forever.
    auto refreshBuffs = [end](bool isKnown) {  // whoever joined yesterday has them from today on
        if (!isKnown || !MyPlayer()) return end();
        MyPlayer()->RefreshClanBuffGetMine(
            ClanBuffInfo::ClanBuffType::ClanBuff, end, [end](ResultCode) { end(); }, true);
    };
    // Only a new week fetches the clan itself; on other days the buffs follow directly. MyPlayer()
    // is used unchecked here, so the caller must have checked it just before, as RequestDailyReset
    // does.
    isWeekly ? MyPlayer()->RefreshPlayerClan(refreshBuffs, true, true) : refreshBuffs(true);
}

// Draws, recipes and the missions of an event may be others from today on. A login fetches them by itself.
void FetchOffers(std::function<void()> end) {
    ClientPlayerInstance* player = MyPlayer();
    OnceRequestManager* once = OnceRequestManager::GetInstance();
    if (!player || !player->IsLoginGetExtra || !once) return end();
    for (PacketType type : {PacketType::GachaGetScheduleList, PacketType::GoodsMakeGetSchedule}) {
        // A type that was not asked for before is left alone. The others are cleared before the
        // check, and nobody waits for their answers: end depends on the mission event alone.
        if (!once->IsRequestPacket(type)) continue;
        once->Clear(type);
        once->RequestCheck(type, nullptr);
    }
    player->RefreshCheckQuestMissionEvent([end](bool) { end(); });
}

// While the server counts anew, it tells how fit the units are today.
ListenerHandle ListenToConditions() {
    // The cast gives null for packets of other types, so those pass by unnoticed.
    return NetworkManager::GetInstance()->SetListener([](const PacketPtr& packet) {
        auto page = std::dynamic_pointer_cast<ResponseUnitGetBuffCondition>(packet);
        if (page && MyPlayer())
            MyPlayer()->AddEventBuffCondition(BuffConditionType::Normal, page->UnitConditions);
    });
}

}  // namespace

void DailyReset::RequestDailyReset(std::function<void(DailyResetType)> end) {
    RequestPlayerResetDaily order;
    order.Now = InfoManager::Now();
    if (CommonDataTypeExtension::IsSameDay(PlayerOf(this).ResetDate, order.Now)) {
        if (end) end(DailyResetType::None);
        return;
    }
    // Passes only when no reset is running, so two callers on the same morning do not send two
    // orders.
    if (!_dailyReset.Begin(std::move(end))) return;
    // Has to happen before the order is sent: the listener adds today's conditions while the
    // answer is on its way, and clearing later would wipe them out.
    PlayerOf(this).ClearEventBuffCondition(BuffConditionType::Normal);
    // Both handlers hold the running wait itself and not this object. The listener's handle is
    // captured without being read, just to be held along with the answer's handler.
    Ask(
        order,
        [waiting = _dailyReset.Running(),
         listener = ListenToConditions()](const ResponsePlayerResetDaily& answer) {
            if (!MyPlayer()) return waiting->End(DailyResetType::None);
            ResetDay(*MyPlayer(), answer);
            ForgetShownToday();
            DailyResetType type = answer.IsWeekly ? DailyResetType::Week : DailyResetType::Day;
            RefreshClan(answer.IsWeekly, [=] { FetchOffers([=] { waiting->End(type); }); });
        },
        [waiting = _dailyReset.Running()](ResultCode code) {
            // The wait ends in the callback of the refusal, not beside it. ResetDate is unchanged,
            // so the next call tries again.
            ShowRefusal(code, [=] { waiting->End(DailyResetType::None); });
        });
}

}  // namespace vyr

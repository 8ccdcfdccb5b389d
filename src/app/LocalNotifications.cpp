/*
 * Works out when a few things in the game come due and keeps a reminder for each that lies ahead.
 * Plan empties the list and goes through training, stamina, season end, a match with a bet and the
 * next time box; a helper for each gives its time, or an empty DateTime when there is none. Add
 * leaves out past times and reminders that are switched off, and stores the rest with their texts
 * already looked up. The list lives in an engine service that the static methods share.
 */
#include "app/LocalNotifications.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/rules/OnAirTimes.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/records/StageInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TrainingInfo.h"
#include "engine/Engine.h"
#include "net/packets/OnAirPackets.h"

namespace vyr {
namespace {

struct NotificationState : Service {
    std::vector<LocalNotifications::Reminder> Planned;
};
std::vector<LocalNotifications::Reminder>& Reminders() { return Engine::Get<NotificationState>().Planned; }

void Add(PlayerPrefKey key, DateTime time, LanguageKey title, LanguageKey text) {
    if (time <= InfoManager::Now()) return;
    // None marks a reminder without a switch. For the others, a setting that was never stored
    // counts as on.
    if (key != PlayerPrefKey::None && !GameManager::GetLocalBool(key, true)) return;
    Reminders().push_back({time, LanguageManager::GetText(title), LanguageManager::GetText(text)});
    Log::Info("reminder at " + time.ToString() + ": " + Reminders().back().Title);
}

// ---- when each of them is due; a time that has passed is none ----

DateTime TrainingFull(const ClientPlayerInstance& player) {
    if (!player.Training || !player.Training->IsPlayingTraining()) return {};
    return player.Training->StartDate.AddMinutes(InfoManager::TrainingInfo().MaxTotalMinutes);
}

DateTime StaminaFull(ClientPlayerInstance& player) {
    DateTime now = InfoManager::Now();
    int32_t missing = player.GetMaxStamina() - player.GetStamina(now);
    if (missing <= 0) return {};
    // Each missing point takes StaminaRegenSec: 20 points at 300 seconds each put the time 6000
    // seconds after StaminaDate. The product is formed in double, so it can't overflow an integer.
    return player.Property->StaminaDate.AddSeconds(double(missing) * ConstantInfo::Player.StaminaRegenSec);
}

DateTime SeasonEnd() {
    constexpr int32_t daysBefore = 1;
    uint32_t season = SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, InfoManager::Now());
    // The end is taken from the start of the season after this one. If that starts on the 15th at
    // 09:00, the reminder is for the 14th at 09:00.
    return SeasonBasicInstance::GetSeasonStartTime(RankContentType::Pvp, season + 1).AddDays(-daysBefore);
}

// Gives the earliest opening among the boxes that have been started: with 50 and 20 minutes left,
// the one in 20 minutes. A box with no time left is not ahead of now and is passed over, so it
// can't hide a later one.
DateTime NextBox(const ClientPlayerInstance& player) {
    DateTime now = InfoManager::Now(), next;
    for (const auto& [id, slot] : player.TimeBoxSlotList) {
        if (!slot->IsStartedOpening()) continue;
        DateTime open = now.AddSeconds(slot->GetLeftOpenSeconds(now));
        if (open > now && (next == DateTime() || open < next)) next = open;
    }
    return next;
}

DateTime MyTeamsMatch() {
    const ResponseOnAirGetInfo* league = OnAirTimes::CurrentOnAirInfo();
    bool hasBet = league && league->Betting && league->Betting->BettingCount > 0 &&
                  !OnAirTimes::IsGetReward(league);  // that one was for a match before
    return hasBet ? OnAirTimes::GetCurrentStartGameDate(*league) : DateTime();
}

}  // namespace

const std::vector<LocalNotifications::Reminder>& LocalNotifications::Planned() { return Reminders(); }
void LocalNotifications::Cancel() { Reminders().clear(); }

// Starting from an empty list keeps a second call from doubling the reminders. Without a player
// the list stays empty.
void LocalNotifications::Plan() {
    Cancel();
    ClientPlayerInstance* player = GameManager::MyPlayer();
    if (!player) return;
    Add(PlayerPrefKey::NotifyTraining, TrainingFull(*player),
        LanguageKey::LocalNotificationAutoMatchFinishTitle,
        LanguageKey::LocalNotificationAutoMatchFinishText);
    Add(PlayerPrefKey::NotifyStamina, StaminaFull(*player),
        LanguageKey::LocalNotificationStaminaMaxChargeTitle,
        LanguageKey::LocalNotificationStaminaMaxChargeText);
    Add(PlayerPrefKey::None, SeasonEnd(), LanguageKey::LocalNotificationPvPSeasonEndTitle,
        LanguageKey::LocalNotificationPvPSeasonEndText);
    Add(PlayerPrefKey::NotifyBroadcast, MyTeamsMatch(), LanguageKey::LocalNotificationCheerTeamGameStartTitle,
        LanguageKey::LocalNotificationCheerTeamGameStartText);
    Add(PlayerPrefKey::NotifyTimeBox, NextBox(*player), LanguageKey::LocalNotificationTimeBoxOpenTitle,
        LanguageKey::LocalNotificationTimeBoxOpenText);
}

}  // namespace vyr

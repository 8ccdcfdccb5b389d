/*
 * Feeds the day-by-day mission screen from the mission event that is running now. InitDetail looks
 * up the schedule once and keeps it: its event index finds the table entry and the title, its
 * limit date drives the countdown, and its schedule id goes with requests. Days come from the
 * table, progress and quests from the player. When the time runs out, a popup leads back out of
 * the screen.
 */
#include "lobby/quest/LobbyQuestMissionEventManager.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestMissionEventInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "net/packets/QuestMissionPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/FillPicture.h"

COMPONENT(vyr::LobbyQuestMissionEventManager)

namespace vyr {

std::string LobbyQuestMissionEventManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::QuestMissionEventBackTitle);
}

void LobbyQuestMissionEventManager::InitDetail() {
    // Stands in when no event runs, so that _info can be used without a check. Its lists are
    // empty, which leaves the base screen with just the final tab.
    static const QuestMissionEventInfo nothing;
    _schedule = MyPlayer()->GetQuestMissionEventSchedule(InfoManager::Now());
    _info = _schedule ? &*InfoManager::QuestMissionEventInfos().At(_schedule->EventIndex) : &nothing;
    if (_schedule)
        eventLabel->SetText(
            LanguageManager::GetTypeText(LanguageType::QuestMissionEventText, _schedule->EventIndex));
    constexpr float people = 0.463f;
    FillPicture(*posterTexture, "QuestMissionEventBg/questmissioneventbg_1", people);
    _icon = MakeIcon<CommonItemIcon>(rewardIconObj.Get(), 20, 1, nullptr, true);
    // rewardLabel shows the amount beside the icon, so the icon's own number is not needed.
    _icon->countLabel->Off();
    leftTime->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::QuestMissionEventRemainTime,
                                        TimeTexts::GetRemainTimeString(left, 1));
    };
    // Without a schedule the end is now, and no time is left to count.
    leftTime->Start(_schedule ? _schedule->LimitDate : InfoManager::Now(),
                    Bound(this, &LobbyQuestMissionEventManager::End));
    // Comes last: the base part asks GetDays, which reads _info, and its redraw fills _icon
    // through ShowFinalReward.
    DayQuestScreen::InitDetail();
}

void LobbyQuestMissionEventManager::End() {
    // The way back is handed to the popup as its callback, so the player can read the message
    // first.
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::EventStageScheduleEnd),
                                    Bound(this, &LobbyQuestMissionEventManager::BackDetail));
}

const DayQuestScreen::Days& LobbyQuestMissionEventManager::GetDays() const { return _info->DayDatas; }
int32_t LobbyQuestMissionEventManager::DayProgress() const {
    const auto& event = MyPlayer()->PlayerQuestMissionEvent;
    // Without an event record no day is open: the day tabs show locks and their cards answer with
    // a toast.
    return event ? event->DayProgress : 0;
}
bool LobbyQuestMissionEventManager::IsFinished() const {
    const auto& event = MyPlayer()->PlayerQuestMissionEvent;
    return event && event->IsFinish();
}
uint32_t LobbyQuestMissionEventManager::EventId() const { return _schedule ? _schedule->ScheduleId : 0; }

DayQuestScreen::Quest LobbyQuestMissionEventManager::FindQuest(int32_t classId) const {
    const auto* quest = MyPlayer()->QuestMissionEventClearList.Find(classId);
    return quest ? *quest : nullptr;
}

// ---- the reward for all ----

void LobbyQuestMissionEventManager::ShowFinalReward() {
    // With no reward in the table, as when no event runs, there is no front element to read; icon
    // and label stay as they are.
    if (_info->SelectRewards.empty()) return;
    const RewardGoodFixed& reward = _info->SelectRewards.front();
    _icon->Set(reward);
    rewardLabel->SetText(FormatText("x{0:n0}", reward.Count));
}

LanguageKey LobbyQuestMissionEventManager::FinalRewardLock() const {
    // With 5 days, progress 6 means missions are left to do, and up to 5 that days are still to
    // come.
    bool isOpen = DayProgress() > static_cast<int32_t>(GetDays().size());
    return isOpen ? LanguageKey::QuestMissionEventFinishRewardLock : LanguageKey::LackGuideMissionDay;
}

void LobbyQuestMissionEventManager::TakeFinalReward() {
    RequestQuestMissionFinishEvent order;
    order.EventId = EventId();
    Ask(this, order, &LobbyQuestMissionEventManager::ResultFinish);
}

void LobbyQuestMissionEventManager::ResultFinish(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    // Redraws the final button and the tab badges after the reward was asked for.
    Refresh();
}

}  // namespace vyr

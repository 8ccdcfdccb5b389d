/*
 * Shows a running event as a banner with its time left, and locks it until the content is open and
 * its opening has been shown. The base class holds the state, while the two subclasses only find
 * an event and open its scene. Init comes first, since it reads whether the content is open;
 * UpdateSchedule then looks for an event on each call and redraws the banner when the event
 * changes. FindEvent also keeps the schedule that Open later hands to the scene.
 */
#include "lobby/home/offers/LobbyHomeEventIcon.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SceneShortcuts.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/home/ContentUnlock.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyHomeEventIcon)
COMPONENT(vyr::LobbyHomeEventStageIcon)
COMPONENT(vyr::LobbyHomeActEventIcon)

namespace vyr {

constexpr OpenContentType EventContent = OpenContentType::SpecialMission;
constexpr int32_t EventUnlockEffect = 90200;

void LobbyHomeEventIcon::Init() {
    // Read only here, so content that opens later counts after another Init. It has to be set
    // before UpdateSchedule, because Show uses it for the lock.
    _isOpen = MyPlayer()->IsOpenedContent(EventContent);
    openConditionLabel->SetText(
        LanguageManager::GetText(LanguageKey::OpenContentLevelSimple, SceneShortcuts::OpenLevel(EventContent)));
    UpdateSchedule();
}

bool LobbyHomeEventIcon::IsRunning() const { return _event && TimeTexts::IsNow(_event->Start, _event->End); }

void LobbyHomeEventIcon::UpdateSchedule() {
    std::optional<Event> found = FindEvent();
    // The banner is loaded only for a new Id, not on each call. When nothing is found, the old
    // event stays, so an ended one keeps its banner and a tap can still tell that it is over.
    if (found && (!_event || _event->Id != found->Id)) {
        _event = std::move(found);
        Show();
    }
    if (_event)
        remainTimeLabel->SetText(
            TimeTexts::GetRemainTimeString(_event->End - InfoManager::Now(), 0, true));
}

void LobbyHomeEventIcon::Show() {
    ResourceManager::SetExternalTexture(
        *imgTexture, "LobbyHomeActEventIcon/lobbyhomeacteventicon_" + std::to_string(_event->BannerId));
    nameLabel->SetText(_event->Name);
    // Open content stays locked as long as its opening hasn't been shown at home, which leaves the
    // lock for IsShowUnlockEffectCheck to remove.
    ShowLocked(!_isOpen || !IsUnlockShownAtHome(EventContent));
}

void LobbyHomeEventIcon::ShowLocked(bool isLocked) {
    imgTexture->SetGrey(isLocked);
    lockObj->SetActive(isLocked);
    remainTimeObj->SetActive(!isLocked);
}

// ---- it opens ----

void LobbyHomeEventIcon::IsShowUnlockEffectCheck() {
    // While the effect plays, further calls stop here, so they neither start it twice nor take the
    // lock off early.
    if (!IsRunning() || !_isOpen || IsShowUnlockEffectPlaying()) return;
    // An icon out of view drops its lock without calling SetUnlock, so it doesn't use up the
    // effect for the visible one.
    if (IsUnlockShownAtHome(EventContent) || !IsActive())
        return ShowLocked(false);  // the one in view shows it
    MyPlayer()->SetUnlock(SceneType::LobbyHome, EventContent);
    // The lock isn't removed here but in the callback handed to the effect.
    StartRoutine(_coUnlock,
                 CoPlayUnlock(EventUnlockEffect, imgTexture->GetObject(), [this] { ShowLocked(false); }));
}

void LobbyHomeEventIcon::ClickSelf() {
    // The lock is tested before the schedule, so a player without the content hears about the
    // level even when the event has ended.
    if (!_isOpen)
        return FrontUiManager::ShowToast(
            LanguageManager::GetText(LanguageKey::LockContent, SceneShortcuts::OpenLevel(EventContent)));
    if (!IsRunning())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::ActEventScheduleEnd));
    // Reached only with a running event, and an event exists only after FindEvent has set
    // _schedule, so Open has one to pass on.
    Open();
}

// ---- stages of an event ----

std::optional<LobbyHomeEventIcon::Event> LobbyHomeEventStageIcon::FindEvent() {
    for (const auto& [id, schedule] : MyPlayer()->EventStageScheduleList) {
        const EventStageInfo* info = InfoManager::EventStageInfos().Find(schedule->EventStageClassId);
        // Schedules without a table row, without a banner or outside their time are passed over;
        // the first that remains wins, in the order of the list.
        if (!info || info->LobbyBannerId == 0 || !TimeTexts::IsRunning(*schedule)) continue;
        // Set on each successful search, even when the Id is the same. A search without result
        // leaves it alone, so it still belongs to the event the base class keeps.
        _schedule = schedule;
        return Event{schedule->Id, schedule->StartDate, schedule->EndDate, info->LobbyBannerId,
                     LanguageManager::GetTypeText(LanguageManager::LanguageType::EventStageSimpleName,
                                                  schedule->EventStageClassId)};
    }
    return std::nullopt;
}

void LobbyHomeEventStageIcon::Open() {
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameEventStage,
                                                  SceneLobbyGameEventStageArg{.EventStage = _schedule});
}

// ---- an event with a story ----

std::optional<LobbyHomeEventIcon::Event> LobbyHomeActEventIcon::FindEvent() {
    for (const auto& [id, schedule] : MyPlayer()->ActEventScheduleList) {
        const ActEventInfo* info = InfoManager::ActEventInfo().Find(schedule->ActEventClassId);
        // The same three conditions as for stages, applied to the other schedule list: row
        // present, banner not 0, running now.
        if (!info || info->LobbyBannerId == 0 || !TimeTexts::IsRunning(*schedule)) continue;
        _schedule = schedule;
        return Event{schedule->Id, schedule->StartDate, schedule->EndDate, info->LobbyBannerId,
                     LanguageManager::GetTypeText(LanguageManager::LanguageType::ActEventName,
                                                  schedule->ActEventClassId)};
    }
    return std::nullopt;
}

void LobbyHomeActEventIcon::Open() {
    SceneLobbyGameWorldArg arg;
    // The schedule goes in as EventData, which tells the world scene that it is entered through an
    // event.
    arg.EntranceData = SceneLobbyGameWorldArg::EventData{.Schedule = _schedule};
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGameWorld, arg);
}

}  // namespace vyr

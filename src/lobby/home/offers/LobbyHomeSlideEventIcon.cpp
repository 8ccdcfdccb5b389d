/*
 * Keeps two event icons, the event stage and the act event, in one slide and shows those that have
 * an event. Init must come first, as it makes the icons that the other methods go through.
 * UpdateSchedule then refreshes them and compares the result of FindEvents with _shown, so the
 * slide is filled again only on a change.
 */
#include "lobby/home/offers/LobbyHomeSlideEventIcon.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "engine/widgets/Panel.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/home/offers/HomeSlide.h"
#include "lobby/home/offers/LobbyHomeEventIcon.h"

COMPONENT(vyr::LobbyHomeSlideEventIcon)

namespace vyr {

void LobbyHomeSlideEventIcon::Init() {
    _eventIconList = {slide->MakeEntry<LobbyHomeEventStageIcon>(), slide->MakeEntry<LobbyHomeActEventIcon>()};
    for (const auto& icon : _eventIconList) icon->Init();
    // The first one stays in view until its opening was shown.
    slide->MayAdvance = [] {
        return MyPlayer()->IsUnlockEffectShow(SceneType::LobbyHome, OpenContentType::SpecialMission);
    };
    _shown = FindEvents();
    slide->Show(_shown);
    NewAlarmManager::GetInstance().Watch(AlarmType::SpecialEvent, *slide->marks, true);
}

std::vector<Object*> LobbyHomeSlideEventIcon::FindEvents() const {
    std::vector<LobbyHomeEventIcon*> shown;
    for (const auto& icon : _eventIconList) {
        // Icons without an event are turned off right here; the others are left to the slide.
        icon->HasEvent() ? shown.push_back(icon) : icon->Off();
    }
    // The latest start comes first; on equal dates the event stage stays ahead of the act event.
    std::ranges::stable_sort(shown, std::greater(), &LobbyHomeEventIcon::StartDate);
    std::vector<Object*> objects;
    for (LobbyHomeEventIcon* icon : shown) objects.push_back(icon->GetObject());
    return objects;
}

void LobbyHomeSlideEventIcon::UpdateSchedule() {
    for (const auto& icon : _eventIconList) icon->UpdateSchedule();
    std::vector<Object*> events = FindEvents();
    // The order counts too: the same icons in another order are shown anew.
    if (events == _shown) return;
    _shown = events;
    slide->Show(std::move(events));
}

void LobbyHomeSlideEventIcon::IsShowUnlockEffectCheck() {
    NewAlarmManager::GetInstance().ShowAlarmType(AlarmType::SpecialEvent);
    for (const auto& icon : _eventIconList) icon->IsShowUnlockEffectCheck();
}

bool LobbyHomeSlideEventIcon::IsShowUnlockEffectPlaying() const {
    // An icon that is not active does not count, even if its effect still runs.
    return std::ranges::any_of(
        _eventIconList, [](const auto& icon) { return icon->IsActive() && icon->IsShowUnlockEffectPlaying(); });
}

}  // namespace vyr

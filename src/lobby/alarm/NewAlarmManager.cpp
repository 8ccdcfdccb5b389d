/*
 * Ties marks to buttons and keeps them up to date. A change of a player part puts the watched
 * types that read it into a set, and the next frame works each of them out once through AlarmRules
 * and shows the result on its badges. Refreshing by hand takes the same way without the wait. The
 * badges are held by Ref and may vanish with their buttons, so each use tests them first.
 */
#include "lobby/alarm/NewAlarmManager.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "core/common/Enum.h"
#include "engine/Clock.h"
#include "engine/Component.h"
#include "lobby/alarm/AlarmRules.h"
#include "ui/pieces/Badge.h"

namespace vyr {

// The service lives as long as those who tell it.
NewAlarmManager::NewAlarmManager() {
    Open();
    for (PlayerPart part : EnumMembers<PlayerPart>())
        PlayerNews::Listen({part}, [this, part] { return NoteChange(part), true; });
}

void NewAlarmManager::Watch(AlarmType type, const Component& target, bool setHidden) {
    // A type without a rule gets no badge at all.
    if (!AlarmRules::Find(type)) return;
    // Entries whose badge is gone are dropped here, which keeps the list from growing as screens
    // come and go.
    std::erase_if(_alarmIcons, [](const AlarmData& alarm) { return !alarm.Icon; });
    _alarmIcons.push_back({type, &Badge::On(*target.GetObject()), setHidden});
    RefreshAlarmType(type);
}

bool NewAlarmManager::IsWatched(AlarmType type) const {
    return std::ranges::any_of(_alarmIcons,
                               [type](const AlarmData& alarm) { return alarm.Type == type && alarm.Icon; });
}

void NewAlarmManager::RefreshAlarmType(AlarmType type) {
    const AlarmRules::Rule* rule = AlarmRules::Find(type);
    if (!rule || !IsWatched(type)) return;
    // Counted once for the type, however many badges show it. A hidden one is given 0.
    int count = AlarmRules::Count(type);
    for (const AlarmData& alarm : _alarmIcons) {
        if (alarm.Type != type || !alarm.Icon) continue;
        int shown = alarm.IsHidden ? 0 : count;
        rule->IsCounted ? alarm.Icon->ShowCount(shown) : alarm.Icon->ShowDot(shown > 0);
    }
}

void NewAlarmManager::ShowAlarmType(AlarmType type) {
    for (AlarmData& alarm : _alarmIcons) {
        // Badges watched as hidden after this call start hidden again.
        if (alarm.Type == type) alarm.IsHidden = false;
    }
    RefreshAlarmType(type);
}

// ---- what has changed ----

void NewAlarmManager::NoteChange(PlayerPart part) {
    for (const AlarmRules::Rule& rule : AlarmRules::All()) {
        if (std::ranges::count(rule.Parts, part) && IsWatched(rule.Type)) _due.Add(rule.Type);
    }
}

// Each once a frame, however much has changed.
void NewAlarmManager::OnAnimate() {
    // The set is swapped for an empty one before the loop, so a change noted during a refresh
    // waits for the next frame and does not disturb the iteration.
    HashSet<AlarmType> due = std::exchange(_due, HashSet<AlarmType>(Present));
    for (AlarmType type : due) RefreshAlarmType(type);
    Hop();
}

void NewAlarmManager::SetSelectUnit(uint64_t id) {
    using enum AlarmType;
    // The id is stored first, so that a rule asking for SelectUnitId during the refresh gets the
    // new unit.
    _selectUnitId = id;
    Refresh({UnitEquipmentTab, UnitRankTab, UnitRankUpBtn, UnitPieceGainBtn, UnitSkillTab, UnitWildSkill});
}

void NewAlarmManager::SetSelectCoach(uint64_t id) {
    using enum AlarmType;
    _selectCoachId = id;
    Refresh({CoachRankTab, CoachRankUpBtn, CoachPieceGainBtn});
}

void NewAlarmManager::Refresh(std::initializer_list<AlarmType> types) {
    for (AlarmType type : types) RefreshAlarmType(type);
}

// ---- they hop, all together ----

void NewAlarmManager::Hop() {
    constexpr int Frames = 10;
    constexpr double Step = 0.06, Rest = 2, Cycle = Rest + Frames * Step;
    // A cycle is 2 seconds of rest and 0.6 of hopping, and time is negative during the rest. At
    // 4.93 seconds the remainder is 2.33, time is 0.33 and the frame 5, where the scale peaks at
    // 1.2.
    double time = std::fmod(Clock::Time(), Cycle) - Rest;
    int frame = time > 0 ? static_cast<int>(time / Step) : 0;
    // Scales are set when the frame changes. Frame 0 gives a scale of 1, which puts the badges
    // back to rest.
    if (frame == std::exchange(_hopFrame, frame)) return;
    float scale = 1 + 0.2f * std::sin(glm::pi<float>() * static_cast<float>(frame) / Frames);
    for (const AlarmData& alarm : _alarmIcons) {
        if (alarm.Icon) alarm.Icon->GetObject()->SetLocalScale({scale, scale, 1});
    }
}

}  // namespace vyr

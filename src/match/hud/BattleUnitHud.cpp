/*
 * Keeps the name, health and buffs of a unit above it and plays notices of new buffs. Set ties it
 * to its unit; after that OnStep follows health and buffs, while StandAt and GiveWay ease its
 * height and its opacity towards what the caller asks for. Notices take a path of their own:
 * AlarmBuff queues them, CoPlayAlarms starts them one by one, and CoPlayAlarm moves and fades
 * each. They are not inside detailObj, so they can show while the details are off.
 */
#include "match/hud/BattleUnitHud.h"

#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/SmoothDamp.h"
#include "engine/Tween.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BuffIcons.h"
#include "ui/ResourceManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::BattleUnitHud)

namespace vyr {

using LanguageType = LanguageManager::LanguageType;

void BattleUnitHud::Set(BattleHudManager& manager, BattleUnit& unit) {
    _manager = &manager;
    _unit = &unit;
    attributeIcon->SetName("attribute_" + ToLower(EnumName(unit.UnitInfo->Attribute)));
    // Kept because SetBrief moves the icon to the middle and needs the way back.
    _iconPlace = attributeIcon->GetObject()->LocalPosition();
    ShowReceivePower(false);
}

void BattleUnitHud::SetShown(bool isShown) {
    constexpr uint8_t lastOnCourt = 6;
    // Positions 1 to 6 are on the court; a higher one is the bench and stays hidden whatever is
    // asked.
    detailObj->SetActive(isShown && _unit && _unit->RotatePosition <= lastOnCourt);
}

void BattleUnitHud::SetBrief(bool isBrief) {
    if (std::exchange(_isBrief, isBrief) == isBrief) return;
    float alpha = isBrief ? 0 : 1;
    // Alpha and not On or Off, since ShowBuffIcons uses those to tell which pictures are filled.
    nameLabel->SetAlpha(alpha);
    healthProgress->SetAlpha(alpha);
    for (Picture& picture : buffPictures) picture.SetAlpha(alpha);
    attributeIcon->GetObject()->SetLocalPosition(isBrief ? glm::vec3(0) : _iconPlace);
}

void BattleUnitHud::ShowReceivePower(bool isShown) {
    constexpr int32_t targetEffect = 90060;
    if (_targetEffect) _targetEffect->Hide();
    // Own units fall through to the name, even when powers are asked for.
    if (isShown && !_unit->IsMyUnit) {
        CommonEffect::PlayAt(_targetEffect, attributeIcon->GetObject(), targetEffect);
        nameLabel->SetText(LanguageManager::GetText(LanguageKey::StatReceive) + " : " +
                           FormatText("{0:n0}", _unit->GetReceivePower()));
    } else {
        nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, _unit->ClassId()));
    }
}

bool BattleUnitHud::IsSeen() const { return _unit && (detailObj->IsActive() || _coAlarms.IsRunning()); }

void BattleUnitHud::StandAt(glm::vec3 place, float lift) {
    // The speed is kept between calls, so a new goal bends the movement instead of restarting it.
    // Real time keeps it independent of the pace of the match.
    _lift = SmoothDamp(_lift, lift, _liftSpeed, 0.08f, Clock::RealDelta());
    GetObject()->SetPosition(place + glm::vec3(0, _lift, 0));
}

void BattleUnitHud::GiveWay(bool isBehind) {
    bool isInTheWay =
        _manager->IsShowingTeam() || _manager->IsCoveringPlay(*_unit, GetObject()->Position(), Size());
    // Covering the play, or a team being shown, hides it fully and outweighs isBehind, which only
    // dims it to 0.3.
    float goal = isInTheWay ? 0 : isBehind ? 0.3f : 1;
    _clear = SmoothDamp(_clear, goal, _clearSpeed, 0.05f, Clock::RealDelta());
    detailObj->SetAlpha(_clear);
}

bool BattleUnitHud::IsAt(glm::vec2 screenPoint) const {
    glm::vec2 place = glm::abs(Input::PlaceOn(*GetObject(), screenPoint));
    // Half sizes: a field of 240 by 108 takes the touch, more than the 212 by 66 of the full size,
    // and also when brief.
    return detailObj->IsActive() && place.x < 120 && place.y < 54;
}

void BattleUnitHud::OnStep() {
    if (!_unit || !detailObj->IsActive()) return;
    // Fractions are dropped first: a health of 57.9 fills 0.57 of the bar.
    healthProgress->SetValue(static_cast<float>(Truncate(_unit->Health)) / 100);
    // The icons are rebuilt only when the version has moved on; RefreshBuffs notes the one it has
    // drawn.
    if (_unit->BuffManager().BuffVersion != _buffVersion) RefreshBuffs();
}

void BattleUnitHud::RefreshBuffs() {
    _buffVersion = _unit->BuffManager().BuffVersion;
    ShowBuffIcons(buffPictures, _unit->BuffManager());
}

// ---- New buffs, one after the other ----

void BattleUnitHud::AlarmBuff(const BuffInfo& buff) {
    if (buff.IconId == 0) return;
    _newBuffs.push_back(&buff);
    // A running routine finds the new entry in the queue by itself; a second one would use the
    // same alarms.
    if (!_coAlarms.IsRunning()) StartRoutine(_coAlarms, CoPlayAlarms());
}

Routine BattleUnitHud::CoPlayAlarms() {
    constexpr float distance = 0.75f, wholeTime = 1.6f;
    int index = 0;
    // A notice lasts 1.5 seconds. Waiting 1.6 after the last start keeps the routine running, and
    // with it IsSeen true, until that notice is gone.
    for (float sinceLast = 0; sinceLast < wholeTime;) {  // as long as it can be seen, the next ones follow
        if (_newBuffs.empty()) {
            co_await NextFrame();
            sinceLast += Clock::RealDelta();
            continue;
        }
        const BuffInfo* buff = _newBuffs.front();
        _newBuffs.pop_front();
        // The three alarms take turns. Starts are at least 0.75 seconds apart, so one comes round
        // again after 2.25, when its 1.5 are over.
        StartRoutine(CoPlayAlarm(std::exchange(index, (index + 1) % alarms.Count()), buff));
        co_await RealSeconds(distance);
        sinceLast = distance;
    }
}

// Above the name: good ones rise, bad ones sink, others stay.
Routine BattleUnitHud::CoPlayAlarm(int index, const BuffInfo* buff) {
    constexpr float way = 50, seconds = 1.5f, fadeSeconds = 0.1f;
    // Read once: a notice keeps its height if the display becomes brief or full meanwhile.
    const float lowest = _isBrief ? 54 : 84;
    Widget& alarm = alarms[index];
    alarm.On();
    ResourceManager::SetBuffIconTexture(alarmPictures[index], buff->IconId);
    alarmLabels[index].SetText(LanguageManager::GetTypeText(LanguageType::BuffName, buff->ClassId));
    bool isGood = buff->State == BuffInfo::BuffState::GoodBuff,
         isBad = buff->State == BuffInfo::BuffState::BadBuff;
    alarmGrounds[index].SetName(isGood ? "buff_good" : isBad ? "buff_bad" : "buff_none");
    // With the full display good ones go from 84 to 134 and bad ones from 134 to 84; others stay
    // at 84.
    alarm.GetObject()->SetLocalPosition({0, isBad ? lowest + way : lowest, 0});
    TweenY(alarm.GetObject(), isGood ? lowest + way : lowest, seconds).RealTime();
    for (float time = 0; time < seconds; time += Clock::RealDelta()) {
        bool isCovering = _manager->IsCoveringPlay(*_unit, alarm.GetObject()->Position(), alarm.Size());
        // Rises over the first 0.1 seconds and falls over the last: 0.5 after 0.05 seconds. Over
        // the play it is capped at 0.2.
        alarm.SetAlpha(std::clamp(std::min(time, seconds - time) / fadeSeconds, 0.0f, isCovering ? 0.2f : 1.0f));
        co_await NextFrame();
    }
    alarm.Off();
}

}  // namespace vyr

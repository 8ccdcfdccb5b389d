/*
 * Announces a moment of the match with a band effect and a tag for each team. Show turns the
 * component on, hides earlier effects, plays the wanted one from the cache in _effects and then
 * calls SetAlarm, which places, words and shows the tags. OnStep fades the tags out while skill
 * cards are up and in again afterwards. Init must come first, because SetAlarm and OnStep read
 * _manager.
 */
#include "match/hud/BattleDeuceAlarm.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/hud/ColorPlate.h"
#include "match/play/BattleManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::BattleDeuceAlarm)

namespace vyr {

static std::string GetWord(UIEffect effect) {
    switch (effect) {
        case UIEffect::UIBattleDueceMatch1:
        case UIEffect::UIBattleDueceMatch2: return LanguageManager::GetText(LanguageKey::AlarmMatchPoint);
        case UIEffect::UIBattleDueceSet1:
        case UIEffect::UIBattleDueceSet2: return LanguageManager::GetText(LanguageKey::AlarmSetPoint);
        case UIEffect::UIBattleDuece: return LanguageManager::GetText(LanguageKey::AlarmDeuce);
        default: return "";
    }
}

void BattleDeuceAlarm::Init(BattleManager& manager) {
    _manager = &manager;
    Hide();
}

void BattleDeuceAlarm::SetSchool(int32_t schoolA, int32_t schoolB) {
    for (int team : {0, 1}) {
        ColorPlate::Colors colors =
            ColorPlate::OfSchool(team == 0 ? schoolA : schoolB, team == 1 && schoolA == schoolB);
        tagPlates[team].SetColor(colors.Ground);
        tagLabels[team].SetColor(colors.Text);
    }
}

void BattleDeuceAlarm::Show(UIEffect effect, bool isShowA, bool isShowB, bool isKeepPrevAlarm) {
    On();
    for (const auto& [id, made] : _effects) made->Hide();
    Ref<CommonEffect>& shown = _effects.GetOrAdd(effect);
    CommonEffect::PlayAt(shown, effectObj->GetObject(), effect);
    if (effect == UIEffect::UIBattleStart) StartRoutine(CoLockScreen(shown));
    SetAlarm(effect, isShowA, isShowB, isKeepPrevAlarm);
}

// In a match that stands still the effect does, too, and the menu over it must be free.
Routine BattleDeuceAlarm::CoLockScreen(Ref<CommonEffect> effect) {
    // Held by this local until the routine ends, which happens when the effect is gone or done, or
    // the match is paused.
    ScreenLock lock;
    while (effect && effect->IsPlaying() && !_manager->IsPause) co_await NextFrame();
}

void BattleDeuceAlarm::SetAlarm(UIEffect effect, bool isShowA, bool isShowB, bool isKeepPrevAlarm) {
    constexpr float fromMiddle = 291;
    for (int team : {0, 1}) {
        // On a reversed court the sides swap: team 0 then gives false != true, so its tag stands
        // at +291.
        bool isRight = (team == 1) != _manager->IsReverseCourt;
        Object* tag = tags[team].GetObject();
        tag->SetLocalPosition({isRight ? fromMiddle : -fromMiddle, tag->LocalPosition().y, 0});
        tagLabels[team].SetText(GetWord(effect));
        bool isShown = team == 0 ? isShowA : isShowB;
        // A kept tag has already taken the new word above, so keeping it saves its visibility, not
        // its text.
        tags[team].SetActive(isShown || (isKeepPrevAlarm && tags[team].IsActive()));
    }
}

bool BattleDeuceAlarm::IsPlaying() const {
    return std::ranges::any_of(_effects, [](const auto& entry) { return entry.second && entry.second->IsPlaying(); });
}

// The tags make room for the cards of a duel.
void BattleDeuceAlarm::OnStep() {
    constexpr float fadeSeconds = 0.15f;
    float step = Clock::RealDelta() / fadeSeconds;
    // A full fade takes 0.15 seconds: a frame of 0.03 changes the alpha by 0.2, and the clamp
    // holds it within 0 to 1.
    _tagAlpha = std::clamp(_tagAlpha + (_manager->skillCardShow->IsActive() ? -step : step), 0.0f, 1.0f);
    for (Widget& tag : tags) tag.SetAlpha(_tagAlpha);
}

void BattleDeuceAlarm::Hide() {
    for (const auto& [id, effect] : _effects) effect->Hide();
    for (Widget& tag : tags) tag.Off();
    Off();
}

}  // namespace vyr

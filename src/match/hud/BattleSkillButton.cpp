/*
 * Runs one skill card: fills it, locks it, passes its touches on and moves it in and out. Init
 * makes the icon and leaves the card hidden; Set must then give it a skill before the gauge or the
 * lack of a level can be shown, and Show brings it up. The lock type decides whether touches reach
 * the Actions and whether some effects play. HideStart and HideSelect mark the card as leaving at
 * once and end in Hide, after which it can be set again.
 */
#include "match/hud/BattleSkillButton.h"

#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UiEtcInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::BattleSkillButton)

namespace vyr {

namespace {

constexpr int glowEffect = 90027, selectEffect = 90028, fullEffect = 90141, tutorialEffect = 90160;
constexpr int buttonIconDepth = 10;
constexpr float iconScale = 0.825f, belowScreen = -420, chosenHeight = 120;

}  // namespace

void BattleSkillButton::Init(int index, Actions actions) {
    _index = index;
    _actions = std::move(actions);
    _icon = MakeIcon<CommonSkillIcon>(
        iconObj, buttonIconDepth, iconScale, [this](const UnitSkillInfo::SkillData*) { ClickSelf(); }, false);
    _icon->SetPressAction(
        [this] {
            if (_lockType == LockType::None) _actions.press(*this);
        },
        [this] { _actions.release(); });  // it may have been locked meanwhile
    _icon->SetShowExpProgressBar(false);
    Hide();
}

// The unit is compared by id; before the first Set there is no skill, so the answer is no.
bool BattleSkillButton::IsOf(const BattleUnit& unit, int32_t skillClassId) const {
    return _skill && _unitId == unit.Id && _skill->SkillClassId() == skillClassId;
}

Object* BattleSkillButton::Card() const { return _icon->GetObject(); }

// ---- What it shows ----

void BattleSkillButton::Set(const BattleUnit& unit, const BattleUnit::BattleSkill& skill,
                            AttributeResult counter) {
    _unitId = unit.Id;
    // Just the address is kept, so the skill has to live as long as the card may ask for it.
    _skill = &skill;
    _counter = counter;
    _isNotOpen = false;
    // Must come before the card is placed: a slide or routine left from its last exit could still
    // move or hide it.
    StopShows();
    StandAt(_index);
    GetObject()->SetLocalScale({1, 1, 1});
    coverSprite->Off();
    // CoSelectCard switches the icon off at its end, so a card used again needs it back.
    _icon->On();
    _icon->unitRank = unit.Rank;
    _icon->Shirt = unit.Shirt;
    _icon->Set(unit.UnitInfo, skill.Data, skill.SkillLevel);
    _icon->SetGrey(false);
    ShowGauge();
}

// With 3 of 4 points the bar stands at 0.75 and the label says 75%; at 4 of 4 the tint changes and
// the full effect plays. A skill that needs no points has no gauge, and returning early also
// avoids dividing by zero.
void BattleSkillButton::ShowGauge() {
    bool needsPoints = _skill->NeedPoint() > 0;
    gaugeBar->SetActive(needsPoints);
    gaugeLabel->SetActive(needsPoints);
    if (_fullEffect) _fullEffect->Hide();
    if (!needsPoints) return;
    float part = static_cast<float>(_skill->CurrentPoint) / static_cast<float>(_skill->NeedPoint());
    gaugeBar->SetValue(part);
    gaugeBar->SetTint(part >= 1 ? LookTint::Sky : LookTint::Sun);
    gaugeLabel->SetText(FormatText("{0:0}%", part * 100));
    if (part >= 1) CommonEffect::PlayAtInRealTime(_fullEffect, gaugeBar->GetObject(), fullEffect);
}

// None merely stores the type: the cover is taken off by Set, not here. A skill not yet open gets
// no cover, so SetLackLevelOrRank has to be called before this.
void BattleSkillButton::SetLocked(LockType type) {
    _lockType = type;
    if (type == LockType::None) return;
    if (_tutoEffect) _tutoEffect->Hide();
    if (!_isNotOpen) coverSprite->On();
}

// Reads the skill, so Set must come first; the next Set clears the mark again.
void BattleSkillButton::SetLackLevelOrRank() {
    _isNotOpen = true;
    gaugeBar->Off();
    gaugeLabel->Off();
    if (_fullEffect) _fullEffect->Hide();
    _icon->SetGrey(true);
    _icon->levelNumObj->SetActive(false);
    _icon->SkillOpenConditionCheck(_skill->Data);
}

// ---- Its mark against the opponent's last skill ----

void BattleSkillButton::ShowCounter() {
    counterSprite->SetActive(_counter != AttributeResult::None);
    markSprite->SetActive(_counter != AttributeResult::None);
    if (_counter == AttributeResult::None) return;
    bool isGood = _counter == AttributeResult::Good;
    // The glow is for a good card that can be played, so the lock must be set before this is
    // called.
    if (isGood && _lockType == LockType::None)
        CommonEffect::PlayAtInRealTime(_glowEffect, GetObject(), glowEffect);
    std::string name = isGood ? "good" : "bad";
    counterSprite->SetName(name);
    StartRoutine(CoBlinkMark(name + "_mark_"));
}

// 3 - picture swaps 1 and 2, so the names end in 1, 2, 1 and so on. It has no end of its own:
// StopShows ends it. The name is taken by value, because the routine outlives the caller's string.
Routine BattleSkillButton::CoBlinkMark(std::string name) {
    for (int picture = 1;; picture = 3 - picture) {
        markSprite->SetName(name + std::to_string(picture));
        co_await RealSeconds(0.5f);
    }
}

void BattleSkillButton::ShowTutoEffect() {
    if (_lockType == LockType::None && !IsHidden())
        CommonEffect::PlayAtInRealTime(_tutoEffect, GetObject(), tutorialEffect);
}

// ---- Touches ----

void BattleSkillButton::ClickSelf() {
    // A press on a locked card is dropped, but a click is answered with the reason.
    switch (_lockType) {
        case LockType::None: return _actions.click(*this);
        case LockType::NeedOpen:
            return FrontUiManager::ShowToast(
                LanguageManager::GetText(LanguageKey::BattleLockSkillCardNeedOpen));
        case LockType::NeedPoint:
            return FrontUiManager::ShowToast(
                LanguageManager::GetText(LanguageKey::BattleLockSkillCardNeedPoint));
        case LockType::Normal:
            return FrontUiManager::ShowToast(
                LanguageManager::GetText(LanguageKey::BattleLockSkillCardNormal));
    }
}

// ---- It comes and goes ----

void BattleSkillButton::StopShows() {
    // The full effect isn't touched here, as it belongs to the gauge: ShowGauge and CoSelectCard
    // hide it.
    Tween::CancelAll(GetObject());
    StopRoutines();
    counterSprite->Off();
    markSprite->Off();
    if (_glowEffect) _glowEffect->Hide();
    if (_tutoEffect) _tutoEffect->Hide();
}

// Doesn't place the card: after HideStart it is still below the screen until Set or StandAt puts
// it back.
void BattleSkillButton::Show() {
    _isLeaving = false;
    On();
}

// Places run from the corner to the left, and the half puts the card in the middle of its own:
// place 0 is at -110, place 1 at -330.
void BattleSkillButton::StandAt(int place) {
    GetObject()->SetLocalPosition({-Width * (static_cast<float>(place) + 0.5f), 0, 0});
}

void BattleSkillButton::Hide() {
    _isLeaving = false;
    Off();
}

// The card counts as leaving from the first frame of the slide. Hide clears the flag, but
// IsLeaving stays true because the card is then off.
void BattleSkillButton::HideStart() {
    StopShows();
    _isLeaving = true;
    TweenY(GetObject(), belowScreen, 0.3f).Ease(EaseType::easeInOutBack).RealTime().Then([this] { Hide(); });
}

void BattleSkillButton::HideSelect() {
    // This stops the card's routines, so it has to stand before the start of the new one.
    StopShows();
    _isLeaving = true;
    StartRoutine(CoSelectCard());
}

Routine BattleSkillButton::CoSelectCard() {
    const auto& times = InfoManager::UiEtcInfo().BattleSkillCardHide;
    if (_fullEffect) _fullEffect->Hide();
    gaugeBar->Off();
    gaugeLabel->Off();
    coverSprite->Off();
    TweenScale(GetObject(), {1.1f, 1.1f, 1}, 0.1f).ThereAndBack(1).RealTime();
    // Lets the card swell and shrink back before it rises.
    co_await RealSeconds(0.2f);
    TweenY(GetObject(), chosenHeight, times.SelectUpTime).Ease(EaseType::easeOutQuint).RealTime();
    CommonEffect::PlayAtInRealTime(_selectEffect, GetObject(), selectEffect);
    co_await RealSeconds(times.SelectHideTime);
    // The icon alone goes here; the card stays on for the effect that plays at it, and is hidden
    // when that has ended.
    _icon->Off();
    while (_selectEffect->IsPlaying()) co_await NextFrame();
    Hide();
}

// Positive places move right, towards the corner: one place takes a card from -330 to -110. It
// counts from where the card is now, so an earlier move should be over.
void BattleSkillButton::MovePos(int places) {
    if (places == 0) return;
    TweenX(GetObject(), GetObject()->LocalPosition().x + Width * static_cast<float>(places), 0.1f).RealTime();
}

}  // namespace vyr

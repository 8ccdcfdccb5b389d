/*
 * Raises a player or coach with exp drinks, by hand or by a plan, and takes a player back to level
 * 1. By hand, ShowUse moves the gauge ahead of the server while UseExpPotion sends the order;
 * EndUse waits until both are through and then shows the true state. By a plan,
 * AutoLevelUpStepCheck sends its orders one after another and the result is shown once at the end.
 * SetExp turns an exp into the gauge, the texts and _autoLevelUpType, which the automatic button
 * obeys. The number _showing ties routines and answers to the showing in which they began.
 */
#include "lobby/character/detail/LobbyCharacterUpgradeLevel.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ContentRules.h"
#include "client/rules/StatLimits.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/detail/CharacterScreen.h"
#include "lobby/character/detail/LobbyCharacterUpgradeLevelObj.h"
#include "lobby/character/popups/PopupAutoLevelUpConfirm.h"
#include "lobby/character/popups/PopupLevelReset.h"
#include "net/packets/UnitPackets.h"
#include "story/tutorial/TutoButton.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyCharacterUpgrade)
COMPONENT(vyr::LobbyCharacterUpgradeLevel)

namespace vyr {

// Takes type and id from the record, so one order serves players and coaches, by hand as well as
// by a plan.
static RequestUnitUseExpPotion OrderOf(const Grower& who, int32_t classId, int32_t count) {
    RequestUnitUseExpPotion order;
    order.TargetType = who.Record().Type();
    order.TargetId = who.Record().Id();
    order.UseItemClassId = classId;
    order.UseItemCount = count;
    return order;
}

// Only players can begin anew.
void LobbyCharacterUpgradeLevel::InitDetail() {
    // A Grower without a Unit is not a player, so the reset button goes and the rest closes up.
    // ClickLevelResetBtn relies on this, as it uses the Unit untested.
    if (!_manager->Select().Unit) {
        levelResetButton->Off();
        LayOutAgain(*GetObject());
    }
    for (int i = 0; i < potionObjs.Count(); i++)
        potionObjs[i].Init(StatLimits::Unit::ExpPotionClassIds[static_cast<size_t>(i)],
                           Bound(this, &LobbyCharacterUpgradeLevel::ShowUse),
                           Bound(this, &LobbyCharacterUpgradeLevel::UseExpPotion));
    TutoButton::InitTutoButton(autoLevelUpButton->GetObject(), TutoButton::Type::LobbyCharacterAutoLevelUp);
    PlayerNews::Listen(this, {PlayerPart::Level, PlayerPart::Purse},
                       &LobbyCharacterUpgradeLevel::RefreshWhenIdle);
}

void LobbyCharacterUpgradeLevel::ShowDetail() {
    // Makes routines and answers of the showing before recognisable as late. If one is flying,
    // _flying goes from 1 to 0 here; the old routine then finds another number and leaves without
    // counting down to -1.
    _showing++;
    _flying = 0;
    _beforeUse = {};
    _waiting = 0;
    _coShowAutoResult.Stop();
    if (_levelUpEffect) _levelUpEffect->Hide();
    RefreshDetail();
}

// A tween that ran on while hidden would go on playing level-ups for a tab nobody sees.
void LobbyCharacterUpgradeLevel::HideDetail() { _expTween.Cancel(); }

const ExpTableInfo& LobbyCharacterUpgradeLevel::ExpTable() const { return _manager->Select().ExpTable(); }

int32_t LobbyCharacterUpgradeLevel::CapLevel() const {
    // With the team at level 12 and a character that can reach 30, drinks lead up to level 12.
    return std::min(MyPlayer()->Level(), _manager->Select().HighestLevel());
}

void LobbyCharacterUpgradeLevel::ResetPotions() {
    Grower who = _manager->Select();
    for (LobbyCharacterUpgradeLevelObj& potion : potionObjs)
        potion.ResetCount(who.TotalExp(), who.ExpTable(), CapLevel(), who.HighestLevel());
}

bool LobbyCharacterUpgradeLevel::IsPotionHeld() const {
    for (const LobbyCharacterUpgradeLevelObj& potion : potionObjs) {
        if (potion.IsHeld()) return true;
    }
    return false;
}

// The team has a higher level, or there are more drinks: a popup over this screen may bring both.
void LobbyCharacterUpgradeLevel::RefreshWhenIdle() {
    // RefreshDetail cancels the tween and resets the potions, so news that arrives in the middle
    // of a use must not reach it. EndUse or CoShowAutoResult refreshes afterwards.
    bool isBusy = IsPotionHeld() || _beforeUse || _auto || _coShowAutoResult.IsRunning();
    if (IsActive() && !isBusy) RefreshDetail();
}

void LobbyCharacterUpgradeLevel::RefreshDetail() {
    int32_t exp = _manager->Select().TotalExp();
    // The order matters: SetExp reads OwnedExp from the potions reset here, and the effects at the
    // end read the _autoLevelUpType that SetExp has chosen.
    ResetPotions();
    capLabel->SetActive(MyPlayer()->Level() < _manager->Select().HighestLevel());
    capLabel->SetText(LanguageManager::GetText(LanguageKey::LevelUpCap, CapLevel()));
    _expTween.Cancel();
    // Set before the tween can run again, so that the level already reached is not celebrated as
    // new.
    _showLevel = ExpTable().GetLevel(exp);
    SetExp(exp);
    ShowTimeLineEndEffectDetail();
}

// ---- the gauge ----

void LobbyCharacterUpgradeLevel::SetExp(int32_t exp) {
    const ExpTableInfo& table = ExpTable();
    int32_t highest = _manager->Select().HighestLevel();
    int32_t level = table.GetLevel(exp), step = table.GetCurrentStepExp(exp),
            need = table.GetStepNeedExp(level);
    _shownExp = exp;
    // A step that needs 0 exp counts as full, which also keeps the division below from dividing by
    // 0.
    bool isMax = level >= highest || need == 0;
    expGauge->SetValue(isMax ? 1 : static_cast<float>(step) / static_cast<float>(need));
    levelProgressLabel->SetText(FormatText("Lv{0}", level));
    stepLabel->SetText(FormatText("{0:n0}/{1:n0}", step, need));

    int64_t owned = 0;
    for (const LobbyCharacterUpgradeLevelObj& potion : potionObjs) owned += potion.OwnedExp();
    // Able means that the drinks owned fill the present step: with 40 of 160 exp done, they must
    // hold at least 120.
    _autoLevelUpType = owned < need - step ? AutoLevelUpType::LackPotion : AutoLevelUpType::Able;
    // Tested before the cap, because at the highest level both conditions hold and MAX has to win.
    if (level >= highest) {
        _autoLevelUpType = AutoLevelUpType::MaxLevel;
        levelProgressLabel->SetText("MAX");
        stepLabel->SetText(LanguageManager::GetText(LanguageKey::MaxLevel));
    } else if (level >= CapLevel()) {
        _autoLevelUpType = AutoLevelUpType::NeedPlayerLevelUp;
        stepLabel->SetText(LanguageManager::GetText(LanguageKey::NeedPlayerLevelUp));
    }
    autoLevelUpButton->SetActive(_autoLevelUpType != AutoLevelUpType::MaxLevel);
    autoLevelUpButton->GetComponent<Sprite>()->SetGrey(_autoLevelUpType != AutoLevelUpType::Able);
    levelResetButton->GetComponent<Sprite>()->SetGrey(level < 2);
}

void LobbyCharacterUpgradeLevel::TweenExp(int32_t exp) {
    constexpr float Time = 0.5f;
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultExpUp);
    _expTween.Cancel();
    auto show = [this](float value) {
        SetExp(static_cast<int32_t>(value));
        // Runs at each step of the tween but acts when the level differs from the last one shown;
        // two levels passed within one step give a single call.
        if (ExpTable().GetLevel(_shownExp) != _showLevel) ShowLevelUp(_shownExp);
    };
    _expTween =
        TweenValue(expGauge->GetObject(), static_cast<float>(_shownExp), static_cast<float>(exp), Time, show)
            .Then([this, exp] {
                // EndUse returns while _expTween is active, so the handle is emptied first. SetExp
                // then puts in the exact exp, as the steps before went through float and were cut
                // to whole numbers.
                _expTween = Tween();
                SetExp(exp);
                EndUse();
            });
}

// The stats as they will be; what their strength has gained is told when they have it.
void LobbyCharacterUpgradeLevel::ShowLevelUp(int32_t exp) {
    _showLevel = ExpTable().GetLevel(exp);
    _manager->ShowExp(exp, _manager->Select().Overall());
    PlayLevelUpEffect();
}

void LobbyCharacterUpgradeLevel::PlayLevelUpEffect() {
    constexpr int32_t LevelUpEffect = 90026;
    constexpr float OverallDelay = 1.5f;
    if (!_levelUpEffect) _levelUpEffect = CommonEffect::Make(_manager->EffectObj(), LevelUpEffect);
    // Several levels in quick succession share one effect, and the delay of the overall rise is
    // not set anew for each.
    if (_levelUpEffect->IsPlaying()) return;
    _levelUpEffect->Play();
    _manager->SetOverallDelay(OverallDelay);
}

void LobbyCharacterUpgradeLevel::ShowTimeLineEndEffectDetail() {
    constexpr int32_t AutoEffect = 90065, AutoGlow = 90067;
    bool isAble = _autoLevelUpType == AutoLevelUpType::Able;
    // The two effects are made together, so testing one is enough. In the loop below they exist
    // whenever the button is able; otherwise they may still be null.
    if (isAble && !_autoEffect) {
        _autoEffect = CommonEffect::Make(autoLevelUpButton->GetObject(), AutoEffect);
        _autoGlow = CommonEffect::Make(autoLevelUpButton->GetObject(), AutoGlow);
        _autoGlow->SetQueueBeside(*autoLevelUpButton->GetComponent<Widget>(), -1);
    }
    for (const Ref<CommonEffect>& effect : {_autoEffect, _autoGlow}) {
        if (isAble && !effect->IsPlaying()) effect->Play();
        if (!isAble && effect) effect->Hide();
    }
}

// ---- by hand ----

void LobbyCharacterUpgradeLevel::ShowUse(int32_t classId, int32_t count) {
    // Widened before the multiplication, so that a large count cannot overflow 32 bits. The aim
    // stops at the cap: if that lies at 10,000 exp, a unit at 9,800 that drinks 300 fills the
    // gauge to 10,000, not 10,100.
    int64_t exp = _manager->Select().TotalExp() + int64_t{PotionPlans::GetPotionPower(classId)} * count;
    int64_t most = ExpTable().LevelToTotalExp(CapLevel());
    for (LobbyCharacterUpgradeLevelObj& potion : potionObjs) {
        if (potion.ClassId() == classId) potion.PlayUseEffect();
    }
    StartRoutine(CoShowUse(static_cast<int32_t>(std::min(exp, most))));
}

Routine LobbyCharacterUpgradeLevel::CoShowUse(int32_t exp) {
    constexpr float Way = 0.57f;
    // Copied before the wait, to tell afterwards whether the tab still shows what it showed at the
    // start.
    int showing = _showing;
    _flying++;
    co_await Seconds(Way);
    if (showing != _showing) co_return;
    _flying--;
    TweenExp(exp);
}

void LobbyCharacterUpgradeLevel::UseExpPotion(int32_t classId, int32_t count) {
    Grower before = _manager->Select();
    // Keeps the state before the first use of a series, so that EndUse can tell the whole gain in
    // strength at once.
    if (!_beforeUse) _beforeUse = before;
    _waiting++;
    auto used = [this, before, showing = _showing] {
        // ShowDetail has already set _waiting to 0 for a new showing, and the stat rise would
        // belong to somebody else.
        if (showing != _showing) return;
        _waiting--;
        ResetPotions();
        _manager->ShowStatUp(before);
        EndUse();
    };
    Ask(this, OrderOf(before, classId, count), used, &LobbyCharacterUpgradeLevel::Refused);
}

void LobbyCharacterUpgradeLevel::EndUse() {
    // Called when an answer arrives and when a tween ends; whichever comes last gets through.
    // After two quick uses _waiting goes 2, 1, 0, and the first answer changes nothing here.
    if (!_beforeUse || _waiting > 0 || _flying > 0 || _expTween.IsActive() || IsPotionHeld()) return;
    // Taken out and emptied in one step, which ends the series: the next use begins a new one.
    int32_t before = std::exchange(_beforeUse, {}).Overall();
    RefreshDetail();
    _manager->ShowExp(_manager->Select().TotalExp(), before);
}

// What was used before stays; the screen shows them as the server has them.
void LobbyCharacterUpgradeLevel::Refused(ResultCode code) {
    // Drops the rest of the plan, so no further order follows. ShowDetail below then begins a new
    // showing, which also silences answers and flights still under way.
    _auto.reset();
    ShowRefusal(code);
    _manager->Refresh(true);
    ShowDetail();
}

// ---- by a plan ----

void LobbyCharacterUpgradeLevel::ClickAutoLevelUpBtn() {
    // A second plan cannot start while one is being sent or its result is on show.
    if (_auto || _coShowAutoResult.IsRunning()) return;
    switch (_autoLevelUpType) {
        case AutoLevelUpType::LackPotion: return FrontUiManager::ShowToast(LanguageKey::LackExpToLevelUp);
        case AutoLevelUpType::NeedPlayerLevelUp:
            return FrontUiManager::ShowToast(LanguageKey::ExpPotionNeedPlayerLevelUp);
        case AutoLevelUpType::MaxLevel: return FrontUiManager::ShowToast(LanguageKey::LevelUpMax);
        case AutoLevelUpType::Able: break;
    }
    RefreshDetail();
    PopupManager::Show<PopupAutoLevelUpConfirm>(
        {.who = _manager->Select(),
         .maxTotalExp = ExpTable().LevelToTotalExp(CapLevel()),
         .ok = Bound(this, &LobbyCharacterUpgradeLevel::AutoLevelUp)});
}

void LobbyCharacterUpgradeLevel::AutoLevelUp(PotionPlans::PotionCounts plan) {
    constexpr int32_t ClickEffect = 90172;
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultExpUp);
    CommonEffect::PlayAt(_autoClick, autoLevelUpButton->GetObject(), ClickEffect);
    // The index starts one past the end, because AutoLevelUpStepCheck counts down before it looks.
    _auto = Use{_manager->Select(), plan, static_cast<int>(plan.size())};
    AutoLevelUpStepCheck();
}

// One request for each kind of drink, the largest first, each after the answer to the one before.
void LobbyCharacterUpgradeLevel::AutoLevelUpStepCheck() {
    if (!_auto) return;
    // The index survives between answers. For three kinds with counts 3, 0 and 2 it orders 2 of
    // the last kind, skips the middle one at the next answer, orders 3 of the first, and at the
    // answer to that drops below 0 and goes on to the result.
    while (--_auto->Index >= 0) {
        size_t index = static_cast<size_t>(_auto->Index);
        if (_auto->Plan[index] < 1) continue;
        return Ask(this,
                   OrderOf(_auto->Before, StatLimits::Unit::ExpPotionClassIds[index], _auto->Plan[index]),
                   &LobbyCharacterUpgradeLevel::AutoLevelUpStepCheck, &LobbyCharacterUpgradeLevel::Refused);
    }
    // Emptied before anything else, since RefreshWhenIdle does nothing while a plan is held.
    Use use = *std::exchange(_auto, std::nullopt);
    // Somebody else may have been selected while the orders ran; the effects of this plan would
    // then be shown on the wrong character.
    if (_manager->Select().Record().Id() != use.Before.Record().Id()) return RefreshWhenIdle();
    for (int i = 0; i < potionObjs.Count(); i++) {
        if (use.Plan[static_cast<size_t>(i)] < 1) continue;
        potionObjs[i].PlayUseEffect();
        potionObjs[i].ShowScaleAni();
    }
    StartRoutine(_coShowAutoResult, CoShowAutoResult(use.Before));
}

// Takes before by value, because the routine outlives the call that started it. Without a gain in
// level it goes straight to the refresh, with neither wait nor effect.
Routine LobbyCharacterUpgradeLevel::CoShowAutoResult(Grower before) {
    if (before.Record().Level() < _manager->Select().Record().Level()) {
        co_await Seconds(0.75f);
        PlayLevelUpEffect();
        _manager->ShowStatUp(before);
    }
    _manager->Refresh(true);
    RefreshDetail();
}

// ---- back to level 1 ----

void LobbyCharacterUpgradeLevel::ClickLevelResetBtn() {
    std::shared_ptr<const UnitInstance> unit = _manager->Select().Unit;
    // Level 1 has nothing to give back. The button is merely grey then, so the click still arrives
    // and is answered with a toast.
    if (unit->Level() < 2) return FrontUiManager::ShowToast(LanguageKey::LackLevel);
    int32_t ticket = ContentRules::GetResetTicketId(StackItemInfo::StackItemType::LevelResetTicket);
    PopupManager::Show<PopupLevelReset>({.unit = unit,
                                         .ticketId = ticket,
                                         .ok = Bound(this, &LobbyCharacterUpgradeLevel::RequestLevelReset)});
}

void LobbyCharacterUpgradeLevel::RequestLevelReset() {
    RequestUnitReset order;
    // Asks the manager anew when the popup is confirmed instead of keeping the unit from the
    // click.
    order.UnitId = _manager->Select().Record().Id();
    order.ResetTicketClassId = ContentRules::GetResetTicketId(StackItemInfo::StackItemType::LevelResetTicket);
    Ask(this, order, &LobbyCharacterUpgradeLevel::ResultLevelReset);
}

void LobbyCharacterUpgradeLevel::ResultLevelReset(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    _manager->Refresh(false);
    // Opens the tab afresh, so the gauge jumps to the new level without a tween and leftovers of
    // earlier uses are cleared.
    ShowDetail();
}

}  // namespace vyr

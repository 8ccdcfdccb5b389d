/*
 * Turns a held button into a number of drinks. ResetCount works out how many may be used, a press
 * starts a routine that raises the count one by one and reports each step to the update action,
 * and a release stops it and hands the last count to the release action. Nothing is spent here:
 * only the label goes down, until ResetCount reads the stock again. Init has to come first, since
 * the other steps need its class id and actions.
 */
#include "lobby/character/detail/LobbyCharacterUpgradeLevelObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/PotionPlans.h"
#include "client/rules/StatLimits.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StackItemInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyCharacterUpgradeLevelObj)

namespace vyr {

void LobbyCharacterUpgradeLevelObj::OnWake() {
    _touches->SetPassesDrag(false);
    _touches->Pressed.Add([this](TouchBox&, bool isPressed) { isPressed ? PressSelf() : ReleaseSelf(); });
}

void LobbyCharacterUpgradeLevelObj::Init(int32_t classId, Action updateAction, Action releaseAction) {
    _classId = classId;
    _updateAction = std::move(updateAction);
    _releaseAction = std::move(releaseAction);
    _icon = MakeIcon<CommonItemIcon>(iconObj, 5, 0.46f, nullptr, true);
    _icon->SetTouchable(false);
    _icon->Set(GoodType::StackItem, classId, 0, 1);
    _icon->countLabel->Off();
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::StackItemName, classId));
}

void LobbyCharacterUpgradeLevelObj::ResetCount(int32_t totalExp, const ExpTableInfo& table, int32_t capLevel,
                                               int32_t highestLevel) {
    // Ends a hold that still counts towards the old limit. With the count set back to 0 below, a
    // later release then reports nothing.
    _coPlusCount.Stop();
    _power = PotionPlans::GetPotionPower(_classId);
    int32_t basePower = InfoManager::StackItemInfos().At(_classId)->Power;
    powerLabel->SetText(_power == basePower ? FormatText("+{0:n0}", basePower)
                                            : FormatText("+{0:n0} (+{1:n0})", basePower, _power - basePower));
    _currentCount = MyPlayer()->GetStackItemCount(_classId);
    _currentLevel = table.GetLevel(totalExp);
    _capLevel = capLevel;
    _highestLevel = highestLevel;
    _maxCount = 0;
    if (_currentLevel < capLevel && _power > 0) {
        // Rounded up, so the last drink may overshoot the cap: 250 missing at a power of 100 gives
        // (250 + 99) / 100 = 3. With only 2 in stock it stays at 2.
        int32_t missing = table.LevelToTotalExp(capLevel) - totalExp;
        _maxCount = std::min(_currentCount, (missing + _power - 1) / _power);
    }
    _widget->SetGrey(_maxCount == 0);
    RefreshUseCount(0);
}

void LobbyCharacterUpgradeLevelObj::RefreshUseCount(int32_t count) {
    _useCount = count;
    countLabel->SetText(FormatText("{0:n0}", _currentCount - count));
}

// ---- holding it ----

void LobbyCharacterUpgradeLevelObj::PressSelf() {
    if (_currentCount == 0) return FrontUiManager::ShowToast(LanguageKey::NoExpPotion);
    // At or above the cap there are two answers: at level 30 with a cap of 30 and a highest of 60
    // the team has to grow first, at 60 nothing more is possible.
    if (_currentLevel >= _capLevel)
        return FrontUiManager::ShowToast(_currentLevel >= _highestLevel
                                             ? LanguageKey::LevelUpMax
                                             : LanguageKey::ExpPotionNeedPlayerLevelUp);
    StartRoutine(_coPlusCount, CoPlusCount());
}

Routine LobbyCharacterUpgradeLevelObj::CoPlusCount() {
    constexpr float Fastest = 0.25f;
    float interval = 1;
    // The waits are 1, 0.5 and then 0.25 seconds, so the fifth drink is counted 2 seconds after
    // the first.
    for (int32_t count = 1; count <= _maxCount; count++) {
        RefreshUseCount(count);
        ShowScaleAni();
        _updateAction(_classId, count);
        co_await Seconds(interval);
        interval = std::max(interval / 2, Fastest);
    }
}

void LobbyCharacterUpgradeLevelObj::ReleaseSelf() {
    _coPlusCount.Stop();
    // The count is cleared before the action runs, so IsHeld is already false inside it. A touch
    // that never counted, or a second release, reports nothing.
    if (int32_t count = std::exchange(_useCount, 0)) _releaseAction(_classId, count);
}

void LobbyCharacterUpgradeLevelObj::ShowScaleAni() {
    // A tween cut off midway would leave the icon stretched, and the next one would start from
    // there.
    Tween::CancelAll(iconObj);
    iconObj->SetLocalScale({1, 1, 1});
    TweenScale(iconObj, {0.6f, 1.25f, 1}, 0.1f).ThereAndBack(1);
}

void LobbyCharacterUpgradeLevelObj::PlayUseEffect() {
    constexpr int32_t FirstEffect = 90021;
    // An effect that has finished is used again. A new one is made only when all are still
    // playing, so the list grows no longer than the most that overlapped.
    auto free = std::ranges::find_if(_effects, [](const auto& effect) { return !effect->IsPlaying(); });
    if (free == _effects.end()) {
        // The place in the list of drinks picks the effect: the first is 90021, the second 90022.
        auto kind = std::ranges::find(StatLimits::Unit::ExpPotionClassIds, _classId) -
                    StatLimits::Unit::ExpPotionClassIds.begin();
        _effects.push_back(CommonEffect::Make(iconObj, FirstEffect + static_cast<int32_t>(kind)));
        free = _effects.end() - 1;
    }
    (*free)->Play();
}

}  // namespace vyr

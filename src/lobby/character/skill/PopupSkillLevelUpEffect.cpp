/*
 * Plays a timed show for a raised skill: first the card as it was, at the place where the player
 * saw it, then the new card and its level, then a hint to touch. One coroutine runs the show and
 * another takes the card back, both working on the same card objects and on one table of effects.
 * A touch stops whichever of them runs and jumps to its end. FinalCloseStart decides whether there
 * is a card to take back, and CloseDetail tells the caller that it is over.
 */
#include "lobby/character/skill/PopupSkillLevelUpEffect.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SkillRules.h"
#include "core/client/QzInputManager.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::PopupSkillLevelUpEffect)

namespace vyr {

namespace {

// Rows of the table of effects.
constexpr int32_t StartEffect = 90068, IdleEffect = 90069, TouchEffect = 90070, FinishEffect = 90071,
                  FinishSmokeEffect = 90072, NumberSmokeEffect = 90073, NumberGlowEffect = 90074,
                  WipeEffect = 90075;
// The old card has the smaller size, and the new one shrinks to it at the end, so the swap back to
// originObj shows no jump.
constexpr float CardScale = 1.5f, CardScaleBefore = 0.9f;

}  // namespace

void PopupSkillLevelUpEffect::InitDetail() {
    _originSkillIcon = MakeIcon<CommonSkillIcon>(originObj, 20, CardScaleBefore, nullptr, false);
    _updateSkillIcon = MakeIcon<CommonSkillIcon>(updateObj, 20, 1.0f, nullptr, false);
    textSprite->SetName("tex_skill_level_up_" + EnumName(LanguageManager::Code()));
}

void PopupSkillLevelUpEffect::SetDetail(const Values& values) { _values = values; }

void PopupSkillLevelUpEffect::ShowDetail() {
    // ShowUpdated and CoPlay turn these on in their turn. As long as updateObj is off, closing
    // takes the short way.
    for (Object* part : {raysSprite->GetObject(), textSprite->GetObject(), updateObj.Get(),
                         levelSprite->GetObject(), touchObj.Get()})
        part->Off();
    if (!_values.before) return;
    originObj->On();
    originObj->SetPosition(_values.place);
    _originSkillIcon->Set(_values.before, _values.skill);
    _originSkillIcon->SetShowExpProgressBar(false);
    StartRoutine(_coPlay, CoPlay());
}

// ---- the show ----

Routine PopupSkillLevelUpEffect::CoPlay() {
    ScreenLock lock;
    Play(StartEffect, originObj);
    PlayVoice();
    // The waits up to the touch hint add up to 5.3 seconds; the new card appears after 2.7.
    co_await Seconds(2.2f);
    originObj->Off();
    co_await Seconds(0.5f);
    ShowUpdated();
    co_await Seconds(1);
    levelSprite->On();
    // The number starts at double size and drops to normal in 0.1 seconds; the wait of the same
    // length lets glow and smoke start when it lands.
    levelSprite->GetObject()->SetLocalScale({2, 2, 1});
    co_await Seconds(0.5f);
    TweenScale(levelSprite->GetObject(), {1, 1, 1}, 0.1f);
    co_await Seconds(0.1f);
    Play(NumberGlowEffect, levelSprite->GetObject());
    Play(NumberSmokeEffect, levelSprite->GetObject());
    co_await Seconds(1);
    ShowTouchHint();
}

// Not every skill has a staging, or a voice in it.
void PopupSkillLevelUpEffect::PlayVoice() const {
    const auto* direction =
        InfoManager::SkillDirectionInfos().Find(SkillRules::GetSkillDirectionId(_values.skill));
    if (!direction) return;
    // The return ends the search, so the first voice is the one that plays.
    for (const auto& data : direction->ShowDatas) {
        if (data->Type() == SkillDirectionInfo::ShowType::Voice)
            return SoundManager::PlayVoice(static_cast<const ShowDataVoice&>(*data).FileName);
    }
}

void PopupSkillLevelUpEffect::ShowUpdated() {
    // _values.before still has the old level, so the unit is fetched again by its id.
    auto unit = MyPlayer()->GetUnit(_values.before->Id());
    _updateSkillIcon->Set(unit, _values.skill);
    _updateSkillIcon->SetShowExpProgressBar(false);
    // levelLabel shows the level in large, so the small number on the card would repeat it.
    _updateSkillIcon->levelNumObj->Off();
    levelLabel->SetText(FormatText("Lv.{0}", unit->GetSkillLevel(_values.skill->SkillClassId)));
    updateObj->On();
    // CoHide moves and scales this object, so both are set anew for each show.
    updateObj->SetLocalPosition({0, 0, 0});
    updateObj->SetLocalScale({CardScale, CardScale, 1});
    raysSprite->On();
    textSprite->On();
    Play(IdleEffect, raysSprite->GetObject());
    Play(WipeEffect, updateObj);
}

void PopupSkillLevelUpEffect::ShowTouchHint() {
    touchObj->On();
    Play(TouchEffect, touchObj);
}

// A touch leads to the end of what is shown.
void PopupSkillLevelUpEffect::OnStep() {
    if (QzInputManager::GetTouchId() < 0) return;
    if (_coPlay.IsRunning()) {
        // The show has to stop before its last state is set, or it would go on changing the same
        // parts.
        _coPlay.Stop();
        HideEffects();
        originObj->Off();
        ShowUpdated();
        levelSprite->On();
        levelSprite->GetObject()->SetLocalScale({1, 1, 1});
        ShowTouchHint();
    } else if (_coHide.IsRunning()) {
        _coHide.Stop();
        FinalClose();
    }
}

// ---- its end ----

void PopupSkillLevelUpEffect::FinalCloseStart() {
    // Without this the show could turn parts on again while the card is on its way back.
    _coPlay.Stop();
    if (!updateObj->IsActive()) return FinalClose();
    StartRoutine(_coHide, CoHide());
}

Routine PopupSkillLevelUpEffect::CoHide() {
    ScreenLock lock;
    HideEffects();
    for (Object* part :
         {raysSprite->GetObject(), textSprite->GetObject(), levelSprite->GetObject(), touchObj.Get()})
        part->Off();
    // originObj takes the place first, because its local position is then the goal of the flight.
    originObj->SetPosition(_values.place);
    TweenPosition(updateObj, originObj->LocalPosition(), 0.25f);
    TweenScale(updateObj, {2, 2, 1}, 0.25f);
    // The flight takes 0.25 seconds, which leaves the card 0.1 at double size before it shrinks.
    co_await Seconds(0.35f);
    TweenScale(updateObj, {CardScaleBefore, CardScaleBefore, 1}, 0.1f);
    co_await Seconds(0.1f);
    updateObj->Off();
    // Until here this icon shows the old level; it is filled anew before it replaces updateObj.
    _originSkillIcon->Set(MyPlayer()->GetUnit(_values.before->Id()), _values.skill);
    _originSkillIcon->SetShowExpProgressBar(false);
    originObj->On();
    Play(FinishEffect, originObj);
    Play(FinishSmokeEffect, originObj);
    SoundManager::PlaySfxSound(ExceptionSfxType::SkillLevelUpFinish);
    co_await Seconds(1);
    FinalClose();
}

void PopupSkillLevelUpEffect::CloseDetail() {
    HideEffects();
    // Emptied before the call, so the callback runs once, and new values it may set here are not
    // wiped afterwards.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

void PopupSkillLevelUpEffect::Play(int32_t effectId, Object* place) {
    // One effect is kept for each row and used again the next time.
    Ref<CommonEffect>& effect = _effects.GetOrAdd(effectId);
    CommonEffect::PlayAt(effect, place, effectId);
}

void PopupSkillLevelUpEffect::HideEffects() {
    for (const auto& [id, effect] : _effects) effect->Hide();
}

}  // namespace vyr

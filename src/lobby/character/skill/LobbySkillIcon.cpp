/*
 * Shows one skill of a unit and works out what can be done with it now. Set first finds the form
 * that the unit has reached, then derives the learnable skill, the grey look and the marks from
 * that form, so its steps build on each other. Init has to run before Set and SetEmpty, as both
 * use the icon it makes. Effects are made on first use and kept for replay.
 */
#include "lobby/character/skill/LobbySkillIcon.h"

#include "client/rules/SkillRules.h"
#include "core/client/QzEffectClip.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::LobbySkillIcon)

namespace vyr {

constexpr int32_t OpenAbleEffect = 90153, OpenEffect = 90152, SkillUpEffect = 90071;

void LobbySkillIcon::Init(float scale, std::function<void(LobbySkillIcon&)> clicked,
                          std::function<void()> pressed) {
    GetObject()->SetLocalScale({scale, scale, 1});
    // The click passes on this component instead of the skill data, so that the receiver can frame
    // it and play effects on it.
    _icon = MakeIcon<CommonSkillIcon>(
        iconObj, 10, 1.0f, [this, clicked = std::move(clicked)](const SkillData*) { clicked(*this); }, true,
        true);
    _icon->SetPressAction(std::move(pressed), nullptr);
}

static bool IsTimeFor(const UnitInstance& unit, const UnitSkillInfo::SkillData& skill) {
    return unit.Rank() >= skill.NeedRank && unit.Level() >= skill.NeedLevel;
}

// Level 0 means not learned, and then the skill itself is the candidate: with NeedRank 3 and
// NeedLevel 20, a unit of rank 3 gets null at level 19 and the skill at level 20. A learned skill
// gives its next form once SkillRules calls that open.
static const UnitSkillInfo::SkillData* FindLearnable(const UnitInstance& unit,
                                                     const UnitSkillInfo::SkillData& skill) {
    if (unit.GetSkillLevel(skill.SkillClassId) == 0) return IsTimeFor(unit, skill) ? &skill : nullptr;
    if (!SkillRules::IsNextSkillOpen(unit, skill)) return nullptr;
    return InfoManager::UnitSkillInfo().GetSkill(unit.ClassId(), skill.NextSkillClassId);
}

void LobbySkillIcon::Set(const std::shared_ptr<const UnitInstance>& unit, const SkillData* skill) {
    if (!skill) return SetEmpty();
    const SkillData* reached = SkillRules::GetCurrentSkill(*unit, skill->OriginSkillClassId);
    _unitSkill = reached ? reached : skill;
    _learnable = FindLearnable(*unit, *_unitSkill);
    bool isLearned = unit->GetSkillLevel(_unitSkill->SkillClassId) > 0;
    _icon->Set(unit, _unitSkill);
    _icon->SetGrey(!isLearned);
    ShowOpenAble(isLearned);
    RefreshNewIcon(*unit);
}

void LobbySkillIcon::SetEmpty() {
    _unitSkill = _learnable = nullptr;
    _icon->SetGrey(false);
    _icon->SetEmpty();
    ShowOpenAble(false);
    newIcon->Off();
    bangIcon->Off();
    if (_levelUpEffect) _levelUpEffect->Hide();
}

void LobbySkillIcon::SetSelect(bool isSelected) { selectSprite->SetActive(isSelected); }

void LobbySkillIcon::ShowOpenAble(bool isLearned) {
    openAbleSprite->SetActive(_learnable != nullptr);
    if (!_learnable) {
        if (_openAbleEffect) _openAbleEffect->Hide();
        return;
    }
    openAbleLabel1->SetText(
        LanguageManager::GetText(isLearned ? LanguageKey::NextSkillOpen : LanguageKey::Learn));
    openAbleLabel2->SetText("TOUCH!!");
    // Set is repeated on each refresh of the row; an effect that is still playing is left alone,
    // so it does not start over.
    if (!_openAbleEffect || !_openAbleEffect->IsPlaying())
        Play(_openAbleEffect, OpenAbleEffect, openAbleSprite->GetObject());
}

void LobbySkillIcon::RefreshNewIcon(const UnitInstance& unit) {
    auto canRise = [&](bool useMasterPiece) {
        return SkillRules::IsCanSkillLevelUp(unit, _unitSkill->SkillClassId, _unitSkill->OriginSkillClassId,
                                             useMasterPiece);
    };
    // The two marks exclude each other: newIcon when the level can rise without master pieces,
    // bangIcon when it takes them. Below the needed rank or level both stay off.
    bool isTime = IsTimeFor(unit, *_unitSkill), isNew = isTime && canRise(false);
    newIcon->SetActive(isNew);
    bangIcon->SetActive(isTime && !isNew && canRise(true));
}

// ---- effects: at the edge of the list they are cut off, too ----

CommonEffect& LobbySkillIcon::Play(Ref<CommonEffect>& effect, int32_t effectId, Object* place) {
    bool isNew = !effect;
    // The reference is to the member itself, so what is made here is there for the next call, and
    // the clip is added just once.
    if (isNew) effect = CommonEffect::Make(place, effectId);
    effect->Play();
    if (isNew) effect->GetObject()->AddComponent<QzEffectClip>();
    return *effect;
}

void LobbySkillIcon::PlayOpenEffect() { StartRoutine(CoPlayOpen()); }

Routine LobbySkillIcon::CoPlayOpen() {
    // A local of the coroutine lives across the wait, so the lock holds for the whole second and
    // goes when the routine ends.
    ScreenLock lock;
    CommonEffect& effect = Play(_openEffect, OpenEffect, iconObj);
    effect.SetQueueBeside(*openAbleSprite);
    co_await Seconds(1);
    _openEffect->Hide();
}

void LobbySkillIcon::PlayLevelUpFinishEffect() { Play(_levelUpEffect, SkillUpEffect, iconObj); }

}  // namespace vyr

/*
 * Shows one special and tells a touch from a hold. Init must come first, as it makes the inner
 * icon that the other methods use and leaves this one hidden. Set copies the values and redraws
 * everything from them, while SlideIn and SlideOut decide whether the icon is there. A press
 * starts CoHold; letting go early stops it and leaves a click, while 0.7 seconds lead to the held
 * action instead.
 */
#include "match/hud/BattleAssistSkillIcon.h"

#include "data/load/InfoManager.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "ui/ResourceManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::BattleAssistSkillIcon)

namespace vyr {

namespace {

constexpr int usedEffect = 90151;
constexpr float outside = 330, slideSeconds = 0.1f, heldScale = 1.15f;

int32_t GetOnEffect(int32_t rarity) { return rarity == 2 ? 90190 : rarity == 4 ? 90191 : 90150; }

}  // namespace

void BattleAssistSkillIcon::Init(std::function<void(BattleAssistSkillIcon&)> clicked,
                                 std::function<void(BattleAssistSkillIcon&)> held) {
    constexpr int iconDepth = 20;
    _clicked = std::move(clicked);
    _held = std::move(held);
    _icon = MakeIcon<CommonSkillIcon>(
        iconObj, iconDepth, 0.55f,
        [this](const UnitSkillInfo::SkillData*) {
            // A click that follows a long hold is ignored, so showing the detail does not arm the
            // special as well.
            if (!_wasHeld) _clicked(*this);
        },
        false, false);
    _icon->SetPressAction(
        [this] {
            // Cleared at the start of a press, so one hold does not swallow later clicks.
            _wasHeld = false;
            StartRoutine(_coHold, CoHold());
        },
        [this] { Release(); });
    _icon->SetShowExpProgressBar(false);
    Off();
}

Object* BattleAssistSkillIcon::Card() const { return _icon->GetObject(); }

// Grows the icon at once as an answer to the finger. It runs in real time, so it does not depend
// on the speed of the match.
Routine BattleAssistSkillIcon::CoHold() {
    TweenScale(GetObject(), {heldScale, heldScale, 1}, slideSeconds).RealTime();
    co_await RealSeconds(0.7f);
    _wasHeld = true;
    _held(*this);
    // Stands last because it stops this very routine, besides shrinking the icon back.
    Release();
}

void BattleAssistSkillIcon::Release() {
    TweenScale(GetObject(), {1, 1, 1}, slideSeconds).RealTime();
    _coHold.Stop();
}

void BattleAssistSkillIcon::Set(const Values& values) {
    // Compared before the values are overwritten, as the answer decides below whether the glow can
    // be kept.
    bool isOther = values.SkillClassId != _values.SkillClassId;
    _values = values;
    // The unit must still exist here; an empty one is not checked for.
    const BattleUnit& unit = *values.Unit;
    _icon->Shirt = unit.Shirt;
    _icon->Set(unit.ClassId(), values.SkillClassId, unit.GetSkillLevel(values.SkillClassId));
    // Too small for its other details.
    for (Component* part :
         std::initializer_list<Component*>{_icon->nameLabel, _icon->nameBgSprite, _icon->typeSprite,
                                           _icon->powerLabel, _icon->attributeBackSprite})
        part->Off();
    _icon->levelNumObj->Off();
    nameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::SkillName, values.SkillClassId));
    ShowGain();
    // An armed special stays bright even when it is not usable.
    bool isBright = values.IsUsable || values.IsUseReady;
    _icon->SetGrey(!isBright);
    progressBar->SetValue(values.Progress);
    progressBar->SetTint(values.Progress >= 1 ? LookTint::Sky : LookTint::Sun);
    // Played as a card meanwhile it stays armed, and has to be charged again.
    readySprite->SetActive(values.IsUseReady && values.Progress >= 1);
    // The glow depends on the skill's rarity, so another skill needs another glow. With the same
    // skill it is played or hidden again instead of being made anew.
    if (_onEffect && isOther) _onEffect->GetObject()->Destroy();
    if (isBright && !values.IsUseReady) {
        if (!_onEffect || isOther)
            _onEffect = CommonEffect::MakeInRealTime(
                GetObject(), GetOnEffect(static_cast<int32_t>(_icon->Info ? _icon->Info->Rarity : 0)));
        _onEffect->Play();
    } else if (_onEffect && !isOther) {
        _onEffect->Hide();
    }
}

// Of a boost: its sign, and how much.
void BattleAssistSkillIcon::ShowGain() {
    // The first boost among the effects is the one shown. This reads the inner icon's Info, so it
    // must run after that icon has been set; without a boost both picture and label are hidden.
    const SkillInfo::SpecialAddBuff* boost = nullptr;
    if (const auto* special = _icon->Info ? _icon->Info->GetData<SkillInfo::DataSpecial>() : nullptr) {
        for (const auto& effect : special->Datas) {
            if (effect && !boost) boost = effect->To<SkillInfo::SpecialAddBuff>();
        }
    }
    const BuffInfo* buff = boost ? InfoManager::BuffInfos().Find(boost->BuffClassId) : nullptr;
    gainPicture->SetActive(buff);
    gainLabel->SetActive(buff);
    if (!buff) return;
    ResourceManager::SetBuffIconTexture(*gainPicture, buff->IconId);
    float level = boost->BuffLevel.GetValue(_values.Unit->GetSkillLevel(_values.SkillClassId));
    std::vector<float> powers;
    for (const BuffInfo::EffectData& data : buff->EffectDatas)
        powers.push_back(data.Power.BaseValue + (level - 1) * data.Power.LevelFactor);
    gainLabel->SetText(LanguageManager::GetTypeTextWithLevel(LanguageManager::LanguageType::BuffDetailText,
                                                             buff->ClassId, powers));
}

void BattleAssistSkillIcon::ShowReady() {
    // Changes the icon's own copy, so the next Set replaces it with what the container knows.
    _values.IsUseReady = true;
    readySprite->On();
    if (_onEffect) _onEffect->Hide();
}

void BattleAssistSkillIcon::PlayUse() { CommonEffect::PlayAtInRealTime(_useEffect, GetObject(), usedEffect); }

void BattleAssistSkillIcon::SlideIn() {
    // Repeated calls do nothing, so a refresh does not start the slide again.
    if (std::exchange(_isShown, true)) return;
    On();
    // A slide out may still be under way, and it ends by switching the icon off.
    Tween::CancelAll(GetObject());
    GetObject()->SetLocalPosition({outside, GetObject()->LocalPosition().y, 0});
    TweenX(GetObject(), 0, slideSeconds).RealTime();
}

void BattleAssistSkillIcon::SlideOut() {
    if (!std::exchange(_isShown, false)) return;
    Tween::CancelAll(GetObject());
    // The object stays active until it has left, and is switched off at the end of the slide.
    TweenX(GetObject(), outside, slideSeconds).RealTime().Then([this] { Off(); });
}

}  // namespace vyr

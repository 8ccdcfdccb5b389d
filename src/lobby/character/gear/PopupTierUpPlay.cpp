#include "lobby/character/gear/PopupTierUpPlay.h"

#include <utility>

#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/character/gear/TierStars.h"
#include "lobby/gacha/film/GachaBackdrop.h"
#include "story/tutorial/TutoButton.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupTierUpPlay)
COMPONENT(vyr::PopupTierUpPlayStatObj)

namespace vyr {

static constexpr int32_t TierUpEffects[] = {90228, 90054, 90055};  // the light behind him is the backdrop's

void PopupTierUpPlay::InitDetail() {
    TutoButton::InitTutoButton(okButton->GetObject(), TutoButton::Type::PopupTierUpPlayConfirm);
    for (int32_t effectId : TierUpEffects) _effects.push_back(CommonEffect::Make(tierUpEffectObj, effectId));
    unitAnimator->Init(nullptr);
    _unitPlace = unitAnimator->GetObject()->LocalPosition();
}

// Overall strength, and each stat that has risen.
void PopupTierUpPlay::SetDetail(const Values& values) {
    _values = values;
    struct Gain {
        std::string Icon, Name;
        int32_t Count = 0;
    };
    std::vector<Gain> gains = {{"stat_icon_overall", LanguageManager::GetText(LanguageKey::Overall),
                                values.after->GetOverall() - values.before->GetOverall()}};
    for (StatType type : UnitInfo::StatTypes) {
        int32_t gain =
            UnitStats::GetUnitStat(*values.after, type) - UnitStats::GetUnitStat(*values.before, type);
        if (gain > 0) gains.push_back({"stat_icon_" + EnumName(type), GameTexts::GetStatName(type), gain});
    }
    _rows.Show(*statPattern, static_cast<int>(gains.size()), [&](int i, PopupTierUpPlayStatObj& row) {
        const Gain& gain = gains[static_cast<size_t>(i)];
        row.Set(gain.Icon, gain.Name, gain.Count);
    });
    for (const Ref<CommonEffect>& effect : _effects) effect->Hide();
    unitAnimator->Clear();
    tierStars->Show(values.after->Tier(), 1.5f);
    backdrop->Set(FilmGrade::OfTier(values.after->Tier()), _unitPlace, 1);
    Tween::CancelAll(okButton->GetObject());
    okButton->GetComponent<Widget>()->SetAlpha(0);
}

void PopupTierUpPlay::ShowDetail() {
    SoundManager::PlaySfxSound(ExceptionSfxType::TierUp);
    StartRoutine(CoPlay());
}

Routine PopupTierUpPlay::CoPlay() {
    constexpr float Run = 0.5f, RowTime = 0.5f, Fade = 0.5f;
    ScreenLock lock;
    co_await NextFrame();
    for (const Ref<CommonEffect>& effect : _effects) effect->Play();
    co_await Seconds(1.55f);

    const UnitInstance& unit = *_values.after;
    Object* figure = unitAnimator->GetObject();
    unitAnimator->SetUnit(unit.ClassId(), TeamColors::MySchool(), unit.GetModelId());
    unitAnimator->isRandomAni = false;
    unitAnimator->UnitAnimator()->PlayAni(UnitAniType::Run);
    figure->SetLocalPosition(_unitPlace + glm::vec3(700, 0, 0));
    figure->SetLocalScale({0.5f, 0.5f, 1});
    TweenPosition(figure, _unitPlace, Run).RealTime();
    TweenScale(figure, {1, 1, 1}, Run).RealTime();
    co_await RealSeconds(Run);
    unitAnimator->UnitAnimator()->PlayAni(UnitAniType::EmoteFighting);

    for (int i = 0; i < _rows.Count(); i++) {
        _rows[i].PlayShow();
        co_await Seconds(RowTime);
    }
    TweenAlpha(okButton->GetObject(), 1, Fade);
    co_await Seconds(Fade);
}

void PopupTierUpPlay::AfterCloseDetail() {
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

// ---- a stat ----

void PopupTierUpPlayStatObj::Set(const std::string& icon, const std::string& name, int32_t gain) {
    iconSprite->SetName(icon);
    nameLabel->SetText(name);
    valueLabel->SetText(FormatText("+{0:n0}", gain));
    _widget->SetAlpha(0);
}

// The bar opens, then its inside, then the number comes.
void PopupTierUpPlayStatObj::PlayShow() {
    constexpr float Phase = 0.1f;
    Object *bar = bgSprite1->GetObject(), *inside = bgSprite2->GetObject(), *value = valueLabel->GetObject();
    _widget->SetAlpha(1);
    bar->SetLocalScale({0.14f, 1, 1});
    inside->SetLocalScale({1, 0, 1});
    valueLabel->SetAlpha(0);
    TweenScaleX(bar, 1, Phase).RealTime();
    TweenScaleY(inside, 1, Phase).Delay(Phase).RealTime();
    TweenAlpha(value, 1, Phase).Delay(2 * Phase).RealTime();
}

}  // namespace vyr

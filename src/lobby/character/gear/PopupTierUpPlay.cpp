/*
 * Plays the scene of a tier up from two states of a unit, before and after. InitDetail makes the
 * effects and notes the resting places, SetDetail works out the gains and hides what is to be
 * revealed, and ShowDetail starts CoPlay. That routine runs effects, figure, overall strength,
 * stat rows and OK button one after another. It reads _values across its waits, so they have to
 * stay in place while it runs.
 */
#include "lobby/character/gear/PopupTierUpPlay.h"

#include <utility>

#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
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
    // Noted once, before anything moves. Later showings start from these places, so shifts don't
    // add up.
    _unitPlace = unitAnimator->GetObject()->LocalPosition();
    _overallPlace = overallObj->LocalPosition();
}

void PopupTierUpPlay::SetDetail(const Values& values) {
    _values = values;
    std::vector<std::pair<StatType, int32_t>> gains;
    for (StatType type : UnitInfo::StatTypes) {
        int32_t gain =
            UnitStats::GetUnitStat(*values.after, type) - UnitStats::GetUnitStat(*values.before, type);
        // Stats that stayed the same or fell get no row.
        if (gain > 0) gains.emplace_back(type, gain);
    }
    _rows.Show(*statPattern, static_cast<int>(gains.size()), [&](int i, PopupTierUpPlayStatObj& row) {
        auto [type, gain] = gains[static_cast<size_t>(i)];
        row.Set("stat_icon_" + EnumName(type), GameTexts::GetStatName(type), gain);
    });
    constexpr float Lower = 96;  // nothing stands below it then
    // Without rows the panel sits 96 lower; with rows the shift is 0, which also undoes an earlier
    // lowering.
    overallObj->SetLocalPosition(_overallPlace - glm::vec3(0, gains.empty() ? Lower : 0, 0));
    overallObj->Off();
    for (const Ref<CommonEffect>& effect : _effects) effect->Hide();
    unitAnimator->Clear();
    tierStars->Show(values.after->Tier(), 2);
    backdrop->Set(FilmGrade::OfTier(values.after->Tier()), _unitPlace, 1);
    // A fade from an earlier showing could otherwise go on and bring the button back too soon.
    Tween::CancelAll(okButton->GetObject());
    okButton->GetComponent<Widget>()->SetAlpha(0);
}

void PopupTierUpPlay::ShowDetail() {
    SoundManager::PlaySfxSound(ExceptionSfxType::TierUp);
    StartRoutine(CoPlay());
}

Routine PopupTierUpPlay::CoPlay() {
    constexpr float Run = 0.5f, RowTime = 0.5f, Fade = 0.5f;
    // Lives in the routine's frame, so it is held over all the waits and let go only once the
    // button has faded in.
    ScreenLock lock;
    co_await NextFrame();
    for (const Ref<CommonEffect>& effect : _effects) effect->Play();
    co_await Seconds(1.55f);

    const UnitInstance& unit = *_values.after;
    Object* figure = unitAnimator->GetObject();
    unitAnimator->SetUnit(unit.ClassId(), TeamColors::MySchool(), unit.GetModelId());
    unitAnimator->isRandomAni = false;
    unitAnimator->UnitAnimator()->SetRim(UnitAnimator::Gold);
    unitAnimator->UnitAnimator()->PlayAni(UnitAniType::Run);
    figure->SetLocalPosition(_unitPlace + glm::vec3(700, 0, 0));
    figure->SetLocalScale({0.5f, 0.5f, 1});
    // The run and the wait after it both go by real time, so the cheer starts as he arrives, even
    // if game time is slowed.
    TweenPosition(figure, _unitPlace, Run).RealTime();
    TweenScale(figure, {1, 1, 1}, Run).RealTime();
    co_await RealSeconds(Run);
    unitAnimator->Cheer(0);

    // Waits for the whole strength sequence, so no row opens while the number still counts.
    co_await CoShowOverall();
    for (int i = 0; i < _rows.Count(); i++) {
        _rows[i].PlayShow();
        // Rows start half a second apart: four gains take two seconds before the button begins to
        // fade in.
        co_await Seconds(RowTime);
    }
    TweenAlpha(okButton->GetObject(), 1, Fade);
    co_await Seconds(Fade);
}

// Switches the object on and lets it grow from 0.7, a little past full size and back, as
// easeOutBack does.
static void PopUp(Object* object, float seconds) {
    object->On();
    object->SetLocalScale({0.7f, 0.7f, 1});
    TweenScale(object, {1, 1, 1}, seconds).Ease(EaseType::easeOutBack);
}

// The panel, the number that counts up to the new strength, then by how much it has risen.
Routine PopupTierUpPlay::CoShowOverall() {
    constexpr float Pop = 0.25f, Count = 0.6f;
    int32_t before = _values.before->GetOverall(), after = _values.after->GetOverall();
    auto show = [this](float strength) {
        overallLabel->SetText(FormatText("{0:n0}", static_cast<int32_t>(strength)));
    };
    // The old strength is set before the panel appears, so no text of an earlier showing is seen.
    // From 1200 to 1350 the label counts up between the two and gainLabel then says +150.
    show(float(before));
    gainLabel->Off();
    gainLabel->SetText(FormatText("+{0:n0}", after - before));
    PopUp(overallObj, Pop);
    co_await Seconds(Pop);
    TweenValue(overallLabel->GetObject(), float(before), float(after), Count, show);
    // As long as the count itself, so the gain comes only when the final number stands.
    co_await Seconds(Count);
    PopUp(gainLabel->GetObject(), Pop);
    co_await Seconds(Pop);
}

void PopupTierUpPlay::AfterCloseDetail() {
    // Emptied before the call, so closed runs once at most for each SetDetail.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

// ---- a stat ----

void PopupTierUpPlayStatObj::Set(const std::string& icon, const std::string& name, int32_t gain) {
    iconSprite->SetName(icon);
    nameLabel->SetText(name);
    valueLabel->SetText(FormatText("+{0:n0}", gain));
    // Only made invisible, not switched off, so the row is already filled when PlayShow reveals
    // it.
    _widget->SetAlpha(0);
}

// The bar opens, then its inside, then the number comes.
void PopupTierUpPlayStatObj::PlayShow() {
    constexpr float Phase = 0.1f;
    Object *bar = bgSprite1->GetObject(), *inside = bgSprite2->GetObject(), *value = valueLabel->GetObject();
    _widget->SetAlpha(1);
    // Start values for the three steps: bar narrow, inside flat, number invisible. They have to be
    // set before the tweens, which go on from the current state.
    bar->SetLocalScale({0.14f, 1, 1});
    inside->SetLocalScale({1, 0, 1});
    valueLabel->SetAlpha(0);
    TweenScaleX(bar, 1, Phase).RealTime();
    TweenScaleY(inside, 1, Phase).Delay(Phase).RealTime();
    // The delays chain the steps: bar from 0 to 0.1 s, inside to 0.2 s, number to 0.3 s. That ends
    // before CoPlay starts the next row at 0.5 s.
    TweenAlpha(value, 1, Phase).Delay(2 * Phase).RealTime();
}

}  // namespace vyr

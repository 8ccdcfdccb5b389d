/*
 * Plays the opening of a new season over about 4.2 seconds: a mark on the unit's icon, a band with
 * the season number, and the unit dropping into place. CoPlay hides the unit and remembers its
 * place; Hide puts it back and is both the normal end and the way to break off early.
 */
#include "lobby/onair/unit/LobbyOnAirNewSeasonObj.h"

#include "data/enums/UnitAniType.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetTween.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyOnAirNewSeasonObj)

namespace vyr {

constexpr int32_t NewSeasonEffect = 90257, SeasonMarkEffect = 90258, SeasonUnitEffect = 90259;

void LobbyOnAirNewSeasonObj::MakeEffects(CommonUnitAnimatorIcon& unitIcon) {
    // The three effects are made on the first call and kept, so that a replay uses them again.
    if (_newSeasonEffect) return;
    _newSeasonEffect = CommonEffect::Make(GetObject(), NewSeasonEffect);
    _newSeasonEffect->SetQueueBeside(*seasonNumLabel, -1);
    _markEffect = CommonEffect::Make(unitIcon.GetObject(), SeasonMarkEffect);
    _unitShowEffect = CommonEffect::Make(unitIcon.GetObject(), SeasonUnitEffect);
}

Routine LobbyOnAirNewSeasonObj::CoPlay(uint32_t season, Ref<CommonUnitAnimatorIcon> unitIcon) {
    // The lock lives as long as the routine, through all the waits.
    ScreenLock lock;
    On();
    _unitIcon = unitIcon;
    Object* unit = unitIcon->CommonUnitAnim->GetObject();
    // Read before anything moves the unit, because the drop ends here and Hide restores it.
    _unitPlace = unit->LocalPosition();
    unit->Off();
    seasonNumLabel->SetText(std::to_string(season));
    // The band starts with no height and the number with no size, so that both can open from
    // nothing.
    bandObj->SetLocalScale({1, 0, 1});
    numberObj->SetLocalScale({0, 0, 1});
    MakeEffects(*unitIcon);
    _markEffect->Play();
    co_await Seconds(1);

    _newSeasonEffect->Play();
    TweenScaleY(bandObj.Get(), 1, 0.25f);
    // The number starts 0.15 seconds after the band and is full at 0.55, which leaves 0.7 of the
    // 1.25 seconds to read it.
    TweenScale(numberObj.Get(), {1, 1, 1}, 0.4f).Delay(0.15f).Ease(EaseType::easeOutBack);
    co_await Seconds(1.25f);

    TweenScaleY(bandObj.Get(), 0, 0.25f);
    TweenScale(numberObj.Get(), {0, 0, 1}, 0.25f);
    co_await Seconds(0.35f);

    _unitShowEffect->Play();
    co_await Seconds(1.2f);

    constexpr float Jump = 50;
    unit->On();
    unit->SetLocalPosition(_unitPlace + glm::vec3(0, Jump, 0));
    TweenY(unit, _unitPlace.y, 0.4f)
        .Ease(EaseType::easeOutBounce)
        .Then([figure = Ref(unitIcon->CommonUnitAnim->UnitAnimator())] {
            // The figure may be gone by the time the drop ends, hence the test.
            if (figure) figure->PlayAni(UnitAniType::EmoteFighting);
        });
    co_await Seconds(0.4f);
    Hide();
}

void LobbyOnAirNewSeasonObj::Hide() {
    for (const Ref<CommonEffect>& effect : {_newSeasonEffect, _markEffect, _unitShowEffect}) {
        if (effect) effect->Hide();
    }
    if (_unitIcon) {  // in the middle of it
        Object* unit = _unitIcon->CommonUnitAnim->GetObject();
        // The drop must be cancelled before the place is restored, or it would go on moving the
        // unit afterwards.
        Tween::CancelAll(unit);
        unit->SetLocalPosition(_unitPlace);
        unit->On();
        // Cleared so that a further Hide leaves the unit alone.
        _unitIcon = nullptr;
    }
    Off();
}

}  // namespace vyr

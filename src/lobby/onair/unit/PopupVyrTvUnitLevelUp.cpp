/*
 * Shows that a league unit has gained a level, with the new number landing after a ball effect.
 * SetDetail fills in the unit, the level and the empty steps; ShowDetail starts CoShow, which runs
 * for three seconds after its delay and then fills the steps. CloseDetail can cut this short at
 * any point: it stops the routine, effects and sounds and then calls the closed callback.
 */
#include "lobby/onair/unit/PopupVyrTvUnitLevelUp.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/OnAirInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupVyrTvUnitLevelUp)

namespace vyr {

namespace {

constexpr int32_t BallEffect = 90260, BallFinishEffect = 90261, NumberFlareEffect = 90262,
                  NumberGlowEffect = 90263;
constexpr int32_t BallSound = 4211, NumberGlowSound = 4212;

}  // namespace

void PopupVyrTvUnitLevelUp::InitDetail() {
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 0, 1.4f, true);
    _icon->SetShowPieceProgressObj(false);
    _icon->healthProgressObj->Off();
    constexpr glm::vec3 BesideIcon(-204, 84, 0);
    _icon->notHaveObj->SetLocalPosition(BesideIcon);
    _icon->notHaveObj->SetLocalScale({0.6f, 0.6f, 1});
}

void PopupVyrTvUnitLevelUp::SetDetail(const Values& values) {
    _values = values;
    // Without a stat nothing is filled in, and ShowDetail closes the popup.
    if (!_values.stat) return;
    int32_t classId = _values.stat->UnitClassId;
    ShowUnit(classId);
    levelLabel->SetText(std::to_string(_values.stat->StatLevel));
    const VyrTvUnitInfo* growth = InfoManager::VyrTvUnitInfos().Find(classId);
    for (int i = 0; i < expSteps.Count(); i++) {
        // TypeValue is the number of steps shown: 3 leaves the first three of the five on. Without
        // growth data none is shown.
        expSteps[i].SetActive(growth && i < growth->TypeValue);
        expSteps[i].SetName("kit/pill");
    }
    // Comes after the steps are switched on or off, so that the row is laid out for those that
    // remain.
    LayOutAgain(*expRow);
}

// As he is, or as he would come.
void PopupVyrTvUnitLevelUp::ShowUnit(int32_t classId) {
    const UnitInfo* info = InfoManager::UnitInfos().Find(classId);
    std::shared_ptr<UnitInstance> own = MyPlayer()->GetUnitByClassId(classId);
    // A unit instance may exist without being born; that counts as not owned.
    bool isOwned = own && own->IsBorned();
    // An owned unit is shown with its own data, another from its table entry with no experience.
    isOwned ? _icon->Set(own) : _icon->Set(info, 0, 1, 1);
    _icon->SetHave(isOwned);
    _icon->SetGrey(false);
    _icon->nameLabel->Off();
    _icon->leftBottomObj->Off();  // another level
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, classId));
}

void PopupVyrTvUnitLevelUp::ShowDetail() {
    if (!_values.stat) return Close();
    constexpr float Short = 0.5f, Long = 1.5f;
    StartRoutine(_coShow, CoShow(_values.isNewSeason ? Short : Long));
}

CommonEffect& PopupVyrTvUnitLevelUp::Effect(Ref<CommonEffect>& effect, int32_t id) {
    // Made on first use and stored in the member passed in, which is how CloseDetail finds it.
    if (!effect) effect = CommonEffect::Make(iconObj, id);
    return *effect;
}

Routine PopupVyrTvUnitLevelUp::CoShow(float delay) {
    Object* level = levelLabel->GetObject();
    // The number starts invisible and at double size, so that it can shrink into place later.
    levelLabel->SetAlpha(0);
    level->SetLocalScale({2, 2, 1});
    co_await Seconds(delay);

    Effect(_ballEffect, BallEffect).Play();
    _ballSound = SoundManager::PlaySfxSound(BallSound);
    co_await Seconds(1.6f);

    TweenAlpha(level, 1, 0.2f);
    co_await Seconds(0.2f);
    Effect(_winNumberFlareEffect, NumberFlareEffect).Play();
    TweenScale(level, {1, 1, 1}, 0.12f);
    co_await Seconds(0.12f);
    Effect(_winNumberGlowEffect, NumberGlowEffect).Play();
    _glowSound = SoundManager::PlaySfxSound(NumberGlowSound);
    co_await Seconds(0.68f);

    Effect(_ballFinishEffect, BallFinishEffect).Play();
    co_await Seconds(0.4f);
    // Filled by the Effect call at the start of this routine, so it needs no test here.
    _ballEffect->Hide();
    // With ExpStep 2 the first two steps get the sun. The limit keeps a larger value from running
    // past the five sprites.
    for (int i = 0; i < std::min<int>(_values.stat->ExpStep, expSteps.Count()); i++)
        expSteps[i].SetName("kit/badge:sun");
}

void PopupVyrTvUnitLevelUp::CloseDetail() {
    // The routine goes first, or it could start further effects and sounds after those below were
    // stopped.
    _coShow.Stop();
    Tween::CancelAll(levelLabel->GetObject());
    for (const Ref<CommonEffect>& effect :
         {_ballEffect, _ballFinishEffect, _winNumberFlareEffect, _winNumberGlowEffect}) {
        if (effect) effect->Hide();
    }
    // The handles are set back to 0, so that a later close does not stop a sound by an old handle.
    for (int* sound : {&_ballSound, &_glowSound}) SoundManager::StopSfx(std::exchange(*sound, 0));
    // Taken out of _values before the call, so it runs once even if the callback leads back here.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr

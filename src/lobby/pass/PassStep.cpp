/*
 * Works out for each track of one level whether its reward is taken, locked or next in line, and
 * shows a tick, a lock or a finger to match. Init makes the icons and fixes the index, so it has
 * to run before Set, which can be repeated whenever the pass changes. PlayUnlock and Sweep add
 * passing effects on the paid side and leave the pass as it is.
 */
#include "lobby/pass/PassStep.h"

#include "client/rules/RewardDisplay.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrPassInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/RewardFinger.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PassStep)

namespace vyr {

void PassStep::Init(int32_t index, std::function<bool(int32_t, Track)> take) {
    _index = index;
    for (Track track : {Free, Paid}) {
        // Captured by value, since the handler outlives both the parameters of Init and the loop
        // variable.
        std::function<bool()> click = [=] { return take(index, track); };
        _icons[track] = MakeIcon<CommonItemIcon>(&iconObjs[track], 3, 0.6f, click, true);
    }
    levelLabel->SetText("LV. " + std::to_string(index + 1));
}

void PassStep::Set(const VyrPassInstance& pass, const RewardGoodFixed& free, const RewardGoodFixed& paid) {
    const VyrPassInfo& info = *InfoManager::VyrPassInfos().At(pass.ClassId);
    // The index counts from 0: with a StepPoint of 100, index 3 is labelled LV. 4 and needs 300
    // points.
    pointLabel->SetText(LanguageManager::GetText(LanguageKey::VyrPassNeedPoint, info.StepPoint * _index));
    currentSprite->SetActive(_index == pass.GetCurrentStep());
    bool isReached = _index <= pass.GetCurrentStep();
    SetTrack(Free, free, pass.FreeStep, isReached);
    // Paid rewards stay locked, however many points there are, until the pass is bought.
    SetTrack(Paid, paid, pass.PaidStep, isReached && pass.IsPaidPass());
}

// Rewards are taken in order and taken is their count: with 3 taken, indices 0 to 2 are ticked and
// only index 3 can be next.
void PassStep::SetTrack(Track track, const RewardGoodFixed& reward, int32_t taken, bool isReached) {
    bool isTaken = _index < taken;
    _icons[track]->Set(isTaken ? reward : RewardDisplay::GetFinalUnitOrPiece(reward));
    _icons[track]->SetAlpha(isTaken ? 0.5f : 1);
    checkSprites[track].SetActive(isTaken);
    lockSprites[track].SetActive(!isReached);
    bool isNext = isReached && _index == taken;
    nextSprites[track].SetActive(isNext);
    if (isNext) return PointAt(track);
    if (_fingers[track]) _fingers[track]->Hide();
}

void PassStep::PointAt(Track track) {
    PointFinger(_fingers[track], &iconObjs[track], {20, 45, 0});
    _fingers[track]->SetQueueBeside(*_icons[track]->countLabel);
}

void PassStep::PlayUnlock(bool isReached) {
    Object* icon = _icons[Paid]->GetObject();
    // Both effects are made together, so testing one covers the other.
    if (!_boughtEffect) {
        _boughtEffect = CommonEffect::Make(icon, UIEffect::UIVyrPassBuy);
        _unlockEffect = CommonEffect::Make(icon, UIEffect::UIVyrPassLockBroken);
    }
    _boughtEffect->Play();
    if (isReached) _unlockEffect->Play();
}

void PassStep::Sweep() {
    constexpr float seconds = 0.3f, way = 42;
    if (checkSprites[Paid].IsActive()) return;
    Object* light = wiperSprite->GetObject();
    glm::vec3 place = light->LocalPosition();
    float middle = iconObjs[Paid].LocalPosition().x;
    // An earlier sweep still running would fight over the position. With the icon at x 100 the
    // light runs from 58 to 142.
    Tween::CancelAll(light);
    light->SetLocalPosition({middle - way, place.y, place.z});
    wiperSprite->SetAlpha(0);
    TweenX(light, middle + way, seconds);
    TweenAlpha(light, 0.8f, seconds / 2).ThereAndBack(1);
}

}  // namespace vyr

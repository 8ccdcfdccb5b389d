/*
 * Shows the stars of a finished challenge and then the goods, each in a routine of its own. The
 * goods wait until the routine of the stars has ended, whether it ran through or was skipped.
 * Closing the popup leads back to the world.
 */
#include "minigame/PopupMiniGachaGameReward.h"

#include "data/enums/UIEffect.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "match/result/RewardShow.h"
#include "minigame/MiniGameManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::PopupMiniGachaGameReward)

namespace vyr {

namespace {

constexpr float CoverSeconds = 0.5f;  // until the view is there

}  // namespace

void PopupMiniGachaGameReward::SetDetail(const Values& values) {
    _starCount = values.starCount;
    rewards->Set(values.rewards);
}

void PopupMiniGachaGameReward::ShowDetail() {
    for (Sprite& star : clearStars) star.SetAlpha(0);
    // The stars must start first: the goods wait only while this handle is running.
    StartRoutine(_coPlayStar, CoPlayShowStar());
    StartRoutine(_coPlayShowReward, CoPlayShowReward());
}

void PopupMiniGachaGameReward::CloseDetail() { MiniGameManager::BackToWorld(); }

// ---- Stars ----

Routine PopupMiniGachaGameReward::CoPlayShowStar() {
    co_await Seconds(CoverSeconds);
    starSkipObj->On();
    for (int i = 0; i < clearStars.Count(); i++) {
        if (!HasStar(i)) continue;
        PopStar(i);
        co_await Seconds(0.5f);
    }
    co_await Seconds(0.2f);
    EndStars();
}

void PopupMiniGachaGameReward::PopStar(int index) {
    Sprite& star = clearStars[index];
    Object* object = star.GetObject();
    object->SetLocalScale({2.6f, 2.6f, 1});
    TweenAlpha(object, 1, 0.08f);
    CommonEffect::Make(object, UIEffect::UIStageClearStar)->Play();
    // The star swells a little and then drops to its size, 0.35 seconds in all, so it has landed
    // before the next one pops.
    TweenScale(object, {2.8f, 2.8f, 1}, 0.2f).Delay(0.05f).Then([object] {
        TweenScale(object, {1, 1, 1}, 0.1f).Then([object] {
            CommonEffect::Make(object, UIEffect::UIStageClearStarHit)->Play();
        });
    });
}

void PopupMiniGachaGameReward::EndStars() {
    starSkipObj->Off();
    for (int i = 0; i < clearStars.Count(); i++) {
        if (!HasStar(i)) continue;
        CommonEffect::Make(clearStars[i].GetObject(), UIEffect::UIStageClearStarLooping)->Play();
        CommonEffect* glow = CommonEffect::Make(clearStars[i].GetObject(), UIEffect::UIStageClearGlow);
        glow->SetQueueBeside(clearStars[i], -1);
        glow->Play();
    }
}

void PopupMiniGachaGameReward::ClickSkipResultEffect() {
    // Stopped first, so that no further star pops up, and this also releases the goods. The tweens
    // are cancelled before the final values are set, or they would overwrite them.
    _coPlayStar.Stop();
    for (int i = 0; i < clearStars.Count(); i++) {
        if (!HasStar(i)) continue;
        Tween::CancelAll(clearStars[i].GetObject());
        clearStars[i].SetAlpha(1);
        clearStars[i].GetObject()->SetLocalScale({1, 1, 1});
    }
    EndStars();
}

// ---- Goods ----

Routine PopupMiniGachaGameReward::CoPlayShowReward() {
    co_await Until([this] { return !_coPlayStar; });
    co_await rewards->CoPlay();
}

// The first touch only hurries the goods.
void PopupMiniGachaGameReward::ClickNextBtn() {
    // Touches are ignored while stars play or the goods are being hurried. With the goods at rest
    // a touch closes the popup; otherwise their routine gives way to the quick one.
    if (_coPlayStar || _coSkip) return;
    if (!_coPlayShowReward) return Close();
    _coPlayShowReward.Stop();
    StartRoutine(_coSkip, rewards->CoHurry());
}

}  // namespace vyr

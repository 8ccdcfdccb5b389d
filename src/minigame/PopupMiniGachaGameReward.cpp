#include "minigame/PopupMiniGachaGameReward.h"

#include "client/rules/RewardDisplay.h"
#include "data/enums/UIEffect.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "match/result/BattleResultTypeStageWinResultRewardObj.h"
#include "minigame/MiniGameManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::PopupMiniGachaGameReward)

namespace vyr {

namespace {

constexpr float CoverSeconds = 0.5f;  // until the view is there

}  // namespace

void PopupMiniGachaGameReward::SetDetail(const Values& values) {
    _starCount = values.starCount;
    _showContinueIdx = 0;
    for (RewardObj* object : std::exchange(_rewardObjList, {})) object->GetObject()->Destroy();
    for (const RewardGoodFixed& reward : values.rewards) {
        if (RewardDisplay::IsPlayerExp(reward)) continue;
        RewardObj* object = MakeInstance(GetTemplate<RewardObj>(), rewardGrid->GetObject());
        object->Init(reward);
        object->Off();
        _rewardObjList.push_back(object);
    }
}

void PopupMiniGachaGameReward::ShowDetail() {
    for (Sprite& star : clearStars) star.SetAlpha(0);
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

// The row grows around its middle; when it is full, each new good pushes it one cell to the left.
void PopupMiniGachaGameReward::Reveal(size_t index) {
    constexpr size_t seenAtOnce = 5;
    constexpr float seconds = 0.05f;
    RewardObj& object = *_rewardObjList[index];
    object.On();
    rewardGrid->Reposition();
    float cell = rewardGrid->CellWidth;
    if (index < seenAtOnce) {
        TweenX(rewardGrid->GetObject(), -cell / 2 * float(index + 1), seconds);
    } else {
        glm::vec3 from = scrollView->GetObject()->LocalPosition();
        TweenValue(scrollView->GetObject(), from.x, -cell * float(index + 1 - seenAtOnce), seconds,
                   [this, from](float x) {
                       scrollView->MoveTo({x, from.y, 0});
                   });
    }
    object.EffectPlay();
    _showContinueIdx = index + 1;
}

Routine PopupMiniGachaGameReward::CoPlayShowReward() {
    scrollView->SetEnabled(false);
    co_await Until([this] { return !_coPlayStar; });
    co_await Seconds(0.3f);
    for (size_t i = 0; i < _rewardObjList.size(); i++) {
        Reveal(i);
        Object* object = _rewardObjList[i]->GetObject();
        object->SetLocalScale({1.3f, 1.3f, 1});
        TweenScale(object, {1, 1, 1}, 0.2f);
        SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultThumnail);
        co_await Seconds(0.5f);
    }
    scrollView->SetEnabled(true);
}

Routine PopupMiniGachaGameReward::CoPlayShowRewardSkip() {
    for (size_t i = _showContinueIdx; i < _rewardObjList.size(); i++) {
        Reveal(i);
        co_await Seconds(0.05f);
    }
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultThumnail);
    scrollView->SetEnabled(true);
}

// The first touch only hurries the goods.
void PopupMiniGachaGameReward::ClickNextBtn() {
    if (_coPlayStar || _coSkip) return;
    if (!_coPlayShowReward) return Close();
    _coPlayShowReward.Stop();
    StartRoutine(_coSkip, CoPlayShowRewardSkip());
}

}  // namespace vyr

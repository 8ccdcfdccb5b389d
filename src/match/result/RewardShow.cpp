/*
 * Builds one hidden object per reward and then shows them one by one in a strip. Set must come
 * first; CoPlay reveals from the start at a slow pace, and when it is stopped, CoHurry goes on
 * from _next. Both go through Reveal and close with End.
 */
#include "match/result/RewardShow.h"

#include "client/rules/RewardDisplay.h"
#include "data/enums/ExceptionSfxType.h"
#include "engine/Scene.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/WidgetTween.h"
#include "match/result/BattleResultTypeStageWinResultRewardObj.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::RewardShow)

namespace vyr {

constexpr size_t SeenAtOnce = 5;  // then the strip scrolls
constexpr float MoveSeconds = 0.05f;

void RewardShow::Set(const std::vector<RewardGoodFixed>& rewards,
                     const std::function<void(Good&, const RewardGoodFixed&)>& mark) {
    // The list is emptied before the old objects are destroyed, so _goods holds none that are
    // gone.
    for (Good* good : std::exchange(_goods, {})) good->GetObject()->Destroy();
    _next = 0;
    for (const RewardGoodFixed& reward : rewards) {
        if (reward.Count == 0 || RewardDisplay::IsPlayerExp(reward)) continue;
        Good* good = MakeInstance(GetTemplate<Good>(), rewardGrid->GetObject());
        good->Init(reward);
        if (mark) mark(*good, reward);
        good->Off();
        _goods.push_back(good);
    }
}

// The strip grows around the middle; when it is full, each new good pushes it one cell to the left.
void RewardShow::Reveal(size_t index) {
    Good& good = *_goods[index];
    good.On();
    rewardGrid->Reposition();
    float cell = rewardGrid->CellWidth;
    if (index < SeenAtOnce) {
        // Moves left by half a cell per good: the first shifts it by 0.5 cells, the fifth by 2.5,
        // which keeps the row centred.
        TweenX(rewardGrid->GetObject(), -cell / 2 * float(index + 1), MoveSeconds);
    } else {
        glm::vec3 from = _scrollView->GetObject()->LocalPosition();
        // The sixth good (index 5) moves the strip to -1 cell, the seventh to -2.
        TweenValue(_scrollView->GetObject(), from.x, -cell * float(index + 1 - SeenAtOnce), MoveSeconds,
                   [this, from](float x) {
                       _scrollView->MoveTo({x, from.y, 0});
                   });
    }
    good.EffectPlay();
    // Moved on before CoPlay waits again, so a stop during the wait does not make CoHurry reveal
    // this one twice.
    _next = index + 1;
}

Routine RewardShow::CoPlay() {
    _scrollView->SetEnabled(false);
    co_await Seconds(0.3f);
    for (size_t i = 0; i < _goods.size(); i++) {
        Reveal(i);
        co_await Seconds(MoveSeconds);
        Object* object = _goods[i]->GetObject();
        object->SetLocalScale({1.3f, 1.3f, 1});
        TweenScale(object, {1, 1, 1}, 0.2f);
        SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultThumnail);
        co_await Seconds(0.5f);
    }
    End();
}

Routine RewardShow::CoHurry() {
    for (size_t i = _next; i < _goods.size(); i++) {
        Reveal(i);
        co_await Seconds(MoveSeconds);
    }
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBattleResultThumnail);
    End();
}

void RewardShow::End() { _scrollView->SetEnabled(_goods.size() > SeenAtOnce); }

}  // namespace vyr

// How much of what a good needs has been chosen, and the show with which it is made.
//
//   gauge->SetTarget(recipe.TargetGoods[0]);
//   gauge->Show(chosen, needed);                            // the bar moves there
//   co_await gauge->CoMake(needed, ProgressEffect, true);   // it bursts, and is empty
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"
#include "engine/Tween.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonItemIcon;

// In front of that widget, where it is kept for the next time.
void PlayEffectOn(Widget& widget, Ref<CommonEffect>& effect, int32_t effectId);

class MakeGauge : public Component {
  public:
    void SetTarget(const RewardGoodFixed& good);
    void Show(int32_t count, int32_t needed);
    void Flash();  // something was added
    // While what was chosen vanishes. Without enough for the good nothing else happens.
    Routine CoMake(int32_t needed, int32_t progressEffectId, bool isComplete);

  private:
    void SetText(int32_t count, int32_t needed);

    Ref<CommonItemIcon> _icon;
    Ref<CommonEffect> _progressEffect, _iconEffect;
    Tween _tween;

    Child<Object> NAMED(targetItemIconObj);
    Child<ProgressBar> NAMED(progressBar);
    Child<Sprite> NAMED(flashSprite);
    Child<Label> NAMED(progressLabel);
};

}  // namespace vyr

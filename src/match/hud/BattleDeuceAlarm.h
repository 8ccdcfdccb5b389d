// Start of the match, deuce, set point and match point: across the screen, then beside the team's points.
#pragma once
#include "core/common/Collections.h"
#include "data/enums/UIEffect.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;
class ColorPlate;
class CommonEffect;

class BattleDeuceAlarm : public Component {
  public:
    void Init(BattleManager& manager);
    void SetSchool(int32_t schoolA, int32_t schoolB);
    void Show(UIEffect effect, bool isShowA, bool isShowB, bool isKeepPrevAlarm);
    void SetAlarm(UIEffect effect, bool isShowA, bool isShowB, bool isKeepPrevAlarm);  // without the effect
    void Hide();
    bool IsPlaying() const;  // the band across the screen

    void OnStep() override;

  private:
    Routine CoLockScreen(Ref<CommonEffect> effect);

    Child<Widget> NAMED(effectObj);
    Children<Widget> NAMED(tags, 2);  // by team
    Children<ColorPlate> NAMED(tagPlates, 2, Inside(tags));
    Children<Label> NAMED(tagLabels, 2, Inside(tags));
    Ref<BattleManager> _manager;
    float _tagAlpha = 1;
    Dict<UIEffect, Ref<CommonEffect>> _effects{Present};
};

}  // namespace vyr

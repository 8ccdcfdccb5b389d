// A player on the bench, on the result: the usual icon, with its experience below.
#pragma once
#include "engine/Component.h"
#include "match/result/ExpGain.h"
#include "match/result/ResultLineup.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonUnitIcon;

class BattleResultTypeUnitIcon : public Component {
  public:
    std::shared_ptr<const UnitInstance> Unit;  // none for an empty place

    void Set(const ResultMember& member, int32_t schoolId, BattleType type);
    // What it did most, if it came on; where experience shows, in the place of the gain as that goes.
    void SetRecord(const VyrBattleUnitRecord* record, const std::vector<uint16_t>& best);
    void ShowExp(bool isShown);
    void CountExp() { _exp.CountUp(); }
    void HideGain();
    void PlayBonusEffect();

    Beside<Widget> NAMED(widget);  // all of it, for fading
    void OnWake() override;

  private:
    ExpGain _exp;
    Ref<CommonEffect> _bonus;

    Child<CommonUnitIcon> NAMED(unitIcon);
    Child<Object> NAMED(obj);
    Child<Label> NAMED(levelLabel, Inside(obj));
    Child<ProgressBar> NAMED(expProgressBar, Inside(obj));
    Child<Label> NAMED(plusExpLabel, Inside(obj));
    Child<Label> NAMED(recordLabel);
    Child<Sprite> NAMED(mvpSprite, StartsOff);
};

}  // namespace vyr

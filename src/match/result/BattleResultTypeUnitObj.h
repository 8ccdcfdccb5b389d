// A player on a large card of the result: the live figure, what it did in the match, and its experience.
#pragma once
#include <memory>
#include <vector>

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
class CommonUnitObj;
class UnitAnimator;

class BattleResultTypeUnitObj : public Component {
  public:
    std::shared_ptr<const UnitInstance> Unit;  // none for an empty place: then nothing shows

    void Set(const ResultMember& member, int32_t schoolId, BattleType type);
    void SetRecord(const VyrBattleUnitRecord* record, const std::vector<uint16_t>& best);
    void RefreshMvp(bool isMvp);
    void ShowExp(bool isShown);
    void MakeSad(int way);  // after a defeat, each number in its own way

    // It runs in from that side, -1 or 1, and slides to its place; then the card shows what it knows.
    void RunIn(float side, float delay);
    void Slide(float delay);
    void CountExp();
    void HideGain() { _exp.HideGain(); }
    void PlayBonusEffect();

    // The best of the match stands out; who has most faults, too.
    static void ShowRecord(Label& label, int32_t kind, int32_t count, int32_t best);

    void OnWake() override;

  private:
    vyr::UnitAnimator* Figure() const;
    void SetInfoAlpha(float alpha);
    void Turn(float degrees);
    void ShowSmoke();
    void ShowLevelUp(int32_t before, int32_t after);
    void MakeWay();
    Routine CoCheer();

    bool _hasStatUp = Authored("statUp", true);  // a new level tells each stat that has risen
    ExpGain _exp;
    Ref<CommonEffect> _smoke, _levelUp, _bonus, _mvp;
    RoutineHandle _coCheer;

    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(mvpFrame, StartsOff);
    Child<CommonUnitObj> NAMED(unitObj);
    Child<Widget> NAMED(obj);  // level, bar and gain
    Child<ProgressBar> NAMED(expProgressBar, Inside(obj));
    Child<Label> NAMED(plusExpLabel, Inside(obj));
    Child<Widget> NAMED(recordObj);
    Children<Label> NAMED(recordLabels, 5, Inside(recordObj));  // attack, receive, serve, block, faults
    Child<Sprite> NAMED(mvpSprite, StartsOff);
    Child<Sprite> NAMED(levelUpSprite, StartsOff);
};

}  // namespace vyr

// A player who stands in a squad: the live figure with name, level, places, condition and health at its feet.
//
//   unitObj->Init(10, [this] { OpenUnit(); });
//   unitObj->Set(unit, deckSchoolId, BattleType::Story, stage, 0, 0);
#pragma once
#include <functional>
#include <memory>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonUnitAnimator;
class StageInfo;
class UnitInstance;

class CommonUnitObj : public Component {
  public:
    std::shared_ptr<const UnitInstance> Unit;  // none for an empty place

    void Init(int depth, std::function<void()> clickAction);
    // Condition, health and bonuses as that kind of match counts them.
    void Set(std::shared_ptr<const UnitInstance> unit, int32_t schoolClassId, BattleType battleType,
             const StageInfo* stage, uint32_t actEventId, uint32_t eventStageId);
    void SetLevelNum(int32_t level);
    void SetCondition(int32_t condition);  // 0 to 4
    void SetHealth(int32_t health);        // 0 to 100
    void SetSelectAble(bool isSelectable);
    void SetGrey(bool isGrey);               // with the ground on which he stands
    void SetOutLine(Color color, int size);  // around the figure
    void ClearOutLine();                     // but who is in top form keeps his own
    // Nearest to the viewer: he crouches, so that his head hides no name.
    bool IsInBackLine = Authored("inBackLine", false);

    Beside<Widget> NAMED(widget);
    Child<Sprite> NAMED(baseSprite);  // below his feet: the ground of his card
    Child<Object> NAMED(topFormObj, StartsOff);
    Children<Sprite> NAMED(risingArrows, 3, Inside(topFormObj));
    Child<Object> NAMED(unitAnimatorObj);
    Child<CommonUnitAnimator> NAMED(unitAnimator, Inside(unitAnimatorObj));
    Child<Sprite> NAMED(selectAbleSprite, StartsOff);
    Child<Object> NAMED(infoObj);
    Child<Sprite> NAMED(infoBgSprite, Inside(infoObj));
    Child<Picture> NAMED(schoolTexture, Inside(infoObj));
    Child<Label> NAMED(nameLabel, Inside(infoObj));
    Child<Label> NAMED(levelLabel, Inside(infoObj));
    Child<Sprite> NAMED(typeSprite1, Inside(infoObj));  // its place on the court
    Child<Sprite> NAMED(typeSprite2, Inside(infoObj));  // its attribute
    Child<Sprite> NAMED(conditionSprite, Inside(infoObj));
    Child<ProgressBar> NAMED(healthProgressBar, Inside(infoObj));
    Child<ProgressBar> NAMED(expProgressBar, Inside(infoObj));

    void OnWake() override;

    // ---- nobody uses these so far ----

    void SetNameWidth(int width);

  private:
    void ShowForm();
    bool IsInTopForm() const { return topFormObj->IsActiveSelf(); }

    int32_t _condition = 0;
};

}  // namespace vyr

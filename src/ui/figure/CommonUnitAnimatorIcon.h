// The live figure of a unit or coach as a good: with its kind below it, and how many pieces it stands for.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CoachInfo;
class CommonUnitAnimator;
class UnitInfo;

class CommonUnitAnimatorIcon : public Component {
  public:
    void Init(int depth, float scale);
    // isCustomModel: in the costume that the player chose
    void Set(const UnitInfo* unit, bool isCustomModel);
    void Set(const CoachInfo* coach);
    void SetPieceCount(int32_t count);  // 0: it is no piece

    Beside<Widget> NAMED(widget);
    Child<Sprite> NAMED(standSprite);
    Child<CommonUnitAnimator> NAMED(CommonUnitAnim);
    Child<Object> NAMED(pieceObj);
    Child<Sprite> NAMED(pieceSprite, Inside(pieceObj));
    Child<Label> NAMED(pieceCountLabel, Inside(pieceObj));

    // ---- nobody uses these so far ----

    void SetTouchContainerDepth(int depth);
};

}  // namespace vyr

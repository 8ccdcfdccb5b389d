// What would help at once after a defeat, and the way there: a higher level or better gear for one of the
// squad. New players have a button of their own beside it.
#pragma once
#include <memory>

#include "core/common/Enum.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonUnitIcon;
class UnitInstance;
struct ResultLineup;

class BattleResultTypeStageLoseMoveSceneObj : public Component {
  public:
    CLASS_ENUM(MoveType, int32_t, LevelUp, Equipment)

    void SetFor(const ResultLineup& squad);  // off when there is nothing
    void Init(MoveType moveType);
    void Set(std::shared_ptr<const UnitInstance> unit);  // whom it would help

  private:
    void ClickSelf();

    MoveType _moveType{};
    std::shared_ptr<const UnitInstance> _unit;

    Child<Label> NAMED(title);
    Child<Label> NAMED(text);
    Child<Object> NAMED(unitObj);
    Child<CommonUnitIcon> NAMED(unitIcon, Inside(unitObj));
    Click NAMED(btnSprite, &BattleResultTypeStageLoseMoveSceneObj::ClickSelf);
};

}  // namespace vyr

// Who comes on and who goes off, on up to five boards.
#pragma once
#include <array>

#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleUnit;
class ColorPlate;

class BattleUnitChangeBoardObj : public Component {
  public:
    // By in and out; a unit may be none.
    void Show(std::array<const BattleUnit*, 2> units, std::array<int32_t, 2> schoolIds);
    bool IsShowing() const { return _coShow.IsRunning(); }

  private:
    Routine CoShow();

    Children<Widget> NAMED(lines, 2);
    Children<ColorPlate> NAMED(boardPlates, 2, Inside(lines));
    Children<Label> NAMED(unitPositions, 2, Inside(lines));
    Children<Label> NAMED(unitNames, 2, Inside(lines));
    Children<Sprite> NAMED(unitAttributes, 2, Inside(lines));
    RoutineHandle _coShow;
};

class BattleUnitChangeBoard : public Component {
  public:
    void Init(std::array<int32_t, 2> schoolIds) { _schoolIds = schoolIds; }
    void AddUnitChangeBoard(const BattleUnit* in, const BattleUnit* out);  // none when all boards show
    void ShowChangeBoard();
    void HideChangeBoard();

  private:
    Child<Widget> NAMED(boardsObj);
    Children<BattleUnitChangeBoardObj> NAMED(boards, 5, Inside(boardsObj), StartsOff);
    std::array<int32_t, 2> _schoolIds{};
};

}  // namespace vyr

// All figures of the table of units, ten at a time: ./play --scene "test units"
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class BattleCamera;
class CourtFloor;
class InterfaceCamera;
class UnitAnimator;

class TestUnitListManager : public Component {
  public:
    static constexpr int ShowCount = 10;

    void OnReady() override;

  private:
    void ClickPrevBtn();
    void ClickNextBtn();
    void ClickBackBtn();
    void RefreshUnit();

    int _currentIndex = 0;  // in the table, of the first one that shows
    std::vector<Ref<UnitAnimator>> _unitAnimatorList;

    Child<BattleCamera> NAMED(battleCamera);
    Child<Object> NAMED(obj);
    Child<CourtFloor> NAMED(floor, Inside(obj));
    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(uiRootObj);
    Children<Label> NAMED(classIdLabels, ShowCount, Inside(uiRootObj));
    Click NAMED(prevBtn, &TestUnitListManager::ClickPrevBtn, Inside(uiRootObj));
    Click NAMED(nextBtn, &TestUnitListManager::ClickNextBtn, Inside(uiRootObj));
    Click NAMED(backBtn, &TestUnitListManager::ClickBackBtn, Inside(uiRootObj));
};

}  // namespace vyr

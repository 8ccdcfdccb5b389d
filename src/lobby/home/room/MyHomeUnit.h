// A unit that lives in the home's room: it waits, walks about, and plays when it is tapped.
#pragma once
#include <memory>
#include <vector>

#include "core/common/Vectors.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class MyHomeMap;
class UnitAnimator;

class MyHomeUnit : public Component {
  public:
    CLASS_ENUM(State, int32_t, None, Wait, Walk, Click)

    void Init(MyHomeMap& map, std::shared_ptr<UnitInstance> unit);  // the map must outlive it
    void ClickUnit();  // after the fifth tap it has had enough for a while
    void UpdateMove(float dt);

    const std::shared_ptr<UnitInstance>& Unit() const { return _unit; }
    PosStruct CurrentPos() const { return _currentPos; }
    State CurrentState() const { return _state; }

  private:
    void SetState(State state);
    void SetPosition(PosStruct pos);
    bool SetWay(PosStruct to);
    void StartState();
    void StartWalk();
    void UpdateWait(float dt);
    void UpdateWalk(float dt);
    void UpdateClick();

    std::shared_ptr<UnitInstance> _unit;
    MyHomeMap* _map = nullptr;
    Ref<UnitAnimator> _unitAnimator;
    State _state{};
    float _stateTime = 0;             // seconds that are left of it
    bool _isStartedState = false;     // it has yet to begin
    std::vector<PosStruct> _wayList;  // the destination first
    float _posIndex = 0;              // in the way; goes down to 0
    PosStruct _currentPos, _toPos;
    int _sumClick = 0;
};

}  // namespace vyr

/*
 * Lets a unit wait, walk and answer taps, as a small state machine that UpdateMove drives.
 * SetState plays the basic animation and leaves the rest of the start to StartState at the next
 * UpdateMove. On a walk _posIndex counts down through _wayList, and the cell the unit holds is
 * locked in the map that it shares with the others. Init has to run first, since it provides the
 * map, the figure and the first cell.
 */
#include "lobby/home/room/MyHomeUnit.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "data/enums/CameraLayer.h"
#include "data/enums/TagType.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"
#include "engine/Random.h"
#include "engine/world/BoxCollider.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/room/MyHomeMap.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::MyHomeUnit)

namespace vyr {

constexpr float MoveSpeed = 2;  // cells a second
constexpr int MaxClick = 5;

// The middle of a cell: (2, -1) gives (2.5, 0, -0.5).
static glm::vec3 PlaceOf(PosStruct pos) { return {float(pos.x) + 0.5f, 0, float(pos.y) + 0.5f}; }

void MyHomeUnit::Init(MyHomeMap& map, std::shared_ptr<UnitInstance> unit) {
    _unit = std::move(unit);
    _map = &map;
    _unitAnimator = UnitAnimator::MakeNewUnit(_unit->ClassId(), TeamColors::MySchool(), false, false,
                                              _unit->GetModelId());
    _unitAnimator->GetObject()->SetParentAtOrigin(GetObject());
    _unitAnimator->GetObject()->SetLocalScale(glm::vec3(HomeFigureSize));
    _unitAnimator->SetLayer(CameraLayer::BattleUnit);
    _unitAnimator->SetHealth(100);
    GetObject()->SetTag(EnumName(TagType::MyHomeUnit));
    GetObject()->SetLayer(int(CameraLayer::BattleUnit));
    auto* box = GetObject()->GetOrAddComponent<BoxCollider>();
    box->Center = {0, 1, 0};
    box->Size = {1, 2, 1};
    SetState(State::Wait);
    SetPosition(map.GetRandomPos().value_or(PosStruct()));
}

void MyHomeUnit::SetState(State state) {
    // Taps add up as long as the unit stays in Click; leaving that state starts the count again.
    if (state != State::Click) _sumClick = 0;
    _state = state;
    _unitAnimator->PlayAni(state == State::Walk ? UnitAniType::Run : UnitAniType::Wait);
    _isStartedState = true;
}

void MyHomeUnit::SetPosition(PosStruct pos) {
    _currentPos = pos;
    GetObject()->SetLocalPosition(PlaceOf(pos));
    _map->SetPosition(pos, true);
}

void MyHomeUnit::ClickUnit() {
    if (_sumClick < MaxClick) SetState(State::Click);
}

void MyHomeUnit::UpdateMove(float dt) {
    if (std::exchange(_isStartedState, false)) return StartState();
    switch (_state) {
        case State::Wait: return UpdateWait(dt);
        case State::Walk: return UpdateWalk(dt);
        case State::Click: return UpdateClick();
        case State::None: return;
    }
}

void MyHomeUnit::StartState() {
    if (_state == State::Wait) _stateTime = Random::Between(1.0f, 4.0f);
    // StartWalk may fall back to Wait. That sets _isStartedState again, so the wait gets its time
    // at the next step.
    if (_state == State::Walk) StartWalk();
    if (_state != State::Click || ++_sumClick > MaxClick) return;
    _unitAnimator->PlayAni(_sumClick == MaxClick ? UnitAniType::HReceive : UnitAniType::ReceiveMiss);
}

// ---- it waits ----

void MyHomeUnit::UpdateWait(float dt) {
    _stateTime -= dt;
    if (_stateTime > 0) return;
    // Two results of three start a walk. With the third it plays something on the spot and waits 3
    // to 4 seconds more.
    if (Random::Below(3) != 1) return SetState(State::Walk);
    _unitAnimator->PlayAni(Random::Below(2) == 0 ? UnitAniType::Receive : UnitAniType::FakeSpike);
    _stateTime = Random::Between(3.0f, 4.0f);
}

// ---- it walks ----

void MyHomeUnit::StartWalk() {
    std::optional<PosStruct> to = _map->GetRandomPos();
    if (!to || !SetWay(*to)) SetState(State::Wait);
}

bool MyHomeUnit::SetWay(PosStruct to) {
    _toPos = to;
    // Zero also means that it is not walking, which UpdateClick relies on when no way is found.
    _posIndex = 0;
    _wayList = _map->GetWay(_currentPos, to);
    if (_wayList.size() < 2) return false;
    // A way of 4 cells starts at 3, the index of the start.
    _posIndex = float(_wayList.size() - 1);
    SetPosition(_currentPos);
    return true;
}

void MyHomeUnit::UpdateWalk(float dt) {
    size_t before = size_t(_posIndex);
    _posIndex -= MoveSpeed * dt;
    if (_posIndex <= 0) {
        _posIndex = 0;
        // After a long step it may still hold a cell further back, which must be freed.
        if (_currentPos != _wayList[0]) _map->SetPosition(_currentPos, false);
        SetPosition(_wayList[0]);
        return SetState(State::Wait);
    }
    size_t ahead = size_t(_posIndex);
    if (ahead < before) {
        PosStruct next = _wayList[ahead];
        // Somebody stands there now.
        if (next != _currentPos && !_map->IsEmptyPos(next)) {
            // It tries another way to the same destination from the cell it holds, and waits if
            // there is none.
            if (SetWay(_toPos)) return;
            SetPosition(_currentPos);
            return SetState(State::Wait);
        }
        // The next cell is taken when the step towards it begins, so that nobody else plans to go
        // there meanwhile.
        _map->SetPosition(_currentPos, false);
        _map->SetPosition(next, true);
        _currentPos = next;
    }
    glm::vec3 to = PlaceOf(_wayList[ahead]),
              from = PlaceOf(_wayList[std::min(ahead + 1, _wayList.size() - 1)]);
    // From 3.0, a dt of 0.1 leads to 2.8: ahead is 2, and the unit stands 0.8 of a cell short of
    // _wayList[2], on the side of _wayList[3].
    glm::vec3 place = to + (from - to) * (_posIndex - float(ahead));
    Object& object = *GetObject();
    // Without a distance there is no direction to look in.
    if (glm::distance(place, object.LocalPosition()) > 1e-4f)
        object.LookAt(object.Parent() ? object.Parent()->ToWorld(place) : place);
    object.SetLocalPosition(place);
}

// ---- it was tapped ----

void MyHomeUnit::UpdateClick() {
    if (!_unitAnimator->IsWaiting()) return;
    bool wasWalking = _posIndex > 0;
    // SetState asks for a fresh start, and StartWalk would then choose a new destination. Taking
    // the flag back keeps _wayList and _posIndex as the tap found them.
    SetState(wasWalking ? State::Walk : State::Wait);
    if (wasWalking) _isStartedState = false;  // on its old way
}

}  // namespace vyr

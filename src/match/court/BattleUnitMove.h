// How a unit walks. All of it happens on the ground; times are seconds.
#pragma once
#include <glm/vec3.hpp>

namespace vyr {

class BattleCourt;
class BattleUnit;

class BattleUnitMove {
  public:
    static constexpr float UnitSize = 0.7f;  // closer to each other units touch

    BattleUnitMove(BattleCourt& manager, BattleUnit& unit) : _manager(manager), _unit(unit) {}

    void Stop();  // where it stands
    void Step(float dt);
    void UpdateCurrentPosition();

    void ForceMoveTime(glm::vec3 toPos, float moveTime);
    // At the usual speed times the scale. If the time limit is too short for that it runs faster, or, unless
    // the end position is forced, stops on the way.
    void ForceMoveLimitTime(glm::vec3 toPos, float limitTime, float speedScale, bool forceEndPosition);
    // How far it would get.
    glm::vec3 GetLimitToPos(glm::vec3 toPos, float limitTime, float speedScale) const;

    void SetRandomMove();                                       // a few idle steps inside its area, clear of others
    void ResetRandomMove();                                     // likewise, from where its object is now
    void SetWaitTime(float waitTime) { _waitTime = waitTime; }  // until the next idle steps
    void RemoveWaitTime();                                      // no more than a moment
    void UpdatedByFocusUnit(const BattleUnit& focusUnit);       // makes room for it

    bool IsMoving() const { return _isMoving; }
    bool IsRandomMoving() const { return _isRandomMoving; }
    const glm::vec3& CurrentPosition() const { return _currentPosition; }
    const glm::vec3& ToPosition() const { return _toPos; }
    const glm::vec3& MoveDir() const { return _moveDir; }  // from the start of the move to its end
    float LeftMoveTime() const { return _totalMoveTime - _playingTime; }
    float LastSpeedScale() const { return _lastSpeedScale; }

  private:
    float GetRoom(glm::vec3 place) const;
    glm::vec3 GetBackCurlPos(glm::vec3 start, glm::vec3 to, float p);
    void ResetTrace(glm::vec3 startPos, glm::vec3 toPos, glm::vec3 originalToPos);

    BattleCourt& _manager;
    BattleUnit& _unit;
    float _waitTime = 0;
    glm::vec3 _startPos{0.0f}, _toPos{0.0f};
    glm::vec3 _originalToPos{0.0f};  // before it had to go round others
    glm::vec3 _moveDir{0.0f};
    float _totalMoveTime = 0, _playingTime = 0;
    bool _isMoving = false, _isRandomMoving = false;
    float _lastSpeedScale = 1;
    glm::vec3 _currentPosition{0.0f};
};

}  // namespace vyr

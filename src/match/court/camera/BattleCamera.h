// The camera of a match: it follows the play, zooms, shakes, and tells which unit is touched.
//
// Its own object stands in the middle of the court, and presets place the camera from there: to the side, so
// that one sees the net, and straight ahead, so that the lines across lie level.
#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <optional>
#include <utility>

#include "engine/Component.h"
#include "engine/Tween.h"
#include "match/court/BattleBackgroundData.h"
#include "match/court/camera/BattleCameraData.h"

namespace engine {
class Camera;
}

namespace vyr {

class BattleUnit;
struct ShowDataBattleCamera;

class BattleCamera : public Component {
  public:
    Child<Object> NAMED(rotateTran);                     // follows the play
    Child<Object> NAMED(shakeTran, Inside(rotateTran));  // carries the shake
    Child<engine::Camera> NAMED(mainCamera, Inside(shakeTran), Called("Main Camera"));

    void Init(const BattleBackgroundData& background, const BattleCameraData& preset);
    void SetBackground(const BattleBackgroundData& background);
    void SetBattleCamera(const BattleCameraData& preset);  // at once
    // Behind who serves, on the left or the right half; until LookFromSide.
    void LookFromBehind(bool isRight);
    void LookFromSide();
    bool IsBehind() const { return _isBehind; }
    void SetBloom(bool isOn);                            // if the player's graphics allow it
    void SetPause(bool isPause) { _isPause = isPause; }  // it neither moves nor zooms

    // Slides and turns towards it, more with its distance from the net.
    void Follow(Object* target, bool ignoreTimeScale);
    void StopFollow() { Follow(nullptr, false); }  // glides back
    // Whatever it follows, this is never beyond the picture or behind the interface.
    void KeepInSight(Object* object) { _sighted = object; }
    // Nor does this player stand beyond the left edge, or behind the cards, which begin at that part of the screen.
    // None: as before.
    void KeepClear(Object* player, float cards = 1) { _player = player, _cards = cards; }
    // Seen from the side, it goes straight before this place, which is in the middle, above the banner,
    // whatever the ball does. None: as before.
    void ShowTeam(std::optional<glm::vec3> place);
    bool IsShowingTeam() const { return _team.has_value(); }
    Object* FollowTarget() const { return _target; }
    // So that nobody stands before another one, while one of them is to be chosen.
    void LookFromAbove(bool isAbove);

    // A scale below 1 is nearer. With a time it goes back when that has passed, unless it has arrived before.
    void PlayZoom(float scale, float zoomTime = 0);
    void ResetZoom() { PlayZoom(1); }
    void PlayShake(float amount, float duration, float frequency);

    // The ground behind the units of a skill, and what else is to be seen.
    void PlayShowBattleCamera(const ShowDataBattleCamera& data, float speedModeTimeScale);
    void ResetDefaultLayer();
    bool IsPlayingSkillDirection() const { return _groundTween.IsActive(); }

    BattleUnit* GetTouchedUnit() const;  // or none

    void OnStep() override;

  private:
    void Place(const BattleCameraData& preset);
    void UpdateMove();
    std::pair<float, float> GetFollowed() const;  // slide and yaw for where its target is now
    struct Sight {
        glm::vec2 Shift{0.0f};  // as Camera::Shift
        float Back = 0;         // metres
    };
    void UpdateSight();
    Sight GetSightOfTeam() const;
    Sight GetSightOfBall();
    glm::vec3 GetSightedSoon();
    void PlaceRig();
    void CenterCourt();
    float GetCourtShift() const;
    float Distance() const;  // to the middle of the court
    void UpdateZoom();
    Routine CoPlayShake(float amount, float duration, float frequency);

    struct Damped {
        float Value = 0, Speed = 0;
    };
    BattleBackgroundData _background;
    BattleCameraData _preset, _fromSide;
    bool _isBehind = false, _isOnRight = false;  // that end
    Ref<Object> _target;
    bool _isMoving = false, _ignoreTimeScale = false, _isPause = false, _isBloom = false;
    Damped _slide, _yaw;  // from where the preset stands
    Damped _rise;         // from there to the place above: 0 to 1
    bool _isAbove = false;
    Ref<Object> _sighted, _player;
    glm::vec3 _sightedBefore{0.0f};
    std::optional<glm::vec3> _team;
    float _sinceTeam = 10;  // seconds
    float _cards = 1;
    std::array<Damped, 2> _sight;  // how far the picture is moved for it, as Camera::Shift
    Damped _back;                  // and how many metres it steps back
    bool _isZooming = false;
    float _toFov = 0, _zoomSpeed = 0, _zoomTime = 0;
    float _distanceFactor = 1, _zoomFactor = 1, _timeFactor = 1;  // of narrow screens
    int _graphicVersion = 0;
    Tween _groundTween;
    RoutineHandle _coPlayShake;
};

}  // namespace vyr

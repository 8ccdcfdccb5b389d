// The live figure of a unit or coach in the interface. It waits, moves now and then, and may be touched.
//
//   figure->Init([this] { PlayVoice(); });
//   figure->SetUnit(unitClassId, schoolClassId, 0);
//   figure->UnitAnimator()->PlayAni(UnitAniType::EmoteGreat);
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class TouchBox;
class Widget;
enum class Mood;
}  // namespace engine

namespace vyr {
using namespace engine;

class UnitAnimator;

class CommonUnitAnimator : public Component {
  public:
    bool isRandomAni = true;                // it does something else now and then
    glm::vec3 RelativeRotation{0, 180, 0};  // which way it looks: towards the one who looks at it

    void Init(std::function<void()> clickAction);
    // School 0: the unit's own. A model above 0 is a costume.
    void SetUnit(int32_t unitClassId, int32_t schoolClassId, int32_t customModelId);
    void SetMyLeader();  // who stands for the player
    void SetCoach(int32_t coachClassId, int32_t schoolClassId);
    void Clear();
    void SetAlpha(float alpha);
    void SetGrey(bool isGrey);
    void Hold(bool isHeld);  // it stands and waits, while something is shown about it

    // From now on, and nothing else now and then.
    void Act(const std::string& clip, Mood face);
    void Cheer(int way);  // after a victory, each number in its own way

    vyr::UnitAnimator* UnitAnimator() const;  // none before the first unit

    Beside<Widget> NAMED(widget);  // the figure is as high as this, and stands at its lower edge
    Beside<TouchBox> NAMED(touchCollider);

    void OnWake() override;
    void OnStep() override;
    void OnLateStep() override;

  private:
    void Refresh();
    void RefreshTouch();
    void Show(vyr::UnitAnimator* figure);

    Ref<vyr::UnitAnimator> _figure;
    std::function<void()> _clickAction;
    float _alpha = 1;
    bool _isGrey = false, _isHeld = false;
    float _untilMove = 0;  // seconds
};

}  // namespace vyr

// A figure that plays clips by name, without the rules of a match: for shows in the lobby.
//
//   TempAnimator* runner = TempAnimator::MakeNew(modelId, schoolId, clothId);
//   runner->AddAnimation("run", "c_Run");
//   runner->PlayAni("run");
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class Animator;
class Material;
}  // namespace engine

namespace vyr {
using namespace engine;

class TempAnimator : public Component {
  public:
    static TempAnimator* MakeNew(int32_t modelId, int32_t schoolId, int32_t clothId);

    void AddAnimation(const std::string& name, const std::string& clip);
    void PlayAni(std::string_view name);  // from its start
    Material& material() const;

  private:
    Ref<Animator> _animator;
};

}  // namespace vyr

// The net with its posts and antennas. It swings where the ball hits it.
#pragma once
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Animator;
struct Mesh;
class MeshRenderer;
}  // namespace engine

namespace vyr {
using namespace engine;

struct CourtPlace;

class BattleNet : public Component {
  public:
    Beside<Animator> NAMED(animator);
    Child<MeshRenderer> NAMED(cloth);

    void PlayNet(glm::vec3 ballPosition);
    void StopNet();
    void SetPlace(const CourtPlace& place);
    void SetEnd(int end);  // see CourtFloor

    void OnWake() override;
    void OnLateStep() override;

  private:
    void AddPole(const CourtPlace& place, const char* name, float z, float bottom);
    void BendCloth(float amount, float middle);

    std::vector<Ref<Object>> _poles;
    std::shared_ptr<engine::Mesh> _still, _swinging;  // of the cloth: a still one is drawn much faster
};

}  // namespace vyr

// How a screen, a part of one or a popup comes in where nobody has recorded a timeline for it: what stands
// near an edge slides in from there, the rest rises, one after the other, and then the rows of lists. How
// long all of it takes stands in assets/lengths/timelines.txt.
//
// It only adds to the places and opacities that it finds: what code moves meanwhile ends where it should, and
// what is hidden by its opacity stays so. Of two that show the same part, the later one has it.
#pragma once
#include <vector>

#include "engine/world/Timeline.h"

namespace engine {
class UiElement;
}

namespace vyr {
using namespace engine;

class Entrance : public Timeline {
  public:
    static constexpr const char* Name = "entrance";  // of its length

    void PlayRows();  // only those of the lists on this object

    // Shows what stands below them, as it is when the time begins.
    void SetTops(std::vector<Ref<Object>> tops) { _tops = std::move(tops); }

    void Evaluate() override;
    void Stop() override;
    void OnDisable() override;

  private:
    struct Part {
        Ref<Object> Target;
        Ref<UiElement> Element;  // none without an opacity
        glm::vec3 Way;           // from where it comes
        float Order = 0;         // which part of the time passes before it moves
        glm::vec3 Place{0.0f}, ShownPlace{0.0f};
        float Alpha = 1, ShownAlpha = 1;
    };
    void Collect();
    void AddBelow(Object& group, int depth);
    void AddRows(Object& whole);
    void Add(Object& target, glm::vec3 way, float order);
    void LetGo(const Object& target);  // where it belongs
    void ShowAt(float time);
    static void Show(Part& part, float done);  // 0 to 1
    void Rest();

    std::vector<Ref<Object>> _tops;
    std::vector<Part> _parts;
    float _last = 0;  // the time that was shown
    bool _isOnlyRows = false, _hasBegun = false;
};

}  // namespace vyr

// Counts the overall strength of a unit or coach up or down, and fills a gauge with it.
//
//   _overallGauge.Init(this, statOverallProgressSprite, overallLabel);
//   _overallGauge.Set(before, after, OverallGauge::Type::Unit);
#pragma once
#include "core/common/Enum.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class OverallGauge {
  public:
    CLASS_ENUM(Type, int32_t, Unit, Coach)

    void Init(Component* owner, Sprite* sprite, Label* label);
    void Set(int32_t prevStatOverall, int32_t statOverall, Type type);  // in half a second

  private:
    static Routine CoCount(Ref<Sprite> sprite, Ref<Label> label, int32_t from, int32_t to, int32_t max);
    static void Show(Sprite* sprite, Label* label, int32_t value, int32_t max);

    Ref<Component> _owner;  // it runs the routine
    Ref<Sprite> _sprite;
    Ref<Label> _label;
    RoutineHandle _coCount;
};

}  // namespace vyr

// Six stats as a hexagon: the first points up, the others follow counter-clockwise.
#pragma once
#include <array>

#include "core/client/QzMeshGraph.h"
#include "engine/Tween.h"
#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

class UnitInstance;

class LobbyCharacterStatGraph : public Widget {
  public:
    static constexpr size_t Count = 6;
    using Values = std::array<float, Count>;     // 0 to 1, where 0 is still seen
    static Values Of(const UnitInstance& unit);  // beside the best that exists
    static std::string NameOf(int index);

    void Show(const Values& values, bool isUseTween);

    void OnWake() override;
    void Draw(const Brush& brush) const override;

  private:
    void SetApexes(const Values& values);
    Color ColorOf(float value) const;

    QzMeshGraph _graph;
    Values _shown{};
    Tween _change;
};

}  // namespace vyr

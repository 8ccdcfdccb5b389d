#include "lobby/character/detail/LobbyCharacterStatGraph.h"

#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::LobbyCharacterStatGraph)

namespace vyr {

void LobbyCharacterStatGraph::OnWake() {
    _graph.Init(static_cast<int>(Count), std::min(Width(), Height()) / 2);
    SetApexes({});
}

void LobbyCharacterStatGraph::Show(const Values& values, bool isUseTween) {
    constexpr float Time = 0.5f;
    _change.Cancel();
    if (!isUseTween) return SetApexes(values);
    _change = TweenValue(GetObject(), 0, 1, Time, [this, from = _shown, to = values](float part) {
        Values between;
        for (size_t i = 0; i < Count; i++) between[i] = from[i] + (to[i] - from[i]) * part;
        SetApexes(between);
    });
}

void LobbyCharacterStatGraph::SetApexes(const Values& values) {
    constexpr float Least = 0.6f;
    _shown = values;
    for (size_t i = 0; i < Count; i++) _graph.SetApex(static_cast<int>(i), Least + (1 - Least) * values[i]);
}

void LobbyCharacterStatGraph::Draw(const Brush& brush) const {
    constexpr float EdgeWidth = 3;
    float radius = std::min(Width(), Height()) / 2;
    auto polygon = [&](auto cornerOf, Color color) {
        std::array<glm::vec2, Count> corners;
        for (size_t i = 0; i < Count; i++) corners[i] = cornerOf(i);
        brush.To.Polygon(brush.DrawOrder, brush.On, corners, color * brush.Tint);
    };
    // The rings: where stats are highest, halfway, and 0.
    for (float size : {1.0f, 0.8f, 0.6f}) {
        auto ring = [=](float inset) {
            return [=](size_t i) {
                float angle = glm::radians(60.0f * static_cast<float>(i));
                return glm::vec2(-std::sin(angle), std::cos(angle)) * (radius * size - inset);
            };
        };
        polygon(ring(0), Color::Hex(0x4A76BC));
        polygon(ring(EdgeWidth), Color::Hex(0x13264D));
    }
    const std::vector<glm::vec3>& places = _graph.GetMesh()->Places;
    polygon([&](size_t i) { return glm::vec2(places[i]); }, Color::Hex(0xFFD45C));
    polygon([&](size_t i) { return glm::vec2(places[i]) * (1 - EdgeWidth / glm::length(places[i])); },
            Color::Hex(0xA08A55));
}

}  // namespace vyr

#include "lobby/character/detail/LobbyCharacterStatGraph.h"

#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::LobbyCharacterStatGraph)

namespace vyr {

static constexpr float Least = 0.6f;  // of the way to the edge, for a stat of 0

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
    _shown = values;
    for (size_t i = 0; i < Count; i++) _graph.SetApex(static_cast<int>(i), Least + (1 - Least) * values[i]);
}

// A stat of 0 reaches the hub, the highest that exists the edge: the band between them tells the stats apart.
void LobbyCharacterStatGraph::Draw(const Brush& brush) const {
    constexpr float EdgeWidth = 3;
    constexpr Color Edge = Color::Hex(0x4A76BC), Ground = Color::Hex(0x13264D), Hub = Color::Hex(0x1F3A72);
    float radius = std::min(Width(), Height()) / 2;
    auto polygon = [&](auto cornerOf, Color color) {
        std::array<glm::vec2, Count> corners;
        for (size_t i = 0; i < Count; i++) corners[i] = cornerOf(i);
        brush.To.Polygon(brush.DrawOrder, brush.On, corners, color * brush.Tint);
    };
    auto ring = [&](float size, Color inside) {
        auto cornerAt = [](float distance) {
            return [=](size_t i) {
                float angle = glm::radians(60.0f * static_cast<float>(i));
                return glm::vec2(-std::sin(angle), std::cos(angle)) * distance;
            };
        };
        polygon(cornerAt(radius * size), Edge);
        polygon(cornerAt(radius * size - EdgeWidth), inside);
    };
    const std::vector<glm::vec3>& places = _graph.GetMesh()->Places;
    ring(1, Ground);
    polygon([&](size_t i) { return glm::vec2(places[i]); }, Color::Hex(0xFFE9A8));
    polygon([&](size_t i) { return glm::vec2(places[i]) * (1 - EdgeWidth / glm::length(places[i])); },
            Color::Hex(0xFFB53A));
    ring(Least, Hub);
}

}  // namespace vyr

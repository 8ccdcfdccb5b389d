/*
 * Draws a flat ring around the feet of one unit. Show takes the unit and its colour and fills the
 * ring, SetPart rebuilds the whole mesh for each new share, and OnLateStep moves it along until
 * Hide lets go of the unit.
 */
#include "match/hud/BattleSkillTimer.h"

#include <numbers>

#include "data/tables/UnitInfo.h"
#include "engine/world/Mesh.h"
#include "match/court/BattleUnit.h"
#include "match/court/BattleUnitFocus.h"

COMPONENT(vyr::BattleSkillTimer)

namespace vyr {

void BattleSkillTimer::Show(BattleUnit& unit) {
    On();
    _unit = &unit;
    // Must come before SetPart, which writes the colour into the mesh.
    _color = BattleUnitFocus::GetAttributeColor(unit.UnitInfo->Attribute);
    SetPart(1);
}

void BattleSkillTimer::Hide() {
    _unit = nullptr;
    Off();
}

void BattleSkillTimer::OnLateStep() {
    constexpr float aboveFloor = 0.02f;
    if (_unit) GetObject()->SetPosition(_unit->ScenePosition() + glm::vec3(0, aboveFloor, 0));
}

// Clockwise from behind; what has passed is dark.
void BattleSkillTimer::SetPart(float part) {
    constexpr int count = 40;
    constexpr float inner = 0.62f, outer = 0.8f;
    auto mesh = std::make_shared<engine::Mesh>();
    for (int i = 0; i < count; i++) {
        // With part 0.5 the border is 20: segments 0 to 19 are coloured, 20 to 39 dark.
        bool isLeft = static_cast<float>(i) < part * count;
        uint32_t first = static_cast<uint32_t>(mesh->Places.size());
        for (int side : {0, 1}) {
            float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i + side) / count;
            for (float radius : {inner, outer}) {
                mesh->Places.push_back({std::sin(angle) * radius, 0, std::cos(angle) * radius});
                mesh->Colors.push_back(isLeft ? _color : Color::Hex(0x14234A));
            }
        }
        // Corners 0 and 1 are inner and outer at the first angle, 2 and 3 at the second.
        for (uint32_t corner : {0, 1, 3, 0, 3, 2}) mesh->Triangles.push_back(first + corner);
    }
    Mesh = std::move(mesh);
}

}  // namespace vyr

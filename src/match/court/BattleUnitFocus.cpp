/*
 * Puts a coloured ring under one unit and moves it there in each late step until it is hidden.
 * Show turns the object on before it starts the particles, and Hide undoes this in reverse.
 */
#include "match/court/BattleUnitFocus.h"

#include "data/tables/UnitInfo.h"
#include "engine/world/ParticleEffect.h"
#include "match/court/BattleUnit.h"

COMPONENT(vyr::BattleUnitFocus)

namespace vyr {

Color BattleUnitFocus::GetAttributeColor(BattleAttribute attribute) {
    switch (attribute) {
        case BattleAttribute::Rock: return Color::FromHex("FF5880");
        case BattleAttribute::Scissors: return Color::FromHex("00E355");
        case BattleAttribute::Paper: return Color::FromHex("5886FF");
        default: return {};
    }
}

void BattleUnitFocus::OnWake() {
    for (ParticleEffect* effect : GetObject()->GetComponentsInChildren<ParticleEffect>(true))
        effect->Loops = true;
}

void BattleUnitFocus::Init() { Hide(); }

void BattleUnitFocus::Show(const BattleUnit& unit) {
    // The lock refuses new calls only; a ring already on view stays until Hide.
    if (_isLock) return;
    On();
    _unit = &unit;
    // Set before Play, because a start colour applies to particles emitted afterwards.
    for (ParticleEffect& ring : _rings) ring.StartColor = GetAttributeColor(unit.UnitInfo->Attribute);
    _baseEffect->On();
    _baseEffect->Play();
}

// It follows, so that it outlives the unit.
void BattleUnitFocus::OnLateStep() {
    if (_unit) GetObject()->SetPosition(_unit->ScenePosition() + glm::vec3(0, 0.02f, 0));
}

void BattleUnitFocus::Hide() {
    _baseEffect->Stop();
    _baseEffect->Off();
    Off();
}

}  // namespace vyr

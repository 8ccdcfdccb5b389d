/*
 * Init keeps the caller's values, lets the subclass fill the screen from them, then switches it
 * off; Show and Hide switch it and call their callback, so both must be set.
 */
#include "match/play/BattleLoadingType.h"

#include "engine/Scene.h"
#include "match/play/BattleLoadingTypePvP.h"

COMPONENT(vyr::BattleLoadingType)

namespace vyr {

BattleLoadingType* BattleLoadingType::MakeFor(BattleType, Object* parent) {
    return MakeInstance(GetTemplate<BattleLoadingTypePvP>(), parent);  // all kinds share it
}

void BattleLoadingType::Init(const Values& values) {
    _values = values;
    InitDetail();
    Off();
}

void BattleLoadingType::Show() {
    On();
    _values.ShowComplete();
}

void BattleLoadingType::Hide() {
    Off();
    _values.HideComplete();
}

}  // namespace vyr

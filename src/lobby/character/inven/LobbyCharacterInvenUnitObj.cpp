#include "lobby/character/inven/LobbyCharacterInvenUnitObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::LobbyCharacterInvenUnitObj)

namespace vyr {

void LobbyCharacterInvenUnitObj::Init(bool isBook, std::function<void(const UnitInfo&)> clickAction) {
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 5, 0.7f, true);
    InitCard(_icon, isBook, [icon = _icon, clickAction] {
        if (icon->Info) clickAction(*icon->Info);
    });
    _icon->overallLabel->On();
    // The album has no pieces: the strength stands in their place.
    if (isBook) _icon->overallLabel->GetObject()->SetLocalPosition(_icon->pieceProgressObj->LocalPosition());
}

void LobbyCharacterInvenUnitObj::Set(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(info.ClassId);
    if (unit && !unit->IsBorned()) unit = nullptr;
    if (unit)
        _icon->Set(unit);
    else
        _icon->Set(&info, 0, 1, 1);
    ShowOwned(unit.get(), ConstantInfo::Unit.MaxRank, unit && UnitStats::IsSetNewIcon(*unit));
}

}  // namespace vyr

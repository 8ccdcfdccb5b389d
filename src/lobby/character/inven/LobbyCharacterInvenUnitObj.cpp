#include "lobby/character/inven/LobbyCharacterInvenUnitObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitOrder.h"
#include "core/common/FormatText.h"
#include "data/records/GameTexts.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "lobby/alarm/AlarmRules.h"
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

void LobbyCharacterInvenUnitObj::Set(const UnitInfo& info, CharacterOrderType order) {
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(info.ClassId);
    if (unit && !unit->IsBorned()) unit = nullptr;
    if (unit)
        _icon->Set(unit);
    else
        _icon->Set(&info, 0, 1, 1);
    ShowOwned(unit.get(), ConstantInfo::Unit.MaxRank, unit && AlarmRules::IsMarkedNew(*unit));
    ShowValue(info, order);
}

// By what the list is sorted, where the card does not tell it anyway.
void LobbyCharacterInvenUnitObj::ShowValue(const UnitInfo& info, CharacterOrderType order) {
    auto show = [&](int32_t value) {
        _icon->overallLabel->SetText(
            FormatText("{0} [b]{1:n0}[/b]", GameTexts::GetCharacterOrderTypeName(order), value));
    };
    switch (order) {
        case CharacterOrderType::Type:
        case CharacterOrderType::GroupId:
            return _icon->overallLabel->SetText("[b]" + GameTexts::GetUnitTypeName(info.Type) + "[/b]");
        case CharacterOrderType::StatAttack: return show(UnitOrder::UnitOrderAtkOrDef(info, true));
        case CharacterOrderType::StatDefence: return show(UnitOrder::UnitOrderAtkOrDef(info, false));
        case CharacterOrderType::Spike: return show(UnitOrder::UnitOrderStat(info, StatType::Power));
        case CharacterOrderType::Serve: return show(UnitOrder::UnitOrderStat(info, StatType::Serve));
        case CharacterOrderType::Block: return show(UnitOrder::UnitOrderStat(info, StatType::Block));
        case CharacterOrderType::Receive: return show(UnitOrder::UnitOrderStat(info, StatType::Receive));
        default: return;
    }
}

}  // namespace vyr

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

// What the list is sorted by, where the card does not tell it anyway; otherwise the strength, with the kind
// of player: several kinds of one person stand side by side.
void LobbyCharacterInvenUnitObj::ShowValue(const UnitInfo& info, CharacterOrderType order) {
    auto show = [&](const std::string& name, int32_t value) {
        _icon->overallLabel->SetText(FormatText("{0} [b]{1:n0}[/b]", name, value));
    };
    auto showOrder = [&](int32_t value) { show(GameTexts::GetCharacterOrderTypeName(order), value); };
    switch (order) {
        case CharacterOrderType::StatAttack: return showOrder(UnitOrder::UnitOrderAtkOrDef(info, true));
        case CharacterOrderType::StatDefence: return showOrder(UnitOrder::UnitOrderAtkOrDef(info, false));
        case CharacterOrderType::Spike: return showOrder(UnitOrder::UnitOrderStat(info, StatType::Power));
        case CharacterOrderType::Serve: return showOrder(UnitOrder::UnitOrderStat(info, StatType::Serve));
        case CharacterOrderType::Block: return showOrder(UnitOrder::UnitOrderStat(info, StatType::Block));
        case CharacterOrderType::Receive: return showOrder(UnitOrder::UnitOrderStat(info, StatType::Receive));
        default:
            if (info.Type != UnitType::Normal)
                show(GameTexts::GetUnitTypeName(info.Type), UnitOrder::UnitOrderOverall(info));
    }
}

}  // namespace vyr

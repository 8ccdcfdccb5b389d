/*
 * Fills a player's card. Init makes the icon and hooks up the tap, so it has to run before Set,
 * which uses the icon without a check. Set looks up the owned copy by class and lets that one
 * result decide the icon, the experience bar and the owned marks. The value at the end comes from
 * UnitOrder and follows the order the list is sorted by.
 */
#include "lobby/character/inven/LobbyCharacterInvenUnitObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitOrder.h"
#include "data/records/GameTexts.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/alarm/AlarmRules.h"
#include "story/tutorial/TutoButton.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::LobbyCharacterInvenUnitObj)

namespace vyr {

void LobbyCharacterInvenUnitObj::Init(bool isBook, std::function<void(const UnitInfo&)> clickAction) {
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 5, 0.7f, true);
    InitCard(_icon, isBook, [icon = _icon, clickAction] {
        // Reads the player from the icon at the time of the tap, so a card that was Set again
        // reports whom it shows now, and an icon without a player does nothing.
        if (icon->Info) clickAction(*icon->Info);
    });
}

void LobbyCharacterInvenUnitObj::Set(const UnitInfo& info, CharacterOrderType order) {
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(info.ClassId);
    // A record that is not borned counts as not owned: the icon then comes from the table entry,
    // and the experience bar and the new mark stay off.
    if (unit && !unit->IsBorned()) unit = nullptr;
    if (unit)
        _icon->Set(unit);
    else
        _icon->Set(&info, 0, 1, 1);
    // No player rises above the team's level.
    _icon->expProgressBar->SetActive(!IsBook() && unit && unit->Level() < MyPlayer()->Level());
    ShowOwned(unit.get(), ConstantInfo::Unit.MaxRank, unit && AlarmRules::IsMarkedNew(*unit));
    ShowKind(info.Type);
    ShowSorted(info, order);
    constexpr int32_t firstUnit = 101;
    TutoButton::InitTutoButton(GetObject(), TutoButton::Type::LobbyCharacterInvenUnit_101,
                               info.ClassId == firstUnit);
}

// What the list is sorted by, where the card does not tell it anyway.
void LobbyCharacterInvenUnitObj::ShowSorted(const UnitInfo& info, CharacterOrderType order) {
    // Each case returns this call's empty result, so exactly one value is shown, under the name of
    // its order.
    auto show = [&](int32_t value) { ShowValue(GameTexts::GetCharacterOrderTypeName(order), value); };
    switch (order) {
        case CharacterOrderType::StatAttack: return show(UnitOrder::UnitOrderAtkOrDef(info, true));
        case CharacterOrderType::StatDefence: return show(UnitOrder::UnitOrderAtkOrDef(info, false));
        case CharacterOrderType::Spike: return show(UnitOrder::UnitOrderStat(info, StatType::Power));
        case CharacterOrderType::Serve: return show(UnitOrder::UnitOrderStat(info, StatType::Serve));
        case CharacterOrderType::Block: return show(UnitOrder::UnitOrderStat(info, StatType::Block));
        case CharacterOrderType::Receive: return show(UnitOrder::UnitOrderStat(info, StatType::Receive));
        default: return ShowOverall(UnitOrder::UnitOrderOverall(info));
    }
}

}  // namespace vyr

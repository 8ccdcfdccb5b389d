/*
 * Puts a unit's fan total and fan coins on top of what the inventory card already shows. Init
 * comes first: it switches on the icon's fan parts, which Set then fills.
 */
#include "lobby/character/fanclub/LobbyCharacterFanClubObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::LobbyCharacterFanClubObj)

namespace vyr {

void LobbyCharacterFanClubObj::Init(std::function<void(const UnitInfo&)> clickAction) {
    LobbyCharacterInvenUnitObj::Init(false, std::move(clickAction));
    _icon->fanTotalObj->On();
    _icon->fanCoinObj->On();
    _icon->fanCoinBar->SetTint(LookTint::Coral);
}

void LobbyCharacterFanClubObj::Set(const UnitInfo& info, CharacterOrderType order) {
    LobbyCharacterInvenUnitObj::Set(info, order);
    // These two follow the base Set, so that they have the last word on the shared icon.
    _icon->SetShowPieceProgressObj(false);
    _icon->SetNew(false);  // what is new there is told in the players' list
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(info.ClassId);
    // A unit that the player doesn't have counts as one without fans or coins.
    int32_t coins = unit ? unit->FanCoin : 0;
    _icon->fanTotalLabel->SetText(FormatText("{0:n0}", unit ? unit->FanTotal : 0));
    _icon->fanCoinLabel->SetText(FormatText("{0:n0}", coins));
    // Both sides become float first, as whole numbers would give 0 until the bar is full: 250
    // coins of 1000 give 0.25.
    _icon->fanCoinBar->SetValue(float(coins) / float(InfoManager::FanCoinInfo().MaxUnitFanCoin));
}

}  // namespace vyr

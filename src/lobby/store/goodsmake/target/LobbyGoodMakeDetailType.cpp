/*
 * Shows the good that a recipe makes in one of three panels: a plain one, one for equipment and
 * one for coaches. Each SetDetail first has the shared ShowIcon draw picture and name, then fills
 * in what is special to its kind. The panels can be given one good after another, as everything
 * but the icon object is set anew each time.
 */
#include "lobby/store/goodsmake/target/LobbyGoodMakeDetailType.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "lobby/inventory/LobbyMyInvenInfo.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyGoodMakeDetailTypeNormal)
COMPONENT(vyr::LobbyGoodMakeDetailTypeEquipment)
COMPONENT(vyr::LobbyGoodMakeDetailTypeCoach)

namespace vyr {

void LobbyGoodMakeDetailTypeIcon::ShowIcon(const RewardGoodFixed& good) {
    // Made at the first call and kept, so later goods reuse the same icon.
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 1.0f, nullptr, false);
    _icon->Set(good);
    nameLabel->SetText(GameTexts::GetGoodName(good));
}

void LobbyGoodMakeDetailTypeNormal::SetDetail(const RewardGoodFixed& good) {
    ShowIcon(good);
    // The recipe's own count is replaced by how many the player already has.
    normalInfo->Set({good.Type, good.TypeValue, good.TypeValue2, MyPlayer()->GetGoodCount(good)});
    normalInfo->countObj->SetActive(Inventory::IsCounted(good));
}

void LobbyGoodMakeDetailTypeEquipment::SetDetail(const RewardGoodFixed& good) {
    ShowIcon(good);
    needTierLabel->SetText(FormatText("{0} : {1}", LanguageManager::GetText(LanguageKey::NeedTier),
                                      InfoManager::EquipmentInfos().At(good.TypeValue)->Tier));
    equipmentInfo->Set(good);
}

void LobbyGoodMakeDetailTypeCoach::SetDetail(const RewardGoodFixed& good) {
    // Picture and name follow what the player would really receive, while the buff below is looked
    // up by the coach in the original good.
    ShowIcon(RewardDisplay::GetFinalUnitOrPiece(good));
    buffLabel->SetText(CoachBuffText(*InfoManager::CoachInfos().At(good.TypeValue), 1, 1));
}

}  // namespace vyr

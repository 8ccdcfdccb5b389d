/*
 * Shows the unit that a recipe makes, with its type, and a note on pieces when the player would
 * get those instead.
 */
#include "lobby/store/goodsmake/target/LobbyGoodMakeDetailTypeUnit.h"

#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "lobby/store/GrownUnit.h"

COMPONENT(vyr::LobbyGoodMakeDetailTypeUnit)

namespace vyr {

void LobbyGoodMakeDetailTypeUnit::SetDetail(const RewardGoodFixed& good) {
    grownUnit->Set(good.TypeValue);
    typeLabel->SetText(GameTexts::GetUnitTypeName(InfoManager::UnitInfos().At(good.TypeValue)->Type));
    RewardGoodFixed final = RewardDisplay::GetFinalUnitOrPiece(good);
    // Picture and type still come from the original good; only this note depends on the final one.
    // The label lies inside pieceObj, so its text is unseen for a whole unit.
    pieceObj->SetActive(final.Type == GoodType::UnitPiece);
    pieceLabel->SetText(FormatText("{0} x{1:n0}", GameTexts::GetGoodTypeName(final.Type), final.Count));
}

}  // namespace vyr

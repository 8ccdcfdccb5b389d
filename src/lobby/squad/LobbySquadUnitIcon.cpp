/*
 * Fills in the hooks of LobbySquadUnitSelect for a player drawn as a CommonUnitIcon. The base
 * class decides when the unit, the selection, the marks or the effects change, and the methods
 * here pass that on to the icon. A drag callback given to Init is what makes it an icon of a list.
 */
#include "lobby/squad/LobbySquadUnitIcon.h"

#include "client/scenes/SceneArgs.h"
#include "data/enums/UIEffect.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "lobby/squad/LobbySquadManager.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::LobbySquadUnitIcon)

namespace vyr {

void LobbySquadUnitIcon::Init(LobbySquadManager* manager, int deckIndex, ClickAction clickAction, int depth,
                              float scale, std::function<bool()> isListDragged) {
    // Has to be read before the callback is moved away in the next call.
    bool isInList = isListDragged != nullptr;
    InitSelect(manager, deckIndex, std::move(clickAction), std::move(isListDragged));
    unitIcon->Init(depth, scale, isInList);
    // Touches are taken by touchCollider, so the icon doesn't take them itself.
    unitIcon->SetTouchable(false);
    touchCollider->SetPassesDrag(isInList);
    SetSelectAble(PositionSelectAbleType::SelectUnable);
    SetSelect(false);
}

void LobbySquadUnitIcon::SetTouchable(bool isTouchable) { touchCollider->SetEnabled(isTouchable); }

void LobbySquadUnitIcon::ShowFree() {
    SetSelect(false);
    SetSelectAble(PositionSelectAbleType::SelectUnable);
    SetGrey(false);
    unitIcon->emptySprite->SetName("kit/well");
}

void LobbySquadUnitIcon::ShowUnit(int32_t schoolClassId) {
    const SceneLobbySquadArg& arg = _manager->Arg();
    unitIcon->Set(Unit, schoolClassId, arg.InitBattleType, arg.StageInfoData, arg.ActEventId,
                  arg.EventStageId);
    unitIcon->SetShowPieceProgressObj(false);
    if (arg.InitBattleType == BattleType::None) unitIcon->healthProgressObj->Off();
}

void LobbySquadUnitIcon::ShowSelect(bool isSelected) { unitIcon->SetSelect(isSelected); }
void LobbySquadUnitIcon::ShowSelectAble(bool isSelectable) { unitIcon->SetSelectAble(isSelectable); }
void LobbySquadUnitIcon::ShowMarks(bool isShown) {
    // Only a place of the squad gives up its corner marks while stats are shown; other icons keep
    // them as they are.
    if (!IsSlot()) return;
    unitIcon->rightTopObj->SetActive(isShown);
    unitIcon->rightBottomObj->SetActive(isShown);
}
void LobbySquadUnitIcon::SetGrey(bool isGrey) { unitIcon->SetGrey(isGrey); }

Sprite& LobbySquadUnitIcon::ConditionSprite() const { return *unitIcon->conditionSprite; }
Object& LobbySquadUnitIcon::Body() const { return *unitIcon->GetObject(); }
LobbySquadUnitSelect::Effects LobbySquadUnitIcon::GetEffects() const {
    return {UIEffect::UILobbySquadThumbnailSelect, UIEffect::UIDailyBonusS, UIEffect::UISchoolBonusS};
}

}  // namespace vyr

/*
 * Fills in the hooks of LobbySquadUnitSelect for a place on the court that shows a live figure
 * through CommonUnitObj. The base class calls them when the player, the selection or the marks
 * change, and they become outline, ring and bars here. The ring is made at the first selection and
 * then kept, to be hidden and played again.
 */
#include "lobby/squad/LobbySquadUnitObj.h"

#include "client/scenes/SceneArgs.h"
#include "data/enums/UIEffect.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/ParticleEffect.h"
#include "lobby/squad/LobbySquadManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/icon/CommonUnitObj.h"

COMPONENT(vyr::LobbySquadUnitObj)

namespace vyr {

// The back line stands in front of the picture.
void LobbySquadUnitObj::Init(LobbySquadManager* manager, int deckIndex, ClickAction clickAction) {
    constexpr int backLine = 3;
    InitSelect(manager, deckIndex, std::move(clickAction));
    // Deck places 0 to 2 form the back line and get 40 as their depth; those from 3 on get 20.
    unitObj->IsInBackLine = deckIndex < backLine;
    unitObj->Init(unitObj->IsInBackLine ? 40 : 20, nullptr);
    for (Widget* part : unitObj->infoObj->GetComponentsInChildren<Widget>())
        part->SetDepth(part->Depth() + 40);  // no head of the back line hides a name
    SetSelectAble(PositionSelectAbleType::SelectUnable);
    SetSelect(false);
}

void LobbySquadUnitObj::ShowUnit(int32_t schoolClassId) {
    const SceneLobbySquadArg& arg = _manager->Arg();
    unitObj->Set(Unit, schoolClassId, arg.InitBattleType, arg.StageInfoData, arg.ActEventId,
                 arg.EventStageId);
    emptySprite->SetActive(!Unit);
}

void LobbySquadUnitObj::ShowSelect(bool isSelected) {
    unitObj->infoBgSprite->SetName(isSelected ? "kit/row:on" : "kit/glass");
    if (!isSelected) {
        unitObj->ClearOutLine();
        // Init already comes through here, before any ring exists.
        if (_ring) _ring->Hide();
        return;
    }
    constexpr Color cyan = {0, 1, 1, 1};
    unitObj->SetOutLine(cyan, 10);
    if (!_ring) {
        _ring = CommonEffect::Make(unitObj->baseSprite->GetObject(), UIEffect::UILobbySquadSelectRing);
        _ring->SetQueueBeside(*unitObj->baseSprite, -1);  // behind his knees
    }
    // On a narrow screen the court is smaller.
    if (_ring->Effect()) _ring->Effect()->Stretch = GetObject()->WorldScale();
    _ring->Play();
}

void LobbySquadUnitObj::ShowSelectAble(bool isSelectable) { unitObj->SetSelectAble(isSelectable); }
void LobbySquadUnitObj::ShowMarks(bool isShown) {
    // Training shows experience and a match shows health, so the two bars are never on together.
    bool isTraining = _manager->Arg().InitBattleType == BattleType::None;
    unitObj->expProgressBar->SetActive(isShown && isTraining);
    unitObj->healthProgressBar->SetActive(isShown && !isTraining);
}
void LobbySquadUnitObj::SetGrey(bool isGrey) { unitObj->SetGrey(isGrey); }

Sprite& LobbySquadUnitObj::ConditionSprite() const { return *unitObj->conditionSprite; }
// Effects for the whole player hang on the figure itself, not on the place around it.
Object& LobbySquadUnitObj::Body() const { return *unitObj->unitAnimator->GetObject(); }
LobbySquadUnitSelect::Effects LobbySquadUnitObj::GetEffects() const {
    return {UIEffect::UILobbySquadSelectGlow, UIEffect::UIDailyBonus, UIEffect::UISchoolBonus};
}

// CoPress calls this in each frame of a press; only the sideways part of the way turns the figure.
void LobbySquadUnitObj::DragDetail(glm::vec2 way) { unitObj->unitAnimator->RelativeRotation.y -= way.x; }

}  // namespace vyr

/*
 * Places the detail and remove buttons beside the chosen unit and carries out their clicks. One
 * pair serves figures, bench and list, so Show works out the positions anew for each selection.
 * The clicks take the unit from the manager's selection, not from what Show was given.
 */
#include "lobby/squad/LobbySquadSelectBtnObj.h"

#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/LobbySquadUnitSelect.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbySquadSelectBtnObj)

namespace vyr {

void LobbySquadSelectBtnObj::Init(LobbySquadManager* manager) {
    _manager = manager;
    Hide();
}

// At the right of a figure. On the bench they lie side by side on the player's own portrait, or they would
// cover his stats; over the list they would leave the screen, so they stand inside.
void LobbySquadSelectBtnObj::Show(const LobbySquadUnitSelect& selected) {
    constexpr float step = 69;
    On();
    Rect area = AreaIn(*selected.GetObject(), GetObject()->Parent());
    bool isOnBench = selected.IsSlot() && !selected.IsFigure();
    // On the bench two buttons a step of 69 apart are centred: a portrait 125 wide puts the first
    // 28 from its left edge.
    float x = isOnBench           ? area.x + (area.width - step) / 2
              : selected.IsSlot() ? area.Right() + 12
                                  : area.x + 12;
    float down = selected.IsFigure() ? 0.36f : isOnBench ? 0.25f : 0.3f;
    GetObject()->SetLocalPosition({x, area.Top() - area.height * down, 0});
    // A unit in the list is not being removed from a place, so it gets the detail button alone.
    removeButton->SetActive(selected.IsSlot());
    glm::vec3 first = detailButton->GetObject()->LocalPosition();
    removeButton->GetObject()->SetLocalPosition(first +
                                                (isOnBench ? glm::vec3(step, 0, 0) : glm::vec3(0, -step, 0)));
}

void LobbySquadSelectBtnObj::ClickDetailBtn() {
    // The id is read before the selection is cleared, as SelectedUnit has nobody afterwards.
    uint64_t unitId = _manager->SelectedUnit() ? _manager->SelectedUnit()->Id() : 0;
    _manager->ClearSelectUnit();
    if (unitId == 0) return;
    if (_manager->Arg().InitBattleType == BattleType::FriendPvp)
        return FrontUiManager::ShowToast(LanguageKey::FriendshipMatchLock);
    // On the way back RefreshDeck draws the squad again with whatever changed there.
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyCharacter, SceneLobbyCharacterArg{unitId},
                                               Bound(_manager.Get(), &LobbySquadManager::RefreshDeck));
}

void LobbySquadSelectBtnObj::ClickRemoveBtn() {
    if (_manager->SelectedUnit()) _manager->RemoveUnit(_manager->SelectedUnit()->Id());
}

}  // namespace vyr

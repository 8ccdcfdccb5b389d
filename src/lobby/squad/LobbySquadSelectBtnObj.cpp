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

// At the upper right of the one who was chosen; over the list it would leave the screen, so it stands inside.
void LobbySquadSelectBtnObj::Show(const LobbySquadUnitSelect& selected) {
    On();
    Rect area = AreaIn(*selected.GetObject(), GetObject()->Parent());
    float x = selected.IsSlot() ? area.Right() + 12 : area.x + 12;
    GetObject()->SetLocalPosition({x, area.Top() - area.height * 0.3f, 0});
    removeButton->SetActive(selected.IsSlot());
}

void LobbySquadSelectBtnObj::ClickDetailBtn() {
    uint64_t unitId = _manager->SelectedUnit() ? _manager->SelectedUnit()->Id() : 0;
    _manager->ClearSelectUnit();
    if (unitId == 0) return;
    if (_manager->Arg().InitBattleType == BattleType::FriendPvp)
        return FrontUiManager::ShowToast(LanguageKey::FriendshipMatchLock);
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyCharacter, SceneLobbyCharacterArg{unitId},
                                               Bound(_manager.Get(), &LobbySquadManager::RefreshDeck));
}

void LobbySquadSelectBtnObj::ClickRemoveBtn() {
    if (_manager->SelectedUnit()) _manager->RemoveUnit(_manager->SelectedUnit()->Id());
}

}  // namespace vyr

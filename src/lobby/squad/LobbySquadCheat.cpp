/*
 * Starts a recorded cheat battle of the current story stage, after the squad has gone through the
 * usual check and saving.
 */
#include "lobby/squad/LobbySquadCheat.h"

#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/StageInfo.h"
#include "lobby/squad/LobbySquadManager.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::LobbySquadCheat)

namespace vyr {

void LobbySquadCheat::Init(LobbySquadManager* manager) {
    _manager = manager;
    bool isTest = InfoManager::BuildInfo().ServerType() == ServerInfo::ServerType::Test;
    SetActive(isTest && manager->Arg().InitBattleType == BattleType::Story);
}

void LobbySquadCheat::ClickBattleBtn() {
    const StageInfo* stage = _manager->Arg().StageInfoData;
    if (!stage || _manager->IsScreenLock()) return;
    // The action may run only after the server has answered, so it holds a copy of the stage's id
    // instead of a pointer.
    _manager->DeckChangeCheck([id = stage->ClassId] {
        BattleStartPort::Get().StartBattle(
            {.BattleType = BattleType::Story, .StageClassId = id, .IsRecord = true, .IsCheatBattle = true});
    });
}

}  // namespace vyr

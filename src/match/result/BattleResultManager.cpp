#include "match/result/BattleResultManager.h"

#include "app/GameManager.h"

COMPONENT(vyr::BattleResultManager)

namespace vyr {

void BattleResultManager::ShowResult(BattleOutcome) { GameManager::ChangeScene(SceneType::Lobby); }

}  // namespace vyr

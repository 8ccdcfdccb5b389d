#include "app/GameManager.h"

#include "data/load/InfoManager.h"
#include "engine/Clock.h"

namespace vyr {

DateTime GameManager::ServerTime() {
    return Clock::UtcNow().ToLocalTime() - Engine::Get<GameManager>()._serverTimeGap;
}
void GameManager::SetServerTime(DateTime now) {
    Engine::Get<GameManager>()._serverTimeGap = Clock::UtcNow().ToLocalTime() - now;
}

bool GameManager::IsDebug() { return InfoManager::Environment().IsDebug; }

uint32_t GameManager::MyPlayerId() { return Engine::Get<GameManager>()._myPlayerId; }
void GameManager::SetMyPlayerId(uint32_t playerId) { Engine::Get<GameManager>()._myPlayerId = playerId; }

}  // namespace vyr

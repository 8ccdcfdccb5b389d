#include "app/GameManager.h"

#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/Engine.h"

namespace vyr {
namespace {

struct GameState : Service {
    TimeSpan ServerTimeGap;  // from the server's clock to the device's
    uint32_t MyPlayerId = 0;
};
GameState& State() { return Engine::Get<GameState>(); }

}  // namespace

DateTime GameManager::ServerTime() { return Clock::UtcNow().ToLocalTime() - State().ServerTimeGap; }
void GameManager::SetServerTime(DateTime now) {
    State().ServerTimeGap = Clock::UtcNow().ToLocalTime() - now;
}

bool GameManager::IsDebug() { return InfoManager::Environment().IsDebug; }

uint32_t GameManager::MyPlayerId() { return State().MyPlayerId; }

}  // namespace vyr

/*
 * Counts sessions: End raises the number, so actions that InSession wrapped before it no longer
 * run.
 */
#include "app/GameSession.h"

#include "engine/Engine.h"

namespace vyr {
namespace {

struct SessionState : engine::Service {
    uint32_t Number = 1;
};

}  // namespace

uint32_t GameSession::Number() { return engine::Engine::Get<SessionState>().Number; }
void GameSession::End() { engine::Engine::Get<SessionState>().Number++; }

}  // namespace vyr

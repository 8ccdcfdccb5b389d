/*
 * Holds the graphic level in a service of the engine and counts its changes, so that whoever
 * remembers the last Version can tell that the level is another now.
 */
#include "ui/figure/GraphicLevelManager.h"

#include "engine/Engine.h"

namespace vyr {

namespace {

struct GraphicState : engine::Service {
    GraphicLevel Level = GraphicLevel::Best;
    int Version = 0;
};
GraphicState& State() { return engine::Engine::Get<GraphicState>(); }

}  // namespace

GraphicLevel GraphicLevelManager::Level() { return State().Level; }
int GraphicLevelManager::Version() { return State().Version; }

void GraphicLevelManager::SetLevel(GraphicLevel level) {
    // Setting the same level again leaves Version as it is, so nobody sees a change where there
    // was none.
    if (level == State().Level) return;
    State().Level = level;
    State().Version++;
}

bool GraphicLevelManager::CanUseGraphicContent(GraphicContentType type) {
    // Bloom needs the best level, every other type at least the normal one. The comparison relies
    // on the levels being ordered from low to high.
    return Level() >= (type == GraphicContentType::BattleBloom ? GraphicLevel::Best : GraphicLevel::Normal);
}

}  // namespace vyr

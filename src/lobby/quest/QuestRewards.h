// Takes the rewards of missions, as many at once as the server allows, and shows all of them at the end.
#pragma once
#include <functional>
#include <memory>
#include <vector>

namespace vyr {

struct QuestInstance;

// Those among them that are done. A refusal ends it: what came before is shown all the same. `closed` runs
// when the player has seen it.
void TakeQuestRewards(const std::vector<std::shared_ptr<QuestInstance>>& quests, std::function<void()> end,
                      uint32_t eventId = 0, std::function<void()> closed = {});

}  // namespace vyr

// One row of the board: a mission and its count, or the time until there are new ones.
#pragma once
#include "client/player/QuestLists.h"
#include "core/common/DateTime.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyQuestBoardObj : public Component {
  public:
    void Set(const QuestLists::Quests& quests);

    void OnStep() override;

  private:
    void SetProgress(std::string_view text, int32_t done, int32_t count);
    void StartResetTimer(QuestInfo::QuestCategory category);

    DateTime _resetTime;  // while _isResetTimer
    bool _isResetTimer = false;
    int64_t _shownSeconds = 0;

    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(icon);
    Child<Label> NAMED(questText);
    Child<Label> NAMED(progressLabel);
};

}  // namespace vyr

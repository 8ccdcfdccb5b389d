// The board of missions: how far the player is with those of the day, of the week, and with the next of the
// others. Each row leads to its list.
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class LobbyQuestBoardObj;

class LobbyQuestBoard : public Component {
  public:
    void RefreshQuestBoard();

    void OnWake() override;
    void OnEnable() override { RefreshQuestBoard(); }

  private:
    void ClickDailyQuest() { OpenLobbyQuestScene(QuestTabType::Daily); }
    void ClickWeeklyQuest() { OpenLobbyQuestScene(QuestTabType::Weekly); }
    void ClickNormalQuest() { OpenLobbyQuestScene(QuestTabType::Normal); }
    void OpenLobbyQuestScene(QuestTabType tab);

    Child<Label> NAMED(questContainerTitleLabel);
    Click NAMED(dailyButton, &LobbyQuestBoard::ClickDailyQuest);
    Child<LobbyQuestBoardObj> NAMED(dailyObj, Inside(dailyButton));
    Click NAMED(weeklyButton, &LobbyQuestBoard::ClickWeeklyQuest);
    Child<LobbyQuestBoardObj> NAMED(weeklyObj, Inside(weeklyButton));
    Click NAMED(normalButton, &LobbyQuestBoard::ClickNormalQuest);
    Child<LobbyQuestBoardObj> NAMED(normalObj, Inside(normalButton));
};

}  // namespace vyr

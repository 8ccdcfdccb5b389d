// The daily match: a season against players of the same division. Each day the player sides with one of two
// schools, and plays for it.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
}

namespace vyr {

class Countdown;
class LobbyGameDailyRanking;
class LobbyGameDailySelectDivision;
class LobbyGameDailySelectTeam;
struct ResponseDailyMatchStart;

class LobbyGameDailyManager : public LobbyScene {
  public:
    CLASS_ENUM(SceneState, int32_t, SelectDivision, SelectTeam, Ranking)

    SceneType Type() const override { return SceneType::LobbyGameDaily; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::None; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "DAILY MATCH"; }
    HelpType GetHelpType() const override { return HelpType::DailyMatch; }
    void InitDetail() override;
    void BackDetail() override;

    void UpdateState(SceneState state);

  private:
    // Started by InitDetail and called again by RefreshResultStepCheck after each successful
    // answer.
    void StepCheck();
    void RefreshResultStepCheck(bool isSuccess);
    // Also the end action of its own countdowns, so it renews itself each day.
    void ResetRemainTimeCheck();

    void ClickNextBtn();
    void GameStart();
    void ResultDailyMatchStart(const ResponseDailyMatchStart& answer);

    // Set by UpdateState alone, so it matches the screen that is shown.
    SceneState _state{};
    // The number of the next entry request; it isn't set back, so the requests run once for this
    // object.
    int _stepCheck = 0;

    // The three screens start off, and UpdateState turns on the one that fits the state.
    Child<LobbyGameDailySelectDivision> NAMED(selectDivision, Inside(rootObj), StartsOff);
    Child<LobbyGameDailySelectTeam> NAMED(selectTeam, Inside(rootObj), StartsOff);
    Child<LobbyGameDailyRanking> NAMED(ranking, Inside(rootObj), StartsOff);
    Child<Object> NAMED(remainTimeObj, Inside(rootObj));
    Child<Countdown> NAMED(remainTimeLabel, Inside(remainTimeObj));
    Click NAMED(nextButton, &LobbyGameDailyManager::ClickNextBtn, Inside(rootObj));
    // Shown with the disabled button while no school is chosen.
    Child<Object> NAMED(nextLockObj, Inside(nextButton));
};

}  // namespace vyr

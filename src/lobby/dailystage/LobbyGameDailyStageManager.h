// The daily stage: the player leads one of today's two schools against the other, stage after stage. First he
// chooses the team, then he sees what each win brings, and plays.
#pragma once
#include "data/records/StageInstances.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
}

namespace vyr {

class Countdown;
class LobbyGameDailyStageCheat;
class LobbyGameDailyStageRewardList;
class LobbyGameDailyStageSelectTeam;

class LobbyGameDailyStageManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyGameDailyStage; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsHideBottomMenu() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "DAILY STAGE"; }
    HelpType GetHelpType() const override { return HelpType::DailyMatch; }
    void InitDetail() override;
    void BackDetail() override;
    void CurrentRefresh() override;

    void SelectSchool(int32_t schoolId, DailyStageInstance::BattlePower overall);
    const DailyStageInstance::BattlePower& SelectSchoolOveralls() const { return _selectSchoolOveralls; }

  private:
    static constexpr int Leave = 0, SelectTeam = 1, RewardList = 2;
    void UpdateSceneStep(int step);
    void ShowTries();

    int _currentSceneStep = Leave;
    DailyStageInstance::BattlePower _selectSchoolOveralls;  // of the chosen school's team

    Child<Label> NAMED(divisionLabel, Inside(rootObj));
    Child<Object> NAMED(tryObj, Inside(rootObj));
    Child<Countdown> NAMED(tryCountTextLabel, Inside(tryObj));
    Child<Label> NAMED(tryCountLabel, Inside(tryObj));
    Child<LobbyGameDailyStageSelectTeam> NAMED(selectTeam, Inside(rootObj));
    Child<LobbyGameDailyStageRewardList> NAMED(rewardList, Inside(rootObj));
    Child<LobbyGameDailyStageCheat> NAMED(cheat, Inside(rootObj));
};

}  // namespace vyr

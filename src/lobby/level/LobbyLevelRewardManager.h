// The rewards of the team's level: a track with all levels that bring something. Goods have to be taken, in
// their order; squads and contents are there with their level.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Grid;
class Label;
class Panel;
class Picture;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class LobbyLevelRewardObj;
struct Gains;
struct WebResponseProfileGetPlayer;

class LobbyLevelRewardManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyLevelReward; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::Menu; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "TEAM LEVEL"; }
    HelpType GetHelpType() const override { return HelpType::TeamLevel; }
    void InitDetail() override;
    void SetBaseDetail() override;
    void TimeLineEndAction() override;

  private:
    void ShowLeader();
    void MakeRows();
    void RefreshReward();
    int RefreshProgress();  // the first row above the player's level, or the last one
    int FindNextGood() const;
    bool IsGetReward() const;
    void ShowFinger();
    void ShowExp(int row);
    Routine CoMoveScroll(int row);

    void ClickReward(uint8_t level);
    void ClickGetAll() { ClickReward(0); }
    void ResultTakeReward(const Gains& gains);
    void ClickProfile();
    void RequestProfile();
    void ResultProfile(const WebResponseProfileGetPlayer& answer);

    std::vector<Ref<LobbyLevelRewardObj>> _levelRewardObjList;
    int _currentGoodTypeRewardStep = 0;  // the row of the next goods
    Ref<CommonEffect> _fingerEffect;
    RoutineHandle _coMoveScroll;

    Child<Picture> NAMED(leaderTexture, Inside(rootObj));
    Child<Label> NAMED(playerLevelLabel, Inside(rootObj));
    Child<Label> NAMED(explanationLabel, Inside(rootObj));
    Click NAMED(profileButton, &LobbyLevelRewardManager::ClickProfile, Inside(rootObj));
    Child<ScrollView> NAMED(scrollView, Inside(rootObj));
    Child<Grid> NAMED(rowGrid, Inside(scrollView));
    Template<LobbyLevelRewardObj> NAMED(objPref, Inside(rowGrid));
    Child<Object> NAMED(expBubble, Inside(scrollView));
    Child<Label> NAMED(expLevelLabel, Inside(expBubble));
    Child<Label> NAMED(expLabel, Inside(expBubble));
    Child<Panel> NAMED(frontPanel, Inside(rootObj));  // over the track
    Child<Sprite> NAMED(leftArrow, Inside(frontPanel));
    Child<Sprite> NAMED(rightArrow, Inside(frontPanel));
    Click NAMED(getAllButton, &LobbyLevelRewardManager::ClickGetAll, Inside(frontPanel));
};

}  // namespace vyr

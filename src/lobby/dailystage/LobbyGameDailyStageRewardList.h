// What each win of the day brings, and the way to the next match.
#pragma once
#include "ui/Rows.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class LobbyGameDailyStageManager;
// Declared ahead, because Rows and Template below name it before its definition at the end of the
// header.
class LobbyGameDailyStageRewardListObj;
class StepTrack;
struct RewardGoodFixed;

class LobbyGameDailyStageRewardList : public Component {
  public:
    void Init(LobbyGameDailyStageManager* manager);
    void Show();
    void Hide() { Off(); }

  private:
    void ClickStartBtn();
    void GameStart();
    void ClickUseSkipTicket();
    void StartDailyStage();
    void ResultDailyStageStart();

    Ref<LobbyGameDailyStageManager> _manager;
    Rows<LobbyGameDailyStageRewardListObj> _objList;

    Child<Object> NAMED(rewardListObj);  // slides in
    // Inside takes rewardListObj as the parent, and members are constructed in the order of their
    // declaration. So keep a parent above what lies in it: rewardListObj, then rewardRow, then
    // rewardPattern.
    Child<Object> NAMED(rewardRow, Inside(rewardListObj));
    Template<LobbyGameDailyStageRewardListObj> NAMED(rewardPattern, Inside(rewardRow));
    Child<StepTrack> NAMED(steps, Inside(rewardListObj));
    Child<Label> NAMED(cannotTryLabel);
    Click NAMED(startButton, &LobbyGameDailyStageRewardList::ClickStartBtn);
};

// One entry, the type that both _objList and rewardPattern are made for. Its content comes in
// through Set: the reward and two flags.
class LobbyGameDailyStageRewardListObj : public Component {
  public:
    void Set(const RewardGoodFixed& reward, bool isDone, bool isNext);

  private:
    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(imgSprite);
    Child<Sprite> NAMED(checkSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(countLabel);
};

}  // namespace vyr

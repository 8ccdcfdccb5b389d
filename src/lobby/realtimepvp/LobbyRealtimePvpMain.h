// The first view of matches in real time. Whenever it shows, it tells what has come since: the point of the
// last match, a new box, the reward of an ended season, the result of a match that was watched.
#pragma once
#include "client/Gains.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class LobbyRealtimePvpMainHotTime;
class LobbyRealtimePvpMainLeague;
class LobbyRealtimePvpMainTier;
class LobbyRealtimePvpMainTimeBoxes;
class LobbyRealtimePvpManager;

class LobbyRealtimePvpMain : public Component {
  public:
    void Init(LobbyRealtimePvpManager* screen);
    void Show();
    void Hide() { Off(); }

    // ---- for its parts ----

    bool HasEntered() const;  // the screen's entry is over: shows may begin
    // The coins that fly in count up from what was there before them.
    void HoldRealPvpCoin(int32_t gained);
    Routine CoPlayRealPvpCoinReward(glm::vec3 from);

  private:
    using Action = std::function<void()>;
    Routine CoShow();
    void ShowTier();
    Routine CoPlayTierPointUp();
    void ShowWatchedResult();
    void ShowBoxReward(int32_t boxClassId, const Gains& gains);
    void ChangeRealPvpCoin(int32_t value);
    void AddRealPvpCoin();
    void RefreshPurse();

    void ClickStartBtn();
    void ClickFriendshipBtn();
    void ClickStoreBtn();
    void ClickRankingBtn();
    void ClickSeasonRewardBtn();

    Ref<LobbyRealtimePvpManager> _screen;
    RoutineHandle _coShow;
    Ref<CommonEffect> _addRealPvpCoinEffect;
    int32_t _startRealPvpCoin = 0;
    bool _isHoldingCoin = false;

    Child<LobbyRealtimePvpMainTier> NAMED(realtimePvpTier);
    Child<LobbyRealtimePvpMainLeague> NAMED(realtimePvpLeague);
    Child<LobbyRealtimePvpMainTimeBoxes> NAMED(timeBoxes);
    Child<Label> NAMED(fanLimitLabel);
    Child<Sprite> NAMED(realPvpCoinSprite);
    Child<Label> NAMED(realPvpCoinLabel);
    Click NAMED(storeButton, &LobbyRealtimePvpMain::ClickStoreBtn);
    Click NAMED(rankingButton, &LobbyRealtimePvpMain::ClickRankingBtn);
    Click NAMED(seasonRewardButton, &LobbyRealtimePvpMain::ClickSeasonRewardBtn);
    Click NAMED(friendshipButton, &LobbyRealtimePvpMain::ClickFriendshipBtn);
    Click NAMED(startButton, &LobbyRealtimePvpMain::ClickStartBtn);
    Child<Label> NAMED(startBtnLabel, Inside(startButton));
    Child<LobbyRealtimePvpMainHotTime> NAMED(hotTime);
};

}  // namespace vyr

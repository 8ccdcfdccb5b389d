// How the player's division stands in the season, with the schools of the day and what the day's points bring.
#pragma once
#include "lobby/pvp/RankedPlayerObj.h"

namespace engine {
class Label;
class Picture;
class Timeline;
}  // namespace engine

namespace vyr {
using namespace engine;

class Countdown;
class LobbyGameDailyReward;
class RowList;

class LobbyGameDailyRankingObj : public RankedPlayerObj {};

class LobbyGameDailyRanking : public Component {
  public:
    void Init();
    void Show();
    void Hide() { Off(); }

    Child<Countdown> NAMED(remainTimeLabel);

  private:
    void ShowSchools();
    void RankingRefresh(bool isSuccess);
    void SetObj(int index, LobbyGameDailyRankingObj& row);
    void ShowMore(bool isSuccess);
    void RefreshMyRanking();
    void ShowWithoutRank(bool hasSquad);
    void ClickRewardBtn();

    Ref<Timeline> _timeline;

    Children<Picture> NAMED(schoolTextures, 2);
    Children<Label> NAMED(schoolLabels, 2);
    Children<Object> NAMED(selectSprites, 2);
    Click NAMED(rewardButton, &LobbyGameDailyRanking::ClickRewardBtn);
    Child<RowList> NAMED(rankingList);
    Child<LobbyGameDailyRankingObj> NAMED(myRankObj);
    Child<LobbyGameDailyReward> NAMED(dailyReward);
};

}  // namespace vyr

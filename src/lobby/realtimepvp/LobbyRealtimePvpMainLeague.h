// The league above all tiers: the player's own place, and the best of it.
#pragma once
#include "lobby/pvp/RankedPlayerObj.h"

namespace vyr {

class Countdown;
class RowList;

class LobbyRealtimePvpMainLeagueRankingObj : public RankedPlayerObj {};

class LobbyRealtimePvpMainLeague : public Component {
  public:
    void Show();
    void OnWake() override;

  private:
    void SetRankingObj(int index, LobbyRealtimePvpMainLeagueRankingObj& obj);

    Child<Countdown> NAMED(remainTime);
    Child<Label> NAMED(myRankingLabel);
    Child<Label> NAMED(myPointLabel);
    Child<RowList> NAMED(rankingList);
};

}  // namespace vyr

// The season of matches against stored squads: where the player stands, whom he can play against, and what he
// has earned. It is fetched anew whenever it shows.
#pragma once
#include "data/enums/ResultCode.h"
#include "engine/Component.h"
#include "engine/Event.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class Countdown;
class LobbySquadPvPCoolTimeReward;
class LobbySquadPvPDailyReward;
class LobbySquadPvPInfoTargetContainer;
class LobbySquadPvPPlayerObj;
class PlayerPvpTargetInstance;

class LobbySquadPvPInfo : public Component {
  public:
    Event<> Next;  // to the own squad

    void Show();
    void Hide() { Off(); }
    const PlayerPvpTargetInstance* GetFocusPlayer() const;  // none: there is no opponent

    void OnWake() override;

  private:
    using Action = std::function<void()>;
    Routine CoRefresh();
    void Refresh();
    void ShowMe();
    void ShowTargets();
    void GetDefRecord(Action end);

    void ClickNextBtn();
    void ClickTargetChangeBtn();
    void ChangeTargets();
    void ClickRankingBtn();
    void ClickRewardBtn();
    void ClickStoreBtn();

    RoutineHandle _coRefresh;

    Child<LobbySquadPvPPlayerObj> NAMED(myPlayerObj);
    Child<LobbySquadPvPDailyReward> NAMED(dailyReward);
    Child<LobbySquadPvPCoolTimeReward> NAMED(coolTimeReward);
    Click NAMED(rankingButton, &LobbySquadPvPInfo::ClickRankingBtn);
    Click NAMED(rewardButton, &LobbySquadPvPInfo::ClickRewardBtn);
    Click NAMED(storeButton, &LobbySquadPvPInfo::ClickStoreBtn);
    Child<Label> NAMED(remainCountLabel);
    Click NAMED(nextButton, &LobbySquadPvPInfo::ClickNextBtn);

    Child<Countdown> NAMED(targetChangeRemainTime);
    Child<LobbySquadPvPInfoTargetContainer> NAMED(targetContainer);
    Click NAMED(targetChangeButton, &LobbySquadPvPInfo::ClickTargetChangeBtn);
    Child<Label> NAMED(targetChangeBtnLabel, Inside(targetChangeButton));
};

}  // namespace vyr

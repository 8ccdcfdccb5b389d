// The broadcast league: the day's matches, live or over, whom the player cheers for, and the player of the
// season. It follows the league's day by itself.
//
//   lobby->ChangeLobbyScene(SceneType::LobbyOnAir, SceneLobbyOnAir{});
#pragma once
#include <memory>

#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
}

namespace vyr {

class LobbyOnAirBettingGame;
class LobbyOnAirGameList;
class LobbyOnAirNewSeasonObj;
class LobbyOnAirShowUnit;
struct Gains;
struct OnAirGameResult;
struct ResponseOnAirBettingTakeReward;
struct ResponseOnAirGetInfo;
struct WebResponseOnAirGetDayResult;
enum class ResultCode : int32_t;

class LobbyOnAirManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyOnAir; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsHideBottomMenu() const override { return true; }
    bool IsLockTimeLineEnd() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "KORVAN!! TV"; }
    HelpType GetHelpType() const override { return HelpType::VyrTv; }
    void InitDetail() override;
    void CurrentRefresh() override;

    void ClickSupplyBettingGoldBtn();
    void StopDownloads() { _coDownload.Stop(); }  // the player watches a match: that one comes first

    // Of today; none before its matches, or when the server left it out.
    static const OnAirGameResult* GetGameResult(uint32_t gameId);
    // The matches of the day before, as long as they are shown; none from the first bets of today on.
    static const WebResponseOnAirGetDayResult* ResultsOfBefore();

  private:
    Routine CoEnter();
    void ShowLeague();
    void ShowSeasonState(const ResponseOnAirGetInfo& info);
    Routine CoShowUnit();
    Routine CoShowLevelUp();
    Routine CoTimeCheck();
    Routine CoDownload();

    void OnAirBettingTakeRewardCheck();
    void ResultOnAirBettingTakeReward(const ResponseOnAirBettingTakeReward& answer, const Gains& gains);
    void ErrorOnAirBettingTakeReward(ResultCode code);
    void RefreshProperty();
    void ClickStore();

    DateTime _lastRequest;
    bool _isNewSeason = false;
    std::shared_ptr<const OnAirBettingInstance> _settledBet;  // the last one whose reward was asked for
    RoutineHandle _coEnter, _coTimeCheck, _coDownload;

    Child<Label> NAMED(seasonStateLabel, Inside(rootObj));
    Child<Label> NAMED(liveCoinLabel, Inside(rootObj));
    Child<Label> NAMED(bettingGoldLabel, Inside(rootObj));
    Click NAMED(supplyButton, &LobbyOnAirManager::ClickSupplyBettingGoldBtn, Inside(rootObj));
    Click NAMED(storeButton, &LobbyOnAirManager::ClickStore, Inside(rootObj));
    Child<LobbyOnAirBettingGame> NAMED(bettingGame, Inside(rootObj));
    Child<LobbyOnAirGameList> NAMED(gameList, Inside(rootObj));
    Child<LobbyOnAirNewSeasonObj> NAMED(newSeasonObj, Inside(rootObj), StartsOff);
    Child<LobbyOnAirShowUnit> NAMED(showUnit, Inside(rootObj));  // stands before the new season's band
};

}  // namespace vyr

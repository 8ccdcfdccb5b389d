// The result of a match. It loads itself on top of the match, tells who has won, lets the match go, and then
// shows what belongs to that kind of match.
//
//   BattleResultManager::ShowResult(outcome);  // the player has his rewards already
#pragma once
#include <optional>

#include "engine/Component.h"
#include "engine/draw/Color.h"
#include "match/result/BattleOutcome.h"
#include "ui/ports/BattlePort.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class BattleResultEndContainer;
class BattleResultType;
class BattleResultTypePvP;
class BattleResultTypeStage;
class ResultCamera;

class BattleResultManager : public Component, public BattleResultPort {
  public:
    static BattleResultManager* GetInstance();  // none but for results
    static void DefineScenes();

    static void ShowResult(BattleOutcome outcome);
    static void ShowDailyStageSkipResult(Gains gains);  // a ticket was used in place of a match
    // Comes before the result of a match that counts for a season.
    static void SetSeasonResult(int32_t prevPoint, int32_t currentPoint, int32_t prevRank,
                                int32_t currentRank);

    const BattleOutcome& Outcome() const { return _outcome; }
    void Clear() override { Close(); }
    bool CanResultFinish() const override;
    void EscapeResult();  // the device's back key

    void OnWake() override;
    void OnReady() override;

  private:
    bool IsWatched() const;
    void ShowBanner();
    Routine CoShow();
    Routine CoShowPanel();  // once the player is logged in, and everything is of today
    void LeaveMatch();
    bool LeaveAtOnce();
    Routine CoRefreshSeason();
    void ShowPanel();
    BattleResultType* PanelOf(BattleType type) const;  // none for kinds without one

    BattleOutcome _outcome;
    std::optional<Color> _background;  // of the camera, once the match has gone
    Ref<BattleResultType> _panel;

    Child<ResultCamera> NAMED(camera);
    Child<Panel> NAMED(rootObj);
    Child<BattleResultTypeStage> NAMED(stage, Inside(rootObj), StartsOff);
    Child<BattleResultTypePvP> NAMED(pvp, Inside(rootObj), StartsOff);
    Child<BattleResultEndContainer> NAMED(endContainer);
};

}  // namespace vyr

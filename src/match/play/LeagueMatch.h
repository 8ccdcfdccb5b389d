// Two schools of the league play a match by themselves; then the next two begin. One camera sees the whole
// court, and a line tells the score.
#pragma once
#include "match/play/BattleBase.h"

namespace engine {
class Camera;
class Label;
}  // namespace engine

namespace vyr {

class BattleCamera;
class BattleReferees;
class CourtFloor;

class LeagueMatch : public BattleBase {
  public:
    // "match", which goes on for ever, and "one match", which prints its result and quits.
    static void DefineScenes();

    Child<BattleCamera> NAMED(courtCamera);
    Child<Camera> NAMED(interfaceCamera);
    Child<CourtFloor> NAMED(floor);
    Child<BattleReferees> NAMED(referees);
    Child<Label> NAMED(scoreLabel);

    std::string GetScoreText() const;  // "Harbour 25 : 19 Summit (sets 1 : 0)"

    void OnWake() override;
    void SetLocalPlayDetail(VyrBattlePlay& battlePlay) override;
    bool IsShowLog() const override { return true; }
    bool IsAuto() const override { return true; }
    void InitDetail() override;
    void PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) override;
    Routine NoticeActionInitGameDetail(const VyrBattleActionResultInitGame* data) override;
    Routine NoticeActionScoreDetailAfterMoveBall(VyrBattleActionResultScore data) override;
    Routine NoticeActionSetResultDetail(VyrBattleActionResultSetResult data) override;
    Routine NoticeActionEndGameDetail(const VyrBattleActionResultEndGame* data) override;

  protected:
    virtual void Finish() { ResetGame(); }  // the match is over

  private:
    void RefreshScore();

    std::array<uint8_t, 2> _scores{}, _setScores{};
};

}  // namespace vyr

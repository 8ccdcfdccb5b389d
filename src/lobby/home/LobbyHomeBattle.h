// The squad in training plays on the home screen's court, one match after the other. Nobody decides anything,
// and nothing of it is told to the server.
#pragma once
#include "match/play/BattleBase.h"

namespace vyr {

class LobbyHomeManager;

class LobbyHomeBattle : public BattleBase {
  public:
    static LobbyHomeBattle* MakeNew();  // it survives changes of screens
    void SetManager(LobbyHomeManager* manager);
    void RefreshScore();
    bool IsOfCurrentSquad() const;  // the same players, in the same shirts
    void DestroySelf() { GetObject()->Destroy(); }

    void SetLocalPlayDetail(VyrBattlePlay& battlePlay) override;
    bool IsShowLog() const override { return false; }
    bool IsAuto() const override { return true; }
    void InitDetail() override;
    void ObjOffDetail() override;
    void OnLateStep() override;
    void PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) override;

    // The court is seen from the first moment on, so nobody walks in.
    std::optional<glm::vec3> GetPresentationPlace(const BattleUnit& unit, int32_t place) const override;
    Routine NoticeActionInitUnitDetail(const VyrBattleActionResultInitUnit* data) override;
    Routine NoticeActionReadyServeDetailPrevResetPosition(VyrBattleActionResultReadyServe data) override;
    Routine NoticeActionScoreDetailPrevMoveBall(VyrBattleActionResultScore data) override;
    Routine NoticeActionSetResultDetail(VyrBattleActionResultSetResult data) override;
    Routine NoticeActionAddBuff(VyrBattleActionResultAddBuff) override { return {}; }
    Routine NoticeActionEndGameDetail(const VyrBattleActionResultEndGame* data) override;

  private:
    void MarkStrongest();

    Ref<LobbyHomeManager> _manager;
    int32_t _school = 0;
    Array<uint64_t> _unitIds;
    uint8_t _setScoreA = 0, _setScoreB = 0;    // points of the current set
    uint8_t _setResultA = 0, _setResultB = 0;  // sets won
};

}  // namespace vyr

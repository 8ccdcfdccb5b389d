// Plays a match back on a court. The match itself is decided elsewhere and told in notices, each a short list
// of actions. They wait in a queue; each action has a handler, a routine that moves units and ball. The next
// action begins when the handler has ended, so what the court shows sets the pace.
//
//   struct DemoCourt : BattleBase {          // runs its own match
//       void SetLocalPlayDetail(VyrBattlePlay& battlePlay) override { battlePlay.SetRandomMatch(…); }
//       bool IsShowLog() const override { return false; }
//       bool IsAuto() const override { return true; }
//   };
//   court->Init();
//
// Handlers call steps whose names end in Detail: here they do nothing, each court overrides those that it
// needs.
#pragma once
#include <glm/vec3.hpp>
#include <optional>

#include "client/records/BattleAddFanCoinData.h"
#include "match/court/BattleCourt.h"

namespace vyr {

class BattleBase : public BattleCourt {
  public:
    BattleBase();
    ~BattleBase() override;

    // ---- Life ----

    // Once. The action runs when all units are there.
    void Init(std::function<void()> initEndAction = nullptr);
    void ResetGame();  // a new match on the same court
    void ObjOff();     // hides the court, and
    void ObjOn();      // shows it: the last play begins again
    void SetPause(bool isPause);
    void SkipToEnd();  // leaves what is being played, and whatever comes before the end of the match

    // ---- Notices ----

    void AddNotice(std::shared_ptr<const VyrBattleNotice> notice);
    Routine PlayNoticeData();  // the next notice of the queue, if there is one
    bool HasNotice() const { return _currentNoticeIndex < _noticeQueue.size(); }

    // ---- How the match stands ----

    bool IsFastMode = false;
    bool IsFullAutoMode = false;  // no player decides anything
    bool IsChangingLock = false;  // no substitution now
    vyr::FeverState FeverState{};
    int32_t FeverProgress = 0;

    bool IsWaitingSelect() const { return _isWaitingSelect; }
    bool IsChangingOrder() const { return _isChangingOrder; }
    bool IsRotating() const { return _isRotating; }
    uint8_t CurrentServeTeam() const { return _currentServeTeam; }
    const Ref<BattleUnit>& InUnit() const { return _inUnit; }  // of the substitution that is shown
    const Ref<BattleUnit>& OutUnit() const { return _outUnit; }
    // The match that this court runs itself; or none.
    VyrBattlePlay* LocalBattlePlay() const { return _localBattlePlay.get(); }

    // ---- Line-up and places (LineUp.cpp) ----

    void AddUnit(const VyrBattleUnitArg& arg, const VyrBattlePlayerArg* playerArg);
    uint8_t GetRotatePositionByArrayIndex(uint8_t team, int32_t unitArrayIndex) const;
    void SetRotate(const VyrBattleActionResultRotate& data);
    void RefreshBattleUnitPosition();  // everybody to its place at once
    void InitBattleUnitPosition();     // to where the teams come on
    void MoveBattleUnitCourtOut(bool isEndGame);
    void MoveCourtOutBattleUnitChangeCourt();
    // Everybody walks to its place, the server to the serve spot.
    Routine CoRefreshPositions(uint32_t serveUnitId);

    // ---- Choosing skills (SkillChoice.cpp) ----

    virtual void SendOrder(const IVyrBattleOrder& order);
    void SetSkill(BattleUnit* unit, float showTime, SkillInfo::SkillType type, UnitAniType aniType,
                  SkillInfo::TossState tossState, SkillInfo::ReceiveState receiveState,
                  TossCondition tossCondition, bool playAni) override;
    virtual void SetUnitSkillCard(BattleUnit& unit, float showTime, SkillInfo::SkillType type,
                                  SkillInfo::TossState tossState, SkillInfo::ReceiveState receiveState,
                                  TossCondition tossCondition);
    void SetSelectSkill(uint32_t unitId, int32_t skillClassId) {
        _unitSelectSkillClassIds.Set(unitId, skillClassId);
    }
    int32_t GetSelectSkillClassId(uint32_t unitId) const;  // 0: none yet
    void ClearSelectSkill(uint32_t unitId) { _unitSelectSkillClassIds.Remove(unitId); }
    // The target unit may be none.
    bool CanUseSkill(const BattleUnit& unit, const BattleUnit* targetUnit,
                     const UnitSkillInfo::SkillData& skill, SkillInfo::SkillType currentUseType,
                     const BallState& ball, bool checkSkillLevel, bool checkAuto, uint32_t& targetId);
    bool IsPossibleTossTarget(const BattleUnit& useUnit, const BattleUnit& targetUnit,
                              const SkillInfo& skill) const;
    Routine WaitForSelecting() override;  // notices go on playing meanwhile
    virtual Routine ScoreWaitForSelecting();

    // ---- Health and fans (ConditionNotices.cpp) ----

    void BattleBallHit(BattleUnit& unit, const SkillInfo& skill);  // a unit plays the ball
    void ShowAddFanCoin(const BattleUnit& unit, const SkillInfo* skill) override;
    void HealUnit(const VyrBattleActionResultHealUnit& data);

    // ---- What courts do differently ----

    // Sets up a match that this court runs itself.
    virtual void SetLocalPlayDetail(VyrBattlePlay& battlePlay) = 0;
    virtual bool IsShowLog() const = 0;  // notices and orders are logged
    virtual bool IsAuto() const = 0;     // the local player's skills are chosen for him
    virtual bool IsSkipInit() const { return false; }
    virtual void InitDetail() {}  // before ball and net are made
    virtual void InitForObjects();
    virtual Routine CoPlayLoading();
    // False: the rest of the notice is dropped.
    virtual bool PlayNoticeDataCheck(const IBattleActionResult& data, BattleGameState nextState) {
        return true;
    }
    virtual void NoticeAction(const VyrBattleNotice& notice, uint32_t targetPlayerId);
    virtual void DirectNoticeAction(const IBattleActionResult& data) {}  // when it arrives, before its turn
    virtual void NoteBrokenOff() {}  // the match that this court runs itself has failed
    virtual void SetPauseDetail() {}
    virtual bool IsHeld() const { return false; }  // nobody can let it go on now
    virtual void ObjOffDetail() {}

    virtual Routine NoticeActionInitGameDetail(const VyrBattleActionResultInitGame* data) { return {}; }
    virtual Routine NoticeActionInitUnitDetail(const VyrBattleActionResultInitUnit* data) { return {}; }
    virtual Routine NoticeActionInitSchoolDetail(const VyrBattleActionResultInitSchool* data) { return {}; }
    virtual void SendBattleOrderReady(const VyrBattleActionResultInitUnit& data);
    virtual Routine NoticeActionPrevRotateDetail(const VyrBattleActionResultRotate* data) { return {}; }

    // The numbers that decide a play. Units may be none.
    virtual void PlayShowServeStat(BattleUnit* attacker, int32_t skillClassId, BattleUnit* receiveUnit) {}
    virtual void PlayShowTossStat(BattleUnit* tossUnit, int32_t skillClassId, BattleUnit* toUnit) {}
    virtual void PlayShowAttackStat(BattleUnit* attacker, int32_t skillClassId, BattleUnit* tossUnit,
                                    int32_t tossSkillClassId, BattleUnit* receiveUnit) {}
    virtual void PlayShowReceiveStat(BattleUnit* attacker, int32_t attackSkillClassId, BattleUnit* tossUnit,
                                     int32_t tossSkillClassId, BattleUnit* receiveUnit,
                                     int32_t receiveSkillClassId) {}

    virtual Routine NoticeActionReadyServeDetailPrevResetPosition(VyrBattleActionResultReadyServe data) {
        return {};
    }
    virtual Routine NoticeActionReadyServeDetailAfterResetPosition(VyrBattleActionResultReadyServe data) {
        return {};
    }
    virtual Routine NoticeActionServeDetail(VyrBattleActionResultServe data) { return {}; }
    virtual Routine NoticeActionReceiveDetail(VyrBattleActionResultReceive data) { return {}; }
    virtual Routine NoticeActionTossDetail(VyrBattleActionResultToss data) { return {}; }
    virtual Routine NoticeActionAttackDetail(VyrBattleActionResultAttack data) { return {}; }
    virtual Routine NoticeActionScoreDetailPrevMoveBall(VyrBattleActionResultScore data) { return {}; }
    virtual Routine NoticeActionScoreDetailAfterMoveBall(VyrBattleActionResultScore data) { return {}; }
    virtual Routine NoticeActionSetResultDetail(VyrBattleActionResultSetResult data) { return {}; }
    virtual Routine NoticeActionReserveChange(VyrBattleActionResultReserveChange data) { return {}; }
    virtual Routine NoticeActionChangeUnitDetail(VyrBattleActionResultChangeUnit data) { return {}; }
    virtual void FinishSelect(const VyrBattleActionResultFinishSelect& data) {}
    virtual Routine NoticeActionAddBuff(VyrBattleActionResultAddBuff data);
    virtual void AddBuff(const VyrBattleActionResultAddBuff& data) {}
    virtual Routine NoticeActionUseSpecialDetail(VyrBattleActionResultUseSpecial data) { return {}; }
    virtual Routine NoticeActionFindTargetDetail(VyrBattleActionResultFindTarget data) { return {}; }
    virtual Routine NoticeActionWarningDetail(VyrBattleActionResultWarning data) { return {}; }
    virtual Routine NoticeActionOnlinePlayerDetail(VyrBattleActionResultOnlinePlayer data) { return {}; }
    virtual Routine NoticeActionEndGameDetail(const VyrBattleActionResultEndGame* data) { return {}; }
    virtual Routine NoticeActionFeverModeDetail(VyrBattleActionResultFeverMode data) { return {}; }
    virtual Routine NoticeActionUnitFanDetail(const VyrBattleActionResultUnitFan* data) { return {}; }
    virtual Routine NoticeActionStartSpecialAttackDetail(VyrBattleActionResultStartSpecialAttack data) {
        return {};
    }
    virtual void UnitHealthUpdateDetail() {}
    virtual void BattleBallHitDetail(BattleUnit& unit, const SkillInfo& skill) {}
    virtual void ShowAddFanCoin(const BattleAddFanCoinData& data) {}
    virtual void ShowUnitChangeBoard() {}
    // Where the line-up waits for the first serve of a set; none: where it comes on.
    virtual std::optional<glm::vec3> GetPresentationPlace(const BattleUnit& unit, int32_t place) const {
        return std::nullopt;
    }
    // Where a substitute comes on, and whom he replaces goes off.
    virtual glm::vec3 GetEntryPlace(const BattleUnit& unit, bool isReverseCourt) const;
    // False: it leaves the court.
    virtual bool WalkToOtherEnd(BattleUnit& unit, int32_t place) {
        return false;
    }
    virtual bool IsStayingAfterMatch(const BattleUnit& unit) const { return false; }

  protected:
    bool _isBattleLogin =
        false;  // the match was entered by logging in again: the line-up stands in its places

    Routine CoPlayNotice();
    Routine CoServeAfterAll();  // if the serve has waited for a substitution, which is refused
    Routine CoLocalPlay();
    Routine CoLocalUpdate();

    // All of the match, in the order of arrival.
    std::vector<std::shared_ptr<const VyrBattleNotice>> _noticeQueue;
    size_t _currentNoticeIndex = 0;       // the next one to play
    int32_t _currentNoticeDataIndex = 0;  // the action with which it begins
    // Notices before this one are played again, and each waits for the ball: the match does so only once.
    size_t _playedNoticeCount = 0;
    std::unique_ptr<VyrBattlePlay> _localBattlePlay;
    RoutineHandle _coPlayNotice, _coLocalUpdate;

    bool _isWaitingSelect = false;  // for the local player's card
    bool _isEndGame = false;
    bool _isChangingOrder = false;  // the local player has asked for a substitution
    bool _isRotating = false;
    bool _isUnitPosInit = false;  // the teams have been placed once
    Ref<BattleUnit> _inUnit, _outUnit;
    int32_t _currentTotalAddFan = 0;  // by the player's own units in this match

  private:
    using CoNoticeAction = std::function<Routine(const IBattleActionResult& data)>;
    template <class Record>
    void AddNoticeAction(Routine (BattleBase::*handler)(Record));
    void AddNoticeActions();
    void MakeBall();
    void ForgetMatch();
    void StartPlayback();
    void StopPlayback();
    void StopUnits();
    RoutineHandle PlayNextNotice();
    Routine CoLogErrors(Routine routine, std::string what);

    // ---- The handlers, each in the file of its kind ----

    Routine NoticeActionInitGame(const VyrBattleActionResultInitGame* data);  // LineUp.cpp
    Routine NoticeActionInitUnit(const VyrBattleActionResultInitUnit* data);
    Routine NoticeActionInitSchool(const VyrBattleActionResultInitSchool* data);
    Routine NoticeActionRotate(const VyrBattleActionResultRotate* data);
    Routine NoticeActionChangeUnit(VyrBattleActionResultChangeUnit data);
    Routine NoticeActionReadyServe(VyrBattleActionResultReadyServe data);  // RallyNotices.cpp
    Routine NoticeActionServe(VyrBattleActionResultServe data);
    Routine NoticeActionReceive(VyrBattleActionResultReceive data);
    Routine NoticeActionToss(VyrBattleActionResultToss data);
    Routine NoticeActionAttack(VyrBattleActionResultAttack data);
    Routine NoticeActionScore(VyrBattleActionResultScore data);
    Routine NoticeActionSetResult(VyrBattleActionResultSetResult data);
    Routine NoticeActionEndGame(const VyrBattleActionResultEndGame* data);
    Routine NoticeActionSkillPoint(const VyrBattleActionResultSkillPoint* data);  // SkillNotices.cpp
    Routine NoticeActionFinishSelect(VyrBattleActionResultFinishSelect data);
    Routine NoticeActionUseSpecial(VyrBattleActionResultUseSpecial data);
    Routine NoticeActionUseSpecialDetailPlay(VyrBattleActionResultUseSpecial data);
    Routine NoticeActionWarning(VyrBattleActionResultWarning data);
    Routine NoticeActionFindTarget(VyrBattleActionResultFindTarget data);
    Routine NoticeActionStartSpecialAttack(VyrBattleActionResultStartSpecialAttack data);
    Routine NoticeActionUnitHealth(VyrBattleActionResultUnitHealth data);  // ConditionNotices.cpp
    Routine NoticeActionResetBuff(VyrBattleActionResultResetBuff data);
    Routine NoticeActionRemoveBuff(VyrBattleActionResultRemoveBuff data);
    Routine NoticeActionHealUnit(VyrBattleActionResultHealUnit data);
    Routine NoticeActionFeverMode(VyrBattleActionResultFeverMode data);
    Routine NoticeActionAddFanCoin(VyrBattleActionResultAddFanCoin data);
    Routine NoticeActionUnitFan(const VyrBattleActionResultUnitFan* data);
    Routine NoticeActionSendEmoticon(VyrBattleActionResultSendEmoticon data);
    Routine NoticeActionOnlinePlayer(VyrBattleActionResultOnlinePlayer data);

    bool IsSignedIn(const VyrBattlePlayerArg* player) const;
    bool IsAway(const UnitInfo& unit) const;
    bool IsTrackedUnit(uint32_t unitId) const;
    template <class Place>
    void ForLineUps(Place place);
    void SetOnCourt(BattleUnit& unit, bool isOnCourt);
    float WalkTo(BattleUnit& unit, glm::vec3 target, bool isServer);
    Routine CoRunUpToServe(Ref<BattleUnit> server, glm::vec3 runUp);
    RoutineHandle ShowSkillDirection(uint32_t unitId, int32_t skillClassId);

    Dict<ActionResultType, CoNoticeAction> _noticeActions{Present};
    std::vector<RoutineHandle> _noticePasses;  // of notices that are played while a handler waits
    std::vector<uint8_t> _tempBuffer = std::vector<uint8_t>(4096);  // notices are copied through it
    std::function<void()> _initEndAction;

    uint8_t _currentServeTeam = 0;
    uint32_t _lastServeUnitId = 0;
    bool _isFirstServe = false;   // the next one is the first of the match
    bool _isFirstRotate = false;  // likewise
    bool _isServeLeft = false;    // for a substitution that is ordered

    Dict<uint32_t, int32_t> _unitSelectSkillClassIds{Present};  // by unit: the skill of its present action
    std::vector<VyrBattleActionResultUseSpecial> _useSpecialActionList;  // the first one is being shown
    std::vector<VyrBattleActionResultUseSpecial> _scoreBlockSkillList;   // these wait for the point to end
    std::vector<VyrBattleActionResultHealUnit> _scoreBlockHealList;      // likewise
    Dict<uint32_t, int32_t> _myUnitFanList{Present};                     // by unit: its fans of this match
    std::vector<BattleAddFanCoinData> _delayShowAddFanCoinList;
};

}  // namespace vyr

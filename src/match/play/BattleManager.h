// The match scene: the court, everything that lies over it, and who leads the match. BattleEntry says which
// one.
//
// Notices come from a simulation on this device, from the server, or from a replay; orders go back the same
// way. What belongs together stands in a part of its own: the choice of skills in turns, the buttons in
// options, the cards, boards and alarms in hud/. What the court shows at each notice stands beside this file,
// by kind: SetUpShow.cpp, RallyShow.cpp, SkillShow.cpp, SkillTimeline.cpp, StatTexts.cpp. The player's orders
// and the ways out stand in BattleOrders.cpp.
#pragma once
#include <set>

#include "match/play/BattleBase.h"
#include "ui/ports/BattlePort.h"

namespace engine {
class Panel;
}  // namespace engine

namespace vyr {

class BattleAssistSkillContainer;
class BattleAutoButton;
class BattleCamera;
class BattleClearReport;
class BattleCrowd;
class BattleClearStarChecker;
class BattleDeuceAlarm;
class BattleEmoticon;
class BattleFeverAlarm;
class BattleHudManager;
class BattleKickOff;
class BattleMemberChange;
class BattleNetwork;
class BattleOptions;
class BattlePlayVideo;
class BattleRealPvPWait;
class BattleReferees;
class BattleRotateCamera;
class BattleScoreBoard;
class BattleScoreShow;
class BattleScreenManager;
class BattleSkillCardShow;
class BattleSkillContainer;
class BattleSkillTurns;
class BattleStageAutoRepeat;
class BattleStars;
class BattleUnitChangeBoard;
class BattleMapInfo;
class BattleHitShow;
class CourtFloor;
class InterfaceCamera;
class StageInfo;
enum class UIEffect : int32_t;

class BattleManager : public BattleBase, public BattlePort {
  public:
    static void DefineScenes();           // "Battle" and "BattleLoading"
    static BattleManager* GetInstance();  // none while there is no match

    // ---- The court ----

    Child<CourtFloor> NAMED(floor);
    Child<BattleHitShow> NAMED(hitShow);
    Child<BattleReferees> NAMED(referees);
    Child<BattleCamera> NAMED(battleCamera);
    Child<BattleRotateCamera> NAMED(rotateCamera);

    // ---- What lies over it ----

    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Panel> NAMED(rootPanel);
    Child<BattleHudManager> NAMED(hudManager, Inside(rootPanel));
    Child<BattleScoreBoard> NAMED(scoreBoard, Inside(rootPanel));
    Child<BattleClearStarChecker> NAMED(clearStarChecker, Inside(rootPanel));
    Child<BattleDeuceAlarm> NAMED(deuceAlarm, Inside(rootPanel));
    Child<BattleFeverAlarm> NAMED(feverAlarm, Inside(rootPanel));
    Children<BattleScoreShow> NAMED(scoreShows, 2, Inside(rootPanel));  // left and right
    Child<BattleUnitChangeBoard> NAMED(unitChangeBoard, Inside(rootPanel));
    Child<BattleOptions> NAMED(options, Inside(rootPanel));
    Child<BattleAutoButton> NAMED(autoButton, Inside(rootPanel));
    Child<BattleMemberChange> NAMED(memberChange, Inside(rootPanel));
    Child<BattleStageAutoRepeat> NAMED(stageAutoRepeat, Inside(rootPanel));
    Child<BattleEmoticon> NAMED(emoticon, Inside(rootPanel));
    Child<BattleAssistSkillContainer> NAMED(assistSkillContainer, Inside(rootPanel));
    Child<BattleSkillContainer> NAMED(skillContainer, Inside(rootPanel));
    Child<BattleRealPvPWait> NAMED(realPvPWait, Inside(rootPanel));
    Child<BattleSkillCardShow> NAMED(skillCardShow, Inside(rootPanel));
    Child<BattleScreenManager> NAMED(screenManager, Inside(rootPanel));
    Child<BattlePlayVideo> NAMED(battleVideo, Inside(rootPanel));
    Child<Panel> NAMED(battleLoadingPanel, StartsOff);  // the screen before the match
    Child<Panel> NAMED(popupPanel1);
    Child<Panel> NAMED(popupPanel2);

    // ---- Who leads it ----

    Beside<BattleSkillTurns> NAMED(turns);         // who chooses skills
    Beside<BattleStars> NAMED(stars);              // how far the stage's conditions are met
    Beside<BattleKickOff> NAMED(kickOff);          // from the set-up to the first serve
    Beside<BattleNetwork> NAMED(network);          // what the server says meanwhile
    Beside<BattleClearReport> NAMED(clearReport);  // the end
    Beside<BattleCrowd> NAMED(crowd);

    // ---- How it stands ----

    struct Standing {
        uint8_t MyTeam = 1, EnemyTeam = 2;
        int32_t EnemyTeamSchoolId = 0;
        DateTime StartDate;                          // as the steady time counts it
        uint8_t FinalSetResult = 0, FinalScore = 0;  // sets and points that win
        std::array<uint8_t, 2> Scores{};             // of the running set, by team
        std::array<uint8_t, 2> SetResults{};         // sets won
        uint8_t SetFirstServeTeam = 0;               // in the first set; 0: nobody has served yet
        bool IsMyTeamServe = false;
        bool IsPlaying = false;  // from the kick-off to the end
        bool IsGiveUp = false;
        bool IsShowStart = false;  // it begins at its first point, not in the middle
        uint8_t WinTeam = 0;
        uint32_t MvpUnitId = 0;
        std::vector<VyrBattleUnitBasic> UnitRecords;
    };
    Standing Match;
    HashSet<uint32_t> UseSpecialSkillReady{Present};  // units whose assist waits for its moment
    bool IsEndGame() const { return _isEndGame; }
    const std::vector<std::shared_ptr<const VyrBattleNotice>>& Notices() const { return _noticeQueue; }
    bool IsUseDeuce() const;         // a set needs a lead of two points
    const StageInfo* Stage() const;  // none outside the stages
    const VyrBattleCoachArg* MyCoach() const { return GetCoach(Match.MyTeam); }
    bool IsWatcher(uint32_t playerDbId) const;
    bool IsMeWatching() const;
    BattleUnit* GetUnitByRotatePosition(uint8_t team, uint8_t rotatePosition) const;  // or none
    void SetReverseCourt(int32_t totalSetScore);
    void DestroyAllUnits();

    // ---- Orders ----

    void SendOrder(const IVyrBattleOrder& order) override;
    void OrderChangeUnit(uint32_t courtUnitId, uint32_t nextUnitId);  // next unit 0: takes it back
    void SendAssistSkillToServer(uint32_t unitId, int32_t skillClassId);
    void SendSelectTargetStart();
    void SendEmoticon(int32_t classId);
    void GiveUpGame();
    // The substitution that is ordered, and not carried out yet; 0: none.
    uint32_t ChangeCourtUnitId() const { return _changeCourtUnitId; }
    uint32_t ReserveChangeUnitId() const { return _reserveChangeUnitId; }

    void GotoLobbyHome();
    void GotoLobbyRealPvp();
    void GotoLobbyOnAir();

    void RefreshAutoPlay();  // whether it is open, and on

    // ---- Interface (SkillShow.cpp) ----

    void HideHuds();
    void HideUi();
    void ShowUi();
    void ReleaseTutoPause(TutorialInfo::BattleActionType action);  // of a tutorial that waits for this

    // ---- Port ----

    void Clear() override;
    void DestroySelf() override;

    void OnWake() override;
    void OnDestroy() override;

    // ---- What this court does differently ----

    void SetLocalPlayDetail(VyrBattlePlay& battlePlay) override;
    bool IsShowLog() const override { return true; }
    bool IsAuto() const override;
    bool PlayNoticeDataCheck(const IBattleActionResult& data, BattleGameState nextState) override;
    void InitDetail() override;
    void InitForObjects() override;
    Routine CoPlayLoading() override;
    void NoticeAction(const VyrBattleNotice& notice, uint32_t targetPlayerId) override;
    void DirectNoticeAction(const IBattleActionResult& data) override;
    void NoteBrokenOff() override;
    void SetPauseDetail() override;
    bool IsHeld() const override;
    void SetTimeScale(float scale) override;
    float GetSpeedModeTimeScale() const override;
    void SetUnitSkillCard(BattleUnit& unit, float showTime, SkillInfo::SkillType type,
                          SkillInfo::TossState tossState, SkillInfo::ReceiveState receiveState,
                          TossCondition tossCondition) override;
    void SendBattleOrderReady(const VyrBattleActionResultInitUnit& data) override;
    void ClearStarCheck(std::span<const StageClearStarInfo::ClearStarType> exceptions) override;
    void PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) override;

    // SetUpShow.cpp
    Routine NoticeActionInitGameDetail(const VyrBattleActionResultInitGame* data) override;
    Routine NoticeActionInitUnitDetail(const VyrBattleActionResultInitUnit* data) override;

    // RallyShow.cpp
    Routine NoticeActionPrevRotateDetail(const VyrBattleActionResultRotate* data) override;
    Routine NoticeActionReadyServeDetailPrevResetPosition(VyrBattleActionResultReadyServe data) override;
    Routine NoticeActionReadyServeDetailAfterResetPosition(VyrBattleActionResultReadyServe data) override;
    Routine NoticeActionServeDetail(VyrBattleActionResultServe data) override;
    Routine NoticeActionReceiveDetail(VyrBattleActionResultReceive data) override;
    Routine NoticeActionTossDetail(VyrBattleActionResultToss data) override;
    Routine NoticeActionAttackDetail(VyrBattleActionResultAttack data) override;
    Routine NoticeActionScoreDetailPrevMoveBall(VyrBattleActionResultScore data) override;
    Routine NoticeActionScoreDetailAfterMoveBall(VyrBattleActionResultScore data) override;
    Routine ScoreWaitForSelecting() override;
    Routine NoticeActionSetResultDetail(VyrBattleActionResultSetResult data) override;
    Routine NoticeActionEndGameDetail(const VyrBattleActionResultEndGame* data) override;
    void SetFailedReceive(bool isFailedReceive) override { _isFailedReceive = isFailedReceive; }

    // SkillShow.cpp
    Routine NoticeActionReserveChange(VyrBattleActionResultReserveChange data) override;
    Routine NoticeActionChangeUnitDetail(VyrBattleActionResultChangeUnit data) override;
    void FinishSelect(const VyrBattleActionResultFinishSelect& data) override;
    void AddBuff(const VyrBattleActionResultAddBuff& data) override;
    Routine NoticeActionUseSpecialDetail(VyrBattleActionResultUseSpecial data) override;
    Routine NoticeActionFindTargetDetail(VyrBattleActionResultFindTarget data) override;
    Routine NoticeActionWarningDetail(VyrBattleActionResultWarning data) override;
    Routine NoticeActionOnlinePlayerDetail(VyrBattleActionResultOnlinePlayer data) override;
    Routine NoticeActionFeverModeDetail(VyrBattleActionResultFeverMode data) override;
    Routine NoticeActionUnitFanDetail(const VyrBattleActionResultUnitFan* data) override;
    Routine NoticeActionStartSpecialAttackDetail(VyrBattleActionResultStartSpecialAttack data) override;
    void UnitHealthUpdateDetail() override;
    void BattleBallHitDetail(BattleUnit& unit, const SkillInfo& skill) override;
    using BattleBase::ShowAddFanCoin;
    void ShowAddFanCoin(const BattleAddFanCoinData& data) override;
    void ShowUnitChangeBoard() override;
    std::optional<glm::vec3> GetPresentationPlace(const BattleUnit& unit, int32_t place) const override;
    glm::vec3 GetEntryPlace(const BattleUnit& unit, bool isReverseCourt) const override;
    bool WalkToOtherEnd(BattleUnit& unit, int32_t place) override;
    bool IsStayingAfterMatch(const BattleUnit& unit) const override;
    void SetTutorialData(const TutorialInfo::TutoBattleDetail& data) override;
    Routine RefreshTutorial(const TutorialInfo::TutoBattleDetail* data) override;
    void ResetSpecialAttack() override;
    void PlayServeNetFailSound() override;
    void ShowLanding(glm::vec3 place, bool isHeard) override;
    void HearFigure(UnitAniType aniType) override;
    void PlaySkillCardShow(const SkillCardArg& left, const SkillCardArg& right, uint8_t winCard) override;
    void BattleHudSkillNameText(BattleUnit& targetUnit, const SkillInfo& skillInfo,
                                const ShowDataHudNameText& data) override;
    void RotateCameraPlay(UnitAnimator& targetUnit, const ShowDataCameraMoving& data) override;
    void BattleCameraZoom(float scale, float time) override;
    void BattleCameraZoomReset() override;
    void BattleCameraFollow(Object* target, bool isIgnoreTimeScale) override;
    void BattleCameraFollowStop() override;
    void BattleCameraShake(float amount, float duration) override;
    void BattleCameraShow(const ShowDataBattleCamera& data, float speedModeTimeScale) override;
    void BattleCameraResetDefaultLayer() override;
    bool IsBattleCameraPlayingSkillDirection() const override;
    glm::vec3 GetBattleCameraForward() const override;

    // SkillTimeline.cpp
    Routine PlaySkillSprites(const SkillSpriteInfo* skillSpriteInfo, float hitTime, bool endFlash,
                             const std::vector<ShowDataSound>* sounds) override;
    Routine PlaySkillTimeline(Ref<BattleUnit> unit, int32_t skillClassId, const ShowDataSkillTimeline* data,
                              bool isLeftHand, uint32_t toUnitId) override;

    // StatTexts.cpp
    void PlayShowServeStat(BattleUnit* attacker, int32_t skillClassId, BattleUnit* receiveUnit) override;
    void PlayShowTossStat(BattleUnit* tossUnit, int32_t skillClassId, BattleUnit* toUnit) override;
    void PlayShowAttackStat(BattleUnit* attacker, int32_t skillClassId, BattleUnit* tossUnit,
                            int32_t tossSkillClassId, BattleUnit* receiveUnit) override;
    void PlayShowBlockStat(BattleUnit* attacker, int32_t attackSkillClassId, BattleUnit* tossUnit,
                           int32_t tossSkillClassId, BattleUnit* blocker, int32_t blockSkillClassId,
                           BattleUnit* receiveUnit) override;
    void PlayShowReceiveStat(BattleUnit* attacker, int32_t attackSkillClassId, BattleUnit* tossUnit,
                             int32_t tossSkillClassId, BattleUnit* receiveUnit,
                             int32_t receiveSkillClassId) override;

  private:
    friend class BattleClearReport;
    friend class BattleKickOff;
    friend class BattleNetwork;
    friend class BattleSkillTurns;

    void SetLocks();  // of the buttons, by the kind of match
    DeckType UsedDeckType() const;

    // Replays (BattleReplay.cpp)
    Routine CoPlayReplay();
    float GetCurrentReplaySeconds() const;
    void RefreshCurrentTimeReplay();
    bool LeapReplay();
    void ResetByNoticeIndex(size_t noticeIndex);
    void BringBall(uint32_t unitId);
    void ReplayEnd();

    void ShowStat(BattleUnit& unit, float value, const char* icon, Color color);
    const BattleUnit& DrawOpponent(const BattleUnit& unit);

    void SetTeamShadowDir(uint8_t team);
    void ShowUnitHuds();  // of all units, in place of those before
    void SeatBench();     // who does not play now
    Routine CoMakeSpectators(const BattleMapInfo* map);
    Routine CoLandAfterAttack();
    void PlayMusic();                    // as the score asks for it
    bool CanEndSet(uint8_t team) const;  // with the next point
    bool IsSetOver() const;              // by the score
    void LookFromBehind(uint8_t team);    // that serves
    bool IsGreatPoint(uint8_t team) const;
    bool IsOwnTeam(uint8_t team) const;
    void ShowPoint(uint8_t team, const BattleUnit& scorer, bool isGreat);  // on the banner
    void CheerInPlace(uint8_t team, const BattleUnit& scorer);
    glm::vec3 Celebrate(uint8_t team, const Ref<BattleUnit>& scorer);  // around that place
    glm::vec3 RunTogether(uint8_t team, BattleUnit& scorer);
    void LeaveTeam();  // that celebrates
    Routine CoWalkToOtherEnd(Ref<BattleUnit> unit, int32_t place);
    Routine CoRunToCheer(Ref<BattleUnit> unit, glm::vec3 place, glm::vec3 middle, int32_t number);
    Routine CoCheer(Ref<BattleUnit> unit, glm::vec3 middle, int32_t number);
    BattleUnit& GetMiddleUnit(uint8_t team) const;  // of its half
    Routine CoShowScorer(Ref<BattleUnit> scorer, bool isScore, std::optional<glm::vec3> team);
    bool IsAtStart() const;  // neither points nor sets have been played
    void ShowDeuceAlarm();
    void ShowLastPointAlarm();
    float GetTalkTop() const;
    void ShowAlarm(UIEffect effect, bool isForA, bool isForB, bool isKeepPrevAlarm);
    void UseAssistSkill(BattleUnit& unit, int32_t skillClassId);  // it is no longer armed
    void RefreshFeverPercent();
    void RefreshFeverAlarm();

    std::set<std::pair<uint32_t, int32_t>> _shownSkills;  // in this rally: unit and skill
    int32_t _attackCount = 0;                  // in this rally
    int32_t _runs = 0;
    std::vector<RoutineHandle> _cheers;        // of who is glad with the scorer
    std::vector<std::pair<Ref<Object>, float>> _coaches;  // and others beside the court, with the end of their team
    std::vector<float> _replayNoticeTimeList;  // the second at which each notice begins
    uint32_t _changeCourtUnitId = 0, _reserveChangeUnitId = 0;
    int32_t _feverLimitPercent = 0, _feverAddPercent = 0, _feverShowPercent = 0;
    bool _isFailedReceive = false;               // the last point was lost so
    bool _isBallMissing = false;                 // a match that was joined has shown no play yet
    bool _isBattleLoginInitComplete = false;     // it has caught up
    bool _isBattleLoginDeuceAlarmCheck = false;  // and its alarms show without their effects
};

}  // namespace vyr

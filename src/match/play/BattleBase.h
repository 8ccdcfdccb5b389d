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
// needs. Teams are 1 and 2, units and players go by their ids in the match. Points of the court are Vec2 (see
// BattleGround), places in the scene glm::vec3.
#pragma once
#include <functional>

#include "client/records/BattleAddFanCoinData.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/TossDirectionInfo.h"
#include "engine/Component.h"
#include "match/court/BattleBackgroundData.h"
#include "match/court/BattleReferee.h"
#include "match/hud/BattleScoreData.h"
#include "match/hud/SkillCardArg.h"
#include "match/rules/VyrBattlePlay.h"

namespace engine {
class Texture;
}

namespace vyr {

class BattleBall;
class BattleNet;
class BattleUnit;
class BattleUnitBoneEffect;
class SkillDirectionInfo;
class SkillSpriteInfo;
class TutoBattleManager;
class UnitAnimator;
struct ShowDataBattleCamera;
struct ShowDataCameraMoving;
struct ShowDataHudNameText;
struct ShowDataSkillTimeline;
struct ShowDataSound;

class BattleBase : public Component {
  public:
    CLASS_ENUM(CourtType, int32_t, Left, Right)  // the half on which a team plays; left is at negative x

    Child<Object> NAMED(obj);  // the root of units, ball and net
    BattleBackgroundData BackgroundData;
    BattleBackgroundData SkillTimelineData;

    BattleBase();
    ~BattleBase() override;

    // ---- Life ----

    void Init(
        std::function<void()> initEndAction = nullptr);  // once. The action runs when all units are there
    void ResetGame();                                    // a new match on the same court
    void ObjOff();                                       // hides the court, and
    void ObjOn();                                        // shows it: the last play begins again
    void SetPause(bool isPause);
    void OnLateStep() override;

    // ---- Notices ----

    void AddNotice(std::shared_ptr<const VyrBattleNotice> notice);
    Routine PlayNoticeData();  // the next notice of the queue, if there is one

    // ---- How the match stands ----

    BattleGameState GameState{};
    bool IsPause = false;
    bool IsFastMode = false;
    bool IsFullAutoMode = false;   // no player decides anything
    bool IsReverseCourt = false;   // the teams have changed ends
    bool IsInitGame = false;       // the first line-up is in place
    bool IsChangingCourt = false;  // the teams are walking on or off
    bool IsChangingLock = false;   // no substitution now
    bool IsRealPvp = false;
    bool UseShow = false;   // shows of skills are played
    bool UseVoice = false;  // and voices of units
    bool IsUseTimelineText = true;
    int32_t MapId = 0;
    vyr::FeverState FeverState{};
    int32_t FeverProgress = 0;
    std::unique_ptr<TutoBattleManager> TutoBattle;  // of tutorial matches

    BattleScoreData LastScoreData;
    VyrBattlePlay::TossData TempTossData;
    VyrBattlePlay::BlockData TempBlockData;
    bool IsBlockReceive = false;       // a block has touched the ball that is received next
    SkillCardArg LatestAttackCardArg;  // the cards that meet next
    SkillCardArg LatestBlockCardArg;
    int32_t LastSkillClassId = 0;  // of the ball that flies
    Ref<BattleUnit> FocusUnit;     // the others of its team keep clear of it

    bool IsWaitingSelect() const { return _isWaitingSelect; }
    bool IsChangingOrder() const { return _isChangingOrder; }
    bool IsRotating() const { return _isRotating; }
    float TimeScale() const { return _timeScale; }
    uint8_t CurrentServeTeam() const { return _currentServeTeam; }
    uint32_t SpecialAttackSkillUnitId() const {
        return _specialAttackSkillUnitId;
    }  // of an announced special attack
    int32_t SpecialAttackSkillClassId() const { return _specialAttackSkillClassId; }
    const Ref<BattleUnit>& InUnit() const { return _inUnit; }  // of the substitution that is shown
    const Ref<BattleUnit>& OutUnit() const { return _outUnit; }

    // ---- Who plays ----

    BattleUnit* GetUnit(uint32_t id) const;  // none without one, here and below
    std::span<BattleUnit* const> GetTeamUnits(
        uint8_t team) const {  // in the order of the line-up, with the bench
        return {_teamUnits[team - 1u].data(), static_cast<size_t>(GetTeamUnitCount(team))};
    }
    std::span<BattleUnit* const> GetCourtTeamUnits(uint8_t team) const {
        return GetTeamUnits(team).first(static_cast<size_t>(GetCourtTeamUnitCount(team)));
    }
    int32_t GetTeamUnitCount(uint8_t team) const { return _teamUnitCounts[team - 1u]; }
    int32_t GetCourtTeamUnitCount(uint8_t team) const;
    LineUps<BattleUnit> Teams() const { return {GetTeamUnits(1), GetTeamUnits(2)}; }
    const VyrBattlePlayerArg& GetPlayer(uint32_t playerId) const;  // a KeyError without one
    const VyrBattleCoachArg* GetCoach(uint8_t team) const;
    bool IsMyUnit(const BattleUnit& unit) const;
    bool IsBlockerUnit(uint32_t unitId) const { return TempBlockData.Contains(unitId); }

    const Ref<BattleBall>& Ball() const { return _ball; }
    std::shared_ptr<Texture> BallTexture;
    std::shared_ptr<Texture> BallMatCap;

    static float GetDistance(glm::vec3 p1, glm::vec3 p2);  // on the ground
    static glm::vec3 GetBattlePosToWorldPos(Vec2 position) { return {position.x, 0, position.y}; }

    // ---- Line-up and places (LineUp.cpp) ----

    void AddUnit(const VyrBattleUnitArg& arg, const VyrBattlePlayerArg* playerArg);
    uint8_t GetRotatePositionByArrayIndex(uint8_t team, int32_t unitArrayIndex) const;
    void SetRotate(const VyrBattleActionResultRotate& data);
    void RefreshBattleUnitPosition();  // everybody to its place at once
    void InitBattleUnitPosition();     // to where the teams come on
    void MoveBattleUnitCourtOut(bool isEndGame);
    void MoveCourtOutBattleUnitChangeCourt();
    Routine CoRefreshPositions(
        uint32_t serveUnitId);  // everybody walks to its place, the server to the serve spot

    CourtType GetCurrentCourtType(int32_t team) const;
    uint8_t GetCourtTeam(glm::vec3 groundPosition) const;  // whose half it is
    bool IsFront(uint8_t team, uint8_t rotatePosition) const;
    static bool IsSide(uint8_t rotatePosition) { return rotatePosition != 2 && rotatePosition != 5; }

    // ---- Chance, and where the ball goes (BallTargets.cpp) ----

    // Begins anew with each ball. The number of draws and their order are part of what every screen shows:
    // nothing but the plays of the ball may draw here.
    void SetRandomBall(const VyrBattleBallData& ball);
    SeededRandom& Rand() { return _rand; }
    int32_t NextRandom(int32_t max) { return _rand.Next(max); }
    int32_t NextRandom(int32_t min, int32_t max) { return _rand.Next(min, max); }
    float NextRandom(float max);
    float NextRandom(float min, float max);  // without max, in steps of 0.0001
    float NextRandom(QzRangeFloat range) { return NextRandom(range.Min, range.Max); }

    Vec2 GetRandomBallPosition(uint8_t team, uint8_t rotation, bool forceBack);
    using GetRand = std::function<float(float min, float max)>;
    static Vec2 GetRandomBallPosition(uint8_t team, uint8_t rotation, CourtType courtType,
                                      const GetRand& getRand, bool forceBack);
    Vec2 GetRandomFailedBallPos(uint8_t attackerTeam);                         // out
    glm::vec3 GetRandomFailedBallPosition(uint8_t attackerTeam, bool isNear);  // near to the ball
    glm::vec3 GetRandomSuccessNetBallPosition(uint8_t attackerTeam);           // just over the net
    std::vector<BattleUnit*> GetTossTargetUnitList(const BattleUnit& tossUnit, BattleUnit* toUnit,
                                                   TossDirectionInfo::TargetType targetType,
                                                   int32_t limitTarget);
    BattleUnit* GetRandomSideUnit(const BattleUnit& unit);
    static float GetRandomBallSpeed(SkillInfo::SkillType type);
    static float GetRandomBallFlyTime(glm::vec3 ballPos, glm::vec3 toPos, SkillInfo::SkillType type);
    static constexpr uint8_t NoTeam = 255;
    uint8_t GetScoreTeam() const;                                      // who gets the last point
    Vec2 GetRandomMovePosition(uint8_t team, uint8_t rotation) const;  // for idle steps: from another source

    // ---- Choosing skills (SkillChoice.cpp) ----

    virtual void SendOrder(const IVyrBattleOrder& order);
    // Asks for the unit's card; the animation is played unless it is told not to.
    void SetSkill(BattleUnit* unit, float showTime, SkillInfo::SkillType type, UnitAniType aniType,
                  SkillInfo::TossState tossState, SkillInfo::ReceiveState receiveState,
                  TossCondition tossCondition, bool playAni);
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
    Routine WaitForSelecting();  // notices go on playing until the players have chosen
    virtual Routine ScoreWaitForSelecting();
    void SetForceSkillUnitId(uint32_t unitId) {
        _forceSkillUnitId = unitId;
    }  // its next skill is settled already
    void SetLatestAttackCardArg(uint32_t unitId, int32_t skillClassId);
    void SetLatestBlockCardArg(uint32_t unitId, int32_t skillClassId);

    void StartBulletTime(uint32_t unitId, float timeScale);  // slow motion, until
    void EndBulletTime(uint32_t unitId);                     // it has ended for all units; 0: at once
    void StartBulletTime(uint32_t unitId, float timeScale, float unscaledPlayingTime);

    // ---- What plays ask of the court ----

    std::shared_ptr<BattleUnitBoneEffect> ShowUnitBoneEffect(const BattleUnit& unit, int32_t id);
    const Ref<BattleUnit>& ShowUnit() const { return _showUnit; }
    void SetShowUnit(BattleUnit* unit, glm::vec3 toPos = {});  // a show follows it; none ends that
    void PlayNet(glm::vec3 ballPosition);
    void SetScoreData(BattleScoreType type, uint32_t unitId, int32_t useSkillClassId) {
        LastScoreData.Set(type, unitId, useSkillClassId);
    }
    const TutorialInfo::TutoBattleDetail* GetCurrentDetailTutoData(TutorialInfo::TutoBattleDetailType type);
    void BattleBallHit(BattleUnit& unit, const SkillInfo& skill);  // a unit plays the ball
    void ShowAddFanCoin(const BattleUnit& unit,
                        const SkillInfo* skill);  // its oldest gain by this skill; none: by any
    void HealUnit(const VyrBattleActionResultHealUnit& data);

    // ---- What courts do differently ----

    virtual void SetLocalPlayDetail(
        VyrBattlePlay& battlePlay) = 0;  // sets up a match that this court runs itself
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
    virtual void SetPauseDetail() {}
    virtual void ObjOffDetail() {}
    virtual void SetTutorialData(const TutorialInfo::TutoBattleDetail& data) {}
    virtual Routine RefreshTutorial(const TutorialInfo::TutoBattleDetail* data) { return {}; }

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
    virtual void PlayShowBlockStat(BattleUnit* attacker, int32_t attackSkillClassId, BattleUnit* tossUnit,
                                   int32_t tossSkillClassId, BattleUnit* blocker, int32_t blockSkillClassId,
                                   BattleUnit* receiveUnit) {}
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

    virtual Routine PlaySkillSprites(const SkillSpriteInfo* skillSpriteInfo, float hitTime, bool endFlash,
                                     const std::vector<ShowDataSound>* sounds) {
        return {};
    }
    // The part of a skill for which the match stands still and the whole screen shows its units. The other
    // unit gets the ball next; 0: none.
    virtual Routine PlaySkillTimeline(Ref<BattleUnit> unit, int32_t skillClassId,
                                      const ShowDataSkillTimeline* data, bool isLeftHand, uint32_t toUnitId) {
        return {};
    }
    virtual void SetTimeScale(float scale) { _timeScale = scale; }
    virtual float GetSpeedModeTimeScale() const { return 1; }
    virtual void PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) {}
    virtual void BattleHudSkillNameText(BattleUnit& targetUnit, const SkillInfo& skillInfo,
                                        const ShowDataHudNameText& data) {}
    virtual void RotateCameraPlay(UnitAnimator& targetUnit, const ShowDataCameraMoving& data) {}
    virtual void BattleCameraZoom(float scale, float time) {}
    virtual void BattleCameraShow(const ShowDataBattleCamera& data, float speedModeTimeScale) {}
    virtual void BattleCameraZoomReset() {}
    virtual void BattleCameraFollow(Object* target, bool isIgnoreTimeScale) {}
    virtual void BattleCameraFollowStop() {}
    virtual void BattleCameraShake(float amount, float duration) {}
    virtual void BattleCameraResetDefaultLayer() {}
    virtual bool IsBattleCameraPlayingSkillDirection() const { return false; }
    virtual void HideHuds() {}
    virtual void HideUi() {}
    virtual void ShowUi() {}
    virtual void HideReferee() {}
    virtual void ShowReferee() {}
    virtual void ShowUnitChangeBoard() {}
    virtual glm::vec3 GetBattleCameraForward() const { return glm::vec3(0.0f); }
    virtual void PlaySkillCardShow(const SkillCardArg& left, const SkillCardArg& right, uint8_t winCard) {}
    virtual void SetFailedReceive(bool isFailedReceive) {}
    virtual void ClearStarCheck(std::span<const StageClearStarInfo::ClearStarType> exceptions) {}
    virtual void PlayServeNetFailSound() {}
    virtual void ResetSpecialAttack() {}

  protected:
    // True while a match was entered by logging in again: the line-up stands in its places from the start.
    static inline bool _isBattleLogin = false;

    Routine CoPlayNotice();
    Routine CoLocalPlay();
    Routine CoLocalUpdate();

    std::vector<std::shared_ptr<const VyrBattleNotice>>
        _noticeQueue;                                 // all of the match, in the order of arrival
    size_t _currentNoticeIndex = 0;                   // the next one to play
    int32_t _currentNoticeDataIndex = 0;              // the action with which it begins
    std::unique_ptr<VyrBattlePlay> _localBattlePlay;  // the match that this court runs; or none
    RoutineHandle _coPlayNotice, _coLocalUpdate;

    std::vector<VyrBattlePlayerArg> _playerList;  // in the order of the notice
    uint32_t _myPlayerId = 0;                     // of the player who has signed in; 0: he does not play
    Dict<uint32_t, BattleUnit*> _units{Present};
    Ref<BattleBall> _ball;
    Ref<BattleNet> _battleNet;

    bool _isWaitingSelect = false;  // for the local player's card
    bool _isEndGame = false;
    bool _isChangingOrder = false;  // the local player has asked for a substitution
    bool _isRotating = false;
    Ref<BattleUnit> _inUnit, _outUnit;
    uint32_t _specialAttackSkillUnitId = 0;
    int32_t _specialAttackSkillClassId = 0;
    int32_t _currentTotalAddFan = 0;  // by the player's own units in this match

  private:
    using CoNoticeAction = std::function<Routine(const IBattleActionResult& data)>;
    template <class Record>
    void AddNoticeAction(Routine (BattleBase::*handler)(Record));
    void AddNoticeActions();
    void MakeBall();
    void DropBoneEffects();
    void StopPlayback();
    bool HasNotice() const { return _currentNoticeIndex < _noticeQueue.size(); }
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

    const VyrBattlePlayerArg* FindPlayer(uint32_t playerId) const;
    bool IsSignedIn(const VyrBattlePlayerArg* player) const;
    bool IsTrackedUnit(uint32_t unitId) const;
    template <class Place>
    void ForLineUps(Place place);
    void SetOnCourt(BattleUnit& unit, bool isOnCourt);
    float WalkTo(BattleUnit& unit, glm::vec3 target, bool isServer);
    Routine CoRunUpToServe(Ref<BattleUnit> server, glm::vec3 runUp);
    RoutineHandle ShowSkillDirection(uint32_t unitId, int32_t skillClassId);
    SkillCardArg MakeCardArg(uint32_t unitId, int32_t skillClassId) const;
    Routine CoPlayBulletTime(uint32_t unitId, float unscaledPlayingTime);

    Dict<ActionResultType, CoNoticeAction> _noticeActions{Present};
    std::vector<RoutineHandle> _noticePasses;  // of notices that are played while a handler waits
    std::vector<uint8_t> _tempBuffer = std::vector<uint8_t>(4096);  // notices are copied through it
    std::function<void()> _initEndAction;

    std::array<VyrBattleCoachArg, 2> _coachArgs;
    std::array<std::array<BattleUnit*, VyrBattlePlay::MaxTeamUnit>, 2> _teamUnits{};  // by line-up
    std::array<int32_t, 2> _teamUnitCounts{};
    Ref<BattleUnit> _showUnit;
    Dict<int32_t, std::vector<std::shared_ptr<BattleUnitBoneEffect>>> _battleUnitBoneEffectList{
        Present};  // by id

    SeededRandom _rand{0};
    float _timeScale = 1;
    uint8_t _currentServeTeam = 0;
    uint32_t _lastServeUnitId = 0;
    bool _isFirstServe = false;   // the next one is the first of the match
    bool _isFirstRotate = false;  // likewise
    bool _isUnitPosInit = false;  // the teams have been placed once

    Dict<uint32_t, int32_t> _unitSelectSkillClassIds{Present};  // by unit: the skill of its present action
    uint32_t _forceSkillUnitId = 0;
    HashSet<uint32_t> _bulletUnits{Present};  // those for whom time is slow

    std::vector<VyrBattleActionResultUseSpecial> _useSpecialActionList;  // the first one is being shown
    std::vector<VyrBattleActionResultUseSpecial> _scoreBlockSkillList;   // these wait for the point to end
    std::vector<VyrBattleActionResultHealUnit> _scoreBlockHealList;      // likewise
    Dict<uint32_t, int32_t> _myUnitFanList{Present};                     // by unit: its fans of this match
    std::vector<BattleAddFanCoinData> _delayShowAddFanCoinList;
};

}  // namespace vyr

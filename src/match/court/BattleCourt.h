// A court with its two teams, as units and ball see it: who plays, how the rally stands, where balls go by
// chance, and what to ask for when a play is to be shown. It knows nothing of notices: see
// play/BattleCourt.h.
//
// Teams are 1 and 2, units and players go by their ids in the match. Points of the court are Vec2 (see
// BattleGround), places in the scene glm::vec3.
#pragma once
#include <functional>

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
class BattleCamera;
class BattleNet;
class BattleUnit;
class BattleUnitBoneEffect;
class CourtFloor;
class SkillSpriteInfo;
class TutoBattleManager;
class UnitAnimator;
struct CourtPlace;
struct ShowDataBattleCamera;
struct ShowDataCameraMoving;
struct ShowDataHudNameText;
struct ShowDataSkillTimeline;
struct ShowDataSound;

class BattleCourt : public Component {
  public:
    CLASS_ENUM(CourtType, int32_t, Left, Right)  // the half on which a team plays; left is at negative x

    Child<Object> NAMED(obj);  // the root of units, ball and net
    BattleBackgroundData BackgroundData;
    BattleBackgroundData SkillTimelineData;
    std::shared_ptr<Texture> BallTexture;
    std::shared_ptr<Texture> BallMatCap;

    BattleCourt();
    ~BattleCourt() override;
    void OnLateStep() override;

    // ---- How the match stands ----

    BattleGameState GameState{};
    bool IsPause = false;
    bool IsReverseCourt = false;   // the teams have changed ends
    bool IsInitGame = false;       // the first line-up is in place
    bool IsChangingCourt = false;  // the teams are walking on or off
    bool IsRealPvp = false;
    bool IsHeard = true;    // what happens on it
    bool UseShow = false;   // shows of skills are played
    bool UseVoice = false;  // and voices of units
    bool IsUseTimelineText = true;
    bool IsPointAtLanding = false;  // it is shown while the ball still rolls away
    bool IsBallKept = false;        // after a point it lies there until it is thrown to who serves, else it fades
    int32_t MapId = 0;
    const CourtPlace& Place() const;  // where the match is
    std::unique_ptr<TutoBattleManager> TutoBattle;  // of tutorial matches

    BattleScoreData LastScoreData;
    VyrBattlePlay::TossData TempTossData;
    VyrBattlePlay::BlockData TempBlockData;
    bool IsBlockReceive = false;       // a block has touched the ball that is received next
    SkillCardArg LatestAttackCardArg;  // the cards that meet next
    SkillCardArg LatestBlockCardArg;
    int32_t LastSkillClassId = 0;  // of the ball that flies
    uint32_t LastBallUnitId = 0;   // who has played it
    Ref<BattleUnit> FocusUnit;     // the others of its team keep clear of it

    float TimeScale() const { return _timeScale; }
    uint32_t SpecialAttackSkillUnitId() const { return _specialAttackSkillUnitId; }
    int32_t SpecialAttackSkillClassId() const { return _specialAttackSkillClassId; }
    void SetScoreData(BattleScoreType type, uint32_t unitId, int32_t useSkillClassId) {
        LastScoreData.Set(type, unitId, useSkillClassId);
    }
    void SetLatestAttackCardArg(uint32_t unitId, int32_t skillClassId);
    void SetLatestBlockCardArg(uint32_t unitId, int32_t skillClassId);

    // ---- Who plays ----

    BattleUnit* GetUnit(uint32_t id) const;  // none without one, here and below
    // In the order of the line-up, with the bench.
    std::span<BattleUnit* const> GetTeamUnits(uint8_t team) const {
        return {_teamUnits[team - 1u].data(), static_cast<size_t>(GetTeamUnitCount(team))};
    }
    std::span<BattleUnit* const> GetCourtTeamUnits(uint8_t team) const {
        return GetTeamUnits(team).first(static_cast<size_t>(GetCourtTeamUnitCount(team)));
    }
    int32_t GetTeamUnitCount(uint8_t team) const { return _teamUnitCounts[team - 1u]; }
    int32_t GetCourtTeamUnitCount(uint8_t team) const;
    LineUps<BattleUnit> Teams() const { return {GetTeamUnits(1), GetTeamUnits(2)}; }
    const Dict<uint32_t, BattleUnit*>& Units() const { return _units; }
    const std::vector<VyrBattlePlayerArg>& Players() const { return _playerList; }
    const VyrBattlePlayerArg& GetPlayer(uint32_t playerId) const;  // a KeyError without one
    const VyrBattleCoachArg* GetCoach(uint8_t team) const;
    bool IsMyUnit(const BattleUnit& unit) const;
    const Ref<BattleBall>& Ball() const { return _ball; }

    // ---- Sides and distances ----

    CourtType GetCurrentCourtType(int32_t team) const;
    uint8_t GetCourtTeam(glm::vec3 groundPosition) const;  // whose half it is
    bool IsFront(uint8_t team, uint8_t rotatePosition) const;
    static bool IsSide(uint8_t rotatePosition) { return rotatePosition != 2 && rotatePosition != 5; }
    static float GetDistance(glm::vec3 p1, glm::vec3 p2);  // on the ground
    static glm::vec3 GetBattlePosToWorldPos(Vec2 position) { return {position.x, 0, position.y}; }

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
    static constexpr uint8_t NoTeam = 255;
    uint8_t GetScoreTeam() const;  // who gets the last point
    // For idle steps: from another source.
    Vec2 GetRandomMovePosition(uint8_t team, uint8_t rotation) const;

    // ---- What plays ask of whoever leads the match ----

    // Asks for the unit's card; the animation is played unless it is told not to.
    virtual void SetSkill(BattleUnit* unit, float showTime, SkillInfo::SkillType type, UnitAniType aniType,
                          SkillInfo::TossState tossState, SkillInfo::ReceiveState receiveState,
                          TossCondition tossCondition, bool playAni) = 0;
    // Its next skill is settled already.
    void SetForceSkillUnitId(uint32_t unitId) { _forceSkillUnitId = unitId; }
    virtual Routine WaitForSelecting() = 0;  // until the players have chosen
    // Its oldest gain by this skill; none: by any.
    virtual void ShowAddFanCoin(const BattleUnit& unit, const SkillInfo* skill) = 0;
    virtual void ClearStarCheck(std::span<const StageClearStarInfo::ClearStarType> exceptions) {}
    virtual void SetFailedReceive(bool isFailedReceive) {}
    virtual void ResetSpecialAttack() {}
    // The tutorial's next step, if it is of this type.
    const TutorialInfo::TutoBattleDetail* GetCurrentDetailTutoData(TutorialInfo::TutoBattleDetailType type);
    virtual void SetTutorialData(const TutorialInfo::TutoBattleDetail& data) {}
    virtual Routine RefreshTutorial(const TutorialInfo::TutoBattleDetail* data) { return {}; }

    // ---- Shows: here most do nothing, each court overrides those that it has ----

    BattleUnitBoneEffect* ShowUnitBoneEffect(const BattleUnit& unit, int32_t id);
    const Ref<BattleUnit>& ShowUnit() const { return _showUnit; }
    void SetShowUnit(BattleUnit* unit, glm::vec3 toPos = {});  // a show follows it; none ends that
    void PlayNet(glm::vec3 ballPosition);
    // With its sound, also for a player who wants to do without the effect.
    void PlayEffect(int32_t effectId, glm::vec3 position, glm::vec3 angles = {});
    void PlayEffectSound(int32_t effectId);
    void PlaySound(int32_t soundId);
    void PlaySound(std::string_view fileName);  // one that no table names
    virtual void HearFigure(UnitAniType aniType) {}  // that dives or runs
    virtual void PlayServeNetFailSound() {}
    virtual void ShowLanding(glm::vec3 place, bool isHeard) {}  // of the ball that ends a rally; its effect has a sound
    virtual void PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) {}
    virtual void PlaySkillCardShow(const SkillCardArg& left, const SkillCardArg& right, uint8_t winCard) {}
    // The numbers that decide a block. Units may be none.
    virtual void PlayShowBlockStat(BattleUnit* attacker, int32_t attackSkillClassId, BattleUnit* tossUnit,
                                   int32_t tossSkillClassId, BattleUnit* blocker, int32_t blockSkillClassId,
                                   BattleUnit* receiveUnit) {}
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
    virtual void BattleHudSkillNameText(BattleUnit& targetUnit, const SkillInfo& skillInfo,
                                        const ShowDataHudNameText& data) {}

    // ---- Cameras ----

    void ShowPlace(CourtFloor& floor, BattleCamera& camera);  // before units come and stands are filled

    virtual void RotateCameraPlay(UnitAnimator& targetUnit, const ShowDataCameraMoving& data) {}
    virtual void BattleCameraZoom(float scale, float time) {}
    virtual void BattleCameraZoomReset() {}
    virtual void BattleCameraFollow(Object* target, bool isIgnoreTimeScale) {}
    virtual void BattleCameraFollowStop() {}
    virtual void BattleCameraShake(float amount, float duration) {}
    virtual void BattleCameraShow(const ShowDataBattleCamera& data, float speedModeTimeScale) {}
    virtual void BattleCameraResetDefaultLayer() {}
    virtual bool IsBattleCameraPlayingSkillDirection() const { return false; }
    virtual glm::vec3 GetBattleCameraForward() const { return glm::vec3(0.0f); }

    // ---- Time ----

    virtual void SetTimeScale(float scale) { _timeScale = scale; }
    virtual float GetSpeedModeTimeScale() const { return 1; }
    // Slow motion, until it has ended for all units that began it; 0: at once.
    void StartBulletTime(uint32_t unitId, float timeScale);
    void StartBulletTime(uint32_t unitId, float timeScale, float unscaledPlayingTime);
    void EndBulletTime(uint32_t unitId);

    // ---- nobody uses these so far ----

    static float GetRandomBallFlyTime(glm::vec3 ballPos, glm::vec3 toPos, SkillInfo::SkillType type);
    bool IsBlockerUnit(uint32_t unitId) const { return TempBlockData.Contains(unitId); }

  protected:
    void DropBoneEffects();
    void ForgetTeams();
    const VyrBattlePlayerArg* FindPlayer(uint32_t playerId) const;

    std::vector<VyrBattlePlayerArg> _playerList;  // in the order of the notice
    uint32_t _myPlayerId = 0;                     // of the player who has signed in; 0: he does not play
    std::array<VyrBattleCoachArg, 2> _coachArgs;
    Dict<uint32_t, BattleUnit*> _units{Present};
    std::array<std::array<BattleUnit*, VyrBattlePlay::MaxTeamUnit>, 2> _teamUnits{};  // by line-up
    std::array<int32_t, 2> _teamUnitCounts{};
    Ref<BattleBall> _ball;
    Ref<BattleNet> _battleNet;

    SeededRandom _rand{0};
    float _timeScale = 1;
    uint32_t _forceSkillUnitId = 0;
    uint32_t _specialAttackSkillUnitId = 0;  // of an announced special attack
    int32_t _specialAttackSkillClassId = 0;

  private:
    SkillCardArg MakeCardArg(uint32_t unitId, int32_t skillClassId) const;
    Routine CoPlayBulletTime(uint32_t unitId, float unscaledPlayingTime);

    Ref<BattleUnit> _showUnit;
    HashSet<uint32_t> _bulletUnits{Present};  // those for whom time is slow
    Dict<int32_t, std::vector<Ref<BattleUnitBoneEffect>>> _boneEffects{Present};  // by id
};

}  // namespace vyr

// A unit on or beside the court: its figure, where it goes, and what is known of its stats, skills and buffs.
//
// It decides nothing. The playback tells it what to show; the plays of the ball time their flights to its
// animations. How it shows skills stands in BattleUnitShow.cpp.
#pragma once
#include <functional>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>

#include "data/tables/CommonAniInfo.h"
#include "data/tables/TossDirectionInfo.h"
#include "engine/Component.h"
#include "match/court/BattleUnitBuffManager.h"
#include "match/court/BattleUnitMove.h"
#include "match/rules/VyrBattleUnitInstance.h"
#include "ui/figure/TeamColors.h"

namespace engine {
class BoxCollider;
}

namespace vyr {

enum class CameraLayer : int32_t;
class CommonEffect;
class SkillDirectionInfo;
class UnitAnimator;
struct BattleBackgroundData;
struct ShowDataBoneEffect;
struct ShowDataCameraMoving;
struct ShowDataEffect;
struct ShowDataSkillTimeline;

class BattleUnit : public Component {
  public:
    using SkillData = UnitSkillInfo::SkillData;

    struct BattleSkill {
        const SkillData* Data = nullptr;  // the row of the unit's class
        uint8_t SkillLevel = 0;           // 0: not learned
        int32_t CurrentPoint = 0;         // up to what the skill needs

        int32_t SkillClassId() const { return Data->SkillClassId; }
        int32_t NeedPoint() const { return Data->NeedPoint; }
        bool HasEnoughPoint() const { return CurrentPoint >= NeedPoint(); }
        void SetCurrentPoint(int32_t point);
    };

    // ---- Who it is ----

    const vyr::UnitInfo* UnitInfo = nullptr;
    const UnitSkillInfo::UnitSkill* ClassSkills = nullptr;
    uint32_t Id = 0;    // in the match
    uint64_t DbId = 0;  // 0 for a unit that is nobody's
    uint32_t PlayerId = 0;
    uint8_t Level = 0, Rank = 0, Tier = 0;
    uint8_t Team = 0;            // 1 or 2
    uint8_t RotatePosition = 0;  // 1 to 6 on court, from 7 on the bench, 0: none yet
    uint8_t Equips = 0;
    uint8_t BuffCondition = 0;
    int32_t WildSkill = 0;
    int32_t CustomModelId = 0;
    int32_t SchoolId = 0;  // whose shirt it wears
    Uniform Shirt;
    uint32_t TempTargetId = 0;
    bool IsMyUnit = false;         // of the local player
    bool IsPlayingBattle = false;  // on the court
    Dict<uint8_t, uint16_t> FanStatLevels{Present};

    void Init(BattleCourt& manager);  // once, when it is made
    // Its data and its figure. Without background data the floor shows no reflection.
    void Set(const VyrBattleUnitArg& arg, const VyrBattlePlayerArg* playerArg,
             const BattleBackgroundData* data, int32_t school, bool isMyUnit, bool isAway);
    void SetCustomStat(const StageInfo::CustomStat* customStat);
    void SetBattleHudHideAction(std::function<void()> action) {
        _buffManager->SetBattleHudHideAction(std::move(action));
    }
    int32_t ClassId() const { return UnitInfo ? UnitInfo->ClassId : 0; }
    vyr::Position Position() const { return UnitInfo->Position; }

    // ---- How it looks ----

    void SetLayer(CameraLayer layer);
    void Show() { On(); }
    void Hide() { Off(); }
    void SetShadowDir(glm::vec4 direction);
    const Ref<vyr::UnitAnimator>& UnitAnimator() const { return _unitAnimator; }

    // Ignored while another one is pending.
    void PlayAni(UnitAniType aniType);
    void PlayAni(UnitAniType aniType, float delayTime);
    void SetIgnoreTimeScale(bool ignore);
    void Stop(bool isReadyToAttack);  // stands still, waiting. Ready to attack: without idle steps
    void StopSkill();
    const CommonAniInfo::AniData* GetCommonAniData(UnitAniType aniType) const;  // for its hand; none for some
    glm::vec3 GetWorldOffset(glm::vec3 offset) const;  // from its own axes into the scene's, in its size
    Object* GetServeBallProp() const;                  // where the ball lies before a serve

    // ---- Where it looks ----

    void SetLockRotation() { _lockRotation = true; }  // walking does not turn it
    void ReleaseRotation() { _lockRotation = false; }
    void ResetRotation();  // towards the net
    void SetLookRotation(int32_t degrees);
    void LookAt(glm::vec3 position);
    // Towards it, but never straight at the viewer or away from him: who lies there would be a head and no more.
    void LookForDive(glm::vec3 position);
    // Towards it, as far as a neck allows. Who only watches turns round for what is behind him.
    void TurnHead(glm::vec3 place, bool isWatching = false);

    // ---- Where it stands and goes: points of the scene ----

    glm::vec3 ScenePosition() const { return GetObject()->Position(); }
    void SetScenePosition(glm::vec3 position) { GetObject()->SetPosition(position); }
    BattleUnitMove& Move() const { return *_move; }
    float LeftMoveTime() const { return _move->LeftMoveTime(); }
    float LastSpeedScale() const { return _move->LastSpeedScale(); }
    const glm::vec3& ToPos() const { return _move->ToPosition(); }

    void ForceMoveLimitTime(glm::vec3 toPos, bool readyToAttack, float limitTime, float speedScale,
                            bool forceEndPosition);
    float GetMoveTimeToPosition(glm::vec3 toPos, float speedScale) const;
    void PlayRunAni(glm::vec3 toPos);
    void PlayRunEffect();
    void StopRunEffect();
    void SetTraceUnit(glm::vec3 toPos);  // finds the team mates in its way
    void ClearTraceUnit() { TraceUnit.clear(); }
    std::vector<Ref<BattleUnit>> TraceUnit;
    void UpdatedByFocusUnit(const BattleUnit& focusUnit);

    glm::vec3 GetPositionForAttack() const;            // in front of its area
    glm::vec3 GetFrontSidePosition(bool isFar) const;  // at the net, on a side line
    glm::vec3 GetFarSidePosition() const;              // near the net, on the side line across
    glm::vec3 GetTossTargetMovePosition(TossDirectionInfo::ToPosType toPosType) const;

    // ---- Health, stats and skills ----

    float Health = 0;  // changed by SetHealth
    VyrBattleStat BattleStat;
    // The unit as the rules see it: its levels of the skills, and its buffs.
    VyrBattleUnitInstance Instance;
    Dict<int32_t, BattleSkill> AllSkills{Present};                          // in the order of the table
    Dict<SkillInfo::SkillType, std::vector<BattleSkill*>> Skills{Present};  // a list for each type
    int32_t LastBlockSkillClassId = 0;                                      // 0: a plain block

    void SetHealth(float health);
    void RefreshHealth();
    void RefreshHealEffect(uint32_t healId);
    float GetStat(StatType type) const;
    int32_t GetTotalAtk() const;
    int32_t GetTotalDef() const;
    int32_t GetReceivePower() const;
    float GetFinalStat(StatType type, int32_t skillClassId) const;
    uint8_t GetSkillLevel(int32_t skillClassId) const;  // 0 for one that it lacks
    uint8_t GetSkillLevel(const SkillData& skill) const { return GetSkillLevel(skill.SkillClassId); }
    bool HasEnoughPointForSkill(int32_t skillClassId) const;
    bool HasEnoughPointForSkill(const SkillData& skill) const {
        return HasEnoughPointForSkill(skill.SkillClassId);
    }
    bool IsLockedSkillByUpgrade(int32_t skillClassId) const {
        return _upgradeLockedSkills.Contains(skillClassId);
    }
    void SetSkillPoints(const Dict<int32_t, int32_t>& points);  // by skill; what it grows into has the same
    bool IsBattleLine(BattleLineType lineType) const;

    // ---- Buffs ----

    BattleUnitBuffManager& BuffManager() const { return *_buffManager; }
    bool HasBuffState(BuffInfo::BuffState state) const { return _buffManager->HasBuffState(state); }
    void AddBuff(uint32_t buffId, int32_t buffClassId, int32_t buffLevel, int32_t buffTurn);
    void ResetBuff(const VyrBattleActionResultResetBuff& data);  // looks the same, but counts anew
    void RemoveBuff(uint32_t buffId);

    // ---- Its plays ----

    // How it shows the skill; none for many.
    const SkillDirectionInfo* GetSkillDirection(int32_t skillClassId) const;
    // Ends by itself or when something else stops it: wait for the handle. Without one it is not shown.
    // Shown on top of what the unit does.
    RoutineHandle PlaySkillDirection(const SkillInfo* skillInfo, const SkillDirectionInfo& data);
    RoutineHandle PlaySkillDirection(UnitAniType aniType, const SkillInfo* skillInfo,
                                     const SkillDirectionInfo& data);
    RoutineHandle PlaySkillDirection(UnitAniType aniType, const SkillInfo* skillInfo,
                                     const SkillDirectionInfo& data, uint32_t nextBallUnitId, bool useAni);
    void PlayCommonVoice(SkillInfo::SkillType skillType, const SkillDirectionInfo* skillDirection);
    bool IsShowUnit() const;  // whether its shows take over the whole screen
    // The other blockers may be none.
    void PlayBlocking(int32_t blockSkillClassId, float delayTime, BattleUnit* subBlocker,
                      BattleUnit* thirdBlocker);

    void OnStep() override;

    // ---- nobody uses these so far ----

    int32_t GetFinalSkillPower(int32_t skillClassId) const;
    bool IsReadyToAttack() const { return _isReadyToAttack; }

  private:
    void MakeFigure(const VyrBattleUnitArg& arg, const BattleBackgroundData* data, int32_t school,
                    bool isAway);
    void SetSkills();
    float _headTurn = 0, _headSpeed = 0, _bodyTurn = 0, _bodySpeed = 0;  // degrees
    void SetRunEffect();
    void WaitAction();
    void FinishServe();
    HandType Hand() const;
    float SideSign() const;  // 1 for a team that plays towards positive x, else -1
    bool IsShownRunning() const;
    void UpdateMove(float dt);
    void UpdateRotation();

    Routine CoPlaySkillDirection(UnitAniType aniType, const SkillInfo* skill, const SkillDirectionInfo* data,
                                 uint32_t nextBallUnitId, bool useAni);
    struct Hit {
        float Time = 0;
        glm::vec3 Offset{0.0f};  // from the unit, in its axes
    };
    Hit GetHit(UnitAniType aniType, const SkillDirectionInfo& data) const;  // how it touches the ball
    void PlayDirectionAni(UnitAniType aniType, const SkillDirectionInfo& data);
    void PlayShowData(const ShowDataEffect& show);
    Routine CoPlayBoneEffect(const ShowDataBoneEffect* show);
    Routine CoPlaySkillTimeline(const ShowDataSkillTimeline* show, uint32_t toUnitId, const SkillInfo* skill);
    void ShowBuffEffectsAgain(const SkillInfo& skill);
    void PlayCameraMoving(const ShowDataCameraMoving& show, UnitAniType aniType,
                          const SkillDirectionInfo& data);
    Routine CoPlayBlocking(int32_t blockSkillClassId, float delayTime, Ref<BattleUnit> subBlocker,
                           Ref<BattleUnit> thirdBlocker);

    Child<CommonEffect> NAMED(_runEffect, StartsOff);  // the dust below its feet
    Beside<BoxCollider> NAMED(_touchArea);
    Ref<BattleCourt> _manager;
    Ref<vyr::UnitAnimator> _unitAnimator;
    std::unique_ptr<BattleUnitMove> _move;
    std::unique_ptr<BattleUnitBuffManager> _buffManager;
    RoutineHandle _coPlaySkill;
    HashSet<int32_t> _upgradeLockedSkills{Present};
    bool _isReadyToAttack = false;
    bool _lockRotation = false;
    bool _ignoreTimeScale = false;
    bool _isPlayingRunEffect = false;
    float _runTimeForEffect = 0;
    float _delayAniTime = 0;  // until the animation below; 0 or less: none is pending
    UnitAniType _delayAni{};
    glm::vec3 _lastPos{0.0f};
};

}  // namespace vyr

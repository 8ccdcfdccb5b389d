/*
 * Keeps a unit's figure, its rule data and its movement in step. Init creates the mover and the
 * buff manager, Set then fills in the data and builds the figure, and from there OnStep drives it
 * frame by frame. The mover works out positions; this code copies them to the object and picks the
 * matching run or wait animation. Health and buffs are held both in Instance, where the stats are
 * computed from, and in what is shown, so they are changed through the methods here that update
 * both.
 */
#include "match/court/BattleUnit.h"

#include <algorithm>
#include <cmath>

#include "app/GameManager.h"
#include "client/rules/SkillRules.h"
#include "core/common/Numbers.h"
#include "data/enums/VyrClientEnums.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleMapInfo.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/LevelStatInfo.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/SmoothDamp.h"
#include "engine/world/Animator.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Material.h"
#include "engine/world/ParticleEffect.h"
#include "match/court/BattleBackgroundData.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/rules/VyrBattleFunc.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleUnit)

namespace vyr {

void BattleUnit::BattleSkill::SetCurrentPoint(int32_t point) {
    // The inner max keeps the upper limit from falling below 0, which std::clamp does not allow. A
    // skill that needs 3 turns 5 points into 3.
    CurrentPoint = std::clamp(point, 0, std::max(NeedPoint(), 0));
}

// ---- Who it is ----

void BattleUnit::Init(BattleCourt& manager) {
    _manager = &manager;
    GetObject()->SetLayer(GameManager::GetLayer(CameraLayer::BattleUnit));
    GetObject()->SetLocalScale(glm::vec3(BattleGround::PersonScale()));
    // Centred at height 1 and 2 high, the box reaches from the feet at 0 up to 2, before the scale
    // of the object.
    _touchArea->Center = {0, 1, 0};
    _touchArea->Size = {1, 2, 1};
    // Set relies on this having run: it reads the map from _manager when it chooses the run
    // effect.
    _move = std::make_unique<BattleUnitMove>(manager, *this);
    _buffManager = std::make_unique<BattleUnitBuffManager>(manager, *this);
}

void BattleUnit::Set(const VyrBattleUnitArg& arg, const VyrBattlePlayerArg* playerArg,
                     const BattleBackgroundData* data, int32_t school, bool isMyUnit, bool isAway) {
    Instance.Recycle();
    // Instance is filled first, because the unit's info, its skills and its health are all taken
    // from it below.
    Instance.Set(arg, playerArg);
    UnitInfo = Instance.UnitInfo;
    ClassSkills = Instance.ClassSkills;
    Id = arg.Id;
    DbId = arg.DbId;
    PlayerId = arg.PlayerId;
    Level = arg.Level;
    Rank = arg.Rank;
    Tier = arg.Tier;
    Team = arg.Team;
    WildSkill = arg.WildSkill;
    CustomModelId = arg.CustomModelId;
    SchoolId = school;
    Shirt = {school, isAway, CustomModelId};
    Equips = arg.Equips;
    BuffCondition = arg.BuffCondition;
    FanStatLevels = Dict(arg.FanStatLevels);
    IsMyUnit = isMyUnit;

    // The figure must exist before SetHealth, which passes the health on to it.
    MakeFigure(arg, data, school, isAway);
    SetSkills();
    BattleStat.SetStat(*UnitInfo, Tier, Rank, Level, Equips, 0, 0, FanStatLevels,
                       playerArg ? playerArg->TitleStatAdds : StatMap<float>());
    SetHealth(Instance.Health);
    SetRunEffect();
}

void BattleUnit::MakeFigure(const VyrBattleUnitArg& arg, const BattleBackgroundData* data, int32_t school,
                            bool isAway) {
    // Set may run again for another unit, so the figure of the one before goes first.
    if (_unitAnimator) _unitAnimator->GetObject()->Destroy();
    _unitAnimator = UnitAnimator::MakeNewUnit(arg.ClassId, school, false, isAway, arg.CustomModelId);
    _unitAnimator->GetObject()->SetParentAtOrigin(GetObject());
    if (data) {
        _unitAnimator->SetMaterialFloat("_MirrorHeight", data->MirrorHeight);
        _unitAnimator->SetMaterialFloat("_MirrorAlpha", data->MirrorAlpha);
        _unitAnimator->Material().SetColor("_ShadowColor", data->ShadowColor);
        SetShadowDir(data->ShadowDirs.front());
    }
    // Both callbacks capture this unit, and they belong to the figure: each new figure needs them
    // again.
    _unitAnimator->SetWaitAction([this] { WaitAction(); });
    _unitAnimator->SetServeFinishedAction([this] { FinishServe(); });
    SetLayer(CameraLayer::BattleUnit);
    PlayAni(UnitAniType::Wait);
}

void BattleUnit::SetSkills() {
    AllSkills.Clear();
    _upgradeLockedSkills.Clear();
    for (const SkillData* skill : ClassSkills->Skills) {
        uint8_t level = Instance.GetSkillLevel(*skill);
        if (level == 0 && SkillRules::IsLockedSkillByUpgrade(Instance, skill->SkillClassId))
            _upgradeLockedSkills.Add(skill->SkillClassId);
        // A skill starts with all the points it needs, so it counts as ready until SetSkillPoints
        // says otherwise.
        AllSkills.Add(skill->SkillClassId, {skill, level, skill->NeedPoint});
    }
    Skills.Clear();
    // Each type gets a list, even an empty one, so that At below finds its key.
    for (SkillInfo::SkillType type : SkillInfo::AllSkillTypes()) Skills.Add(type, {});
    // The lists point into AllSkills. They are filled only after its last Add, and both must be
    // rebuilt together, or the pointers would lead to entries that are gone.
    for (auto& [id, skill] : AllSkills) Skills.At(skill.Data->Info->Type).push_back(&skill);
}

void BattleUnit::SetRunEffect() {
    const BattleMapInfo* map = InfoManager::BattleMapInfos().Find(_manager->MapId);
    // An unknown map and a map without an effect of its own both fall back to the default.
    int32_t effectId =
        map && map->RunEffectId > 0 ? map->RunEffectId : ClientConstantInfo::Battle.DefaultRunEffectId;
    _runEffect->Init(effectId);
    if (_runEffect->Effect()) VyrEffectManager::SetBattleLayer(*_runEffect->Effect(), effectId);
}

void BattleUnit::SetCustomStat(const StageInfo::CustomStat* customStat) {
    // Set computes BattleStat anew, so custom stats have to be applied after it. Without any,
    // those from Set stay.
    if (customStat) BattleStat.SetStat(*customStat);
}

// ---- How it looks ----

void BattleUnit::SetLayer(CameraLayer layer) { _unitAnimator->SetLayer(layer); }
void BattleUnit::SetShadowDir(glm::vec4 direction) { _unitAnimator->SetShadowDir(direction); }

void BattleUnit::PlayAni(UnitAniType aniType) {
    // A hidden unit plays nothing. While an animation is pending, other ones are turned away, so a
    // walk that ends in between cannot replace it.
    if (!IsActive() || (_delayAniTime > 0 && aniType != _delayAni)) return;
    // An action uses up the readiness; once the figure waits again, idle steps may follow.
    if (!VyrClientEnums::IsLoopingAni(aniType)) _isReadyToAttack = false;
    _unitAnimator->PlayAni(aniType);

    constexpr UnitAniType jumps[] = {UnitAniType::SpikeReady, UnitAniType::JTossReady, UnitAniType::FakeSpike,
                                     UnitAniType::Block, UnitAniType::SideSpikeReady};
    if (std::ranges::count(jumps, aniType))
        _manager->PlayEffect(ClientConstantInfo::Battle.DefaultJumpEffectId, ScenePosition());
    constexpr UnitAniType runs[] = {UnitAniType::Run, UnitAniType::RunBack},
                          dives[] = {UnitAniType::HReceive, UnitAniType::ReceiveMiss};
    bool isRunning = std::ranges::count(runs, aniType) && !_move->IsRandomMoving();  // no step of who waits
    if (isRunning || std::ranges::count(dives, aniType)) _manager->HearFigure(aniType);
}

void BattleUnit::PlayAni(UnitAniType aniType, float delayTime) {
    // The newest request replaces a pending one. A time of 0 or less also clears the countdown,
    // which lets the direct call below pass.
    _delayAniTime = delayTime;
    _delayAni = aniType;
    if (delayTime <= 0) PlayAni(aniType);
}

void BattleUnit::SetIgnoreTimeScale(bool ignore) {
    // The unit's own steps and its figure must run on the same clock, or the feet would no longer
    // match the way covered.
    _ignoreTimeScale = ignore;
    _unitAnimator->SetIgnoreTimeScale(ignore);
}

void BattleUnit::Stop(bool isReadyToAttack) {
    // The dust ends even for a hidden unit; the rest is for active ones.
    StopRunEffect();
    if (!IsActive()) return;
    _move->Stop();
    _isReadyToAttack = isReadyToAttack;
    StopSkill();
    PlayAni(UnitAniType::Wait);
}

void BattleUnit::StopSkill() { _coPlaySkill.Stop(); }

const CommonAniInfo::AniData* BattleUnit::GetCommonAniData(UnitAniType aniType) const {
    return InfoManager::CommonAniInfo().GetAniData(CommonAniInfo::GetHandAni(aniType, Hand()));
}
HandType BattleUnit::Hand() const { return _unitAnimator->ModelInfo().HandType; }

glm::vec3 BattleUnit::GetWorldOffset(glm::vec3 offset) const {
    const Object& figure = *_unitAnimator->GetObject();
    // The offset is scaled along the figure's own axes before it is turned. At a scale of 1.5, an
    // offset of 2 upwards becomes 3.
    return figure.ToWorldDirection(offset * figure.WorldScale());
}
Object* BattleUnit::GetServeBallProp() const { return _unitAnimator->ServeTran(); }

// The figure stands and waits again after an action.
void BattleUnit::WaitAction() {
    _move->Stop();
    _unitAnimator->ResetAniSpeed();
}

// The steps of a serve have carried the figure away from its place.
void BattleUnit::FinishServe() {
    glm::vec3 pelvis = _unitAnimator->PelvisTran()->Position();
    // The unit's object moves to the floor below the pelvis. The height is dropped, since the
    // pelvis hangs above the ground.
    SetScenePosition({pelvis.x, 0, pelvis.z});
    _move->ResetRandomMove();
}

// ---- Where it looks ----

float BattleUnit::SideSign() const {
    return _manager->GetCurrentCourtType(Team) == BattleCourt::CourtType::Left ? 1.0f : -1.0f;
}

// A yaw of 90 looks along positive x and -90 along negative x, so the sign of the side turns
// either team to the net.
void BattleUnit::ResetRotation() { SetLookRotation(static_cast<int32_t>(90 * SideSign())); }

void BattleUnit::SetLookRotation(int32_t degrees) {
    _unitAnimator->GetObject()->SetLocalAngles({0, static_cast<float>(degrees), 0});
}

void BattleUnit::LookAt(glm::vec3 position) {
    Object& figure = *_unitAnimator->GetObject();
    // The target is taken at the figure's own height, so the figure turns without tilting.
    figure.LookAt({position.x, figure.Position().y, position.z});
}

void BattleUnit::LookForDive(glm::vec3 position) {
    constexpr float steepest = 0.55f;
    glm::vec3 place = ScenePosition(), way = position - place;
    // Limits the direction to about 29 degrees off the x axis, by lengthening x and keeping z. A
    // way of x 1 and z 2 gets x 2 / 0.55, about 3.64. With x at 0 there is no side to keep, so it
    // leans towards the net.
    if (std::abs(way.z) > steepest * std::abs(way.x))
        way.x = std::copysign(std::abs(way.z) / steepest, way.x == 0 ? SideSign() : way.x);
    LookAt(place + way);
}

// The animation turns all bones anew in each frame. The figure itself stays as it is: plays count from it.
void BattleUnit::TurnHead(glm::vec3 place, bool isWatching) {
    constexpr float beside = 90, overShoulder = 45, nearlyBehind = 150, watchSeconds = 0.2f;
    constexpr float farthest = 62, behind = 130, seconds = 0.1f;
    Object& head = *_unitAnimator->Animator()->GetBone(Bone::Head);
    glm::vec3 way = place - head.Position(), ahead = _unitAnimator->GetObject()->Forward();
    // Both directions are compared as yaws, so height plays no part. The difference can pass half
    // a circle, which the remainder brings back: 340 becomes -20.
    float turn = glm::degrees(std::atan2(way.x, way.z) - std::atan2(ahead.x, ahead.z));
    turn = std::remainder(turn, 360.0f);
    // Almost straight behind, a small move of the target would flip the sign and swing the body
    // round the other way. It keeps the side it has already turned to: -170 with the body at 100
    // becomes 190.
    if (std::abs(turn) > nearlyBehind && turn * _bodyTurn < 0) turn -= std::copysign(360.0f, turn);
    isWatching = isWatching && _unitAnimator->IsWaiting() && !_move->IsMoving();
    // Beyond 90 degrees the body takes all but 45 and leaves those to the neck: at 120 it turns
    // 75. Whoever walks or acts gets 0, so the body eases back.
    float body = isWatching && std::abs(turn) > beside ? turn - std::copysign(overShoulder, turn) : 0;
    _bodyTurn = SmoothDamp(_bodyTurn, body, _bodySpeed, body == 0 ? seconds : watchSeconds, Clock::Delta());
    if (std::abs(_bodyTurn) > 1) _unitAnimator->PelvisTran()->TurnInWorld({0, 1, 0}, _bodyTurn);
    // The head hangs on the pelvis and has already turned with it, so just the rest is left for
    // the neck.
    turn -= _bodyTurn;
    // What remains too far behind is given up and the head goes back to straight ahead: 110 is cut
    // to 62, but 140 becomes 0.
    if (std::abs(turn) > behind) turn = 0;
    _headTurn =
        SmoothDamp(_headTurn, std::clamp(turn, -farthest, farthest), _headSpeed, seconds, Clock::Delta());
    head.TurnInWorld({0, 1, 0}, _headTurn);
}

// ---- How it walks ----

void BattleUnit::OnStep() {
    if (_manager->IsPause) return;
    // A unit that ignores the time scale goes on at full speed in slow motion.
    float dt = _ignoreTimeScale ? Clock::RealDelta() : Clock::Delta();
    UpdateMove(dt);
    // Comes after UpdateMove, so the animation that falls due has the last word over a run or wait
    // started in the same frame.
    if (_delayAniTime > 0 && (_delayAniTime -= dt) <= 0) PlayAni(_delayAni);
}

void BattleUnit::UpdateMove(float dt) {
    if (!_move->IsMoving()) {
        // Idle steps are for a unit in play that merely waits: not one ready to attack, showing a
        // skill or standing by for a serve.
        bool isIdle = IsPlayingBattle && !_isReadyToAttack && _unitAnimator->IsWaiting() &&
                      !_coPlaySkill.IsRunning() && _manager->GameState != BattleGameState::ReadyServe;
        if (isIdle) _move->Step(dt);
        if (!_move->IsMoving()) return;
        // A lock left over from the last play holds for this one start and is then released. That
        // must happen before PlayRunAni, which never runs backwards under a lock.
        if (!_lockRotation) ResetRotation();
        _lockRotation = false;
        return PlayRunAni(ToPos());
    }
    _move->Step(dt);
    SetScenePosition(_move->CurrentPosition());
    if (!_move->IsMoving()) {
        StopRunEffect();
        // A jump or dive begun during the walk has to play on, so waiting replaces only a run.
        if (IsShownRunning()) PlayAni(UnitAniType::Wait);
        if (!IsPlayingBattle) return Hide();  // it has walked off
    } else if (!_isPlayingRunEffect && (_runTimeForEffect += dt) > 0.5f) {
        // Dust rises only after more than half a second of running; short steps raise none.
        PlayRunEffect();
    }
    UpdateRotation();
}

bool BattleUnit::IsShownRunning() const {
    return _unitAnimator->LastPlayAni() == UnitAniType::Run ||
           _unitAnimator->LastPlayAni() == UnitAniType::RunBack;
}

// It looks where it walks, but in play never far away from the net.
void BattleUnit::UpdateRotation() {
    glm::vec3 way = ScenePosition() - _lastPos;
    // _lastPos stays as it is when the way is too short, so tiny steps add up until they give a
    // usable direction.
    if (glm::dot(way, way) < 1e-10f || _lockRotation || !_move->IsMoving()) return;
    _lastPos = ScenePosition();
    LookAt(_lastPos + 10.0f * way);
    if (!IsPlayingBattle || _manager->IsChangingCourt) return;
    int32_t yaw = static_cast<int32_t>(_unitAnimator->GetObject()->LocalAngles().y);
    // Brings the yaw into -180 to 180, so that the limits below compare rightly: 280 becomes -80.
    if (yaw > 180) yaw -= 360;
    // In play the figure stays within 20 degrees of facing the net. For a team playing towards
    // positive x, a yaw of 30 becomes 70; for the other one, -150 becomes -110.
    int32_t clamped = SideSign() > 0 ? std::clamp(yaw, 70, 110) : std::clamp(yaw, -110, -70);
    // Set only when it was cut, since SetLookRotation takes whole degrees and would round a yaw
    // that was fine.
    if (clamped != yaw) SetLookRotation(clamped);
}

void BattleUnit::ForceMoveLimitTime(glm::vec3 toPos, bool readyToAttack, float limitTime, float speedScale,
                                    bool forceEndPosition) {
    _isReadyToAttack = readyToAttack;
    // The mover has to know the new goal before PlayRunAni, which asks it whether the move is a
    // random one.
    _move->ForceMoveLimitTime(toPos, limitTime, speedScale, forceEndPosition);
    if (readyToAttack) {
        _move->RemoveWaitTime();
        _runTimeForEffect = 0;
    }
    PlayRunAni(toPos);
}

float BattleUnit::GetMoveTimeToPosition(glm::vec3 toPos, float speedScale) const {
    // The speed scale must not be 0. With a basic speed of 4 and a scale of 1.5, a way of 6 takes
    // 1 second.
    return BattleCourt::GetDistance(ScenePosition(), toPos) / (BattleGround::BasicSpeed() * speedScale);
}

void BattleUnit::PlayRunAni(glm::vec3 toPos) {
    // Only idle steps go backwards, and only when they do not bring the unit nearer to the net:
    // for a team playing towards positive x, from -4 to -5. A step straight to the side counts as
    // backwards too.
    bool isBackwards =
        _move->IsRandomMoving() && !_lockRotation && (toPos.x - ScenePosition().x) * SideSign() <= 0;
    PlayAni(isBackwards ? UnitAniType::RunBack : UnitAniType::Run);
}

void BattleUnit::PlayRunEffect() {
    if (_isPlayingRunEffect) return;
    _isPlayingRunEffect = true;
    _runEffect->Play();
}

void BattleUnit::StopRunEffect() {
    _runTimeForEffect = 0;
    if (_isPlayingRunEffect) _runEffect->Hide();
    _isPlayingRunEffect = false;
}

void BattleUnit::SetTraceUnit(glm::vec3 toPos) {
    glm::vec3 from = ScenePosition();
    float side = toPos.z - GetObject()->LocalPosition().z;
    // Samples the straight way at 1001 points, both ends included, so mates are listed in the
    // order in which the unit would meet them.
    for (int i = 0; i <= 1000; i++) {
        glm::vec3 point = from + (toPos - from) * (0.001f * static_cast<float>(i));
        for (BattleUnit* mate : _manager->GetCourtTeamUnits(Team)) {
            // A mate is near many of the points but is listed once. Earlier finds are kept as
            // well, so a fresh search needs ClearTraceUnit first.
            if (mate == this || std::ranges::count(TraceUnit, Ref(mate))) continue;
            // Ahead means on the same side in z as the goal. A way without any change in z
            // therefore finds nobody.
            bool isAhead = side * (mate->ScenePosition().z - GetObject()->LocalPosition().z) > 0;
            if (isAhead && BattleCourt::GetDistance(mate->ScenePosition(), point) < 0.9f)
                TraceUnit.push_back(mate);
        }
    }
}

void BattleUnit::UpdatedByFocusUnit(const BattleUnit& focusUnit) {
    if (focusUnit.Id == Id || !IsActive()) return;
    bool wasMoving = _move->IsMoving();
    _move->UpdatedByFocusUnit(focusUnit);
    SetScenePosition(_move->CurrentPosition());
    // Runs only if this call set the unit moving and it was waiting, so that no other animation is
    // cut off.
    if (!wasMoving && _move->IsMoving() && _unitAnimator->IsWaiting()) PlayRunAni(ToPos());
}

// ---- Places for its plays ----

glm::vec3 BattleUnit::GetPositionForAttack() const {
    const QzRect& area = BattleGround::GetPositionRect(Team, RotatePosition, _manager->IsReverseCourt);
    const QzRect& ground = BattleGround::GroundRect();
    // Takes the edge of the area that faces the net, kept 1 inside the ends of the ground.
    float x =
        std::clamp(SideSign() > 0 ? area.x + area.width : area.x, ground.x + 1, ground.x + ground.width - 1);
    constexpr float netDistance = 1.2f;
    // Keeps the unit from standing too close to the net, which is at x 0: 0.5 becomes 1.2, and
    // below -0.3 becomes -1.2.
    if (x > 0 && x < netDistance) x = netDistance;
    if (x < 0 && x > -netDistance) x = -netDistance;
    return {x, ScenePosition().y, ScenePosition().z};
}

glm::vec3 BattleUnit::GetFrontSidePosition(bool isFar) const {
    const QzRect& half = BattleGround::GetGround(Team, _manager->IsReverseCourt);
    const QzRect& ground = BattleGround::GroundRect();
    float x = SideSign() > 0 ? half.x + half.width - 0.5f : half.x + 0.5f;
    // The near side line is the one on the unit's own side of z 0; isFar flips the choice. At z 2
    // the near line is the upper one, the far line the lower.
    bool isUpper = (ScenePosition().z > 0) != isFar;
    return {x, 0, isUpper ? ground.y + ground.height : ground.y};
}

glm::vec3 BattleUnit::GetFarSidePosition() const {
    const QzRect& half = BattleGround::GetGround(Team, _manager->IsReverseCourt);
    const QzRect& ground = BattleGround::GroundRect();
    // The small random shift varies the place, and the clamp afterwards keeps it half a unit
    // inside its own half.
    float x = std::clamp(ScenePosition().x + Random::Between(-0.2f, 0.2f), half.x + 0.5f,
                         half.x + half.width - 0.5f);
    return {x, 0, ScenePosition().z > 0 ? ground.y : ground.y + ground.height};
}

glm::vec3 BattleUnit::GetTossTargetMovePosition(TossDirectionInfo::ToPosType toPosType) const {
    switch (toPosType) {
        case TossDirectionInfo::ToPosType::FrontOfMe: return GetPositionForAttack();
        case TossDirectionInfo::ToPosType::FrontNearSide: return GetFrontSidePosition(false);
        case TossDirectionInfo::ToPosType::FrontFarSide: return GetFrontSidePosition(true);
        default: return ScenePosition();
    }
}

// ---- Health, stats and skills ----

void BattleUnit::SetHealth(float health) {
    Health = health;
    RefreshHealth();
}

void BattleUnit::RefreshHealth() {
    // The health also has to reach Instance, because GetStat takes the condition factor from
    // there. Whoever writes Health directly must call this.
    Instance.SetHealth(Health);
    _unitAnimator->SetHealth(Health);
}

void BattleUnit::RefreshHealEffect(uint32_t healId) {
    // Find gives a pointer to the table's pointer, null for an unknown heal. An effect id of 0 or
    // less shows nothing.
    const SkillInfo::SpecialHeal* const* heal = SkillInfo::AllSpecialHeals().Find(healId);
    if (heal && (*heal)->UnitBoneEffectId > 0) _manager->ShowUnitBoneEffect(*this, (*heal)->UnitBoneEffectId);
}

float BattleUnit::GetStat(StatType type) const {
    // The percentage raises the base alone, not the flat addition, and the condition scales the
    // whole. A base of 200 with 10 percent, 5 added and a factor of 0.9 gives 202.5.
    float base = BattleStat.GetStat(type), percent = Instance.BattleBuff.GetStatPerPower(type);
    return Instance.HealthConditionFactor() *
           (base + base * percent * 0.01f + Instance.BattleBuff.GetStatAddPower(type));
}

int32_t BattleUnit::GetTotalAtk() const {
    // Cut to a whole number only after adding, so fractions count together: 10.6 and 10.6 make 21,
    // not 20.
    return Truncate(GetStat(StatType::Serve) + GetStat(StatType::Int) + GetStat(StatType::Power) +
                    GetStat(StatType::Toss));
}
int32_t BattleUnit::GetTotalDef() const {
    return Truncate(GetStat(StatType::Receive) + GetStat(StatType::Agi) + GetStat(StatType::Block) +
                    GetStat(StatType::Jump));
}
int32_t BattleUnit::GetReceivePower() const {
    return Truncate(GetStat(StatType::Receive) + GetStat(StatType::Agi));
}

float BattleUnit::GetFinalStat(StatType type, int32_t skillClassId) const {
    // The skill's share is added after GetStat, so neither buffs nor condition scale it.
    return GetStat(type) + Instance.GetSkill(skillClassId).GetStat(type, GetSkillLevel(skillClassId));
}

int32_t BattleUnit::GetFinalSkillPower(int32_t skillClassId) const {
    return Instance.GetSkill(skillClassId).GetSkillPower(GetSkillLevel(skillClassId)) +
           InfoManager::LevelStatInfos()
               .At(UnitInfo->LevelStat)
               ->GetTotalGrowSkillPowerForCurrentLevel(Level);
}

uint8_t BattleUnit::GetSkillLevel(int32_t skillClassId) const {
    const BattleSkill* skill = AllSkills.Find(skillClassId);
    return skill ? skill->SkillLevel : 0;
}

bool BattleUnit::HasEnoughPointForSkill(int32_t skillClassId) const {
    const BattleSkill* skill = AllSkills.Find(skillClassId);
    return skill && skill->HasEnoughPoint();
}

const SkillDirectionInfo* BattleUnit::GetSkillDirection(int32_t skillClassId) const {
    int32_t directionId = SkillRules::GetSkillDirectionId(ClassSkills->GetSkill(skillClassId));
    return directionId > 0 ? InfoManager::SkillDirectionInfos().Find(directionId) : nullptr;
}

void BattleUnit::SetSkillPoints(const Dict<int32_t, int32_t>& points) {
    for (auto [skillClassId, point] : points) {
        // Follows the chain of next skills until one is not among the unit's own, so the chain
        // must never lead back into itself. Each skill cuts the points to its own need: 5 points
        // give 3 to one that needs 3, and 5 to a next one that needs 6.
        for (BattleSkill* skill = AllSkills.Find(skillClassId); skill;
             skill = AllSkills.Find(skill->Data->NextSkillClassId)) {
            skill->SetCurrentPoint(point);
        }
    }
}

bool BattleUnit::IsBattleLine(BattleLineType lineType) const {
    return lineType == BattleLineType::None || lineType == VyrBattleFunc::GetBattleLine(RotatePosition);
}

// ---- Buffs ----

void BattleUnit::AddBuff(uint32_t buffId, int32_t buffClassId, int32_t buffLevel, int32_t buffTurn) {
    // The buff goes into two records: the manager's and the one in Instance, which the stats read.
    // RemoveBuff clears both.
    _buffManager->AddBuff(buffId, buffClassId);
    VyrBattleBuffInstance buff;
    buff.SetNewBuff(buffId, 0, buffClassId, buffLevel, buffTurn);
    Instance.BattleBuff.AddBuff(buff);
    if (!buff.Info->EyeDatas.empty())
        _unitAnimator->SetCustomEyeData(
            UnitModelInfo::EyeWrapData({buff.Info->EyeDatas.begin(), buff.Info->EyeDatas.end()}));
}

void BattleUnit::ResetBuff(const VyrBattleActionResultResetBuff& data) {
    // Found by group, not by id, so the new class may differ from the old one within the same
    // group. Nothing happens if the unit has no buff of that group.
    VyrBattleBuffInstance* buff =
        Instance.BattleBuff.GetBuffByGroupId(InfoManager::BuffInfos().At(data.BuffClassId)->GroupId);
    if (buff) buff->Reset(0, data.BuffClassId, data.BuffLevel, data.BuffTurn);
}

void BattleUnit::RemoveBuff(uint32_t buffId) {
    Instance.BattleBuff.RemoveBuff(buffId);
    _buffManager->RemoveBuff(buffId);
}

// ---- Blocking ----

void BattleUnit::PlayBlocking(int32_t blockSkillClassId, float delayTime, BattleUnit* subBlocker,
                              BattleUnit* thirdBlocker) {
    // The routine is not kept in _coPlaySkill, so the Stop that it calls on its own unit does not
    // end it.
    StartRoutine(CoPlayBlocking(blockSkillClassId, delayTime, subBlocker, thirdBlocker));
}

Routine BattleUnit::CoPlayBlocking(int32_t blockSkillClassId, float delayTime, Ref<BattleUnit> subBlocker,
                                   Ref<BattleUnit> thirdBlocker) {
    // Set before the wait, so that others can read the skill at once.
    LastBlockSkillClassId = blockSkillClassId;
    for (; delayTime > 0; delayTime -= Clock::Delta()) co_await NextFrame();
    // Who receives the ball that got past is on the way to it.
    if (subBlocker == _manager->FocusUnit) subBlocker = nullptr;
    // Checked only after the wait, during which the focus may have passed to another unit.
    if (thirdBlocker == _manager->FocusUnit) thirdBlocker = nullptr;

    // An id of 0 is a plain block: no skill, no direction and the normal type.
    const SkillInfo* skill =
        blockSkillClassId != 0 ? InfoManager::SkillInfos().At(blockSkillClassId) : nullptr;
    const SkillDirectionInfo* direction = skill ? GetSkillDirection(blockSkillClassId) : nullptr;
    const auto* block = skill ? skill->GetData<SkillInfo::DataBlock>() : nullptr;
    SkillInfo::BlockType type = block ? block->BlockType : SkillInfo::BlockType::Normal;
    auto jumpAlong = [](BattleUnit* blocker) {
        if (!blocker) return;
        blocker->Stop(true);
        // The short random delay keeps the blockers from jumping in perfect unison.
        blocker->PlayAni(UnitAniType::Block, Random::Between(0.1f, 0.2f));
    };
    if (direction) {
        // Stop has to come first, since it would end the skill show started on the next line.
        Stop(true);
        PlaySkillDirection(UnitAniType::Block, skill, *direction);
        jumpAlong(subBlocker);
        // Only this type sends all three up; otherwise the third blocker stays on the ground.
        if (type == SkillInfo::BlockType::FrontAll) {
            jumpAlong(thirdBlocker);
        } else if (thirdBlocker) {
            thirdBlocker->Stop(false);
        }
        co_return;
    }
    // Without a direction just the main blocker acts: he stands still for a block without a mark
    // and jumps for any other. His helpers stop and may take idle steps again.
    VyrBattleFunc::IsNoMarkBlocking(type) ? Stop(false) : PlayAni(UnitAniType::Block);
    if (subBlocker) subBlocker->Stop(false);
    if (thirdBlocker) thirdBlocker->Stop(false);
}

}  // namespace vyr

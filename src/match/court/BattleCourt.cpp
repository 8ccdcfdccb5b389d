/*
 * Keeps the units, ball, net and pooled effects of a court together and answers questions about
 * teams, sides and players. Each late step turns the heads to the ball, then moves bone effects to
 * their units and updates the focused team, unless the court is paused. Sounds pass through
 * IsHeard, so a court can play on in silence. Slow motion is held by unit ids, and normal speed
 * returns when the last of them lets go.
 */
#include "match/court/BattleCourt.h"

#include "data/load/InfoManager.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/UnitBoneEffectInfo.h"
#include "engine/Clock.h"
#include "engine/draw/Texture.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "match/court/BattleUnitBoneEffect.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/place/BattleNet.h"
#include "match/court/place/CourtFloor.h"
#include "match/court/place/CourtPlace.h"
#include "story/TutoBattleManager.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleCourt)

namespace vyr {

namespace {

constexpr float showAniSpeed = 2;

}  // namespace

BattleCourt::BattleCourt() = default;
BattleCourt::~BattleCourt() = default;

void BattleCourt::OnLateStep() {
    if (_ball && _ball->meshRenderer->IsEnabled()) {
        const BattleUnit* next = _ball->Awaiting();
        for (const auto& [id, unit] : _units) {
            // Team-mates of whoever plays the ball next count as watching; that unit itself and
            // the other team don't.
            bool isWatching = next && next != unit && next->Team == unit->Team;
            if (unit->IsActive()) unit->TurnHead(_ball->meshRenderer->GetObject()->Position(), isWatching);
        }
    }
    // The heads above still turn during a pause; bone effects and the focused team stand still.
    if (IsPause) return;
    for (const auto& [id, effects] : _boneEffects) {
        for (const auto& effect : effects) effect->UpdateEffectPosition();
    }
    if (!FocusUnit) return;
    const BattleUnit* next = _ball ? _ball->Awaiting().Get() : nullptr;  // it would miss the ball
    for (BattleUnit* unit : GetCourtTeamUnits(FocusUnit->Team)) {
        if (unit != next) unit->UpdatedByFocusUnit(*FocusUnit);
    }
}

// ---- The place ----

const CourtPlace& BattleCourt::Place() const { return CourtPlace::Of(MapId); }

void BattleCourt::ShowPlace(CourtFloor& floor, BattleCamera& camera) {
    BackgroundData = SkillTimelineData = Place().Background;
    camera.SetBackground(BackgroundData);
    floor.SetPlace(Place());
    _battleNet->SetPlace(Place());
}

// ---- Who plays ----

BattleUnit* BattleCourt::GetUnit(uint32_t id) const {
    BattleUnit* const* unit = _units.Find(id);
    return unit ? *unit : nullptr;
}

int32_t BattleCourt::GetCourtTeamUnitCount(uint8_t team) const {
    return std::min(VyrBattleFunc::MaxCourtUnit, GetTeamUnitCount(team));
}

const VyrBattlePlayerArg* BattleCourt::FindPlayer(uint32_t playerId) const {
    // The result points into _playerList, so it must not be kept beyond ForgetTeams, which clears
    // that list.
    auto found = std::ranges::find(_playerList, playerId, &VyrBattlePlayerArg::Id);
    return found == _playerList.end() ? nullptr : &*found;
}

const VyrBattlePlayerArg& BattleCourt::GetPlayer(uint32_t playerId) const {
    const VyrBattlePlayerArg* player = FindPlayer(playerId);
    if (!player) throw KeyError("no player " + std::to_string(playerId) + " in this match");
    return *player;
}

const VyrBattleCoachArg* BattleCourt::GetCoach(uint8_t team) const {
    // Teams count from 1, so team 1 has entry 0. Team 0 must not be passed: the unsigned
    // subtraction would wrap to a huge index.
    const VyrBattleCoachArg& coach = _coachArgs[team - 1u];
    return coach.CoachClassId == 0 ? nullptr : &coach;
}

bool BattleCourt::IsMyUnit(const BattleUnit& unit) const { return unit.PlayerId == _myPlayerId; }

// Measured along the ground, height ignored: from (0, 2, 0) to (3, 9, 4) it is 5.
float BattleCourt::GetDistance(glm::vec3 p1, glm::vec3 p2) { return std::hypot(p1.x - p2.x, p1.z - p2.z); }

void BattleCourt::ForgetTeams() {
    _playerList.clear();
    _myPlayerId = 0;
    _coachArgs = {};
    for (const auto& [id, unit] : _units) unit->GetObject()->Destroy();
    _units.Clear();
    _teamUnits = {};
    _teamUnitCounts = {};
    // Both would otherwise point at units destroyed above, and OnLateStep reads FocusUnit in each
    // unpaused step.
    FocusUnit = _showUnit = nullptr;
}

// ---- Shows ----

BattleUnitBoneEffect* BattleCourt::ShowUnitBoneEffect(const BattleUnit& unit, int32_t id) {
    // One pool per effect id: an instance that has finished playing is used again, and a new one
    // is made when all are busy.
    auto& pool = _boneEffects.GetOrAdd(id);
    auto free = std::ranges::find_if(pool, [](const auto& effect) { return !effect->IsPlaying(); });
    if (free == pool.end()) {
        pool.push_back(BattleUnitBoneEffect::MakeNew(*InfoManager::UnitBoneEffectInfos().At(id), obj));
        // Taken afresh, since push_back can invalidate the iterator found before.
        free = pool.end() - 1;
    }
    BattleUnitBoneEffect* effect = *free;
    effect->SetUnit(unit);
    effect->Play();
    // Placed at once, because OnLateStep would not move it during a pause.
    effect->UpdateEffectPosition();
    return effect;
}

void BattleCourt::DropBoneEffects() {
    for (const auto& [id, effects] : _boneEffects) {
        for (const auto& effect : effects) effect->GetObject()->Destroy();
    }
    _boneEffects.Clear();
}

// The former unit is released first, so one unit at most is shown, and null merely ends the show.
// The shown unit ignores the time scale and keeps its normal pace through slow motion, times
// showAniSpeed.
void BattleCourt::SetShowUnit(BattleUnit* unit, glm::vec3 toPos) {
    if (_showUnit) {
        _showUnit->SetIgnoreTimeScale(false);
        _showUnit->UnitAnimator()->ResetAniSpeed();
        _showUnit->ClearTraceUnit();
        _showUnit->ReleaseRotation();
    }
    _showUnit = unit;
    if (!unit) return;
    unit->SetIgnoreTimeScale(true);
    unit->UnitAnimator()->SetAniSpeed(showAniSpeed);
    unit->SetTraceUnit(toPos);
    unit->SetLockRotation();
}

void BattleCourt::PlayNet(glm::vec3 ballPosition) {
    _battleNet->PlayNet(ballPosition);
    PlaySound(ClientConstantInfo::Battle.NetSoundId);
}

void BattleCourt::PlayEffect(int32_t effectId, glm::vec3 position, glm::vec3 angles) {
    VyrEffectManager::PlayEffect(effectId, position, angles, glm::vec3(1), false);
    PlayEffectSound(effectId);
}

void BattleCourt::PlayEffectSound(int32_t effectId) {
    // An effect id missing from the table makes no sound and is no error.
    if (const EffectInfo* effect = InfoManager::EffectInfos().Find(effectId)) PlaySound(effect->PlaySound);
}

void BattleCourt::PlaySound(int32_t soundId) {
    if (IsHeard) SoundManager::PlaySfxSound(soundId);
}

void BattleCourt::PlaySound(std::string_view fileName) {
    if (IsHeard) SoundManager::PlaySfxFile(fileName);
}

const TutorialInfo::TutoBattleDetail* BattleCourt::GetCurrentDetailTutoData(
    TutorialInfo::TutoBattleDetailType type) {
    const TutorialInfo::TutoBattleDetail* detail = TutoBattle ? TutoBattle->GetCurrentDetail(type) : nullptr;
    // Asking has a side effect: a detail that is found also becomes the current tutorial data.
    if (detail) SetTutorialData(*detail);
    return detail;
}

// ---- Sides ----

BattleCourt::CourtType BattleCourt::GetCurrentCourtType(int32_t team) const {
    return static_cast<CourtType>(BattleGround::GetCourtIndex(team, IsReverseCourt));
}

uint8_t BattleCourt::GetCourtTeam(glm::vec3 groundPosition) const {
    // Unreversed, team 1 has negative x and team 2 positive: x = 3 gives 2, and 1 when reversed.
    // The middle line, x = 0, counts as the negative side.
    return (groundPosition.x > 0) == IsReverseCourt ? 1 : 2;
}

bool BattleCourt::IsFront(uint8_t team, uint8_t rotatePosition) const {
    // With more than three units, positions from 4 up are in front; in smaller teams every
    // position from 1 up is.
    return rotatePosition > (GetTeamUnitCount(team) > 3 ? 3 : 0);
}

// ---- Cards ----

SkillCardArg BattleCourt::MakeCardArg(uint32_t unitId, int32_t skillClassId) const {
    const BattleUnit* unit = GetUnit(unitId);
    if (!unit) return {};
    return {unitId, unit->ClassId(), skillClassId, unit->GetSkillLevel(skillClassId)};
}

void BattleCourt::SetLatestAttackCardArg(uint32_t unitId, int32_t skillClassId) {
    LatestAttackCardArg = MakeCardArg(unitId, skillClassId);
}

void BattleCourt::SetLatestBlockCardArg(uint32_t unitId, int32_t skillClassId) {
    LatestBlockCardArg = MakeCardArg(unitId, skillClassId);
}

// ---- Slow motion ----

void BattleCourt::StartBulletTime(uint32_t unitId, float timeScale) {
    // The latest scale applies to the whole court, even if another unit already holds a different
    // one.
    SetTimeScale(timeScale);
    _bulletUnits.Add(unitId);
}

void BattleCourt::StartBulletTime(uint32_t unitId, float timeScale, float unscaledPlayingTime) {
    StartBulletTime(unitId, timeScale);
    StartRoutine(CoPlayBulletTime(unitId, unscaledPlayingTime));
}

Routine BattleCourt::CoPlayBulletTime(uint32_t unitId, float unscaledPlayingTime) {
    while (unscaledPlayingTime > 0) {
        co_await NextFrame();
        // Counted in real time, or the slow motion would stretch itself: 0.5 s at scale 0.2 would
        // last 2.5 s. Paused frames don't count.
        if (!IsPause) unscaledPlayingTime -= Clock::RealDelta();
    }
    EndBulletTime(unitId);
}

void BattleCourt::EndBulletTime(uint32_t unitId) {
    // Id 0 ends the slow motion for all units at once.
    if (unitId == 0)
        _bulletUnits.Clear();
    else
        _bulletUnits.Remove(unitId);
    // If units 3 and 7 both hold it, ending 3 changes nothing yet; ending 7 then restores normal
    // speed.
    if (_bulletUnits.empty()) SetTimeScale(1);
}

}  // namespace vyr

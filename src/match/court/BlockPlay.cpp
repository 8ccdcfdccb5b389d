// Blocks: the blockers step up to the net and jump in time; the cards of both sides meet.
#include <algorithm>
#include <glm/geometric.hpp>

#include "data/load/InfoManager.h"
#include "data/tables/ClientConstantInfo.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleUnit.h"

namespace vyr {

// Gives nothing for an id of 0 or below, and nothing where the skill has no block data, so a
// caller can compare the result with a type without checking first.
std::optional<SkillInfo::BlockType> BattleBall::GetBlockType(int32_t blockSkillClassId) {
    if (blockSkillClassId <= 0) return std::nullopt;
    const auto* block = InfoManager::SkillInfos().At(blockSkillClassId)->GetData<SkillInfo::DataBlock>();
    return block ? std::optional(block->BlockType) : std::nullopt;
}

void BattleBall::ReadyForBlocking() {
    const VyrBattlePlay::BlockData& blockers = _manager->TempBlockData;
    BattleUnit *main = _manager->GetUnit(blockers.MainBlockerId),
               *sub = _manager->GetUnit(blockers.SubBlockerId),
               *third = _manager->GetUnit(blockers.ThirdBlockerId);
    if (!main) return;
    glm::vec3 place = main->ScenePosition();
    place.x = IsOnLeft(*main) ? -1.0f : 1.0f;
    // Beside a place, on the side where it stands: so far that one can count them from the side.
    auto stepBeside = [&](BattleUnit& unit, float z, float distance) {
        // Each keeps the side it stands on, so that two blockers need not change places: with the
        // main one at z 0, a sub at 2.5 goes to 1.9 and one at -0.4 to -1.9.
        bool isAbove = unit.ScenePosition().z > z;
        unit.ForceMoveLimitTime({place.x, place.y, z + (isAbove ? distance : -distance)}, true, 2, 1, false);
    };
    main->ForceMoveLimitTime(place, true, 2, 1, false);
    if (sub) stepBeside(*sub, place.z, 1.9f);
    // The third counts from the middle between the other two: with their ToPos at z 0 and 1.9 that
    // is 0.95, and from below it goes to -2.05. Without a sub the middle is the main blocker
    // itself.
    if (third) stepBeside(*third, ((sub ? sub : main)->ToPos().z + main->ToPos().z) / 2, 3);
}

void BattleBall::PlayBlocking(float ballSpeed, uint8_t scoreTeam, bool successBlock) {
    const VyrBattlePlay::BlockData& blockers = _manager->TempBlockData;
    BattleUnit* main = _manager->GetUnit(blockers.MainBlockerId);
    if (!main) return;
    Contact contact = GetContact(*main, UnitAniType::Block);
    glm::vec3 hands = main->ToPos() + main->GetWorldOffset(contact.Offset);
    // The ball needs LeftTime to _toPos and then the way to the hands; the jump starts
    // contact.Time before that. With 0.5 left, 6 to go at speed 20 and a contact at 0.35 the delay
    // is 0.5 + 0.3 - 0.35 = 0.45.
    float delay = glm::distance(_toPos, hands) / ballSpeed + LeftTime - contact.Time;
    bool isQuick = GetBlockType(blockers.SkillClassId) == SkillInfo::BlockType::Quick;
    if (scoreTeam == 0 && isQuick && !successBlock) delay -= _manager->NextRandom(0.3f, 0.6f);  // too early
    PlaySkillCardShow(main->Id, blockers.SkillClassId, scoreTeam, false);
    main->PlayBlocking(blockers.SkillClassId, delay, _manager->GetUnit(blockers.SubBlockerId),
                       _manager->GetUnit(blockers.ThirdBlockerId));
    // A later PlaySkillCardShow with isBlock set takes this card as its opponent.
    _manager->SetLatestBlockCardArg(main->Id, blockers.SkillClassId);
    // Has to follow PlaySkillCardShow, which resets this flag to false.
    _manager->IsBlockReceive = successBlock;
}

// The defender's card against the last one of the other side; it wins for whom the point is.
void BattleBall::PlaySkillCardShow(uint32_t defUnitId, int32_t defSkillClassId, uint8_t scoreTeam,
                                   bool isBlock) {
    _manager->IsBlockReceive = false;
    SkillCardArg other = isBlock ? _manager->LatestBlockCardArg : _manager->LatestAttackCardArg;
    const BattleUnit* defender = _manager->GetUnit(defUnitId);
    // Without a card on the other side there is no show, though the flag above is already cleared.
    if (other.UnitClassId == 0 || !defender) return;
    uint8_t winCard = scoreTeam;  // 1: the left one, 2: the right one
    // Teams change halves on a reversed court, but cards are counted from the left: team 1 then
    // has the right card, 2. A scoreTeam of 0 stays 0, which names neither card.
    if (scoreTeam != 0 && _manager->IsReverseCourt) winCard = VyrBattleFunc::GetEnemyTeam(scoreTeam);
    SkillCardArg own{defUnitId, defender->ClassId(), defSkillClassId,
                     defender->GetSkillLevel(defSkillClassId)};
    if (IsOnLeft(*defender))
        _manager->PlaySkillCardShow(own, other, winCard);
    else
        _manager->PlaySkillCardShow(other, own, winCard);
}

// ---- The ball in the block ----

Routine BattleBall::CoFlyToBlock(Ref<BattleUnit> blocker, float ballSpeed) {
    glm::vec3 hands =
        blocker->ScenePosition() + blocker->GetWorldOffset(GetContact(*blocker, UnitAniType::Block).Offset);
    StartFlying(hands, BattleCourt::GetDistance(_currentPos, hands) / ballSpeed, true);
    co_await CoWaitForBall();
}

// It comes down on the attacker's side, where one may still dive for it.
Routine BattleBall::PlaySuccessBlocking(Ref<BattleUnit> blockUnit, int32_t blockSkillClassId,
                                        float ballSpeed) {
    _manager->SetScoreData(BattleScoreType::AttackBlock, blockUnit->Id, blockSkillClassId);
    co_await CoFlyToBlock(blockUnit, ballSpeed);
    ResetCustomMove();
    int32_t shownSkillId = blockUnit->LastBlockSkillClassId;
    if (shownSkillId > 0)
        PlayHitEffect(*blockUnit, *InfoManager::SkillInfos().At(shownSkillId));
    else
        _manager->PlayEffect(ClientConstantInfo::Battle.DefaultBlockEffectId, _currentPos);

    uint8_t enemy = VyrBattleFunc::GetEnemyTeam(blockUnit->Team);
    float z = _manager
                  ->GetRandomBallPosition(
                      enemy, VyrBattleFunc::GetMainBlockerPosition(blockUnit->RotatePosition), false)
                  .y;
    float x = _manager->NextRandom(2.0f, 3.0f);
    // x has the sign of the half across the net: a blocker on the left sends the ball to between 2
    // and 3 on the right.
    glm::vec3 spot(IsOnLeft(*blockUnit) ? x : -x, 0, z);
    float speed = ballSpeed * ClientConstantInfo::Battle.SuccessBlockSpeedFactor;
    StartFlying(spot, BattleCourt::GetDistance(_currentPos, spot) / speed, false);
    // The flight is under way already, so a dive runs during it; the wait below covers what is
    // left of the flight.
    if (_manager->NextRandom(3) > 0) co_await PlayNearUnitTryReceiving(enemy, 0);
    co_await CoWaitForBall();
}

}  // namespace vyr

// The numbers that decide a play, above its units.
#include "match/court/BattleUnit.h"
#include "match/hud/BattleHudManager.h"
#include "match/play/BattleManager.h"

namespace vyr {

void BattleManager::PlayShowServeStat(BattleUnit*, int32_t, BattleUnit*) {}
void BattleManager::PlayShowTossStat(BattleUnit*, int32_t, BattleUnit*) {}
void BattleManager::PlayShowAttackStat(BattleUnit*, int32_t, BattleUnit*, int32_t, BattleUnit*) {}
void BattleManager::PlayShowBlockStat(BattleUnit*, int32_t, BattleUnit*, int32_t, BattleUnit*, int32_t,
                                      BattleUnit*) {}
void BattleManager::PlayShowReceiveStat(BattleUnit*, int32_t, BattleUnit*, int32_t, BattleUnit*, int32_t) {}

}  // namespace vyr

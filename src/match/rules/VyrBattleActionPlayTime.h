// How long it takes to show what happened. A match without players waits so long before it goes on.
#pragma once
#include "match/rules/VyrBattleAction.h"

namespace vyr::VyrBattleActionPlayTime {

float GetPlayTime(const IBattleActionResult& data);  // seconds
float GetPlayTimeDetail(const VyrBattleActionResultInitUnit& units);
float GetPlayTimeDetail(const VyrBattleActionResultRotate& rotate);
float GetPlayTimeDetail(const VyrBattleActionResultReadyServe& ready);
float GetPlayTimeDetail(const VyrBattleActionResultServe& serve);
float GetPlayTimeDetail(const VyrBattleActionResultReceive& receive);
float GetPlayTimeDetail(const VyrBattleActionResultToss& toss);
float GetPlayTimeDetail(const VyrBattleActionResultAttack& attack);

}  // namespace vyr::VyrBattleActionPlayTime

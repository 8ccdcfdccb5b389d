// What the tools count of each unit, in the order in which they show it.
#pragma once
#include "data/enums/BattleRecordDataType.h"

namespace vyr {

struct CountedPlay {
    BattleRecordDataType Type;
    const char* Name;
};
inline constexpr CountedPlay CountedPlays[] = {
    {BattleRecordDataType::TryReceive, "리시브 시도"},   {BattleRecordDataType::Receive, "리시브 성공"},
    {BattleRecordDataType::TryToss, "토스 시도"},        {BattleRecordDataType::AssistToss, "토스 어시스트"},
    {BattleRecordDataType::TryAttack, "공격 시도"},      {BattleRecordDataType::ScoreAttack, "공격 성공"},
    {BattleRecordDataType::ScoreService, "서브 에이스"}, {BattleRecordDataType::ScoreBlock, "블로킹 득점"}};

}  // namespace vyr

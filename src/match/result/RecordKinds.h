// What results tell about a player, in this order everywhere: it is the one of
// ContentRules::GetBestRecordList.
#pragma once
#include <array>

#include "data/enums/BattleRecordDataType.h"

namespace vyr {

inline constexpr std::array RecordKinds = {BattleRecordDataType::ScoreAttack, BattleRecordDataType::Receive,
                                           BattleRecordDataType::ScoreService,
                                           BattleRecordDataType::ScoreBlock, BattleRecordDataType::Fault};

}  // namespace vyr

/*
 * Reads stat raises keyed by StatId and keeps each raise per level as rounded thousandths, so 1.5
 * becomes 1500 and three levels add 4.
 */
#include "data/tables/FanCoinStatInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

FanCoinStatInfo::StatUp::StatUp(const XElement& e)
    : StatId(GetByte(e, "StatId")),
      StatType(GetEnum<vyr::StatType>(e, "StatType")),
      _addLevelStat(RoundToInt(GetFloat(e, "AddLevelStat") * 1000.0f)) {}

void FanCoinStatInfo::SetData(const XElement& e) {
    StatUps = ReadChildren<StatUp>(e, "StatUp", &StatUp::StatId);
}

}  // namespace vyr

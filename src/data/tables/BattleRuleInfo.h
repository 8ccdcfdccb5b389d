// The rules of each kind of match.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class BattleRuleInfo {
  public:
    struct Rule {
        vyr::BattleType BattleType;
        uint8_t FinalScore;     // points that win a set
        uint8_t FinalSetScore;  // sets that win the match
        bool UseDeuce;          // a set needs a lead of two points
        float CardSelectTime;   // seconds
        int32_t FanCoinPercent;
        Array<int32_t> CustomMapIds;

        explicit Rule(const XElement& e);
    };

    explicit BattleRuleInfo(const XElement& category);

    Dict<BattleType, Rule> Rules{Present};  // not every kind has one
};

}  // namespace vyr

// How a match ended that the player has watched.
#pragma once
#include <cstdint>
#include <string>

namespace vyr {

struct BattleSimpleResultData {
    std::string PlayerNameA;
    std::string PlayerNameB;
    uint8_t LastSetResultA = 0;  // sets won
    uint8_t LastSetResultB = 0;
    uint8_t LastSetScoreA = 0;  // points in the last set
    uint8_t LastSetScoreB = 0;
    bool IsTeamAWin = false;
    std::string WhyEnded;  // before its last point; otherwise nothing
};

}  // namespace vyr

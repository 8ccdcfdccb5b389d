// The ten stats in the order of their values, and the attributes that give one value for each.
#pragma once
#include <array>
#include <string_view>

#include "data/enums/GameEnums.h"

namespace vyr {

inline constexpr std::array<StatType, 10> StatTypes = {
    StatType::Power, StatType::Serve, StatType::Receive, StatType::Toss, StatType::Block,
    StatType::Jump,  StatType::Agi,   StatType::Int,     StatType::Luck, StatType::Mental};

inline constexpr std::array<std::string_view, 10> StatTypeNames = {
    "Power", "Serve", "Receive", "Toss", "Block", "Jump", "Agi", "Int", "Luck", "Mental"};

}  // namespace vyr

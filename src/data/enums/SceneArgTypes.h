// With which tab or for what a screen opens: see client/scenes/SceneArgs.h. The screen's class names its own
// again: using UpgradeType = CharacterUpgradeType.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(CharacterInvenType, int32_t, None, Unit, Coach, SchoolCollection)
ENUM(CharacterInvenMode, int32_t, None, Upgrade, Book)
ENUM(CharacterBookType, int32_t, None, Unit, Coach)
ENUM(CharacterUpgradeType, int32_t, None, Equipment, Level, Rank, Skill, Fan)
ENUM(CoachUpgradeType, int32_t, None, Rank, Level)
ENUM(WorldEntranceType, int32_t, None, Story, SpecialEvent, DayDungeon, MiniGachaGame)
ENUM(ClanTabType, int32_t, None, Level, Member, Setting, Mission, Buff, Donation)
ENUM(ClanBuffTabType, int32_t, None, Clan, My)
ENUM(QuestTabType, int32_t, None, Daily, Weekly, Normal)

}  // namespace vyr

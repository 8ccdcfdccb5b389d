// The topics of the help.
#pragma once
#include "core/common/Enum.h"

namespace vyr {
using namespace engine;

// Values follow from position alone, with None as 0 and Gacha as 12. A topic put in the middle
// raises the number of each one after it; one added at the end moves none.
ENUM(HelpType, int32_t, None, TeamLevel, VyrPass, Friend, SquadBook, GoodMake, AutoTraining, VyrTv, Quest,
     UnitInven, UnitDetail, CoachDetail, Gacha, Store, SpecialEvent, DailyMatch, PvPMatch, StoryMode, Team,
     StoryModeDetail, Tournament, Book, GuideQuest, Home, Attendance, TimeReward, Mail, MyInventory, Battle,
     DayDungeon, MiniGame, GachaLog, EventStage, RealPvP, SchoolCollection, FanClub, Clan, QuestMissionEvent,
     ClanContents, MyRoom)

}  // namespace vyr

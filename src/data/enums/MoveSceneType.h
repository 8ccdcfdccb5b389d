// The places in the lobby that quests and offers lead to.
#pragma once
#include "core/common/Enum.h"

namespace vyr {
using namespace engine;

ENUM(MoveSceneType, int32_t, None, Story, PvP, UnitInven, HomeStamina, Tournament, DailyMatch, VyrTv,
     TeamFormation, CoachInven, GachaUnit, GachaEquipment, GachaCoach, GachaSkill, ActEvent, VyraPass,
     StorePackage, GoodsMake, SettingPopup, HelpPopup, GachaSchedule, DayDungeon, RealPvP, ClanDonate,
     ClanHelpBuff, ClanMemberBuff, Clan, MyRoom)

}  // namespace vyr

// How lists of the lobby are sorted, and the tabs that they are kept under. Texts name them.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(CharacterOrderType, int32_t, GroupId, Overall, Level, Type, Name, Count, Rarity, Favorite, Condition,
     StatAttack, StatDefence, Rank, Spike, Serve, Block, Receive, GetDate, Bonus, Health, PieceCount)

ENUM(MyRoomObjectOrderType, int32_t, Id, BeautyPoint, Theme, Price, LatestBuyDate)

ENUM(MyRoomObjectTabType, int32_t, None, All, BgAll, RoomAll, Floor, Wall, ObjectAll, WallObjectAll,
     WallObjectS, WallObjectM, WallObjectL, FurnitureAll, FurnitureS, FurnitureM, FurnitureL, Carpet,
     SpecialAll, SpecialFurniture, BuffFurniture)

// The stores of the modes of play.
ENUM(ModeStoreType, int32_t, None, PvP, Tournament, Daily, Event, OnAir, GachaMileage, RealPvP, Fan, Clan,
     MyRoom)

}  // namespace vyr

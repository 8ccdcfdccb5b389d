/*
 * Furnishes room 1 from a fixed list, leaving pieces out by the variety number, then adds a floor
 * and a wall by the same number and refreshes the beauty once when everything stands.
 */
#include "server/room/Furnishing.h"

#include "data/load/InfoManager.h"
#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

namespace {

struct Piece {
    int32_t ClassId;
    int16_t X, Y;
    bool IsFlip = false;
};

constexpr int16_t OnLeftWall = -1, OnRightWall = -1;
constexpr Piece Pieces[] = {
    // Along the left wall
    {317, 1, 1},
    {324, 6, 1},
    {312, 5, 3},
    {341, 13, 2},
    {315, 14, 0},
    {325, 18, 0},
    {231, 7, OnLeftWall, true},
    {221, 12, OnLeftWall, true},
    {201, 16, OnLeftWall, true},
    // Along the right one
    {349, 0, 6, true},
    {401, 3, 11},
    {411, 1, 14},
    {314, 0, 18, true},
    {203, OnRightWall, 7},
    {221, OnRightWall, 12},
    {202, OnRightWall, 17},
    // In the middle
    {322, 5, 7},
    {511, 13, 8},
    {323, 12, 6},
    {601, 7, 15, true},
    {303, 17, 9},
    {302, 9, 17},
    {403, 18, 4},
    {501, 16, 16},
    {319, 14, 14},
    {301, 12, 17},
    {320, 17, 12},
};

constexpr int32_t Floors[] = {101, 131, 137, 133, 138, 132, 135},
                  Walls[] = {111, 153, 154, 155, 151, 158, 152};

}  // namespace

void FurnishFirstRoom(Rooms& rooms, int32_t variety) {
    auto install = [&](const Piece& piece) {
        // A class that the loaded tables don't have is passed over, so the list may name more than
        // they hold.
        if (!InfoManager::MyRoomObjectInfos().Contains(piece.ClassId)) return;
        rooms.Store(piece.ClassId, 0);  // its level is kept there
        rooms.Install(piece.ClassId, 1, piece.X, piece.Y)->IsFlip = piece.IsFlip;
    };
    // Above 0, three of five pieces stay. Variety 1 gives 1, 4, 2, 0, 3 for the first five, so the
    // first and the fourth are left out.
    for (int32_t i = 0; const Piece& piece : Pieces) {
        if (variety == 0 || (i++ * 3 + variety) % 5 > 1) install(piece);
    }
    // Multiples of 7 get neither from here. Variety 10 takes entry 3: floor 133 and wall 155.
    if (variety % 7 != 0) {
        install({Floors[variety % 7], 0, 0});
        install({Walls[variety % 7], 0, 0});
    }
    rooms.RefreshBeauty();
}

}  // namespace vyr

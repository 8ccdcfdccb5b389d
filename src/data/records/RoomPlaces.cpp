/*
 * Decides whether an object may stand where its record says. IsPossible looks up the room and the
 * object's table entry, turns the position into a rectangle of cells, checks it against the floor
 * or a wall of the room, and then compares it with the other objects of the same layer. All
 * rectangles share one grid that spans all rooms, so objects placed in different rooms do not
 * meet.
 */
#include "data/records/RoomPlaces.h"

#include <algorithm>

#include "data/load/InfoManager.h"

namespace vyr {

namespace {

using Type = MyRoomObjectInfo::ObjectType;

// Strict comparisons let neighbours touch: cells 0 to 2 and 2 to 4 share an edge but do not meet.
bool Meet(const QzRect& a, const QzRect& b) {
    return a.xMin() < b.xMax() && b.xMin() < a.xMax() && a.yMin() < b.yMax() && b.yMin() < a.yMax();
}

QzRect RectOf(const MyRoomObjectInstance& object, const MyRoomObjectInfo& info) {
    return RoomPlaces::GetObjectRect(info, {float(object.PosX), float(object.PosY)}, object.IsFlip);
}

// Along a wall that the room has.
bool IsOnWall(const MyRoomObjectInstance& object, const MyRoomObjectInfo& info,
              const MyRoomInfo::RoomData& room) {
    bool isLeft = object.PosY == -1, isRight = object.PosX == -1;
    // Exactly one coordinate must be -1, and the flip must agree with the wall, for it decides
    // which side of the object runs along it.
    if (isLeft == isRight || object.IsFlip != isLeft) return false;
    if (!(isLeft ? RoomPlaces::HasLeftWall(room) : RoomPlaces::HasRightWall(room))) return false;
    QzRect wall = RoomPlaces::GetSpaceRect(room);
    // The room's square shrinks to a strip one cell thick just outside the floor, at -1.
    isLeft ? (wall.y = -1, wall.height = 1) : (wall.x = -1, wall.width = 1);
    int32_t height = RoomPlaces::HeightOf(object, info);
    // The topmost step counts: 3 steps high at height 8 ends at 10 and fits, at 9 it would end at
    // 11. A HeightLimit of 0 sets no further bound.
    bool isTooHigh = height + info.HeightLength - 1 > RoomPlaces::LineHeightCount ||
                     (info.HeightLimit > 0 && height > info.HeightLimit);
    return height >= 1 && !isTooHigh && RoomPlaces::IsInside(RectOf(object, info), wall);
}

bool IsOnSameSteps(const MyRoomObjectInstance& a, const MyRoomObjectInfo& infoA,
                   const MyRoomObjectInstance& b, const MyRoomObjectInfo& infoB) {
    int32_t heightA = RoomPlaces::HeightOf(a, infoA), heightB = RoomPlaces::HeightOf(b, infoB);
    // An object 3 steps high at height 2 takes steps 2 to 4, so another at 5 is clear of it.
    return heightA < heightB + infoB.HeightLength && heightB < heightA + infoA.HeightLength;
}

}  // namespace

bool RoomPlaces::IsInside(const QzRect& rect, const QzRect& room) {
    return rect.xMin() >= room.xMin() && rect.yMin() >= room.yMin() && rect.xMax() <= room.xMax() &&
           rect.yMax() <= room.yMax();
}

bool RoomPlaces::IsWallObject(ObjectType type) {
    return type == Type::WallObjectS || type == Type::WallObjectM || type == Type::WallObjectL;
}

bool RoomPlaces::IsSurface(ObjectType type) {
    return type == Type::Floor || type == Type::Wall || type == Type::Background;
}

RoomPlaces::ObjectLayerType RoomPlaces::GetObjectLayerType(ObjectType type) {
    switch (type) {
        case Type::Floor: return ObjectLayerType::Floor;
        case Type::Carpet: return ObjectLayerType::Carpet;
        case Type::None:
        case Type::FurnitureS:
        case Type::FurnitureM:
        case Type::FurnitureL:
        case Type::SpecialFurniture:
        case Type::BuffFurniture: return ObjectLayerType::Object;
        // Wall objects land here too; IsPossible tells them apart by IsWallObject.
        default: return ObjectLayerType::None;
    }
}

QzRect RoomPlaces::GetSpaceRect(const MyRoomInfo::RoomData& room) {
    // A room at (1, 0) takes x from 19 to 38 and y from 0 to 19.
    return {room.Pos.x * LineCount, room.Pos.y * LineCount, LineCount, LineCount};
}

QzRect RoomPlaces::GetObjectRect(const MyRoomObjectInfo& info, Vec2 pos, bool isFlip) {
    float width = float(isFlip ? info.Length : info.Width), length = float(isFlip ? info.Width : info.Length);
    // The + 1 keeps the object's own cell inside: 2 wide and 3 long at (5, 5) covers x 4 to 5 and
    // y 3 to 5; flipped, x 3 to 5 and y 4 to 5.
    return {pos.x - width + 1, pos.y - length + 1, width, length};
}

int32_t RoomPlaces::HeightOf(const MyRoomObjectInstance& object, const MyRoomObjectInfo& info) {
    // A height of 0 means that none was chosen, as steps count from 1.
    return object.Height != 0 ? object.Height : info.HeightBase;
}

bool RoomPlaces::IsPossible(const MyRoomObjectInstance& object,
                            std::span<const std::shared_ptr<MyRoomObjectInstance>> others) {
    const MyRoomInfo::RoomData* room = InfoManager::MyRoomInfo().RoomDatas.Find(object.RoomId);
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object.ClassId);
    if (!room || !info) return false;
    // Surfaces cover no cells, so a known room is all they need.
    if (IsSurface(info->Type)) return true;
    QzRect rect = RectOf(object, *info);
    bool isOnWall = IsWallObject(info->Type);
    if (!(isOnWall ? IsOnWall(object, *info, *room) : IsInside(rect, GetSpaceRect(*room)))) return false;
    return std::ranges::none_of(others, [&](const std::shared_ptr<MyRoomObjectInstance>& other) {
        const MyRoomObjectInfo* otherInfo = InfoManager::MyRoomObjectInfos().Find(other->ClassId);
        // The object's own entry may be among the others and is passed over by its Seq. Different
        // layers may overlap, as furniture on a carpet does.
        if (other->Seq == object.Seq || !otherInfo || IsWallObject(otherInfo->Type) != isOnWall ||
            GetObjectLayerType(otherInfo->Type) != GetObjectLayerType(info->Type) ||
            IsSurface(otherInfo->Type))
            return false;
        return Meet(rect, RectOf(*other, *otherInfo)) &&
               (!isOnWall || IsOnSameSteps(object, *info, *other, *otherInfo));
    });
}

}  // namespace vyr

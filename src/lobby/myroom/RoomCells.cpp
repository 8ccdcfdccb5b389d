/*
 * Keeps one flag per cell of a square grid for each layer, and draws random standing places from
 * lists of free cells in the object layer. SetSize comes first and leaves every cell locked until
 * SetLockCell frees it. The lists are snapshots, so locking or freeing shows in them only after
 * CollectEmpty runs again.
 */
#include "lobby/myroom/RoomCells.h"

#include <algorithm>

#include "engine/Random.h"

namespace vyr {

void RoomCells::SetSize(int32_t side) {
    _side = side;
    for (Layer layer : {Layer::Floor, Layer::Carpet, Layer::Object})
        _free.Set(layer, std::vector<bool>(size_t(side) * size_t(side)));
}

void RoomCells::LockAll() {
    for (auto& [layer, cells] : _free) cells.assign(cells.size(), false);
}

void RoomCells::SetLockCell(Layer layer, const QzRect& rect, bool isLock) {
    std::vector<bool>* cells = _free.Find(layer);
    if (!cells) return;
    int32_t left = int32_t(rect.x), top = int32_t(rect.y);
    for (int32_t x = std::max(left, 0); x < std::min(left + int32_t(rect.width), _side); x++) {
        // Clipping to the grid keeps the index valid. With a side of 10, cell (3, 4) is entry 34.
        for (int32_t y = std::max(top, 0); y < std::min(top + int32_t(rect.height), _side); y++)
            (*cells)[size_t(x * _side + y)] = !isLock;
    }
}

// Cells outside the grid count as not free, so callers may ask about any coordinates.
bool RoomCells::IsFree(Layer layer, int32_t x, int32_t y) const {
    const std::vector<bool>* cells = _free.Find(layer);
    return cells && x >= 0 && y >= 0 && x < _side && y < _side && (*cells)[size_t(x * _side + y)];
}

void RoomCells::Collect(const QzRect& area, std::vector<Vec2>& cells) const {
    cells.clear();
    for (int32_t x = int32_t(area.x); x < int32_t(area.xMax()); x++) {
        for (int32_t y = int32_t(area.y); y < int32_t(area.yMax()); y++) {
            if (IsFree(Layer::Object, x, y)) cells.emplace_back(float(x), float(y));
        }
    }
}

void RoomCells::CollectEmpty() { Collect({0, 0, float(_side), float(_side)}, _emptyCellList); }
void RoomCells::CollectEmpty(uint8_t roomId, const QzRect& room) {
    Collect(room, _roomEmptyCellList.GetOrAdd(roomId));
}

int32_t RoomCells::GetRoomEmptyCellCount(uint8_t roomId) const {
    const auto* cells = _roomEmptyCellList.Find(roomId);
    return cells ? int32_t(cells->size()) : 0;
}

// The answer for an empty list is also a real cell, so only the count tells the two apart.
static Vec2 AnyOf(const std::vector<Vec2>& cells) {
    return cells.empty() ? Vec2() : cells[size_t(Random::Below(int(cells.size())))];
}

Vec2 RoomCells::GetRandomEmptyPos() const { return AnyOf(_emptyCellList); }
Vec2 RoomCells::GetRandomRoomEmptyPos(uint8_t roomId) const {
    const auto* cells = _roomEmptyCellList.Find(roomId);
    return cells ? AnyOf(*cells) : Vec2();
}

}  // namespace vyr

// The cells of all rooms: which of them are free, in each layer.
#pragma once
#include <vector>

#include "core/common/Collections.h"
#include "lobby/myroom/RoomGeometry.h"

namespace vyr {

class RoomCells {
  public:
    using Layer = RoomGeometry::ObjectLayerType;

    void SetSize(int32_t side);
    int32_t Side() const { return _side; }
    void LockAll();
    void SetLockCell(Layer layer, const QzRect& rect, bool isLock);  // what lies outside is left out
    bool IsFree(Layer layer, int32_t x, int32_t y) const;

    // Where somebody can stand. Collected after a change, then read.
    void CollectEmpty();
    void CollectEmpty(uint8_t roomId, const QzRect& room);
    const std::vector<Vec2>& Empty() const { return _emptyCellList; }
    int32_t GetEmptyCellCount() const { return static_cast<int32_t>(_emptyCellList.size()); }
    int32_t GetRoomEmptyCellCount(uint8_t roomId) const;
    Vec2 GetRandomEmptyPos() const;  // (0, 0) when there is none
    Vec2 GetRandomRoomEmptyPos(uint8_t roomId) const;

  private:
    void Collect(const QzRect& area, std::vector<Vec2>& cells) const;

    int32_t _side = 0;
    Dict<Layer, std::vector<bool>> _free{Present};  // column by column
    std::vector<Vec2> _emptyCellList;
    Dict<uint8_t, std::vector<Vec2>> _roomEmptyCellList{Present};
};

}  // namespace vyr

/*
 * Keeps the floor as a set of free cells and searches it in widening rings for a way. A cell that
 * is not in the set is blocked, whether something stands on it or it lies outside the room, so the
 * search needs no test for the walls.
 */
#include "lobby/home/room/MyHomeMap.h"

#include "engine/Random.h"

namespace vyr {

void MyHomeMap::Init(int32_t width, int32_t length) {
    _freePositions.Clear();
    // Both ends count: a width of 2 gives the 5 columns from -2 to 2.
    for (int32_t x = -width; x <= width; x++) {
        for (int32_t y = -length; y <= length; y++) _freePositions.Add({x, y});
    }
}

void MyHomeMap::SetObject(int32_t x, int32_t y, int32_t width, int32_t length) {
    for (int32_t i = 0; i < width; i++) {
        for (int32_t j = 0; j < length; j++) SetPosition({x + i, y + j}, true);
    }
}

void MyHomeMap::SetPosition(PosStruct pos, bool isLock) {
    isLock ? _freePositions.Remove(pos) : _freePositions.Add(pos);
}

std::optional<PosStruct> MyHomeMap::GetRandomPos() const {
    int count = static_cast<int>(_freePositions.Count());
    if (count == 0) return std::nullopt;
    return *std::next(_freePositions.begin(), Random::Below(count));
}

std::vector<PosStruct> MyHomeMap::GetWay(PosStruct start, PosStruct to) const {
    if (!IsEmptyPos(to)) return {};
    Dict<PosStruct, PosStruct> parents{Present};
    // The start is its own parent. That marks it as reached without asking whether it is free, for
    // the unit that walks holds it itself.
    parents.Add(start, start);
    std::vector<PosStruct> reached{start};
    for (size_t i = 0; i < reached.size() && !parents.Contains(to); i++) {
        PosStruct from = reached[i];
        for (PosStruct next : {from.Left(), from.Right(), from.Down(), from.Up()}) {
            if (!IsEmptyPos(next) || parents.Contains(next)) continue;
            parents.Add(next, from);
            reached.push_back(next);
        }
    }
    if (!parents.Contains(to)) return {};
    std::vector<PosStruct> way{to};
    while (way.back() != start) way.push_back(parents.At(way.back()));
    return way;
}

}  // namespace vyr

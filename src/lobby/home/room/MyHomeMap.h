// The floor of the home's room in cells: which are free, and ways between them.
#pragma once
#include <optional>
#include <vector>

#include "core/common/Collections.h"
#include "core/common/Vectors.h"

namespace vyr {
using namespace engine;

class MyHomeMap {
  public:
    void Init(int32_t width, int32_t length);  // all cells from -width to width and from -length to length
    void SetObject(int32_t x, int32_t y, int32_t width, int32_t length);
    void SetPosition(PosStruct pos, bool isLock);

    bool IsEmptyPos(PosStruct pos) const { return _freePositions.Contains(pos); }
    std::optional<PosStruct> GetRandomPos() const;
    // The shortest, destination first and the start last; empty when there is none. The start need not be
    // free.
    std::vector<PosStruct> GetWay(PosStruct start, PosStruct to) const;

  private:
    HashSet<PosStruct> _freePositions{Present};
};

}  // namespace vyr

// Shines on a card's pieces when there are enough of them for the next rank.
//
//   _rankUpGlow.Show(*_icon->pieceProgressBar, RankUpGlow::HasPieces(*unit, ConstantInfo::Unit.MaxRank));
#pragma once
#include "data/records/UnitInstance.h"
#include "engine/Ref.h"

namespace engine {
class ProgressBar;
}

namespace vyr {
using namespace engine;

class CommonEffect;

class RankUpGlow {
  public:
    template <class T>  // a unit or coach
    static bool HasPieces(const T& target, int32_t highestRank) {
        return target.Rank() < highestRank &&
               target.Piece >=
                   UnitInstance::GetUnitPieceForRankUp(target.Type(), target.UnitType(), target.Rank());
    }
    void Show(ProgressBar& pieces, bool isShown);

  private:
    Ref<CommonEffect> _effect;
};

}  // namespace vyr

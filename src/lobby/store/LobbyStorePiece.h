// Sells pieces of the player's own players, or of coaches, for piece gold: each kind of them has a gold of
// its own, and a tab that shows how much there is.
#pragma once
#include <vector>

#include "engine/Component.h"
#include "lobby/store/PieceOwner.h"

namespace vyr {
using namespace engine;

class LobbyStorePieceObj;
class RowList;
class ScrollTabRow;

class LobbyStorePiece : public Component {
  public:
    // The first time it shows that kind. Whoever has the class always stands in front.
    void Init(RewardInstanceType kind, UnitType firstType, int32_t firstClassId);
    void Show();
    void Hide() { Off(); }

  private:
    void ShowPieceGold();
    void ClickTab(int index);
    void Refresh();
    void ShowList(bool isResetScroll);
    void ClickPiece(uint64_t id);

    RewardInstanceType _kind{};
    std::vector<UnitType> _showUnitTypes;
    UnitType _initShowUnitType{};
    int32_t _initFirstValue = 0;
    std::vector<PieceOwner> _owners;

    Child<ScrollTabRow> NAMED(goldTabs);
    Child<RowList> NAMED(pieceList);
};

}  // namespace vyr

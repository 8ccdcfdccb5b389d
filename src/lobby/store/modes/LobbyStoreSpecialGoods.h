// The goods of one tab of a mode store.
#pragma once
#include <functional>
#include <vector>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class RowList;
class StoreInfo;
struct Gains;

class LobbyStoreSpecialGoods : public Component {
  public:
    // Of an event above 0 only its own goods. `rewarded` runs when the player has seen what came.
    void Init(int32_t actEventId, std::function<void(const Gains&)> rewarded);
    bool HasGoods(StoreTabType tab) const;
    void Show(StoreTabType tab);
    void Hide() { Off(); }
    void OnEnable() override;

  private:
    void Refresh();
    void ClickProduct(const StoreInfo& store);

    int32_t _actEventId = 0;
    std::function<void(const Gains&)> _rewarded;
    StoreTabType _tabType{};
    std::vector<const StoreInfo*> _storeInfoList;  // in the order shown

    Child<RowList> NAMED(productList);
};

}  // namespace vyr

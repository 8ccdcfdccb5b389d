// Goods side by side; more than fit scroll.
#pragma once
#include <vector>

#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;

class GoodsRow : public Component {
  public:
    void Show(const std::vector<RewardGoodFixed>& goods);

  private:
    std::vector<Ref<CommonItemIcon>> _icons;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(grid, Inside(scrollView));
};

}  // namespace vyr

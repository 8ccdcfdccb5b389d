// Goods that were won, side by side in a band across the screen. Few stand in the middle; more can be scrolled
// to.
//
//   Child<RewardStrip> NAMED(rewards);
//   rewards->Set(gains.Goods);
#pragma once
#include <vector>

#include "client/RewardGoodShowData.h"
#include "ui/Rows.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class PopupRewardGood;

class RewardStrip : public Component {
  public:
    void Set(const std::vector<RewardGoodShowData>& goods);
    int Count() const { return _goods.Count(); }
    Object* operator[](int index) const;

    void OnWake() override;

  private:
    Rows<PopupRewardGood> _goods;
    glm::vec3 _start{0.0f};

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(grid, Inside(scrollView));
    Template<PopupRewardGood> NAMED(goodPattern, Inside(grid));
};

}  // namespace vyr

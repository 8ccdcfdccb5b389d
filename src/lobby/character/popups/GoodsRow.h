// Goods side by side, with their names; more than fit scroll.
//
//   <useItems names="false"/>  in a layout: icons alone, for low rows
#pragma once
#include "data/tables/RewardGood.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonItemIcon;

class GoodsRowObj : public Component {
  public:
    void Set(const RewardGoodFixed& good, bool hasName);

  private:
    Ref<CommonItemIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
};

class GoodsRow : public Component {
  public:
    void Show(const std::vector<RewardGoodFixed>& goods);

    void OnWake() override;

  private:
    bool _hasNames = Authored("names", true);
    Rows<GoodsRowObj> _objs;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(grid, Inside(scrollView));
    Template<GoodsRowObj> NAMED(objPattern, Inside(grid));
};

}  // namespace vyr

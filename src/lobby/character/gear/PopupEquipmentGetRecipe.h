// Gear as a small tree: the piece, and below it what it is made of, with how much of that is there.
#pragma once
#include <functional>
#include <vector>

#include "data/tables/RewardGood.h"
#include "engine/widgets/Widget.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;

using GoodAction = std::function<void(const RewardGoodFixed& good)>;

class PopupEquipmentGetRecipeIcon : public Component {
  public:
    void Init(GoodAction clickAction);
    void Set(const RewardGoodFixed& item, bool isEnough, bool isFocus);
    void SetCount(int32_t held, bool isGetAble);  // of a material

  private:
    RewardGoodFixed _item;
    Ref<CommonItemIcon> _icon;

    Child<Sprite> NAMED(frameSprite);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(countLabel);
    Child<Object> NAMED(getAbleObj);
};

// The lines from the gear to its materials; lit where there is enough.
class PopupEquipmentGetLines : public Widget {
  public:
    struct Branch {
        float X = 0;
        bool IsLit = false;
    };
    void Set(std::vector<Branch> branches) { _branches = std::move(branches); }

    void Draw(const Brush& brush) const override;

  private:
    std::vector<Branch> _branches;
};

class PopupEquipmentGetRecipe : public Component {
  public:
    void Init(const GoodAction& select);
    void Show(const RewardGoodFixed& target, const RewardGoodFixed& focus);

  private:
    Child<PopupEquipmentGetLines> NAMED(lines);
    Child<PopupEquipmentGetRecipeIcon> NAMED(targetItem);
    Children<PopupEquipmentGetRecipeIcon> NAMED(materialItems, 3);
};

}  // namespace vyr

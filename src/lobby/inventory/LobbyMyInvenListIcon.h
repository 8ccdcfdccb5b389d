// A cell of the inventory: a good, or an empty place.
#pragma once
#include <functional>

#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class CommonItemIcon;

class LobbyMyInvenListIcon : public Component {
  public:
    // Has to come before Set and ShowCount, since it makes the icon they use.
    void Init(std::function<void(int)> clickAction);
    void Set(int index, const RewardGoodFixed& item, GoodType baseGoodType);
    void SetSelect(bool isSelect);
    void ShowCount(bool isShown);

  private:
    bool ClickSelf();

    std::function<void(int)> _clickAction;
    // The place in the list that the last Set gave, handed to _clickAction on a tap.
    int _index = 0;
    // Starts like selectSprite, which is off; SetSelect skips equal states, so both must agree.
    bool _isSelected = false;
    Ref<CommonItemIcon> _icon;

    Child<Sprite> NAMED(emptySprite);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(selectSprite, StartsOff);
};

}  // namespace vyr

// The frames, or the chat bubbles: first the usual one, then those that the player can use.
#pragma once
#include <functional>
#include <vector>

#include "data/tables/PlayerTitleItemInfo.h"
#include "engine/Component.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class CommonItemIcon;
class RowList;

class PopupPlayerProfileChangePlayerTitleItemObj : public Component {
  public:
    void Init(std::function<void(int32_t classId)> clickAction);
    void Set(PlayerTitleItemInfo::ItemType type, int32_t classId, bool isSelected);

  private:
    bool ClickIcon();
    void RefreshAlarm();

    PlayerTitleItemInfo::ItemType _type{};
    int32_t _classId = 0;
    std::function<void(int32_t)> _clickAction;
    Ref<CommonItemIcon> _itemIcon;

    Child<Object> NAMED(itemIconObj);
    Child<Sprite> NAMED(noneSprite, StartsOff);  // no frame
    Child<Sprite> NAMED(dotsSprite, StartsOff);  // somebody speaks in the bubble
    Child<Sprite> NAMED(lockSprite, StartsOff);
    Child<Sprite> NAMED(selectSprite, StartsOff);
};

class PopupPlayerProfileChangePlayerTitleItem : public Component {
  public:
    void Init(std::function<void(int32_t classId)> chosen);
    void Show(PlayerTitleItemInfo::ItemType type, int32_t selected);
    void Refresh(int32_t selected);  // where it is

  private:
    void ClickItem(int32_t classId);

    std::function<void(int32_t)> _chosen;
    PlayerTitleItemInfo::ItemType _type{};
    std::vector<int32_t> _classIds;  // 0 first: none
    int32_t _selected = 0;

    Child<RowList> NAMED(list);
};

}  // namespace vyr

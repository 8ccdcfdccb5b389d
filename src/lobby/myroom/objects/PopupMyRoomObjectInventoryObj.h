// A kind of furniture that the player has: how many are in storage.
#pragma once
#include <functional>

#include "lobby/myroom/objects/PopupMyRoomObjectCard.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInventory.h"

namespace vyr {

// A card for one kind in storage that decides nothing itself: a click on either button is meant
// for one of the two callbacks handed over in Init.
class PopupMyRoomObjectInventoryObj : public PopupMyRoomObjectCard {
  public:
    using Action = std::function<void(int32_t objectClassId)>;
    // Both parameters have the same type, so swapped arguments would still compile: sell comes
    // first.
    void Init(Action sell, Action install);
    void Set(const PopupMyRoomObjectInventory::InvenData& inven);

  private:
    bool IsSellable() const;
    void ClickSellBtn();
    void ClickInstallBtn();

    // They take a class id, which names a kind and not a single piece.
    Action _sell, _install;

    Child<Label> NAMED(countLabel);
    Child<Object> NAMED(btnObj);
    Click NAMED(sellButton, &PopupMyRoomObjectInventoryObj::ClickSellBtn, Inside(btnObj));
    Child<Label> NAMED(sellBtnLabel, Inside(sellButton));
    Click NAMED(installButton, &PopupMyRoomObjectInventoryObj::ClickInstallBtn, Inside(btnObj));
    Child<Object> NAMED(installAllObj);
};

}  // namespace vyr

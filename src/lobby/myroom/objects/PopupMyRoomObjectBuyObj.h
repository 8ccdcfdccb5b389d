// A piece of furniture in the store: what it costs, and why it can't be bought.
#pragma once
#include <functional>
#include <optional>

#include "lobby/myroom/objects/PopupMyRoomObjectCard.h"

namespace vyr {

class Price;
class StoreInfo;
enum class LanguageKey : int32_t;

class PopupMyRoomObjectBuyObj : public PopupMyRoomObjectCard {
  public:
    using Action = std::function<void(const StoreInfo&)>;
    // Both actions have to be callable, since the click handlers call them without a check.
    void Init(Action buyStore, Action buyInstall);
    void Set(const StoreInfo& store, const MyRoomObjectInfo& info);

  private:
    // An empty result means that the buy buttons may be shown.
    std::optional<LanguageKey> WhyNotBuy() const;
    void ClickBuyStoreBtn() { _buyStore(*_store); }
    void ClickBuyInstallBtn() { _buyInstall(*_store); }

    Action _buyStore, _buyInstall;
    // Borrowed from the caller of Set, so the row must outlive its use here. It is null until Set,
    // and the buttons dereference it.
    const StoreInfo* _store = nullptr;

    Child<Price> NAMED(price);
    Child<Object> NAMED(buyObj);
    Click NAMED(buyStoreButton, &PopupMyRoomObjectBuyObj::ClickBuyStoreBtn, Inside(buyObj));
    Click NAMED(buyInstallButton, &PopupMyRoomObjectBuyObj::ClickBuyInstallBtn, Inside(buyObj));
    Child<Label> NAMED(cannotBuyLabel);
};

}  // namespace vyr

// A row of a mode store as a card: besides what all stores show, its kind, and for players and coaches the
// way to their page in the book.
#pragma once
#include "lobby/store/LobbyStoreProductObj.h"

namespace vyr {

class LobbyStoreSpecialGoodsObj : public LobbyStoreProductObj {
  public:
    void Set(const StoreInfo& store);
    void Refresh();  // limits end with the time

  private:
    void ClickInfoBtn();

    const StoreInfo* _row = nullptr;

    Child<Label> NAMED(kindLabel);
    Child<Label> NAMED(seasonLabel);  // of players of the broadcast league
    Click NAMED(infoButton, &LobbyStoreSpecialGoodsObj::ClickInfoBtn);
};

}  // namespace vyr

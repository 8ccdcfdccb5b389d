// A piece of furniture, and what it does.
#pragma once
#include "data/records/RecordNames.h"
#include "lobby/myroom/objects/PopupMyRoomObjectCard.h"

namespace vyr {

class PopupMyRoomObjectEffectObj : public PopupMyRoomObjectCard {
  public:
    void Set(const MyRoomObjectInstance& object);

  private:
    Child<Label> NAMED(textLabel);
};

}  // namespace vyr

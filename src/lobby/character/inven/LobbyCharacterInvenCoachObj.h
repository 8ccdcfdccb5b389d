// A coach's card in the list.
#pragma once
#include "lobby/character/inven/LobbyCharacterInvenObj.h"

namespace vyr {

class CoachInfo;
class CommonCoachIcon;

class LobbyCharacterInvenCoachObj : public LobbyCharacterInvenObj {
  public:
    void Init(bool isBook, std::function<void(const CoachInfo&)> clickAction);
    void Set(const CoachInfo& info);

  private:
    Ref<CommonCoachIcon> _icon;
};

}  // namespace vyr

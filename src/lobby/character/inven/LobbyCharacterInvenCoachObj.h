// A coach's card in the list.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "lobby/character/inven/RankUpGlow.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class CoachInfo;
class CommonCoachIcon;
class QzButtonScale2;

class LobbyCharacterInvenCoachObj : public Component {
  public:
    void Init(bool isBook, std::function<void(const CoachInfo&)> clickAction);
    void Set(const CoachInfo& info);

    void OnWake() override;

  private:
    const CoachInfo* _info = nullptr;
    bool _isBook = false;
    std::function<void(const CoachInfo&)> _clickAction;
    Ref<CommonCoachIcon> _icon;
    RankUpGlow _rankUpGlow;

    Beside<TouchBox> NAMED(_touches);
    Beside<QzButtonScale2> NAMED(_pressed);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(favoriteSprite, StartsOff);
};

}  // namespace vyr

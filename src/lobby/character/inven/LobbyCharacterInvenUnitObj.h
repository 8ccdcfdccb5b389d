// A player's card in the list.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "lobby/character/inven/RankUpGlow.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class CommonUnitIcon;
class UnitInfo;
class QzButtonScale2;

class LobbyCharacterInvenUnitObj : public Component {
  public:
    void Init(bool isBook, std::function<void(const UnitInfo&)> clickAction);
    void Set(const UnitInfo& info);

    void OnWake() override;

  private:
    void ShowGrowth();

    const UnitInfo* _info = nullptr;
    bool _isBook = false;
    std::function<void(const UnitInfo&)> _clickAction;
    Ref<CommonUnitIcon> _icon;
    RankUpGlow _rankUpGlow;

    Beside<TouchBox> NAMED(_touches);
    Beside<QzButtonScale2> NAMED(_pressed);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(favoriteSprite, StartsOff);
};

}  // namespace vyr

// A place in the deploy popup as a small card, with whoever is there.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "lobby/myroom/deploy/DeployPlace.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CharacterCard;
class CommonCoachIcon;
class CommonUnitIcon;

class PopupMyRoomDeployOperatorListObj : public Component {
  public:
    void Init(std::function<void(PopupMyRoomDeployOperatorListObj&)> clickAction);
    // Needs Init first, as it uses both icons without checking them.
    void Set(const DeployPlace& place);
    const DeployPlace& Place() const { return _place; }

    void ShowSelect(bool isShown, bool isEmptying);  // another tap takes him away from there
    void ShowSelectAble(bool isShown);
    // Gives what ShowSelectAble was last told, even while the selection mark hides the sprite.
    bool IsSelectAble() const { return _isSelectAble; }
    void ShowBonus(bool isShown);

    void OnWake() override;

  private:
    void ShowCard(CharacterCard& card, const IUnit& who);

    // The tap handler receives only the card and learns from this which place was meant.
    DeployPlace _place;
    bool _isSelectAble = false;
    std::function<void(PopupMyRoomDeployOperatorListObj&)> _clickAction;
    // Null until the first Init, which takes this icon as the sign that both have been made.
    Ref<CommonUnitIcon> _unitIcon;
    Ref<CommonCoachIcon> _coachIcon;

    Beside<TouchBox> NAMED(_touches);
    Child<Object> NAMED(iconObj);
    Child<Object> NAMED(lackHealthObj);
    Child<Sprite> NAMED(selectAbleSprite);
    Child<Sprite> NAMED(selectSprite);
    // Shown only along with selectSprite; ShowSelect turns it off when the selection goes,
    // whatever isEmptying says.
    Child<Object> NAMED(emptyingObj);
    Child<Object> NAMED(bonusObj);
};

}  // namespace vyr

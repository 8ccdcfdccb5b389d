// The currencies at the top: gold, rubies, and stamina or what the screen wants in its place.
#pragma once
#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyEtcProperty;

class LobbyPropertyBar : public Component {
  public:
    // ---- what it shows. It lags behind the player's purse while a gain flies in ----

    void UpdatePlayerProperty();
    void UpdateGold();
    void UpdateRuby();
    void UpdateStamina();
    int32_t Gold() const { return _gold; }
    int32_t Ruby() const { return _ruby; }
    void ChangeGold(int32_t gold);
    void ChangeRuby(int32_t ruby);
    void ShowEtcProperty(PropertyType type);  // None: stamina

    // ---- where there is more ----

    void MoveStore(StoreTabType tab);
    void ClickGoldSupplyBtn() { MoveStore(StoreTabType::Gold); }
    void ClickRubySupplyBtn() { MoveStore(StoreTabType::Ruby); }
    void ClickStaminaSupplyBtn();
    void ClickStaminaInfo();

    void OnWake() override;
    void OnEnable() override;

    Child<Object> NAMED(goldObj);
    Child<Sprite> NAMED(goldSprite, Inside(goldObj));  // here gains arrive, and below
    Child<Label> NAMED(goldLabel, Inside(goldObj));
    Click NAMED(goldSupplyButton, &LobbyPropertyBar::ClickGoldSupplyBtn, Inside(goldObj));
    Child<Object> NAMED(rubyObj);
    Child<Sprite> NAMED(rubySprite, Inside(rubyObj));
    Child<Label> NAMED(rubyLabel, Inside(rubyObj));
    Click NAMED(rubySupplyButton, &LobbyPropertyBar::ClickRubySupplyBtn, Inside(rubyObj));

  private:
    void TakeSpending();
    Routine CoTimeCheck();

    int32_t _gold = 0, _ruby = 0;

    Click NAMED(staminaObj, &LobbyPropertyBar::ClickStaminaInfo);
    Child<Sprite> NAMED(staminaSprite, Inside(staminaObj));
    Child<Label> NAMED(staminaLabel, Inside(staminaObj));
    Click NAMED(staminaSupplyButton, &LobbyPropertyBar::ClickStaminaSupplyBtn, Inside(staminaObj));
    Child<LobbyEtcProperty> NAMED(etcProperty);
};

}  // namespace vyr

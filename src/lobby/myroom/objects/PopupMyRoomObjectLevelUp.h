// What the next level of a piece of furniture brings, and what it costs. All of a kind have the same level.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class MyRoomObjectInfo;
class Price;

class PopupMyRoomObjectLevelUp : public PopupBase {
  public:
    struct Values {
        int32_t objectClassId = 0;
        std::function<void(int32_t objectClassId, uint8_t nextLevel)> ok;
        std::function<void()> okClose;  // after ok
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ShowEffect(const MyRoomObjectInfo& info, int32_t level);
    void ShowPrices();
    std::string LackText() const;  // what the player is short of
    void ClickOkBtn();

    Values _values;
    uint8_t _nextLevel = 0;

    Click NAMED(closeButton, &PopupMyRoomObjectLevelUp::Close);
    Child<Picture> NAMED(iconTexture);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(currLevelLabel);
    Child<Label> NAMED(nextLevelLabel);
    Child<Label> NAMED(needTimeLabel);
    Child<Label> NAMED(textLabel);
    Child<Price> NAMED(price);
    Child<Object> NAMED(soulPriceObj);
    Child<Sprite> NAMED(soulPriceSprite, Inside(soulPriceObj));
    Child<Label> NAMED(soulNameLabel, Inside(soulPriceObj));
    Child<ProgressBar> NAMED(soulPriceProgress, Inside(soulPriceObj));
    Child<Label> NAMED(soulPriceLabel, Inside(soulPriceObj));
    Click NAMED(okButton, &PopupMyRoomObjectLevelUp::ClickOkBtn);
};

}  // namespace vyr

// What the cards of furniture share: the picture, the name, its beauty points, and the way to its details.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class MyRoomObjectInfo;

class PopupMyRoomObjectCard : public Component {
  protected:
    void ShowObject(const MyRoomObjectInfo& info);
    const MyRoomObjectInfo& Info() const { return *_info; }

  private:
    void ClickInfoBtn();

    const MyRoomObjectInfo* _info = nullptr;

    Child<Picture> NAMED(iconTexture);
    Click NAMED(infoButton, &PopupMyRoomObjectCard::ClickInfoBtn);
    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(beautyPointObj);
    Child<Label> NAMED(beautyPointLabel, Inside(beautyPointObj));
};

}  // namespace vyr

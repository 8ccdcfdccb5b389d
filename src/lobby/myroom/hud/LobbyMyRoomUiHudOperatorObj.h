// What one who lives in the room shows or says for a moment.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class RoomOperator;

class LobbyMyRoomUiHudOperatorObj : public Component {
  public:
    void Play(RoomOperator& person);
    void HideStart();  // it shrinks, then it is free for somebody else
    void Hide();
    bool IsShow() const { return _isShow; }
    RoomOperator* Operator() const { return _operator; }

  private:
    void ShowText(int32_t textId);

    bool _isShow = false;
    Ref<RoomOperator> _operator;

    Child<Object> NAMED(scaleObj);
    Child<Sprite> NAMED(emoticonSprite, Inside(scaleObj));
    Child<Sprite> NAMED(textSprite, Inside(scaleObj));
    Child<Label> NAMED(textLabel, Inside(textSprite));
};

}  // namespace vyr

// A piece of furniture at which somebody can work, and how far he is.
#pragma once
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class MyRoomObjectInfo;
class PopupMyRoomDeploy;
class PopupMyRoomDeployOperatorListObj;

class PopupMyRoomDeploySpecialObjectObj : public Component {
  public:
    void Init(PopupMyRoomDeploy& manager);
    void Set(const MyRoomObjectInstance& object);

  private:
    void ShowState(const MyRoomObjectInfo& info, const MyRoomObjectInstance& object);

    Ref<PopupMyRoomDeploy> _manager;

    Child<Picture> NAMED(imgTexture);
    Child<Object> NAMED(bonusObj);  // who is picked would be good at it
    Child<Object> NAMED(lackMyRoomCoinObj);
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(stateSprite);
    Child<Label> NAMED(stateLabel, Inside(stateSprite));
    Child<Label> NAMED(textLabel);
    Child<PopupMyRoomDeployOperatorListObj> NAMED(operatorObj);
    Child<Object> NAMED(lockCoverObj);
};

}  // namespace vyr

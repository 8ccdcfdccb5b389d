// What the others in a room see of a player: name, level, strength and tier. Its seats and the list of those
// who watch add what can be done there.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class RoomPlayerInstance;

class BattleRoomPlayerObj : public Component {
  protected:
    void ShowPlayer(const RoomPlayerInstance& seat);
    static bool IsMe(const RoomPlayerInstance& seat);
    static bool IsMaster(const RoomPlayerInstance& seat);

    Beside<Sprite> NAMED(_ground);
    Child<Object> NAMED(playerObj);
    Child<Label> NAMED(levelLabel, Inside(playerObj));
    Child<Label> NAMED(nameLabel, Inside(playerObj));
    Child<Label> NAMED(atkLabel, Inside(playerObj));
    Child<Label> NAMED(defLabel, Inside(playerObj));
    Child<Sprite> NAMED(tierSprite, Inside(playerObj));
    Child<Label> NAMED(pointLabel, Inside(playerObj));
    Child<Sprite> NAMED(masterSprite);
};

}  // namespace vyr

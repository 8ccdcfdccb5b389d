// What those who live in a room show or say for a moment, each over his head.
//
//   bubbles->Init(room);        // it tells of them from now on
//   bubbles->SetShown(false);   // while another panel is open
#pragma once
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyMyRoomUiHudOperatorObj;
class RoomManager;
class RoomOperator;

class RoomBubbles : public Component {
  public:
    void Init(RoomManager& room);
    void SetShown(bool isShown);
    void SetScale(float scale);

    void OnLateStep() override;

  private:
    void Play(RoomOperator& person);
    void End(RoomOperator& person);

    Ref<RoomManager> _room;
    std::vector<Ref<LobbyMyRoomUiHudOperatorObj>> _bubbles;  // used again and again
    bool _isShown = true;
    float _scale = 1;
};

}  // namespace vyr

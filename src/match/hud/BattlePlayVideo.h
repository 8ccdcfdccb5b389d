// A short film over the match, once on each device. It always ends.
#pragma once
#include "engine/Component.h"

namespace engine {
class Picture;
class VideoPlayer;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;

class BattlePlayVideo : public Component {
  public:
    void Init(BattleManager& manager);
    void Show(int32_t id);
    bool IsPlay() const { return _coPlay.IsRunning(); }

  private:
    Routine CoPlay(int32_t id);

    Child<Picture> NAMED(picture);
    Beside<VideoPlayer> NAMED(_player);
    Ref<BattleManager> _manager;
    RoutineHandle _coPlay;
};

}  // namespace vyr

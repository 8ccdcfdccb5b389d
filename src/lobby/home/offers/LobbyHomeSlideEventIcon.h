// The events that run now, the newest first.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class HomeSlide;
class LobbyHomeEventIcon;

class LobbyHomeSlideEventIcon : public Component {
  public:
    void Init();
    void UpdateSchedule();  // once a second
    void IsShowUnlockEffectCheck();
    bool IsShowUnlockEffectPlaying() const;

  private:
    std::vector<Object*> FindRunning() const;

    std::vector<Ref<LobbyHomeEventIcon>> _eventIconList;
    std::vector<Object*> _shown;
    Child<HomeSlide> NAMED(slide);
};

}  // namespace vyr

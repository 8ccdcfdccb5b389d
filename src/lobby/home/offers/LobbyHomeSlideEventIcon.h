// The events that run now, the newest first. One that ends stays until the screen closes, and says so.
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
    std::vector<Object*> FindEvents() const;

    std::vector<Ref<LobbyHomeEventIcon>> _eventIconList;
    std::vector<Object*> _shown;
    Child<HomeSlide> NAMED(slide);
};

}  // namespace vyr

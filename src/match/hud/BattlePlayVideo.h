// A short film over the match, once on each device. It always ends.
#pragma once
#include "ui/pieces/ScreenFilm.h"

namespace vyr {

class BattleManager;

class BattlePlayVideo : public ScreenFilm {
  public:
    void Init(BattleManager& manager);
    void Show(int32_t id);
    bool IsPlay() const { return _coShow.IsRunning(); }

  private:
    Routine CoShow(int32_t id);

    Ref<BattleManager> _manager;
    RoutineHandle _coShow;
};

}  // namespace vyr

// Tells what the player's missions have come closer to: notices that slide in one after the other.
#pragma once
#include <deque>
#include <memory>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

struct QuestInstance;

class FrontUiQuestProgress : public Component {
  public:
    void Add(std::shared_ptr<QuestInstance> quest);
    void SetShowLock(bool isLocked);  // notices wait meanwhile; none is lost
    bool IsShowLock() const { return _isLocked; }

  private:
    Routine CoShow();

    std::deque<std::shared_ptr<QuestInstance>> _waiting;
    RoutineHandle _show;
    bool _isLocked = false;
};

}  // namespace vyr

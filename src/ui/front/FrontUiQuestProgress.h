// Tells what the player's missions have come closer to: notices that slide in one after the other.
#pragma once
#include <deque>
#include <memory>

#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

struct QuestInstance;

class FrontUiQuestProgress : public Component {
  public:
    void Add(std::shared_ptr<QuestInstance> quest);  // its newest state, if it waits already
    void SetShowLock(bool isLocked);                 // notices wait meanwhile; none is lost
    bool IsShowLock() const { return _isLocked; }

    void OnWake() override;

  private:
    Routine CoShow();
    bool Fill(const QuestInstance& quest);

    std::deque<std::shared_ptr<QuestInstance>> _waiting;
    RoutineHandle _show;
    bool _isLocked = false;

    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(line);  // where it stands
    Child<Sprite> NAMED(ground, Inside(line));
    Child<Sprite> NAMED(doneSprite, Inside(ground));
    Child<Label> NAMED(nameLabel, Inside(ground));
    Child<Label> NAMED(countLabel, Inside(ground));
};

}  // namespace vyr

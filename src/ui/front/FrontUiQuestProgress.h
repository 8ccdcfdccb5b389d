// Tells which missions have been fulfilled: a notice that slides in, one for all that come together.
#pragma once
#include <memory>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class QuestInfo;
struct QuestInstance;

class FrontUiQuestProgress : public Component {
  public:
    // The quest as the server tells it now, before the player's own copy changes.
    void Add(const QuestInstance& quest);
    void SetShowLock(bool isLocked);  // notices wait meanwhile, as they do while a popup shows; none is lost

    void OnWake() override;

  private:
    Routine CoShow();
    void Fill();

    std::vector<const QuestInfo*> _waiting;
    RoutineHandle _show;
    bool _isLocked = false;

    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(line);  // where it stands
    Child<Sprite> NAMED(ground, Inside(line));
    Child<Sprite> NAMED(doneSprite, Inside(ground));
    Child<Label> NAMED(nameLabel, Inside(ground));
    Child<Label> NAMED(countLabel, Inside(ground));  // of the others: "+2"
};

}  // namespace vyr

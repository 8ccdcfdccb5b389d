// A player of the squad book: in a place of the squad, or in the list beside it. Everybody is there, whether
// the player has them or not.
//
// A tap chooses him, and a second one tells where he goes. Held for half a second he can be carried there.
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
#include "engine/Component.h"
#include "lobby/squad/SquadLineup.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonUnitIcon;
class LobbySquadBookManager;

class LobbySquadBookUnitIcon : public Component {
  public:
    int Index = -1;               // its place in the squad; -1 in the list
    const UnitInfo* Info = nullptr;  // none: an empty place
    int32_t Atk = 0, Def = 0;     // of those that the player lacks, as they begin
    PositionSelectAbleType SelectAbleType = PositionSelectAbleType::SelectUnable;

    void Init(LobbySquadBookManager& manager, int index, float scale);
    void Set(const UnitInfo* info);
    // Whether he is chosen, or may take the place of the one who is.
    void SetState(PositionSelectAbleType type, bool isSelected);
    void ShowChangeEffect();

    void OnWake() override;

  private:
    void ShowPowers(const UnitInstance* selected);
    void PressSelf();
    void ReleaseSelf();
    Routine CoPress(int finger);

    Ref<LobbySquadBookManager> _manager;
    std::shared_ptr<const UnitInstance> _unit;  // none when the player lacks him
    RoutineHandle _press;
    bool _isCarried = false;  // until the finger comes down again
    Ref<CommonEffect> _change;

    Beside<TouchBox> NAMED(_touches);
    Child<CommonUnitIcon> NAMED(unitIcon);
    Child<Label> NAMED(atkLabel, StartsOff);
    Child<Label> NAMED(defLabel, StartsOff);
};

// The one that the finger carries.
class LobbySquadBookUnitIconSelect : public Component {
  public:
    void Init();
    void Show(const UnitInfo& info);
    void SetPlace(glm::vec2 finger);  // in pixels of the screen

  private:
    Child<CommonUnitIcon> NAMED(unitIcon);
};

}  // namespace vyr

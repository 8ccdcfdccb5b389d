// A button for one kind of experience drink. Held, it counts up, ever faster; let go, it tells the count.
//
//   potionObj.Init(101, Bound(this, &Panel::ShowUse), Bound(this, &Panel::UseExpPotion));
//   potionObj.ResetCount(unit->TotalExp, table, capLevel, highestLevel);
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonItemIcon;
class ExpTableInfo;

class LobbyCharacterUpgradeLevelObj : public Component {
  public:
    using Action = std::function<void(int32_t classId, int32_t count)>;

    void Init(int32_t classId, Action updateAction, Action releaseAction);
    // For a unit or coach that has so much experience: it may grow to the cap now, and to the highest later.
    void ResetCount(int32_t totalExp, const ExpTableInfo& table, int32_t capLevel, int32_t highestLevel);
    void ShowScaleAni();
    void PlayUseEffect();  // with its sound

    int32_t ClassId() const { return _classId; }
    bool IsHeld() const { return _useCount > 0; }
    int64_t OwnedExp() const { return int64_t{_power} * _currentCount; }

    void OnWake() override;

  private:
    void PressSelf();
    void ReleaseSelf();
    Routine CoPlusCount();
    void RefreshUseCount(int32_t count);

    int32_t _classId = 0, _power = 0;
    int32_t _currentCount = 0, _maxCount = 0, _useCount = 0;
    int32_t _currentLevel = 0, _capLevel = 0, _highestLevel = 0;
    Action _updateAction, _releaseAction;
    RoutineHandle _coPlusCount;
    Ref<CommonItemIcon> _icon;
    std::vector<Ref<CommonEffect>> _effects;  // several may be on their way

    Beside<Widget> NAMED(_widget);
    Beside<TouchBox> NAMED(_touches);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(powerLabel);
    Child<Label> NAMED(countLabel);
};

}  // namespace vyr

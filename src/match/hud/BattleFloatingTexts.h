// What rises from a unit's head: the number that decides its play, and the fans that it wins.
#pragma once
#include <functional>
#include <string>

#include "client/records/BattleAddFanCoinData.h"
#include "core/common/Collections.h"
#include "data/enums/UIEffect.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleHudManager;
class BattleUnit;
class CommonEffect;

class BattleDebugText : public Component {
  public:
    // Meant for an instance that has finished: no routine handle is kept, so a second Play during
    // the first would have two routines moving the same text.
    void Play(BattleHudManager& manager, BattleUnit& unit, const std::string& text,
              const std::string& iconName, Color color);

  private:
    Routine CoPlay(Ref<BattleHudManager> manager, Ref<BattleUnit> unit);

    Child<Sprite> NAMED(typeSprite);
    Child<Label> NAMED(label);
};

class BattleAddFanObj : public Component {
  public:
    using Action = std::function<void(const BattleAddFanCoinData&)>;

    // Arrived: it has risen. A running one begins anew.
    void Play(BattleHudManager& manager, BattleUnit& unit, const BattleAddFanCoinData& data, Action arrived);
    // Lasts until the next Play, which clears it.
    void SetPause(bool isPause) { _isPause = isPause; }
    // Still names the last unit after the text has gone off, so this alone doesn't tell whether
    // one is running.
    const Ref<BattleUnit>& Unit() const { return _unit; }

    void OnLateStep() override;

  private:
    Routine CoPlay(BattleAddFanCoinData data, Action arrived);
    // An addType of 3 or 2 has an effect of its own; other values get UIBattleFanGood.
    void PlayBurst(uint8_t addType);
    float GetStep() const;

    Child<Widget> NAMED(burstPlace);
    Child<Widget> NAMED(countWidget);
    Child<Label> NAMED(countLabel, Inside(countWidget));
    Child<Label> NAMED(feverRateLabel, Inside(countWidget));
    Ref<BattleHudManager> _manager;
    Ref<BattleUnit> _unit;
    // One for each effect, kept so that a later Play can use it again.
    Dict<UIEffect, Ref<CommonEffect>> _bursts{Present};
    RoutineHandle _coPlay;
    bool _isPause = false;
};

}  // namespace vyr

// Experience on a card of the result: the level, the bar, and the gain, which counts up.
//
//   _exp.Init({InfoManager::ExpTableInfos().At(id), maxLevel, levelLabel, expProgressBar, plusExpLabel});
//   _exp.Set(unit->TotalExp, gained);
//   _exp.CountUp();
#pragma once
#include <cstdint>
#include <functional>

#include "engine/Ref.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {
using namespace engine;

class ExpTableInfo;
enum class BattleType : int32_t;

class ExpGain {
  public:
    struct Parts {
        const ExpTableInfo* Table = nullptr;
        int32_t MaxLevel = 0;
        Ref<Label> Level;
        Ref<ProgressBar> Bar;
        Ref<Label> Gain;
    };
    void Init(Parts parts) { _parts = std::move(parts); }

    // The total has the gain already; where a kind of match never brings any, none is told.
    void Set(int32_t totalExp, int32_t gained, BattleType type);
    void CountUp(std::function<void(int32_t before, int32_t after)> rose = {});  // with the levels
    void HideGain();
    static float PartOfLevel(const ExpTableInfo& table, float totalExp);  // full at the last one

  private:
    int32_t LevelAt(float gained) const;
    void Show(float gained);

    Parts _parts;
    int32_t _before = 0, _gained = 0;
};

}  // namespace vyr

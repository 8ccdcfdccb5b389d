// How far the conditions for a stage's stars are met while the match goes on. The simulation decides.
#pragma once
#include <span>
#include <vector>

#include "data/records/StageInstances.h"
#include "data/tables/StageClearStarInfo.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;

class BattleStars : public Component {
  public:
    using Star = StageClearInstance::Star;
    using Exceptions = std::span<const StageClearStarInfo::ClearStarType>;

    void Init(BattleManager& manager);
    // Works both out again and shows them; the numbers of the exceptions stay as they are.
    void Check(Exceptions exceptions = {});
    Routine CoFirstCheck();  // at the kick-off, when the banners have gone

    Star Held() const;                                                  // from earlier matches
    Star Current() const { return _current; }                           // with those of this one
    const std::vector<int32_t>& Progress() const { return _progress; }  // by condition of the stage

  private:
    Star GetCurrent() const;
    int32_t GetProgress(const StageClearStarInfo& condition) const;

    Ref<BattleManager> _manager;
    Star _current{};
    std::vector<int32_t> _progress;
};

}  // namespace vyr

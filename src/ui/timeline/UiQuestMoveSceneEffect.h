// Points at what a mission needs, after its "Go" button has led to another screen.
#pragma once
#include <vector>

#include "data/tables/QuestMoveSceneInfo.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class UiQuestMoveSceneEffect : public Component {
  public:
    using EffectData = QuestMoveSceneInfo::EffectData;

    // For the next lobby screen, in place of what waited before. Empty when the move was refused.
    static void SetEffect(std::vector<EffectData> effects);
    static void PlayEffect();  // each lobby screen calls it when it stands
    static void Clear();       // any touch does the same, and each change of the lobby screen

    void OnStep() override;
    void OnDestroy() override;

  private:
    void Add(const EffectData& effect);
    std::vector<Ref<Object>> _effects;
};

}  // namespace vyr

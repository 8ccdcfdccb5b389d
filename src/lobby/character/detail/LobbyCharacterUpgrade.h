// A tab of the unit's screen: one way in which the unit grows. It always works on the unit that shows.
//
//   class LobbyCharacterUpgradeRank : public LobbyCharacterUpgrade { … };
//   LobbyCharacterManager: Each<LobbyCharacterUpgradeLevel, LobbyCharacterUpgradeRank>()
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyCharacterManager;

class LobbyCharacterUpgrade : public Component {
  public:
    void Init(LobbyCharacterManager* manager) {
        _manager = manager;
        InitDetail();
    }

    virtual CharacterUpgradeType UpgradeType() const = 0;
    virtual void InitDetail() {}
    virtual void ShowDetail() {}                   // it opens, or the unit is another one
    virtual void ShowTimeLineEndEffectDetail() {}  // the animation with which it opens has ended
    virtual void HideDetail() {}

  protected:
    Ref<LobbyCharacterManager> _manager;
};

}  // namespace vyr

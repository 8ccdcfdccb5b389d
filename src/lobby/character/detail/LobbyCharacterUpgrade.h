// A tab of the screen of a player or coach: one way in which they grow. It always works on the one who shows.
//
//   class LobbyCharacterUpgradeRank : public LobbyCharacterUpgrade { … };
//   LobbyCharacterManager: Each<LobbyCharacterUpgradeLevel, LobbyCharacterUpgradeRank>()
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class CharacterScreen;

class LobbyCharacterUpgrade : public Component {
  public:
    void Init(CharacterScreen* manager) {
        _manager = manager;
        InitDetail();
    }

    virtual CharacterUpgradeType UpgradeType() const = 0;
    virtual bool IsWholeScreen() const { return false; }  // there is no room for the figure beside it
    virtual void InitDetail() {}
    virtual void ShowDetail() {}                   // it opens, or somebody else shows
    virtual void ShowTimeLineEndEffectDetail() {}  // the animation with which it opens has ended
    virtual void HideDetail() {}

  protected:
    Ref<CharacterScreen> _manager;
};

}  // namespace vyr

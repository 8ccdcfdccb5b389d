// The emoticons that the player may send, and the two bubbles in which those of both sides appear.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;

class BattleEmoticon : public Component {
  public:
    void Init(BattleManager& manager) {}
    void PlaceBubbles(bool isReverseCourt) {}  // each on the side of its team
    void ShowBubble(uint8_t team, int32_t emoticonClassId) {}
    void Hide() {}  // those who only watch send none
};

}  // namespace vyr

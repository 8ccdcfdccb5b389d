// The glow around a button behind which a reward waits.
#pragma once
#include <cstdint>

namespace engine {
class Component;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class RewardBtnGlow {
  public:
    // There is one kind, 1. One that plays already goes on.
    static void PlayGlowEffect(Sprite& sprite, int32_t kind = 1);
    static void HideGlowEffect(Sprite& sprite);
    static void Show(const Component& button, bool isReady);
};

}  // namespace vyr

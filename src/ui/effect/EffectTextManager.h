// Puts translated words into effects and skill timelines.
#pragma once
#include <cstdint>

namespace engine {
class ParticleEffect;
class Timeline;
}  // namespace engine

namespace vyr {
using namespace engine;

class EffectTextInfo;

class EffectTextManager {
  public:
    // An effect has no pictures of its own yet: the text takes the place of its name.
    static void SetEffectTextPref(ParticleEffect& effect, const EffectTextInfo& textInfo);
    // The skill's name in "SkillNameText"; nothing for skill 0 or without that object.
    static void SetSkillTimelineText(const Timeline& timeline, int32_t skillClassId);
};

}  // namespace vyr

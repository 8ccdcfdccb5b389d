// What effects look like in the interface: around, behind or over the thing that they belong to.
// assets/effects.txt tells it, by the words in their names. Each is made of parts that move.
//
//   const EffectLook& look = Engine::Get<EffectLooks>().Of("stage_clear_star");
//   DrawEffect(look, {...});
#pragma once
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/common/EaseType.h"
#include "core/common/Enum.h"
#include "engine/Engine.h"
#include "engine/draw/Painter.h"

namespace engine {

class Texture;

// A value through the time of a part, in even steps; three are a curve.
class EffectTrack {
  public:
    EffectTrack(float value = 0) : _steps{value} {}
    static EffectTrack Read(std::string_view text);  // "0>100>90"; FormatError
    float At(float part) const;

  private:
    std::vector<float> _steps;
};

ENUM(EffectForm, int32_t, Picture, Sign, Letters, Ring, Disc, Glow, Spark, Streak, Rays, Edge, Band)

// Parts of the effect's length are numbers from 0 to 1, turns degrees, all else hundredths of the thing.
struct EffectPart {
    EffectForm Form = EffectForm::Picture;
    std::shared_ptr<const Texture> Picture;
    char32_t Sign = 0;
    std::vector<Color> Colors;  // in turn; none: the colour of the effect
    int Count = 1;
    float Start = 0, End = 1;
    float Delay = 0;         // of each after the one before
    float Round = 1.2f;      // seconds, in an effect that loops
    float Fan = 360;         // they leave in these directions, around the way up
    bool IsInside = false;   // at chance places within the thing
    bool IsOutward = false;  // turned away from its middle
    bool IsFixed = false;    // as large for all things: hundredths of 100 units
    EaseType Ease = EaseType::linear;
    EffectTrack Out, X, Y, Size{100}, Turn, Alpha{100};
};

using EffectLook = std::vector<EffectPart>;

class EffectLooks : public Service {
  public:
    EffectLooks();

    // By the first rule of which the name has a word. They stay where they are.
    const EffectLook& Of(std::string_view name) const;
    Color ColorOf(std::string_view name) const;

  private:
    struct Rule {
        std::vector<std::string> Words;
        EffectLook Look;
        Color Tint;
    };
    static const Rule* Find(const std::vector<Rule>& rules, std::string_view name);
    void ReadLine(std::string_view line);

    std::vector<Rule> _looks, _colors;
};

struct EffectBrush {
    Painter& To;
    Order DrawOrder;
    Plane On;
    glm::vec2 Half;  // of the thing's size
    float Time;      // seconds since its start
    float Part;      // of its length
    bool Loops;
    Color Tint;
    std::string_view Label;  // its letters
};

void DrawEffect(const EffectLook& look, const EffectBrush& brush);

}  // namespace engine

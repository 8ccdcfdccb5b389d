// Half of what stands behind a court: things and people are put where the camera sees them from the middle, as if on
// the wall of the boards.
//
// Places are metres of the court: x along it, y up, z away from the camera.
#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <map>
#include <memory>
#include <random>
#include <string>

#include "engine/draw/Painter.h"
#include "match/court/place/CourtStands.h"

namespace vyr {

struct SketchLook {
    glm::vec2 Pivot{0.5f, 0};
    float Size = 1;
    Color Tint;
    bool IsFlipped = false;
};

struct SketchCrowd {
    int Shirts = 2;                   // the third is grey
    float Pale = 0.2f, Paler = 0.6f;  // towards white, beside those in the school's own colour
    bool HasEmptySeats = false;
    const char* Legs = nullptr;
    float LegsBelow = 0;
};

class StandsSketch {
  public:
    static constexpr float HalfWidth = 24, Height = 7.2f;  // metres that one shows
    static constexpr float Distance = 9;                   // from the middle of the court to the boards

    struct Half {
        int Side;  // 0: left
        int32_t SchoolId;
        CrowdMood Mood;
    };

    StandsSketch(std::shared_ptr<Texture> picture, const Half& half);
    void Finish() { _painter.End(); }

    bool IsRight() const { return _half.Side == 1; }
    bool IsGlad() const { return _half.Mood == CrowdMood::Glad || _half.Mood == CrowdMood::GladToo; }
    Color School() const;

    glm::vec3 Aside(float x, float y) const;  // at the wall, so far from the middle on this half
    void Add(const std::string& name, glm::vec3 place, const SketchLook& look = {});
    void AddAside(const std::string& name, float x, float y, SketchLook look = {});  // on the right half turned over
    void AddSchoolBoard(float x, float y, float size = 1);
    bool AddFan(glm::vec3 place, const SketchCrowd& crowd);  // false: an empty seat
    void Shade(float from, float to, Color lower, Color upper);
    void Shade(Color color) { Shade(0, Height, color, color); }

  private:
    Half _half;
    Painter _painter;
    Plane _plane;
    std::minstd_rand _chance;  // the same people in each mood
    std::map<std::string, std::shared_ptr<const Texture>> _known;
};

}  // namespace vyr

// What a moment of the draw show is painted with: pictures, plain shapes and people.
//
//   film.Show("door_left", {.At = {-357, 45}, .Pivot = {0, 0.5f}});
//   film.Show("glow_tint", {.At = {0, 45}, .Alpha = 0.4f}, grade.Main);
//   film.In({.Size = 3.4f}).Show("corridor");              // and all that this brush paints, so much larger
//   film.Person(look, {.Clip = "c_Run", .Seconds = time, .Foot = {180, -414}, .Height = 850});
//
// (0, 0) is the middle of the screen, y goes upwards, units are those of the interface.
#pragma once
#include <functional>
#include <glm/mat4x4.hpp>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "core/common/EaseType.h"
#include "engine/draw/Painter.h"

namespace engine {
struct FigureLook;
}

namespace vyr {
using namespace engine;

// Seconds since a clip began, and how far something has come between two of them: 0 before, 1 after.
struct FilmTime {
    float Now = 0;

    float Part(float from, float to) const;  // evenly
    float Part(float from, float to, EaseType ease) const;
    float Out(float from, float to) const { return Part(from, to, EaseType::easeOutQuad); }
    float In(float from, float to) const { return Part(from, to, EaseType::easeInQuad); }
    float Back(float from, float to) const { return Part(from, to, EaseType::easeOutBack); }
    float Sway(float period, float start = 0) const;  // to 1 and back, again and again
    bool IsFrom(float second) const { return Now >= second; }
};

struct FilmSpot {
    glm::vec2 At{0.0f};
    float Size = 1;
    float Turn = 0;  // degrees, clockwise
    float Alpha = 1;
    glm::vec2 Stretch{1.0f};
    glm::vec2 Pivot{0.5f};  // which point of it stands there, from its lower left
    float Shown = 1;        // so much of a picture, from its left
};

struct FilmPose {
    const char* Clip = "c_Idle_3";
    float Seconds = 0;
    glm::vec2 Foot{0.0f};
    float Height = 500;  // of somebody who stands upright
    float Turn = 0;      // about the upright axis; 180: seen from behind
    bool IsShadow = false;
    Color Shade{};  // over all colours
    Color Rim{0, 0, 0, 0};
    bool StandsOnFoot = true;  // otherwise a jump lifts him off it
};

class FilmBrush {
  public:
    // Units of `world` are pixels by the painter's view.
    FilmBrush(Painter& painter, const engine::Order& order, const glm::mat4& world, float alpha = 1);

    FilmBrush In(const FilmSpot& spot) const;  // its turn does not hold for people

    void Show(std::string_view picture, const FilmSpot& spot = {}, Color tint = {}) const;
    void Show(std::shared_ptr<const Texture> picture, glm::vec2 size, const FilmSpot& spot) const;
    void Person(const FigureLook& look, const FilmPose& pose) const;
    void Letters(std::string_view text, glm::vec2 middle, float height, Color color, Color rim) const;

    float HalfWidth() const;       // of the screen
    void Fill(Color color) const;  // the whole of it
    void Shape(std::span<const glm::vec2> corners, Color color) const;
    void Disc(glm::vec2 middle, glm::vec2 half, Color color) const;
    void Ring(glm::vec2 middle, glm::vec2 half, float width, Color color) const;
    void Star(glm::vec2 middle, float radius, int spikes, Color color, int form = 0) const;  // a jagged one
    void Spark(glm::vec2 middle, float radius, Color color) const;                           // of four points
    void Rays(glm::vec2 middle, float radius, float turn, Color color, int count = 16) const;
    void SoftRays(glm::vec2 middle, float radius, float turn, Color color, int count = 16) const;
    void Glow(glm::vec2 middle, glm::vec2 half, Color color) const;  // even discs, the inner ones brighter

  private:
    Plane PlaneAt(const FilmSpot& spot) const;

    Painter& _painter;
    engine::Order _order;  // vyr has another one
    Plane _plane;
    glm::mat4 _world;
    float _alpha;
};

// Numbers from 0 to 1 that are spread evenly, and the same each time.
float FilmChance(int number, int row = 0);

// What stands still behind a clip: painted once, then shown as one picture.
class FilmSets {
  public:
    using Paint = std::function<void(const FilmBrush&)>;
    static constexpr glm::vec2 Size{2400, 1080};

    void Show(const FilmBrush& film, const std::string& name, const FilmSpot& spot, const Paint& paint);
    void Clear() { _sets.clear(); }

  private:
    std::map<std::string, std::shared_ptr<const Texture>> _sets;
};

}  // namespace vyr

// Covers the screen with light in the colours of a grade: rays that turn, a crowd, and a burst behind what is
// shown before them.
//
//   backdrop->Set(FilmGrade::Of(type), {-360, 60}, 0.8f);
#pragma once
#include "engine/widgets/Widget.h"
#include "lobby/gacha/film/FilmBrush.h"
#include "lobby/gacha/film/FilmGrade.h"

namespace vyr {

class GachaBackdrop : public Widget {
  public:
    // From now on. Without a size there is no burst.
    void Set(const FilmGrade& grade, glm::vec2 middle = {}, float burst = 0, bool isBright = true);
    void SetFloor(float y) { _floor = y; }  // a disc of light there, below who stands at the middle

    void Draw(const Brush& brush) const override;

  private:
    FilmGrade _grade = FilmGrade::OfVariant(1);
    glm::vec2 _middle{0.0f};
    float _burst = 0;
    bool _isBright = true;
    std::optional<float> _floor;
    double _start = 0;
};

}  // namespace vyr

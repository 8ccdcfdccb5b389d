// Somebody of the league on a poster: on a banner, an event or an act. The same number is always the same
// one.
//
//   PosterFigure::Show(*starPicture, bannerId);
#pragma once
#include <cstdint>

namespace engine {
class Picture;
}

namespace vyr::PosterFigure {

// From the head down as far as the picture is high.
void Show(engine::Picture& picture, int32_t number);

}  // namespace vyr::PosterFigure

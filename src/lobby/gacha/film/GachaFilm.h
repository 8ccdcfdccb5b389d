// Shows the clips of the draw show, whose names are "1_1" to "7_7": the number of the clip and its variant.
// The video player on the same object tells which one plays and how far it is.
//
//   film->SetStar({.Look = look});
//   film->player->SetSource("7_6");
//   film->player->Play();
#pragma once
#include "engine/widgets/Widget.h"
#include "engine/world/FigureShape.h"
#include "lobby/gacha/film/FilmBrush.h"

namespace engine {
class VideoPlayer;
}

namespace vyr {

// Who is seen in it.
struct FilmStar {
    FigureLook Look;
    bool IsCoach = false, IsFeatured = false;  // by the draw
};

class GachaFilm : public Widget {
  public:
    void SetStar(FilmStar star) { _star = std::move(star); }
    void Forget();                    // its pictures
    static Routine CoLoad(int clip);  // its pictures, one a frame
    static bool HasClip(std::string_view name);
    static float SecondsOf(std::string_view clip);
    static void DrawMoment(const FilmBrush& film, FilmSets& sets, std::string_view clip, float seconds,
                           const FilmStar& star);

    Beside<VideoPlayer> NAMED(player);

    void OnWake() override;
    void OnStep() override;
    void Draw(const Brush& brush) const override;

  private:
    FilmStar _star;
    float _held = 0;  // seconds since the clip has ended: its last moment lives on
    mutable FilmSets _sets;
    mutable std::string _shown;  // the clip that they belong to
};

}  // namespace vyr

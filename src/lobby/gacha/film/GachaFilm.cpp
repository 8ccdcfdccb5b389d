/*
 * Paints the clips by code in place of a video, with the player giving only the source and the
 * time. Draw passes both to DrawMoment, which reads clip and variant from the name, finds the
 * grade and calls the painter of that clip. CoLoad runs the same painters blindly beforehand, to
 * learn which pictures they need.
 */
#include "lobby/gacha/film/GachaFilm.h"

#include "engine/Clock.h"
#include "engine/draw/Painter.h"
#include "engine/media/Media.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Brush.h"
#include "lobby/gacha/film/FilmPictures.h"
#include "lobby/gacha/film/FilmScene.h"

COMPONENT(vyr::GachaFilm)

namespace vyr {

namespace {

struct ClipName {
    int Number = 0, Variant = 0;

    // "5_3" is clip 5 in variant 3. Names of another form leave both at zero, which IsThere
    // refuses, as it does signs that aren't digits in range.
    explicit ClipName(std::string_view name) {
        if (name.size() != 3 || name[1] != '_') return;
        Number = name[0] - '0', Variant = name[2] - '0';
    }
    int Variants() const { return Number <= 2 ? 3 : Number == 6 ? 4 : 7; }
    bool IsThere() const { return Number >= 1 && Number <= 7 && Variant >= 1 && Variant <= Variants(); }
};

// The first two clips are warm, or pink; the board has the colours of the skill's rarity.
FilmGrade GradeOf(ClipName clip) {
    if (clip.Number == 6) return FilmGrade::OfRarity(clip.Variant);
    if (clip.Number > 2) return FilmGrade::OfVariant(clip.Variant);
    // Variants 2 and 3 share these colours; DrawMoment tells them apart by making the third
    // featured.
    return FilmGrade::Of(clip.Variant == 1 ? UnitType::Normal : UnitType::Iconic);
}

using DrawClip = void (*)(const FilmScene&);
// In the order of the clip numbers, since DrawMoment takes the number minus one as the index.
constexpr DrawClip Clips[] = {DrawDoorWaits, DrawDoorOpens,   DrawLampsGoOn, DrawBallRises,
                              DrawBallIsHit, DrawPlayOnBoard, DrawArrival};

}  // namespace

bool GachaFilm::HasClip(std::string_view name) { return ClipName(name).IsThere(); }

float GachaFilm::SecondsOf(std::string_view clip) {
    return Engine::Get<Media>().GetLengths().Seconds(LengthKind::Video, clip);
}

void GachaFilm::OnWake() { player->HasPicture = false; }

// In the plainest form and in the richest.
Routine GachaFilm::CoLoad(int clip) {
    if (Engine::GetInstance()->Options().IsHeadless) co_return;  // drawn when somebody asks
    std::vector<std::string> names = FilmPictures::Missing([clip] {
        Painter blind(nullptr);
        blind.Begin({});
        FilmBrush film(blind, {}, glm::mat4(1));
        FilmSets sets;
        std::string number = std::to_string(clip);
        for (std::string name : {number + "_1", number + (clip <= 2 ? "_3" : clip == 6 ? "_4" : "_6")}) {
            float length = SecondsOf(name);
            // Looks at 13 moments, from 2% to 98% of the clip. A picture seen only between two of
            // them is drawn when it is first shown.
            for (float part = 0.02f; part < 1; part += 0.08f) DrawMoment(film, sets, name, length * part, {});
        }
        blind.End();
    });
    for (const std::string& name : names) {
        FilmPictures::Get(name);
        // One picture per frame spreads the work, so the screen doesn't stand still.
        co_await NextFrame();
    }
}

void GachaFilm::Forget() {
    _sets.Clear();
    _shown.clear();
    FilmPictures::Clear();
}

// Counts on once the player has stopped after its first frame. Draw adds this to the player's
// time, so rays and sparks keep moving at the end of a clip.
void GachaFilm::OnStep() { _held = player->IsPlaying() || player->Frame() == 0 ? 0 : _held + Clock::Delta(); }

void GachaFilm::DrawMoment(const FilmBrush& film, FilmSets& sets, std::string_view name, float seconds,
                           const FilmStar& star) {
    ClipName clip(name);
    if (!clip.IsThere()) return;
    FilmGrade grade = GradeOf(clip);
    bool isFeatured = star.IsFeatured || (clip.Number <= 2 && clip.Variant == 3);
    float length = SecondsOf(name);
    Clips[clip.Number - 1]({film, sets, {seconds}, length, grade, star.Look, star.IsCoach, isFeatured});
}

void GachaFilm::Draw(const Brush& brush) const {
    // The kept sets have the colours of the former clip painted in.
    if (_shown != player->Source()) _sets.Clear();
    _shown = player->Source();
    FilmBrush film(brush.To, brush.DrawOrder, GetObject()->WorldMatrix(), brush.Tint.a);
    DrawMoment(film, _sets, _shown, player->Frame() > 0 ? player->Time() + _held : 0, _star);
}

}  // namespace vyr

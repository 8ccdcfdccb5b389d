/*
 * Turns drawings into textures at the size of the screen and keeps them by name, so each is drawn
 * once until the shelf is emptied. Get serves painting and asking alike: while Missing runs a
 * painting, Get notes the names it lacks instead of drawing them. The caller can then fetch those
 * one by one.
 */
#include "lobby/gacha/film/FilmPictures.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>

#include "core/common/Log.h"
#include "engine/Engine.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"

namespace vyr {

namespace {

struct FilmShelf : Service {
    std::map<std::string, FilmPicture, std::less<>> Pictures;
    int ScreenHeight = 0;
    std::optional<std::vector<std::string>> Missing;  // while somebody only asks
};

// In the size that it has on the screen: clips stretch and turn these pixels, and don't ask for others.
FilmPicture DrawOnce(const std::string& name) {
    std::shared_ptr<Drawing> drawing = Engine::Get<Drawings>().Find("draw/" + name);
    if (!drawing) {
        Log::Error("the draw show has no picture " + name);
        return {};
    }
    glm::vec2 size{drawing->Width(), drawing->Height()};
    // Drawings are measured for a screen 1080 high. One of 200 by 100 gets 400 by 200 pixels at a
    // height of 2160, and even the smallest keeps one pixel.
    glm::ivec2 pixels = glm::max(glm::ivec2(glm::round(size * (float(Screen::Height()) / 1080))), 1);
    auto picture = std::make_shared<Texture>(pixels.x, pixels.y);
    drawing->Draw(picture->Pixels(), pixels.x, pixels.y);
    return {picture, size};
}

}  // namespace

const FilmPicture& FilmPictures::Get(std::string_view name) {
    FilmShelf& shelf = Engine::Get<FilmShelf>();
    // A new height empties the shelf, which ends the life of references that Get gave out before.
    if (std::exchange(shelf.ScreenHeight, Screen::Height()) != Screen::Height()) shelf.Pictures.clear();
    auto found = shelf.Pictures.find(name);
    if (found != shelf.Pictures.end()) return found->second;
    if (shelf.Missing) {
        static const FilmPicture none;
        if (!std::ranges::count(*shelf.Missing, name)) shelf.Missing->emplace_back(name);
        return none;
    }
    // A picture that isn't found is kept as an empty one, so its error isn't logged again in every
    // frame.
    return shelf.Pictures.emplace(name, DrawOnce(std::string(name))).first->second;
}

std::vector<std::string> FilmPictures::Missing(const std::function<void()>& paint) {
    FilmShelf& shelf = Engine::Get<FilmShelf>();
    // The painting must not call Missing itself, as the inner call would end the asking for the
    // outer one.
    shelf.Missing.emplace();
    paint();
    return *std::exchange(shelf.Missing, std::nullopt);
}
bool FilmPictures::IsOnlyAsking() { return Engine::Get<FilmShelf>().Missing.has_value(); }

void FilmPictures::Clear() { Engine::Get<FilmShelf>().Pictures.clear(); }

}  // namespace vyr

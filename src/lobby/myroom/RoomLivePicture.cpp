/*
 * Draws a second picture just over or under a piece of furniture and animates it. ShowFor picks
 * picture and kind by endings added to the path of the piece's picture; OnStep then turns the time
 * within the cycle into an offset, a depth and an alpha, which are added to what the piece has at
 * that moment.
 */
#include "lobby/myroom/RoomLivePicture.h"

#include <cmath>

#include "engine/Clock.h"
#include "engine/draw/Drawings.h"
#include "ui/ResourceManager.h"
#include "ui/figure/GraphicLevelManager.h"

COMPONENT(vyr::RoomLivePicture)

namespace vyr {

void RoomLivePicture::ShowFor(const RoomPicture& piece, const std::string& path) {
    _piece = &piece;
    _side = path.ends_with("_flip") ? -1 : 1;
    SetPicture(nullptr);
    for (auto [ending, kind] : {std::pair("_lamp", Kind::Lamp), std::pair("_steam", Kind::Rising),
                                std::pair("_note", Kind::Rising), std::pair("_belt", Kind::Belt)}) {
        // When several endings exist the last one found wins, as it overwrites both kind and
        // picture.
        if (!Engine::Get<Drawings>().Find(path + ending)) continue;
        _kind = kind;
        SetPicture(ResourceManager::GetResourceTexture(path + ending));
    }
    SetActive(Picture() != nullptr);
}

RoomLivePicture::Look RoomLivePicture::LookAt(float part) const {
    constexpr float Turn = 6.2831853f, Rise = 0.12f, Over = 0.04f;
    constexpr glm::vec2 Stripe(-0.1175f, -0.0587f);  // from one to the next, down left
    bool isPoor = GraphicLevelManager::Level() == GraphicLevel::Poor;
    // Belts are answered before the level counts, so they run on poor graphics too, where the
    // other kinds vanish.
    if (_kind == Kind::Belt) return {.Depth = Over, .Way = part * Stripe * glm::vec2(_side, 1)};
    if (isPoor) return {.Alpha = 0};
    if (_kind == Kind::Lamp) return {.Alpha = 0.925f + 0.075f * std::sin(part * Turn), .Depth = -Over};
    return {.Alpha = std::sin(part * Turn / 2), .Depth = Over, .Way = {0, Rise * part}};
}

void RoomLivePicture::OnStep() {
    constexpr float Times[] = {3, 2, 0.3f};  // of each kind
    if (!_piece) return;
    float time = Times[int(_kind)];
    // A belt that isn't working keeps its time, and so stands still where it was.
    if (_kind != Kind::Belt || _isWorking) _time = std::fmod(_time + Clock::Delta(), time);
    Look look = LookAt(_time / time);
    Tint = _piece->Tint;
    Tint.a *= look.Alpha;
    Depth = _piece->Depth + look.Depth;
    GetObject()->SetLocalPosition({look.Way.x, 0, look.Way.y});
}

}  // namespace vyr

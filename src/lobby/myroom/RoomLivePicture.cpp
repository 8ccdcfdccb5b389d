#include "lobby/myroom/RoomLivePicture.h"

#include <cmath>

#include "app/ResourceManager.h"
#include "engine/Clock.h"
#include "engine/draw/Drawings.h"
#include "ui/figure/GraphicLevelManager.h"

COMPONENT(vyr::RoomLivePicture)

namespace vyr {

void RoomLivePicture::ShowFor(const RoomPicture& piece, const std::string& path) {
    _piece = &piece;
    SetPicture(nullptr);
    for (auto [ending, kind] : {std::pair("_lamp", Kind::Lamp), std::pair("_steam", Kind::Rising),
                                std::pair("_note", Kind::Rising)}) {
        if (!Engine::Get<Drawings>().Find(path + ending)) continue;
        _kind = kind;
        SetPicture(ResourceManager::GetResourceTexture(path + ending));
    }
    SetActive(Picture() != nullptr);
}

void RoomLivePicture::OnStep() {
    constexpr float LampTime = 3, RiseTime = 2, Rise = 0.12f, Turn = 6.2831853f;
    if (!_piece) return;
    bool isLamp = _kind == Kind::Lamp;
    _time = std::fmod(_time + Clock::Delta(), isLamp ? LampTime : RiseTime);
    float part = _time / (isLamp ? LampTime : RiseTime);
    Tint = _piece->Tint;
    Tint.a *= isLamp ? 0.925f + 0.075f * std::sin(part * Turn) : std::sin(part * Turn / 2);
    if (GraphicLevelManager::Level() == GraphicLevel::Poor) Tint.a = 0;
    Depth = _piece->Depth + (isLamp ? -0.04f : 0.04f);
    GetObject()->SetLocalPosition({0, 0, isLamp ? 0 : Rise * part});
}

}  // namespace vyr

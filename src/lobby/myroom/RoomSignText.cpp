/*
 * Letters the sign of a closed room. WriteOn hangs the object on the sign and fetches the text
 * once; Draw then reads queue, depth and tint from the sign each time, so the letters change with
 * it.
 */
#include "lobby/myroom/RoomSignText.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/look/Lettering.h"
#include "engine/widgets/Brush.h"
#include "lobby/myroom/RoomPicture.h"

COMPONENT(vyr::RoomSignText)

namespace vyr {

void RoomSignText::WriteOn(RoomPicture& sign, bool isForRent) {
    constexpr float BoardUp = 0.605f;  // above the middle of the picture
    _sign = &sign;
    _isForRent = isForRent;
    _text = LanguageManager::GetText(isForRent ? LanguageKey::RoomRent : LanguageKey::RoomOpenStart);
    Object& object = *GetObject();
    object.SetParentAtOrigin(sign.GetObject());
    object.SetLocalPosition({0, BoardUp, 0});
    // One unit in Draw becomes one pixel of the picture, so the box there is given in pixels.
    object.SetLocalScale({1 / RoomPicture::PixelsPerUnit, 1 / RoomPicture::PixelsPerUnit, 1});
}

void RoomSignText::Draw(Painter& painter, const View&) {
    if (!_sign) return;
    // The letters lie half a step in front of the sign: at Depth 2 they get Distance -2.5.
    Brush brush{.To = painter,
                .DrawOrder = {.Queue = _sign->Queue, .Distance = -_sign->Depth - 0.5f},
                .On = painter.PlaneOf(GetObject()->WorldMatrix()),
                .Tint = _sign->Tint};
    float width = _isForRent ? 126 : 198, height = 44;
    DrawLetters(brush, {-width / 2, -height / 2, width, height}, _text,
                {.FontSize = 31,
                 .Ink = Color::Hex(0xFFFFFF),
                 .Outline = Color::Hex(_isForRent ? 0x17508F : 0x0D6A48)});
}

}  // namespace vyr

// The colours of the interface.
#pragma once
#include "engine/draw/Color.h"
#include "engine/widgets/Looks.h"

namespace engine::palette {

inline constexpr Color White = Color::Hex(0xFFFFFF), Soft = Color::Hex(0xBCD0F2),
                       Faint = Color::Hex(0x86A3D6), Dark = Color::Hex(0x172A4F),
                       Highlight = Color::Hex(0xFFD45C), Gain = Color::Hex(0x7CFFB6),
                       Lack = Color::Hex(0xFF9A9A), DisabledText = Color::Hex(0xD3DAE6);
// DrawShield darkens its right half with Night. The mascot's shadow writes the same value out,
// with an alpha of its own.
inline constexpr Color Night = Color::Hex(0x0C1833), Well = Color::Hex(0x13264D), Ink = Color::Hex(0x132247);

// Of a button: its gradient, the edge, the lip below it, and what lies around its letters.
struct TintColors {
    // The rows of Tints fill these by position, so a new or moved field means changing every row.
    Color Upper, Lower, Edge, Lip, Outline;
};
// The number of a LookTint is its row, so the rows must follow the order of that enum. The first
// and the third are equal; change both to keep them so.
constexpr TintColors Tints[] = {
    {Color::Hex(0x8DADDD), Color::Hex(0x6587C4), Color::Hex(0xB4CBEF), Color::Hex(0x3F609D),
     Color::Hex(0x3B5890)},
    {Color::Hex(0xFFCB45), Color::Hex(0xFF9A1F), Color::Hex(0xFFE59B), Color::Hex(0xC96B08),
     Color::Hex(0xA05A09)},
    {Color::Hex(0x8DADDD), Color::Hex(0x6587C4), Color::Hex(0xB4CBEF), Color::Hex(0x3F609D),
     Color::Hex(0x3B5890)},
    {Color::Hex(0x5FC0FF), Color::Hex(0x2E86E6), Color::Hex(0xA9DEFF), Color::Hex(0x1C5CAB),
     Color::Hex(0x17508F)},
    {Color::Hex(0x53E0A4), Color::Hex(0x1FB07A), Color::Hex(0xA9F4D0), Color::Hex(0x15815C),
     Color::Hex(0x0D6A48)},
    {Color::Hex(0xFF8585), Color::Hex(0xE5485B), Color::Hex(0xFFBCBD), Color::Hex(0xA82F41),
     Color::Hex(0x8C1F31)},
    {Color::Hex(0xC08BFF), Color::Hex(0x8353D8), Color::Hex(0xDCC2FF), Color::Hex(0x5C36A3),
     Color::Hex(0x4E2C8C)},
    {Color::Hex(0x8390A8), Color::Hex(0x69768F), Color::Hex(0x9BA6BA), Color::Hex(0x4E5870),
     Color::Hex(0x4C576E)},
};
// Does not check the range: the tint must be from 0 to 7. DrawRays asks for LookTint::None too, so
// that needs its row.
constexpr const TintColors& ColorsOf(LookTint tint) { return Tints[int(tint)]; }  // steel without one

}  // namespace engine::palette

/*
 * Draws a rounded box in the colour of the widget, and looks up the shirt colours of a school for
 * those who set that colour.
 */
#include "match/hud/ColorPlate.h"

#include "data/load/InfoManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/draw/BoxLook.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::ColorPlate)

namespace vyr {

ColorPlate::Colors ColorPlate::OfSchool(int32_t schoolId, bool isAway) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    // An unknown school gets a grey ground and the default text colour.
    if (!school) return {Color::Hex(0x667788), {}};
    const Vec4 &ground = isAway ? school->AwayBgRgba : school->HomeBgRgba,
               &text = isAway ? school->AwayTextRgba : school->HomeTextRgba;
    return {{ground.x, ground.y, ground.z}, {text.x, text.y, text.z}};
}

void ColorPlate::Draw(const Brush& brush) const {
    // The plate itself is opaque, and fading comes in only through the alpha of the tint below.
    // The lower end is darker: a channel of 0.5 becomes 0.44.
    Color color = GetColor().WithAlpha(1), darker = color * 0.88f;
    brush.To.RoundBox(brush.DrawOrder, brush.On, Area(),
                      {.Upper = color,
                       .Lower = darker.WithAlpha(1),
                       .Radius = _radius,
                       .Edge = Color().WithAlpha(_edge > 0 ? 1 : 0),
                       .EdgeWidth = _edge},
                      Color().WithAlpha(brush.Tint.a));
}

}  // namespace vyr

/*
 * Lays out one text at its largest size, shrinks it once if it is too wide, and paints it centred
 * in height.
 */
#include "engine/look/Lettering.h"

#include "engine/draw/TextLayout.h"
#include "engine/widgets/Brush.h"

namespace engine {

void DrawLetters(const Brush& brush, Rect area, std::string_view text, const Lettering& lettering) {
    if (text.empty() || area.width < 4 || area.height < 4 || lettering.FontSize < 4) return;
    TextStyle style{.FontSize = lettering.FontSize,
                    .IsBold = lettering.IsBold,
                    .UseMarkup = false,
                    .Overflow = TextOverflow::ResizeFreely};
    TextLayout layout = LayOutText(text, style);
    if (layout.Width > area.width) {
        // A text of size 24 that is 200 wide gets 18 in an area of 150. At the lower limit of 4 it
        // may still stick out.
        style.FontSize = std::max(4, int(float(style.FontSize) * area.width / layout.Width));
        layout = LayOutText(text, style);
    }
    // Alignment -1, 0 and 1 becomes 0, half and the full width.
    glm::vec2 at{area.x + area.width * 0.5f * float(lettering.Alignment + 1),
                 area.y + (area.height + layout.Height) / 2};
    TextPaint paint{.Tint = lettering.Ink * brush.Tint, .Alignment = lettering.Alignment};
    if (lettering.Outline.a > 0) {
        paint.Effect = TextPaint::Outline;
        paint.EffectColor = lettering.Outline;
        paint.EffectDistance = glm::vec2(lettering.OutlineWidth);
    }
    brush.To.Text(brush.DrawOrder, brush.On, at, layout, paint);
}

}  // namespace engine

/*
 * Lays out its text when somebody first needs the result, and keeps that layout for measuring and
 * drawing. Setters that affect the layout end in Changed(), while those for effect and gradient
 * just store what Draw() reads. Size() depends on the layout if the label grows with its text, and
 * the layout in turn depends on the size that the widget was given. Draw() then chooses colours by
 * the ground below the label.
 */
#include "engine/widgets/Label.h"

#include "engine/draw/BoxLook.h"
#include "engine/look/GroundTone.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"

COMPONENT(engine::Label)

namespace engine {

// Draw() uses the LabelEffect as an index here, so the entries have to follow the order of its
// values.
static constexpr TextPaint::EffectKind PaintedEffects[] = {TextPaint::None, TextPaint::Shadow,
                                                           TextPaint::Outline, TextPaint::None};

void Label::SetText(std::string_view text) {
    if (text == _text) return;
    _text = text;
    Changed();
}

// --- the style

void Label::SetFontSize(int size) {
    _style.FontSize = size;
    Changed();
}
void Label::SetBold(bool isBold) { _style.IsBold = isBold, Changed(); }
void Label::SetOverflow(TextOverflow overflow) {
    // It keeps the size that it has at this moment.
    glm::vec2 size = Size();
    // Size() goes by the old Overflow until here, so it had to be read first. A label that has
    // grown to a height of 90 stays that high when it becomes a fixed one.
    _style.Overflow = overflow;
    SetSize(size.x, size.y);
    Changed();
}
void Label::SetMaxLines(int lines) { _style.MaxLines = lines, Changed(); }
void Label::SetEllipsis(bool isUsed) { _style.UseEllipsis = isUsed, Changed(); }
void Label::SetMarkup(bool isUsed) { _style.UseMarkup = isUsed, Changed(); }
void Label::SetSpacing(float betweenLetters, float betweenLines) {
    _style.LetterSpacing = betweenLetters;
    _style.LineSpacing = betweenLines;
    Changed();
}

// Unlike a plain colour, ink may be adapted to the ground by Draw(). That holds as long as the
// colour is still this one: a later SetColor() with another colour ends it. The present alpha is
// kept.
void Label::SetInk(Color ink) {
    SetColor(ink.WithAlpha(Alpha()));
    _ink = ink;
}

void Label::SetEffect(LabelEffect effect, Color color, glm::vec2 distance) {
    _effect = effect;
    _effectColor = color;
    _effectDistance = distance;
}

void Label::SetGradient(Color upper, Color lower) {
    _upper = upper;
    _lower = lower;
}

// --- measures

const TextLayout& Label::Layout() const {
    // The widget's size, not the label's own: Size() asks Layout() for labels that grow, and the
    // two would call each other without end. Comparing it with the last room also notices a new
    // size that came without Changed().
    glm::vec2 room = Widget::Size();
    if (!_isLaidOut || room != _layoutRoom) {
        TextStyle style = _style;
        style.Width = room.x;
        // The height is to follow from the text here, so the one set before must not limit it.
        style.Height = _style.Overflow == TextOverflow::ResizeHeight ? 0 : room.y;
        _layout = LayOutText(_text, style);
        _layoutRoom = room;
        _isLaidOut = true;
    }
    return _layout;
}

glm::vec2 Label::PrintedSize() const { return {Layout().Width, Layout().Height}; }

glm::vec2 Label::Size() const {
    switch (_style.Overflow) {
        case TextOverflow::ResizeFreely: return PrintedSize();
        case TextOverflow::ResizeHeight: return {Widget::Size().x, Layout().Height};
        default: return Widget::Size();
    }
}

glm::vec2 Label::WholeSize() const {
    // Works on a copy without limits and leaves the kept layout alone, so each call lays out the
    // text anew.
    TextStyle style = _style;
    style.Overflow = TextOverflow::ResizeFreely;
    style.MaxLines = 0;
    TextLayout whole = LayOutText(_text, style);
    return {whole.Width, whole.Height};
}

void Label::MakePixelPerfect() {
    // Fits the text of this moment; a later SetText() does not repeat it.
    glm::vec2 size = WholeSize();
    SetSize(size.x, size.y);
}

// --- drawing

int Label::AlignmentSide() const {
    // Gives -1 for left, 0 for the middle and 1 for right, which relies on Center standing between
    // the two others. Pivots are taken to come in rows of three: 0 gives -1, 4 gives 0 and 8 gives
    // 1.
    if (_alignment != TextAlignment::Automatic)
        return static_cast<int>(_alignment) - static_cast<int>(TextAlignment::Center);
    return static_cast<int>(GetPivot()) % 3 - 1;
}

void Label::Draw(const Brush& brush) const {
    if (_text.empty()) return;
    Rect area = Area();
    const TextLayout& text = Layout();
    TextPaint paint{.Tint = brush.Tint,
                    .Upper = _upper,
                    .Lower = _lower,
                    .Effect = PaintedEffects[int(_effect)],
                    .EffectColor = _effectColor,
                    .EffectDistance = _effectDistance,
                    .Alignment = AlignmentSide()};
    GroundTone tone = brush.ToneAt({area.x + area.width / 2, area.y + area.height / 2});
    // On this ground dark letters without effect replace whatever colour was set; a tag is left
    // out, as it brings its own dark ground. Elsewhere just ink that is still the label's colour
    // is adapted. The alpha comes from the brush in each case.
    if (tone == GroundTone::Sun && _effect != LabelEffect::Tag) {
        paint.Tint = palette::Dark.WithAlpha(brush.Tint.a);
        paint.Effect = TextPaint::None;
    } else if (_ink && *_ink == GetColor().WithAlpha(1) && _effect < LabelEffect::Outline) {
        // With an outline they can be read everywhere.
        paint.Tint = InkOn(tone, *_ink).WithAlpha(brush.Tint.a);
    }
    // Comes after the choice by ground, so the look of a disabled label wins over it.
    if (brush.IsDisabled && _effect == LabelEffect::Outline) {
        paint.Tint = palette::DisabledText.WithAlpha(brush.Tint.a);
        paint.EffectColor = palette::ColorsOf(LookTint::Grey).Outline;
    }
    // Lines start at the pivot's side; up and down they stand in the middle, unless the pivot says otherwise.
    glm::vec2 part{float(paint.Alignment + 1) * 0.5f, PartOf(GetPivot()).y};
    // In an area 100 high, a text 40 high starts 30 below the top with a pivot in the middle, and
    // at the top with an upper one.
    glm::vec2 at{area.x + area.width * part.x, area.Top() - (area.height - text.Height) * (1 - part.y)};
    if (_effect == LabelEffect::Tag) {
        // A font size of 30 gives a box 36 high that reaches 9 beyond the text on both sides.
        float height = float(_style.FontSize) * 1.2f, width = text.Width + height * 0.5f;
        BoxLook tag{.Upper = palette::Night, .Lower = palette::Night, .Radius = height * 0.36f};
        Rect place{at.x - text.Width * part.x - height * 0.25f,
                   at.y - (text.Height + height) / 2 - height * 0.05f, width, height};
        // Shares its draw order with the text, so it has to be drawn before the letters.
        brush.To.RoundBox(brush.DrawOrder, brush.On, place, tag, Color::Grey(1, brush.Tint.a * 0.86f));
    }
    brush.To.Text(brush.DrawOrder, brush.On, at, text, paint);
}

void Label::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const Label& from = static_cast<const Label&>(original);
    _text = from._text;
    _style = from._style;
    _alignment = from._alignment;
    _effect = from._effect;
    _effectColor = from._effectColor;
    _effectDistance = from._effectDistance;
    _upper = from._upper;
    _lower = from._lower;
    _ink = from._ink;
    // The layout is not copied, so the copy has to make its own from the new text and style.
    Changed();
}

}  // namespace engine

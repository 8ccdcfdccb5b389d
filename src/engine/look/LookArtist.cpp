/*
 * Draws the look that a rule describes: a ground by its style, then what stands on it, such as a
 * sign, an emoji, people or letters. DrawLook makes a short-lived Artist, whose constructor
 * settles tint and measures and whose Draw picks the style in one large switch. The later layers
 * cover the earlier ones, so the order of calls within a style matters. PictureOf runs the same
 * path into a texture of its own instead of the screen. Heights grow upwards here: an area's y is
 * its lower edge.
 */
#include "engine/look/LookArtist.h"

#include "engine/TextTable.h"
#include "engine/draw/Texture.h"
#include "engine/look/Cast.h"
#include "engine/look/Gauges.h"
#include "engine/look/Lettering.h"
#include "engine/look/Marks.h"
#include "engine/look/Mascot.h"
#include "engine/look/Palette.h"
#include "engine/look/Parts.h"
#include "engine/look/Scenery.h"

namespace engine {

using namespace palette;

namespace {

constexpr Color Hex(uint32_t rgb, float alpha = 1) { return Color::Hex(rgb, alpha); }

// The colours are upper, lower and edge, in this order; radius and edge width follow where the
// usual ones do not fit.
constexpr BoxLook RowLook = PlainBox(Hex(0x31589C), Hex(0x294B89), Hex(0x4F7CC6));
constexpr BoxLook ChosenRow = PlainBox(Hex(0xFFE9A8), Hex(0xFFD45C), Hex(0xFFF4D0));
constexpr BoxLook OffRow = PlainBox(Hex(0x33466E), Hex(0x2B3C61), Hex(0x45597F));
constexpr BoxLook PaperLook = PlainBox(Hex(0xFFFFFF), Hex(0xDDE9FB), Hex(0xFFFFFF));
constexpr BoxLook OffPaper = PlainBox(Hex(0xD3D9E4), Hex(0xA9B3C6), Hex(0xE2E7F0));
constexpr BoxLook PinkPaper = PlainBox(Hex(0xFFE9EE), Hex(0xFFC3D0), Hex(0xFFFFFF));
constexpr BoxLook TileLook = PlainBox(Hex(0xFFFFFF), Hex(0xDDE9FB), Hex(0x8FB2E8), 18, 4);
constexpr BoxLook WellLook = PlainBox(Well, Well, Hex(0x0F1E40));
constexpr BoxLook ToolLook{.Upper = Hex(0x35609F),
                           .Lower = Hex(0x294D87),
                           .Radius = 18,
                           .Edge = Hex(0x6A95D6),
                           .EdgeWidth = 3,
                           .LipColor = Hex(0x16294D),
                           .Lip = 4.5f};
constexpr BoxLook CloseLook{.Upper = Hex(0x6494DA),
                            .Lower = Hex(0x4679CB),
                            .Radius = 18,
                            .Edge = Hex(0xB4CBEF),
                            .EdgeWidth = 3,
                            .LipColor = Hex(0x234788),
                            .Lip = 4.5f};
constexpr BoxLook SlotLook{.Upper = Hex(0x182F5E),
                           .Lower = Hex(0x182F5E),
                           .Radius = 18,
                           .Edge = Hex(0x7FA6E4),
                           .EdgeWidth = 3,
                           .Dash = 11};
// None has no alpha, which DrawLetters takes as "no outline" and which leaves a box without a
// filling.
constexpr Color Mark = Hex(0xFF5468), None{0, 0, 0, 0};

BoxLook PanelLook(Color upper, Color lower, Color edge, float radius, float edgeWidth) {
    BoxLook look = PlainBox(upper, lower, edge, radius, edgeWidth);
    look.Shadow = 1;
    return look;
}

// Draws one look, once. It holds references to the brush and the look, so it must not outlive the
// call that made it.
class Artist {
  public:
    Artist(const Brush& brush, Rect area, const SpriteLook& look)
        : _brush(brush),
          _area(area),
          _look(look),
          _small(std::min(area.width, area.height)),
          _middle(area.x + area.width / 2, area.y + area.height / 2) {
        // Grey replaces the tint when the look is off or the brush disabled. Code that has to
        // follow this reads _tint; code that reads _look.Tint sees what the rule says, whatever
        // the state.
        _tint = _look.Tint;
        if (_look.Own) _own = ColorsFrom(*_look.Own);
        if (IsOff() || brush.IsDisabled) _tint = LookTint::Grey;
    }

    void Draw();

  private:
    bool IsOn() const { return _look.State == LookState::On; }
    bool IsOff() const { return _look.State == LookState::Off; }
    LookTint TintOr(LookTint other) const { return _tint == LookTint::None ? other : _tint; }
    // A colour of the rule's own comes first, even before grey; then the tint, and last the
    // style's usual one.
    const TintColors& Colors(LookTint other) const { return _own ? *_own : ColorsOf(TintOr(other)); }
    // Makes a whole set out of one colour: the lower shade is a fifth of the way to Night, the
    // edge halfway to white, the lip two fifths of the way to Night.
    static TintColors ColorsFrom(Color color) {
        return {color, Lerp(color, Night, 0.2f), Lerp(color, White, 0.5f), Lerp(color, Night, 0.4f), Night};
    }
    // Some styles use their text as the name of a colour. An own colour goes before it, and then
    // the text is free to be only letters.
    Color ColorOfText() const { return _look.Own ? *_look.Own : Engine::Get<Looks>().ColorOf(_look.Text); }
    // Takes just the alpha of the brush, so an outline fades with its widget but keeps its colour.
    // Multiplying by the whole tint, as done for inks, would colour it as well.
    Color Faded(Color color) const { return color.WithAlpha(color.a * _brush.Tint.a); }

    // --- grounds

    void Box(const BoxLook& look) const { Box(look, _area); }
    void Box(const BoxLook& look, Rect area) const { DrawBox(_brush, area, look); }
    // A square in the middle, for things that are not stretched.
    Rect Middle(float size) const { return {_middle.x - size / 2, _middle.y - size / 2, size, size}; }

    // A pressed button loses lip and shadow and so looks pushed in. The lip is a tenth of the
    // height up to 6: 4 for a height of 40, and 6 from 60 on.
    void Button(Rect area, float radius) const {
        const TintColors& colors = Colors(LookTint::Steel);
        BoxLook look = PlainBox(colors.Upper, colors.Lower, colors.Edge, radius);
        if (!_brush.IsPressed) {
            look.LipColor = colors.Lip;
            look.Lip = std::min(6.0f, area.height * 0.1f);
            look.Shadow = 1;
        }
        Box(look, area);
    }
    // The lip belongs to things that lie there to be pressed.
    void Raised(BoxLook look) const {
        // The look is a copy, so the shared constant keeps its lip.
        if (_brush.IsPressed) look.Lip = 0;
        Box(look);
    }
    void Disc(const BoxLook& look, float size) const { Box(look, Middle(size)); }
    // The radius of 999 is meant to exceed half of any size, which makes the square a circle.
    void Disc(LookTint tint, float size) const {
        const TintColors& colors = Colors(tint);
        Disc(PlainBox(colors.Upper, colors.Lower, colors.Edge, 999), size);
    }
    void Tinted(LookTint tint, Color edge, float radius) const {
        const TintColors& colors = Colors(tint);
        Box(PlainBox(colors.Upper, colors.Lower, edge, radius));
    }
    // Tabs, pills and tags stand in the dark until they are chosen.
    void Chosen(BoxLook off, float radius) const {
        // Goes by the rule's tint and not by _tint, so a disabled brush does not light up an
        // unchosen tab by its grey. Chosen without a tint means Sky.
        if (IsOn() || _look.Tint != LookTint::None) {
            const TintColors& colors = ColorsOf(_look.Tint == LookTint::None ? LookTint::Sky : _look.Tint);
            off.Upper = colors.Upper, off.Lower = colors.Lower, off.Edge = Lerp(colors.Edge, White, 0.3f);
        }
        // Replaces whatever radius the caller's look had; its other fields, such as being open
        // below, are kept.
        off.Radius = radius;
        Box(off);
    }
    // The first match wins: off hides any tint, Coral is pink, another tint or being chosen gives
    // gold, and the rest is white.
    void Paper() const {
        if (IsOff()) return Box(OffPaper);
        if (_look.Tint == LookTint::Coral) return Box(PinkPaper);
        if (_look.Tint != LookTint::None || IsOn())
            return Box(PlainBox(Hex(0xFFF4D0), Hex(0xFFDD7A), Hex(0xFFFFFF)));
        Box(PaperLook);
    }
    void Panel() const;
    void Toggle() const;
    void Tooltip() const;
    // Stripes, Scene and the Dim style share these, so that a scene's content and a shade over a
    // card follow the same corners.
    static constexpr float CardRadius = 18, CardEdge = 3;
    bool IsCard() const { return _area.width < 1200; }  // otherwise it is behind a whole screen
    void Stripes(int count) const;
    void Scene() const;
    void Speech() const;

    // --- small things

    void Tier() const;
    // A strip across the middle, 0.45 of the width high but at least 36 and never higher than the
    // area: 45 for a width of 100, and 36 for a width of 60.
    void Badge(Color upper, Color lower) const {
        float height = std::min(_area.height, std::max(36.0f, _area.width * 0.45f));
        Rect area{_area.x, _middle.y - height / 2, _area.width, height};
        Box(PlainBox(upper, lower, White, 12), area);
        Letters(height * 0.56f, White, Ink);
    }
    void Place() const;
    void Condition() const;
    void Coin() const;

    // --- what stands on it

    std::string Text() const {
        return _look.IsTextKey ? Engine::Get<TextTable>().Find(_look.Text) : _look.Text;
    }
    // Leaves 6 units free on either side. The outline grows with the letters, 4.2 for a size of
    // 60, and does not get thinner than 3.
    void Letters(float size, Color ink, Color outline) const {
        Rect room{_area.x + 6, _area.y, _area.width - 12, _area.height};
        DrawLetters(_brush, room, Text(),
                    {.FontSize = int(size),
                     .Ink = ink,
                     .Outline = outline,
                     .OutlineWidth = std::max(3.0f, size * 0.07f)});
    }
    void Glyph(float size, Color ink, Color outline, float outlineWidth = 3) const;
    void Drawing(Rect room) const;
    // Signs and letters on a grey ground are dimmed, too, so that the whole thing looks out of
    // use.
    void OnGround(float size) const { Glyph(size, _tint == LookTint::Grey ? Hex(0xD3DAE6) : White, Ink); }

    const Brush& _brush;
    Rect _area;
    const SpriteLook& _look;
    float _small;
    glm::vec2 _middle;
    LookTint _tint;
    std::optional<TintColors> _own;  // of a colour that the rule names
};

// --- grounds

// Below tabs it begins with their line, without round corners there.
void Artist::Panel() const {
    constexpr float Radius = 24, Shadow = 15, Line = 6;
    BoxLook look = PanelLook(Hex(0x24447F), Hex(0x1B3467), Hex(0x4A76BC), Radius, 3);
    if (!IsOn()) return Box(look);
    // The cut ends at the area's top but leaves 15 units at the sides and below, where the shadow
    // falls.
    Painter::Cut cut(_brush.To, _brush.On,
                     {_area.x - Shadow, _area.y - Shadow, _area.width + 2 * Shadow, _area.height + Shadow});
    // Made 24 higher than the area, exactly the radius, so that the round upper corners lie above
    // the cut and vanish.
    Box(look, {_area.x, _area.y, _area.width, _area.height + Radius});
    Box({.Upper = Hex(0x8FCFFF), .Lower = Hex(0x8FCFFF)}, {_area.x, _area.Top() - Line, _area.width, Line});
}

void Artist::Toggle() const {
    // At most 54 high and twice as wide: a large area gets a switch of 108 by 54 with a knob of
    // about 42.
    float height = std::min(_area.height, 54.0f), width = std::min(_area.width, height * 2),
          knob = height * 0.78f;
    Rect area{_middle.x - width / 2, _middle.y - height / 2, width, height};
    const TintColors& mint = ColorsOf(LookTint::Mint);
    Box(IsOn() ? PlainBox(mint.Lower, mint.Upper, mint.Edge, 999) : PlainBox(Well, Well, Hex(0x4F6FA6), 999),
        area);
    float inset = (height - knob) / 2;
    // The same inset is used at the side as below, so the knob sits evenly in the round end.
    Rect place{IsOn() ? area.Right() - inset - knob : area.x + inset, area.y + inset, knob, knob};
    Color upper = IsOn() ? White : Hex(0xD9E6F9), lower = IsOn() ? White : Hex(0xA4BBE0);
    Box({.Upper = upper, .Lower = lower, .Radius = 999}, place);
}

// A small triangle points at what it speaks of.
void Artist::Tooltip() const {
    Box(PlainBox(Hex(0x0F1E40), Hex(0x0F1E40), Hex(0x8FB2E8)));
    // `from` is the height of the base and `to` that of the tip, both measured from the lower
    // edge. The tip is 55 from the left, or in the middle of a box narrower than 110.
    auto triangle = [&](float half, float from, float to, Color color) {
        glm::vec2 tip(_area.x + std::min(55.0f, _area.width / 2), _area.y);
        glm::vec2 corners[] = {tip + glm::vec2(-half, from), tip + glm::vec2(half, from),
                               tip + glm::vec2(0, to)};
        DrawShape(_brush, corners, color);
    };
    triangle(20, 0, -20, Hex(0x8FB2E8));
    // Smaller and in the ground's colour. It begins 4 above the lower edge and so covers the edge
    // line there, which joins box and triangle into one outline.
    triangle(19, 4, -15, Hex(0x0F1E40));
}

// Fills the area with a striped ground, which has an edge and round corners only on a card. The
// same look gets the same colours each time, since nothing here is random.
void Artist::Stripes(int count) const {
    static constexpr std::pair<Color, Color> scenes[] = {{Hex(0xFFB27C), Hex(0xDD6931)},
                                                         {Hex(0x5B93E5), Hex(0x3064B8)},
                                                         {Hex(0x9A75E0), Hex(0x5C36A3)},
                                                         {Hex(0x4FC3C9), Hex(0x23858F)},
                                                         {Hex(0x5FD3A0), Hex(0x1E8C63)}};
    // Those without a tint have one of their own by what stands on them.
    size_t kind = _look.People.empty() ? _look.Emoji.Code + 3 : _look.People.size();
    auto [upper, lower] = scenes[kind % std::size(scenes)];
    // A tint, or nothing to stand on the stripes, leads to the tint's colours with Sky as the
    // usual one. These go through _tint, so a disabled scene with a tint turns grey.
    if (_look.Tint != LookTint::None || (!_look.Emoji.Code && !_look.Sign && _look.People.empty())) {
        upper = Lerp(Colors(LookTint::Sky).Upper, White, 0.05f);
        lower = Colors(LookTint::Sky).Lower;
    }
    Box({.Upper = upper,
         .Lower = lower,
         .Radius = IsCard() ? CardRadius : 0,
         .Edge = Lerp(upper, White, 0.55f),
         .EdgeWidth = IsCard() ? CardEdge : 0,
         .Bands = count});
}

// People stand on the floor of the hall; other things float before the stripes.
void Artist::Scene() const {
    Stripes(3);
    if (_look.People.empty()) return Glyph(_small * 0.6f, White, Ink);
    float edge = IsCard() ? CardEdge : 0;
    Rect inside{_area.x + edge, _area.y + edge, _area.width - 2 * edge, _area.height - 2 * edge};
    // Keeps floor and people off the card's edge. The inner corners are rounder by less, 18 - 3 =
    // 15, to run along the edge's inner side.
    Painter::Cut cut(_brush.To, _brush.On, inside, IsCard() ? CardRadius - edge : 0);
    Rect floor{inside.x, inside.y, inside.width, inside.height * 0.2f};
    Box({.Upper = Hex(0xD9975F), .Lower = Hex(0xC27A45)}, floor);
    Box({}, {floor.x, floor.Top() - 3, floor.width, 3});
    // Drawn after the floor, so that the feet, 3% above the lower edge and more, stand on its
    // lowest fifth. The people end at 95% of the height at most.
    DrawGroup(_brush, {_area.x, _area.y + _area.height * 0.03f, _area.width, _area.height * 0.92f},
              _look.People, _tint == LookTint::Grey);
}

void Artist::Speech() const {
    constexpr Color Edge = Hex(0x2E78D7);
    Box(PlainBox(White, White, Edge, 21, 4.5f));
    auto triangle = [&](float half, float from, float to, Color color) {
        glm::vec2 corners[] = {{_middle.x - half, _area.y + from},
                               {_middle.x + half, _area.y + from},
                               {_middle.x, _area.y + to}};
        DrawShape(_brush, corners, color);
    };
    triangle(22, 0, -26, Edge);
    // Begins 5 above the lower edge, just more than the edge's 4.5, so that no blue line is left
    // between bubble and triangle.
    triangle(21, 5, -19, White);
}

// --- small things

void Artist::Tier() const {
    // The text names the colour of the tier and is not shown; the star stands in its place.
    Color color = ColorOfText();
    Box(PlainBox(color, color, White, 12, 6), Middle(_small));
    DrawStar(_brush, _middle, _small * 0.5f, White, None);
}

void Artist::Place() const {
    // The text serves twice here, as the name of the colour and as the letters on it.
    Color color = ColorOfText();
    Box({.Upper = color, .Lower = color, .Radius = 9});
    Letters(_area.height * 0.68f, White, None);
}

// From 0, bad and pointing down, to 4.
void Artist::Condition() const {
    static constexpr Color colors[] = {Hex(0x8390A8), Hex(0x5FA8FF), Hex(0x2FC48D), Hex(0xFFB02E),
                                       Hex(0xFF607C)};
    // Only the last character counts, so a text ending in "3" gives 3. An empty text gives the
    // middle, 2; characters outside 0 to 4 go to the nearer end.
    int step = _look.Text.empty() ? 2 : std::clamp(_look.Text.back() - '0', 0, 4);
    Disc(PlainBox(colors[step], colors[step], White, 999), _small);
    // Each step turns the arrow by an eighth of a circle: 0 points down, 2 to the side, 4 up.
    DrawArrow(_brush, _middle, _small * 0.55f, float(step) * 0.78539816f);
}

void Artist::Coin() const {
    Disc(PlainBox(Hex(0xFFE69B), Hex(0xF5A83A), Hex(0xFFC34B), 999, 5), _small);
    _brush.To.Sign(_brush.DrawOrder, _brush.On, _middle, _small * 0.6f,
                   {.Code = 0xF431, .Tint = Faded(Hex(0xA05A09))});
}

// Draws the first thing that the look has, in the order of these branches, and nothing when it has
// none. All stand in the middle at the given size except letters, which may use the width of the
// whole area.
void Artist::Glyph(float size, Color ink, Color outline, float outlineWidth) const {
    if (_look.Drawing) {
        Drawing(Middle(size * 1.3f));
    } else if (_look.Sign) {
        _brush.To.Sign(_brush.DrawOrder, _brush.On, _middle, size,
                       {_look.Sign, ink * _brush.Tint, Faded(outline), outlineWidth});
    } else if (_look.Emoji.Code) {
        // A copy, because the look belongs to the caller and greyness depends on this brush.
        Emoji emoji = _look.Emoji;
        emoji.IsGrey = _tint == LookTint::Grey;
        _brush.To.Picture(_brush.DrawOrder, _brush.On, _middle, size, emoji, _brush.Tint);
    } else if (!_look.People.empty()) {
        DrawGroup(_brush, Middle(size * 1.2f), _look.People, _tint == LookTint::Grey);
    } else if (!_look.Text.empty()) {
        Letters(size, ink, outline);
    }
}

// Goods keep their form. What somebody stands on lies as flat as its room; other grounds may be a little
// wider or narrower than theirs, and one for a whole screen reaches beyond it.
void Artist::Drawing(Rect room) const {
    constexpr float Ground = 1900, MostStretched = 1.15f;
    const Texture& picture = *_look.Drawing;
    float width = float(picture.Width()), height = float(picture.Height());
    // A picture of 200 by 100 in a room of 300 by 160 has scales of 1.5 and 1.6. They differ by
    // less than 15%, so it is stretched to fill the room.
    float across = room.width / width, down = room.height / height;
    bool isStretched =
        _look.Style == LookStyle::Stand || std::max(across, down) < MostStretched * std::min(across, down);
    // Otherwise one scale serves both directions. The smaller keeps the picture inside: 200 by 100
    // in 300 by 300 becomes 300 by 150. For grounds at least 1900 wide the larger covers the room
    // and reaches beyond it.
    if (!isStretched) across = down = width >= Ground ? std::max(across, down) : std::min(across, down);
    width *= across, height *= down;
    // The painter is shared with all that is drawn later, so its greyness is put back as it was
    // and not just switched off.
    bool wasGrey = _brush.To.IsGrey();
    if (_tint == LookTint::Grey) _brush.To.SetGrey(true);
    // Centred on _middle and not on the room, so a room passed in must have the same centre as the
    // area.
    _brush.To.Image(_brush.DrawOrder, _brush.On, {_middle.x - width / 2, _middle.y - height / 2, width, height},
                    picture, {0, 0, 1, 1}, _brush.Tint);
    _brush.To.SetGrey(wasGrey);
}

void Artist::Draw() {
    // A drawing takes the place of ground and content. Only a tile keeps its ground and shows the
    // drawing on it, through Glyph.
    if (_look.Drawing && _look.Style != LookStyle::Tile) return Drawing(_area);
    switch (_look.Style) {
        case LookStyle::Button: Button(_area, _look.IsBig ? 27 : 18); return OnGround(_small * 0.55f);
        case LookStyle::Square: Button(Middle(_small), 18); return OnGround(_small * 0.55f);
        case LookStyle::Tool:
            if (_small < 54) {  // too small for a lip
                Box(PlainBox(ToolLook.Lower, ToolLook.Lower, ToolLook.Edge, 999));
            } else {
                Raised(ToolLook);
            }
            return Glyph(_small * 0.54f, White, None, 0);
        case LookStyle::Close: {
            Raised(CloseLook);
            // A rule may name another sign; without one the usual cross is used.
            SignPaint cross{.Code = _look.Sign ? _look.Sign : 0xF156, .Tint = White * _brush.Tint};
            return _brush.To.Sign(_brush.DrawOrder, _brush.On, _middle, _small * 0.6f, cross);
        }
        case LookStyle::Tab: {
            BoxLook off = IsOff() ? OffRow : PlainBox(Hex(0x2A4A84), Hex(0x223F73), Hex(0x4268A6));
            // Set before Chosen, which changes only colours and radius, so a chosen tab is open
            // below as well.
            off.IsOpenBelow = 1;
            Chosen(off, 18);
            return Glyph(std::min(_small * 0.5f, 30.0f), White, Ink);
        }
        case LookStyle::Pill:
            Chosen(PlainBox(Hex(0x213E73), Hex(0x213E73), Hex(0x3F66A6)), 999);
            return OnGround(_small * 0.55f);
        case LookStyle::Row:
            Box(IsOn() ? ChosenRow : IsOff() ? OffRow : RowLook);
            return OnGround(_small * 0.5f);
        case LookStyle::Card: {
            BoxLook card = IsOn() ? ChosenRow : IsOff() ? OffRow : RowLook;
            // Changes a copy, so rows keep their darker edge. Chosen and off cards look just like
            // such rows.
            if (!IsOn() && !IsOff()) card.Edge = Hex(0x8FB3E8);
            Box(card);
            // A chosen card is light and gets dark letters without an outline; the others are dark
            // and get soft letters with one.
            return Letters(std::min(_small * 0.5f, 36.0f), IsOn() ? Dark : Soft, IsOn() ? None : Ink);
        }
        case LookStyle::Panel: return Panel();
        case LookStyle::Popup: return Box(PanelLook(Hex(0x24447F), Hex(0x1B3467), Hex(0x7FA6E4), 30, 4.5f));
        case LookStyle::PopupHead: {
            // It lies inside the popup's edge, with a line below.
            BoxLook head{.Upper = Hex(0x3A72C8), .Lower = Hex(0x2B5CAB), .Radius = 25.5f, .IsOpenBelow = 1};
            Box(head);
            Rect line{_area.x, _area.y, _area.width, 4.5f};
            return _brush.To.Box(_brush.DrawOrder, _brush.On, line, Hex(0x7FA6E4) * _brush.Tint);
        }
        case LookStyle::Header: {
            Box({.Upper = Night.WithAlpha(0.88f), .Lower = Night.WithAlpha(0.62f)});
            // Lies just below the area, while the line of a menu lies just above it. Both are
            // outside, so neighbours must leave 3 units.
            Rect line{_area.x, _area.y - 3, _area.width, 3};
            return _brush.To.Box(_brush.DrawOrder, _brush.On, line, Hex(0x6E9FE8, 0.6f) * _brush.Tint);
        }
        case LookStyle::Menu: {
            Box({.Upper = Hex(0x1C3568), .Lower = Hex(0x0E1E41)});
            Rect line{_area.x, _area.Top(), _area.width, 3};
            return _brush.To.Box(_brush.DrawOrder, _brush.On, line, Hex(0x5E8ED8) * _brush.Tint);
        }
        case LookStyle::Glass:
            Box(PlainBox(Hex(0x0F1E40, 0.78f), Hex(0x0F1E40, 0.78f), Hex(0x78A0E1, 0.38f)));
            return OnGround(_small * 0.5f);
        case LookStyle::Well: return Box(WellLook);
        case LookStyle::Paper: Paper(); return Glyph(_small * 0.5f, Dark, None, 0);
        case LookStyle::Tag:
            // The rule's own tint decides here, so a tag without one stays dark even when it is
            // disabled.
            if (_look.Tint == LookTint::None) return Box({.Upper = Night, .Lower = Night, .Radius = 12});
            if (_look.Tint == LookTint::Grey)
                return Box({.Upper = Hex(0x4F5870), .Lower = Hex(0x4F5870), .Radius = 12});
            return Tinted(LookTint::Coral, Colors(LookTint::Coral).Edge, 12);
        case LookStyle::Toggle: return Toggle();
        case LookStyle::Toast:
            return Box(PlainBox(Night.WithAlpha(0.94f), Night.WithAlpha(0.94f), Hex(0x7FA6E4), 999));
        case LookStyle::Tooltip: return Tooltip();
        case LookStyle::Currency: return Box(PlainBox(Night, Night, Hex(0x3F609D), 999));
        case LookStyle::Line: return Box({.Upper = Hex(0x8FCFFF), .Lower = Hex(0x8FCFFF)});
        case LookStyle::Scroll: return Box({.Upper = Hex(0x8FB2E8), .Lower = Hex(0x8FB2E8), .Radius = 999});
        case LookStyle::Field: return Box(TileLook);
        // Full from end to end; FillBar trims the filling to the inside of the edge.
        case LookStyle::Bar: return DrawBar(_brush, _area, _area, TintOr(LookTint::Mint));
        case LookStyle::Bands: return Stripes(3);
        case LookStyle::Hall: return DrawHall(_brush, _area);
        case LookStyle::Gym: return DrawGym(_brush, _area);
        case LookStyle::Dim: {
            // Over a row or card it has the same corners as that.
            constexpr Color Shade = Night.WithAlpha(0.68f);
            // Below 1200 wide, or with a shorter side under 300, it is taken to lie over a card
            // and gets round corners.
            return Box({.Upper = Shade, .Lower = Shade, .Radius = IsCard() || _small < 300 ? CardRadius : 0});
        }
        case LookStyle::Speech: return Speech();
        case LookStyle::Pager:
            Box(PlainBox(Well, Well, Hex(0x8FB2E8)));
            return Glyph(_small * 0.7f, White, None, 0);
        case LookStyle::Court: return DrawCourt(_brush, _area);
        case LookStyle::Floor: return DrawFloor(_brush, _area, 1, 0);
        case LookStyle::Crowd: return DrawCrowd(_brush, _area);
        case LookStyle::Rays: return DrawRays(_brush, _area, _look.Tint);
        case LookStyle::Stadium: return DrawStadium(_brush, _area);
        case LookStyle::Scene: return Scene();
        case LookStyle::Picture: Stripes(6); return OnGround(_small * 0.6f);
        case LookStyle::Disc:
            Disc(LookTint::Sky, _small);
            // Letters are smaller than signs, as a word needs more width within the circle.
            return OnGround(_small * (_look.Text.empty() ? 0.6f : 0.42f));
        case LookStyle::Badge: {
            const TintColors& colors = Colors(LookTint::Coral);
            // Without letters the ground fills the whole area and carries a sign or picture; with
            // them it is a strip.
            if (_look.Text.empty()) {
                Tinted(LookTint::Coral, White, 12);
                return OnGround(_small * 0.7f);
            }
            return Badge(colors.Upper, colors.Lower);
        }
        case LookStyle::Sign:
            Tinted(LookTint::Sky, Colors(LookTint::Sky).Edge, 12);
            return Letters(_area.height * 0.6f, White, Colors(LookTint::Sky).Outline);
        case LookStyle::Tile: Box(TileLook, Middle(_small)); return Glyph(_small * 0.56f, Dark, None, 0);
        case LookStyle::Slot: Box(SlotLook); return Glyph(_small * 0.5f, Hex(0x7FA6E4), None, 0);
        case LookStyle::Count:
            Box(PlainBox(Mark, Mark, White, 999));
            return Letters(_area.height * 0.6f, White, {0, 0, 0, 0});
        case LookStyle::Check: {
            const TintColors& mint = ColorsOf(LookTint::Mint);
            Box(IsOn() ? PlainBox(mint.Upper, mint.Lower, mint.Edge, 15)
                       : PlainBox(Well, Well, Hex(0x4F7CC6), 15),
                Middle(_small));
            SignPaint tick{.Code = 0xF12C, .Tint = White * _brush.Tint};
            // The box is drawn in either state, the tick only when it is on.
            if (IsOn()) _brush.To.Sign(_brush.DrawOrder, _brush.On, _middle, _small * 0.8f, tick);
            return;
        }
        case LookStyle::Stripe:
            return Box(
                {.Upper = Colors(LookTint::Sun).Upper, .Lower = Colors(LookTint::Sun).Lower, .Radius = 3});
        case LookStyle::Bubble: {
            BoxLook bubble = PlainBox(Hex(0xFFE080), Hex(0xFFB02E), Hex(0xFFF0C4));
            if (IsOff()) bubble = PlainBox(Hex(0x8390B2, 0.85f), Hex(0x69768F, 0.85f), Hex(0x9BA6BA));
            return Box(bubble);
        }
        case LookStyle::Face:
            Disc(PlainBox(White, White, Hex(0x2E78D7), 999), _small);
            return Glyph(_small * 0.68f, White, None, 0);
        case LookStyle::Mascot: return DrawMascot(_brush, _area);
        case LookStyle::Icon: {
            // The ink follows the rule's tint, and being off overrides it. A disabled brush alone
            // does not change the ink.
            Color ink = _look.Tint == LookTint::None ? White : Lerp(ColorsOf(_look.Tint).Upper, White, 0.1f);
            if (IsOff()) ink = Hex(0x8296C0);
            return Glyph(_small * 0.95f, ink, Ink);
        }
        case LookStyle::Glyph: return Glyph(_small * 0.95f, White, None, 0);  // for light grounds, too
        case LookStyle::Good:
            if (_look.People.empty()) return Glyph(_small * 0.85f, White, None, 0);
            // People get the whole area instead of a square in its middle, since groups differ in
            // width.
            return DrawGroup(_brush, _area, _look.People, _tint == LookTint::Grey);
        case LookStyle::Star:
            if (IsOff()) return DrawStar(_brush, _middle, _small, Hex(0x5C7099), Hex(0x22325A));
            return DrawStar(_brush, _middle, _small, Hex(0xFFD23E), Hex(0x77490A));
        case LookStyle::Dot: {
            Color color = IsOn() ? White : Soft.WithAlpha(0.5f);
            // A tint goes before the state, so a tinted dot looks the same whether it is on or
            // not.
            if (_look.Tint != LookTint::None) color = ColorsOf(_look.Tint).Upper;
            return Disc({.Upper = color, .Lower = color, .Radius = 999}, _small);
        }
        case LookStyle::Digit:
        case LookStyle::Word: {
            Color ink = _look.Tint == LookTint::Sun     ? Highlight
                        : _look.Tint == LookTint::Coral ? Hex(0xFF9BB5)
                        : _look.Tint == LookTint::Mint  ? Gain
                        : _look.Tint == LookTint::Grey  ? Hex(0xC4D2EE)
                                                        : White;
            // Up to a height of 72 the outline is lighter and partly clear, so that it does not
            // swallow small letters.
            Color outline = _area.height > 72 ? Ink : Hex(0x17508F, 0.6f);
            if (_look.Style == LookStyle::Word) return Letters(_area.height * 0.8f, ink, outline);
            // Digits use the full width without the margin of Letters, and a font larger than the
            // area: 88 for a height of 80. They shrink only when they are too wide.
            return DrawLetters(_brush, _area, Text(),
                               {.FontSize = int(_area.height * 1.1f), .Ink = ink, .Outline = outline});
        }
        case LookStyle::Ball: return Disc(IsOn() ? LookTint::Sun : LookTint::Mint, _small);
        case LookStyle::Ring:
            // The line is 6% of the size, but at least 4: 6 for a size of 100.
            return _brush.To.Ring(_brush.DrawOrder, _brush.On, _middle, _small / 2,
                                  std::max(4.0f, _small * 0.06f),
                                  Colors(TintOr(LookTint::Sun)).Upper * _brush.Tint);
        case LookStyle::Cell: {
            // A diamond with its corners at the middles of the four sides.
            glm::vec2 corners[] = {{_middle.x, _area.Top()},
                                   {_area.Right(), _middle.y},
                                   {_middle.x, _area.y},
                                   {_area.x, _middle.y}};
            DrawShape(_brush, corners, White);
            // Pulls the corners in towards the middle after the white shape is drawn; the coloured
            // one on top leaves a white rim. It changes the array itself, so the white one must
            // come first.
            for (glm::vec2& corner : corners) corner = _middle + (corner - _middle) * 0.92f;
            return _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners,
                                     Lerp(Colors(LookTint::Mint).Lower, White, 0.15f) * _brush.Tint);
        }
        case LookStyle::Tier: return Tier();
        case LookStyle::Frame:
            // Only the edge is visible. Radius and edge grow with the picture: 18 and 6 for a size
            // of 100, 33 and 10.8 for 300.
            return Box(PlainBox(None, None, ColorOfText(), std::max(18.0f, _small * 0.11f),
                                std::max(6.0f, _small * 0.036f)));
        case LookStyle::Kind: return Badge(ColorOfText(), ColorOfText());
        case LookStyle::Place: return Place();
        case LookStyle::Condition: return Condition();
        case LookStyle::Emblem:
        case LookStyle::Crest: {
            // Without a word its colour is what the code gives it; the edge stays white.
            bool hasColor = _look.Own || !_look.Text.empty();
            // When the brush's colour becomes the shield's, it must not tint the white edge, too.
            // So a copy with a plain white tint is used, which keeps only the alpha.
            Brush untinted = _brush;
            untinted.Tint = Color::Grey(1, _brush.Tint.a);
            // The alpha is already in the copied brush; set to 1 here, it is not applied twice.
            DrawShield(untinted, _middle, _small, hasColor ? ColorOfText() : _brush.Tint.WithAlpha(1));
            // The length counts bytes, so a single letter outside ASCII gets the smaller size as
            // well.
            return _look.Text.empty() ? Glyph(_small * 0.5f, White, Ink)
                                      : Letters(_small * (_look.Text.size() > 1 ? 0.32f : 0.4f), White, Ink);
        }
        case LookStyle::KindCoin: return Coin();
        // Reached only without a drawing, and then there is nothing to show.
        case LookStyle::Stand: return;  // a drawing
    }
}

}  // namespace

void DrawLook(const Brush& brush, Rect area, const SpriteLook& look) {
    // Widgets may shrink to nothing; the measures in Artist need a width and height above zero.
    if (area.width > 0 && area.height > 0) Artist(brush, area, look).Draw();
}

// Draws a look by its name into a new texture of the given size in pixels. `pixelsPerUnit` must be
// above zero, because the area is divided by it.
std::shared_ptr<Texture> PictureOf(const std::string& name, int width, int height, float pixelsPerUnit) {
    // Starts fully clear, so that what the look does not cover stays transparent.
    auto picture = std::make_shared<Texture>(width, height, Color{0, 0, 0, 0});
    picture->SetName(name);
    Painter painter(picture);
    painter.Begin({.Area = {0, 0, float(width), float(height)}});
    // Units count upwards from the lower left corner, pixels downwards from the top. With a height
    // of 64 and 2 pixels per unit, unit 0 lies at pixel 64 and unit 32 at pixel 0.
    Plane plane{{0, height}, {pixelsPerUnit, 0}, {0, -pixelsPerUnit}};
    Rect area{0, 0, float(width) / pixelsPerUnit, float(height) / pixelsPerUnit};
    DrawLook({painter, {}, plane, {}}, area, Engine::Get<Looks>().Of(name));
    // Closes what Begin opened, before the picture is handed out.
    painter.End();
    return picture;
}

// For code that names a look itself; the rule is looked up anew in each call.
void DrawLook(const Brush& brush, Rect area, const char* name) {
    DrawLook(brush, area, Engine::Get<Looks>().Of(name));
}

}  // namespace engine

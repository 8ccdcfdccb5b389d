/*
 * Draws the grounds and glyphs of widgets out of boxes, polygons, signs and letters. DrawLook
 * wraps a brush, an area and a look in a short-lived Artist, whose Draw picks a recipe by style:
 * the ground first, then what stands on it, since later shapes cover earlier ones. ToneOf and
 * InkOn choose text colours that can be read on those grounds, and must agree with the recipes.
 * PictureOf runs the same recipes into a texture, while bars, gauges and letters can also be drawn
 * directly. Heights grow upwards, so an area's y is its lower edge.
 */
#include "engine/widgets/LookArtist.h"

#include <array>
#include <cmath>

#include "engine/TextTable.h"
#include "engine/draw/TextLayout.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/Palette.h"

namespace engine {

using namespace palette;

namespace {

constexpr Color Hex(uint32_t rgb, float alpha = 1) { return Color::Hex(rgb, alpha); }

// Sets neither lip, shadow, dash nor bands; a look that needs one adds it afterwards or is written
// out in full, as ToolLook is. A radius of 999 is passed where the ends are to be fully round.
constexpr BoxLook Plain(Color upper, Color lower, Color edge, float radius = 18, float edgeWidth = 3) {
    return {.Upper = upper, .Lower = lower, .Radius = radius, .Edge = edge, .EdgeWidth = edgeWidth};
}

constexpr BoxLook RowLook = Plain(Hex(0x31589C), Hex(0x294B89), Hex(0x4F7CC6));
constexpr BoxLook ChosenRow = Plain(Hex(0xFFE9A8), Hex(0xFFD45C), Hex(0xFFF4D0));
constexpr BoxLook OffRow = Plain(Hex(0x33466E), Hex(0x2B3C61), Hex(0x45597F));
constexpr BoxLook PaperLook = Plain(Hex(0xFFFFFF), Hex(0xDDE9FB), Hex(0xFFFFFF));
constexpr BoxLook OffPaper = Plain(Hex(0xD3D9E4), Hex(0xA9B3C6), Hex(0xE2E7F0));
constexpr BoxLook PinkPaper = Plain(Hex(0xFFE9EE), Hex(0xFFC3D0), Hex(0xFFFFFF));
constexpr BoxLook TileLook = Plain(Hex(0xFFFFFF), Hex(0xDDE9FB), Hex(0x8FB2E8));
constexpr BoxLook WellLook = Plain(Well, Well, Hex(0x0F1E40));
// Written out because it has a lip, the strip that makes it look raised. Raised takes the lip away
// while the widget is pressed, so this constant describes the released state.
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
// None has no alpha. As an outline it makes DrawLetters skip the effect, and as a fill it leaves
// the inside of a Frame open.
constexpr Color Mark = Hex(0xFF5468), None{0, 0, 0, 0};

// Same as Plain but with a shadow, for the surfaces that lie over others.
BoxLook PanelLook(Color upper, Color lower, Color edge, float radius, float edgeWidth) {
    BoxLook look = Plain(upper, lower, edge, radius, edgeWidth);
    look.Shadow = 1;
    return look;
}

// Lives for one drawing. It keeps references to the brush and the look, so both must outlast it;
// DrawLook keeps to this by drawing within the same expression that creates it.
class Artist {
  public:
    Artist(const Brush& brush, Rect area, const SpriteLook& look)
        : _brush(brush),
          _area(area),
          _look(look),
          _small(std::min(area.width, area.height)),
          _middle(area.x + area.width / 2, area.y + area.height / 2) {
        // The order matters: the look's tint is taken first, then Off or a disabled brush replaces
        // it with grey. _look.Tint stays as it was, and recipes that read it directly do not see
        // this grey.
        _tint = _look.Tint;
        if (_look.Own) _own = ColorsFrom(*_look.Own);
        if (IsOff() || brush.IsDisabled) _tint = LookTint::Grey;
    }

    void Draw();

  private:
    bool IsOn() const { return _look.State == LookState::On; }
    bool IsOff() const { return _look.State == LookState::Off; }
    bool HasGlyph() const { return _look.Sign || _look.Emoji.Code || !_look.Text.empty(); }
    // The style's own tint is just a fallback: a tint in the look, or the grey of an off or
    // disabled widget, goes before it.
    LookTint TintOr(LookTint other) const { return _tint == LookTint::None ? other : _tint; }
    // Order of choice: the colour the look names itself, then _tint, then the style's default. An
    // own colour therefore wins over grey too.
    const TintColors& Colors(LookTint other) const { return _own ? *_own : ColorsOf(TintOr(other)); }
    // Makes a whole set from one colour: itself, a fifth of the way to Night, half way to White,
    // two fifths of the way to Night, and Night. The values go in by position, so they depend on
    // the order of the fields in TintColors.
    static TintColors ColorsFrom(Color color) {
        return {color, Lerp(color, Night, 0.2f), Lerp(color, White, 0.5f), Lerp(color, Night, 0.4f), Night};
    }
    // Looks the colour up by the raw text, before any translation, so that it does not change with
    // the language when the text is a key.
    Color ColorOfText() const { return _look.Own ? *_look.Own : Engine::Get<Looks>().ColorOf(_look.Text); }
    // Takes over just the alpha of the brush's tint, not its colour. Used for parts that should
    // keep their colour but fade along with the widget.
    Color Faded(Color color) const { return color.WithAlpha(color.a * _brush.Tint.a); }

    // --- grounds

    void Box(const BoxLook& look) const { Box(look, _area); }
    // Takes the look by value because a pressed widget changes it: the upper colour gives way to
    // the lower one, which turns the gradient into a flat, darker face. The boxes of all recipes
    // that go through here get this for free.
    void Box(BoxLook look, Rect area) const {
        if (_brush.IsPressed) look.Upper = look.Lower;
        _brush.To.RoundBox(_brush.DrawOrder, _brush.On, area, look, _brush.Tint);
    }
    // A square in the middle, for things that are not stretched.
    Rect Middle(float size) const { return {_middle.x - size / 2, _middle.y - size / 2, size, size}; }

    // Lip and shadow are added just while the button is not pressed; Box then flattens the
    // gradient as well, so that a pressed button looks pushed in.
    void Button(Rect area, float radius) const {
        const TintColors& colors = Colors(LookTint::Steel);
        BoxLook look = Plain(colors.Upper, colors.Lower, colors.Edge, radius);
        if (!_brush.IsPressed) {
            look.LipColor = colors.Lip;
            // A tenth of the height, but no more than 6: a button 40 high gets a lip of 4, one of
            // 60 or more gets 6.
            look.Lip = std::min(6.0f, area.height * 0.1f);
            look.Shadow = 1;
        }
        Box(look, area);
    }
    // The lip belongs to things that lie there to be pressed.
    void Raised(BoxLook look) const {
        // The look is a copy, so the shared constant keeps its lip for the next drawing.
        if (_brush.IsPressed) look.Lip = 0;
        Box(look);
    }
    void Disc(const BoxLook& look, float size) const { Box(look, Middle(size)); }
    void Disc(LookTint tint, float size) const {
        const TintColors& colors = Colors(tint);
        Disc(Plain(colors.Upper, colors.Lower, colors.Edge, 999), size);
    }
    // Takes just the two face colours from the tint and leaves the edge to the caller, as a Badge
    // without text wants a white edge whatever its tint.
    void Tinted(LookTint tint, Color edge, float radius) const {
        const TintColors& colors = Colors(tint);
        Box(Plain(colors.Upper, colors.Lower, edge, radius));
    }
    // Tabs, pills and tags stand in the dark until they are chosen.
    void Chosen(BoxLook off, float radius) const {
        // Reads _look.Tint rather than _tint, so an off or disabled one without a tint keeps its
        // dark look instead of being coloured in grey. One that is on without a tint becomes sky
        // blue.
        if (IsOn() || _look.Tint != LookTint::None) {
            const TintColors& colors = ColorsOf(_look.Tint == LookTint::None ? LookTint::Sky : _look.Tint);
            off.Upper = colors.Upper, off.Lower = colors.Lower, off.Edge = Lerp(colors.Edge, White, 0.3f);
        }
        // Colours and radius are all that is replaced; other settings of the look passed in, such
        // as the open lower side of a Tab, stay.
        off.Radius = radius;
        Box(off);
    }
    void Paper() const {
        // The order decides: off goes before any tint, coral has a pink paper, and every other
        // tint shares the yellow one with the chosen state.
        if (IsOff()) return Box(OffPaper);
        if (_look.Tint == LookTint::Coral) return Box(PinkPaper);
        if (_look.Tint != LookTint::None || IsOn())
            return Box(Plain(Hex(0xFFF4D0), Hex(0xFFDD7A), Hex(0xFFFFFF)));
        Box(PaperLook);
    }
    void Toggle() const;
    void Tooltip() const;
    void Stripes(int count) const;
    void Hall() const;
    void Gym() const;
    void Speech() const;
    void Court() const;
    void Floor(float upper, float lower) const;
    void Crowd() const;
    void Rays() const;
    void Ellipse(Rect area, float width, Color color) const;

    // --- small things

    void Shield(Color color) const;
    void Star(float size, Color color, Color outline) const;
    void Arrow(float turn, float size) const;
    void Tier() const;
    void Badge(Color upper, Color lower) const {
        // At least 36 high and otherwise 0.45 of the width, but never higher than the area. In an
        // area of 100 by 100 the badge is 45 high, and its letters are 25 in size.
        float height = std::min(_area.height, std::max(36.0f, _area.width * 0.45f));
        Rect area{_area.x, _middle.y - height / 2, _area.width, height};
        Box(Plain(upper, lower, White, 12), area);
        // Letters centres the text in the whole area, and the badge has the same middle, so the
        // two match without passing the smaller box on.
        Letters(height * 0.56f, White, Ink);
    }
    void Place() const;
    void Condition() const;
    void Coin() const;

    // --- what stands on it

    std::string Text() const {
        // Just the drawn letters go through the table. Checks for an empty text and lookups of a
        // colour use _look.Text itself, so a key counts as text there.
        return _look.IsTextKey ? Engine::Get<TextTable>().Find(_look.Text) : _look.Text;
    }
    void Letters(float size, Color ink, Color outline) const {
        // Leaves 6 free on each side so that the letters and their outline keep off the edge. Text
        // that is wider than this room is made smaller by DrawLetters.
        Rect room{_area.x + 6, _area.y, _area.width - 12, _area.height};
        DrawLetters(_brush, room, Text(),
                    {.FontSize = int(size),
                     .Ink = ink,
                     .Outline = outline,
                     .OutlineWidth = std::max(3.0f, size * 0.07f)});
    }
    void Glyph(float size, Color ink, Color outline, float outlineWidth = 3) const;
    // Light grey instead of white when the widget is off or disabled, to match the grey ground
    // that Colors gives then.
    void OnGround(float size) const { Glyph(size, _tint == LookTint::Grey ? Hex(0xD3DAE6) : White, Ink); }

    const Brush& _brush;
    Rect _area;
    const SpriteLook& _look;
    // The shorter side of the area. Sizes of glyphs and round shapes are parts of it, so that they
    // fit however the area is stretched.
    float _small;
    glm::vec2 _middle;
    // The tint after the rule for off and disabled; compare _look.Tint, which is what the look
    // asked for.
    LookTint _tint;
    // Empty unless the look has an own colour. Kept as a member because Colors hands out a
    // reference to it.
    std::optional<TintColors> _own;  // of a colour that the rule names
};

// --- grounds

void Artist::Toggle() const {
    // At most 54 high and twice as wide as high, centred in the area. At full size that is 108 by
    // 54 with a knob of about 42, which leaves an inset of about 6 above, below and at its end.
    float height = std::min(_area.height, 54.0f), width = std::min(_area.width, height * 2),
          knob = height * 0.78f;
    Rect area{_middle.x - width / 2, _middle.y - height / 2, width, height};
    const TintColors& mint = ColorsOf(LookTint::Mint);
    // When on, the mint's lower colour is put on top and the upper one below, the reverse of a
    // button, so the groove looks hollow under the knob.
    Box(IsOn() ? Plain(mint.Lower, mint.Upper, mint.Edge, 999) : Plain(Well, Well, Hex(0x4F6FA6), 999), area);
    float inset = (height - knob) / 2;
    // The knob keeps the same inset from whichever end it rests at: the right one when on, the
    // left one when off.
    Rect place{IsOn() ? area.Right() - inset - knob : area.x + inset, area.y + inset, knob, knob};
    Color upper = IsOn() ? White : Hex(0xD9E6F9), lower = IsOn() ? White : Hex(0xA4BBE0);
    Box({.Upper = upper, .Lower = lower, .Radius = 999}, place);
}

// A small triangle points at what it speaks of.
void Artist::Tooltip() const {
    Box(Plain(Hex(0x0F1E40), Hex(0x0F1E40), Hex(0x8FB2E8)));
    // Measures from the lower edge of the area: from is the height of the broad side and to that
    // of the tip, negative below the edge. The tip stands 55 from the left, or in the middle of a
    // tooltip narrower than 110.
    auto triangle = [&](float half, float from, float to, Color color) {
        glm::vec2 tip(_area.x + std::min(55.0f, _area.width / 2), _area.y);
        glm::vec2 corners[] = {tip + glm::vec2(-half, from), tip + glm::vec2(half, from),
                               tip + glm::vec2(0, to)};
        _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, color * _brush.Tint);
    };
    // The outer triangle has the edge's colour and reaches 20 below the area, so callers need room
    // there. The inner one starts at 4, above the edge that is 3 wide, and so wipes out the line
    // between box and pointer. Swapped, the edge would cover the inside.
    triangle(20, 0, -20, Hex(0x8FB2E8));
    triangle(19, 4, -15, Hex(0x0F1E40));
}

void Artist::Stripes(int count) const {
    // Picked by the emoji's code plus 3, modulo 5, so the same emoji gets the same colours each
    // time. With no emoji but a sign, code 0 gives index 3, the fourth pair.
    static constexpr std::pair<Color, Color> scenes[] = {{Hex(0xFFB27C), Hex(0xDD6931)},
                                                         {Hex(0x5B93E5), Hex(0x3064B8)},
                                                         {Hex(0x9A75E0), Hex(0x5C36A3)},
                                                         {Hex(0x4FC3C9), Hex(0x23858F)},
                                                         {Hex(0x5FD3A0), Hex(0x1E8C63)}};
    // Those without a tint have one of their own by what stands on them.
    auto [upper, lower] = scenes[(_look.Emoji.Code + 3) % std::size(scenes)];
    // A tint goes before the pair from the table; a look with nothing standing on it has nothing
    // to choose by and takes sky blue. Upper and lower are copies, so the table itself is not
    // touched.
    if (_look.Tint != LookTint::None || (!_look.Emoji.Code && !_look.Sign)) {
        upper = Lerp(Colors(LookTint::Sky).Upper, White, 0.05f);
        lower = Colors(LookTint::Sky).Lower;
    }
    // Narrow pictures have round corners; from a width of 900 on they are square, as fits a
    // background that runs to the edges.
    Box({.Upper = upper, .Lower = lower, .Radius = _area.width < 900 ? 12.0f : 0, .Bands = count});
}

void Artist::Hall() const { Box({.Upper = Hex(0x4F86D6), .Lower = Hex(0x264D90), .Bands = 6}); }

// The hall, and its floor before it.
void Artist::Gym() const {
    // The hall fills the whole area first, then the floor covers its lowest quarter. In an area
    // 400 high the floor is 100 high and the white line runs from 94 to 100, just inside its upper
    // edge.
    Hall();
    Rect floor{_area.x, _area.y, _area.width, _area.height * 0.25f};
    Box({.Upper = Hex(0xD9975F), .Lower = Hex(0xC27A45)}, floor);
    Box({.Upper = White, .Lower = White}, {_area.x, floor.Top() - 6, _area.width, 6});
}

void Artist::Speech() const {
    constexpr Color Edge = Hex(0x2E78D7);
    // The pointer is built as in Tooltip, but from the middle of the box. The white triangle
    // begins at 5, a little above the edge of 4.5, so that it opens the edge towards the pointer.
    Box(Plain(White, White, Edge, 21, 4.5f));
    auto triangle = [&](float half, float from, float to, Color color) {
        glm::vec2 corners[] = {{_middle.x - half, _area.y + from},
                               {_middle.x + half, _area.y + from},
                               {_middle.x, _area.y + to}};
        _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, color * _brush.Tint);
    };
    triangle(22, 0, -26, Edge);
    triangle(21, 5, -19, White);
}

// The court from behind one of its ends: heights are parts of the area.
void Artist::Floor(float upper, float lower) const {
    constexpr float Far = 0.3f, Near = 0.48f;       // half the width, as parts of the area's
    // Maps a place on the court to the area. The half width grows evenly from 0.3 to 0.48 towards
    // the viewer: at along 0.5 the right side lies 0.39 of the width from the middle.
    auto corner = [&](float across, float along) {  // across -1 to 1, along 0 (far) to 1 (near)
        float y = upper + (lower - upper) * along;
        return glm::vec2(_middle.x + across * (Far + (Near - Far) * along) * _area.width,
                         _area.y + y * _area.height);
    };
    auto patch = [&](float left, float right, float from, float to, Color color) {
        glm::vec2 corners[] = {corner(left, from), corner(right, from), corner(right, to), corner(left, to)};
        _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, color * _brush.Tint);
    };
    constexpr float Line = 0.012f;
    // Works from large to small: a white court first, then the wood laid slightly inside it, so
    // that what stays white is the border line. Any other order would cover the lines.
    patch(-1, 1, 0, 1, White);
    patch(-1 + Line, 1 - Line, 0.02f, 0.98f, Hex(0xD9975F));
    patch(-1 + Line, 1 - Line, 0.33f, 0.64f, Hex(0xC27A45));
    // Each line is 0.02 deep, so those at 0.32 and 0.63 lie over the ends of the darker middle
    // part at 0.33 and 0.64 and hide the joints.
    for (float along : {0.32f, 0.47f, 0.63f}) patch(-1, 1, along, along + 0.02f, White);
}

void Artist::Court() const {
    Hall();
    // The court takes the area from 0.04 up to half its height, with the hall seen above it. The
    // Floor style uses 1 and 0 instead and fills the area.
    Floor(0.5f, 0.04f);
}

// Rows of heads and shoulders, the upper ones half a place further.
void Artist::Crowd() const {
    static constexpr Color colors[] = {Hex(0x6B93D8), Hex(0x5C82C9), Hex(0x4E74BB), Hex(0x3C62AA),
                                       Hex(0x44689E)};
    // Row is the distance between rows and Step that between neighbours. A figure reaches 46 up
    // from its foot, just over a row, so that rows close up without gaps.
    constexpr float Row = 45, Step = 39, Head = 27, Body = 33;
    Box({.Upper = Hex(0x21376F), .Lower = Hex(0x1D2F60), .Bands = 4});
    // Heads and shoulders stick out at the sides, and the lowest row at the bottom, so everything
    // after the background is cut to the area.
    Painter::Cut cut(_brush.To, _brush.On, _area);
    // A fixed start makes each drawing of the same area show the same crowd, so it does not
    // flicker between frames. Changing the number or order of the calls to next reshuffles
    // everyone.
    uint32_t chance = 7;
    // A linear congruential generator that relies on the wrapping of unsigned numbers. The shift
    // keeps the top eight bits, 0 to 255, since the lowest bits of such a sequence repeat soon.
    auto next = [&chance] { return (chance = chance * 1664525 + 1013904223) >> 24; };
    auto shape = [&](Rect place, float radius, int isOpenBelow) {
        Color color = colors[next() % std::size(colors)];
        Box({.Upper = color, .Lower = color, .Radius = radius, .IsOpenBelow = isOpenBelow}, place);
    };
    int row = 0;
    // Goes from the top down, so that each row covers the feet of the one behind it. It goes on
    // until a row would lie wholly below the area.
    for (float y = _area.Top() - Row; y > _area.y - Row; y -= Row, row++) {
        for (float x = _area.x - Step * 0.5f * float(row % 2); x < _area.Right(); x += Step) {
            // Shifts each figure by -4 to 4 from its place, which breaks up the even grid.
            float middle = x + Step / 2 + float(next() % 9) - 4;
            // The body goes first: it is 21 high and the head starts at 19, so the head overlaps
            // it by 2 and leaves no gap.
            shape({middle - Body / 2, y, Body, 21}, 12, 1);
            shape({middle - Head / 2, y + 19, Head, Head}, 999, 0);
        }
    }
}

// From a place above the middle, where the best of a screen stands. With a tint they bring their own ground.
void Artist::Rays() const {
    constexpr int Count = 24;
    bool hasGround = _look.Tint != LookTint::None;
    if (hasGround) Box({.Upper = Hex(0x5C95E8), .Lower = Hex(0x2A59A4), .Bands = 6});
    Color color = White * _brush.Tint;
    // White with little alpha, so that the ground shows through; fainter on the rays' own blue
    // than on a foreign ground.
    color.a *= hasGround ? 0.1f : 0.18f;
    Painter::Cut cut(_brush.To, _brush.On, _area);
    // Width plus height is longer than the way from the source to the farthest corner, so the ends
    // of the rays lie outside the area and are cut off.
    float reach = _area.width + _area.height;
    // With their own ground the rays come from 0.64 of the height, without it from the exact
    // middle.
    glm::vec2 source(_middle.x, _area.y + _area.height * (hasGround ? 0.64f : 0.5f));
    for (int i = 0; i < Count; i++) {
        // A ray begins every 15 degrees and is 7.5 wide, so rays and gaps are equal. With the sine
        // for x and the cosine for y, angle 0 points straight up.
        float from = float(i) * 6.2831853f / Count, to = from + 3.1415927f / Count;
        glm::vec2 corners[] = {source, source + glm::vec2(std::sin(from), std::cos(from)) * reach,
                               source + glm::vec2(std::sin(to), std::cos(to)) * reach};
        _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, color);
    }
}

// --- small things

void Artist::Shield(Color color) const {
    auto shape = [&](float size, float side) {  // side: -1 the left half, 1 the right one
        auto at = [&](float x, float y) { return _middle + glm::vec2(x * side, y) * size; };
        return std::array{at(0, 0.5f), at(0.47f, 0.36f), at(0.47f, -0.07f), at(0, -0.5f)};
    };
    auto half = [&](float size, float side, Color fill) {
        _brush.To.Polygon(_brush.DrawOrder, _brush.On, shape(size, side), Faded(fill));
    };
    std::array<glm::vec2, 4> right = shape(_small, 1), left = shape(_small, -1);
    // Runs down the right side and back up the left. left[0] and left[3] are left out because they
    // lie on the axis and equal right[0] and right[3].
    glm::vec2 whole[] = {right[0], right[1], right[2], right[3], left[2], left[1]};
    _brush.To.Polygon(_brush.DrawOrder, _brush.On, whole, Faded(White));
    // At 0.84 of the size the halves leave the white shape visible as a border. The right half is
    // a little darker, which gives the shield a fold down the middle. Faded is used because an
    // Emblem may pass the brush's tint as the colour, which would otherwise be applied twice.
    half(_small * 0.84f, -1, color);
    half(_small * 0.84f, 1, Lerp(color, Night, 0.15f));
}

void Artist::Star(float size, Color color, Color outline) const {
    auto draw = [&](float outer, Color fill) {
        glm::vec2 corners[10];
        for (int i = 0; i < 10; i++) {
            // Ten corners, 36 degrees apart, take turns between a tip and a notch at 0.42 of the
            // reach. A five-pointed star reaches 1 up but just 0.81 down; the shift of 0.05 evens
            // this out to 0.95 and 0.86.
            float angle = float(i) * 0.62831853f, reach = i % 2 ? outer * 0.42f : outer;
            corners[i] = _middle + glm::vec2(std::sin(angle), std::cos(angle) - 0.05f) * reach;
        }
        _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, fill * _brush.Tint);
    };
    // The outline is simply a larger star beneath. For size 100 it reaches 54 and the star 42;
    // with no outline the star itself grows to 50.
    if (outline.a > 0) draw(size * 0.54f, outline);
    draw(size * (outline.a > 0 ? 0.42f : 0.5f), color);
}

// Turned clockwise from below.
void Artist::Arrow(float turn, float size) const {
    // Points down when turn is 0. A quarter turn, in radians, brings the tip to the right and a
    // half turn brings it up.
    constexpr glm::vec2 shape[] = {{0, -0.5f},     {0.42f, -0.05f}, {0.2f, -0.05f},  {0.2f, 0.45f},
                                   {-0.2f, 0.45f}, {-0.2f, -0.05f}, {-0.42f, -0.05f}};
    glm::vec2 corners[std::size(shape)];
    float sine = std::sin(turn), cosine = std::cos(turn);
    for (size_t i = 0; i < std::size(shape); i++) {
        glm::vec2 at = shape[i] * size;
        corners[i] = _middle + glm::vec2(at.x * cosine - at.y * sine, at.x * sine + at.y * cosine);
    }
    _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, Faded(White));
}

void Artist::Ellipse(Rect area, float width, Color color) const {
    constexpr int Steps = 40;
    // One outline for a ring: the outer curve forwards in the first 41 corners, then the inner one
    // backwards in the other 41. Both ends lie at angle 0, where the polygon closes on itself.
    glm::vec2 corners[2 * Steps + 2], half(area.width / 2, area.height / 2),
        middle(area.x + half.x, area.y + half.y);
    for (int i = 0; i <= Steps; i++) {
        float angle = float(i) * 6.2831853f / Steps;
        glm::vec2 way(std::cos(angle), std::sin(angle));
        corners[i] = middle + way * half;
        corners[2 * Steps + 1 - i] = middle + way * (half - width);
    }
    _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, color * _brush.Tint);
}

void Artist::Tier() const {
    Color color = ColorOfText();
    // The edge is 6 rather than the usual 3. The star has no outline and so spans half of its
    // size: its tips reach about a quarter of the box's side.
    Box(Plain(color, color, White, 12, 6), Middle(_small));
    Star(_small * 0.5f, White, {0, 0, 0, 0});
}

void Artist::Place() const {
    Color color = ColorOfText();
    Box({.Upper = color, .Lower = color, .Radius = 9});
    Letters(_area.height * 0.8f, White, {0, 0, 0, 0});
}

// From 0, bad and pointing down, to 4.
void Artist::Condition() const {
    static constexpr Color colors[] = {Hex(0x8390A8), Hex(0x5FA8FF), Hex(0x2FC48D), Hex(0xFFB02E),
                                       Hex(0xFF607C)};
    // The last character of the text counts: "3" gives step 3. An empty text gives the middle
    // step, 2, and clamping keeps other characters within the five colours.
    int step = _look.Text.empty() ? 2 : std::clamp(_look.Text.back() - '0', 0, 4);
    Disc(Plain(colors[step], colors[step], White, 999), _small);
    // Each step turns the arrow by 45 degrees: 0 points down, 2 to the right, 3 up to the right
    // and 4 up.
    Arrow(float(step) * 0.78539816f, _small * 0.55f);
}

void Artist::Coin() const {
    Disc(Plain(Hex(0xFFE69B), Hex(0xF5A83A), Hex(0xFFC34B), 999, 5), _small);
    _brush.To.Sign(_brush.DrawOrder, _brush.On, _middle, _small * 0.6f,
                   {.Code = 0xF431, .Tint = Faded(Hex(0xA05A09))});
}

void Artist::Glyph(float size, Color ink, Color outline, float outlineWidth) const {
    // One glyph at most: a sign goes before an emoji, and an emoji before text. A look with none
    // of them draws nothing here.
    if (_look.Sign) {
        _brush.To.Sign(_brush.DrawOrder, _brush.On, _middle, size,
                       {_look.Sign, ink * _brush.Tint, Faded(outline), outlineWidth});
    } else if (_look.Emoji.Code) {
        // A copy, since the look is const. Grey comes from _tint, so emojis on off and disabled
        // widgets lose their colour as well.
        Emoji emoji = _look.Emoji;
        emoji.IsGrey = _tint == LookTint::Grey;
        _brush.To.Picture(_brush.DrawOrder, _brush.On, _middle, size, emoji, _brush.Tint);
    } else if (!_look.Text.empty()) {
        Letters(size, ink, outline);
    }
}

void Artist::Draw() {
    // Each recipe lays its ground before the glyph, and each case must return, or it would run on
    // into the next. There is no default: a style without a case draws nothing.
    switch (_look.Style) {
        case LookStyle::Button: Button(_area, _look.IsBig ? 27 : 18); return OnGround(_small * 0.55f);
        case LookStyle::Square: Button(Middle(_small), 18); return OnGround(_small * 0.55f);
        case LookStyle::Tool:
            if (_small < 54) {  // too small for a lip
                Box(Plain(ToolLook.Lower, ToolLook.Lower, ToolLook.Edge, 999));
            } else {
                Raised(ToolLook);
            }
            return Glyph(_small * 0.54f, White, None, 0);
        case LookStyle::Close: {
            Raised(CloseLook);
            // A sign in the look replaces the default cross. It is drawn straight through the
            // painter, so the tint has to be multiplied in here.
            SignPaint cross{.Code = _look.Sign ? _look.Sign : 0xF156, .Tint = White * _brush.Tint};
            return _brush.To.Sign(_brush.DrawOrder, _brush.On, _middle, _small * 0.6f, cross);
        }
        case LookStyle::Tab: {
            BoxLook off = Plain(Hex(0x2A4A84), Hex(0x223F73), Hex(0x4268A6));
            // Chosen keeps this setting, so a tab is open below in both states. Its glyph stops
            // growing at 30.
            off.IsOpenBelow = 1;
            Chosen(off, 18);
            return Glyph(std::min(_small * 0.5f, 30.0f), White, Ink);
        }
        case LookStyle::Pill:
            Chosen(Plain(Hex(0x213E73), Hex(0x213E73), Hex(0x3F66A6)), 999);
            return OnGround(_small * 0.55f);
        case LookStyle::Row:
            Box(IsOn() ? ChosenRow : IsOff() ? OffRow : RowLook);
            return OnGround(_small * 0.5f);
        case LookStyle::Card: {
            BoxLook card = IsOn() ? ChosenRow : IsOff() ? OffRow : RowLook;
            if (!IsOn() && !IsOff()) card.Edge = Hex(0x8FB3E8);
            Box(card);
            // The chosen card is bright yellow, so its letters turn dark and lose their outline;
            // ToneOf calls the same state Light.
            return Letters(std::min(_small * 0.5f, 36.0f), IsOn() ? Dark : Soft, IsOn() ? None : Ink);
        }
        case LookStyle::Panel: return Box(PanelLook(Hex(0x24447F), Hex(0x1B3467), Hex(0x4A76BC), 24, 3));
        case LookStyle::Popup: return Box(PanelLook(Hex(0x24447F), Hex(0x1B3467), Hex(0x7FA6E4), 30, 4.5f));
        // The radius 25.5 is the popup's 30 less its edge of 4.5, so the two curves run side by
        // side. Change them together.
        case LookStyle::PopupHead: {
            // It lies inside the popup's edge, with a line below.
            BoxLook head{.Upper = Hex(0x3A72C8), .Lower = Hex(0x2B5CAB), .Radius = 25.5f, .IsOpenBelow = 1};
            Box(head);
            Rect line{_area.x, _area.y, _area.width, 4.5f};
            return _brush.To.Box(_brush.DrawOrder, _brush.On, line, Hex(0x7FA6E4) * _brush.Tint);
        }
        case LookStyle::Header: {
            Box({.Upper = Night.WithAlpha(0.88f), .Lower = Night.WithAlpha(0.62f)});
            // Lies just below the area, not in it, and so covers 3 units of whatever comes next.
            // The line of a Menu does the same above its top.
            Rect line{_area.x, _area.y - 3, _area.width, 3};
            return _brush.To.Box(_brush.DrawOrder, _brush.On, line, Hex(0x6E9FE8, 0.6f) * _brush.Tint);
        }
        case LookStyle::Menu: {
            Box({.Upper = Hex(0x1C3568), .Lower = Hex(0x0E1E41)});
            Rect line{_area.x, _area.Top(), _area.width, 3};
            return _brush.To.Box(_brush.DrawOrder, _brush.On, line, Hex(0x5E8ED8) * _brush.Tint);
        }
        case LookStyle::Glass:
            Box(Plain(Hex(0x0F1E40, 0.78f), Hex(0x0F1E40, 0.78f), Hex(0x78A0E1, 0.38f)));
            return OnGround(_small * 0.5f);
        case LookStyle::Well: return Box(WellLook);
        case LookStyle::Paper: Paper(); return Glyph(_small * 0.5f, Dark, None, 0);
        case LookStyle::Tag:
            if (_look.Tint == LookTint::None) return Box({.Upper = Night, .Lower = Night, .Radius = 12});
            if (_look.Tint == LookTint::Grey)
                return Box({.Upper = Hex(0x4F5870), .Lower = Hex(0x4F5870), .Radius = 12});
            // Coral is a mere fallback and does not show for other tints: _tint is set whenever
            // this line is reached.
            return Tinted(LookTint::Coral, Colors(LookTint::Coral).Edge, 12);
        case LookStyle::Toggle: return Toggle();
        case LookStyle::Toast:
            return Box(Plain(Night.WithAlpha(0.94f), Night.WithAlpha(0.94f), Hex(0x7FA6E4), 999));
        case LookStyle::Tooltip: return Tooltip();
        case LookStyle::Currency: return Box(Plain(Night, Night, Hex(0x3F609D), 999));
        case LookStyle::Line: return Box({.Upper = Hex(0x8FCFFF), .Lower = Hex(0x8FCFFF)});
        case LookStyle::Scroll: return Box({.Upper = Hex(0x8FB2E8), .Lower = Hex(0x8FB2E8), .Radius = 999});
        case LookStyle::Field: return Box(TileLook);
        // The area is passed as the filled part too, so this style shows a full bar; partly filled
        // ones call DrawBar themselves.
        case LookStyle::Bar: return DrawBar(_brush, _area, _area, TintOr(LookTint::Mint));
        case LookStyle::Bands: return Stripes(3);
        case LookStyle::Hall: return Hall();
        case LookStyle::Gym: return Gym();
        case LookStyle::Dim: return Box({.Upper = Night.WithAlpha(0.68f), .Lower = Night.WithAlpha(0.68f)});
        case LookStyle::Speech: return Speech();
        case LookStyle::Pager:
            Box(Plain(Well, Well, Hex(0x8FB2E8)));
            return Glyph(_small * 0.7f, White, None, 0);
        case LookStyle::Court: return Court();
        case LookStyle::Floor: return Floor(1, 0);
        case LookStyle::Crowd: return Crowd();
        case LookStyle::Rays: return Rays();
        case LookStyle::Scene: Stripes(3); return Glyph(_small * 0.6f, White, Ink);
        case LookStyle::Picture: Stripes(6); return OnGround(_small * 0.6f);
        case LookStyle::Disc:
            Disc(LookTint::Sky, _small);
            // Text gets a smaller size than a sign or an emoji, as it tends to be wider than high.
            return OnGround(_small * (_look.Text.empty() ? 0.6f : 0.42f));
        case LookStyle::Badge: {
            const TintColors& colors = Colors(LookTint::Coral);
            // Without text the ground fills the whole area behind a sign or an emoji; with text
            // Badge makes its own, lower box.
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
            Box(Plain(Mark, Mark, White, 999));
            return Letters(_area.height * 0.6f, White, {0, 0, 0, 0});
        case LookStyle::Check: {
            const TintColors& mint = ColorsOf(LookTint::Mint);
            Box(IsOn() ? Plain(mint.Upper, mint.Lower, mint.Edge, 15) : Plain(Well, Well, Hex(0x4F7CC6), 15),
                Middle(_small));
            SignPaint tick{.Code = 0xF12C, .Tint = White * _brush.Tint};
            if (IsOn()) _brush.To.Sign(_brush.DrawOrder, _brush.On, _middle, _small * 0.8f, tick);
            return;
        }
        case LookStyle::Stripe:
            return Box(
                {.Upper = Colors(LookTint::Sun).Upper, .Lower = Colors(LookTint::Sun).Lower, .Radius = 3});
        case LookStyle::Bubble: {
            BoxLook bubble = Plain(Hex(0xFFE080), Hex(0xFFB02E), Hex(0xFFF0C4));
            if (IsOff()) bubble = Plain(Hex(0x8390B2, 0.85f), Hex(0x69768F, 0.85f), Hex(0x9BA6BA));
            return Box(bubble);
        }
        case LookStyle::Face:
            Disc(Plain(White, White, Hex(0x2E78D7), 999), _small);
            return Glyph(_small * 0.68f, White, None, 0);
        case LookStyle::Icon: {
            // A tint gives the sign itself its colour here, as there is no ground to carry it. Off
            // replaces the ink afterwards and so wins over the tint.
            Color ink = _look.Tint == LookTint::None ? White : Lerp(ColorsOf(_look.Tint).Upper, White, 0.1f);
            if (IsOff()) ink = Hex(0x8296C0);
            return Glyph(_small * 0.95f, ink, Ink);
        }
        case LookStyle::Good: return Glyph(_small * 0.85f, White, None, 0);
        case LookStyle::Star:
            if (IsOff()) return Star(_small, Hex(0x5C7099), Hex(0x22325A));
            return Star(_small, Hex(0xFFD23E), Hex(0x77490A));
        case LookStyle::Dot: {
            Color color = IsOn() ? White : Soft.WithAlpha(0.5f);
            // A tint goes before both the on and the off colour.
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
            // Letters in an area higher than 72 get the full dark outline, smaller ones a softer,
            // half transparent blue.
            bool isLarge = _area.height > 72;
            return Letters(_area.height * 0.8f, ink, isLarge ? Ink : Hex(0x17508F, 0.6f));
        }
        case LookStyle::Ball: return Disc(IsOn() ? LookTint::Sun : LookTint::Mint, _small);
        case LookStyle::Ring:
            return _brush.To.Ring(_brush.DrawOrder, _brush.On, _middle, _small / 2,
                                  std::max(4.0f, _small * 0.06f), Colors(LookTint::Sun).Upper * _brush.Tint);
        case LookStyle::Cell: {
            glm::vec2 corners[] = {{_middle.x, _area.Top()},
                                   {_area.Right(), _middle.y},
                                   {_middle.x, _area.y},
                                   {_area.x, _middle.y}};
            _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners, White * _brush.Tint);
            // Pulls the corners towards the middle in place, so the full white rhombus has to be
            // drawn before this. What it leaves uncovered is the white border.
            for (glm::vec2& corner : corners) corner = _middle + (corner - _middle) * 0.92f;
            return _brush.To.Polygon(_brush.DrawOrder, _brush.On, corners,
                                     Lerp(Colors(LookTint::Mint).Lower, White, 0.15f) * _brush.Tint);
        }
        case LookStyle::Tier: return Tier();
        case LookStyle::Frame:
            // Nothing but an edge that grows with the frame: with a shorter side of 200 the radius
            // is 22 and the edge 7.2, and small frames stop at 18 and 6.
            return Box(Plain(None, None, ColorOfText(), std::max(18.0f, _small * 0.11f),
                             std::max(6.0f, _small * 0.036f)));
        case LookStyle::Kind: return Badge(ColorOfText(), ColorOfText());
        case LookStyle::Place: return Place();
        case LookStyle::Condition: return Condition();
        case LookStyle::Emblem:
        case LookStyle::Crest: {
            // Without a word its colour is what the code gives it.
            bool hasColor = _look.Own || !_look.Text.empty();
            // With neither a colour nor a text, an emoji gets gold, and a sign the colour of the
            // brush. That colour is made opaque because Shield puts the brush's alpha on again.
            Shield(hasColor ? ColorOfText() : _look.Emoji.Code ? Hex(0xFFC34B) : _brush.Tint.WithAlpha(1));
            return hasColor ? Letters(_small * (_look.Text.size() > 1 ? 0.32f : 0.4f), White, Ink)
                            : Glyph(_small * 0.5f, White, Ink);
        }
        case LookStyle::KindCoin: return Coin();
        case LookStyle::Stand: {
            // A flat ellipse, 0.4 as high as it is wide, around the middle. In an area of 200 by
            // 60 it would be 80 high, so the next line squeezes it to 60.
            Rect flat{_area.x, _middle.y - _area.width * 0.2f, _area.width, _area.width * 0.4f};
            if (flat.height > _area.height) flat.y = _area.y, flat.height = _area.height;
            return Ellipse(flat, 6, ColorOfText());
        }
    }
}

}  // namespace

void DrawLook(const Brush& brush, Rect area, const SpriteLook& look) {
    // Areas that have collapsed are left out here, so the recipes can count on a positive width
    // and height.
    if (area.width > 0 && area.height > 0) Artist(brush, area, look).Draw();
}

// Says what kind of ground a look gives to text on it. It has to follow Draw: a style whose ground
// changes from dark to light there needs the same change here. It knows the look but not the
// brush, so being disabled has no influence.
GroundTone ToneOf(const SpriteLook& look) {
    bool isOn = look.State == LookState::On, isTinted = look.Tint != LookTint::None;
    switch (look.Style) {
        case LookStyle::Row:
        case LookStyle::Card: return isOn ? GroundTone::Light : GroundTone::Dark;
        case LookStyle::Paper:
        case LookStyle::Tile:
        case LookStyle::Speech:
        case LookStyle::Field: return GroundTone::Light;
        case LookStyle::Tab:
        case LookStyle::Pill: return isOn || isTinted ? GroundTone::Lively : GroundTone::Dark;
        case LookStyle::Tag: return isTinted ? GroundTone::Lively : GroundTone::Dark;
        case LookStyle::Button:
        case LookStyle::Square:
        case LookStyle::Badge:
        case LookStyle::Sign:
        case LookStyle::Scene:
        case LookStyle::Bands:
        case LookStyle::Bubble:
        case LookStyle::Gym:
        case LookStyle::Hall: return GroundTone::Lively;
        case LookStyle::Panel:
        case LookStyle::Well:
        case LookStyle::Popup:
        case LookStyle::PopupHead:
        case LookStyle::Header:
        case LookStyle::Menu:
        case LookStyle::Glass:
        case LookStyle::Currency:
        case LookStyle::Toast:
        case LookStyle::Pager:
        case LookStyle::Dim:
        case LookStyle::Tooltip: return GroundTone::Dark;
        // Styles listed nowhere above count as no ground, and InkOn leaves the ink as it is on
        // them.
        default: return GroundTone::None;
    }
}

// Swaps inks of the palette that would be hard to read on the ground. It compares exact colours,
// so an ink that is none of the listed ones comes back unchanged.
Color InkOn(GroundTone tone, Color ink) {
    static constexpr std::pair<Color, Color> onLight[] = {{White, Dark},          {Soft, Hex(0x47618F)},
                                                          {Faint, Hex(0x6A80AC)}, {Highlight, Hex(0xA85B00)},
                                                          {Gain, Hex(0x0D7A50)},  {Lack, Hex(0xC0303F)}};
    if (tone == GroundTone::Light) {
        for (auto [usual, dark] : onLight) {
            if (ink == usual) return dark;
        }
    }
    // On lively grounds the two muted inks turn white, on dark ones the dark ink does. For
    // GroundTone::None neither holds.
    bool isLost = tone == GroundTone::Lively && (ink == Soft || ink == Faint);
    return isLost || (tone == GroundTone::Dark && ink == Dark) ? White : ink;
}

GroundTone Brush::ToneAt(glm::vec2 place) const {
    // The grounds are kept in pixels, so the place is converted first; comparing in the plane's
    // units would miss as soon as it is scaled or moved.
    glm::vec2 pixel = On.ToPixel(place);
    // Searches from the last ground to the first, so where several overlap the one added last
    // decides. The test comes before the decrement, which keeps the unsigned index from wrapping,
    // also when the list is empty.
    for (size_t i = Grounds.size(); i-- > 0;) {
        if (Grounds[i].Place.Contains(pixel.x, pixel.y)) return Grounds[i].Tone;
    }
    return GroundTone::None;
}

// Width and height are pixels, while the look is drawn in units: 200 pixels at 2 per unit make an
// area 100 wide. The name serves both to find the look and to label the texture.
std::shared_ptr<Texture> PictureOf(const std::string& name, int width, int height, float pixelsPerUnit) {
    auto picture = std::make_shared<Texture>(width, height, Color{0, 0, 0, 0});
    picture->SetName(name);
    Painter painter(picture);
    painter.Begin({.Area = {0, 0, float(width), float(height)}});
    // Starts at the lower left pixel and turns the second axis round, since pixel rows count
    // downwards and the looks are drawn with y upwards.
    Plane plane{{0, height}, {pixelsPerUnit, 0}, {0, -pixelsPerUnit}};
    Rect area{0, 0, float(width) / pixelsPerUnit, float(height) / pixelsPerUnit};
    DrawLook({painter, {}, plane, {}}, area, Engine::Get<Looks>().Of(name));
    painter.End();
    return picture;
}

void DrawLook(const Brush& brush, Rect area, const char* name) {
    DrawLook(brush, area, Engine::Get<Looks>().Of(name));
}

// The filled part is a rectangle in the same units as the area and may touch its edges, as it is
// trimmed to the inside. Of a part 10 wide at the left end, 7 remain.
void DrawBar(const Brush& brush, Rect area, Rect filled, LookTint tint) {
    BoxLook ground{.Upper = Night, .Lower = Night, .Radius = 999};
    brush.To.RoundBox(brush.DrawOrder, brush.On, area, ground, brush.Tint);
    constexpr float Edge = 3;
    Rect inside{area.x + Edge, area.y + Edge, area.width - 2 * Edge, area.height - 2 * Edge};
    filled = Intersect(filled, inside);
    // Less than one unit is not worth drawing; the empty ground is already there by then.
    if (filled.width < 1 || filled.height < 1) return;
    const TintColors& colors = ColorsOf(tint);
    BoxLook look{.Upper = Lerp(colors.Upper, White, 0.3f),
                 .Lower = Lerp(colors.Lower, colors.Upper, 0.2f),
                 .Radius = 999};
    // The end is straight, so that a small part of it is one, too.
    Painter::Cut cut(brush.To, brush.On, filled);
    // Draws the whole inner bar and lets the cut show a part of it. So the round end at the start
    // and the gradient stay the same at every filling.
    brush.To.RoundBox(brush.DrawOrder, brush.On, inside, look, brush.Tint);
}

// Value is a part of the whole, 0 to 1, and is used as it comes. The dark disc is drawn in both
// forms; then either a ring runs round it or the filling rises in it.
void DrawGauge(const Brush& brush, Rect area, float value, bool isRing, LookTint tint) {
    float size = std::min(area.width, area.height), edge = std::max(2.0f, size * 0.03f);
    glm::vec2 middle(area.x + area.width / 2, area.y + area.height / 2);
    Rect disc{middle.x - size / 2, middle.y - size / 2, size, size};
    BoxLook ground = Plain(Well, Well, isRing ? White : Hex(0x8FB2E8), 999, edge);
    brush.To.RoundBox(brush.DrawOrder, brush.On, disc, ground, brush.Tint);
    const TintColors& colors = ColorsOf(tint);
    if (isRing) {
        brush.To.Ring(brush.DrawOrder, brush.On, middle, size / 2 - edge, size * 0.11f,
                      colors.Upper * brush.Tint, value);
        return;
    }
    // It stands like water, with a bright line on top.
    Rect inside{disc.x + edge, disc.y + edge, size - 2 * edge, size - 2 * edge};
    // For size 100 the edge is 3 and the inside 94 high, so a value of 0.5 fills 47. The line is
    // never thicker than the level itself, or it would start below the inside.
    float level = inside.height * value, line = std::min(level, edge);
    // Draws the full inner disc cut to a strip, so the sides of the strip follow the circle, and
    // the gradient belongs to the disc rather than to the strip.
    auto fill = [&](Rect part, Color upper, Color lower) {
        Painter::Cut cut(brush.To, brush.On, part);
        BoxLook look{.Upper = upper, .Lower = lower, .Radius = 999};
        brush.To.RoundBox(brush.DrawOrder, brush.On, inside, look, brush.Tint);
    };
    if (level < 1) return;
    fill({inside.x, inside.y, inside.width, level}, Lerp(colors.Upper, White, 0.25f), colors.Lower);
    // Comes after the filling because it covers its topmost part: from 44 to 47 in the example
    // above.
    fill({inside.x, inside.y + level - line, inside.width, line}, White, White);
}

void DrawLetters(const Brush& brush, Rect area, std::string_view text, const Lettering& lettering) {
    // Too little room or too small a size draws nothing at all, so callers need not check for
    // empty texts.
    if (text.empty() || area.width < 4 || area.height < 4 || lettering.FontSize < 4) return;
    // Markup is off, so signs that would be commands elsewhere appear as plain characters. The
    // layout may grow freely, which gives the natural width to compare with the area.
    TextStyle style{.FontSize = lettering.FontSize,
                    .IsBold = lettering.IsBold,
                    .UseMarkup = false,
                    .Overflow = TextOverflow::ResizeFreely};
    TextLayout layout = LayOutText(text, style);
    if (layout.Width > area.width) {
        // Shrinks in proportion to the width: size 40 with a text 200 wide in an area of 150
        // becomes 30. The size is rounded down and stops at 4, so a very long text can still stick
        // out. A new layout is needed for the new size.
        style.FontSize = std::max(4, int(float(style.FontSize) * area.width / layout.Width));
        layout = LayOutText(text, style);
    }
    // An alignment of -1, 0 or 1 puts the anchor at the left edge, the middle or the right edge.
    // The height is that of the text's top: 20 of text in an area of 60 starts at 40 and leaves 20
    // above and below.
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

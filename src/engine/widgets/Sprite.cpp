/*
 * Shows a named picture in the widget's area, whole, mirrored or only in part. The name set here,
 * or failing that the name of the object, picks a look from Looks. GetLook keeps a pointer to that
 * look, and Draw, IsRaised and Tone go through it, so whatever changes the name has to clear the
 * pointer. Filling and flipping are settled anew at each Draw, which is why their setters just
 * store values.
 */
#include "engine/widgets/Sprite.h"

#include <algorithm>

#include "engine/look/GroundTone.h"
#include "engine/look/LookArtist.h"
#include "engine/widgets/Atlases.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/SpriteCatalogue.h"

COMPONENT(engine::Sprite)

namespace engine {

void Sprite::SetAtlas(std::string atlas) {
    if (atlas == _atlas) return;
    _atlas = std::move(atlas);
    _shared = &Engine::Get<Atlases>().MaterialOf(_atlas);
    DrawCallChanged();
}

void Sprite::OnWake() {
    Atlases& atlases = Engine::Get<Atlases>();
    if (!_atlas.empty()) _shared = &atlases.MaterialOf(_atlas);
    if (atlases.SpriteWoke) atlases.SpriteWoke(*this);
}

void Sprite::SetName(std::string name) {
    // Without the test of _isNamed, SetName("") on a sprite that nobody named would return here,
    // and it would go on showing the look of its object's name instead of nothing.
    if (_isNamed && name == _name) return;
    _name = std::move(name);
    _isNamed = true;
    _look = nullptr;
}

void Sprite::Set(std::string atlas, std::string name) {
    SetAtlas(std::move(atlas));
    SetName(std::move(name));
}

void Sprite::MakePixelPerfect() {
    if (_name.empty()) return;
    glm::vec2 size = Engine::Get<SpriteCatalogue>().SizeOf(_name);
    SetSize(size.x, size.y);
}

void Sprite::SetFillDirection(FillDirection direction, bool isReversed) {
    _fillDirection = direction;
    _isFillReversed = isReversed;
}

void Sprite::SetFlip(bool isAcross, bool isUpright) {
    _isFlippedAcross = isAcross;
    _isFlippedUpright = isUpright;
}

// The lowest bit is set so that the result is never 0, whatever the hash. Sprites of one atlas get
// the same number.
uint64_t Sprite::DrawCall() const { return std::hash<std::string>()(_atlas) | 1; }

const SpriteLook& Sprite::GetLook() const {
    if (_look) return *_look;
    Looks& looks = Engine::Get<Looks>();
    _look = &looks.Of(_isNamed ? _name : GetObject()->Name());
    // Names of objects are no words for players: what nobody named and no rule knows is not seen.
    if (!_isNamed && _look->IsGuess) _look = &looks.Of("kit/word");
    return *_look;
}

bool Sprite::IsRaised() const {
    switch (GetLook().Style) {
        case LookStyle::Button:
        case LookStyle::Square:
        case LookStyle::Tool:
        case LookStyle::Close: return true;
        default: return false;
    }
}

GroundTone Sprite::Tone() const {
    // Agrees with the early return of Draw: a sprite that draws nothing has no tone either.
    bool isShown = (!_isNamed || !_name.empty()) && _fill > 0;
    return isShown ? ToneOf(GetLook()) : GroundTone::None;
}

// The same plane seen in a mirror that stands in the middle of the area.
static Plane Mirrored(Plane plane, Rect area, bool isAcross, bool isUpright) {
    // A point x lands on 2 * area.x + width - x. With x = 10 and width = 20 the left edge 10 goes
    // to 30 and 30 to 10, so the area covers itself. The origin has to move before Right is turned
    // round, as the shift is measured along the old direction.
    if (isAcross) plane.Origin += plane.Right * (2 * area.x + area.width), plane.Right = -plane.Right;
    if (isUpright) plane.Origin += plane.Up * (2 * area.y + area.height), plane.Up = -plane.Up;
    return plane;
}

void Sprite::Draw(const Brush& brush) const {
    float fill = std::clamp(_fill, 0.0f, 1.0f);
    if ((_isNamed && _name.empty()) || fill == 0) return;
    Rect area = Area();
    Brush own = brush;
    if (_isFlippedAcross || _isFlippedUpright)
        own.On = Mirrored(brush.On, area, _isFlippedAcross, _isFlippedUpright);
    if (fill == 1) return DrawLook(own, area, GetLook());

    if (_fillDirection == FillDirection::Clockwise) {
        // The cuts use brush.On and not own.On, so a flip turns the picture but not the side from
        // which it fills.
        Painter::Cut cut(brush.To, brush.On, area, fill, _isFillReversed);
        return DrawLook(own, area, GetLook());
    }
    Rect part = area;
    if (_fillDirection == FillDirection::Horizontal) {
        // Just the cut shrinks, while DrawLook still gets the full area, so the picture is clipped
        // and not squeezed. With a width of 200 and a fill of 0.25 the part is 50 wide, and
        // reversed it begins at 150 from the left.
        part.width *= fill;
        if (_isFillReversed) part.x = area.Right() - part.width;
    } else {
        part.height *= fill;
        if (_isFillReversed) part.y = area.Top() - part.height;
    }
    Painter::Cut cut(brush.To, brush.On, part);
    DrawLook(own, area, GetLook());
}

void Sprite::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const Sprite& from = static_cast<const Sprite&>(original);
    _atlas = from._atlas;
    _name = from._name;
    _isNamed = from._isNamed;
    // An unnamed copy may sit on an object of another name, so it looks up its own look.
    _look = nullptr;
    _fill = from._fill;
    _fillDirection = from._fillDirection;
    _isFillReversed = from._isFillReversed;
    _isFlippedAcross = from._isFlippedAcross;
    _isFlippedUpright = from._isFlippedUpright;
}

}  // namespace engine

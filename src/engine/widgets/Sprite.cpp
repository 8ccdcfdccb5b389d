#include "engine/widgets/Sprite.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Texture.h"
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
    _name = std::move(name);
    _isNamed = true;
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

uint64_t Sprite::DrawCall() const { return std::hash<std::string>()(_atlas) | 1; }

void Sprite::Draw(const Brush& brush) const {
    std::string name = _isNamed ? _name : GetObject()->Name();
    if (name.empty()) return;
    if (_shared && _shared->MainTexture()) name += " (" + _shared->MainTexture()->Name() + ")";
    if (_isFlippedAcross) name += " <>";
    if (_isFlippedUpright) name += " ^v";
    float fill = std::clamp(_fill, 0.0f, 1.0f);
    Rect area = Area();
    if (fill == 1)
        return brush.To.NamedBox(brush.DrawOrder, brush.On, area, name, brush.Tint,
                                 GetObject()->ChildCount() > 0);
    if (fill == 0) return;

    Color color = Color::FromName(name) * brush.Tint;
    if (_fillDirection == FillDirection::Clockwise) {
        float end = fill * 6.2831853f, sign = _isFillReversed ? -1 : 1;
        glm::vec2 middle{area.x + area.width / 2, area.y + area.height / 2};
        std::vector<glm::vec2> corners{middle};
        for (int i = 0; i <= 32; i++) {
            float angle = end * float(i) / 32, x = std::sin(angle) * sign, y = std::cos(angle);
            float reach = 0.5f / std::max(std::abs(x), std::abs(y));  // to the edge of the box
            corners.push_back(middle + glm::vec2(x * area.width, y * area.height) * reach);
        }
        return brush.To.Fan(brush.DrawOrder, brush.On, corners, color);
    }
    Rect part = area;
    if (_fillDirection == FillDirection::Horizontal) {
        part.width *= fill;
        if (_isFillReversed) part.x = area.Right() - part.width;
    } else {
        part.height *= fill;
        if (_isFillReversed) part.y = area.Top() - part.height;
    }
    brush.To.Box(brush.DrawOrder, brush.On, part, color);
}

void Sprite::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const Sprite& from = static_cast<const Sprite&>(original);
    _atlas = from._atlas;
    _name = from._name;
    _isNamed = from._isNamed;
    _fill = from._fill;
    _fillDirection = from._fillDirection;
    _isFillReversed = from._isFillReversed;
    _isFlippedAcross = from._isFlippedAcross;
    _isFlippedUpright = from._isFlippedUpright;
}

}  // namespace engine

#include "engine/widgets/Picture.h"

#include "engine/draw/Texture.h"
#include "engine/widgets/Brush.h"
#include "engine/world/Material.h"

COMPONENT(engine::Picture)

namespace engine {

void Picture::SetTexture(std::shared_ptr<const Texture> texture) {
    _isSet = true;
    if (texture == _texture) return;
    _texture = std::move(texture);
    DrawCallChanged();
}

void Picture::SetMaterial(std::shared_ptr<Material> material) {
    _material = std::move(material);
    _isSet = true;
}

void Picture::MakePixelPerfect() {
    if (_texture) SetSize(float(_texture->Width()), float(_texture->Height()));
}

std::string Picture::Caption() const { return _texture ? _texture->Name() : std::string(); }

void Picture::Draw(const Brush& brush) const {
    if (!_isSet) return brush.To.NamedBox(brush.DrawOrder, brush.On, Area(), GetObject()->Name(), brush.Tint);
    std::shared_ptr<const Texture> texture = _texture;
    Color tint = brush.Tint;
    if (_material) {
        if (!texture) texture = _material->MainTexture();
        if (texture) texture = _material->Apply(texture);
        tint = tint * _material->Tint();
    }
    if (!texture) return;
    if (texture->IsPlaceholder())
        return brush.To.NamedBox(brush.DrawOrder, brush.On, Area(), texture->Name(), tint);
    Rect uv = _uv;
    if (_isFlipped) uv = {uv.Right(), uv.y, -uv.width, uv.height};
    brush.To.Image(brush.DrawOrder, brush.On, Area(), *texture, uv, tint);
    brush.To.Keep(std::move(texture));
}

void Picture::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const Picture& from = static_cast<const Picture&>(original);
    _texture = from._texture;
    _material = from._material;
    _isSet = from._isSet;
    _isFlipped = from._isFlipped;
    _uv = from._uv;
}

}  // namespace engine

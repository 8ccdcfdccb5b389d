#include "engine/widgets/Picture.h"

#include "engine/draw/Texture.h"
#include "engine/look/LookArtist.h"
#include "engine/widgets/Brush.h"
#include "engine/world/Material.h"

COMPONENT(engine::Picture)

namespace engine {

void Picture::SetTexture(std::shared_ptr<const Texture> texture) {
    if (texture == _texture) return;
    _texture = std::move(texture);
    DrawCallChanged();
}

void Picture::SetMaterial(std::shared_ptr<Material> material) { _material = std::move(material); }

void Picture::MakePixelPerfect() {
    if (_texture) SetSize(float(_texture->Width()), float(_texture->Height()));
}

std::string Picture::Caption() const { return _texture ? _texture->Name() : std::string(); }

void Picture::Draw(const Brush& brush) const {
    std::shared_ptr<const Texture> texture = _texture;
    Color tint = brush.Tint;
    if (_material) {
        if (!texture) texture = _material->MainTexture();
        if (texture) texture = _material->Apply(texture);
        tint = tint * _material->Tint();
    }
    if (!texture) return;
    bool isPlain = !_material && !_isFlipped && _uv == Rect{0, 0, 1, 1};
    if (texture->IsPlaceholder() || (texture->GetDrawing() && isPlain)) {
        Brush own = brush;
        own.Tint = tint;
        const std::string& name = texture->Name();
        return DrawLook(own, Area(), Engine::Get<Looks>().Of(name.substr(0, name.rfind('.'))));
    }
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
    _isFlipped = from._isFlipped;
    _uv = from._uv;
}

}  // namespace engine

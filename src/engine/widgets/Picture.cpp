/*
 * Shows a texture, or a part of it, in the widget's area, after an optional material has changed
 * its look. The setters only store what Draw reads later; a new texture also reports a changed
 * draw call, since DrawCall is made from the texture's address. Placeholders, and drawings shown
 * plain, go to DrawLook instead of being drawn as an image.
 */
#include "engine/widgets/Picture.h"

#include <algorithm>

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

Rect Picture::ShownPart(const Texture& texture) const {
    if (!_filledAround) return _uv;
    constexpr float Frame = 0.01f;
    glm::vec2 room = Size() / glm::vec2(texture.Width(), texture.Height());
    // The longer side relative to the texture gets 0.98, the other its share. A widget of 100 x
    // 200 on a texture of 400 x 400 has room (0.25, 0.5), so part is (0.49, 0.98).
    glm::vec2 part = (1 - 2 * Frame) * room / std::max(room.x, room.y);
    // With that part a middle of 0.9 would begin at 0.655 and is held at 0.5. The inner max keeps
    // the bounds of clamp in order when rounding brings them together.
    float left = std::clamp(*_filledAround - part.x / 2, Frame, std::max(Frame, 1 - Frame - part.x));
    return {left, (1 - part.y) / 2, part.x, part.y};
}

void Picture::Draw(const Brush& brush) const {
    std::shared_ptr<const Texture> texture = _texture;
    Color tint = brush.Tint;
    if (_material) {
        if (!texture) texture = _material->MainTexture();
        if (texture) texture = _material->Apply(texture);
        tint = tint * _material->Tint();
    }
    if (!texture) return;
    Rect uv = ShownPart(*texture);
    bool isPlain = !_material && !_isFlipped && uv == Rect{0, 0, 1, 1};
    if (texture->IsPlaceholder() || (texture->GetDrawing() && isPlain)) {
        Brush own = brush;
        own.Tint = tint;
        const std::string& name = texture->Name();
        return DrawLook(own, Area(), Engine::Get<Looks>().Of(name.substr(0, name.rfind('.'))));
    }
    // Starts at the right edge and runs backwards: {0, 0, 1, 1} becomes {1, 0, -1, 1}.
    if (_isFlipped) uv = {uv.Right(), uv.y, -uv.width, uv.height};
    brush.To.Image(brush.DrawOrder, brush.On, Area(), *texture, uv, tint);
    // Must come after Image, which still reads the texture through this pointer.
    brush.To.Keep(std::move(texture));
}

void Picture::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const Picture& from = static_cast<const Picture&>(original);
    _texture = from._texture;
    _material = from._material;
    _isFlipped = from._isFlipped;
    _uv = from._uv;
    _filledAround = from._filledAround;
}

}  // namespace engine

/*
 * Packs equally large pieces of named textures into one atlas and returns the place of each as a
 * rectangle in parts of the atlas. The first request for a name loads the texture and copies a
 * piece into the next slot; later ones work the rectangle out from the slot number alone.
 */
#include "core/client/spare/QzCombineTexture.h"

namespace vyr {

QzCombineTexture::QzCombineTexture(int childWidth, int childHeight, int width, int height,
                                   LoadTexture loadTexture)
    : _atlas(std::make_shared<Texture>(width, height)),
      _childWidth(childWidth),
      _childHeight(childHeight),
      _loadTexture(std::move(loadTexture)) {
    if (childWidth <= 0 || childHeight <= 0) throw ArgumentError("QzCombineTexture: a slot needs a size");
}

Rect QzCombineTexture::GetTextureUvRect(const std::string& name) {
    int columns = _atlas->Width() / _childWidth, rows = _atlas->Height() / _childHeight;
    const int* known = _textureRectIndex.Find(name);
    // Slots are given out in order and not freed, so the number of known names is the next free
    // slot.
    int slot = known ? *known : _textureRectIndex.Count();
    if (slot >= columns * rows) throw Error("QzCombineTexture Error : Textures are too much.");

    // Column by column, from below.
    int x = slot / rows * _childWidth, y = slot % rows * _childHeight;
    if (!known) {
        std::shared_ptr<const Texture> texture = _loadTexture(name);
        if (!texture) throw DataError("there is no texture " + name);
        std::vector<Texture::Pixel> pixels =
            texture->GetBlock(0, texture->Height() - _childHeight, _childWidth, _childHeight);
        // The block's row is counted from the other edge than y: in an atlas 256 high, a piece 64
        // high with y at 64 goes to row 128.
        _atlas->SetBlock(x, _atlas->Height() - y - _childHeight, _childWidth, _childHeight, pixels);
        // The name is recorded last, so a failed load uses up no slot and can be tried again.
        _textureRectIndex.Add(name, slot);
    }
    float width = static_cast<float>(_atlas->Width()), height = static_cast<float>(_atlas->Height());
    return {static_cast<float>(x) / width, static_cast<float>(y) / height,
            static_cast<float>(_childWidth) / width, static_cast<float>(_childHeight) / height};
}

}  // namespace vyr

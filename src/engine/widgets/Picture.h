// A widget that shows a texture, or a part of it.
#pragma once
#include <memory>
#include <optional>

#include "engine/widgets/Widget.h"

namespace engine {

class Material;
class Texture;

class Picture : public Widget {
  public:
    const std::shared_ptr<const Texture>& GetTexture() const { return _texture; }
    void SetTexture(std::shared_ptr<const Texture> texture);  // none: nothing is shown
    const std::shared_ptr<Material>& GetMaterial() const { return _material; }
    // Changes how the texture looks; the material's own texture stands in for none.
    void SetMaterial(std::shared_ptr<Material> material);
    void MakePixelPerfect() override;

    // The part that is shown: (0, 0, 1, 1) is all of it, from the lower left.
    void SetUvRect(Rect uv) { _uv = uv; }
    // Of a texture of any shape as much as fits the widget: `middle`, 0 to 1 from the left, stands in its
    // middle as far as the texture reaches. Its edge, a frame of its own, is left out.
    void Fill(float middle) { _filledAround = middle; }
    void SetFlip(bool isAcross) { _isFlipped = isAcross; }

    void Draw(const Brush& brush) const override;
    std::string Caption() const override;
    void OnCopy(const Component& original) override;

  protected:
    uint64_t DrawCall() const override { return reinterpret_cast<uint64_t>(_texture.get()); }

  private:
    Rect ShownPart(const Texture& texture) const;

    std::shared_ptr<const Texture> _texture;
    std::shared_ptr<Material> _material;
    bool _isFlipped = false;
    Rect _uv{0, 0, 1, 1};
    std::optional<float> _filledAround;
};

}  // namespace engine

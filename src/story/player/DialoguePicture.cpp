/*
 * Draws a story picture with the blur, the waves and the living scenery that its material and
 * place call for. Draw picks one of three ways: the plain picture, the picture with its scenery,
 * or an image drawn here, in strips if it waves. The blurred copy is made by Shrunk and kept
 * between frames, since averaging every pixel is costly.
 */
#include "story/player/DialoguePicture.h"

#include <algorithm>
#include <cmath>

#include "data/enums/GraphicLevel.h"
#include "engine/Clock.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Brush.h"
#include "engine/world/Material.h"
#include "story/player/DialogueScenery.h"
#include "ui/figure/GraphicLevelManager.h"

COMPONENT(vyr::DialoguePicture)

namespace vyr {

namespace {

// Each pixel is the middle of those that it stands for. Stretched to the old size, it is out of focus.
std::shared_ptr<Texture> Shrunk(const Texture& fine, float factor) {
    int width = std::max(static_cast<int>(static_cast<float>(fine.Width()) / factor), 2),
        height = std::max(static_cast<int>(static_cast<float>(fine.Height()) / factor), 2);
    auto small = std::make_shared<Texture>(width, height);
    for (int y = 0; y < height; y++) {
        // Both edges use the same rounding, so each row of the source falls to exactly one row of
        // the result. Five rows shrunk to two are split into 0 to 1 and 2 to 4. Columns work
        // alike.
        int top = y * fine.Height() / height, bottom = (y + 1) * fine.Height() / height;
        for (int x = 0; x < width; x++) {
            int left = x * fine.Width() / width, right = (x + 1) * fine.Width() / width;
            // Channels 0 and 2 are summed in one number, 1 and 3 in the other, each in its own 32
            // bits. A sum stays out of its neighbour as long as no more than about 16.8 million
            // pixels of up to 255 become one.
            uint64_t even = 0, odd = 0;  // two channels each, with room for the sum
            for (int fromY = top; fromY < bottom; fromY++) {
                for (const Texture::Pixel *at = fine.Row(fromY) + left, *end = fine.Row(fromY) + right;
                     at < end; at++) {
                    even += (*at & 0xFFull) | (*at & 0xFF0000ull) << 16;
                    odd += (*at >> 8 & 0xFFull) | (*at >> 8 & 0xFF0000ull) << 16;
                }
            }
            uint64_t count = static_cast<uint64_t>(bottom - top) * static_cast<uint64_t>(right - left);
            auto channel = [count](uint64_t sums, int shift) {
                return static_cast<Texture::Pixel>((sums >> shift & 0xFFFFFFFF) / count);
            };
            small->Row(y)[x] =
                channel(even, 0) | channel(odd, 0) << 8 | channel(even, 32) << 16 | channel(odd, 32) << 24;
        }
    }
    return small;
}

}  // namespace

const std::shared_ptr<const Texture>& DialoguePicture::Blurred(const std::shared_ptr<const Texture>& sharp,
                                                               float blur) const {
    constexpr float strongest = 24;  // pixels that become one
    // The copy is made anew only for another texture or strength; a blur that changes with each
    // frame therefore costs a full pass each time.
    if (sharp != _sharp || blur != _blur) {
        // Blur 0 gives a factor of 1, 0.5 gives 12.5, and 1 or more gives 24: a picture 1920 wide
        // becomes 80 wide.
        _blurred = Shrunk(*sharp, 1 + std::min(blur, 1.0f) * (strongest - 1));
        _sharp = sharp;
        _blur = blur;
    }
    return _blurred;
}

// A place lives while nothing changes its colours or shape, and nothing behind it shows through.
void DialoguePicture::Draw(const Brush& brush) const {
    const Material* material = GetMaterial().get();
    if (!material || !GetTexture() || GetTexture()->IsPlaceholder()) return Picture::Draw(brush);
    float blur = material->GetFloat("_Blur"), wave = material->GetFloat("_WaterWave");
    std::shared_ptr<const Texture> texture = material->Apply(GetTexture());
    Color tint = brush.Tint * material->Tint();
    Rect area = Area();
    if (blur <= 0 && wave <= 0) {
        // Scenery is drawn only when the material returned the very same texture, the tint is
        // opaque and the graphic level allows it.
        bool lives = _scenery && texture == GetTexture() && tint.a >= 1 &&
                     GraphicLevelManager::CanUseGraphicContent(GraphicContentType::OptionalEffect);
        // Scenery that is whole stands in for the picture; any other is laid over it, so the
        // picture has to come first.
        if (!lives || !_scenery->IsWhole()) Picture::Draw(brush);
        if (lives) _scenery->Draw(brush, area, tint);
        return;
    }
    if (blur > 0) texture = Blurred(texture, blur);
    constexpr int strips = 180;
    constexpr float widest = 40, waves = 3, seconds = 2;
    // Without waves, one strip covers the whole area, and only the blur shows.
    for (int i = 0; i < (wave > 0 ? strips : 1); i++) {
        float part = 1.0f / (wave > 0 ? strips : 1), from = static_cast<float>(i) * part;
        // Three waves fit the height and move by one in two seconds; fmod keeps the number small
        // as the clock grows. Strip 90 is at 0.5, or 1.5 turns; half a second adds 0.25, and at
        // 1.75 turns the sine is -1, so a wave of 1 shifts it by -40.
        float turn =
            (from * waves + static_cast<float>(std::fmod(Clock::Time(), seconds)) / seconds) * 6.2831853f;
        Rect strip{area.x + std::max(wave, 0.0f) * widest * std::sin(turn), area.y + area.height * from,
                   area.width, area.height * part};
        brush.To.Image(brush.DrawOrder, brush.On, strip, *texture, {0, from, 1, part}, tint);
    }
    // Image was given a bare reference, while `texture` is a local and _blurred may be replaced by
    // a later call, so the owning pointer is handed over too.
    brush.To.Keep(texture);
}

}  // namespace vyr

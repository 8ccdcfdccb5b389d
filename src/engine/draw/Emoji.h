// Colour emoji as pictures, made once a size.
#pragma once
#include <compare>
#include <memory>

namespace engine {

class Texture;

struct Emoji {
    static constexpr int MaxSize = 109;  // larger ones are enlarged where they are drawn

    char32_t Code = 0;
    int HueTurn = 0;  // degrees
    bool IsGrey = false;

    // As high as letters of this size, which is a bit less than the picture. None for what is no emoji.
    std::shared_ptr<const Texture> Picture(int size) const;
    friend auto operator<=>(const Emoji&, const Emoji&) = default;
};

}  // namespace engine

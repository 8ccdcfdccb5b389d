/*
 * Draws a number as a row of digit sprites, made when first needed and reused afterwards. Init
 * must come before SetNum, which takes atlas, prefix and depth from it. Place then lines the
 * digits up by the pivot, and runs again when the scale changes.
 */
#include "ui/number/ImgNum.h"

#include "engine/widgets/Sprite.h"

COMPONENT(vyr::ImgNum)

namespace vyr {

void ImgNum::Init(std::string atlas, int depth, NumPivot pivot, std::string prefixFileName) {
    _atlas = std::move(atlas);
    _prefix = std::move(prefixFileName);
    _depth = depth;
    _pivot = pivot;
}

void ImgNum::SetNum(int32_t num) {
    // A minus sign takes a sprite like a digit, named prefix + "-".
    std::string digits = std::to_string(num);
    while (_digits.size() < digits.size()) {
        Sprite* digit =
            Object::Create("digit" + std::to_string(_digits.size()), numObj)->AddComponent<Sprite>();
        digit->GetObject()->SetLayer(GetObject()->Layer());
        digit->SetDepth(_depth);
        digit->SetColor(_color);
        _digits.push_back(digit);
    }
    for (size_t i = 0; i < _digits.size(); ++i) {
        _digits[i]->SetActive(i < digits.size());
        if (i >= digits.size()) continue;
        _digits[i]->Set(_atlas, _prefix + digits[i]);
        // Gives each sprite its picture's size, which Place needs for the widths.
        _digits[i]->MakePixelPerfect();
    }
    _shown = digits.size();
    numObj->On();
    Place();
}

void ImgNum::Hide() { numObj->Off(); }

void ImgNum::SetColor(Color color) {
    _color = color;
    for (const Ref<Sprite>& digit : _digits) digit->SetColor(color);
}

void ImgNum::SetScale(float scale) {
    _scale = scale;
    Place();
}

void ImgNum::Place() {
    float width = 0;
    for (size_t i = 0; i < _shown; ++i) width += _digits[i]->Width();
    Width = width * _scale;
    numObj->SetLocalScale({_scale, _scale, 1});
    // Digits are laid out unscaled, as numObj carries the scale. Three digits 20 wide, centred, at
    // scale 0.5: left is -30, their middles lie at -20, 0 and 20, and Width is 30.
    float left = _pivot == NumPivot::Left ? 0 : _pivot == NumPivot::Right ? -width : -width / 2;
    for (size_t i = 0; i < _shown; ++i) {
        _digits[i]->GetObject()->SetLocalPosition({left + _digits[i]->Width() / 2, 0, 0});
        left += _digits[i]->Width();
    }
}

}  // namespace vyr

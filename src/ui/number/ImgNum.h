// A number drawn with pictures of digits, named prefix + digit.
//
//   ImgNum* number = MakeInstance(GetTemplate<ImgNum>(), holder);
//   number->Init(atlas, 10, ImgNum::NumPivot::Right, "GreenNum_");
//   number->SetNum(120);
#pragma once
#include <string>
#include <vector>

#include "core/common/Enum.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class ImgNum : public Component {
  public:
    CLASS_ENUM(NumPivot, int32_t, Left, Right, Center)  // which part of it stands at its place

    float Width = 0;  // of all digits, at the present scale

    void Init(std::string atlas, int depth, NumPivot pivot, std::string prefixFileName);
    void SetColor(Color color);
    void SetScale(float scale);
    void SetNum(int32_t num);  // and shows it
    void Hide();

    Child<Object> NAMED(numObj);

  private:
    void Place();

    std::string _atlas, _prefix;
    std::vector<Ref<Sprite>> _digits;
    size_t _shown = 0;  // of the digits
    int _depth = 0;
    NumPivot _pivot{};
    Color _color;
    float _scale = 1;
};

}  // namespace vyr

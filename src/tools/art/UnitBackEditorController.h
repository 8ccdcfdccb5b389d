// The values of a unit's large picture, to be typed: how large it is and where it lies, and the part and strength of
// the faint one behind it.
#pragma once
#include <array>

#include "core/common/Vectors.h"
#include "engine/Component.h"

namespace engine {
class TextInput;
}

namespace vyr {
using namespace engine;

class DetailImgBackInfo;

class UnitBackEditorController : public Component {
  public:
    int32_t ImageId() const;
    // False while one of them is no number: nothing has changed then.
    bool Read(DetailImgBackInfo& info) const;
    void Show(const DetailImgBackInfo& info);

    Child<TextInput> NAMED(imageId);

  private:
    Children<TextInput> NAMED(imageSize, 2);    // width and height
    Children<TextInput> NAMED(imageOffset, 2);  // x and y
    Children<TextInput> NAMED(backOffset, 4);   // x and y, and how much of it
    Child<TextInput> NAMED(alpha);
};

}  // namespace vyr

// A text in columns from the right to the left, with its letters one below another.
#pragma once
#include <string_view>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class QzVerticalLabel : public Component {
  public:
    void SetString(std::string_view text);  // a line end begins the next column
    void SetFontSize(int size);
    void SetPos(int x, int y);  // of the first column

  private:
    void Init();  // at the first use, which may come before the object is shown
    void SetLine(size_t column, std::string_view text);

    Child<Label> NAMED(basicLabel);  // the first column, and the pattern of the others
    std::vector<Ref<Label>> labelList;
    int fontSize = 0;
};

}  // namespace vyr

// The team level that a clan asks for: a number between two buttons, in steps of five.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class ClanNeedLevel : public Component {
  public:
    void Set(int32_t level);  // into its limits, then down to a step
    uint8_t Level() const { return _level; }
    void SetEditable(bool isEditable);

    std::function<std::string(int32_t level)> Write;  // without it the level stands there alone

  private:
    void ClickMinus();
    void ClickPlus();

    uint8_t _level = 0;

    Click NAMED(minusButton, &ClanNeedLevel::ClickMinus);
    Child<Label> NAMED(levelLabel);
    Click NAMED(plusButton, &ClanNeedLevel::ClickPlus);
};

}  // namespace vyr

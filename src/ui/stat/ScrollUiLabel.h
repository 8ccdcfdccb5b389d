// Texts that run sideways through their label when they are too long for it.
//
//   ScrollUiLabel::GetInstance()->PlayLabel(*nameLabel, name, Color{1, 1, 1}, 0, -200);
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class ScrollUiLabel : public Component {
  public:
    static ScrollUiLabel* GetInstance();  // made at its first use; it survives changes of scenes

    // Runs from one local place to the other, again and again, until the label gets another text here. One
    // that is short enough stands still.
    void PlayLabel(Label& label, std::string_view text, Color textColor, int startLocalPos, int endLocalPos);
    // Within the width that the label has, in its own colour.
    void PlayLabel(Label& label, std::string_view text);

  private:
    struct Running {
        Ref<Label> Text;
        RoutineHandle Scrolling;
    };
    Routine CoScroll(Ref<Label> label, std::string text);

    static Ref<ScrollUiLabel> _instance;
    std::vector<Running> _running;
};

}  // namespace vyr

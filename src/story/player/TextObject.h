// A free text on the stage of a story. Actions move its object, and shake the label below it.
#pragma once
#include <string>

#include "engine/Component.h"
#include "engine/draw/Color.h"
#include "story/script/DialogueInfo.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class TextObject : public Component {
  public:
    using ActionType = DialogueActions::ImageActionType;

    void Set(const DialogueInfo::TextData& data);  // all that the script says of it, but for the text

    Color GetColor() const { return _color; }
    void SetColor(Color color);
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha);

    // What an action changes that is one number: Alpha, Brightness and Hue. Others are 0, and stay so.
    float GetActionStartValue(ActionType type) const;
    void SetActionValue(ActionType type, float value);

    static Color GetFinalColor(Color color, float hue, float brightness);

    Child<Label> NAMED(label);

  private:
    void RefreshColor();

    Color _color{0, 0, 0, 0};
    float _alpha = 0, _brightness = 0, _hue = 0;
};

}  // namespace vyr

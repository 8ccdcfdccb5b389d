// Switches on that a stage repeats itself, and says when that ends.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class PopupStageAutoSetting : public PopupBase {
  public:
    struct Values {
        // Called when the run is switched on; closed follows as well.
        std::function<void()> started;
        // Called on closing, whether a run was started or not.
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  private:
    // Draws from the record, so it has to follow each change of it.
    void Refresh();
    // Runs until its handle is stopped, since the loop has no end of its own.
    Routine CoHold(int step);  // faster and faster
    void ClickUseLimitCount();
    void ClickIgnoreLose();
    void ClickAutoStartBtn();

    Values _values;
    // One for both buttons, so that only one direction can count at a time.
    RoutineHandle _coPress;

    Click NAMED(limitButton, &PopupStageAutoSetting::ClickUseLimitCount);
    Child<Sprite> NAMED(limitSprite, Inside(limitButton));
    Child<Label> NAMED(limitCountLabel);
    Child<TouchBox> NAMED(minusButton);
    Child<TouchBox> NAMED(plusButton);
    Click NAMED(ignoreLoseButton, &PopupStageAutoSetting::ClickIgnoreLose);
    Child<Sprite> NAMED(ignoreLoseSprite, Inside(ignoreLoseButton));
    Click NAMED(closeButton, &PopupStageAutoSetting::Close);
    Click NAMED(cancelButton, &PopupStageAutoSetting::Close);
    Click NAMED(okButton, &PopupStageAutoSetting::ClickAutoStartBtn);
};

}  // namespace vyr

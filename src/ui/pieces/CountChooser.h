// Lets the player choose how many: least, less, more, most.
//
//   Child<CountChooser> NAMED(countChooser);
//   countChooser->Changed.Add(this, &PopupBuyConfirm::ShowPrice);  // the player has chosen another count
//   countChooser->Set(1, most);
//   order.BuyCount = countChooser->Count();
//
// In the layout, hold="true" lets less and more go on while they are held, ever faster, and jump="10" makes
// the outer buttons go so many steps; otherwise they lead to the ends. Where there may be many, a slider
// stands between the buttons, and the number above them:
//
//   <countChooser><countLabel style="score" over="true" top="-96" height="84"/><countSlider
//   active="true"/></countChooser>
#pragma once
#include "engine/Component.h"
#include "engine/Event.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace vyr {
using namespace engine;

class PickButton;

class CountChooser : public Component {
  public:
    Event<> Changed;

    // Without telling anybody. At least one is chosen, unless there is none to choose, or another least is
    // given.
    void Set(int32_t count, int32_t most, int32_t least = 1);
    int32_t Count() const { return _count; }  // 0 while the slider is held at its left end
    int32_t Most() const { return _most; }
    void SetJump(int32_t jump);  // as in the layout

    Children<PickButton> NAMED(countButtons, 4);
    Child<Label> NAMED(countLabel);
    Child<Slider> NAMED(countSlider);

    void OnReady() override;

  private:
    void Choose(int32_t count);
    void Show();
    void ClickCount(int index);
    void HoldOn(int index);
    Routine CoStep(int32_t step);
    void FollowSlider();

    int32_t _count = 0, _most = 0, _least = 0;
    int32_t _jump = Authored("jump", 0);
    bool _isHeldOn = Authored("hold", false);
    RoutineHandle _stepping;
};

}  // namespace vyr

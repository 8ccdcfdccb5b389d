/*
 * Lets the player choose a count between two bounds with four buttons and a slider. Buttons go
 * through Choose, which has Set clamp the count and runs Changed only if it differs; Set alone
 * tells nobody. The slider writes the count directly while it is dragged and passes through Choose
 * when let go.
 */
#include "ui/pieces/CountChooser.h"

#include <algorithm>
#include <cmath>

#include "core/common/FormatText.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Slider.h"
#include "ui/pieces/PickButton.h"

COMPONENT(vyr::CountChooser)

namespace vyr {

void CountChooser::OnReady() {
    const char* signs[] = {"chevron-double-left/F13D", "minus/F374", "plus/F415",
                           "chevron-double-right/F13E"};
    for (int i = 0; i < countButtons.Count(); i++) {
        countButtons[i].Init(i, [this](int index) { ClickCount(index); });
        countButtons[i].Set("", std::string("kit/icon ") + signs[i]);
    }
    // After the loop, because HoldOn replaces the click action that the loop gave to minus and
    // plus.
    if (_isHeldOn) HoldOn(1), HoldOn(2);
    countSlider->Changed.Add(this, &CountChooser::FollowSlider);
    countSlider->Touches().Pressed.Add([this](TouchBox&, bool isDown) {
        // Set raises the count to the least, which dragging does not check, and puts the knob on
        // the whole count: of 4, a knob at 0.6 means 2 and snaps to 0.5.
        if (!isDown) Choose(_count);
    });
    // A jump set before this point has had its words overwritten by the icons above, so it is
    // applied again.
    if (_jump) SetJump(_jump);
    LayOutAgain(*GetObject());
    Show();
}

void CountChooser::SetJump(int32_t jump) {
    _jump = jump;
    countButtons[0].Set(FormatText("−{0}", _jump));
    countButtons[3].Set(FormatText("+{0}", _jump));
}

void CountChooser::Set(int32_t count, int32_t most, int32_t least) {
    _most = std::max(0, most);
    // The least never exceeds the most, as std::clamp requires: with least 1 and most 0 all three
    // become 0.
    _least = std::min(least, _most);
    _count = std::clamp(count, _least, _most);
    countSlider->SetValue(_most ? float(_count) / float(_most) : 0);
    Show();
}

void CountChooser::Show() {
    const char* text = _jump ? "{0:n0}" : _isHeldOn ? "{0} / {1}" : "{0:n0}/{1:n0}";
    countLabel->SetText(FormatText(text, _count, _most));
    for (int i = 0; i < countButtons.Count(); i++)
        countButtons[i].SetUsable(i < 2 ? _count > _least : _count < _most);
}

void CountChooser::Choose(int32_t count) {
    int32_t before = _count;
    Set(count, _most, _least);
    if (_count != before) Changed.Run();
}

// From 1, with which most begin, a jump of 10 leads to 10.
void CountChooser::ClickCount(int index) {
    int32_t ahead = _count == 1 && _jump > 1 ? _jump : _count + _jump;
    // Counts out of bounds are allowed here, since Set clamps them: with a jump of 10 and least 1,
    // going back from 10 gives 0, which becomes 1.
    const int32_t counts[] = {_jump ? _count - _jump : _least, _count - 1, _count + 1, _jump ? ahead : _most};
    Choose(counts[index]);
}

void CountChooser::HoldOn(int index) {
    countButtons[index].Init(index, {});  // a press does it
    countButtons[index].GetComponent<TouchBox>()->Pressed.Add([this, index](TouchBox&, bool isDown) {
        // Press and release both end the running routine, so two never step at once.
        _stepping.Stop();
        if (isDown) StartRoutine(_stepping, CoStep(index == 1 ? -1 : 1));
    });
}

Routine CountChooser::CoStep(int32_t step) {
    constexpr float Fastest = 0.06f;
    float interval = 1;
    // Starting before one step back lets the first pass run; the loop ends when Choose no longer
    // changes the count, at a bound. The waits are 1, 0.5, 0.25, 0.125, 0.0625 and then 0.06
    // seconds.
    for (int32_t before = _count - step; before != _count; interval = std::max(interval / 2, Fastest)) {
        before = _count;
        Choose(_count + step);
        co_await Seconds(interval);
    }
}

// The knob stays where the finger is; let go, it snaps to whole counts.
void CountChooser::FollowSlider() {
    auto count = int32_t(std::lround(countSlider->Value() * float(_most)));
    // Stores the new count and compares the old one at once, so small moves within the same whole
    // count tell nobody. Set is avoided here, as it would move the knob.
    if (std::exchange(_count, count) == count) return;
    Show();
    Changed.Run();
}

}  // namespace vyr

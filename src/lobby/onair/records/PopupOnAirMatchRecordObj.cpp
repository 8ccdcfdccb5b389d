/*
 * Shows two numbers and the bar between them. Both forms of Set write the labels and then leave
 * the bar to SetProgress.
 */
#include "lobby/onair/records/PopupOnAirMatchRecordObj.h"

#include "core/common/FormatText.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::PopupOnAirMatchRecordObj)

namespace vyr {

void PopupOnAirMatchRecordObj::Set(int32_t a, int32_t b) {
    aLabel->SetText(std::to_string(a));
    bLabel->SetText(std::to_string(b));
    SetProgress(static_cast<float>(a), static_cast<float>(b));
}

void PopupOnAirMatchRecordObj::Set(float a, float b, bool isPercent) {
    const char* form = isPercent ? "{0:0.0%}" : "{0:0.0}";
    aLabel->SetText(FormatText(form, a));
    bLabel->SetText(FormatText(form, b));
    SetProgress(a, b);
}

// Who alone has something has all of the bar; without anything both have half of it.
void PopupOnAirMatchRecordObj::SetProgress(float a, float b) {
    constexpr Color Left = Color::Hex(0x6797FF), Right = Color::Hex(0xF66967);
    // 3 against 1 fills aBar to 0.75. If either is 0 the fill stays at half and the colours tell
    // the rest: for 5 against 0 both bars turn Left, for 0 against 0 each keeps its own.
    bool isShared = a != 0 && b != 0;
    aBar->SetFillAmount(isShared ? a / (a + b) : 0.5f);
    aBar->SetColor(a == 0 && b != 0 ? Right : Left);
    bBar->SetColor(b == 0 && a != 0 ? Left : Right);
}

}  // namespace vyr

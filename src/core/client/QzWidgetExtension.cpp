/*
 * Shifts the depth of widgets and runs text and colour animations as routines on the widget
 * itself. The Play functions start the Playing routines, which go on frame by frame after the call
 * has returned and therefore hold the widget by Ref and the text by value. A finishAction is
 * called once the last state has been set.
 */
#include "core/client/QzWidgetExtension.h"

#include <algorithm>

#include "core/common/Utf8.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"

namespace vyr::QzWidgetExtension {

namespace {

using Action = std::function<void()>;

// The speed counts 16-bit units, of which rare characters have two; they appear as a whole.
Routine PlayingTextLabel(Ref<Label> label, std::string fullText, float speed, Action finishAction) {
    label->SetText("");
    std::string_view rest = fullText;
    float progress = 0;
    while (!rest.empty()) {
        co_await NextFrame();
        // What is not yet enough for a character is carried over: a speed of 30 and a delta of
        // 0.05 give 1.5, so one letter appears and 0.5 is left for the next frame.
        progress += speed * Clock::SmoothDelta();
        while (!rest.empty()) {
            std::string_view next = rest;
            float units = TakeCharacter(next) > 0xFFFF ? 2 : 1;
            if (progress < units) break;
            progress -= units;
            rest = next;
        }
        label->SetText(std::string_view(fullText).substr(0, fullText.size() - rest.size()));
    }
    if (finishAction) finishAction();
}

Routine PlayingColor(Ref<Widget> widget, Color color, float time, Action finishAction) {
    Color start = widget->GetColor();
    // With a time of 0 the loop is skipped, so nothing is divided by it and the colour is set at
    // once.
    for (float elapsed = 0; elapsed < time; elapsed += Clock::SmoothDelta()) {
        widget->SetColor(Lerp(start, color, elapsed / time));
        co_await NextFrame();
    }
    widget->SetColor(color);
    if (finishAction) finishAction();
}

}  // namespace

void SetDepth(Widget& widget, int depth) {
    int difference = depth - widget.Depth();
    if (difference == 0) return;
    // Each depth moves by the same difference: when the widget goes from 5 to 12, a child at 7
    // goes to 14.
    for (Widget* below : widget.GetObject()->GetComponentsInChildren<Widget>())
        below->SetDepth(below->Depth() + difference);
}

void PlayTextLabel(Label& label, std::string fullText, float speed, Action finishAction) {
    label.StartRoutine(PlayingTextLabel(&label, std::move(fullText), speed, std::move(finishAction)));
}

Routine PlayTextLabelEnumerable(Ref<Label> label, std::string fullText, float speed) {
    co_await label->StartRoutine(PlayingTextLabel(label, std::move(fullText), speed, nullptr));
}

RoutineHandle PlayColor(Widget& widget, Color color, float time, Action finishAction) {
    return widget.StartRoutine(PlayingColor(&widget, color, time, std::move(finishAction)));
}

}  // namespace vyr::QzWidgetExtension

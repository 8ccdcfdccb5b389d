// What screens do to widgets beyond what widgets do themselves.
#pragma once
#include <functional>
#include <string>

#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

namespace QzWidgetExtension {

// Moves the widget and the active ones below it to another depth, with their order among themselves.
void SetDepth(Widget& widget, int depth);

// Writes a text letter by letter, so many a second.
void PlayTextLabel(Label& label, std::string fullText, float speed,
                   std::function<void()> finishAction = nullptr);

// ---- nobody uses these so far ----

Routine PlayTextLabelEnumerable(Ref<Label> label, std::string fullText, float speed);
RoutineHandle PlayColor(Widget& widget, Color color, float time,
                        std::function<void()> finishAction = nullptr);

}  // namespace QzWidgetExtension
}  // namespace vyr

/*
 * Sets a text in a label and, if it does not fit, runs it through by dropping letters from the
 * front. One instance starts all the routines and remembers the label of each, so playing a label
 * again ends its old routine. The longer PlayLabel sets colour and place, then calls the shorter
 * one, which decides whether to scroll.
 */
#include "ui/stat/ScrollUiLabel.h"

#include "core/common/Utf8.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::ScrollUiLabel)

namespace vyr {

Ref<ScrollUiLabel> ScrollUiLabel::_instance;

ScrollUiLabel* ScrollUiLabel::GetInstance() {
    if (!_instance) {
        Object* object = Object::Create("ScrollUiLabel");
        object->KeepAcrossScenes();
        _instance = object->AddComponent<ScrollUiLabel>();
    }
    return _instance;
}

void ScrollUiLabel::PlayLabel(Label& label, std::string_view text, Color textColor, int startLocalPos,
                              int endLocalPos) {
    label.SetColor(textColor);
    label.SetPivot(Pivot::Left);
    label.SetWidth(float(std::abs(endLocalPos - startLocalPos)));
    glm::vec3 place = label.GetObject()->LocalPosition();
    // With the pivot at the left, x is the smaller end: 0 and -200 give x -200 and a width of 200.
    place.x = float(std::min(startLocalPos, endLocalPos));
    label.GetObject()->SetLocalPosition(place);
    PlayLabel(label, text);
}

void ScrollUiLabel::PlayLabel(Label& label, std::string_view text) {
    // Drops the entries of this label and of labels that are gone; the others keep running.
    std::erase_if(_running, [&](const Running& running) {
        if (running.Text && running.Text.Get() != &label) return false;
        RoutineHandle(running.Scrolling).Stop();
        return true;
    });
    constexpr float LineHeight = 1.3f;
    // As many lines as fit the height, at least one: height 60 and font size 20 give 60 / 26, so
    // 2.
    int lines = std::max(1, int(label.Height() / (float(label.FontSize()) * LineHeight)));
    label.SetOverflow(TextOverflow::ShrinkContent);
    label.SetMaxLines(lines);
    label.SetText(text);
    if (label.IsCut()) _running.push_back({&label, StartRoutine(CoScroll(&label, std::string(text)))});
}

// Lets the first letters go one by one until the last ones are seen, and begins again. It ends when the label
// is gone, or shows something else.
Routine ScrollUiLabel::CoScroll(Ref<Label> label, std::string text) {
    constexpr float Rest = 1.2f, Step = 0.16f;
    co_await NextFrame();  // the row around it may get its room only after its texts
    if (!label || label->GetText() != text || !label->IsCut()) co_return;
    label->SetOverflow(TextOverflow::ClampContent);
    label->SetMaxLines(1);
    label->SetEllipsis(false);
    std::string shown = text;
    while (label && label->GetText() == shown) {
        co_await RealSeconds(shown == text ? Rest : Step);
        // Checked again after each wait, as the label may be gone or hold another text by then.
        if (!label || label->GetText() != shown) break;
        // While the end is cut off, one more letter goes; once it fits, it rests and begins again
        // with the whole text.
        if (label->IsCut()) {
            std::string_view rest = shown;
            TakeCharacter(rest);
            shown = std::string(rest);
        } else {
            co_await RealSeconds(Rest);
            if (!label || label->GetText() != shown) break;
            shown = text;
        }
        label->SetText(shown);
    }
}

}  // namespace vyr

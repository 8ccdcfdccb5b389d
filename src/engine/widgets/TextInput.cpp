#include "engine/widgets/TextInput.h"

#include <algorithm>

#include "core/common/Utf8.h"
#include "engine/Clock.h"
#include "engine/draw/TextLayout.h"
#include "engine/input/DeviceKeyboard.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/look/Lettering.h"
#include "engine/look/LookArtist.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"

COMPONENT(engine::TextInput)

namespace engine {

namespace {
struct Selection : Service {
    Ref<TextInput> Current;
};
}  // namespace

void TextInput::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) { Select(); });
}

void TextInput::OnDisable() {
    Deselect();
    Widget::OnDisable();
}

bool TextInput::IsSelected() const { return Engine::Get<Selection>().Current == this; }
void TextInput::Select() { Engine::Get<Selection>().Current = this; }
void TextInput::Deselect() {
    if (IsSelected()) Engine::Get<Selection>().Current = nullptr;
}

void TextInput::SetValue(std::string_view value) {
    if (value == Value()) return;
    _edit.SetText(value);
    Changed.Run();
}

void TextInput::OnStep() {
    if (!IsSelected() || DeviceKeyboard::IsVisible()) return;
    // A touch anywhere else takes the selection away.
    for (const Touch& touch : Input::Touches()) {
        if (touch.Phase == TouchPhase::Began && Input::BoxAt(touch.Position) != _touches) return Deselect();
    }
    switch (_edit.ReadKeys()) {
        case TextEdit::Outcome::Changed: Changed.Run(); break;
        case TextEdit::Outcome::Submitted:
            Deselect();
            Submitted.Run();
            break;
        case TextEdit::Outcome::Cancelled: Deselect(); break;
        case TextEdit::Outcome::None: break;
    }
}

std::string TextInput::ShownOf(std::string_view text) const {
    return _edit.IsSecret ? std::string(CountCharacters(text), '*') : std::string(text);
}

void TextInput::Draw(const Brush& brush) const {
    Rect area = Area();
    bool isSelected = IsSelected(), isHint = Value().empty() && !isSelected;
    DrawLook(brush, area, "kit/field");
    std::string shown = isHint ? _defaultText : ShownOf(Value());
    if (isSelected && std::fmod(Clock::RealTime(), 1) < 0.6)
        shown.insert(ShownOf(Value().substr(0, _edit.Caret())).size(), "|");
    Color ink = isHint ? Color::Hex(0x6A80AC) : palette::Dark;
    Rect room{area.x + 24, area.y, area.width - 36, area.height};
    if (area.height < 3 * float(_fontSize))
        return DrawLetters(brush, room, shown,
                           {.FontSize = _fontSize, .Ink = ink, .Alignment = -1, .IsBold = false});
    // A letter: it begins at the top, and its lines break.
    constexpr float Margin = 15;
    TextLayout lines = LayOutText(
        shown,
        {.FontSize = _fontSize, .UseMarkup = false, .Width = room.width, .Height = room.height - 2 * Margin});
    float above = area.height < 4 * float(_fontSize) ? (room.height - lines.Height) / 2 : Margin;
    brush.To.Text(brush.DrawOrder, brush.On, {room.x, room.Top() - above}, lines, {.Tint = ink * brush.Tint});
}

void TextInput::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const TextInput& from = static_cast<const TextInput&>(original);
    _edit = from._edit;
    _defaultText = from._defaultText;
    _fontSize = from._fontSize;
}

}  // namespace engine

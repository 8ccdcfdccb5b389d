/*
 * Runs a single text field for the whole program, kept in a service that the static methods look
 * up. Open starts it, OnWidgetEvents reads keys until the text is submitted or cancelled, and Draw
 * paints it while it is visible. The text stays readable after that, with Status telling how it
 * ended.
 */
#include "engine/input/DeviceKeyboard.h"

#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"

namespace engine {

void DeviceKeyboard::Open(std::string_view text, bool isMultiLine) {
    DeviceKeyboard& keyboard = Engine::Get<DeviceKeyboard>();
    // Drops the limit of the last use as well, so SetLimit has to come after Open.
    keyboard._edit = {};
    keyboard._edit.IsMultiLine = isMultiLine;
    keyboard._edit.SetText(text);
    keyboard._status = KeyboardStatus::Visible;
}

void DeviceKeyboard::Close() {
    // A text that is Done stays so.
    if (IsVisible()) Engine::Get<DeviceKeyboard>()._status = KeyboardStatus::Canceled;
}

void DeviceKeyboard::SetLimit(int characters) {
    TextEdit& edit = Engine::Get<DeviceKeyboard>()._edit;
    edit.Limit = characters;
    // Puts the present text through SetText again under the new limit, as a copy, since Text()
    // refers into the edit itself.
    edit.SetText(std::string(edit.Text()));
}

void DeviceKeyboard::OnWidgetEvents() {
    if (_status != KeyboardStatus::Visible) return;
    switch (_edit.ReadKeys()) {
        case TextEdit::Outcome::Submitted: _status = KeyboardStatus::Done; break;
        case TextEdit::Outcome::Cancelled: _status = KeyboardStatus::Canceled; break;
        default: break;
    }
}

void DeviceKeyboard::Draw(Painter& painter) const {
    if (_status != KeyboardStatus::Visible) return;
    float width = float(Screen::Width()), height = float(Screen::Height());
    painter.Begin({.Area = {0, 0, width, height}});
    Plane plane{{0, height}};
    std::string shown = _edit.Text();
    shown.insert(_edit.Caret(), "|");
    // Markup is off so that typed brackets show as they are. The width leaves 20 pixels on either
    // side.
    TextLayout text = LayOutText(
        shown,
        {.FontSize = 24, .UseMarkup = false, .Overflow = TextOverflow::ResizeHeight, .Width = width - 40});
    Rect area{0, 0, width, text.Height + 30};
    painter.Box({}, plane, area, {0.95f, 0.95f, 0.97f});
    painter.Frame({.Depth = 1}, plane, area, 3, {0.3f, 0.5f, 0.9f});
    painter.Text({.Depth = 2}, plane, {20, area.height - 15}, text, {.Tint = {0.1f, 0.1f, 0.15f}});
    painter.End();
}

}  // namespace engine

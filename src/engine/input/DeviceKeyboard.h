// The keyboard that a device shows over the program to ask for a text. Here it is a line at the lower edge of
// the screen: Enter is done (with several lines Control and Enter), Escape cancels.
#pragma once
#include <string>
#include <string_view>

#include "core/common/Enum.h"
#include "engine/Engine.h"
#include "engine/input/TextEdit.h"

namespace engine {

class Painter;

ENUM(KeyboardStatus, int32_t, Visible, Done, Canceled)

class DeviceKeyboard : public Service {
  public:
    static void Open(std::string_view text, bool isMultiLine = false);
    static void Close();  // as if cancelled
    static bool IsVisible() { return Status() == KeyboardStatus::Visible; }
    static KeyboardStatus Status() { return Engine::Get<DeviceKeyboard>()._status; }
    static const std::string& Text() { return Engine::Get<DeviceKeyboard>()._edit.Text(); }
    static void SetLimit(int characters);

    void OnWidgetEvents() override;
    void Draw(Painter& painter) const;

  private:
    TextEdit _edit;
    KeyboardStatus _status = KeyboardStatus::Canceled;
};

}  // namespace engine

// Asks for the code of a friend's room. It stays open: who has joined leaves the screen, and who has not may
// try another one.
#pragma once
#include <functional>
#include <string>

#include "ui/popup/PopupBase.h"

namespace engine {
class TextInput;
}

namespace vyr {

class PopupRoomJoin : public PopupBase {
  public:
    struct Values {
        std::function<void(const std::string& roomCode)> join;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickJoinBtn();

    Values _values;

    Child<TextInput> NAMED(roomCodeInput);
    Click NAMED(cancelButton, &PopupRoomJoin::Close);
    Click NAMED(joinButton, &PopupRoomJoin::ClickJoinBtn);
    Click NAMED(closeButton, &PopupRoomJoin::Close);
};

}  // namespace vyr

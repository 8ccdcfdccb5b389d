// What somebody has said, in a bubble: the player's own at the right, those of others at the left. Its height
// follows the text.
#pragma once
#include <functional>
#include <string>

#include "core/common/DateTime.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Picture;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class ChatSpeaker;

struct ChatLine {
    bool IsMine = false;
    std::string Name, Text;  // as they were written
    DateTime Date;
    int32_t Level = 0;  // 0: not known, here and below
    int32_t LeaderUnitClassId = 0;
    int32_t OutlineClassId = 0;
    int32_t ChatBoxClassId = 0;
    int32_t BettingSchoolId = 0;  // for which the speaker cheers now
};

class PopupChatMessageObj : public Component {
  public:
    void Set(const ChatLine& line, std::function<void()> clicked);
    void UpdateRegistTime();
    void SetFocus(bool isFocused);  // something stands where its time was
    float Height() const;
    Rect BubbleArea() const;  // in its own units

  private:
    void ClickSelf();
    void ShowText(const std::string& text);
    void ShowChatBox(int32_t classId);
    void ShowSchool(int32_t schoolId);
    void Arrange(bool isMine);

    DateTime _date;
    std::function<void()> _clicked;

    Beside<Widget> NAMED(_area);
    Child<ChatSpeaker> NAMED(speaker);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(nameLabel);
    Click NAMED(chatBox, &PopupChatMessageObj::ClickSelf);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(registTimeLabel);
};

}  // namespace vyr

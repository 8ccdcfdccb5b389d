// The chat, at the left edge of the screen: what is said in a channel, and beside it the board of the clan.
// ChatManager::ShowPopup opens it when the channel is joined.
#pragma once
#include "data/enums/ChatChannelType.h"
#include "engine/Tween.h"
#include "net/chat/ChatRecords.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class TextInput;
}

namespace vyr {

class PopupChatClan;
class PopupChatNormal;
class TabRow;

class PopupChat : public PopupBase {
  public:
    struct Values {
        ChatChannelType channel = ChatChannelType::Global;
        bool showClan = false;  // it opens on the board; only of the channel for all
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;
    void FinalCloseStart() override;
    bool IsShowBlind() const override { return false; }  // the screen beside it stays as it is
    void OnDestroy() override;

    // ---- for its parts ----

    void ShowInput(bool isShown);
    void CloseRefreshClan();  // somebody else has changed whether the player is in a clan

  private:
    static constexpr int LimitWriteText = ChatMessage::MaxTextLength;
    static constexpr int GlobalTab = 0, ClanTab = 1;

    void SelectTab(int tab);
    void ClickSendBtn();
    void LeaveGlobalChannel();

    Values _values;
    bool _isOpen = false;
    Tween _slide;

    Click NAMED(outsideArea, &PopupChat::Close);
    Child<TouchBox> NAMED(panelObj);
    Child<Sprite> NAMED(bgSprite, Inside(panelObj));
    Child<TabRow> NAMED(tabs, Inside(panelObj));
    Child<PopupChatNormal> NAMED(normalObj, Inside(panelObj));
    Child<PopupChatClan> NAMED(clanObj, Inside(panelObj), StartsOff);
    Child<Object> NAMED(inputObj, Inside(panelObj));
    Child<TextInput> NAMED(textInput, Inside(inputObj));
    Click NAMED(sendButton, &PopupChat::ClickSendBtn, Inside(inputObj));
    Click NAMED(backButton, &PopupChat::Close);
};

}  // namespace vyr

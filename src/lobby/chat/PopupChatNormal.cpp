/*
 * Shows the messages of one channel as rows and keeps a menu beside the row that was tapped. Show
 * and the received-message action both lead to UpdateMessage, which filters the channel's list,
 * fills rows by message id, stacks them and places the menu again. _selectedId ties the menu to
 * its row: ClickMessage sets it, and hiding the menu clears it through ForgetSelected, which Init
 * has to hand over first. Set chooses the channel and comes before Show.
 */
#include "lobby/chat/PopupChatNormal.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ScreenStyles.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/chat/ChatManager.h"
#include "lobby/chat/ChatSpeaker.h"
#include "lobby/chat/PopupChatMessageObj.h"
#include "lobby/chat/PopupChatPlayerSelect.h"

COMPONENT(vyr::PopupChatNormal)

namespace vyr {

namespace {

// Other programs may send what is no text to read.
bool IsText(const ChatMessage& message) {
    // A message without this entry counts as text; one with another type, or with a type that does
    // not parse, is left out.
    const std::string* type = message.Metadata.Find("MessageType");
    return !type || TryParseEnum<ChatMessageType>(*type) == ChatMessageType::Message;
}

ChatLine LineOf(const ChatMessage& message) {
    ChatMessageData data = ChatMessageData::Of(message).value_or(ChatMessageData());
    ChatLine line{.IsMine = message.Sender.Id == ChatManager::GetInstance()->UserId,
                  .Name = message.Sender.Name,
                  .Text = message.Text,
                  .Date = message.Date,
                  .Level = data.PlayerLevel,
                  .LeaderUnitClassId = data.LeaderUnitClassId,
                  .OutlineClassId = data.OutlineClassId,
                  .ChatBoxClassId = data.ChatBoxClassId,
                  .BettingSchoolId = data.BettingSchoolId};
    // An own line takes the bubble worn now instead of the one sent with it, so an old message can
    // change its look. Without a PlayerTitle the sent one stays.
    if (line.IsMine && MyPlayer()->PlayerTitle)
        line.ChatBoxClassId = GetWornClassId(MyPlayer()->PlayerTitle->ChatBox);
    return line;
}

}  // namespace

void PopupChatNormal::Init() {
    playerSelect->Init(Bound(this, &PopupChatNormal::ForgetSelected));
}

void PopupChatNormal::Set(ChatChannelType channel) {
    _channel = channel;
    // The rows go first. Hide then runs ForgetSelected, which finds no row for the old id and just
    // sets it to 0.
    _chatObjList.Clear();
    playerSelect->Hide();
    warningObj->On();
    LayOutAgain(*GetObject());
    ChatManager::GetInstance()->SetReceivedMessageAction(Bound(this, &PopupChatNormal::UpdateMessage));
}

void PopupChatNormal::Show() {
    // Has to come before UpdateMessage, which does nothing while this is inactive.
    On();
    UpdateMessage();
    ResetChatScroll();
}

void PopupChatNormal::Hide() {
    playerSelect->Hide();
    Off();
}

void PopupChatNormal::ResetChatScroll() {
    ScreenStyles::ScrollViewPosInit(*scrollView, *scrollView->GetPanel());
}

void PopupChatNormal::ClickCloseWarning() {
    warningObj->Off();
    // The layout is settled first, because the scroll position and the stacking depend on the room
    // that the warning has left.
    LayOutAgain(*GetObject());
    ResetChatScroll();
    StackUp(*scrollView, _chatObjList.Objects());
}

// While the connection is lost there is no channel, and what was said stays.
void PopupChatNormal::UpdateMessage() {
    const ClientChatChannelInstance* channel = ChatManager::GetInstance()->Channels.Find(_channel);
    if (!channel || !IsActive()) return;
    std::vector<const ChatMessage*> shown;
    for (const ChatMessage& message : channel->MessageList) {
        if (IsText(message)) shown.push_back(&message);
    }
    for (const auto& [id, row] : _chatObjList.All()) row->UpdateRegistTime();
    _chatObjList.Show(
        *messagePattern, shown, [](const ChatMessage* message) { return message->Id; },
        [this](const ChatMessage* message, PopupChatMessageObj& row) {
            // The handler keeps the id and not the pointer, as the channel's list may have changed
            // by the time of the tap. ClickMessage looks the message up again.
            row.Set(LineOf(*message), Bound(this, [this, id = message->Id] { ClickMessage(id); }));
        });
    StackUp(*scrollView, _chatObjList.Objects());
    PlacePlayerSelect();
}

// ---- the menu beside a message ----

void PopupChatNormal::ClickMessage(uint64_t messageId) {
    // Must run while _selectedId still names the former row, so that this row gets its time back.
    // It also means that a tap on an own message just closes the menu.
    playerSelect->Hide();
    const ClientChatChannelInstance* channel = ChatManager::GetInstance()->Channels.Find(_channel);
    if (!channel) return;
    auto message = std::ranges::find(channel->MessageList, messageId, &ChatMessage::Id);
    if (message == channel->MessageList.end() || message->Sender.Id == ChatManager::GetInstance()->UserId)
        return;
    _selectedId = messageId;
    playerSelect->Show(message->Sender);
    _chatObjList.Find(messageId)->SetFocus(true);
    PlacePlayerSelect();
}

// It goes with its message, and when that has left.
void PopupChatNormal::PlacePlayerSelect() {
    constexpr float gap = 12;
    if (_selectedId == 0) return;
    const PopupChatMessageObj* row = _chatObjList.Find(_selectedId);
    // Hide also clears _selectedId, so the next update returns at the check above.
    if (!row) return playerSelect->Hide();
    Rect window = scrollView->GetPanel()->Area(), bubble = row->BubbleArea(),
         menu = ElementOn(*playerSelect->GetObject())->Area();
    glm::vec3 place = row->GetObject()->LocalPosition();
    // Right of the bubble, unless the menu would leave the window: a bubble ending at 900, a
    // window ending at 1000 and a menu 200 wide give min(912, 788) = 788, and the menu covers part
    // of the bubble.
    float left = std::min(place.x + bubble.Right() + gap, window.Right() - menu.width - gap);
    playerSelect->GetObject()->SetLocalPosition({left - menu.x, place.y + bubble.y - menu.y, 0});
}

void PopupChatNormal::ForgetSelected() {
    // Hide is also called with no menu open or after the rows were cleared, so a missing row is
    // normal here.
    if (PopupChatMessageObj* row = _chatObjList.Find(_selectedId)) row->SetFocus(false);
    _selectedId = 0;
}

}  // namespace vyr

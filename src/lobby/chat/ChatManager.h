// The chat with other players: one channel for all, and one for each friendship room.
#pragma once
#include "app/ports/ChatPort.h"
#include "core/common/JsonFields.h"
#include "engine/Engine.h"
#include "net/chat/ChatService.h"

namespace vyr {

ENUM(ChatMessageType, int32_t, Message)

// Who speaks: it travels with each message.
struct ChatMessageData {
    ChatMessageType MessageType{};
    uint32_t PlayerId = 0;
    int32_t OutlineClassId = 0;
    int32_t ChatBoxClassId = 0;
    int32_t PlayerLevel = 0;
    int32_t LeaderUnitClassId = 0;
    int32_t BettingSchoolId = 0;  // of the league's game that is on the air

    static constexpr const char* Key = "ChatMessageData";  // of the metadata
    static std::optional<ChatMessageData> Of(const ChatMessage& message);
    static ChatMessageData OfPlayer();
    NAMED_FIELDS(MessageType, PlayerId, OutlineClassId, ChatBoxClassId, PlayerLevel, LeaderUnitClassId,
                 BettingSchoolId)
};

struct ClientChatChannelInstance {
    static constexpr size_t MostMessages = 20;

    std::string ChannelId;
    std::vector<ChatMessage> MessageList;  // oldest first

    void AddMessage(const ChatMessage& message);
};

class ChatManager : public Service, public ChatPort {
  public:
    ChatManager() { Open(); }
    static ChatManager* GetInstance() { return &Engine::Get<ChatManager>(); }

    Dict<ChatChannelType, ClientChatChannelInstance> Channels{Present};  // those that are joined
    std::string UserId;                                                  // the player's own in the chat

    bool IsInit() const override { return _service != nullptr; }
    void Init(const std::string& appId) override;  // once
    void LoginCheck(Result end) override;
    void JoinGlobalChannel(Result end) override;
    void JoinChannel(ChatChannelType type, const std::string& channelId, Result end);
    void LeaveChannel(ChatChannelType type, Action end) override;
    void SendMessage(ChatChannelType type, const std::string& text);
    void SetBlock(const std::string& userId, bool isBlocked, Action end, ChatService::Refused refused);
    void SetReceivedMessageAction(Action action) { _receivedMessageAction = std::move(action); }

    void DisconnectChatCheck() override;
    void ReconnectChannels(Action end) override;

    void OnTouches() override;  // of Service: once a frame

  private:
    void LogIn(const std::string& userId, const std::string& token, Result end);
    void GetBlockUserList(const std::string& lastUser, Result end);
    void CreateChannel(ChatChannelType type, const std::string& channelId, Result end);
    void AddChannel(ChatChannelType type, const std::string& channelId, Result end);
    void AddMessage(const ChatMessage& message);
    void LogoutCheck();
    static void ShowError(const Result& end);

    std::unique_ptr<ChatService> _service;
    uint32_t _playerId = 0;  // for whom it has logged in; 0: nobody
    std::string _globalChannelId;
    Action _receivedMessageAction;
    std::string _disconnectedChannel;  // to join again; only that for all
};

}  // namespace vyr

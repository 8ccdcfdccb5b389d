// The chat with other players: one channel for all, and one for each friendship room.
#pragma once
#include "core/common/JsonFields.h"
#include "engine/Engine.h"
#include "net/chat/ChatService.h"
#include "ui/ports/ChatPort.h"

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

    void AddMessage(const ChatMessage& message);  // one that is there already changes nothing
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
    void SendMessage(ChatChannelType type, const std::string& text, Action sent = {});
    void SetBlock(const std::string& userId, bool isBlocked, Action end, ChatService::Refused refused);
    void ShowPopup(ChatChannelType channel, bool showClan, Object* parent) override;
    void SetReceivedMessageAction(Action action) { _receivedMessageAction = std::move(action); }

    bool IsWaiting() const override { return _service && _service->IsWaiting(); }
    void DisconnectChatCheck() override;
    void ReconnectChannels(Action end) override;

    void OnTouches() override;  // of Service: once a frame

  private:
    void AskService(ChatOrder order, ChatService::Done done, ChatService::Refused refused);
    bool IsLoggedIn() const;
    void FindService(Result end);
    void LogIn(const std::string& userId, const std::string& token, Result end);
    void GetBlockUserList(const std::string& lastUser, Result end);
    void CreateChannel(ChatChannelType type, const std::string& channelId, Result end);
    void AddChannel(ChatChannelType type, const std::string& channelId, Result end);
    void AddMessage(const ChatMessage& message);
    void Ring(const ChatMessage& message);
    void LeaveAll();
    static void ShowError(const Result& end);

    std::unique_ptr<ChatService> _service;
    uint32_t _playerId = 0;  // who has logged in, and whose block list is known; 0: nobody
    uint32_t _session = 0;   // of that login
    std::string _globalChannelId;
    Action _receivedMessageAction;
    double _silentUntil = 0;
    bool _isGlobalLost = false;  // with the connection: it is joined again
};

}  // namespace vyr

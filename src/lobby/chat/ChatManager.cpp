#include "lobby/chat/ChatManager.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/OnAirTimes.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/OnAirInstances.h"
#include "data/records/PlayerTitleInstance.h"
#include "engine/Clock.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/ChatMessages.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

// ---- messages ----

// The school that the player has bet on, while its game is on the air.
static int32_t GetBettingSchool() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    if (!info || info->Games.empty() || !info->Betting) return 0;
    const OnAirGameLeagueInstance& game = *info->Games[0];
    DateTime now = InfoManager::Now(), start = OnAirTimes::GetCurrentStartGameDate(*info);
    bool isOnAir = start <= now && now <= start.AddSeconds(game.PlayTime);
    if (!isOnAir || info->Betting->BettingCount == 0 || info->Betting->SelectTeam == 0) return 0;
    return info->Betting->SelectTeam == 1 ? game.School_1 : game.School_2;
}

ChatMessageData ChatMessageData::OfPlayer() {
    const ClientPlayerInstance& player = *MyPlayer();
    auto classOf = [](const std::shared_ptr<PlayerTitleItemInstance>& item) {
        return item ? item->ClassId : 0;
    };
    ChatMessageData data;
    data.PlayerId = player.Id;
    data.PlayerLevel = player.Level();
    data.LeaderUnitClassId = player.LeaderUnitClassId;
    if (player.PlayerTitle) {
        data.OutlineClassId = classOf(player.PlayerTitle->Outline);
        data.ChatBoxClassId = classOf(player.PlayerTitle->ChatBox);
    }
    data.BettingSchoolId = GetBettingSchool();
    return data;
}

std::optional<ChatMessageData> ChatMessageData::Of(const ChatMessage& message) {
    const std::string* json = message.Metadata.Find(Key);
    if (!json) return std::nullopt;
    try {
        ChatMessageData data;
        ReadJson(*json, data);
        return data;
    } catch (const Error&) {
        return std::nullopt;
    }
}

void ClientChatChannelInstance::AddMessage(const ChatMessage& message) {
    MessageList.push_back(message);
    if (MessageList.size() > MostMessages) MessageList.erase(MessageList.begin());
}

// Into its channel, unless the player does not want to hear the sender.
void ChatManager::AddMessage(const ChatMessage& message) {
    if (std::ranges::count(MyPlayer()->ChatBlockUserIdList, message.Sender.Id)) return;
    for (auto& [type, channel] : Channels) {
        if (channel.ChannelId != message.ChannelId) continue;
        channel.AddMessage(message);
        if (_receivedMessageAction) _receivedMessageAction();
        return;
    }
}

void ChatManager::SendMessage(ChatChannelType type, const std::string& text) {
    const ClientChatChannelInstance* channel = Channels.Find(type);
    if (!channel) return;
    FrontUiManager::SetScreenLock(true);
    ChatOrder order{.Action = ChatAction::Send, .ChannelId = channel->ChannelId, .Text = text};
    order.Metadata.Add(ChatMessageData::Key, ToJson(ChatMessageData::OfPlayer()));
    _service->Ask(
        std::move(order),
        [this, type](const ChatAnswer& answer) {  // shown whomever the player has blocked
            FrontUiManager::SetScreenLock(false);
            ClientChatChannelInstance* joined = Channels.Find(type);
            if (!joined || answer.Messages.empty()) return;
            joined->AddMessage(answer.Messages[0]);
            if (_receivedMessageAction) _receivedMessageAction();
        },
        [](int32_t) {
            FrontUiManager::SetScreenLock(false);
            FrontUiManager::ShowToast(LanguageKey::ChatSendMessageError);
        });
}

// ---- the login ----

void ChatManager::Init(const std::string& appId) {
    if (_service) return;
    _service = std::make_unique<ChatService>(appId);
    _service->Received = [this](const ChatMessage& message) {
        if (MyPlayer()) AddMessage(message);
    };
}

void ChatManager::OnTouches() {
    if (_service) _service->Update(Clock::RealDelta());
}

void ChatManager::ShowError(const Result& end) {
    FrontUiManager::CloseLoading();
    FrontUiManager::ShowToast(LanguageKey::ChatConnectError);
    if (end) end(false);
}

void ChatManager::LoginCheck(Result end) {
    if (_playerId == MyPlayer()->Id) return end(true);
    if (!_service) return ShowError(end);
    Ask(
        WebRequestChatGetToken(),
        [this, end](const WebResponseChatGetToken& answer) {
            LogIn(answer.UserId.OrEmpty(), answer.Token.OrEmpty(), end);
        },
        [end](int32_t error) { ShowRefusal(error, [end] { ShowError(end); }); });
}

void ChatManager::LogIn(const std::string& userId, const std::string& token, Result end) {
    FrontUiManager::ShowLoading();
    _service->Ask(
        {.Action = ChatAction::LogIn, .UserId = userId, .Token = token},
        [=, this](const ChatAnswer&) {
            FrontUiManager::CloseLoading();
            _playerId = MyPlayer()->Id;
            UserId = userId;
            MyPlayer()->ChatBlockUserIdList.clear();
            GetBlockUserList("", end);
        },
        [end](int32_t) { ShowError(end); });
}

// Page by page until an empty one.
void ChatManager::GetBlockUserList(const std::string& lastUser, Result end) {
    FrontUiManager::ShowLoading();
    _service->Ask(
        {.Action = ChatAction::GetBlocked, .TargetId = lastUser},
        [this, end](const ChatAnswer& page) {
            auto& blocked = MyPlayer()->ChatBlockUserIdList;
            for (const ChatUser& user : page.Users) blocked.push_back(user.Id);
            if (!page.Users.empty()) return GetBlockUserList(page.Users.back().Id, end);
            auto complete = [end](bool) {
                FrontUiManager::CloseLoading();
                end(true);
            };
            blocked.empty() ? complete(true) : MyPlayer()->RefreshUserBlockList(complete);
        },
        [end](int32_t) { ShowError(end); });
}

void ChatManager::SetBlock(const std::string& userId, bool isBlocked, Action end,
                           ChatService::Refused refused) {
    _service->Ask(
        {.Action = isBlocked ? ChatAction::Block : ChatAction::Unblock, .TargetId = userId},
        [=](const ChatAnswer&) {
            auto& blocked = MyPlayer()->ChatBlockUserIdList;
            std::erase(blocked, userId);
            if (isBlocked) blocked.push_back(userId);
            if (end) end();
        },
        std::move(refused));
}

// ---- channels ----

void ChatManager::JoinGlobalChannel(Result end) {
    if (!_globalChannelId.empty()) return JoinChannel(ChatChannelType::Global, _globalChannelId, end);
    Ask(
        WebRequestChatGetChannelId(),
        [this, end](const WebResponseChatGetChannelId& answer) {
            _globalChannelId = answer.ChannelId.OrEmpty();
            JoinChannel(ChatChannelType::Global, _globalChannelId, end);
        },
        [](int32_t error) { ShowRefusal(error, [] { ShowError(nullptr); }); });
}

void ChatManager::JoinChannel(ChatChannelType type, const std::string& channelId, Result end) {
    if (Channels.Contains(type)) return end(true);
    FrontUiManager::ShowLoading();
    _service->Ask(
        {.Action = ChatAction::Join, .ChannelId = channelId},
        [=, this](const ChatAnswer&) { AddChannel(type, channelId, end); },
        [=, this](int32_t status) {
            if (status == ChatStatus::NoChannel && type != ChatChannelType::Global)
                return CreateChannel(type, channelId, end);
            ShowError(end);
        });
}

void ChatManager::CreateChannel(ChatChannelType type, const std::string& channelId, Result end) {
    _service->Ask(
        {.Action = ChatAction::Create, .ChannelId = channelId},
        [=, this](const ChatAnswer&) { AddChannel(type, channelId, end); },
        [end](int32_t) { ShowError(end); });
}

// With what was said there. Without that it is joined all the same.
void ChatManager::AddChannel(ChatChannelType type, const std::string& channelId, Result end) {
    FrontUiManager::CloseLoading();
    Channels.Set(type, {channelId, {}});
    _service->Ask(
        {.Action = ChatAction::GetMessages, .ChannelId = channelId},
        [this, end](const ChatAnswer& answer) {
            for (size_t i = answer.Messages.size(); i-- > 0;) AddMessage(answer.Messages[i]);
            end(true);
        },
        [end](int32_t) { end(true); });
}

void ChatManager::LeaveChannel(ChatChannelType type, Action end) {
    const ClientChatChannelInstance* channel = Channels.Find(type);
    if (!channel) {
        if (end) end();
        return;
    }
    std::string channelId = channel->ChannelId;
    Channels.Remove(type);
    auto over = [end](auto&&) {
        if (end) end();
    };
    _service->Ask({.Action = ChatAction::Leave, .ChannelId = channelId}, over, over);
}

// ---- the game's own connection is lost, and back ----

void ChatManager::DisconnectChatCheck() {
    _disconnectedChannel.clear();
    LogoutCheck();
}

void ChatManager::LogoutCheck() {
    if (Channels.empty()) {
        _playerId = 0;  // the next login takes a new token
        return;
    }
    const auto& [type, channel] = *Channels.begin();
    if (type == ChatChannelType::Global) _disconnectedChannel = channel.ChannelId;
    LeaveChannel(type, [this] { LogoutCheck(); });
}

void ChatManager::ReconnectChannels(Action end) {
    if (std::exchange(_disconnectedChannel, "").empty()) {
        if (end) end();
        return;
    }
    JoinGlobalChannel([end](bool) {
        if (end) end();
    });
}

}  // namespace vyr

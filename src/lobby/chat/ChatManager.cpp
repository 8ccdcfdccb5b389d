/*
 * Keeps the player's chat: the login, the joined channels with their latest messages, and the ids
 * of blocked players. Requests to the chat service go through AskService and continue in its
 * callbacks, so logging in and joining are chains of steps that finish by calling the caller's
 * Result. Messages come into Channels from the service's Received, from the history read on
 * joining and from the answer to the player's own sending. LoginCheck has to succeed before a
 * channel is joined, since it sees to the service, the token and the block list.
 */
#include "lobby/chat/ChatManager.h"

#include "app/GameSession.h"
#include "app/SceneFlow.h"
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
#include "lobby/chat/ChatSpeaker.h"
#include "lobby/chat/PopupChat.h"
#include "net/LoginWork.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/ChatMessages.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

// ---- messages ----

// The school that the player has bet on, while its game is on the air.
static int32_t GetBettingSchool() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    // 0 stands for no school. Only the first game of the list is looked at.
    if (!info || info->Games.empty() || !info->Betting) return 0;
    const OnAirGameLeagueInstance& game = *info->Games[0];
    DateTime now = InfoManager::Now(), start = OnAirTimes::GetCurrentStartGameDate(*info);
    // Both ends count: a game that starts at 12:00:00 with a PlayTime of 300 is still on the air
    // at 12:05:00.
    bool isOnAir = start <= now && now <= start.AddSeconds(game.PlayTime);
    if (!isOnAir || info->Betting->BettingCount == 0 || info->Betting->SelectTeam == 0) return 0;
    return info->Betting->SelectTeam == 1 ? game.School_1 : game.School_2;
}

ChatMessageData ChatMessageData::OfPlayer() {
    const ClientPlayerInstance& player = *MyPlayer();
    ChatMessageData data;
    data.PlayerId = player.Id;
    data.PlayerLevel = player.Level();
    data.LeaderUnitClassId = player.LeaderUnitClassId;
    // Without a title record both ids stay 0, the same as for items that have run out.
    if (player.PlayerTitle) {
        data.OutlineClassId = GetWornClassId(player.PlayerTitle->Outline);
        data.ChatBoxClassId = GetWornClassId(player.PlayerTitle->ChatBox);
    }
    data.BettingSchoolId = GetBettingSchool();
    return data;
}

std::optional<ChatMessageData> ChatMessageData::Of(const ChatMessage& message) {
    const std::string* json = message.Metadata.Find(Key);
    if (!json) return std::nullopt;
    // Metadata that cannot be read gives the same answer as metadata that is not there, so a
    // caller has one case to handle and nothing to catch.
    try {
        ChatMessageData data;
        ReadJson(*json, data);
        return data;
    } catch (const Error&) {
        return std::nullopt;
    }
}

void ClientChatChannelInstance::AddMessage(const ChatMessage& message) {
    // A message can come by more than one way, such as the history and Received. Its id keeps it
    // from being listed twice.
    if (std::ranges::count(MessageList, message.Id, &ChatMessage::Id)) return;
    MessageList.push_back(message);
    // Each call adds at most one, so taking one away is enough: the 21st message pushes out the
    // oldest.
    if (MessageList.size() > MostMessages) MessageList.erase(MessageList.begin());
}

// Into its channel, unless the player does not want to hear the sender.
void ChatManager::AddMessage(const ChatMessage& message) {
    if (std::ranges::count(MyPlayer()->ChatBlockUserIdList, message.Sender.Id)) return;
    for (auto& [type, channel] : Channels) {
        // A message for a channel that is not joined falls through the loop and is dropped,
        // without a call of the action.
        if (channel.ChannelId != message.ChannelId) continue;
        channel.AddMessage(message);
        if (_receivedMessageAction) _receivedMessageAction();
        return;
    }
}

// In the lobby, and not for each of a lively talk.
void ChatManager::Ring(const ChatMessage& message) {
    constexpr double seconds = 30;
    bool isHeard = message.Sender.Id != UserId && SceneFlow::IsLobbyScene(SceneFlow::CurrentScene()) &&
                   !std::ranges::count(MyPlayer()->ChatBlockUserIdList, message.Sender.Id);
    // Messages that are not heard return before _silentUntil is set, so they do not use up the
    // pause. A ring at 100 s keeps the next ones quiet until 130 s, and those do not make the
    // pause longer.
    if (!isHeard || Clock::RealTime() < _silentUntil) return;
    _silentUntil = Clock::RealTime() + seconds;
    SoundManager::PlaySfxFile("message");
}

void ChatManager::SendMessage(ChatChannelType type, const std::string& text, Action sent) {
    const ClientChatChannelInstance* channel = Channels.Find(type);
    if (!channel) return FrontUiManager::ShowToast(LanguageKey::ChatSendMessageError);
    // Both callbacks below have to lift this lock, or the screen would stay locked after the
    // answer.
    FrontUiManager::SetScreenLock(true);
    ChatOrder order{.Action = ChatAction::Send, .ChannelId = channel->ChannelId, .Text = text};
    // The details are those at the moment of sending. ChatMessageData::Of reads them back under
    // the same key.
    order.Metadata.Add(ChatMessageData::Key, ToJson(ChatMessageData::OfPlayer()));
    AskService(
        std::move(order),
        [this, type, sent](const ChatAnswer& answer) {  // shown whomever the player has blocked
            FrontUiManager::SetScreenLock(false);
            // Looked up again by type, because the channel may have been left while the request
            // was under way, and the pointer from above would then be stale.
            ClientChatChannelInstance* joined = Channels.Find(type);
            if (joined && !answer.Messages.empty()) joined->AddMessage(answer.Messages[0]);
            if (_receivedMessageAction) _receivedMessageAction();
            if (sent) sent();
        },
        [](int32_t) {
            FrontUiManager::SetScreenLock(false);
            FrontUiManager::ShowToast(LanguageKey::ChatSendMessageError);
        });
}

// What is answered to a player who has signed out reaches nobody.
void ChatManager::AskService(ChatOrder order, ChatService::Done done, ChatService::Refused refused) {
    // Needs _service, which Init makes.
    _service->Ask(std::move(order), InSession(LoginWork::Keep(std::move(done))),
                  InSession(LoginWork::Keep(std::move(refused))));
}

// ---- the login ----

void ChatManager::Init(const std::string& appId) {
    // A second call changes nothing. An empty id leaves the chat without a service, which
    // FindService reports as an error.
    if (_service || appId.empty()) return;
    _service = std::make_unique<ChatService>(appId);
    _service->Received = [this](const ChatMessage& message) {
        // This callback does not pass through AskService and its wrappers, so it has to check by
        // itself that there is a player: AddMessage and Ring both read the player's block list.
        if (!MyPlayer()) return;
        AddMessage(message);
        Ring(message);
    };
}

void ChatManager::OnTouches() {
    if (_service) _service->Update(Clock::RealDelta());
}

void ChatManager::ShowError(const Result& end) {
    FrontUiManager::CloseLoading();
    FrontUiManager::ShowToast(LanguageKey::ChatConnectError);
    // The caller may have nothing to be told: ShowPopup passes nullptr.
    if (end) end(false);
}

bool ChatManager::IsLoggedIn() const {
    // A login counts for one player in one session; if either differs, LoginCheck logs in again.
    // DisconnectChatCheck sets _playerId to 0 to bring that about.
    return _playerId == MyPlayer()->Id && _session == GameSession::Number();
}

void ChatManager::LoginCheck(Result end) {
    // FindService comes back here once Init has made the service.
    if (!_service) return FindService(end);
    if (IsLoggedIn()) return end(true);
    LeaveAll();  // they were joined by an earlier login
    Ask(
        WebRequestChatGetToken(),
        [this, end](const WebResponseChatGetToken& answer) {
            LogIn(answer.UserId.OrEmpty(), answer.Token.OrEmpty(), end);
        },
        [end](int32_t error) { ShowRefusal(error, [end] { ShowError(end); }); });
}

// The sign-in has not got its address.
void ChatManager::FindService(Result end) {
    Ask(
        WebRequestChatGetAppId(),
        [this, end](const WebResponseChatGetAppId& answer) {
            Init(answer.ChatAppId.OrEmpty());
            // Init makes no service from an empty id. Going to ShowError then keeps LoginCheck and
            // FindService from calling each other without end.
            _service ? LoginCheck(end) : ShowError(end);
        },
        [end](int32_t error) { ShowRefusal(error, [end] { ShowError(end); }); });
}

void ChatManager::LogIn(const std::string& userId, const std::string& token, Result end) {
    FrontUiManager::ShowLoading();
    AskService(
        {.Action = ChatAction::LogIn, .UserId = userId, .Token = token},
        [=, this](const ChatAnswer&) {
            // Ring compares senders with this id, so that the player's own messages make no sound.
            UserId = userId;
            // GetBlockUserList appends page after page, so the ids of an earlier login have to go
            // before the first page is asked for.
            MyPlayer()->ChatBlockUserIdList.clear();
            GetBlockUserList("", end);
        },
        [end](int32_t) { ShowError(end); });
}

// Page by page until an empty one. Without all of them the player has not logged in.
void ChatManager::GetBlockUserList(const std::string& lastUser, Result end) {
    AskService(
        {.Action = ChatAction::GetBlocked, .TargetId = lastUser},
        [this, end](const ChatAnswer& page) {
            auto& blocked = MyPlayer()->ChatBlockUserIdList;
            for (const ChatUser& user : page.Users) blocked.push_back(user.Id);
            // The last id of a page marks where the next one starts. With pages of 20, a list of
            // 45 takes four requests: 20, 20, 5 and an empty page.
            if (!page.Users.empty()) return GetBlockUserList(page.Users.back().Id, end);
            // Set only after the last page, so that IsLoggedIn is not true while the block list is
            // incomplete.
            _playerId = MyPlayer()->Id;
            _session = GameSession::Number();
            // The result of this refresh is ignored: the ids that AddMessage filters by are
            // complete already, so the login counts as done.
            MyPlayer()->RefreshUserBlockList([end](bool) {
                FrontUiManager::CloseLoading();
                end(true);
            });
        },
        [end](int32_t) { ShowError(end); });
}

void ChatManager::SetBlock(const std::string& userId, bool isBlocked, Action end,
                           ChatService::Refused refused) {
    // The lists change only when the service has agreed; a refusal leaves them as they were.
    AskService(
        {.Action = isBlocked ? ChatAction::Block : ChatAction::Unblock, .TargetId = userId},
        [=](const ChatAnswer&) {
            ClientPlayerInstance& player = *MyPlayer();
            // Taken out in both cases, so that blocking somebody a second time does not list the
            // id twice.
            std::erase(player.ChatBlockUserIdList, userId);
            // Blocking touches only the ids. Unblocking also removes the player's record from
            // ChatBlockUserList, found by its chat id, so that PopupChatLockManager can show the
            // shorter list at once.
            if (isBlocked)
                player.ChatBlockUserIdList.push_back(userId);
            else
                std::erase_if(player.ChatBlockUserList,
                              [&](const auto& other) { return ChatUserOf(other->Id) == userId; });
            if (end) end();
        },
        [refused](int32_t status) {
            if (refused) refused(status);
        });
}

// ---- channels ----

void ChatManager::JoinGlobalChannel(Result end) {
    // The id is asked for once and kept for later joins.
    if (!_globalChannelId.empty()) return JoinChannel(ChatChannelType::Global, _globalChannelId, end);
    Ask(
        WebRequestChatGetChannelId(),
        [this, end](const WebResponseChatGetChannelId& answer) {
            _globalChannelId = answer.ChannelId.OrEmpty();
            JoinChannel(ChatChannelType::Global, _globalChannelId, end);
        },
        [end](int32_t error) { ShowRefusal(error, [end] { ShowError(end); }); });
}

void ChatManager::JoinChannel(ChatChannelType type, const std::string& channelId, Result end) {
    // There is one channel for each type. If the type is joined, this succeeds at once, and the
    // channelId is not compared.
    if (Channels.Contains(type)) return end(true);
    FrontUiManager::ShowLoading();
    AskService(
        {.Action = ChatAction::Join, .ChannelId = channelId},
        [=, this](const ChatAnswer&) { AddChannel(type, channelId, end); },
        [=, this](int32_t status) {
            // A channel other than the global one is created by whoever finds it missing. The
            // loading display stays on until AddChannel or ShowError closes it.
            if (status == ChatStatus::NoChannel && type != ChatChannelType::Global)
                return CreateChannel(type, channelId, end);
            ShowError(end);
        });
}

void ChatManager::CreateChannel(ChatChannelType type, const std::string& channelId, Result end) {
    AskService(
        {.Action = ChatAction::Create, .ChannelId = channelId},
        [=, this](const ChatAnswer&) { AddChannel(type, channelId, end); },
        [end](int32_t) { ShowError(end); });
}

// With what was said there. Without that it is joined all the same.
void ChatManager::AddChannel(ChatChannelType type, const std::string& channelId, Result end) {
    FrontUiManager::CloseLoading();
    // The channel has to be in Channels before its history arrives, since AddMessage drops what
    // belongs to no joined channel.
    Channels.Set(type, {channelId, {}});
    AskService(
        {.Action = ChatAction::GetMessages, .ChannelId = channelId},
        [this, end](const ChatAnswer& answer) {
            // Walked from the back, so that an answer of 3, 2, 1 is added as 1, 2, 3, the order of
            // MessageList. AddMessage also leaves out blocked senders here.
            for (size_t i = answer.Messages.size(); i-- > 0;) AddMessage(answer.Messages[i]);
            end(true);
        },
        [end](int32_t) { end(true); });
}

void ChatManager::LeaveChannel(ChatChannelType type, Action end) {
    // Leaving the global channel also calls off joining it again after a lost connection.
    if (type == ChatChannelType::Global) _isGlobalLost = false;
    auto over = [end] {
        if (end) end();
    };
    const ClientChatChannelInstance* channel = Channels.Find(type);
    if (!channel) return over();
    // Copied first, because Remove ends the channel that the pointer refers to.
    std::string channelId = channel->ChannelId;
    // Removed without waiting for the service. Messages that still arrive are dropped, and a
    // refusal ends in the same way as an agreement.
    Channels.Remove(type);
    AskService({.Action = ChatAction::Leave, .ChannelId = channelId}, [over](const ChatAnswer&) { over(); },
               [over](int32_t) { over(); });
}

void ChatManager::LeaveAll() {
    for (ChatChannelType type : Channels.Keys()) LeaveChannel(type, nullptr);
}

// ---- the game's own connection is lost, and back ----

void ChatManager::DisconnectChatCheck() {
    // Read before LeaveAll and written back after it, because LeaveChannel clears the flag for the
    // global channel. The old value counts too, so a second loss before the reconnection does not
    // forget the channel.
    bool isGlobalLost = _isGlobalLost || Channels.Contains(ChatChannelType::Global);
    LeaveAll();
    _isGlobalLost = isGlobalLost;
    _playerId = 0;  // the next login takes a new token
}

void ChatManager::ReconnectChannels(Action end) {
    // Runs after success and failure alike: the flag is cleared and the caller goes on, so a
    // failed attempt is not repeated from here.
    auto over = [this, end](bool) {
        _isGlobalLost = false;
        if (end) end();
    };
    // If the global channel was not lost, the caller goes on at once, without a login.
    if (!_isGlobalLost) return over(true);
    LoginCheck([=, this](bool isLoggedIn) { isLoggedIn ? JoinGlobalChannel(over) : over(false); });
}

// ---- its popup ----

void ChatManager::ShowPopup(ChatChannelType channel, bool showClan, Object* parent) {
    // Login and joining take time, and the parent may be gone by then; the popup is then not
    // shown. A call that had no parent from the start still shows it.
    auto show = [=, place = Ref<Object>(parent)](bool isJoined) {
        if (isJoined && (place || !parent)) PopupManager::Show<PopupChat>({channel, showClan}, place);
    };
    LoginCheck([=, this](bool isLoggedIn) {
        if (!isLoggedIn) return;
        if (channel == ChatChannelType::Global) return JoinGlobalChannel(show);
        // Channels other than the global one are not joined here. The caller has to have joined
        // them, or the player gets the error message.
        Channels.Contains(channel) ? show(true) : ShowError(nullptr);
    });
}

}  // namespace vyr

// The game in the chat, against the local server.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "lobby/chat/ChatManager.h"

namespace vyr {
namespace {

TEST_F(GameTest, ThePlayerTalksWithTheNeighbours) {
    GoToLobby();
    ChatManager& chat = *ChatManager::GetInstance();
    ASSERT_TRUE(chat.IsInit());
    bool isJoined = false;
    // The channel is joined from within the login's callback, because it needs the login to be
    // done.
    chat.LoginCheck([&](bool isDone) {
        EXPECT_TRUE(isDone);
        chat.JoinGlobalChannel([&](bool isThere) { isJoined = isThere; });
    });
    Until([&] { return isJoined; });
    // Looks the channel up at each call. DisconnectChatCheck empties Channels below, and a
    // reference kept from before would then point to nothing.
    auto messages = [&]() -> const std::vector<ChatMessage>& {
        return chat.Channels.At(ChatChannelType::Global).MessageList;
    };
    EXPECT_GE(messages().size(), 10U);

    int news = 0;
    // The action refers to a local variable, so it is taken away again at the end of the test.
    chat.SetReceivedMessageAction([&] { news++; });
    chat.SendMessage(ChatChannelType::Global, "Hello!");
    Until([&] { return messages().back().Text == "Hello!"; });
    EXPECT_GT(news, 0);
    EXPECT_EQ(messages().back().Sender.Id, chat.UserId);
    // The sender's level travels with the message and is read back from it.
    EXPECT_EQ(ChatMessageData::Of(messages().back())->PlayerLevel, GameManager::MyPlayer()->Level());
    EXPECT_GT(ChatMessageData::Of(messages().front())->LeaderUnitClassId, 0);

    // The channel for all is joined again when the game's connection is back.
    chat.DisconnectChatCheck();
    EXPECT_TRUE(chat.Channels.empty());
    bool isBack = false;
    chat.ReconnectChannels([&] { isBack = true; });
    Until([&] { return isBack; });
    EXPECT_TRUE(chat.Channels.Contains(ChatChannelType::Global));

    // Who is blocked is not heard.
    std::string other = messages().front().Sender.Id;
    bool isBlocked = false;
    chat.SetBlock(other, true, [&] { isBlocked = true; }, nullptr);
    Until([&] { return isBlocked; });
    EXPECT_EQ(GameManager::MyPlayer()->ChatBlockUserIdList, std::vector<std::string>{other});
    chat.SetReceivedMessageAction(nullptr);
}

}  // namespace
}  // namespace vyr

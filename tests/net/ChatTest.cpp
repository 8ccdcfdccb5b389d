// The chat service of the local server, and its client.
#include "TesterFixture.h"
#include "net/chat/ChatService.h"
#include "net/web/ChatMessages.h"
#include "server/clan/Neighbours.h"

namespace vyr {
namespace {

// Talks with the chat service of the local server through the game's own client. The fixture
// fetches the app id and a token and prepares the login order, but leaves sending it to the test,
// as joining before it is refused. Say sends one order and keeps updating the client until a
// status has come back. What arrives unasked goes through Received into news, apart from the
// answers.
class ChatTest : public TesterFixture {
  protected:
    ChatTest() {
        chat.Received = [this](const ChatMessage& message) { news.push_back(message.Text); };
        auto token = Ask<WebResponseChatGetToken>(WebRequestChatGetToken());
        login.Action = ChatAction::LogIn;
        login.UserId = token.UserId.OrEmpty();
        login.Token = token.Token.OrEmpty();
    }
    // Exactly one of the two callbacks is expected to set the status. When an order is refused the
    // returned answer stays empty, so only successful ones are worth reading.
    ChatAnswer Say(ChatOrder order, int32_t expected = ChatStatus::Success) {
        std::optional<int32_t> status;
        ChatAnswer result;
        chat.Ask(
            std::move(order),
            [&](const ChatAnswer& answer) {
                status = ChatStatus::Success;
                result = answer;
            },
            [&](int32_t code) { status = code; });
        // The callbacks hold references to the locals above, so the method must not return before
        // one of them has run.
        Wait([&] { return status.has_value(); });
        EXPECT_EQ(status, expected);
        return result;
    }
    template <class Condition>
    void Wait(Condition isSo) {
        // The client is updated before the condition is asked, so each try gives it a chance to
        // bring in something new.
        Until([&] {
            chat.Update(0.5f);
            return isSo();
        });
    }

    // Member initializers run before the constructor's body, so the app id is asked for ahead of
    // the token.
    ChatService chat{Ask<WebResponseChatGetAppId>(WebRequestChatGetAppId()).ChatAppId.OrEmpty()};
    ChatOrder login;
    std::vector<std::string> news;
};

TEST_F(ChatTest, NeighboursTalkAndAreHeard) {
    Say({.Action = ChatAction::Join, .ChannelId = "all"}, ChatStatus::NotLoggedIn);
    EXPECT_EQ(Say(login).User.Name, "Tester");
    Say({.Action = ChatAction::Join, .ChannelId = "all"});
    auto before = Say({.Action = ChatAction::GetMessages, .ChannelId = "all"}).Messages;
    ASSERT_GE(before.size(), 10U);
    // The newest message comes first, and the later look at after[0] relies on it.
    EXPECT_GT(before[0].Date, before[1].Date);
    EXPECT_TRUE(before[0].Metadata.Contains("ChatMessageData"));

    auto sent = Say({.Action = ChatAction::Send, .ChannelId = "all", .Text = "Hello!"}).Messages;
    ASSERT_EQ(sent.size(), 1U);
    EXPECT_EQ(sent[0].Sender.Id, login.UserId);
    // One letter over the limit gets no answer. The next order keeps its text at the limit and is
    // made too big by its metadata instead.
    std::string longest(ChatMessage::MaxTextLength, 'a');
    Say({.Action = ChatAction::Send, .ChannelId = "all", .Text = longest + "a"}, ChatStatus::NoAnswer);
    ChatOrder chatty{.Action = ChatAction::Send, .ChannelId = "all", .Text = longest};
    chatty.Metadata.Add("Life", std::string(5000, 'a'));
    Say(chatty, ChatStatus::NoAnswer);
    now = now.AddHours(-1);  // a clock that is set back silences nobody
    // The first message that arrives unasked must come from somebody else, not be an echo of the
    // tester's own.
    Wait([&] { return !news.empty(); });
    EXPECT_NE(news[0], "Hello!");
    auto after = Say({.Action = ChatAction::GetMessages, .ChannelId = "all"}).Messages;
    // The message sent above has to be in the history once, neither lost nor doubled.
    EXPECT_EQ(std::ranges::count(after, "Hello!", &ChatMessage::Text), 1);
    EXPECT_LT((now - after[0].Date).TotalSeconds(), 300);
}

TEST_F(ChatTest, RoomsAreMadeAndPlayersBlocked) {
    Say(login);
    Say({.Action = ChatAction::Join, .ChannelId = "room"}, ChatStatus::NoChannel);
    Say({.Action = ChatAction::Create, .ChannelId = "room"});
    Say({.Action = ChatAction::Send, .ChannelId = "room", .Text = "Anybody?"});
    Say({.Action = ChatAction::Leave, .ChannelId = "room"});
    Say({.Action = ChatAction::Join, .ChannelId = "room"}, ChatStatus::NoChannel);  // nobody was left in it

    // A chat user's id is the account's number behind "cp_", so a neighbour can be named without
    // having spoken.
    std::string other = "cp_" + std::to_string(Neighbours::Ids(server->Accounts())[3]);
    Say({.Action = ChatAction::Block, .TargetId = "cp_77777777"}, ChatStatus::NoUser);
    Say({.Action = ChatAction::Block, .TargetId = other});
    auto blocked = Say({.Action = ChatAction::GetBlocked}).Users;
    ASSERT_EQ(blocked.size(), 1U);
    EXPECT_EQ(blocked[0].Id, other);
    // With a TargetId the answer is empty, although the same question without one has just listed
    // that user.
    EXPECT_TRUE(Say({.Action = ChatAction::GetBlocked, .TargetId = other}).Users.empty());
    Say({.Action = ChatAction::Unblock, .TargetId = other});
    EXPECT_TRUE(Say({.Action = ChatAction::GetBlocked}).Users.empty());
}

}  // namespace
}  // namespace vyr

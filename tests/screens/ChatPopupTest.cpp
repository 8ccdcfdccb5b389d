// The chat's popup and the clan's board against the local server.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "core/common/SeededRandom.h"
#include "core/common/Utf8.h"
#include "data/enums/PopupType.h"
#include "data/load/InfoManager.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "lobby/chat/ChatManager.h"
#include "lobby/chat/PopupChatMessageObj.h"
#include "lobby/shell/LobbyManager.h"
#include "server/clan/ChatHall.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"
#include "tools/Explorer.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// The paths of containers end in a slash so that a child's name can be joined on directly. LastRow
// relies on that and cuts the slash off again.
const std::string ChatPanel = "PopupChat/panelObj/";
const std::string ChatRows = ChatPanel + "normalObj/scrollView/";
const std::string ClanBoard = ChatPanel + "clanObj/clanMemo/scrollView/";
const std::string ChatSend = ChatPanel + "inputObj/sendButton";

// The tests drive the popup by widget paths and then look at both sides: Me and Chat give what the
// client holds, server what the accounts and the chat hall hold. Since both run in one program, a
// test can also change or send something on the server behind the client's back and wait for the
// screen to follow.
class ChatPopup : public GameTest {
  protected:
    // EXPECT and not ASSERT, because an ASSERT returns from its function and cannot stand in a
    // constructor.
    ChatPopup() {
        GoToLobby();
        EXPECT_TRUE(Explorer::GoTo(SceneType::LobbyFriend));
        Open(false);
    }
    void Open(bool showClan) {
        LobbyManager::GetInstance()->ShowChatPopup(ChatChannelType::Global, showClan);
        // A button that can be tapped is not enough: the popup must also have arrived at x 0
        // before a test goes on.
        Until([] { return CanTap(ChatSend) && Scenes::FindObject("PopupChat")->LocalPosition().x == 0; });
    }
    void TapWhenThere(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    }
    // The chat and the clan's board share this input, so it serves both. The emptied field is the
    // sign that the line was taken, which means the text must not be empty: the wait would then
    // prove nothing. Enter is held until that moment and only then released, so that the next call
    // is a new key press.
    void Say(const std::string& text) {
        TextInput& input = *Scenes::FindObject(ChatPanel + "inputObj/textInput")->GetComponent<TextInput>();
        input.SetValue(text);
        input.Select();
        Engine::Get<Input>().PressKey(Key::Enter);
        Until([&] { return input.Value().empty(); });
        Engine::Get<Input>().ReleaseKey(Key::Enter);
        EXPECT_TRUE(input.IsSelected()) << "for the next line";
    }
    static ClientPlayerInstance& Me() { return *GameManager::MyPlayer(); }
    static ChatManager& Chat() { return *ChatManager::GetInstance(); }
    static const std::vector<ChatMessage>& Heard() {
        return Chat().Channels.At(ChatChannelType::Global).MessageList;
    }
    // The row of the latest message.
    static std::string LastRow(const std::string& list) {
        // Rows further down have a smaller y. Of rows at -10, -90 and -50 the one at -90 is the
        // latest. Inactive rows and children without a name label are passed over.
        const Object* last = nullptr;
        for (const Object* row : Scenes::FindObject(list.substr(0, list.size() - 1))->Children()) {
            if (row->IsActive() && row->Find("nameLabel") &&
                (!last || row->LocalPosition().y < last->LocalPosition().y))
                last = row;
        }
        return last ? list + last->Name() + "/" : "no row";
    }
};

TEST_F(ChatPopup, SaysAndHearsAndBlocks) {
    Say("Hello everybody!");
    EXPECT_EQ(TextOf(LastRow(ChatRows) + "textLabel"), "Hello everybody!");

    // As another program may send it: without a sender that can be read, and with marks in the text.
    uint32_t other = Neighbours::Ids(server->Accounts()).front();
    // The token is issued for the same account that the order names, and the order goes to the
    // hall as JSON, past the client's own input.
    ChatOrder order{.Action = ChatAction::Send,
                    .UserId = ChatUserOf(other),
                    .Token = server->Chat().IssueToken(other),
                    .ChannelId = ChatHall::Global,
                    .Text = "[FF0000]red"};
    order.Metadata.Add(ChatMessageData::Key, "{broken");
    server->Chat().Answer(ToJson(order));
    Until([&] { return Heard().back().Text == order.Text; });
    // Looked up only after the message was heard; earlier it would still be the row of the
    // player's own line.
    std::string row = LastRow(ChatRows);
    // Had the mark been read as a colour, the shown text would begin with the r of "red".
    EXPECT_TRUE(Scenes::FindObject(row + "textLabel")->GetComponent<Label>()->ShownText().starts_with('['));

    Tap(row + "chatBox");
    TapWhenThere(ChatRows + "playerSelect/blockButton");
    Until([&] { return Me().ChatBlockUserIdList == std::vector{ChatUserOf(other)}; });
    // One message more is allowed, since news may come meanwhile, but it must not be from the
    // blocked sender. With 5 heard before, 5 or 6 pass and 7 fails. That something does not arrive
    // cannot be waited for, hence the fixed number of frames.
    size_t heard = Heard().size();
    server->Chat().Answer(ToJson(order));
    Frames(600);  // news come every other second
    EXPECT_LE(Heard().size(), heard + 1);
    EXPECT_NE(Heard().back().Sender.Id, Heard().size() > heard ? ChatUserOf(other) : "");

    Tap("PopupChat/backButton");
    // Both must be over before the next popup is opened: the channels are left and no popup
    // stands.
    Until([] { return Chat().Channels.empty() && !PopupManager::IsShowPopup(); });
    PopupManager::Show(PopupType::ChatLockManager);
    TapWhenThere("PopupChatLockManager/playerList/dragPanel/PopupChatLockManagerObj0/releaseButton");
    // The ids and the users are two lists on the client, and a release has to clear both.
    Until([&] { return Me().ChatBlockUserIdList.empty() && Me().ChatBlockUserList.empty(); });
}

TEST_F(ChatPopup, OddTextsStayInTheirBubble) {
    const std::string parts[] = {"[FF0000]", "[b]", "[-]", "{0}", "WWWWWWWWWWWWWWWWWWWW", "\n", "\t", " ",
                                 "가나다", "😀", "👩‍👩‍👧", "شكرا", "\xE2\x80\xAE", "\x01", "\xFF", "a"};
    // A fixed seed gives the same thousand lines in each run, so a text that fails can be met
    // again.
    SeededRandom random(7);
    // One row takes all the lines in turn, so what a long text leaves behind would show at a
    // shorter one.
    auto* row = MakeInstance(GetTemplate<PopupChatMessageObj>(),
                             Scenes::FindObject(ChatPanel + "normalObj/scrollView"));
    for (int i = 0; i < 1000; i++) {
        // The school runs from -1 to 10 and begins again: i = 0 gives -1, i = 11 gives 10, i = 12
        // gives -1.
        ChatLine line{.IsMine = i % 2 == 0, .Level = i, .LeaderUnitClassId = i, .BettingSchoolId = i % 12 - 1};
        // Text and name get equally many pieces, each drawn for itself. A count of zero leaves
        // both empty.
        for (int32_t count = random.Next(40); count > 0; count--) {
            line.Text += parts[static_cast<size_t>(random.Next(std::ssize(parts)))];
            line.Name += parts[static_cast<size_t>(random.Next(std::ssize(parts)))];
        }
        row->Set(line, nullptr);
        Rect bubble = row->BubbleArea();
        ASSERT_GE(bubble.x, 0) << line.Text;
        ASSERT_LE(bubble.Right(), 960) << line.Text;
        // A bubble higher than its row would reach into the neighbouring one.
        ASSERT_GE(row->Height(), bubble.height) << line.Text;
    }
}

TEST_F(ChatPopup, TheBoardIsWrittenOnAndHelpsAreGiven) {
    Tap(ChatPanel + "tabs/tabPattern1");
    TapWhenThere(ChatSend);  // without a text nothing is sent
    Say("Who plays today?");
    DateTime now = InfoManager::Now();
    auto account = server->Accounts().Get(Me().Id, now);
    EXPECT_EQ(Clans(server->Accounts(), now).Of(*account).Memos.back().Text, "Who plays today?");

    // Asks the accounts anew at each call, so the loop below sees a help as soon as it is counted.
    auto helps = [&] { return Clans(server->Accounts(), now).MemberOf(*account).HelpMemberCnt; };
    Until([] { return IsShown(ClanBoard + "helpPattern0"); });
    // Rows without a button to tap are passed over. The frames after a tap let the answer arrive
    // before the count is read again; without them a second help could be given and the count
    // would be 2.
    for (int i = 0; i < 10 && helps() == 0; i++) {
        std::string button = ClanBoard + "helpPattern" + std::to_string(i) + "/helpButton";
        if (CanTap(button)) Tap(button);
        Frames(100);
    }
    EXPECT_EQ(helps(), 1);
}

TEST_F(ChatPopup, InvitationsToClansAreAnswered) {
    DateTime now = InfoManager::Now();
    Clans clans(server->Accounts(), now);
    auto account = server->Accounts().Get(Me().Id, now);
    // He is taken out on both sides of the server's records, the clan's list of members and his
    // own account, where 0 stands for no clan.
    clans.Of(*account).Members.Remove(int64_t{Me().Id});
    account->Clan->ClanId = 0;
    for (const auto& [id, clan] : server->Accounts().Clans())
        account->Clan->Invitations.push_back(clans.WriteLetter(static_cast<uint32_t>(id), ""));
    // The client does not notice the change made on the server, so its copy is cleared by hand
    // before the tab is opened.
    Me().SetPlayerClan(nullptr);

    Tap(ChatPanel + "tabs/tabPattern1");
    const std::string invites = ChatPanel + "clanObj/clanInvite/scrollView/invitePattern";
    Until([&] { return IsShown(invites + "1"); });
    EXPECT_FALSE(CanTap(ChatSend));
    // Counted once the rows are shown, so that the declined invitation makes it exactly one less.
    size_t known = Me().ClanInviteList.size();
    TapWhenThere(invites + "1/inviteInfoButton");
    TapWhenThere("PopupClanInfo/declineButton");
    TapWhenThere("PopupMessage/okButton");
    Until([&] { return Me().ClanInviteList.size() == known - 1; });
    // The next invitation opens a popup of the same name, so the old one must be gone or its
    // buttons would be found instead.
    Until([&] { return !IsShown("PopupClanInfo"); });
    TapWhenThere(invites + "0/inviteInfoButton");
    TapWhenThere("PopupClanInfo/acceptButton");
    TapWhenThere("PopupMessage/okButton");
    Until([&] { return Me().PlayerClan != nullptr; });
}

}  // namespace
}  // namespace vyr

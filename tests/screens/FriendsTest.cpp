// The friends' screen against the local server.
#include "Game.h"
#include "app/FirebaseManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientFriendInstance.h"
#include "client/rules/TextChecks.h"
#include "core/common/SeededRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/FriendInstances.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "lobby/friends/LobbyFriendObj.h"
#include "lobby/friends/PopupAddFriend.h"
#include "tools/Explorer.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// The three paths are built one from another, so they have to stay in this order in this file:
// strings like these are made from top to bottom.
const std::string FriendsRoot = "LobbyFriendManager/rootObj/";
// The number of a row and the child are added without anything between, as in FriendRows +
// "0/friendName".
const std::string FriendRows = FriendsRoot + "friendContainer/friendList/dragPanel/LobbyFriendObj";
const std::string FriendInvite = FriendsRoot + "inviteContainer/";

class FriendsScreen : public GameTest {
  protected:
    // The game already stands on the friends' screen when the body of a test begins. The options
    // are passed on so that a derived fixture can choose a smaller picture.
    explicit FriendsScreen(EngineOptions options = SmallScreen()) : GameTest(std::move(options)) {
        GoToLobby();
        EXPECT_TRUE(Explorer::GoTo(SceneType::LobbyFriend));
    }
    // For controls that appear only after an answer or an animation. A plain Tap is enough where
    // the control is known to be there.
    void TapWhenThere(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    }
    // In these tests tab 0 holds the friends, tab 1 the search by name and tab 2 the requests
    // received.
    void ShowTab(int tab) { TapWhenThere(FriendsRoot + "tabs/tabPattern" + std::to_string(tab)); }
    // What the server holds about this player's friends, while Me is the client's copy. The tests
    // compare the two, and the account is looked up anew at each call.
    const Circle& Known() const {
        return *server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now())->Known;
    }
    static ClientPlayerInstance& Me() { return *GameManager::MyPlayer(); }
};

TEST_F(FriendsScreen, FriendsAreFoundAcceptedAndLeft) {
    // The counts below are only of use once the client's list has caught up with the server's.
    Until([&] { return Me().FriendList.size() == Known().Friends.size(); });
    size_t friends = Me().FriendList.size(), requests = Known().Requests.size();
    // One request is accepted and another refused further down, so there must be two.
    ASSERT_GE(requests, 2U);

    ShowTab(2);
    Until([&] { return Me().FriendGetRequestList.size() == requests; });
    // The name in the top row serves as a mark: when it changes, the accepted request has left the
    // list and the next one has moved up.
    std::string first = TextOf(FriendRows + "0/friendName");
    TapWhenThere(FriendRows + "0/acceptButton");
    Until([&] { return Me().FriendList.size() == friends + 1; });
    Until([&] { return TextOf(FriendRows + "0/friendName") != first; });
    // Row 0 now belongs to the next request, so this tap lands where the second half of a double
    // tap would.
    TapWhenThere(FriendRows + "0/acceptButton");  // a double tap accepts nobody else
    Frames(90);
    EXPECT_EQ(Me().FriendGetRequestList.size(), requests - 1);
    TapWhenThere(FriendRows + "0/refuseButton");
    // With three requests at the start, two are left after the accepted one and one after this
    // refusal.
    Until([&] { return Me().FriendGetRequestList.size() == requests - 2; });
    EXPECT_EQ(Known().Friends.size(), friends + 1);

    // One that the server has forgotten leaves the list, too.
    ShowTab(0);
    // Only the server's list is emptied. The client still has friends + 1 entries and asks to
    // remove somebody whom the server no longer knows.
    server->Accounts().Get(Me().Id, InfoManager::Now())->Known->Friends.clear();
    TapWhenThere(FriendRows + "0/removeButton");
    TapWhenThere("PopupMessage/okButton");
    // The client loses just the removed one, not all that the server has forgotten.
    Until([&] { return Me().FriendList.size() == friends; });

    ShowTab(1);
    TextInput& input = *Scenes::FindObject(FriendInvite + "friendNameInput")->GetComponent<TextInput>();
    input.SetValue("Nobody");
    Tap(FriendInvite + "searchButton");
    // That no popup comes can't be waited for, so the answer gets 50 frames to arrive.
    Frames(50);
    EXPECT_FALSE(IsShown("PopupAddFriend"));
    // Blanks around the name and small letters must not matter, and the popup shows the name as
    // the account spells it.
    input.SetValue(" coachhana ");
    TapWhenThere(FriendInvite + "searchButton");
    Until([] { return CanTap("PopupAddFriend/inviteButton"); });
    EXPECT_EQ(TextOf("PopupAddFriend/friendName"), "CoachHana");
}

TEST_F(FriendsScreen, AnInvitationThatWasCutInCopyingSaysSo) {
    bool isOver = false;
    // The link ends in the middle of a parameter, without any value.
    FirebaseManager::SetReceivedLink("https://volleyball.example/invite?app=game&tok");
    FirebaseManager::ProcessReceivedToken([&] { isOver = true; });
    Until([] { return CanTap("PopupMessage/okButton"); });
    // The callback has to wait until the player has closed the message, and must come after that.
    EXPECT_FALSE(isOver);
    Tap("PopupMessage/okButton");
    Until([&] { return isOver; });
}

TEST_F(FriendsScreen, TheListIsSortedAsThePlayerLikes) {
    // Row 4 stands for at least five rows, so the comparisons have two rows that lie apart.
    Until([&] { return IsShown(FriendRows + "4"); });
    auto levelOf = [](int row) {
        return std::stoi(TextOf(FriendRows + std::to_string(row) + "/squadLevel"));
    };
    // Equal levels are allowed, here and after the order is turned round.
    EXPECT_GE(levelOf(0), levelOf(4));
    Tap(FriendsRoot + "friendContainer/orderButton");
    EXPECT_LE(levelOf(0), levelOf(4));
    Tap(FriendsRoot + "friendContainer/filterButton");
    TapWhenThere(FriendsRoot + "friendContainer/filterPanelObj/filters/tabPattern1");
    // The order is still the ascending one from the tap above. The values are compared as text,
    // "75" before "80", so this needs overalls with the same number of digits.
    EXPECT_LE(TextOf(FriendRows + "0/squadOverall"), TextOf(FriendRows + "4/squadOverall"));
}

// ---- names that this program would refuse ----

struct NarrowFriendsScreen : FriendsScreen {
    // The picture is this small so that long names have to be cut.
    NarrowFriendsScreen() : FriendsScreen({.Width = 240, .Height = 180}) {}

    // Nothing in it is read as a mark, and it has one line in its own place.
    static void ExpectPlain(const std::string& path, const std::string& name) {
        // The checks below are fatal, but in a helper they only leave the helper; the caller has
        // to ask HasFatalFailure to stop.
        const Label& label = *Scenes::FindObject(path)->GetComponent<Label>();
        std::string shown = label.ShownText(), whole = TextChecks::GetPlainName(name);
        if (label.IsCut()) shown = shown.substr(0, shown.find_last_not_of('.') + 1);
        ASSERT_TRUE(whole.starts_with(shown)) << shown << " of " << whole;
        // An empty name may have no line at all, hence not exactly 1.
        ASSERT_LE(label.LineCount(), 1) << whole;
        ASSERT_LE(label.PrintedSize().x, label.Width() + 1) << whole;
    }
};

TEST_F(NarrowFriendsScreen, OddNamesAreShownAsTheyAre) {
    // Marks for colour and style, a placeholder, wide letters, blanks and line breaks, scripts of
    // several kinds, joined emoji, and bytes that are no proper text, such as a lone 0xFF.
    const std::string parts[] = {"[FF0000]",     "[b]",  "[-]",    "{0}", "WWWWWWWWWWWWWWWWWWWW", "\n",
                                 "\t",           " ",    "가나다", "😀",   "👩‍👩‍👧",   "شكرا",
                                 "\xE2\x80\xAE", "\x01", "\xFF",   "a"};
    Until([&] { return IsShown(FriendRows + "0"); });
    LobbyFriendObj& row = *Scenes::FindObject(FriendRows + "0")->GetComponent<LobbyFriendObj>();
    // One record serves the row and the popup. Each round changes its name and then sets both
    // again.
    auto player = std::make_shared<FriendRequestInstance>();
    player->LeaderUnitClassId = 101;
    PopupManager::Show<PopupAddFriend>({.Friend = player});
    Explorer::Settle();
    SeededRandom random(7);
    for (int i = 0; i < 1000; i++) {
        std::string name;
        // Between 0 and 11 parts are joined, so the empty name is tried as well.
        for (int32_t count = random.Next(12); count > 0; count--)
            name += parts[static_cast<size_t>(random.Next(std::ssize(parts)))];
        player->Name = name;
        // Even rounds show the row as a request and odd ones as a friend, so both forms get odd
        // names.
        row.Set({.Player = player, .Request = i % 2 == 0 ? player : nullptr});
        ExpectPlain(FriendRows + "0/friendName", name);
        PopupManager::GetPopup<PopupAddFriend>()->SetDetail({.Friend = player});
        ExpectPlain("PopupAddFriend/friendName", name);
        if (HasFatalFailure()) return;
    }
    Tap("PopupAddFriend/closeButton");
    Explorer::Settle();
    player->Name = "[FF0000]{0}\n";
    // Without a request the row is that of a friend and offers the button for removal.
    row.Set({.Player = player});
    Tap(FriendRows + "0/removeButton");
    Until([] { return CanTap("PopupMessage/okButton"); });
    // Here the name stands inside a sentence, where {0} could be filled in and the colour mark
    // swallowed. The first bracket and the line break are left out of the search, so nothing is
    // said about how they appear.
    EXPECT_NE(
        Scenes::FindObject("PopupMessage/textLabel")->GetComponent<Label>()->ShownText().find("FF0000]{0}"),
        std::string::npos);
}

}  // namespace
}  // namespace vyr

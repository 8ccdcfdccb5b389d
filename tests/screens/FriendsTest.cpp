// The friends' screen against the local server.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientFriendInstance.h"
#include "data/load/InfoManager.h"
#include "engine/Scene.h"
#include "engine/widgets/TextInput.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

const std::string FriendsRoot = "LobbyFriendManager/rootObj/";
const std::string FriendRows = FriendsRoot + "friendContainer/friendList/dragPanel/LobbyFriendObj";
const std::string FriendInvite = FriendsRoot + "inviteContainer/";

class FriendsScreen : public GameTest {
  protected:
    FriendsScreen() {
        GoToLobby();
        EXPECT_TRUE(Explorer::GoTo(SceneType::LobbyFriend));
    }
    void TapWhenThere(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    }
    void ShowTab(int tab) { TapWhenThere(FriendsRoot + "tabs/tabPattern" + std::to_string(tab)); }
    const Circle& Known() const {
        return *server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now())->Known;
    }
    static ClientPlayerInstance& Me() { return *GameManager::MyPlayer(); }
};

TEST_F(FriendsScreen, FriendsAreFoundAcceptedAndLeft) {
    Until([&] { return Me().FriendList.size() == Known().Friends.size(); });
    size_t friends = Me().FriendList.size(), requests = Known().Requests.size();
    ASSERT_GE(requests, 2U);

    ShowTab(2);
    Until([&] { return Me().FriendGetRequestList.size() == requests; });
    TapWhenThere(FriendRows + "0/acceptButton");
    Until([&] { return Me().FriendList.size() == friends + 1; });
    Until([&] { return Me().FriendGetRequestList.size() == requests - 1; });
    TapWhenThere(FriendRows + "0/refuseButton");
    Until([&] { return Me().FriendGetRequestList.size() == requests - 2; });
    EXPECT_EQ(Known().Friends.size(), friends + 1);

    // One that the server has forgotten leaves the list, too.
    ShowTab(0);
    server->Accounts().Get(Me().Id, InfoManager::Now())->Known->Friends.clear();
    TapWhenThere(FriendRows + "0/removeButton");
    TapWhenThere("PopupMessage/okButton");
    Until([&] { return Me().FriendList.size() == friends; });

    ShowTab(1);
    TextInput& input = *Scenes::FindObject(FriendInvite + "friendNameInput")->GetComponent<TextInput>();
    input.SetValue("Nobody");
    Tap(FriendInvite + "searchButton");
    Frames(50);
    EXPECT_FALSE(IsShown("PopupAddFriend"));
    input.SetValue("CoachHana");
    TapWhenThere(FriendInvite + "searchButton");
    Until([] { return CanTap("PopupAddFriend/inviteButton"); });
    EXPECT_EQ(TextOf("PopupAddFriend/friendName"), "CoachHana");
}

TEST_F(FriendsScreen, TheListIsSortedAsThePlayerLikes) {
    Until([&] { return IsShown(FriendRows + "4"); });
    auto levelOf = [](int row) { return std::stoi(TextOf(FriendRows + std::to_string(row) + "/squadLevel")); };
    EXPECT_GE(levelOf(0), levelOf(4));
    Tap(FriendsRoot + "friendContainer/orderButton");
    EXPECT_LE(levelOf(0), levelOf(4));
    Tap(FriendsRoot + "friendContainer/filterButton");
    TapWhenThere(FriendsRoot + "friendContainer/filterPanelObj/filters/tabPattern1");
    EXPECT_LE(TextOf(FriendRows + "0/squadOverall"), TextOf(FriendRows + "4/squadOverall"));
}

}  // namespace
}  // namespace vyr

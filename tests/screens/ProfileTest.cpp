// Profiles, by touches, against the local server: the player's own with all that can be changed there, and
// those of others.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/QuestInstance.h"
#include "data/tables/PlayerTitleStatInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "lobby/profile/PopupMainCharacterChange.h"
#include "lobby/profile/PopupPlayerProfile.h"
#include "lobby/profile/PopupPlayerProfileRecord.h"
#include "lobby/profile/titles/PlayerTitleSlot.h"
#include "lobby/shell/LobbyManager.h"
#include "tools/Explorer.h"
#include "ui/ShowProfile.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Drives the profile popups through the paths of their widgets and then compares three things:
// what the screen shows, what the game holds (MyPlayer) and what the server has stored (Kept). The
// fixture brings the game to the lobby first, so a test can start with OpenOwn, ShowProfile or a
// popup of its own. Where a test needs a certain starting state, it writes this into both records
// before the popup opens. The last two tests check texts alone: bonus numbers and rounded
// percentages.
const std::string Profile = "PopupPlayerProfile/";
const std::string Main = Profile + "pages0/";
const std::string Slot = Main + "playerTitle/titleObj/slotGrid/slotPattern";
const std::string Change = "PopupPlayerProfileChange/";
const std::string Titles = "PopupPlayerProfileTitleChange/";
const std::string TitleCell = Titles + "titleList/dragPanel/PopupPlayerProfileTitleChangeListObj";

class ProfileTest : public GameTest {
  protected:
    ProfileTest() { GoToLobby(); }

    // Settles after the tap, so that the next check or tap meets the screen as the tap has left
    // it.
    void TapAndSettle(std::string_view path) {
        Tap(path);
        Explorer::Settle();
    }
    // The way in leads through the level reward screen, whose profile button opens the player's
    // own profile. A help popup may come up there first; it is closed before the button is tapped.
    void OpenOwn() {
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyLevelReward);
        Until([] { return IsCurrent(SceneType::LobbyLevelReward); });
        Explorer::Settle();
        if (IsShown("PopupHelp/closeButton")) TapAndSettle("PopupHelp/closeButton");
        TapAndSettle("LobbyLevelRewardManager/rootObj/profileButton");
        ASSERT_TRUE(PopupManager::IsShowPopup(PopupType::PlayerProfile));
    }
    // The server's account of the same player, looked up anew at every call. Comparing it with
    // MyPlayer() tells whether a change has reached the server or only the game.
    PlayerAccount& Kept() { return *server->Accounts().Get(MyPlayer()->Id, InfoManager::Now()); }
    std::string TabOf(int tab) { return "tabs/tabPattern" + std::to_string(tab); }
};

TEST_F(ProfileTest, ANewLeaderAndFrameAreConfirmedTogether) {
    OpenOwn();
    TapAndSettle(Main + "profile/leaderChangeButton");
    // Taken before the first tap on a face, so that both the preview and the confirmed change can
    // be measured against it.
    int32_t before = MyPlayer()->LeaderUnitClassId;
    TapAndSettle(Change + "changeCharacter/list/dragPanel/LeaderUnitObj0");
    TapAndSettle(Change + TabOf(1));
    TapAndSettle(Change + "changeItem/list/dragPanel/PopupPlayerProfileChangePlayerTitleItemObj1/itemIconObj/CommonItemIcon0");
    EXPECT_EQ(MyPlayer()->LeaderUnitClassId, before);  // it is only looked at
    EXPECT_NE(TextOf(Change + "nameLabel"), "");
    TapAndSettle(Change + "okButton");
    EXPECT_FALSE(PopupManager::IsShowPopup(PopupType::PlayerProfileChange));
    // The server must have a new leader, and the same one as the game: either check alone would
    // miss a change made on one side only.
    EXPECT_NE(Kept().Player->LeaderUnitClassId, before);
    EXPECT_EQ(Kept().Player->LeaderUnitClassId, MyPlayer()->LeaderUnitClassId);
    ASSERT_TRUE(Kept().Player->PlayerTitle->Outline);
    // The item chosen is a frame, so it fills Outline and must leave ChatBox empty.
    EXPECT_FALSE(Kept().Player->PlayerTitle->ChatBox);
}

TEST_F(ProfileTest, OnlyWhatHasExpiredIsTakenOffWithoutConfirming) {
    // An item that ran out a second ago is worn on both sides, as if it had expired while in use.
    // Game and server point to the same instance here.
    auto worn = std::make_shared<PlayerTitleItemInstance>();
    worn->ClassId = 3;
    worn->ExpireDate = InfoManager::Now().AddSeconds(-1);
    MyPlayer()->PlayerTitle->Outline = worn;
    Kept().Player->PlayerTitle->Outline = worn;
    int32_t leader = MyPlayer()->LeaderUnitClassId;
    OpenOwn();
    TapAndSettle(Main + "profile/leaderChangeButton");
    TapAndSettle(Change + "changeCharacter/list/dragPanel/LeaderUnitObj0");
    TapAndSettle(Change + "cancelButton");
    // Cancelling drops the leader that was tapped, yet the expired frame still goes from the
    // server's record.
    EXPECT_FALSE(Kept().Player->PlayerTitle->Outline);
    EXPECT_EQ(Kept().Player->LeaderUnitClassId, leader);
}

TEST_F(ProfileTest, TitlesAreOpenedShownAndTakenOff) {
    // Two can be opened, and all others are; the profile shows none yet.
    *MyPlayer()->PlayerTitle = PlayerTitleInstance();
    *Kept().Player->PlayerTitle = PlayerTitleInstance();
    // These two are set to Finish, which means they wait to be opened. The rest get EndReward, as
    // opened already: 801 becomes Finish, 802 EndReward.
    std::vector<int32_t> titles = {801, 805};
    for (const auto& [classId, info] : InfoManager::PlayerTitleStatInfos()) {
        bool isDone = std::ranges::count(titles, classId) > 0;
        // The lists are taken by pointer, so the states change in the game's and the server's own
        // quests and not in copies.
        for (auto* quests : {&MyPlayer()->TitleQuestList, &Kept().Quests})
            quests->At(classId)->State = isDone ? QuestState::Finish : QuestState::EndReward;
    }
    OpenOwn();
    // Slots on the screen count from 0 and the fields from 1: slotPattern2 is Title3.
    TapAndSettle(Slot + "2");
    TapAndSettle(Titles + "allOpenButton");
    for (int32_t classId : titles) EXPECT_EQ(Kept().Quests.At(classId)->State, QuestState::EndReward);
    // The game's own sum of title bonuses must follow the opening, not just the quest states.
    EXPECT_FLOAT_EQ(MyPlayer()->TitleStatAdds.Get(StatType::Power), 1);
    Until([] { return !IsShown(Titles + "allOpenButton"); });  // when the glow is over

    TapAndSettle(TitleCell + "0");  // opened ones stand first
    TapAndSettle("PopupPlayerProfileTitleInfo/btnObj/okButton");
    EXPECT_EQ(Kept().Player->PlayerTitle->Title3, titles[0]);
    // Slot ids count from 1 like the fields, so the title in slotPattern2 is in slot 3.
    EXPECT_EQ(MyPlayer()->GetTitleSlotId(titles[0]), 3);
    EXPECT_TRUE(IsShown(Slot + "2/ribbon"));
    TapAndSettle(Titles + "slotGrid/slotPattern2");  // it is chosen: off with it
    EXPECT_EQ(Kept().Player->PlayerTitle->Title3, 0);
    TapAndSettle(Titles + "slotGrid/slotPattern4");  // locked
    // A locked slot does not take the choice over; it stays with slotPattern2, though that one is
    // empty by now.
    EXPECT_TRUE(IsShown(Titles + "slotGrid/slotPattern2/selectObj"));
}

TEST_F(ProfileTest, OthersShowTheirTitlesAndCanBeBlockedAndVisited) {
    PlayerAccount& other = *server->Accounts().Get(Kept().Known->Friends[0].PlayerId, InfoManager::Now());
    // Titles are put into the second and fourth fields with a gap between them. The profile of
    // another player closes such gaps: the ribbons stand in slots 0 and 1, and slot 2 is the first
    // empty one.
    other.Player->PlayerTitle->Title2 = 802;
    other.Player->PlayerTitle->Title4 = 804;
    ShowProfile(other.Player->Id);
    Explorer::Settle();
    EXPECT_TRUE(IsShown(Slot + "0/ribbon"));
    EXPECT_TRUE(IsShown(Slot + "1/ribbon"));
    EXPECT_TRUE(IsShown(Slot + "2/emptyFriendObj"));
    TapAndSettle(Slot + "0");
    // The title of another can be looked at, but there is no button to wear it or take it off.
    EXPECT_FALSE(IsShown("PopupPlayerProfileTitleInfo/btnObj"));
    TapAndSettle("PopupPlayerProfileTitleInfo/closeButton");

    std::string other1 = Main + "profile/contentObj/otherObj/";
    // The label is compared with its own earlier text, so the test does not depend on the
    // language: one tap changes it, a second brings it back.
    std::string block = TextOf(other1 + "banButton/banLabel");
    TapAndSettle(other1 + "banButton");
    EXPECT_EQ(MyPlayer()->ChatBlockUserIdList.size(), 1u);
    EXPECT_NE(TextOf(other1 + "banButton/banLabel"), block);
    TapAndSettle(other1 + "banButton");
    EXPECT_EQ(TextOf(other1 + "banButton/banLabel"), block);

    Tap(other1 + "roomButton");
    Until([] { return IsCurrent(SceneType::LobbyFriendRoom); });
    ShowProfile(other.Player->Id);
    Explorer::Settle();
    EXPECT_TRUE(IsShown(other1 + "banButton"));
    EXPECT_FALSE(IsShown(other1 + "roomButton"));  // one is there already
}

TEST_F(ProfileTest, TheLeaderPopupKeepsItsChoiceUntilItIsConfirmed) {
    std::string popup = "PopupMainCharacterChange/";
    int32_t before = MyPlayer()->LeaderUnitClassId;
    PopupManager::Show(PopupType::MainCharacterChange);
    Explorer::Settle();
    TapAndSettle(popup + "changeButton");  // the same one: a toast
    EXPECT_TRUE(PopupManager::IsShowPopup(PopupType::MainCharacterChange));
    std::string leader = TextOf(popup + "selectCharacterName");
    TapAndSettle(popup + "leaders/list/dragPanel/LeaderUnitObj0");
    TapAndSettle(popup + "cancelButton");
    PopupManager::Show(PopupType::MainCharacterChange);
    Explorer::Settle();
    // Opened again after a cancel, the popup must start from the leader in force and not from the
    // face tapped last time.
    EXPECT_EQ(TextOf(popup + "selectCharacterName"), leader);
    TapAndSettle(popup + "leaders/list/dragPanel/LeaderUnitObj0");
    TapAndSettle(popup + "changeButton");
    EXPECT_NE(Kept().Player->LeaderUnitClassId, before);
}

TEST_F(ProfileTest, WhoLeadsIsListedBesideABetterVersionOfHimself) {
    const std::string popup = "PopupMainCharacterChange/";
    auto face = [&](int row) { return popup + "leaders/list/dragPanel/LeaderUnitObj" + std::to_string(row); };
    int32_t before = MyPlayer()->LeaderUnitClassId;
    PopupManager::Show(PopupType::MainCharacterChange);
    Explorer::Settle();
    // Looks for the row with the check mark, which is on the present leader. The bound makes the
    // test fail at row 24 instead of searching on without end.
    int row = 0;
    while (!IsShown(face(row) + "/checkSprite")) ASSERT_LT(++row, 24);
    EXPECT_TRUE(IsShown(face(row) + "/selectSprite"));
    std::string name = TextOf(popup + "selectCharacterName");
    // The better version stands directly before the leader, so the leader must not be in row 0.
    // Both have the same name; only the selection mark, and later the class id, tell them apart.
    TapAndSettle(face(row - 1));
    EXPECT_EQ(TextOf(popup + "selectCharacterName"), name);
    EXPECT_FALSE(IsShown(face(row) + "/selectSprite"));
    TapAndSettle(popup + "changeButton");
    EXPECT_NE(Kept().Player->LeaderUnitClassId, before);
}

TEST(TitleBonusTest, HasTwoDecimalsAtMost) {
    EXPECT_EQ(TitleBonusText(StatType::Power, 0.5f + 1.25f), "1.75");
    EXPECT_EQ(TitleBonusText(StatType::Power, 2), "2");
    EXPECT_EQ(TitleBonusText(StatType::Power, 0.333f), "0.33");
    // Mental is shown as a hundredth of its value: 50 becomes 0.5, while Power is shown as it is.
    EXPECT_EQ(TitleBonusText(StatType::Mental, 50), "0.5");
}

TEST_F(ProfileTest, ProgressIsRoundedToWholePercent) {
    struct Case {
        int32_t Current, Most;
        const char* Text;
    };
    // Halves go to the even number: 1/8 is 12.5 and gives 12, 3/8 is 37.5 and gives 38. With
    // nothing to reach, 0/0 must give 0% and not the result of a division by zero.
    constexpr Case cases[] = {{1, 3, "33% (1/3)"}, {1, 8, "12% (1/8)"}, {3, 8, "38% (3/8)"}, {0, 0, "0% (0/0)"}};
    auto* row = MakeInstance(GetTemplate<PopupPlayerProfileRecordPlayerObj>(), nullptr);
    // One row serves all cases, so Set must replace whatever the case before has left.
    for (const Case& one : cases) {
        row->Set("", one.Current, one.Most);
        EXPECT_EQ(row->GetObject()->Find("progressLabel")->GetComponent<Label>()->GetText(), one.Text);
    }
}

}  // namespace
}  // namespace vyr

// The clan's screen against the local server: founding, finding, leading and leaving one.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/widgets/Faults.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "lobby/shell/LobbyManager.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

// Strings built from others must stand below them, as they are initialized in this order. Views
// and Tabs end without a slash because a number follows: Views + "1/tabs" is inside the second
// view.
const std::string Root = "LobbyClanManager/rootObj/";
const std::string With = Root + "withClanObj/", Without = Root + "withoutClanObj/";
const std::string Main = With + "main/", Tabs = With + "show/tabs0/tabPattern";
const std::string Views = With + "show/viewObj/clanShowList";
const std::string Found = Without + "viewObj/createClan/", Find = Without + "viewObj/findClan/";

// Each test begins on the clan's screen as a member of a clan. Steps are taken through widget
// paths, and results are read from the label shown, from the client's player or from the server's
// records. Account and Clan fetch those records anew at each call, so a wait built on them sees a
// change once the server has made it, and a test can write through them to prepare a state.
class ClanScreen : public GameTest {
  protected:
    ClanScreen() {
        GoToLobby();
        EXPECT_TRUE(Explorer::GoTo(SceneType::LobbyClan));
    }
    std::shared_ptr<PlayerAccount> Account() const {
        return server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now());
    }
    // The Clans object lives only for this call, while the record belongs to the accounts, so
    // changes made through the reference last. It is for a player who has a clan; after leaving,
    // the tests ask Account or look the clan up by its id.
    ClanRecord& Clan() const { return Clans(server->Accounts(), InfoManager::Now()).Of(*Account()); }
    ClanMemberInstance& MemberAt(size_t place) const { return *Clan().Members.Values().at(place); }

    void TapWhenThere(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    }
    void Confirm() { TapWhenThere("PopupMessage/okButton"); }
    // Starts from the main view or from tabs already open. The first tab is not tapped, so
    // OpenTab(0) counts on coming from the main view, where it is the one that opens.
    void OpenTab(int tab) {
        if (CanTap(Main + "clanInfoButton")) Tap(Main + "clanInfoButton");
        Until([] { return IsShown(Tabs + "0"); });
        if (tab > 0) TapWhenThere(Tabs + std::to_string(tab));
        Until([&] { return IsShown(Views + std::to_string(tab)); });
    }
    void Leave() {
        OpenTab(1);
        // The requests may still be open from an earlier step, so the list of members is chosen
        // first. Its row 0 is the player's own.
        TapWhenThere(Views + "1/tabs/tabPattern0");
        TapWhenThere(Views +
                     "1/memberList/memberRows/dragPanel/LobbyClanWithClanShowTypeMemberListObj0/leftButton");
        Confirm();
        // The list of clans appears only on the side for players without one, so the client knows
        // by then that he has left.
        Until([] { return IsShown(Find + "clanList/dragPanel/LobbyClanClanInfoObj0"); });
    }
    // Puts the whole value in at once, without key presses, and replaces what was there.
    static void Type(const std::string& path, const std::string& text) {
        Scenes::FindObject(path)->GetComponent<TextInput>()->SetValue(text);
    }
    // What is too long may be cut, but nothing beside it.
    static void ExpectNoFaultsBut(const std::string& text) {
        // The frames let the new text be laid out before faults are looked for. A fault is
        // forgiven only if the text has more than 100 bytes and the fault quotes it. Among the
        // texts below that holds for the 200 letters W alone; for the others each fault fails the
        // test.
        Engine::GetInstance()->Frames(3);
        for (const std::string& fault : FindFaults())
            EXPECT_TRUE(text.size() > 100 && fault.find(text) != std::string::npos) << text << ": " << fault;
    }
    // Needs a player without a clan and enough gold. The name ends in a space and the description
    // has a line break, so callers can check what the server makes of both.
    void FoundClan(const std::string& name) {
        Tap(Without + "tabs/tabPattern1");
        Type(Found + "form/clanNameInput", name + " ");  // as keyboards end a word
        Type(Found + "form/clanDescriptionInput", "We train\nbefore school.");
        TapWhenThere(Found + "clanCreateButton");
        Until([] { return CanTap(Main + "clanInfoButton"); });
    }
    // The row of the clan with that name.
    static std::string RowOf(const std::string& clan) {
        for (int i = 0; i < 10; i++) {
            std::string row = Find + "clanList/dragPanel/LobbyClanClanInfoObj" + std::to_string(i) + "/";
            // The label may have something before the name, so only its end is compared.
            if (IsShown(row) && TextOf(row + "clanNameLabel").ends_with(clan)) return row;
        }
        // No widget has this path, so a failing step names the clan that was looked for.
        return "no clan " + clan + "/";
    }
};

TEST_F(ClanScreen, IsFoundedLedAndLeftToAnother) {
    Leave();
    EXPECT_FALSE(MyPlayer()->PlayerClan);
    Tap(Without + "tabs/tabPattern1");
    TapWhenThere(Found + "clanCreateButton");  // without a name: nothing is sent
    EXPECT_EQ(Account()->Clan->ClanId, 0U);
    // Kept to compare with later: founding must cost something, whatever the price is.
    int32_t gold = MyPlayer()->Property->GetProperty(PropertyType::Gold);
    FoundClan("SundayTeam");
    EXPECT_EQ(TextOf(Main + "nameObj/clanNameLabel"), "SundayTeam");
    // The line break is dropped and nothing put in its place, hence "trainbefore".
    EXPECT_EQ(Clan().Info->ClanDesc, "We trainbefore school.");
    EXPECT_LT(MyPlayer()->Property->GetProperty(PropertyType::Gold), gold);

    // Its leader changes what it says. What was not typed stays.
    OpenTab(2);
    Tap(Views + "2/form/states/tabPattern1");
    Tap(Views + "2/clanChangeSettingButton");
    Until([&] { return Clan().Info->State == ClanInstance::ClanState::Private; });
    EXPECT_EQ(Clan().Info->ClanDesc, "We trainbefore school.");

    // Who asks to join is accepted or not.
    DateTime now = InfoManager::Now();
    std::vector<uint32_t> ids = Neighbours::Ids(server->Accounts());
    // The letters go into the clan's record before the tab is opened. The applicants keep this
    // order, so the first is in row 0 and the last in row 1.
    for (uint32_t id : {ids[ids.size() - 2], ids.back()})
        Clan().Applications.push_back(Clans(server->Accounts(), now).WriteLetter(id, "[FF0000]Hello"));
    OpenTab(1);
    Tap(Views + "1/tabs/tabPattern1");
    std::string row =
        Views + "1/memberRequests/requestRows/dragPanel/LobbyClanWithClanShowTypeMemberRequestsObj";
    std::vector<int64_t> others;  // who fill the clan for a moment
    // Empty members are added until the clan counts as full, with the ids 1000000, 1000001 and so
    // on. The ids are kept so that exactly these can be removed again.
    while (!Clans(server->Accounts(), now).IsFull(Clan())) {
        others.push_back(1'000'000 + std::ssize(others));
        Clan().Members.Set(others.back(), std::make_shared<ClanMemberInstance>());
    }
    TapWhenThere(row + "0/inviteAcceptButton");
    // The refusal has to have come back before the rows are looked at; otherwise they would be
    // there merely because nothing had happened yet.
    ASSERT_TRUE(Explorer::Settle());
    EXPECT_TRUE(IsShown(row + "1"));  // he may come later
    for (int64_t id : others) Clan().Members.Remove(id);
    TapWhenThere(row + "0/inviteAcceptButton");
    // With the first applicant accepted, the second moves up from row 1 to row 0. The next tap on
    // the same place therefore meets somebody else.
    Until([&] { return !IsShown(row + "1") && CanTap(row + "0/inviteCancelButton"); });
    Tap(row + "0/inviteAcceptButton");  // a double tap accepts nobody else
    Frames(90);
    Tap(row + "0/inviteCancelButton");
    Until([&] { return !IsShown(row + "0"); });
    // The leader and the one who was accepted.
    EXPECT_EQ(Clan().Members.size(), 2U);
    EXPECT_TRUE(Clan().Applications.empty());

    // The next in rank leads a clan whose leader has left.
    uint32_t clanId = Clan().Info->ClanId;
    Leave();
    const ClanRecord& left = *server->Accounts().Clans().At(int64_t{clanId});
    EXPECT_EQ(left.Members.Values().front()->MemberType, ClanMember::Master);
}

TEST_F(ClanScreen, AClanOutlastsARestartAndFillsTheNextDay) {
    Leave();
    FoundClan("SundayTeam");
    // The program that starts next has only what was saved here. The clock moves on after the
    // restart, so the day changes for the loaded clan.
    server->Accounts().Save();
    StartProgram();
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));
    EXPECT_EQ(TextOf(Main + "nameObj/clanNameLabel"), "SundayTeam");
    // A founded clan has its founder alone; three others have joined by the next day.
    EXPECT_EQ(TextOf(Main + "memberCountLabel"), "4/11");
}

TEST_F(ClanScreen, RaisesItsLevelAndChangesRoles) {
    // Experience and gold are put into the record before the tab is opened, so that the level can
    // be raised at once.
    Clan().Info->TotalExp = 100000;
    Clan().Info->ClanGold = 100000;
    uint8_t level = Clan().Info->ClanLevel;
    OpenTab(0);
    Tap(Views + "0/levelUpButton");
    Confirm();
    Until([] { return CanTap("PopupClanLevelUp/okButton"); });
    EXPECT_EQ(Clan().Info->ClanLevel, level + 1);
    Tap("PopupClanLevelUp/okButton");

    OpenTab(1);
    std::string rows = Views + "1/memberList/memberRows/dragPanel/LobbyClanWithClanShowTypeMemberListObj";
    // The player's own row comes first, so the leader stands in row 1.
    EXPECT_FALSE(CanTap(rows + "1/kickButton"));  // the leader
    std::string name = TextOf(rows + "3/nameLabel");
    TapWhenThere(rows + "3/changeMemberTypeButton");
    TapWhenThere("PopupChangeClanMemberType/types/tabPattern0");
    Tap("PopupChangeClanMemberType/okButton");
    Confirm();
    // The wait is for exactly one member of this rank, so the change must reach the chosen one and
    // nobody besides.
    Until([&] {
        return std::ranges::count_if(Clan().Members, [](const auto& member) {
                   return member.second->MemberType == ClanMember::Special;
               }) == 1;
    });
    size_t members = Clan().Members.size();
    TapWhenThere(rows + "4/kickButton");
    Confirm();
    // Five members fill the rows 0 to 4. Whoever is sent away, the others move up and row 4 is the
    // one that vanishes.
    Until([&] { return Clan().Members.size() == members - 1 && !IsShown(rows + "4"); });
}

TEST_F(ClanScreen, AnApplicationIsAnsweredByTheNextDay) {
    Leave();
    // The row is looked up by name before each tap, so it does not matter where the clan stands in
    // the list.
    Tap(RowOf("Hilltop") + "clanInfoDetailButton");
    TapWhenThere("PopupClanInfo/okButton");
    Until([] { return !IsShown("PopupClanInfo"); });
    Tap(RowOf("Hilltop") + "clanJoinButton");
    Until([] { return CanTap("PopupClanJoin/okButton"); });
    Type("PopupClanJoin/requestTextInput", "A greeting with far too many letters");
    Tap("PopupClanJoin/okButton");
    // The popup must close and a toast appear even though the greeting is too long: its length
    // does not hold up the application.
    Until([&] { return Scenes::FindObject("FrontUiManager/toast") && !IsShown("PopupClanJoin"); });
    Tap(RowOf("Hilltop") + "clanJoinButton");  // twice is once
    Frames(5);
    EXPECT_FALSE(IsShown("PopupClanJoin"));
    // The screen is left before the clock moves, so that it is entered anew with the answer
    // already given.
    Tap("LobbyManager/rootPanel/topLeftContainer/backBtnObj/backButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    Clock::SetUtcNow(Clock::UtcNow().AddHours(2));
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));
    EXPECT_EQ(TextOf(Main + "nameObj/clanNameLabel"), "Hilltop");
}

// As a foreign program would send them: no row breaks, and nothing is read as a code.
TEST_F(ClanScreen, ShowsTheTextsOfOthersAsTheyAre) {
    // The literal before "back" is split on purpose: a hex escape takes in all hex digits that
    // follow, and b, a and c are such digits.
    const std::string texts[] = {"[FF0000]red[-]",
                                 "[b]{0}[/b]",
                                 "two\nlines\r\n\t",
                                 "\xE2\x80\xAE"
                                 "back",
                                 std::string(200, 'W'),
                                 "😀😀😀😀😀😀😀😀",
                                 "شكرا جزيلا",
                                 "\x01\x7F"};
    for (const std::string& text : texts) {
        // The names are changed in the accounts of two members besides the one in place 0, so rows
        // of others show the text too.
        for (size_t i = 1; i < 3; i++) {
            auto account = server->Accounts().Get(MemberAt(i).PlayerId, InfoManager::Now());
            account->Player->Name = text;
        }
        Clan().Info->ClanDesc = Clan().Info->Name = text;
        OpenTab(1);
        ExpectNoFaultsBut(text);
        // Back to the main view, which shows the clan's name and from which the next round can
        // open the tab again.
        Tap("LobbyManager/rootPanel/topLeftContainer/backBtnObj/backButton");
        Until([] { return CanTap(Main + "clanInfoButton"); });
        ExpectNoFaultsBut(text);
        const Label& label = *Scenes::FindObject(Main + "nameObj/clanNameLabel")->GetComponent<Label>();
        // Read as a code, the first text would be shown from "red" on, without its bracket.
        if (text.starts_with('[')) EXPECT_TRUE(label.ShownText().starts_with('[')) << label.ShownText();
    }
}

}  // namespace
}  // namespace vyr

// What members of a clan do together, through its screen: research, donations and missions.
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/QuestInstance.h"
#include "data/tables/ClanInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "server/clan/Clans.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

// The path strings are members built from each other, so their order of declaration must stay. The
// constructor goes no further than the lobby: a test can first change the server's records through
// Record, Me or Account and then call Open, which brings the clan's screen up with that state.
// Afterwards taps go through the widgets, and the waits read the server's records or the labels.
class ClanTogetherTest : public GameTest {
  protected:
    const std::string Clan = "LobbyClanManager/rootObj/withClanObj/";
    const std::string Views = Clan + "show/viewObj/clanShowList";
    const std::string Research = Views + "4/", Rows = Research + "obj/buffList/dragPanel/";
    const std::string Slots = Research + "obj/slotView/slotRow/slotPattern";
    const std::string Cards = Views + "5/cardRow/cardPattern";

    ClanTogetherTest() { GoToLobby(); }
    std::shared_ptr<PlayerAccount> Account() const {
        return server->Accounts().Get(GameManager::MyPlayerId(), InfoManager::Now());
    }
    ClanRecord& Record() const { return Clans(server->Accounts(), InfoManager::Now()).Of(*Account()); }
    // Members are kept under the player's id. The reference leads into the server's record, so
    // writing to it changes what the server will answer.
    ClanMemberInstance& Me() const { return *Record().Members.At(int64_t{Account()->Player->Id}); }

    void TapSoon(const std::string& path) {
        Until([&] { return CanTap(path); });
        Tap(path);
    }
    // An ASSERT in here ends only this method, not the test that called it.
    void Open(const std::string& button) {
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));  // what is open there is closed
        const std::string back = "LobbyManager/rootPanel/topLeftContainer/backBtnObj/backButton";
        Until([&] { return CanTap(back); });
        // If the main view's button cannot be tapped, a tab covers it and back closes that. On the
        // main view itself back would leave the screen, so it is tapped only when needed.
        if (!CanTap(Clan + "main/" + button)) Tap(back);
        TapSoon(Clan + "main/" + button);
    }
    // The day must be given without a time. The clock is set to 23:59:58 of it, local time, and
    // long frames carry it over midnight while the game runs. The wait needs both the new date and
    // the player's reset date, so it ends only when the client has taken up the new day.
    void EndDay(DateTime day) {
        Clock::SetUtcNow(day.AddDays(1).AddSeconds(-2).ToUniversalTime());
        Until([&] { return InfoManager::Now().Date() > day && MyPlayer()->ResetDate.Date() > day; },
              LongFrame);
    }
    std::string Row(int index) const {
        return Rows + "LobbyClanWithClanShowTypeBuffObj" + std::to_string(index) + "/";
    }
};

TEST_F(ClanTogetherTest, OwnBonusesAreStudiedFinishedActivatedAndRemoved) {
    // Class ids on the server: the first row of the list belongs to 8, the second to 5.
    constexpr int32_t works = 8, isStudied = 5;
    Open("buffButton");
    TapSoon(Research + "tabs/tabPattern1");
    TapSoon(Row(1) + "studyButton");
    // This one is already being studied, so its button leads to the popup where the rest can be
    // finished at once.
    TapSoon("PopupClanBuffStudyingHelp/finishLevelUpButton");
    TapSoon("PopupMessage/okButton");
    Until([&] { return Account()->Clan->Buffs.At(isStudied)->Level == 3; });

    TapSoon(Row(0) + "studyButton");
    TapSoon("PopupClanBuffStudy/studyButton");
    // The start must be on the server's record before the clock jumps; otherwise the five hours
    // would pass before the study began.
    Until([&] { return Account()->Clan->Buffs.At(works)->IsStartedLevelUp(); });
    Clock::SetUtcNow(Clock::UtcNow().AddHours(5));  // its time passes while the list is open
    // The same button that began the study now completes it.
    TapSoon(Row(0) + "studyButton");
    Until([&] { return Account()->Clan->Buffs.At(works)->Level == 3; });

    TapSoon(Row(1) + "buyButton");
    TapSoon("PopupClanBuffBuy/okButton");
    // Slots count from 1 on the server and from 0 on the screen, so slot 2 is slotPattern1.
    Until([&] { return Account()->Clan->Slots.Contains(2); });
    EXPECT_EQ(Account()->Clan->Slots.At(2)->BuffClassId, isStudied);
    TapSoon(Row(1) + "buyButton");  // once more: it lasts longer
    TapSoon("PopupClanBuffBuy/okButton");
    // Buying the same bonus again takes no other slot but moves the end of this one, to more than
    // 30 hours from now.
    Until([&] { return Account()->Clan->Slots.At(2)->ExpireDate > InfoManager::Now().AddHours(30); });
    TapSoon(Slots + "1/buffButton");
    TapSoon("PopupClanBuffClear/okButton");
    TapSoon("PopupMessage/okButton");
    // A cleared slot stays in the record with the class 0, so At(2) still finds it.
    Until([&] { return Account()->Clan->Slots.At(2)->BuffClassId == 0 && !CanTap(Slots + "1/buffButton"); });

    TapSoon(Research + "obj/manageLevelUpButton");
    TapSoon("PopupClanBuffManageLevelUp/okButton");
    Until([&] { return Me().BuffManageLevel == 4; });
}

TEST_F(ClanTogetherTest, TheClansBonusesNeedARole) {
    // Set before the screen is opened. The first tab holds the clan's bonuses, unlike the player's
    // own on the second.
    Me().MemberType = ClanMember::Normal;
    Open("buffButton");
    TapSoon(Row(0) + "studyButton");
    // The toast is the refusal. Only once it is there does the missing popup say something.
    Until([] { return IsShown("FrontUiManager/toast"); });
    EXPECT_FALSE(IsShown("PopupClanBuffStudy"));
}

TEST_F(ClanTogetherTest, ManagementOfTheHighestLevelIsAtItsEnd) {
    ClanInstance& clan = *Record().Info;
    // The clan's level is raised as well, so that the management's level meets its own end and not
    // the limit of a low clan.
    clan.ClanLevel = clan.BuffManageLevel = InfoManager::ClanInfo().ClanMaxLevel;
    Open("buffButton");
    TapSoon(Research + "obj/manageLevelUpButton");
    Until([] { return IsShown("FrontUiManager/toast/ground/textLabel"); });
    // Compared with the table's text, so the check holds in whatever language the game runs.
    EXPECT_EQ(TextOf("FrontUiManager/toast/ground/textLabel"),
              LanguageManager::GetText(LanguageKey::ClanBuffManageLevelMaxLevel));
}

TEST_F(ClanTogetherTest, ADonationIsFreeOnceThenPaid) {
    Open("donationButton");
    Until([&] { return TextOf(Cards + "0/countChooser/countLabel") == "1/1"; });
    TapSoon(Cards + "0/donateButton");
    TapSoon("PopupClanDonateConfirm/okButton");
    // The second figure grows from 1 to 2 once the free donation is given, and from then on the
    // card has a price.
    Until([&] { return TextOf(Cards + "0/countChooser/countLabel") == "1/2"; });
    EXPECT_EQ(TextOf(Cards + "0/priceLabel"), "1,000");

    // On the day of joining there is nothing to give yet.
    Me().UpdateDate = InfoManager::Now();
    Open("donationButton");
    Until([&] { return TextOf(Cards + "1/countChooser/countLabel") == "0/0"; });
    Tap(Cards + "1/donateButton");
    // A few frames in which a popup could appear, as its absence cannot be waited for.
    Frames(5);
    EXPECT_FALSE(IsShown("PopupClanDonateConfirm"));
}

TEST_F(ClanTogetherTest, RewardsOfTheWeekAndOfMissionsAreTakenAtOnce) {
    Record().Info->WeekExp = 1350;  // exactly at the second step
    for (int32_t classId : {701, 702}) {
        QuestInstance& quest = *Account()->Quests.At(classId);
        quest.Progress = 10;
        quest.State = QuestState::Finish;
    }
    // Week and quests were changed directly in the records, so the accounts are told of it before
    // they are saved. The restarted program then loads them as they are here.
    server->Accounts().NoteChange();
    server->Accounts().Save();
    StartProgram();
    Open("missionButton");
    const std::string steps = Views + "3/missionWeek/weekClanExpProgressBar/stepPattern";
    TapSoon(steps + "0/iconObj/CommonItemIcon0");
    // One tap on the first step takes the rewards of both steps that were reached.
    Until([] { return MyPlayer()->PlayerClanMemberMine->WeekRewardStep == 2; });
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyClan));  // the rewards were seen
    TapSoon(Views + "3/getAllButton");
    Until([&] {
        return Account()->Quests.At(701)->State == QuestState::EndReward &&
               Account()->Quests.At(702)->State == QuestState::EndReward;
    });
}

TEST_F(ClanTogetherTest, WhoeverIsSentAwayKeepsNeitherMissionsNorBonuses) {
    // Both must hold something now, or finding them empty at the end would prove nothing.
    ASSERT_FALSE(MyPlayer()->ClanQuestList.empty());
    ASSERT_FALSE(MyPlayer()->GetPlayerBuffs().empty());
    // Done on the server alone. The client still believes in its clan until the new day makes it
    // fetch its player again.
    Clans(server->Accounts(), InfoManager::Now()).Leave(Record(), Account()->Player->Id);
    EndDay(InfoManager::Now().Date());
    EXPECT_FALSE(MyPlayer()->PlayerClan);
    EXPECT_TRUE(MyPlayer()->ClanQuestList.empty());
    EXPECT_TRUE(MyPlayer()->GetPlayerBuffs().empty());
}

// Two days end while the tabs are open, and a week with the second one.
TEST_F(ClanTogetherTest, ANewDayIsFetchedWhileTabsAreOpen) {
    const std::string givers = Views + "5/donationMemberCountLabel";
    Open("donationButton");
    TapSoon(Cards + "0/donateButton");
    TapSoon("PopupClanDonateConfirm/okButton");
    Until([&] { return TextOf(Cards + "0/countChooser/countLabel") == "1/2"; });
    // Answers still under way are taken in first, so that they do not mix with those of the new
    // day.
    ASSERT_TRUE(Explorer::Settle());
    EndDay(InfoManager::Now().Date());
    Until([&] { return TextOf(Cards + "0/countChooser/countLabel") == "1/1"; });  // a free one again
    Until([&] {  // the others have given theirs
        // The count is read at each try, since the others' donations may come in while waiting.
        // Zero is ruled out, as a label of "0/" would match it before anybody has given.
        size_t count = Record().Donations.size();
        return count > 0 && TextOf(givers).starts_with(std::to_string(count) + "/");
    });

    Open("missionButton");
    // The week has to have some experience before it ends, so that the new week differs from the
    // old one.
    Until([&] { return TextOf(Views + "3/missionWeek/weekClanExpLabel") != "0"; });
    EndDay(DateTime(2026, 3, 7));  // a Saturday
    // The end of the week is told in a message, and confirming it leads to the home screen, so the
    // missions have to be opened anew.
    TapSoon("PopupMessage/okButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    Open("missionButton");
    Until([&] {
        // The label groups its digits: 1350 is shown as "1,350".
        return TextOf(Views + "3/missionWeek/weekClanExpLabel") ==
               FormatText("{0:n0}", Record().Info->WeekExp);
    });
    // An empty list would let the loop below pass without comparing anything.
    ASSERT_FALSE(MyPlayer()->ClanQuestList.empty());
    for (const auto& [classId, quest] : MyPlayer()->ClanQuestList) {
        EXPECT_EQ(quest->Progress, Account()->Quests.At(classId)->Progress) << classId;
        EXPECT_EQ(quest->State, Account()->Quests.At(classId)->State) << classId;
    }
}

}  // namespace
}  // namespace vyr

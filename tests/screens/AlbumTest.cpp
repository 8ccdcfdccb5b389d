// The album's pages, the fan club, the school collection and the rewards for ranks, by touches, against the
// local server.
#include "Game.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/rules/UnitStats.h"
#include "client/scenes/SceneArgs.h"
#include "core/client/QzDragPanel.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/ItemInstances.h"
#include "data/records/PropertyInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/SquadInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "lobby/character/book/UnitPreview.h"
#include "lobby/character/popups/PopupCharacterRankReward.h"
#include "lobby/character/popups/StatSheet.h"
#include "lobby/character/school/SchoolProgress.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/SquadPackets.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Stats and Schools lead deep into their pages, and each path ends in a slash. Page must stay
// above Stats, which is built from it when the program starts.
const std::string Page = "LobbyCharacterBookManager/rootObj/";
const std::string Stats = Page + "characterBookUnit/pageObj/unitStat/";
const std::string Club = "LobbyCharacterFanClubManager/rootObj/";
const std::string Schools = "LobbyCharacterInvenManager/rootObj/listObj/schoolCollection/";

class AlbumTest : public GameTest {
  protected:
    // The player exists only after the sign-in, so every test begins in the lobby and may use
    // Player() and Unit() at once.
    AlbumTest() { GoToLobby(); }

    static ClientPlayerInstance& Player() { return *GameManager::MyPlayer(); }
    void Open(SceneType scene, ISceneArg arg = {}) {
        LobbyManager::GetInstance()->AddLobbyScene(scene, std::move(arg));
        Arrive(scene);
    }
    // Being current is not enough, as the screen still needs frames to build and to bring up its
    // help. The help does not come on every visit, but where it does it would lie over the
    // buttons, so it is closed and its end awaited.
    void Arrive(SceneType scene) {
        Until([scene] { return IsCurrent(scene); });
        Frames(200);
        if (!IsShown("PopupHelp/closeButton")) return;
        Tap("PopupHelp/closeButton");
        Until([] { return !PopupManager::IsShowPopup(); });
    }
    // Goes through the manager instead of a button. It takes back one step, which may lie inside a
    // screen, as with the details of a school, so the caller checks where it has arrived.
    void Back() {
        LobbyManager::GetInstance()->ClickBackBtn();
        Frames(100);
    }
    void TapPopup(const std::string& path) {
        Until([&] { return IsShown(path) && CanTap(path); });
        Tap(path);
        Frames(100);
    }
    // The unit must be in the player's list, since the result is used without a check.
    static UnitInstance& Unit(int32_t classId) { return *Player().GetUnitByClassId(classId); }
};

TEST_F(AlbumTest, WhatIsTriedOutIsShownOnThePage) {
    Unit(101).IsLocked = false;
    Unit(101).SetBorned(false);
    Open(SceneType::LobbyCharacterBook, SceneLobbyCharacterBookArg{101, CharacterBookType::Unit});
    EXPECT_EQ(TextOf(Stats + "currentStatLabel"), "Lv. 1  Tier -  Rank 1");
    // The same start as in the label above: level, tier and rank at their lowest.
    EXPECT_EQ(TextOf(Stats + "overallLabel"), std::to_string(UnitInstance::GetOverall(101, 1, 1, 1, 0)));

    Tap(Stats + "previewButton");
    const std::string popup = "PopupCustomStat/chooserColumn/";
    // The last button takes a chooser to its end, as the label below shows with the highest level
    // and MostTier. On the rank, countButtons2 goes up by a single step, from 1 to 2. Only the
    // first tap has to wait for the popup.
    TapPopup(popup + "levelObj/levelChooser/countButtons3");
    Tap(popup + "tierObj/tierChooser/countButtons3");
    Tap(popup + "rankObj/rankChooser/countButtons2");
    EXPECT_FALSE(IsShown(popup + "liveObj"));  // it does not play in that league
    Frames(200);
    Tap("PopupCustomStat/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    Frames(200);
    EXPECT_EQ(TextOf(Stats + "currentStatLabel"),
              FormatText("Lv. {0}  Tier {1}  Rank 2", ConstantInfo::Player.PlayerMaxLevel,
                         UnitPreview::MostTier()));

    // As strong as a unit that has really grown so far.
    UnitInstance grown;
    grown.Set(0, 101);
    UnitStats::SetMaxUnit(grown);
    // After SetMaxUnit everything is at its most, so the rank chosen in the popup is set last. The
    // page and this unit then have to agree number for number.
    grown.SetRank(2);
    StatSheet sheet = StatSheet::Of(grown);
    EXPECT_EQ(TextOf(Stats + "atkLabel"), "Attack " + sheet.Attack.ToText());
    // The label goes on after the total, so only its beginning is compared.
    EXPECT_TRUE(TextOf(Stats + "statGrid/statPattern0/valueLabel")
                    .starts_with(std::to_string(sheet.Stats[0].Total)));

    Tap(Page + "characterBookUnit/tabs/tabPattern1");
    const std::string skill =
        Page + "characterBookUnit/pageObj/unitSkill/scrollView/groupObj/groupPattern0/iconGrid/CommonSkillIcon0";
    TapPopup(skill);
    Until([] { return IsShown("PopupCustomSkill"); });
    Frames(100);
}

TEST_F(AlbumTest, APageBeginsWithWhatThePlayerHas) {
    struct Case {
        uint8_t Tier, Equips;
        int32_t Shown;
    };
    const UnitInfo& info = *InfoManager::UnitInfos().At(101);
    // Every tier takes two steps, and the second is reached when all six bits of Equips are set.
    // 31 has five of them, so tier 1 stays at 0; 63 has six and gives 1; tier 2 with none begins
    // at 2.
    for (Case given : {Case{1, 31, 0}, {1, 63, 1}, {2, 0, 2}}) {
        Unit(101).SetTier(given.Tier);
        Unit(101).Equips = given.Equips;
        EXPECT_EQ(UnitPreview::Of(info).Tier, given.Shown);
    }
    EXPECT_EQ(UnitPreview::Of(info).Level, Unit(101).Level());
    // -1 tells that the unit has no such level at all, and for this one the popup hides that
    // chooser. Unit 124 has them, up to 5.
    EXPECT_EQ(UnitPreview::Of(info).Live, -1);
    EXPECT_EQ(UnitPreview::Of(*InfoManager::UnitInfos().At(124)).MostLive(), 5);
}

TEST_F(AlbumTest, ACoachIsTriedOutToo) {
    // Any coach will do, so the first of the table is taken and no id has to be kept up to date.
    const CoachInfo& coach = *InfoManager::CoachInfos().begin()->second;
    Open(SceneType::LobbyCharacterBook, SceneLobbyCharacterBookArg{coach.ClassId, CharacterBookType::Coach});
    TapPopup(Page + "characterBookCoach/previewButton");
    TapPopup("PopupCoachCustomStat/levelChooser/countButtons3");
    Frames(200);
    Tap("PopupCoachCustomStat/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    Frames(200);
    EXPECT_EQ(TextOf(Page + "characterBookCoach/levelLabel"),
              "Lv. " + std::to_string(ConstantInfo::Coach.MaxLevel));
}

// And back from there to where the player was.
TEST_F(AlbumTest, OtherScreensLeadToItsPages) {
    // Opens a screen, follows its button to the album and goes back once. The wait at the end
    // fails the test if Back leads anywhere but to the screen it came from.
    auto go = [this](SceneType from, ISceneArg arg, const std::string& button) {
        Open(from, std::move(arg));
        Tap(button);
        Arrive(SceneType::LobbyCharacterBook);
        Back();
        Until([&] { return IsCurrent(from); });
    };
    go(SceneType::LobbyGacha, {}, "LobbyGachaManager/rootObj/pageObj/unitPickUp/contentObj/detailButton");
    // The event screen has to be told which event to show, here the one that runs now.
    go(SceneType::LobbyGameEvent,
       SceneLobbyGameEventArg{.Schedule = Player().GetActEventSchedule(InfoManager::Now())},
       "LobbyGameEventManager/rootObj/unitObj/unitInfoButton");
}

TEST_F(AlbumTest, TheFanClubListsWhoPlaysForTheTeam) {
    Unit(101).IsLocked = false;
    Unit(101).SetBorned(false);
    // Large enough that the team's total needs separators between the thousands.
    Unit(102).FanTotal = 1'234'000;
    Open(SceneType::LobbyCharacterFanClub);
    auto owned = std::ranges::count_if(Player().UnitList, [](auto& entry) { return entry.second->IsBorned(); });
    // Without a filter, both numbers of the label are the same: all units that the player has.
    EXPECT_EQ(TextOf(Club + "listObj/unitCountLabel"), FormatText("{0}/{0}", owned));
    uint64_t fans = 0;
    for (const auto& [id, unit] : Player().UnitList) fans += unit->IsBorned() ? unit->FanTotal : 0;
    EXPECT_EQ(TextOf(Club + "teamFanTotalLabel"), FormatText("{0:n0}", fans));

    Tap(Club + "listObj/filters/filterButton");
    TapPopup("PopupCharacterFilter/groupRow/groupPattern1/scrollView/filterGrid/filterPattern1");
    TapPopup("PopupCharacterFilter/okButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    // stoi stops at the slash, so of a label like 12/30 it reads the 12, the units that passed the
    // filter. The tap on the chip below takes the filter away again, and the full number must
    // return.
    EXPECT_LT(std::stoi(TextOf(Club + "listObj/unitCountLabel")), owned);
    Tap(Club + "listObj/filters/chipView/chipRow/chipPattern0");
    EXPECT_EQ(std::stoi(TextOf(Club + "listObj/unitCountLabel")), owned);

    Tap(Club + "listObj/list/dragPanel/LobbyCharacterFanClubObj0");
    Arrive(SceneType::LobbyCharacter);
    Back();
    Arrive(SceneType::LobbyCharacterFanClub);
    Tap(Club + "storeButton");
    Arrive(SceneType::LobbyStoreSpecial);
}

TEST_F(AlbumTest, ASchoolIsCollectedByItsStars) {
    Unit(101).IsLocked = false;
    Unit(101).SetBorned(false);
    Open(SceneType::LobbyCharacterInven);
    Tap("LobbyCharacterInvenManager/rootObj/tabs/tabPattern2");
    Frames(200);
    Tap(Schools + "schoolCollectionList/objGrid/objPattern1");  // after all schools together
    Frames(20);
    const SchoolCollectionInfo& school = *InfoManager::SchoolCollectionInfos().At(1);
    // The test works out the same progress from the tables and the player's units, and the texts
    // on the screen have to match it. The second row of missions is the one for WsRank.
    SchoolProgress players(school, SchoolProgress::CollectType::WsRank);
    const std::string detail = Schools + "schoolCollectionDetail/";
    EXPECT_EQ(TextOf(detail + "missionView/missionGrid/missionPattern1/progressLabel"), players.ToText());
    Tap(detail + "missionView/missionGrid/missionPattern1/detailButton");
    Until([] { return IsShown("PopupSchoolCollectionDetail"); });
    Frames(100);
    EXPECT_EQ(TextOf("PopupSchoolCollectionDetail/totalStatLabel"), players.BonusText());
    Tap("PopupSchoolCollectionDetail/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });

    Tap(detail + "missionView/missionGrid/missionPattern1");
    Frames(20);
    auto* list = Scenes::FindObject(detail + "list/dragPanel")->GetComponent<QzDragPanel>();
    // Every unit in the list can bring as many stars as there are ranks. With 8 units and 5 ranks,
    // Most would be 40.
    EXPECT_EQ(list->TotalCount() * ConstantInfo::Unit.MaxRank, players.Most);

    // Leaves only the details: the list of schools is back, and the screen is still the same one.
    Back();
    EXPECT_TRUE(IsShown(Schools + "schoolCollectionList"));
    EXPECT_TRUE(LobbyManager::GetInstance()->IsCurrent(SceneType::LobbyCharacterInven));
}

// Luck and mentality are kept in hundredths, and shown as everywhere.
TEST_F(AlbumTest, BonusesAreToldFourInALine) {
    SchoolProgress progress(*InfoManager::SchoolCollectionInfos().At(1), SchoolProgress::CollectType::None);
    EXPECT_EQ(progress.Percent, 0);
    // Where nothing is collected there is a dash instead of an empty text.
    EXPECT_EQ(progress.BonusText(), "-");
    StatMap<int32_t> bonus;
    for (StatType stat : {StatType::Power, StatType::Serve, StatType::Receive, StatType::Toss, StatType::Luck})
        bonus.Set(stat, stat == StatType::Luck ? 200 : 3);
    // Only the address is kept, so the map has to live as long as the progress is asked.
    progress.Bonus = &bonus;
    // Five values, so that the break after the fourth is seen. Luck goes in as 200 and comes out
    // as +2, and Toss is written as Set.
    EXPECT_EQ(progress.BonusText(), "Power +3, Serve +3, Receive +3, Set +3\nLuck +2");
}

TEST_F(AlbumTest, RewardsForRanksAreTakenOneByOneOrAllAtOnce) {
    const auto& steps = InfoManager::SquadInfo().RewardDatas;
    PlayerAccount& account = *server->Accounts().Get(Player().Id, InfoManager::Now());
    // Read from the server's own record, so the test does not trust what the client believes it
    // has got.
    auto taken = [&] { return int(account.Player->Squad->RewardProgress); };
    int32_t stars = SquadInfo::GetSumStar(Player().UnitList.Values(), Player().CoachList.Values());
    // The steps that the stars of units and coaches are enough for. Their number is also the
    // progress that taking all of them must end at.
    auto reached = std::ranges::count_if(steps, [&](const auto& step) { return step.NeedStar <= stars; });
    // One step is taken alone and the rest together, so at least two have to be left for the
    // second button.
    ASSERT_GE(reached, taken() + 3);
    int before = taken();

    // A step is asked for by the progress it would lead to. With 2 taken, 2 again is refused as
    // already done; one more than there are steps does not exist; and the one after the last
    // reached lacks stars.
    for (auto [next, refusal] : {std::pair(before, ResultCode::SquadRewardProgressError),
                                 {int(steps.size()) + 1, ResultCode::SquadRewardProgressError},
                                 {int(reached) + 1, ResultCode::SquadNotEnoughStar}}) {
        RequestSquadTakeReward order;
        order.NextRewardProgress = static_cast<uint8_t>(next);
        ResultCode code{};
        // Only a refusal writes the code, and the wait below ends only with one. An order that was
        // accepted would never let it end.
        Ask(order, [] {}, [&code](ResultCode refused) { code = refused; });
        Until([&] { return code != ResultCode(); });
        EXPECT_EQ(code, refusal) << next;
    }
    EXPECT_EQ(taken(), before);

    PopupManager::Show<PopupCharacterRankReward>();
    const std::string strip = "PopupCharacterRankReward/scrollView/objGrid/objPattern";
    Until([] { return IsShown("PopupCharacterRankReward"); });
    Frames(300);
    // The patterns count from 0, so the number of steps taken is the index of the next: with 2
    // taken, objPattern2 is the third step.
    Tap(strip + std::to_string(before) + "/iconObj/CommonItemIcon0");
    Until([&] { return taken() == before + 1; });
    TapPopup("PopupReward/okButton");
    Tap("PopupCharacterRankReward/getAllRewardButton");
    Until([&] { return taken() == reached; });
    TapPopup("PopupReward/okButton");
    // What the client shows after both rewards, progress and gold alike, must be what the server
    // has written down.
    EXPECT_EQ(Player().Squad->RewardProgress, reached);
    EXPECT_EQ(Player().Property->GetProperty(PropertyType::Gold),
              account.Player->Property->GetProperty(PropertyType::Gold));
    Frames(100);
}

}  // namespace
}  // namespace vyr

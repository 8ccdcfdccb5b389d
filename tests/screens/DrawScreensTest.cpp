// The screens of the draws: from the tap on a price to the goods that the player has, and the chances before.
#include "Game.h"
#include "PlayerState.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/GachaRules.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/PropertyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GachaOutcomes.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "lobby/gacha/chances/GachaChances.h"
#include "lobby/gacha/chances/PopupGachaProbability.h"
#include "lobby/gacha/screen/GachaDraw.h"
#include "lobby/gacha/screen/LobbyGachaManager.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowTotalResult.h"
#include "lobby/gacha/show/GachaShowUnitResult.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/GachaPackets.h"
#include "server/account/PlayerAccount.h"
#include "ui/pieces/ScrollTabRow.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Ends in a slash, so that the name of a button or label of the page can be put straight behind
// it.
const std::string Page = "LobbyGachaManager/rootObj/pageObj/";

// Plays the draws through the real screens, against a server whose accounts the tests can reach
// directly. Tests usually call Open(), tap a price and confirm it, then leave the show by
// TapThroughShow(), which watches it all, or SkipToList(), which stops at the list of results.
// Held() reads what the player owns on the client's side.
class DrawScreensTest : public GameTest {
  protected:
    DrawScreensTest() { GoToLobby(); }

    void Open(uint32_t scheduleId) {
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGacha,
                                                   SceneLobbyGachaArg{.InitScheduleId = scheduleId});
        Until([] { return IsCurrent(SceneType::LobbyGacha); });
        // The help may open by itself a little after the screen does. These frames give it time
        // to, so that it is closed here and does not cover the buttons later.
        Frames(100);
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");
        Until([] { return !PopupManager::IsShowPopup(); });
    }
    // The cast is unchecked, so this may only be called while the draw screen is the current one,
    // as it is after Open().
    static LobbyGachaManager& Screen() {
        return static_cast<LobbyGachaManager&>(*LobbyManager::GetInstance()->GetCurrentLobbyScene());
    }
    // The question lies over the show, where a finger reaches it.
    void ThinkOfOneMore(const GachaShowManager& show) {
        Tap(*show.totalResult->reGachaBtnObj);
        Until([] { return CanTap("PopupGachaConfirm/cancelButton"); });
        Tap("PopupGachaConfirm/cancelButton");
        Until([] { return !PopupManager::IsShowPopup(); });
    }
    // Tapping wherever the show waits for it.
    void TapThroughShow() {
        bool hasThought = false;
        // The manager does not exist before the first show, so null has to be ruled out before it
        // is asked and before the reference below is taken.
        Until([] { return GachaShowManager::GetInstance() && GachaShowManager::GetInstance()->IsActive(); });
        GachaShowManager& show = *GachaShowManager::GetInstance();
        Until(
            [&] {
                if (!show.IsActive()) return true;
                if (show.touchText->IsActive()) Tap(*show.touchArea);
                if (show.unitResult->CanClose) Tap(*show.unitResult->okBtn);
                if (IsShown("PopupReward/okButton") && CanTap("PopupReward/okButton"))
                    Tap("PopupReward/okButton");
                if (!show.totalResult->CanClose()) return false;
                // exchange returns the old value, so the question is opened in the first round
                // only. The closing tap may need several rounds, and each would otherwise ask
                // again.
                if (!std::exchange(hasThought, true)) ThinkOfOneMore(show);
                Tap(*show.totalResult->closeBtnObj);
                return false;
            },
            1 / 30.0f);
    }
    void TapPopup(const std::string& button) {
        Until([&] { return CanTap(button); });
        Frames(60);  // it has grown to its size
        Tap(button);
    }
    // The number of gains that are told beside the list.
    int SkipToList() {
        int told = 0;
        Until([] { return GachaShowManager::GetInstance() && GachaShowManager::GetInstance()->IsActive(); });
        Until(
            [&] {
                if (CanTap("skipPanel/skipButton")) Tap("skipPanel/skipButton");
                while (IsShown("PopupReward/scrollView/grid/goodPattern" + std::to_string(told))) told++;
                if (CanTap("PopupReward/okButton")) Tap("PopupReward/okButton");
                // Leaves the list of results open, so that the caller can close it or draw again
                // from there.
                return GachaShowManager::GetInstance()->totalResult->CanClose();
            },
            1 / 30.0f);
        return told;
    }
    static int32_t Held(PropertyType type) { return GameManager::MyPlayer()->Property->GetProperty(type); }
};

TEST_F(DrawScreensTest, TenDrawsArePaidShownAndListed) {
    Open(2);
    int32_t tickets = Held(PropertyType::GachaTicket), rubies = Held(PropertyType::RubyCommon);
    // Whether tickets or rubies pay depends on what the player holds, so the rest of the test
    // allows for both.
    bool usesTickets = GachaDraw{Screen().CurrentSchedule, GachaBuyType::Tenth}.UsesTicket();
    const std::string discount =
        LanguageManager::GetTypeText(LanguageType::GachaText2, Screen().CurrentInfo->ClassId);
    // The discount is mentioned only where rubies pay. Ten draws cost ten tickets but 270 rubies,
    // as the sum below confirms.
    EXPECT_EQ(TextOf(Page + "textLabel").ends_with(discount), !usesTickets) << "ten tickets are ten";
    Tap(Page + "tenthButton");
    Until([] { return IsShown("PopupGachaConfirm/okButton") && CanTap("PopupGachaConfirm/okButton"); });
    Tap("PopupGachaConfirm/okButton");
    TapThroughShow();
    EXPECT_EQ(
        usesTickets ? tickets - Held(PropertyType::GachaTicket) : rubies - Held(PropertyType::RubyCommon),
        usesTickets ? 10 : 270);
    Until([] { return IsCurrent(SceneType::LobbyGacha) && !PopupManager::IsShowPopup(); });
    Tap(Page + "sideObj/logButton");
    Until([] { return IsCurrent(SceneType::LobbyGachaLog); });
    ASSERT_FALSE(GameManager::MyPlayer()->GachaLogList.empty());
    // Ten draws were paid for, but their entry in the log holds eleven results.
    EXPECT_EQ(GameManager::MyPlayer()->GachaLogList[0]->ResultList.size(), 11u);
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyGacha); });
}

// The third step of the bar brings somebody's pieces by chance.
TEST_F(DrawScreensTest, TheSameIsDrawnOnceMoreAndWhatThePointsBringIsTold) {
    Open(2);
    auto account = server->Accounts().Get(MyPlayer()->Id, InfoManager::Now());
    // The server keeps this very object, so its points can be read here after each draw. The
    // client gets a copy: if both shared one, the comparison at the end would hold it against
    // itself.
    auto stored = std::make_shared<PlayerGachaInstance>();
    stored->GachaScheduleId = Screen().CurrentSchedule->Id;
    // Each round of ten adds ten points: 10 to 20 brings one gain to tell, and 20 to 30 brings
    // two.
    stored->Point = 10;
    stored->RewardStep = 1;
    account->Bought->Draws.Set(stored->GachaScheduleId, stored);
    MyPlayer()->UpdatePlayerGacha(std::make_shared<PlayerGachaInstance>(*stored));
    Tap(Page + "tenthButton");
    TapPopup("PopupGachaConfirm/okButton");
    EXPECT_EQ(SkipToList(), 1);
    EXPECT_EQ(stored->Point, 20);

    GachaShowManager& show = *GachaShowManager::GetInstance();
    Tap(*show.totalResult->reGachaBtnObj);
    Until([] { return CanTap("PopupGachaConfirm/okButton"); });
    // The key may close only the question on top, and the list of results beneath it has to stay.
    Engine::Get<Input>().PressKey(Key::Escape);
    Until([] { return !PopupManager::IsShowPopup(); });
    EXPECT_TRUE(show.totalResult->IsShow());
    Tap(*show.totalResult->reGachaBtnObj);
    TapPopup("PopupGachaConfirm/okButton");
    // The old list can still be closed at this moment. Without the wait SkipToList() would take it
    // for the new one and return before anything was drawn.
    Until([&] { return !show.totalResult->IsShow(); });
    EXPECT_EQ(SkipToList(), 2);
    EXPECT_EQ(stored->Point, 30);
    Tap(*show.totalResult->closeBtnObj);
    Until([&] { return !show.IsActive(); });
    EXPECT_EQ(FindDifferences(*server), "");
}

// First the rubies, then the gold that they cost.
TEST_F(DrawScreensTest, WhoRunsShortFindsTheStoreOverTheShow) {
    Open(2);
    Tap(Page + "onceButton");
    TapPopup("PopupGachaConfirm/okButton");
    SkipToList();
    // Only the client's purse is emptied, which is enough for the shortage to be noticed on the
    // next tap.
    for (PropertyType type : {PropertyType::RubyFree, PropertyType::RubyPaid, PropertyType::GachaTicket,
                              PropertyType::Gold})
        MyPlayer()->Property->SetProperty(type, 0);
    Tap(*GachaShowManager::GetInstance()->totalResult->reGachaBtnObj);
    // The chain in order: the message about missing rubies opens their store, its first product is
    // confirmed, and the missing gold raises a second message that leads to a store once more.
    // That store closes first, then the confirmation that was waiting under it.
    TapPopup("PopupMessage/okButton");
    TapPopup("PopupBuyProperty/productList/dragPanel/LobbyStoreProductObj0/buyButton");
    TapPopup("PopupBuyConfirm/buyButton");
    TapPopup("PopupMessage/okButton");
    TapPopup("PopupBuyProperty/closeButton");
    TapPopup("PopupBuyConfirm/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    // Nothing may be left lying over the show, so its own close button has to be within reach
    // again.
    Until([] { return CanTap("btnGrid/closeBtnObj"); });
}

TEST_F(DrawScreensTest, ANewDayWaitsForTheEndOfTheShow) {
    Open(2);
    Tap(Page + "onceButton");
    TapPopup("PopupGachaConfirm/okButton");
    Until([] { return GachaShowManager::GetInstance() && GachaShowManager::GetInstance()->IsActive(); });
    auto account = server->Accounts().Get(MyPlayer()->Id, InfoManager::Now());
    // Server and client are both set back a day, so that the new day begins while the show is
    // running.
    account->Player->ResetDate = MyPlayer()->ResetDate = InfoManager::Now().AddDays(-1);
    // The reset has reached the client by now, so the message could appear; the check below shows
    // that it is held back.
    Until([] { return MyPlayer()->ResetDate.Date() == InfoManager::Now().Date(); });
    SkipToList();
    EXPECT_FALSE(IsShown("PopupMessage/okButton"));
    Tap(*GachaShowManager::GetInstance()->totalResult->closeBtnObj);
    // The message comes once the show is closed, and its button leads back to the home screen.
    TapPopup("PopupMessage/okButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

TEST_F(DrawScreensTest, ANewDayHasItsOwnDraws) {
    Open(2);
    // Held as a reference across DailyReset(), so the row itself must survive while its tabs are
    // filled again.
    auto& tabs = *Scenes::FindObject(Page + "tabs")->GetComponent<ScrollTabRow>();
    int before = tabs.Count();
    uint32_t chosen = Screen().CurrentSchedule->Id;
    // A copy under an id of its own gives a draw that is valid today without describing one by
    // hand.
    auto coming = std::make_shared<GachaScheduleInstance>(*Screen().CurrentSchedule);
    coming->Id = 1'000'000;
    MyPlayer()->AddGachaSchedule(coming);
    Screen().DailyReset();
    EXPECT_EQ(tabs.Count(), before + 1);
    // One more tab can shift the others, so the choice has to follow the id of the schedule and
    // not its place in the row.
    EXPECT_EQ(Screen().CurrentSchedule->Id, chosen);
}

TEST_F(DrawScreensTest, ProgressThatEndsWithTheDrawSaysSo) {
    // The map is searched by class, because the id of the schedule is what Open() needs and is not
    // known beforehand.
    auto pickOfTheDay = std::ranges::find_if(MyPlayer()->GachaScheduleList,
                                             [](const auto& one) { return one.second->ClassId == 2; });
    ASSERT_NE(pickOfTheDay, MyPlayer()->GachaScheduleList.end());
    auto own = std::make_shared<PlayerGachaInstance>();
    own->GachaScheduleId = pickOfTheDay->first;
    own->Point = 5;
    // No reset day of its own: the points last as long as the draw, which ends in five days. Five
    // points give the player something to lose, and this has to be in place before the screen
    // opens.
    pickOfTheDay->second->PointResetDay = 0;
    pickOfTheDay->second->EndDate = InfoManager::Now().AddDays(5);
    MyPlayer()->AddPlayerGachaList(own);
    Open(pickOfTheDay->first);
    EXPECT_EQ(Screen().CurrentSchedule->PointResetDay, 0);
    EXPECT_TRUE(IsShown(Page + "pointResetTime"));
}

TEST_F(DrawScreensTest, ACancelledDrawCostsNothing) {
    Open(2);
    int32_t rubies = Held(PropertyType::RubyCommon);
    Tap(Page + "onceButton");
    Until(
        [] { return IsShown("PopupGachaConfirm/cancelButton") && CanTap("PopupGachaConfirm/cancelButton"); });
    Tap("PopupGachaConfirm/cancelButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    // An order that was sent in spite of the cancelling would have time to come back here and
    // change the rubies.
    Frames(50);
    EXPECT_EQ(Held(PropertyType::RubyCommon), rubies);
    // Not merely inactive: without a draw the show is not even created.
    EXPECT_EQ(GachaShowManager::GetInstance(), nullptr);
}

TEST_F(DrawScreensTest, ANewLoginKnowsWhatWasDrawn) {
    // Any schedule with a free draw a day will do, so the test does not depend on a certain id.
    auto schedule = std::ranges::find_if(MyPlayer()->GachaScheduleList,
                                         [](const auto& one) { return one.second->OneDayFree; });
    ASSERT_NE(schedule, MyPlayer()->GachaScheduleList.end());
    RequestGachaBuy order;
    order.ScheduleId = schedule->first;
    order.BuyType = GachaBuyType::Free;
    // The order names the group in favour at this moment, counted from the start of the schedule,
    // just as the screen would have to send it.
    order.CurrentPickUpIndex = InfoManager::GachaInfos()
                                   .At(schedule->second->ClassId)
                                   ->GetPickUpIndex(schedule->second->StartDate, InfoManager::Now());
    Ask(order, [] {});
    // The callback does nothing, so the answer is noticed by the entry that it adds to the
    // player's draws.
    Until([&] { return MyPlayer()->PlayerGachaList.Contains(order.ScheduleId); });
    // The client starts from nothing and knows only what the login tells it. The free draw must
    // therefore count as used without any memory of the order above.
    StartProgram();
    GoToLobby();
    EXPECT_EQ(FindDifferences(*server), "");
    EXPECT_FALSE(
        GachaRules::IsFreeGacha(*MyPlayer()->GachaScheduleList.At(order.ScheduleId), InfoManager::Now()));
}

TEST_F(DrawScreensTest, WhatIsInFavourChangesForRubies) {
    Open(2);
    int32_t before = Screen().GetCurrentPickUpIndex(), rubies = Held(PropertyType::RubyCommon);
    // A neighbour of the current group: with three groups, 0 leads to 1 and 2 leads back to 1. At
    // least two are needed, since a single one would give -1.
    int32_t other =
        before + 1 < int32_t(Screen().CurrentInfo->PickUp->PickUpDatas.size()) ? before + 1 : before - 1;
    Tap(Page + "sideObj/pickUpChangeButton");
    std::string row = "PopupPickUpChange/groupList/dragPanel/PopupPickUpChangeObj" + std::to_string(other);
    Until([&] { return IsShown(row) && CanTap(row + "/changeObj/changeButton"); });
    Tap(row + "/changeObj/changeButton");
    Until([] { return IsShown("PopupMessage/okButton") && CanTap("PopupMessage/okButton"); });
    Tap("PopupMessage/okButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    EXPECT_NE(Screen().GetCurrentPickUpIndex(), before);
    // Changing costs 50 rubies. The index was compared first, so they are not taken for nothing.
    EXPECT_EQ(rubies - Held(PropertyType::RubyCommon), 50);
}

TEST_F(DrawScreensTest, TheChancesOfEveryDrawAreWholeAndTrue) {
    for (const auto& [classId, gacha] : InfoManager::GachaInfos()) {
        int32_t groups = gacha->PickUp ? int32_t(gacha->PickUp->PickUpDatas.size()) : 0;
        // A draw with three groups is checked for 0, 1 and 2. One without groups starts at -1 and
        // ends before 0, so it still gets a single round.
        for (int32_t pickUp = groups > 0 ? 0 : -1; pickUp < std::max(groups, 0); pickUp++) {
            GachaChances chances(*gacha, pickUp);
            double sum = 0;
            for (const GachaChances::Line& line : chances.Lines) {
                const RewardType& good = line.Good;
                sum += line.Percent;
                // Goods that were joined into one line may not be of a kind that the inventory
                // counts by the piece.
                EXPECT_FALSE(line.IsUnified &&
                             Inventory::IsCounted({good.type, good.typeValue, good.typeValue2, 1}))
                    << classId << ": " << EnumName(good.type) << " " << good.typeValue;
            }
            // The lines come from divided and added fractions, so the whole may miss 100 by a
            // little, but no good may be left out or told twice.
            EXPECT_NEAR(sum, 100, 0.01) << classId << " with " << pickUp;
        }
    }
    // Many draws come out by grades as they are told.
    const GachaInfo& gacha = *InfoManager::GachaInfos().At(2);
    GachaChances chances(gacha, 0);
    std::map<int32_t, int> drawn;
    constexpr int draws = 100000;
    for (int i = 0; i < draws; i++) {
        const RewardGoodFixed& good = gacha.MakeGachaResult(false, 0, nullptr);
        // The drawn good is wrapped in a line so that its grade comes from the same rule as the
        // grades in the table.
        drawn[GachaChances::GradeOf({{good.Type, good.TypeValue, good.TypeValue2}, false, false, 0})]++;
    }
    // A grade that was not drawn at all counts as 0 here. With 100000 draws the spread is at most
    // about 0.16 points, so 0.6 leaves room for chance but not for a wrong table.
    for (const GachaChances::Grade& grade : chances.Grades)
        EXPECT_NEAR(drawn[grade.Value] * 100.0 / draws, grade.Percent, 0.6) << grade.Value;
}

// Pieces of any skill never turn out as those in favour, which are told by themselves.
TEST_F(DrawScreensTest, SkillsInFavourComeAsOftenAsTheyAreTold) {
    const GachaInfo& gacha = *InfoManager::GachaInfos().At(6);
    GachaChances chances(gacha, 0);
    double told = 0, drawn = 0;
    for (const GachaChances::Line& line : chances.Lines) told += line.IsPickUp ? line.Percent : 0;
    constexpr int draws = 4000;
    for (int i = 0; i < draws; i++) {
        RewardGoodFixed good = GachaOutcomes::Draw(gacha, false, 0);
        GachaChances::Line own{{good.Type, good.TypeValue, good.TypeValue2}};
        // The table lists some goods joined together, so the drawn one is joined in the same way
        // before it is looked up; otherwise it might not be found.
        RewardType joined = GachaChances::Unify({own}, chances.Kind)[0].Good;
        auto line = std::ranges::find(chances.Lines, joined, &GachaChances::Line::Good);
        // The search has to succeed before line is read in the next step, hence an assertion that
        // stops the test.
        ASSERT_NE(line, chances.Lines.end());
        // Each hit adds 100 / 4000 = 0.025, so the sum is a percentage already and can be compared
        // with the one that is told.
        drawn += line->IsPickUp ? 100.0 / draws : 0;
    }
    EXPECT_NEAR(told, 6, 0.001);
    EXPECT_NEAR(drawn, told, 1.4);  // five times the spread
}

// Three decimals are enough for 12.5 and 0.012, but 0.00002 would read as 0.000 with them. Smaller
// chances therefore get six and then eight decimals, and a plain 0 gets none.
TEST(GachaPercentTest, SmallChancesKeepTheirDigits) {
    auto text = PopupGachaProbabilityObj::FormattedPercentage;
    EXPECT_EQ(text(12.5), "12.500 %");
    EXPECT_EQ(text(0.012), "0.012 %");
    EXPECT_EQ(text(0.00002), "0.000020 %");
    EXPECT_EQ(text(0.000005), "0.00000500 %");
    EXPECT_EQ(text(0), "0 %");
}

}  // namespace
}  // namespace vyr

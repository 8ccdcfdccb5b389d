// Packages and the stores of the modes, from the tap on a card to what the player has.
#include "ShopGame.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/store/TeamLeave.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

const std::string Cards = "LobbyStoreManager/rootObj/contentObj/storePackage/scrollView/";
const std::string ModeStorePath = "LobbyStoreSpecialManager/rootObj/";
const std::string FirstGood =
    ModeStorePath + "contentObj/goodsList/productList/dragPanel/LobbyStoreSpecialGoodsObj0/";

class PackagesTest : public ShopGame {
  protected:
    // Each test gets its own fixture, so each test body begins in the lobby, and what it changes
    // in the player before Open is already there when the screen comes up.
    PackagesTest() { GoToLobby(); }

    // Puts the screen on top of the lobby and returns when it can be used. The help popup does not
    // come up every time, so it is looked for after the screen has settled and closed only if it
    // is shown.
    void Open(SceneType screen, ISceneArg arg) {
        LobbyManager::GetInstance()->AddLobbyScene(screen, std::move(arg));
        Until([screen] { return IsCurrent(screen); });
        Explorer::Settle();
        if (IsShown("PopupHelp/closeButton")) TapAndWait("PopupHelp/closeButton");
    }
};

TEST_F(PackagesTest, TheWayToAPackageLeadsToItsCardWhichSellsItOnceAWeek) {
    constexpr int32_t pack = 1;
    Open(SceneType::LobbyStore, SceneLobbyStoreArg{.InitTabType = StoreTabType::Package, .ClassId = pack});
    const std::string name = LanguageManager::GetTypeText(LanguageType::PackageName, pack);
    // Goes through the cards from index 0 until the name fits and returns the path of that card,
    // without a slash at its end. The loop ends only at a match, so the package has to be in the
    // row. It is called anew for each use, so a card that has changed its place is still found.
    auto find = [&name] {
        int index = 0;
        while (TextOf(Cards + "packageRow/packagePattern" + std::to_string(index) + "/nameLabel") != name)
            index++;
        return Cards + "packageRow/packagePattern" + std::to_string(index);
    };
    // The amounts are taken before the purchase, so the test does not depend on what the player
    // starts with: 50000 gold would have to become 28000.
    int32_t gold = MyPlayer()->Gold(), rubies = MyPlayer()->Ruby();
    TapAndWait(find() + "/buyButton");
    TapAndWait("PopupBuyConfirm/buyButton");
    EXPECT_EQ(MyPlayer()->Gold(), gold - 22000);
    EXPECT_EQ(MyPlayer()->Ruby(), rubies + 100);
    TapAndWait("PopupReward/okButton");
    EXPECT_TRUE(IsShown(find() + "/soldOutObj"));
    ExpectSamePlayer();

    // The date is moved back seven days instead of waiting a week. Only the client's record
    // changes, so this has to come after the comparison with the server.
    MyPlayer()->PackageList.At(pack)->LastBuyDate = InfoManager::Now().AddDays(-7);
    Until([&] { return !IsShown(find() + "/soldOutObj"); }, LongFrame);
}

// Wherever it has moved to meanwhile.
TEST_F(PackagesTest, TheStripBeginsAnewWhenItsPackagesChange) {
    const std::string strip = "LobbyStoreManager/rootObj/storeBanner/slide/";
    auto button = [&](int index) {
        return strip + "slideView/LobbyStoreBannerObj" + std::to_string(index) + "/bannerButton";
    };
    Open(SceneType::LobbyStore, SceneLobbyStoreArg{.InitTabType = StoreTabType::Package});
    Tap(strip + "marks/rightArrow");
    // Both conditions are needed: the first banner has to be gone and the second one has to be in
    // reach before its name is read.
    Until([&] { return !IsShown(button(0)) && CanTap(button(1)); });
    std::string second = TextOf(button(1) + "/nameLabel");
    // The banner shows only a name, so the schedule behind it is found by comparing names. Its end
    // is set to yesterday, which takes the package out of the strip while the strip shows it.
    for (const auto& [id, schedule] : MyPlayer()->PackageScheduleList) {
        if (LanguageManager::GetTypeText(LanguageType::PackageName, schedule->PackageClassId) == second)
            schedule->EndDate = InfoManager::Now().AddDays(-1);
    }
    // Nothing is tapped here: the strip has to notice the change by itself and go back to index 0.
    Until([&] { return IsShown(button(0)); });
    EXPECT_TRUE(CanTap(button(0)));
}

TEST_F(PackagesTest, AllStepsThatWereReachedAreClaimedAtOnce) {
    Open(SceneType::LobbyStore, SceneLobbyStoreArg{.InitTabType = StoreTabType::Package});
    // This is a reference to the player's own record and not a copy, so the number of waiting
    // steps is worked out before anything is claimed.
    const StepPackageInstance& before = *MyPlayer()->StepPackageList.At(1);
    int32_t waiting = before.Progress - before.RewardProgress, rubies = MyPlayer()->Ruby();
    // With a single waiting step, claiming all of them could not be told from claiming one.
    ASSERT_GT(waiting, 1);
    TapAndWait(Cards + "stepRow/stepPattern0/claimButton");
    // RewardProgress counts the claimed steps, so as an index from 0 it names the first unclaimed
    // one. With Progress 4 and RewardProgress 1, three steps wait, row 1 is next and the claim
    // brings 90 rubies. The path is kept as text, so it still means the same row after the claim.
    const std::string next = FormatText("PopupStepPackage/rewardDragPanel/PopupStepPackageRewardObj{0}",
                                        int32_t{before.RewardProgress});
    EXPECT_TRUE(IsShown(next + "/nextSprite"));
    TapAndWait(next + "/iconObj/CommonItemIcon0");
    TapAndWait("PopupReward/okButton");
    EXPECT_EQ(MyPlayer()->Ruby(), rubies + 30 * waiting);
    EXPECT_TRUE(IsShown(next + "/completeSprite"));
    TapAndWait("PopupStepPackage/closeButton");
    EXPECT_FALSE(IsShown(Cards + "stepRow/stepPattern0/claimButton"));
    ExpectSamePlayer();
}

TEST_F(PackagesTest, StepsThatAreSoldAgainBeginAnew) {
    // Counts all steps as claimed before the screen opens, so that the card offers the package for
    // sale again.
    StepPackageInstance& steps = *MyPlayer()->StepPackageList.At(1);
    while (!steps.IsCompletePackage()) steps.RewardProgress++;
    Open(SceneType::LobbyStore, SceneLobbyStoreArg{.InitTabType = StoreTabType::Package});
    TapAndWait(Cards + "stepRow/stepPattern0/buyButton");
    const std::string first = "PopupStepPackage/rewardDragPanel/PopupStepPackageRewardObj0";
    // The button on the card only opens the popup, where the purchase is still to be made. The
    // rows have to look like those of a new package: row 0 is day 1, and nothing is marked as
    // complete.
    EXPECT_TRUE(CanTap("PopupStepPackage/buyButton"));
    EXPECT_EQ(TextOf(first + "/stepLabel"), LanguageManager::GetText(LanguageKey::DayCount, 1));
    EXPECT_TRUE(CanTap(first + "/iconObj/CommonItemIcon0"));
    EXPECT_FALSE(IsShown(first + "/completeSprite"));
    EXPECT_FALSE(IsShown("PopupStepPackage/directReward/completeSprite"));
}

TEST_F(PackagesTest, WhatAModeStoreSellsIsPaidAndCountsUpInItsHeader) {
    Open(SceneType::LobbyStoreSpecial,
         SceneLobbyStoreSpecialArg{ModeStoreType::OnAir, StoreTabType::BettingGoldBuy});
    // Asks the player anew at each call, so the same lambda gives the amount before and after the
    // purchase.
    auto sticks = [] {
        return MyPlayer()->GetGoodCount(GoodType::Property, int32_t(PropertyType::BettingGold), 0);
    };
    const std::string counter = ModeStorePath + "propertyRow/propertyPattern1/countLabel";
    int32_t held = sticks(), gold = MyPlayer()->Gold();
    EXPECT_EQ(TextOf(counter), FormatText("{0:n0}", held));
    TapAndWait(FirstGood + "buyButton");
    TapAndWait("PopupBuyConfirm/buyButton");
    EXPECT_EQ(MyPlayer()->Gold(), gold - 1000);
    EXPECT_GT(sticks(), held);
    // The player already has the goods here, but the header keeps the old number as long as the
    // reward popup is open.
    EXPECT_EQ(TextOf(counter), FormatText("{0:n0}", held)) << "it flies in when the player has seen it";
    Tap("PopupReward/okButton");
    Until([&] { return TextOf(counter) == FormatText("{0:n0}", sticks()); }, 1 / 30.0f);
    ExpectSamePlayer();
}

TEST_F(PackagesTest, ALivePlayerIsReleasedForPoints) {
    Open(SceneType::LobbyStoreSpecial,
         SceneLobbyStoreSpecialArg{ModeStoreType::OnAir, StoreTabType::BettingVyrTvUnitSell});
    // Looks for the unit that the first row of the store should show: the first one in the
    // player's list that is of this type, born and not locked.
    std::shared_ptr<UnitInstance> first;
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        bool isListed = unit->Info->Type == UnitType::VyrTV && unit->IsBorned() && !unit->IsLocked;
        if (isListed && !first) first = unit;
    }
    ASSERT_TRUE(first && TeamLeave::IsFree(*first));
    auto points = [] {
        return MyPlayer()->GetGoodCount(GoodType::Property, int32_t(PropertyType::LiveCoin), 0);
    };
    int32_t before = points();
    TapAndWait(ModeStorePath +
               "contentObj/vyrTvUnitList/unitList/dragPanel/LobbyStoreSpecialVyrTvUnitObj0/sellButton");
    EXPECT_EQ(points(), before) << "the player is asked";
    TapAndWait("PopupMessage/okButton");
    TapAndWait("PopupReward/okButton");
    EXPECT_GT(points(), before);
    // A released unit stays in the list and is only no longer born, so it can still be looked up
    // by its id.
    EXPECT_FALSE(MyPlayer()->GetUnit(first->Id())->IsBorned());
    ExpectSamePlayer();
}

TEST_F(PackagesTest, WithoutAnEventItsStoreSaysSoAndLeadsBack) {
    // The schedules have to be gone before the screen opens, because the message comes up on the
    // way in.
    MyPlayer()->ActEventScheduleList.Clear();
    Open(SceneType::LobbyStoreSpecial, SceneLobbyStoreSpecialArg{ModeStoreType::Event});
    TapAndWait("PopupMessage/okButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
}

}  // namespace
}  // namespace vyr

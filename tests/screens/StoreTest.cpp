// The main store, from the tap on a card to what the player has: always what the server has stored.
#include "ShopGame.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StoreInfo.h"
#include "engine/Clock.h"
#include "lobby/character/routes/ItemRoute.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "lobby/store/PopupBuyConfirm.h"
#include "net/NetworkManager.h"
#include "tools/Explorer.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/ShowPorts.h"

namespace vyr {
namespace {

// Lacks the index that CardAt appends, and the path above it. CardAt(3) ends in
// LobbyStoreProductObj3.
const char* const Card = "storeProduct/productList/dragPanel/LobbyStoreProductObj";

class StoreTest : public ShopGame {
  protected:
    // Runs before the body of each test, and needs the base class to have the game up by the end
    // of its own constructor.
    StoreTest() { GoToLobby(); }

    void Open(StoreTabType tab) {
        LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyStore, SceneLobbyStoreArg{tab});
        Until([] { return IsCurrent(SceneType::LobbyStore); });
    }
    // The parentheses make Card join a std::string first, since two plain character pointers
    // cannot be added.
    static std::string CardAt(int index) {
        return "LobbyStoreManager/rootObj/contentObj/" + (Card + std::to_string(index));
    }
};

TEST_F(StoreTest, ChosenGoodsArePaidAndThere) {
    constexpr int drinks = 3;  // five for 2,000
    Open(StoreTabType::Item);
    int32_t gold = MyPlayer()->Gold(), held = MyPlayer()->GetGoodCount(GoodType::StackItem, 102, 0);
    TapAndWait(CardAt(drinks) + "/buyButton");
    // This tap makes it two packs: 2 x 2,000 gold is the 4000 below, and 2 x 5 drinks the 10.
    TapAndWait("PopupBuyConfirm/countObj/countChooser/countButtons2");
    TapAndWait("PopupBuyConfirm/buyButton");
    EXPECT_EQ(MyPlayer()->Gold(), gold - 4000);
    EXPECT_EQ(MyPlayer()->GetGoodCount(GoodType::StackItem, 102, 0), held + 10);
    EXPECT_TRUE(IsShown("PopupReward"));
    ExpectSamePlayer();
}

TEST_F(StoreTest, WhoRunsShortIsLedToWhereItIsSold) {
    Open(StoreTabType::Ruby);
    // Only the client's figure is lowered, so it is the client that notices the shortage. In the
    // store the way out is another tab, whose first card is Gold; from the lobby's home it is
    // PopupBuyProperty.
    MyPlayer()->Property->SetProperty(PropertyType::Gold, 10);
    TapAndWait(CardAt(0) + "/buyButton");
    TapAndWait("PopupBuyConfirm/buyButton");
    TapAndWait("PopupMessage/okButton");
    EXPECT_FALSE(IsShown("PopupBuyConfirm"));
    EXPECT_EQ(TextOf(CardAt(0) + "/nameLabel"), "Gold");

    LobbyManager::GetInstance()->GoToLobbyHome();
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    Explorer::Settle();
    LobbyManager::GetInstance()->SupplyProperty(PropertyType::Gold);
    Explorer::Settle();
    EXPECT_TRUE(IsShown("PopupBuyProperty"));
}

TEST_F(StoreTest, WhatIsBoughtOnTheWayLeavesThePurchaseOpen) {
    // Here the number is the key in StoreInfos, not the index of a card as in the test above,
    // where the same goods stand at 3.
    constexpr int32_t drinks = 4;  // five for 2,000
    int32_t held = MyPlayer()->GetGoodCount(GoodType::StackItem, 102, 0);
    PopupManager::Show<PopupBuyConfirm>({.store = InfoManager::StoreInfos().At(drinks)});
    Explorer::Settle();
    // The offer for stamina opens over the purchase, and closing it must uncover PopupBuyConfirm
    // rather than take it along.
    LobbyManager::GetInstance()->SupplyProperty(PropertyType::StaminaFree);
    Explorer::Settle();
    TapAndWait("PopupBuyStoreConfirm/closeButton");
    EXPECT_TRUE(IsShown("PopupBuyConfirm"));

    // The first tap on buyButton now fails for want of gold and must buy nothing, so just one pack
    // of five arrives after the detour. The client's gold is off until a purchase brings it in
    // line, which ExpectSamePlayer needs at the end.
    MyPlayer()->Property->SetProperty(PropertyType::Gold, 10);
    TapAndWait("PopupBuyConfirm/buyButton");
    TapAndWait("PopupMessage/okButton");
    TapAndWait("PopupBuyProperty/productList/dragPanel/LobbyStoreProductObj0/buyButton");
    TapAndWait("PopupBuyStoreConfirm/buyButton");
    TapAndWait("PopupReward/okButton");
    TapAndWait("PopupBuyProperty/closeButton");
    TapAndWait("PopupBuyConfirm/buyButton");
    EXPECT_EQ(MyPlayer()->GetGoodCount(GoodType::StackItem, 102, 0), held + 5);
    ExpectSamePlayer();
}

TEST_F(StoreTest, NobodyGetsOtherGoodsThanShown) {
    Open(StoreTabType::Item);
    const auto& drawn = MyPlayer()->StoreRandomGoods->RandomGoodList.begin()->second;
    int32_t gold = MyPlayer()->Gold();
    PopupManager::Show<PopupBuyConfirm>({.store = InfoManager::StoreInfos().At(drawn->StoreClassId)});
    Explorer::Settle();
    // The popup must already be open, as the goods change behind it. The swap gives a different
    // value whatever was drawn: 1 becomes 2, all else becomes 1. The purchase then has to be
    // dropped with the popup, and no gold spent.
    drawn->TypeValue2 = drawn->TypeValue2 == 1 ? 2 : 1;  // it is midnight
    TapAndWait("PopupBuyConfirm/buyButton");
    EXPECT_FALSE(IsShown("PopupBuyConfirm"));
    EXPECT_EQ(MyPlayer()->Gold(), gold);
}

// Whoever looks for pieces finds them for sale, in front of all others.
TEST_F(StoreTest, TheWayToPiecesLeadsToTheirOwner) {
    struct Case {
        RewardGoodFixed Piece;
        StoreTabType Tab;
        const char* List;
    };
    const Case cases[] = {// one of the fans, and a head coach
                          {{GoodType::UnitPiece, 126, 0, 1}, StoreTabType::UnitPiece, "storePieceUnit"},
                          {{GoodType::CoachPiece, 11, 0, 1}, StoreTabType::CoachPiece, "storePieceCoach"}};
    for (const Case& wanted : cases) {
        for (const ItemRoute::Data& route : ItemRoute::Find(wanted.Piece)) {
            // The type is tested before the cast, which is valid only for a store route. Find may
            // give other routes as well, and those are passed over; if none fits, the wait below
            // is never met.
            bool isStore = route->Type() == ItemGetData::ItemGetType::Store &&
                           static_cast<const ItemGetStoreData&>(*route).StoreTabType == wanted.Tab;
            if (isStore) ItemRoute::GoTo(*route, {.good = wanted.Piece});
        }
        Until([] { return IsCurrent(SceneType::LobbyStore); });
        EXPECT_EQ(TextOf("LobbyStoreManager/rootObj/contentObj/" + std::string(wanted.List) +
                         "/pieceList/dragPanel/LobbyStorePieceObj0/nameLabel"),
                  GameTexts::GetGoodName(wanted.Piece));
        LobbyManager::GetInstance()->ClickBackBtn();
        Until([] { return IsCurrent(SceneType::LobbyHome); });
    }
}

// Whom the player gets whole, he meets as after a draw.
TEST_F(StoreTest, ANewPlayerArrivesWithAShow) {
    const StoreInfo* sale = nullptr;
    // Looks for a row whose unit is either absent or there but not born yet; the last match wins.
    // Each row must have a first reward, as it is read unchecked.
    for (const auto& [classId, row] : InfoManager::StoreInfos()) {
        auto unit = MyPlayer()->GetUnitByClassId(row->Rewards[0].TypeValue);
        if (row->Rewards[0].Type == GoodType::UnitOrPiece && !(unit && unit->IsBorned())) sale = row;
    }
    ASSERT_TRUE(sale);
    PopupManager::Show<PopupBuyConfirm>({.store = sale});
    Explorer::Settle();
    // A plain Tap, so that the polling for the show starts right away.
    Tap("PopupBuyConfirm/buyButton");
    Until([] { return GachaShowPort::Get().IsShow(); });
    EXPECT_TRUE(MyPlayer()->GetUnitByClassId(sale->Rewards[0].TypeValue)->IsBorned());
}

TEST_F(StoreTest, NewGoodsComeAtMidnightAndForRubies) {
    // A Sunday. The recipe that ends this day gives way on Monday the 21st to one that ends on
    // Sunday the 27th, seven days after this date.
    DateTime day(2026, 12, 20);
    Clock::SetUtcNow(day.AddHours(12).ToUniversalTime());
    Explorer::Settle();
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyStore));
    LobbyManager::GetInstance()->GetCurrentLobbyScene()->ShowStoreTab(StoreTabType::Item);
    // A reference to the live object, so every call of goods reads the list as it is at that
    // moment.
    const ClientStoreRandomGoodsInstance& drawn = *MyPlayer()->StoreRandomGoods;
    auto goods = [&] {
        std::string all;
        for (const auto& [id, one] : drawn.RandomGoodList)
            all += std::to_string(one->TypeValue1) + "/" + std::to_string(one->TypeValue2) + " ";
        return all;
    };
    std::string first = goods();
    int32_t rubies = MyPlayer()->Ruby();
    TapAndWait("storeProduct/resetButton");
    TapAndWait("PopupMessage/okButton");
    EXPECT_EQ(MyPlayer()->Ruby(), rubies - 10);
    std::string second = goods();
    EXPECT_NE(second, first);
    ExpectSamePlayer();

    constexpr int32_t skillResearch = 3;  // anew each Monday
    auto recipeEnd = [] {
        for (const auto& schedule : MyPlayer()->GoodMakeScheduleList) {
            if (schedule->GoodsMakeClassId == skillResearch) return schedule->EndDate.Date();
        }
        // An empty date equals none of the days expected below, so a missing recipe cannot pass
        // for a right one.
        return DateTime();
    };
    EXPECT_EQ(recipeEnd(), day);
    // Two seconds before local midnight, so the day changes while frames run and not by a jump of
    // the clock.
    Clock::SetUtcNow(day.AddDays(1).AddSeconds(-2).ToUniversalTime());
    Explorer::Settle();
    // CheckDate tells that the new draw has arrived; compared any earlier, the goods could still
    // be the old ones. The recipe and the reset price are waited for separately. The price must be
    // 10 again, as for the first reset.
    Until([&] { return drawn.CheckDate.Date() == day.AddDays(1); });
    EXPECT_NE(goods(), second);
    Until([&] { return recipeEnd() == day.AddDays(7); });
    Until([] { return MyPlayer()->PlayerShop->GetNextResetPrice(StoreTabType::Item) == 10; });
    ExpectSamePlayer();
}

// The server has sold it, and ends before it can say so.
TEST_F(StoreTest, APurchaseCutOffInTheMiddleCountsForBothOrNone) {
    Open(StoreTabType::Item);
    // Gold and id are copied, because the login after the restart brings another player object.
    int32_t gold = MyPlayer()->Gold();
    uint32_t id = MyPlayer()->Id;
    TapAndWait(CardAt(1) + "/buyButton");
    Tap("PopupBuyConfirm/buyButton");
    // Watches the server's own account instead of the client. Once its gold has dropped the sale
    // is stored, and the server is ended without waiting for the client to hear of it.
    Until([&] {
        return server->Accounts()
                   .Get(id, InfoManager::Now())
                   ->Player->Property->GetProperty(PropertyType::Gold) < gold;
    });
    KillServer();
    StartServerAgain();
    Until(
        [] {
            // Which message or button comes up, and how often, is left open, so each poll taps
            // whatever can be tapped. MyPlayer may be null until the login is through and is
            // checked for that.
            if (CanTap("PopupMessage/okButton")) Tap("PopupMessage/okButton");
            if (CanTap("StartManager/startButton")) Tap("StartManager/startButton");
            return SignManager::IsLoginComplete() && MyPlayer() &&
                   NetworkManager::GetInstance()->State() == SocketState::Connected;
        },
        LongFrame);
    Explorer::Settle();
    // The price was taken exactly once: the client learns of the sale from the new login and must
    // not pay again.
    EXPECT_EQ(MyPlayer()->Gold(), gold - 500);
    ExpectSamePlayer();
}

}  // namespace
}  // namespace vyr

// The popups of the player's room: buying, storing and selling furniture, who lives and works where, and the
// rewards for beautiful rooms. The server agrees to all of it, or refuses it.
#include "RoomGame.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/Finger.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/deploy/DeployRules.h"
#include "lobby/myroom/deploy/PopupMyRoomDeploy.h"
#include "lobby/myroom/deploy/PopupMyRoomDeployOperatorListObj.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuy.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuyConfirm.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInventory.h"
#include "lobby/myroom/objects/PopupMyRoomObjectStoreAll.h"
#include "lobby/myroom/popups/PopupMyRoomBeautyPointReward.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/StorePackets.h"
#include "tools/Explorer.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

using Tab = MyRoomObjectTabType;

// Each case names a chosen tab, the first tab and the length of the row then shown, and where the
// back button leads. Choosing Wall, for example, shows the three tabs of RoomAll, and back goes to
// All.
TEST(RoomObjectTabsTest, LeadFromKindsToTheirGroups) {
    struct Case {
        Tab Chosen, Group, Back;
        size_t Count;
    };
    constexpr Case cases[] = {
        {Tab::All, Tab::All, Tab::None, 5},
        {Tab::BgAll, Tab::BgAll, Tab::All, 1},
        {Tab::Wall, Tab::RoomAll, Tab::All, 3},
        {Tab::ObjectAll, Tab::ObjectAll, Tab::All, 3},
        {Tab::WallObjectM, Tab::WallObjectAll, Tab::ObjectAll, 4},
        {Tab::FurnitureAll, Tab::FurnitureAll, Tab::ObjectAll, 5},
        {Tab::BuffFurniture, Tab::SpecialAll, Tab::All, 3},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(EnumName(one.Chosen));
        EXPECT_EQ(RoomObjectTabs::RowOf(one.Chosen)[0], one.Group);
        EXPECT_EQ(RoomObjectTabs::RowOf(one.Chosen).size(), one.Count);
        EXPECT_EQ(RoomObjectTabs::BackOf(one.Chosen), one.Back);
    }
    // The order counts: from the kind itself outwards to All.
    EXPECT_EQ(RoomObjectTabs::Of(MyRoomObjectInfo::ObjectType::Carpet),
              std::vector({Tab::Carpet, Tab::FurnitureAll, Tab::ObjectAll, Tab::All}));
}

// Each test gets its own fixture and so starts in the room, with the greeting popups already
// closed. Popups are opened directly, and orders can also be sent past the screen with Answer().
class RoomPopupsTest : public RoomGame {
  protected:
    RoomPopupsTest() { GoToRoom(); }

    static int32_t Coins() {
        return MyPlayer()->GetGoodCount(GoodType::Property, int32_t(PropertyType::MyRoomCoin), 0);
    }
    // Only the first reward of an offer is compared. A reference must be returned, so a piece
    // without an offer ends the test with an exception.
    static const StoreInfo& SaleOf(int32_t classId) {
        for (const auto& [id, store] : InfoManager::StoreInfos()) {
            if (store->TabType == StoreTabType::MyRoomObject && store->Rewards[0].TypeValue == classId)
                return *store;
        }
        throw std::runtime_error("nobody sells it");
    }
    // What the server says to an order.
    template <class Order>
    ResultCode Answer(const Order& order) {
        // Empty until one of the two callbacks has run. Both write to this local, so the function
        // must not return before the answer is there.
        std::optional<ResultCode> code;
        Ask(
            order, [&] { code = ResultCode::Success; }, [&](ResultCode refused) { code = refused; });
        Until([&] { return code.has_value(); });
        return *code;
    }
    // Reads the client's records, not the server's; the tests look at Kept() where the server's
    // view matters.
    static DeployPlace Seat(uint8_t roomId, uint8_t index) {
        const MyRoomInstance& room = *MyPlayer()->MyRoomList.At(roomId);
        return {room.SetOperatorTypes[index], room.SetOperatorIds[index], roomId, index};
    }
    static void TapAndSettle(std::string_view path) {
        Tap(path);
        Explorer::Settle();
    }
};

constexpr int32_t PottedPlant = 301, Treadmill = 401;

TEST_F(RoomPopupsTest, WhatIsBoughtLiesInStorageAndIsPaid) {
    // Opened and closed without buying. Coins and stock are read only afterwards, so the sums
    // below cover the one real purchase.
    PopupManager::Show<PopupMyRoomObjectBuyConfirm>(
        {.storeClassId = SaleOf(PottedPlant).ClassId, .objectClassId = PottedPlant});
    Explorer::Settle();
    TapAndSettle("PopupMyRoomObjectBuyConfirm/closeButton");

    PopupManager::Show<PopupMyRoomObjectBuy>({.tab = Tab::FurnitureS});
    Explorer::Settle();
    EXPECT_EQ(PopupManager::GetPopup<PopupMyRoomObjectBuy>()->CurrentTabType(), Tab::FurnitureS);
    std::string list = "PopupMyRoomObjectBuy/goodsList/dragPanel/PopupMyRoomObjectBuyObj";
    int32_t coins = Coins(), held = MyPlayer()->GetRoomObjectCount(PottedPlant);
    ASSERT_EQ(TextOf(list + "0/nameLabel"), "Potted Plant");
    TapAndSettle(list + "0/buyObj/buyStoreButton");
    // Raises the count from one to two, which is why stock and price are both reckoned twice
    // below.
    TapAndSettle("PopupMyRoomObjectBuyConfirm/buyCountChangeObj/countChooser/countButtons2");
    TapAndSettle("PopupMyRoomObjectBuyConfirm/buyButton");
    EXPECT_TRUE(IsShown("PopupReward"));
    EXPECT_EQ(MyPlayer()->GetRoomObjectCount(PottedPlant), held + 2);
    EXPECT_EQ(Coins(), coins - 2 * SaleOf(PottedPlant).PriceCount);
    EXPECT_EQ(Kept().Count(PottedPlant), held + 2);
}

TEST_F(RoomPopupsTest, NobodyGetsMoreThanHeCanHold) {
    auto order = [this](int32_t classId, int32_t count) {
        RequestStoreBuy buy;
        buy.GoodClassId = SaleOf(classId).ClassId;
        buy.BuyCount = count;
        // The price matches the count, so a refusal can only be about how many are held, which the
        // expected code confirms.
        buy.BuyPrice = SaleOf(classId).PriceCount * count;
        return Answer(buy);
    };
    int32_t coins = Coins();
    EXPECT_EQ(order(Treadmill, 1), ResultCode::StoreCanNotBuyMore);  // there is one already
    EXPECT_EQ(order(PottedPlant, 99), ResultCode::StoreCanNotBuyMore);
    // A refused order must not cost anything.
    EXPECT_EQ(Coins(), coins);
}

TEST_F(RoomPopupsTest, StorageListsWhatCanBePlacedFirst) {
    int32_t installed = 0, sold = 0;
    // The callbacks only note the class id, so nothing is really sold or placed and the same card
    // can serve for both taps.
    PopupManager::Show<PopupMyRoomObjectInventory>(
        {.tab = Tab::FurnitureS,
         .roomId = 1,
         .sell = [&](int32_t classId) { sold = classId; },
         .install = [&](int32_t classId) { installed = classId; }});
    Explorer::Settle();
    std::string card =
        "PopupMyRoomObjectInventory/goodsList/dragPanel/PopupMyRoomObjectInventoryObj0/btnObj/";
    // Selling leaves the list open, so the install button can still be tapped after it. Installing
    // closes the popup.
    TapAndSettle(card + "sellButton");
    EXPECT_NE(sold, 0);
    EXPECT_EQ(installed, 0);
    TapAndSettle(card + "installButton");
    // Both buttons sit on the first card and must therefore report the same class.
    EXPECT_EQ(installed, sold);
    EXPECT_FALSE(PopupManager::IsShowPopup());
}

TEST_F(RoomPopupsTest, WhatIsInUseStaysWhenAllIsStored) {
    size_t before = Kept().Objects.Count();
    PopupManager::Show<PopupMyRoomObjectStoreAll>({.roomId = 1});
    Explorer::Settle();
    // Without a chosen floor the button changes nothing, and the popup stays for the next try.
    TapAndSettle("PopupMyRoomObjectStoreAll/storeAllButton");  // nothing is chosen
    EXPECT_EQ(Kept().Objects.Count(), before);
    TapAndSettle("PopupMyRoomObjectStoreAll/floorTypeBtnGrid/floorTypeBtnPattern0");
    TapAndSettle("PopupMyRoomObjectStoreAll/storeAllButton");
    EXPECT_FALSE(PopupManager::IsShowPopup());
    bool hasTreadmill = false;
    for (const auto& [seq, object] : Kept().Objects) {
        // What may remain after the first floor is cleared: things on the wall, and whatever still
        // holds goods.
        EXPECT_TRUE(RoomPlaces::IsWallObject(InfoManager::MyRoomObjectInfos().At(object->ClassId)->Type) ||
                    object->SaveCount > 0);
        hasTreadmill |= object->ClassId == Treadmill;
    }
    // Makes sure that the rule about goods was put to the test, since the loop above would pass on
    // an empty room too.
    EXPECT_TRUE(hasTreadmill);  // goods wait there
    EXPECT_EQ(Kept().Objects.Count(), Room().ObjectList().size());
}

// ---- who lives and works there ----

TEST_F(RoomPopupsTest, TwoTapsExchangePeople) {
    PopupManager::Show<PopupMyRoomDeploy>();
    Explorer::Settle();
    std::string free = "PopupMyRoomDeploy/operatorList/list/dragPanel/PopupMyRoomDeployOperatorListObj";
    std::string seat =
        "PopupMyRoomDeploy/roomList/dragPanel/PopupMyRoomDeployRoomObj0/setUnitGrid/"
        "seatPattern";
    // Two taps make one exchange, whether between a seat and the list, two seats or two people in
    // the list. The cases below go through these in turn.
    auto exchange = [&](const std::string& first, const std::string& second) {
        TapAndSettle(first);
        TapAndSettle(second);
    };
    exchange(seat + "0", free + "0");
    // The first card can be used again, because whoever it showed before has gone to seat 0.
    exchange(seat + "1", free + "0");
    DeployPlace first = Seat(1, 0), second = Seat(1, 1);
    ASSERT_TRUE(first.IsTaken() && second.IsTaken());
    EXPECT_FALSE(first == second.With(first));
    exchange(seat + "0", seat + "1");
    // The places stay and the people change: seat 0 now holds who sat in seat 1, and the other way
    // round.
    EXPECT_EQ(Seat(1, 0), first.With(second));
    EXPECT_EQ(Seat(1, 1), second.With(first));
    exchange(free + "0", free + "1");  // there is nothing to change
    EXPECT_EQ(Seat(1, 0), first.With(second));
    // Tapping the same seat twice empties it. The server then keeps 0 as its operator, while seat
    // 1 still holds the one who came over from seat 0.
    exchange(seat + "0", seat + "0");
    EXPECT_FALSE(Seat(1, 0).IsTaken());
    EXPECT_EQ(Kept().Spaces.At(1)->SetOperatorIds[0], 0U);
    EXPECT_EQ(Kept().Spaces.At(1)->SetOperatorIds[1], first.OperatorId);
}

TEST_F(RoomPopupsTest, TheBestOfTheRestedFillTheRooms) {
    // With everybody worn out, the two who get some health back below are the only candidates.
    for (IUnit* who : DeployRules::Everybody()) who->SetMyRoomHealth(0);
    std::vector<IUnit*> everybody = DeployRules::Everybody();
    // Those who work at a special object are not to be moved into a room, so they don't count
    // among the best.
    std::erase_if(everybody, [](const IUnit* who) { return DeployRules::IsSpecialObjectExist(*who); });
    // Highest bonus first; those with equal bonus keep the order in which Everybody() lists them.
    std::ranges::stable_sort(everybody, std::greater(),
                             [](const IUnit* who) { return RoomRules::GetMyRoomOperatorBonus(*who); });
    // The better one has only 3 health and the next best has 100, so the bonus alone would choose
    // wrongly. The first seat is expected to go to the rested one.
    IUnit *tired = everybody[0], *rested = everybody[1];
    tired->SetMyRoomHealth(3);  // for one more hour
    rested->SetMyRoomHealth(100);
    // No value is taken as no changes. That is only right if the rested one sits in the first seat
    // already, which is checked below.
    DeployRules::Places places = DeployRules::FillRooms().value_or(DeployRules::Places());
    // Places that are merely emptied are dropped, so the first entry left is the first person to
    // be seated.
    std::erase_if(places, [](const DeployPlace& place) { return !place.IsTaken(); });
    if (!Seat(1, 0).Has(*rested))  // he doesn't sit there already
        EXPECT_TRUE(!places.empty() && places[0].Has(*rested));
}

TEST_F(RoomPopupsTest, NobodyIsInTwoPlacesAndClosedRoomsCanBeLeft) {
    const MyRoomObjectInstance* work = nullptr;
    // Any object with somebody at work will do; the last one found is used.
    for (const auto& [seq, object] : MyPlayer()->MyRoomObjectList) {
        if (object->OperatorId != 0) work = object.get();
    }
    ASSERT_TRUE(work);
    // Asks for the seat at index 1 of the given room. Type None with id 0 empties it instead.
    auto sit = [this](uint8_t roomId, RewardInstanceType type, uint64_t id) {
        RequestMyRoomSetUnit order;
        auto data = std::make_shared<MyRoomSetData>();
        data->RoomId = roomId, data->RoomPosition = 1, data->TargetType = type, data->TargetId = id;
        order.SetDatas.Make().push_back(data);
        return Answer(order);
    };
    EXPECT_EQ(sit(1, work->OperatorType, work->OperatorId), ResultCode::MyRoomAlreadyOperateObject);

    // Has to be neither in a room nor at an object, so that the first order succeeds and the
    // second is refused for that reason alone.
    IUnit* free = nullptr;
    for (IUnit* who : DeployRules::Everybody()) {
        if (!DeployRules::IsRoomExist(*who) && !DeployRules::IsSpecialObjectExist(*who)) free = who;
    }
    ASSERT_TRUE(free);
    EXPECT_EQ(sit(1, free->Type(), free->Id()), ResultCode::Success);
    RequestMyRoomSetObjectUnit order;
    auto data = std::make_shared<MyRoomObjectSetData>();
    data->ObjectSeq = work->Seq, data->TargetType = free->Type(), data->TargetId = free->Id();
    order.SetDatas.Make().push_back(data);
    // The same rule from the other side: he has just been given a seat in room 1, so he can't be
    // put to work at the object.
    EXPECT_EQ(Answer(order), ResultCode::MyRoomAlreadyOperateRoom);

    // Looked up in the server's records, as the server decides whether a room is open.
    auto closed = std::ranges::find_if(Kept().Spaces, [](const auto& entry) {
        return entry.second->State != MyRoomInstance::OpenState::Open;
    });
    ASSERT_NE(closed, Kept().Spaces.end());
    EXPECT_EQ(sit((*closed).first, free->Type(), free->Id()), ResultCode::MyRoomIsNotOpened);
    // The same closed room as before: nobody can be put in, but emptying the seat is allowed.
    EXPECT_EQ(sit((*closed).first, RewardInstanceType::None, 0), ResultCode::Success);
}

// ---- rewards ----

TEST_F(RoomPopupsTest, OneTapTakesAllThatBeautyHasEarned) {
    const auto& steps = InfoManager::MyRoomInfo().BeautyRewardSteps;
    // Set on both sides, so that the popup and the server start from the same state. The points
    // are just those of the third step, so with nothing taken yet, one tap must lead from 0 to 3.
    Kept().Property->BestBeautyPoint = MyPlayer()->MyRoomProperty->BestBeautyPoint = steps[2].NeedBestBeauty;
    Kept().Property->BeautyRewardStep = MyPlayer()->MyRoomProperty->BeautyRewardStep = 0;
    PopupManager::Show<PopupMyRoomBeautyPointReward>();
    Explorer::Settle();
    TapAndSettle("PopupMyRoomBeautyPointReward/takeButton");
    EXPECT_EQ(Kept().Property->BeautyRewardStep, 3);
    EXPECT_EQ(MyPlayer()->MyRoomProperty->BeautyRewardStep, 3);
    TapAndSettle("PopupReward/okButton");
    // With the third step taken and the next not reached, there is nothing left to offer.
    EXPECT_FALSE(IsShown("PopupMyRoomBeautyPointReward/takeButton"));
    for (int32_t step : {3, 4, 0, 99}) {  // taken, not reached, none
        RequestMyRoomTakeBeautyReward order;
        order.NextMyRoomReward = step;
        // Only the refusal matters here, not which code comes with it, as the reasons differ.
        EXPECT_NE(Answer(order), ResultCode::Success) << step;
    }
}

}  // namespace
}  // namespace vyr

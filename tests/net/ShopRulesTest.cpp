// What players draw, buy, make and furnish: the local server's rules, as the tester meets them.
#include <gmock/gmock.h>

#include "ServerFixture.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/UnitInfo.h"
#include "net/packets/GachaPackets.h"
#include "net/packets/GoodsMakePackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/PieceRecyclePackets.h"
#include "net/packets/RewardPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/StorePackets.h"
#include "server/Schedules.h"
#include "server/account/TestAccount.h"

using namespace vyr;

namespace {

// Each test starts with a new test account, logged in through a guest, and holds the very account
// object that the server works on. Orders go out as packets through the guest, while their effect
// is read straight from the account. Moving `now` moves the time by which the server judges
// schedules, daily limits and waiting times.
class ShopRules : public ServerFixture {
  protected:
    ShopRules() {
        AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now);
        login = {created.Id, created.IdKey};
        guest = LogIn(login);
        account = server->Accounts().Get(created.Id, now);
    }
    // This is the balance at the moment of the call, so a test has to keep the old value before it
    // sends an order.
    int32_t Held(PropertyType type) const { return account->Player->Property->GetProperty(type); }

    // The caller names the field to compare, because draws keep their class in ClassId and making
    // in GoodsMakeClassId. The first match wins; without one the result is null, which the callers
    // do not check, so they must ask for a class that is on the schedule.
    template <class S>
    std::shared_ptr<S> Schedule(int32_t S::*classId, int32_t value) {
        for (const auto& schedule : server->Schedules().Get<S>(now)) {
            if ((*schedule).*classId == value) return schedule;
        }
        return nullptr;
    }
    // Builds an order that the server accepts at this moment. The pick-up index is reckoned from
    // the start of the schedule up to `now`, so an order has to be built after the clock was
    // moved, not before.
    RequestGachaBuy DrawOrder(int32_t gachaClassId, GachaBuyType type) {
        auto schedule = Schedule(&GachaScheduleInstance::ClassId, gachaClassId);
        RequestGachaBuy order;
        order.ScheduleId = schedule->Id;
        order.BuyType = type;
        order.CurrentPickUpIndex =
            InfoManager::GachaInfos().At(gachaClassId)->GetPickUpIndex(schedule->StartDate, now);
        return order;
    }
    // BuyPrice is the price of the whole order, not of one piece: row 4 costs 2000, so two of it
    // ask for 4000. The server compares this sum with its own.
    RequestStoreBuy StoreOrder(int32_t classId, int32_t count) {
        RequestStoreBuy order;
        order.GoodClassId = classId;
        order.BuyCount = count;
        order.BuyPrice = InfoManager::StoreInfos().At(classId)->PriceCount * count;
        return order;
    }

    Login login;
    std::unique_ptr<ServerGuest> guest;
    std::shared_ptr<PlayerAccount> account;
};

// One account draws from every schedule that has begun, so the history at the end covers units
// from all of them together.
TEST_F(ShopRules, EachDrawGivesWhatItPromises) {
    for (const auto& schedule : server->Schedules().Get<GachaScheduleInstance>(now)) {
        if (schedule->StartDate > now) continue;
        const GachaInfo& info = *InfoManager::GachaInfos().At(schedule->ClassId);
        // Despite its name this is the balance before the draw, not what the draw costs.
        int32_t price = Held(info.PriceType);
        // The goods come in a packet of their own, so the order is sent plainly and the test waits
        // for the rewards instead of the answer to the purchase.
        guest->Send(DrawOrder(schedule->ClassId, GachaBuyType::Tenth));
        auto drawn = guest->WaitFor<ResponseRewardArray>();
        ASSERT_TRUE(drawn);
        ASSERT_EQ(drawn->RewardsList.size(), 1U);
        // Ten are paid for and eleven come.
        EXPECT_EQ(drawn->RewardsList[0].size(), 11U);
        // Ten points reach the first reward of each draw.
        const PlayerGachaInstance& record = *account->Bought->Draws.At(schedule->Id);
        // The sum lets both outcomes pass: step 1 in cycle 0, or step 0 in cycle 1.
        EXPECT_EQ(record.RewardStep + record.RewardCycle, 1);
        const RewardGoodFixed& reward = (*info.GetMileageSteps(0))[0].Reward;
        // The first reward may be paid in the money that the draw costs, and then it has to be
        // added again. With 5000 held, a price of 1500 and a reward of 100, the balance must be
        // 3600.
        bool isPrice = reward.Type == GoodType::Property &&
                       static_cast<PropertyType>(reward.TypeValue) == info.PriceType;
        EXPECT_EQ(Held(info.PriceType), price - info.TenthPrice + (isPrice ? reward.Count : 0));
    }
    // Each schedule was drawn from once, so there is one log for each record.
    EXPECT_EQ(account->Bought->DrawnLogs.size(), account->Bought->Draws.size());
    // Nobody comes twice: the history tells what became of the second one.
    HashSet<int32_t> units(Present);
    // Add is reached only for units and gives false for a number that is already in the set, so a
    // unit that turns up a second time in any log fails here.
    for (const DrawnLog& log : account->Bought->DrawnLogs) {
        for (const RewardGoodFixed& good : log.Results)
            EXPECT_TRUE(good.Type != GoodType::Unit || units.Add(good.TypeValue)) << good.TypeValue;
    }
}

TEST_F(ShopRules, DrawsHaveTheirLimits) {
    int32_t rubies = Held(PropertyType::RubyCommon), tickets = Held(PropertyType::GachaTicket);
    guest->Get<ResponseGachaBuy>(DrawOrder(1, GachaBuyType::Free));
    // The free draw is used up by the line before, while draw 2 has none to begin with; the two
    // refusals carry different codes.
    EXPECT_EQ(guest->Ask(DrawOrder(1, GachaBuyType::Free)).Code, ResultCode::GachaAlreadyBuyFree);
    EXPECT_EQ(guest->Ask(DrawOrder(2, GachaBuyType::Free)).Code, ResultCode::GachaNotPossibleFree);
    RequestGachaBuy order = DrawOrder(1, GachaBuyType::Once);
    order.UseTicket = true;
    guest->Get<ResponseGachaBuy>(order);
    EXPECT_EQ(Held(PropertyType::GachaTicket), tickets - 1);
    // The rubies were counted before the free draw, so this shows that neither the free draw nor
    // the one with the ticket cost any.
    EXPECT_EQ(Held(PropertyType::RubyCommon), rubies);

    // The choice also holds where nothing was drawn before.
    for (auto [gachaClassId, price] : {std::pair{4, 20}, {2, 50}}) {
        // Counted anew in each round, since the round before has paid for a change and may have
        // paid for a draw.
        rubies = Held(PropertyType::RubyCommon);
        order = DrawOrder(gachaClassId, GachaBuyType::Once);
        RequestGachaChangePickUp change;
        change.ScheduleId = order.ScheduleId;
        change.CurrentPickUpIndex = change.ChangePickUpIndex = order.CurrentPickUpIndex;
        // A change to the index that is already chosen is refused, and nothing is paid for it, as
        // the balance below shows.
        EXPECT_EQ(guest->Ask(change).Code, ResultCode::GachaPickUpIndexError);
        // The result stays within 0 to 7 and is never the old index, because 3 is not a multiple
        // of 8: from 6 it goes to 9 % 8 = 1.
        change.ChangePickUpIndex = (change.CurrentPickUpIndex + 3) % 8;
        guest->Get<ResponseGachaChangePickUp>(change);
        EXPECT_EQ(Held(PropertyType::RubyCommon), rubies - price);
        // The order still carries the index from before the change. It passes only after it has
        // been given the new one.
        EXPECT_EQ(guest->Ask(order).Code, ResultCode::GachaPickUpIndexError);
        order.CurrentPickUpIndex = change.ChangePickUpIndex;
        guest->Get<ResponseGachaBuy>(order);
    }
    order.ScheduleId++;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotFoundSchedule);
}

// The free draw brings no point, so the paid ones must count 1 and 2. They fall on day 20 and day
// 40. If the days were counted from the free draw, a limit of, say, 30 would have run out by day
// 40 and the second draw would start again at 1.
TEST_F(ShopRules, ADrawWithoutProgressDoesNotBeginItsDays) {
    guest->Get<ResponseGachaBuy>(DrawOrder(1, GachaBuyType::Free));
    for (int draws = 1; draws <= 2; draws++) {
        now = now.AddDays(20);
        auto drawn = guest->Get<ResponseGachaBuy>(DrawOrder(1, GachaBuyType::Once));
        EXPECT_EQ(drawn->PlayerGacha->Point, draws);
    }
}

TEST_F(ShopRules, StoresSellForTheirPriceUntilTheLimit) {
    int32_t gold = Held(PropertyType::Gold);
    int32_t potions = account->StackItems.At(102)->Count;
    guest->Get<ResponseStoreBuy>(StoreOrder(4, 2));  // five for 2000
    EXPECT_EQ(Held(PropertyType::Gold), gold - 4000);
    EXPECT_EQ(account->StackItems.At(102)->Count, potions + 10);
    RequestStoreBuy cheap = StoreOrder(4, 1);
    // A price that is too low is refused, so what the guest claims does not decide what he pays.
    cheap.BuyPrice = 1;
    EXPECT_EQ(guest->Ask(cheap).Code, ResultCode::StoreBuyPriceError);

    // One order uses up the whole limit, which makes the next single piece one too many. The count
    // starts again with the next day.
    guest->Get<ResponseStoreBuy>(StoreOrder(5, 10));  // ten a day
    EXPECT_EQ(guest->Ask(StoreOrder(5, 1)).Code, ResultCode::StoreCanNotBuyMore);
    now = now.AddDays(1);
    guest->Get<ResponseStoreBuy>(StoreOrder(5, 1));
}

TEST_F(ShopRules, SomeStoresSellOnlyToWhomTheyAreOpen) {
    // Without a clan and without experience the account is shut out of all three tabs below, each
    // with the code that belongs to it.
    account->Clan->ClanId = 0;
    account->Player->SetTotalExp(0);
    int tried = 0;
    for (auto [tab, code] : {std::pair{StoreTabType::ClanItemProfile, ResultCode::ClanNotMember},
                             {StoreTabType::FanUnit, ResultCode::NotFoundGoods},
                             {StoreTabType::FanProfile, ResultCode::NotFoundGoods}}) {
        for (const auto& [classId, row] : InfoManager::StoreInfos()) {
            // Rows of a group are sold only while they are drawn, so a refusal there would say
            // nothing about the tab.
            if (row->TabType != tab || row->GroupId > 0) continue;
            EXPECT_EQ(guest->Ask(StoreOrder(classId, 1)).Code, code) << EnumName(tab);
            tried++;
            // One row speaks for its whole tab.
            break;
        }
    }
    // A tab without a fitting row would otherwise pass without a single order having been sent.
    EXPECT_EQ(tried, 3);
}

TEST_F(ShopRules, WhatIsBoughtAtOnceFitsIntoTheAnswer) {
    for (const auto& [classId, row] : InfoManager::StoreInfos()) {
        if (row->GroupId > 0 || row->PriceType != GoodType::Property) continue;
        // Set again for each row, so that no order fails because the ones before it have spent the
        // money.
        account->Player->Property->SetProperty(static_cast<PropertyType>(row->PriceTypeValue), 1'000'000'000);
        // A limit of 0 or less means none, and then MostAtOnce alone bounds the order. Otherwise
        // the smaller of the two counts, so the order is as large as one order for that row may
        // be.
        RequestStoreBuy order =
            StoreOrder(classId, row->LimitCount > 0 ? std::min(row->LimitCount, StoreInfo::MostAtOnce)
                                                    : StoreInfo::MostAtOnce);
        // Refusals for other reasons may happen here, for example where a store is closed to this
        // account; only FatalError counts as a failure.
        EXPECT_NE(guest->Ask(order).Code, ResultCode::FatalError) << classId;
    }
    EXPECT_EQ(guest->Ask(StoreOrder(4, StoreInfo::MostAtOnce + 1)).Code, ResultCode::NotFoundGoods);
}

TEST_F(ShopRules, RandomGoodsAreDrawnForADayAndAgainForRubies) {
    // Received is emptied first because WaitFor could otherwise return a list that was left by an
    // earlier draw instead of the answer to this request.
    auto goods = [&] {
        guest->Received.clear();  // a new draw tells them unasked
        guest->Send(RequestStoreGetRandomGoods());
        return guest->WaitFor<ResponseStoreGetRandomGoods>();
    };
    auto first = goods();
    ASSERT_FALSE(first->RandomGoods.empty());
    // Asking twice on the same day must not draw again.
    EXPECT_EQ(goods()->RandomGoods[0]->TypeValue1, first->RandomGoods[0]->TypeValue1);
    int32_t offered = first->RandomGoods[0]->StoreClassId;
    guest->Get<ResponseStoreBuy>(StoreOrder(offered, 1));
    // Of these rows, only the ones that were not drawn are tried; they exist in the table but must
    // not be sold today.
    for (int32_t classId : {9, 10, 11}) {
        if (!account->Bought->RandomGoods.Contains(classId))
            EXPECT_EQ(guest->Ask(StoreOrder(classId, 1)).Code, ResultCode::NotFoundGoods);
    }
    RequestStoreForceChangeRandomGoods again;
    again.StoreType = InfoManager::StoreInfos().At(offered)->TabType;
    // The guest names the price he expects. Ten is right for the first change only, so sending the
    // same order again is refused.
    again.NextPrice = 10;
    guest->Get<ResponseStoreForceChangeRandomGoods>(again);
    EXPECT_EQ(guest->Ask(again).Code, ResultCode::StoreBuyPriceError);  // it rises

    // At midnight the game still shows the old ones.
    now = now.AddDays(1);
    // Read from the account on purpose: asking through goods() would already draw those of the new
    // day, and there would be no old offer left to refuse.
    offered = account->Bought->RandomGoods.Values()[0]->StoreClassId;
    int32_t gold = Held(PropertyType::Gold);
    EXPECT_EQ(guest->Ask(StoreOrder(offered, 1)).Code, ResultCode::NotFoundGoods);
    EXPECT_EQ(Held(PropertyType::Gold), gold);
    // Asking draws the goods of the new day, and from then on they can be bought.
    offered = goods()->RandomGoods[0]->StoreClassId;
    guest->Get<ResponseStoreBuy>(StoreOrder(offered, 1));
}

TEST_F(ShopRules, MissionsCountDrawsAndGearWhereverTheyComeFrom) {
    auto countOf = [&](QuestInfo::QuestType deed) {
        // GetOrAdd also serves a deed that was never counted, so a first reading is possible
        // before anything has happened.
        return account->Totals.GetOrAdd(static_cast<int32_t>(deed));
    };
    int32_t draws = countOf(QuestInfo::QuestType::GachaUnit);
    RequestMailGetReward coupon;
    coupon.MailId = account->AddMail(LogActionType::Login, {GoodType::GachaCoupon, 1, 0, 2}, now)->Id;
    guest->Get<ResponseMailGetReward>(coupon);
    guest->Get<ResponseGachaBuy>(DrawOrder(1, GachaBuyType::Tenth));
    // One more request is answered before the totals are read, so that whatever is counted after
    // the answer to the draw has had its turn.
    guest->Ask(RequestServerTimeGet());
    // Two come from the coupon in the mail and eleven from the draw of ten.
    EXPECT_EQ(countOf(QuestInfo::QuestType::GachaUnit), draws + 13);

    int32_t gear = countOf(QuestInfo::QuestType::MakeEquipment);
    auto schedule = Schedule(&GoodsMakeScheduleInstance::GoodsMakeClassId, 6);
    // The schedule may begin later than today. The clock then jumps to its start, but max keeps it
    // from ever going back.
    now = std::max(now, schedule->StartDate);
    // The account gets exactly the materials in the table, so the order cannot fail for want of
    // them.
    Grant(*account, now).GiveAll(InfoManager::GoodMakeInfos().At(6)->Materials);
    RequestGoodsMakePlay make;
    make.ScheduleId = schedule->Id;
    guest->Get<ResponseGoodsMakePlay>(make);
    guest->Ask(RequestServerTimeGet());
    EXPECT_EQ(countOf(QuestInfo::QuestType::MakeEquipment), gear + 1);
}

TEST_F(ShopRules, GoodsAreMadeOfMaterialsOrOfUnits) {
    RequestGoodsMakePlay order;
    order.ScheduleId = Schedule(&GoodsMakeScheduleInstance::GoodsMakeClassId, 3)->Id;
    int32_t pieces = account->MasterSkillPieces.At(3);
    EXPECT_EQ(guest->Get<ResponseGoodsMakePlay>(order)->PlayerGoodsMake->MakeCount, 1);
    EXPECT_EQ(account->MasterSkillPieces.At(3), pieces - 5);

    // These records belong to no schedule that is still open. The answer must leave them out and
    // hold only the one made above.
    for (int64_t old = 1; old <= 500; old++)  // of years of playing
        account->Bought->GoodsMakes.Set(old, std::make_shared<PlayerGoodsMakeInstance>());
    auto known = guest->Get<ResponseGoodsMakeGetSchedule>(RequestGoodsMakeGetSchedule());
    ASSERT_EQ(known->PlayerGoodsMakes.size(), 1U);
    EXPECT_EQ(known->PlayerGoodsMakes[0]->ScheduleId, order.ScheduleId);

    order.ScheduleId = Schedule(&GoodsMakeScheduleInstance::GoodsMakeClassId, 4)->Id;
    order.UseOverallUnitIds.Make();
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::GoodsMakeCanNotMakeMore);  // all legends are there
    constexpr int32_t legend = 123;
    const uint64_t missing = account->GetOrAddUnit(legend).Id();
    // With one legend gone there is something to make again, so the same order now gets past the
    // first check and fails on its empty list of units.
    account->MakeStranger(missing);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::StateError);  // nobody is not enough
    std::vector<std::shared_ptr<UnitInstance>> free;
    for (const auto& [id, unit] : account->Units) {
        // Units in a deck are kept out of the list, so that the refusal below is due to the type
        // alone and the last order can succeed.
        bool plays = std::ranges::any_of(account->Decks.Values(),
                                         [&](const auto& deck) { return deck->UnitIds.Contains(id); });
        if (unit->IsBorned() && !plays) free.push_back(unit);
    }
    auto rare = std::ranges::find(free, UnitType::Legend, [](const auto& unit) { return unit->Info->Type; });
    ASSERT_NE(rare, free.end());
    order.UseOverallUnitIds.push_back((*rare)->Id());
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotFoundUnit);  // only normal ones are given up
    order.UseOverallUnitIds.clear();
    // This invalidates `rare`, whose id has already been used. After the sort the normal units
    // with the highest overall come first, so the five that are given up bring as much as five
    // can.
    std::erase_if(free, [](const auto& unit) { return unit->Info->Type != UnitType::Normal; });
    std::ranges::sort(free, std::greater(), [](const auto& unit) { return unit->GetOverall(); });
    for (size_t i = 0; i < 5; i++) order.UseOverallUnitIds.push_back(free[i]->Id());
    guest->Get<ResponseGoodsMakePlay>(order);
    // The missing legend has come back, and the units that were given up are no longer the
    // player's.
    EXPECT_TRUE(account->Units.At(missing)->IsBorned());
    EXPECT_FALSE(account->Units.At(free[0]->Id())->IsBorned());
}

TEST_F(ShopRules, SparePiecesBecomeSomethingElse) {
    RequestPieceRecyclePlay order;
    order.PieceRecycleClassId = 3;  // potions for pieces of equipment
    int32_t potions = account->StackItems.At(102)->Count;
    const std::pair<int32_t, int32_t> shoes{65, 1};
    // Everything that is held goes into one order, so the same order must fail the second time.
    int32_t held = account->Equipments.At(shoes)->Piece;
    order.UsePieceList.push_back({{GoodType::EquipmentPiece, 65, 1}, held});
    auto answer = guest->Get<ResponsePieceRecyclePlay>(order);
    EXPECT_EQ(account->Equipments.At(shoes)->Piece, 0);
    // How many pieces the test account holds is left open, so the test accepts both outcomes as
    // long as they agree: the points are back at 0 exactly when potions were handed out.
    bool isFull = account->StackItems.At(102)->Count > potions;
    EXPECT_EQ(answer->PieceRecycle->Point == 0, isFull);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughEquipmentPiece);
}

TEST_F(ShopRules, NoPieceIsRecycledTwice) {
    UnitInstance& unit = *account->Units.begin()->second;
    unit.Piece = 10;
    RequestPieceRecyclePlay order;
    order.PieceRecycleClassId = 1;
    // Both entries mean the same unit and differ only in their second value. Six fit into the ten
    // pieces, but together they ask for twelve, so the server has to add them up before it takes
    // any.
    for (int32_t second : {0, 1})
        order.UsePieceList.push_back({{GoodType::UnitPiece, unit.ClassId(), second}, 6});
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughUnitPiece);
    order.UsePieceList[0].second = order.UsePieceList[1].second = INT32_MAX;  // more than a number can hold
    // In 32 bits the three counts would wrap round: twice 2147483647 plus 8 is 4294967302, which
    // leaves 6 after 4294967296 is taken off. Six is less than the ten held, so only a wider sum
    // refuses the order.
    order.UsePieceList.push_back({{GoodType::UnitPiece, unit.ClassId(), 0}, 8});
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughUnitPiece);
    // Neither refusal may have taken a part of the pieces.
    EXPECT_EQ(unit.Piece, 10);
}

TEST_F(ShopRules, RoomsAreFurnishedFromTheInventory) {
    guest->Get<ResponseMyRoomGetMyRooms>(RequestMyRoomGetMyRooms());
    Rooms& rooms = *account->Home;
    ASSERT_TRUE(rooms.Spaces.Contains(1));
    EXPECT_FALSE(rooms.Objects.empty());  // the tester has some already
    // Makes sure that there is one to install, whatever the account owned before.
    rooms.Store(302, 2);
    uint16_t stack = rooms.Inventory.At(302)->StackCount;

    RequestMyRoomObjectInstall install;
    install.ObjectClassId = 302;
    install.RoomId = 1;
    install.PosX = 12;
    install.PosY = 13;
    auto installed = guest->Get<ResponseMyRoomObjectInstall>(install);
    EXPECT_EQ(installed->Inventory->StackCount, stack - 1);
    EXPECT_EQ(installed->NewObject->PosX, 12);
    RequestMyRoomObjectRemove remove;
    // The server gives each placed object a Seq, and removal goes by that and not by the class.
    // The piece then returns to the stack, and the same Seq is unknown from then on.
    remove.ObjectSeqs = {installed->NewObject->Seq};
    guest->Get<ResponseMyRoomObjectRemove>(remove);
    EXPECT_EQ(rooms.Inventory.At(302)->StackCount, stack);
    EXPECT_EQ(guest->Ask(remove).Code, ResultCode::MyRoomNotFoundObject);
    install.RoomId = 2;
    EXPECT_EQ(guest->Ask(install).Code, ResultCode::MyRoomIsNotOpened);

    // Those who live there make coins.
    auto place = std::make_shared<MyRoomSetData>();
    place->RoomId = 1;
    // Positions count from one, while SetOperatorIds counts from zero: position 3 is index 2, as
    // the check below expects.
    place->RoomPosition = 3;
    place->TargetType = RewardInstanceType::Unit;
    place->TargetId = rooms.Spaces.At(1)->SetOperatorIds[0];
    RequestMyRoomSetUnit move;
    move.SetDatas.Make().push_back(place);
    guest->Get<ResponseMyRoomSetUnit>(move);
    // The unit has moved and was not copied, so its old place must be empty.
    EXPECT_EQ(rooms.Spaces.At(1)->SetOperatorIds[0], 0U);
    EXPECT_EQ(rooms.Spaces.At(1)->SetOperatorIds[2], place->TargetId);
    now = now.AddHours(4);
    int32_t coins = Held(PropertyType::MyRoomCoin);
    guest->Get<ResponseMyRoomTakeCoin>(RequestMyRoomTakeCoin());
    EXPECT_GT(Held(PropertyType::MyRoomCoin), coins);
}

TEST_F(ShopRules, WhatHasNoRoomComesByMailAndNoneIsLost) {
    constexpr int32_t treadmill = 401;  // nobody has use for two
    account->Home->Store(treadmill, 3);
    // Counted after Store, which may keep fewer than the three it was given. The account now holds
    // as many as it can, and one more has to go to the mail.
    int32_t held = account->Home->Count(treadmill);
    Grant(*account, now).Give({GoodType::MyRoomObject, treadmill, 0, 1});
    EXPECT_EQ(account->Home->Count(treadmill), held);
    EXPECT_EQ(account->Mails.Values().back()->Count, 1);

    for (GoodType type : {GoodType::Equipment, GoodType::EquipmentPiece}) {
        Grant grant(*account, now);
        RewardGoodFixed gear{type, 10, 1, 0};
        // This is three more than there is room for. With a limit of 99 and 5 held, 97 are given:
        // 94 fit and 3 go into the newest mail.
        gear.Count = EquipmentInstance::MostOfOne - grant.Held(gear) + 3;
        grant.Give(gear);
        EXPECT_EQ(grant.Held(gear), EquipmentInstance::MostOfOne);
        EXPECT_EQ(account->Mails.Values().back()->RewardType, type);
        EXPECT_EQ(account->Mails.Values().back()->Count, 3);
    }
}

// What is worn may have been read from a file of its own.
TEST_F(ShopRules, AFrameThatIsBoughtAgainIsWornOn) {
    constexpr int32_t frameOfSeason = 3;
    // The worn frame is an object apart from the owned one, and it expired yesterday. Renewing
    // only the owned item would leave the player with an expired frame, so the new date has to
    // reach this one too.
    auto worn = std::make_shared<PlayerTitleItemInstance>();
    worn->ClassId = frameOfSeason;
    worn->ExpireDate = now.AddDays(-1);
    account->Player->PlayerTitle->Outline = worn;
    Grant(*account, now).Give({GoodType::PlayerTitleItem, frameOfSeason, 0, 1});
    EXPECT_GT(account->Player->PlayerTitle->Outline->ExpireDate, now);
}

TEST_F(ShopRules, WhatHadNoRoomWaitsInAsFewMailsAsPossible) {
    account->Mails.Clear();
    auto add = [this](LogActionType reason, int32_t item, int32_t count) {
        account->AddMail(reason, {GoodType::StackItem, item, 0, count}, now);
        // Each mail comes a day after the last, which gives every one a different expiry date.
        now = now.AddDays(1);
    };
    add(LogActionType::MailReward, 102, 600);
    add(LogActionType::Login, 102, 7);
    add(LogActionType::MailReward, 103, 5);
    add(LogActionType::MailReward, 102, 300);
    add(LogActionType::MailReward, 102, 200);
    DateTime latest = account->Mails.Values().back()->ExpireDate;
    // The mails are joined when the player logs in, the only step between adding and counting
    // them.
    guest = LogIn(login);
    std::vector<int32_t> counts;
    for (const auto& mail : account->Mails.Values()) counts.push_back(mail->Count);
    // The three mails of item 102 with the same reason hold 600 + 300 + 200 = 1100, which makes
    // one full mail of 999 and one of 101. The 7 stay apart because of their reason, the 5 because
    // of their item.
    EXPECT_THAT(counts, testing::ElementsAre(999, 7, 5, 101));
    // The joined mail takes the latest expiry date of its parts, so nothing runs out earlier than
    // it would have.
    EXPECT_EQ(account->Mails.Values()[0]->ExpireDate, latest);
}

TEST_F(ShopRules, RoomsAreRentedAndFurnitureGetsBetter) {
    using State = MyRoomInstance::OpenState;
    guest->Get<ResponseMyRoomGetMyRooms>(RequestMyRoomGetMyRooms());
    Rooms& rooms = *account->Home;
    RequestMyRoomBuyOpen rent;
    rent.RoomId = 2;
    EXPECT_EQ(guest->Ask(rent).Code, ResultCode::MyRoomStateIsPrepare);
    RequestMyRoomBuyOpenFinish finish;
    finish.RoomId = 2;
    EXPECT_NE(guest->Ask(finish).Code, ResultCode::Success);  // rubies open it before its time
    now = now.AddHours(2);
    guest->Get<ResponseMyRoomBuyOpenFinish>(finish);
    EXPECT_EQ(rooms.Spaces.At(2)->State, State::Open);
    EXPECT_EQ(guest->Ask(rent).Code, ResultCode::MyRoomStateNotClose);  // it is the player's own

    rent.RoomId = 4;  // for a week, two days of which are over
    // Another week on top of the five days left would be longer than a room may be rented for.
    EXPECT_EQ(guest->Ask(rent).Code, ResultCode::MyRoomIsMaximumDuration);
    now = now.AddDays(3);
    DateTime end = rooms.Spaces.At(4)->GetExpireDate();
    guest->Get<ResponseMyRoomBuyOpen>(rent);
    // The new week is added to the old end and not to today, so the days that are left are not
    // lost.
    EXPECT_EQ(rooms.Spaces.At(4)->GetExpireDate(), end.AddDays(7));

    constexpr int32_t treadmill = 401;
    RequestMyRoomInvenLevelUpStart better;
    better.ObjectClassId = treadmill;
    // Levels are climbed one at a time: from level 1 a jump to 3 is refused, while 2 is accepted
    // and costs 1000 gold.
    better.NextLevel = 3;
    EXPECT_NE(guest->Ask(better).Code, ResultCode::Success);
    better.NextLevel = 2;
    int32_t gold = Held(PropertyType::Gold);
    guest->Get<ResponseMyRoomInvenLevelUpStart>(better);
    EXPECT_EQ(Held(PropertyType::Gold), gold - 1000);
    RequestMyRoomInvenLevelUpFinish done;
    done.ObjectClassId = treadmill;
    // The upgrade takes time, so finishing it at once is refused and half an hour later it
    // succeeds.
    EXPECT_NE(guest->Ask(done).Code, ResultCode::Success);
    now = now.AddMinutes(30);
    EXPECT_EQ(guest->Get<ResponseMyRoomInvenLevelUpFinish>(done)->Inven->Level, 2);
}

}  // namespace

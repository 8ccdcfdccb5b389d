// Every row of every store: whoever has enough gets what it promises, everybody else keeps what he has.
#include "ServerFixture.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StoreInfo.h"
#include "net/packets/StorePackets.h"
#include "server/Schedules.h"
#include "server/account/Grant.h"
#include "server/clan/Clans.h"
#include "server/league/OnAirLeague.h"
#include "server/league/TvUnitGrowth.h"
#include "server/shop/Purchases.h"

using namespace vyr;

namespace {

// The buyer has the level that opens the fan store and a clan of his own, so those tabs are open
// to him. The helpers reckon from a table row what it costs and what it brings, and they give or
// take money directly on the account. Only the purchase itself goes through the guest, so the
// server's result can be held against the test's own reckoning.
class StoreRows : public ServerFixture {
  protected:
    StoreRows() {
        Login login = MakeAccount("Buyer");
        guest = LogIn(login);
        account = server->Accounts().Get(login.Id, now);
        int32_t level = InfoManager::FanCoinInfo().NeedPlayerLevel;  // the store of the fans has opened
        account->Player->SetTotalExp(PlayerInstance::ExpTable().LevelToTotalExp(level));
        ClanInstance clan;  // its store sells to members
        clan.Name = "Buyers";
        Clans(server->Accounts(), now).Found(clan, *account);
    }
    // A new Grant for each use, because it is built with the time and the tests move `now` on.
    Grant Hand() { return Grant(*account, now); }

    // Those that the screens of a mode list today.
    std::vector<const StoreInfo*> Offered() {
        auto season = static_cast<int32_t>(server->League().GetToday(now).SeasonId);
        std::vector<const StoreInfo*> rows;
        for (const auto& [classId, row] : InfoManager::StoreInfos()) {
            // Rows that wait for a later season than today's are left out, since the server does
            // not sell them yet.
            if (row->TabType != StoreTabType::None && row->OnAirSeasonCheck <= season) rows.push_back(row);
        }
        return rows;
    }
    // Puts a row among the drawn goods by hand, so that each row of a group can be tried without
    // waiting for chance to offer it. The random reward is settled here into one definite item.
    void Draw(const StoreInfo& row) {
        const RewardGoodFixed& good = row.Rewards[0];
        RewardType drawn = Rewards::GetFixedRewardType(good.Type, good.TypeValue, good.TypeValue2);
        auto goods = std::make_shared<StoreRandomGoodsInstance>();
        goods->StoreClassId = row.ClassId;
        goods->TypeValue1 = drawn.typeValue;
        goods->TypeValue2 = drawn.typeValue2;
        account->Bought->RandomGoods.Set(row.ClassId, goods);
    }
    // This is what one purchase must bring. A drawn row names only a random kind in the table, so
    // its type and values come from the draw: RandomEquipment becomes EquipmentPiece, the rest
    // SkillPiece. The count stays that of the table. Draw has to come first for such rows.
    RewardGoodFixed Good(const StoreInfo& row) {
        RewardGoodFixed good = row.Rewards[0];
        if (const auto* drawn = account->Bought->RandomGoods.Find(row.ClassId))
            good = {good.Type == GoodType::RandomEquipment ? GoodType::EquipmentPiece : GoodType::SkillPiece,
                    (*drawn)->TypeValue1, (*drawn)->TypeValue2, good.Count};
        return good;
    }
    // Those that are kept by the number, unless the server still draws which they are.
    static bool IsCounted(const RewardGoodFixed& good) {
        using enum GoodType;
        // A negative second value rules a good out whatever its type. SkillPiece is not in the
        // list, so for drawn skills only the payment is checked.
        return good.TypeValue2 >= 0 &&
               (good.Type == Property || good.Type == StackItem || good.Type == UnitPiece ||
                good.Type == EquipmentPiece || good.Type == Charm || good.Type == MasterSkillPiece);
    }
    // Live players cost more with their level.
    int32_t PriceOfOne(const StoreInfo& row) {
        if (row.PriceType != GoodType::VyrTvProperty) return row.PriceCount;
        return StoreInfo::GetVyrTvPropertyPriceCount(
            row.PriceCount, GetTvUnitLevel(server->League(), row.PriceTypeValue2, now));
    }
    // In the money of that row.
    RewardGoodFixed Price(const StoreInfo& row, int32_t count) {
        RewardGoodFixed price{row.PriceType, row.PriceTypeValue, row.PriceTypeValue2, PriceOfOne(row) * count};
        // Such prices are paid from the player's ordinary properties, so the type is changed
        // before anything is given, taken or counted.
        if (price.Type == GoodType::VyrTvProperty) price.Type = GoodType::Property;
        if (price.Type == GoodType::ActEventGold) {
            // Event gold belongs to one event, whose id is not in the row. The first open event
            // stands for it, so one has to be open.
            auto events = server->Schedules().GetOpen<ActEventScheduleInstance>(now);
            price.TypeValue = static_cast<int32_t>(events.at(0)->Id);
        }
        return price;
    }
    // The count of 1 only serves to name the currency; the result is all that is held of it.
    int32_t Money(const StoreInfo& row) { return Hand().Held(Price(row, 1)); }
    void Spend(const StoreInfo& row) {
        RewardGoodFixed all = Price(row, 1);
        all.Count = Money(row);
        if (all.Count > 0) Hand().Take({all});
    }
    ResultCode Buy(const StoreInfo& row, int32_t count) {
        RequestStoreBuy order;
        order.GoodClassId = row.ClassId;
        order.BuyCount = count;
        // Uses the price at today's level and not the bare table value, as the server refuses an
        // order whose sum differs from its own.
        order.BuyPrice = PriceOfOne(row) * count;
        return guest->Ask(order).Code;
    }

    std::unique_ptr<ServerGuest> guest;
    std::shared_ptr<PlayerAccount> account;
};

TEST_F(StoreRows, EachCanBeBoughtByWhoeverCanPayUntilItsLimit) {
    guest->Ask(RequestStoreGetPlayerShop());  // the day of the store has begun
    for (const StoreInfo* row : Offered()) {
        SCOPED_TRACE("row " + std::to_string(row->ClassId) + " of " + EnumName(row->TabType));
        if (row->GroupId > 0) Draw(*row);
        // Money left from the rows before would otherwise pay for this one.
        Spend(*row);
        EXPECT_NE(Buy(*row, 1), ResultCode::Success) << "without money";

        // Exactly the price of one, so that nothing may be left after the purchase.
        Hand().Give(Price(*row, 1));
        account->Emoticons.Clear();  // several stores sell the same
        account->TitleItems.Clear();
        RewardGoodFixed good = Good(*row);
        int32_t held = Hand().Held(good);
        ASSERT_EQ(Buy(*row, 1), ResultCode::Success);
        EXPECT_EQ(Money(*row), 0);
        if (IsCounted(good)) EXPECT_EQ(Hand().Held(good), held + good.Count);

        if (row->LimitCount < 1) continue;
        // One has been bought already, so a full limit on top is one too many: with a limit of 5
        // it would make 6. The money for it is there, which leaves the limit as the reason for the
        // refusal.
        Hand().Give(Price(*row, row->LimitCount));
        EXPECT_EQ(Buy(*row, row->LimitCount), ResultCode::StoreCanNotBuyMore);
        // At least this much, not exactly, because a live player may cost more than the table's
        // base price.
        EXPECT_GE(Money(*row), row->PriceCount * row->LimitCount) << "paid for nothing";
    }
}

TEST_F(StoreRows, NothingIsPaidForWhatThereIsNoRoomFor) {
    auto row = [](int32_t classId) { return InfoManager::StoreInfos().At(classId); };
    struct Case {
        int32_t Row;
        int32_t Count;
        ResultCode Code;
    };
    constexpr int32_t stamina = 1, drinks = 4, emoticon = 20;
    RewardGoodFixed drink = row(drinks)->Rewards[0];
    // Nine places stay free in the stack: one purchase of five fits, but two would need ten.
    drink.Count = InfoManager::StackItemInfos().At(drink.TypeValue)->MaxStack - Hand().Held(drink) - 9;
    Hand().Give(drink);  // room for one purchase of five
    Hand().Give(row(emoticon)->Rewards[0]);
    Hand().Give({GoodType::Property, int32_t(PropertyType::StaminaPaid), 0, 500});
    for (const Case& one : {Case{drinks, 2, ResultCode::StateError},
                            {stamina, 10, ResultCode::StateError},
                            {emoticon, 1, ResultCode::StoreCanNotBuyMore}}) {
        // The full price is handed over first, so a refusal can only come from the lack of room,
        // and the money must then still be there.
        Hand().Give(Price(*row(one.Row), one.Count));
        int32_t money = Money(*row(one.Row));
        EXPECT_EQ(Buy(*row(one.Row), one.Count), one.Code) << one.Row;
        EXPECT_EQ(Money(*row(one.Row)), money) << one.Row;
    }
    // The same row sells when one is ordered instead of two, paid from the money that the refused
    // order left.
    EXPECT_EQ(Buy(*row(drinks), 1), ResultCode::Success);
}

TEST_F(StoreRows, NobodyBuysTwiceWhatHeCanHaveOnce) {
    constexpr int32_t outline = 85, emoticon = 21;  // the outline lasts until the next season
    for (int32_t classId : {outline, emoticon}) {
        const StoreInfo& row = *InfoManager::StoreInfos().At(classId);
        // Five prices are more than the orders below can use up, so none of them fails for want of
        // money.
        Hand().Give(Price(row, 5));
        EXPECT_EQ(Buy(row, 2), ResultCode::StoreCanNotBuyMore);
        EXPECT_EQ(Buy(row, 1), ResultCode::Success);
        EXPECT_EQ(Buy(row, 1), ResultCode::StoreCanNotBuyMore);
        now = now.AddDays(60);
        // After sixty days the outline has run out and may be bought again, while the emoticon is
        // kept for good and stays refused.
        EXPECT_EQ(Buy(row, 1) == ResultCode::Success, classId == outline);
    }
}

// Rubies that are bought for gold and sold again must not bring more of it.
TEST_F(StoreRows, NoCircleMakesMoney) {
    constexpr double mostInEvents = 1.5;
    double goldForRuby = 0, priceOfRuby = 1e9;
    for (const StoreInfo* row : Offered()) {
        // This is what one unit of the price brings. In the gold store that is gold for a ruby; in
        // the ruby store it is rubies for one gold, so 1 / rate turns it into the gold that a ruby
        // costs. If 50000 gold buy 100 rubies, the rate is 0.002 and a ruby costs 500.
        double rate = double(row->Rewards[0].Count) / row->PriceCount;
        if (row->TabType == StoreTabType::Gold) goldForRuby = std::max(goldForRuby, rate * mostInEvents);
        if (row->TabType == StoreTabType::Ruby) priceOfRuby = std::min(priceOfRuby, 1 / rate);
    }
    // The dearest sale is set against the cheapest purchase, even across different rows. If 5
    // rubies bring 1000 gold, that is 200 each and 300 with the factor of 1.5, still below a cost
    // of 500.
    EXPECT_GT(priceOfRuby, goldForRuby);
}

}  // namespace

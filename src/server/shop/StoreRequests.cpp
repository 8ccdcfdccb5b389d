// The stores, and what is made out of other goods.
#include "core/common/CommonDataTypeExtension.h"
#include "core/common/QzRandom.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/GachaOutcomes.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/PieceRecycleInfo.h"
#include "data/tables/Rewards.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/StoreTabs.h"
#include "data/tables/UnitInfo.h"
#include "net/packets/GoodsMakePackets.h"
#include "net/packets/PieceRecyclePackets.h"
#include "net/packets/RewardPackets.h"
#include "net/packets/StorePackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"
#include "server/league/OnAirLeague.h"
#include "server/league/TvUnitGrowth.h"
#include "server/shop/Purchases.h"

namespace vyr {

namespace {

// ---- what a store offers today ----

// Of each group of a tab one row stays away, if there are several; the others get their goods drawn.
void DrawRandomGoods(Purchases& bought, StoreTabType only, DateTime now) {
    // Keyed by tab and group together, because the same group number may occur in several tabs.
    Dict<std::pair<int32_t, int32_t>, std::vector<const StoreInfo*>> groups(Present);
    for (const auto& [classId, row] : InfoManager::StoreInfos()) {
        // A group below 1 marks goods that do not change. None as the tab means all tabs.
        if (row->GroupId < 1 || (only != StoreTabType::None && row->TabType != only)) continue;
        groups.GetOrAdd({static_cast<int32_t>(row->TabType), row->GroupId}).push_back(row);
        // The old goods go for all rows in question, also for the one that stays away this time. A
        // row without an entry is therefore not on offer, and Purchase relies on that.
        bought.RandomGoods.Remove(classId);
    }
    for (auto& [key, rows] : groups) {
        // Of four rows three remain. A group with one row keeps it, or it would be empty.
        if (rows.size() > 1) rows.erase(rows.begin() + QzRandom::Next(static_cast<int32_t>(rows.size())));
        for (const StoreInfo* row : rows) {
            // The first reward of the row decides what is drawn. The result is kept, so the player
            // sees and buys the same goods until the next draw.
            const RewardGoodFixed& good = row->Rewards[0];
            RewardType drawn = Rewards::GetFixedRewardType(good.Type, good.TypeValue, good.TypeValue2);
            auto goods = std::make_shared<StoreRandomGoodsInstance>();
            goods->StoreClassId = row->ClassId;
            goods->TypeValue1 = drawn.typeValue;
            goods->TypeValue2 = drawn.typeValue2;
            bought.RandomGoods.Set(row->ClassId, goods);
        }
    }
    bought.RandomGoodsDate = now;
}

// False: it has begun before.
bool BeginDay(Purchases& bought, DateTime now) {
    if (CommonDataTypeExtension::IsSameDay(bought.RandomGoodsDate, now)) return false;
    DrawRandomGoods(bought, StoreTabType::None, now);
    bought.Shop->ResetDaily();
    return true;
}

void TellLimit(Peer& peer, const std::shared_ptr<StoreBuyLimitInstance>& limit) {
    ResponseStoreBuyLimit push;
    push.BuyLimit = limit;
    peer.Push(push);
}

void TellRandomGoods(Peer& peer) {
    const Purchases& bought = *peer.Account().Bought;
    peer.PushPages(bought.RandomGoods.Values(), [&](auto page, bool isLast) {
        ResponseStoreGetRandomGoods goods;
        goods.IsEndPage = isLast;
        // The date is repeated on each page, as each is a message of its own.
        goods.CheckDate = bought.RandomGoodsDate;
        goods.RandomGoods = std::move(page);
        return goods;
    });
}

void DrawAgain(Peer& peer, const RequestStoreForceChangeRandomGoods& order, DateTime now) {
    Purchases& bought = *peer.Account().Bought;
    // Comes before the price is compared, because the daily reset of the shop may change what the
    // next change costs.
    BeginDay(bought, now);
    StoreTabType tab = order.StoreType;
    // The price the player saw must be the server's. That is why the order's own number can be
    // paid below.
    if (order.NextPrice != bought.Shop->GetNextResetPrice(tab)) throw Refusal{ResultCode::StoreBuyPriceError};
    Grant grant(peer.Account(), now);
    grant.Pay(PropertyType::RubyCommon, order.NextPrice);
    // Raised after the payment; the next price is asked from the same shop record.
    bought.Shop->SetShopResetCount(tab, bought.Shop->GetShopResetCount(tab) + 1);
    DrawRandomGoods(bought, tab, now);
    for (const auto& limit : bought.Limits.Values()) {  // new goods can be bought again
        const StoreInfo& row = *InfoManager::StoreInfos().At(limit->StoreClassId);
        // Rows of the tab outside any group keep their counts, since their goods did not change.
        if (row.TabType != tab || row.GroupId < 1) continue;
        limit->BuyCount = 0;
        TellLimit(peer, limit);
    }
    TellRandomGoods(peer);
    ResponseStoreForceChangeRandomGoods answer;
    answer.PlayerShop = bought.Shop;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- buying ----

class Purchase {
  public:
    // Checks all that can be judged from the row, the account and the order before anything is
    // paid. A refusal from here costs the player nothing. The limit, the room and the price have
    // their own steps, which Buy calls afterwards.
    Purchase(LocalServer& server, PlayerAccount& account, const RequestStoreBuy& order)
        : _server(server), _account(account), _order(order) {
        _row = InfoManager::StoreInfos().Find(order.GoodClassId);
        // The count is bounded on both sides here, and the sums further down build on that.
        if (!_row || order.BuyCount < 1 || order.BuyCount > StoreInfo::MostAtOnce)
            throw Refusal{ResultCode::NotFoundGoods};
        // A row of a group is sold only if it was among those drawn for this player.
        if (_row->GroupId > 0 && !account.Bought->RandomGoods.Contains(_row->ClassId))
            throw Refusal{ResultCode::NotFoundGoods};
        ModeStoreType store = StoreTabs::GetStoreType(_row->TabType);
        if (store == ModeStoreType::Clan && account.Clan->ClanId == 0)
            throw Refusal{ResultCode::ClanNotMember};
        if (store == ModeStoreType::Fan &&
            account.Player->Level() < InfoManager::FanCoinInfo().NeedPlayerLevel)
            throw Refusal{ResultCode::NotFoundGoods};
        if (!IsOfTier()) throw Refusal{ResultCode::NotFoundGoods};
        if (!_row->IsOfSeason(GetSeason())) throw Refusal{ResultCode::StoreOnAirSeasonCheckError};
        for (const RewardGoodFixed& good : _row->Rewards)
            CheckPackageSale(server, account, good, order.BuyCount);
        // The row's first reward tells whether it is the pass. That is sold singly, and not to
        // somebody whose pass is paid already.
        bool isPass = _row->Rewards[0].Type == GoodType::Billing;
        if (isPass && (account.Pass->IsPaidPass() || order.BuyCount != 1))
            throw Refusal{ResultCode::StoreCanNotBuyMore};
        // Id 0 means that no event is used; then _event stays null and Goods keeps the row's
        // counts.
        if (order.StoreEventId != 0) FindEvent();
    }

    // One that is new belongs to the account once the purchase is over.
    std::shared_ptr<StoreBuyLimitInstance> CountPurchase() const {
        // Null means that the row has no limit, and Buy then records nothing.
        if (_row->LimitCount < 1) return nullptr;
        const auto* known = _account.Bought->Limits.Find(_row->ClassId);
        // A known limit is the account's own record, so refreshing it here changes the account at
        // once. The count itself is not raised yet; Buy does that when the goods have been given.
        auto limit = known ? *known : std::make_shared<StoreBuyLimitInstance>();
        limit->StoreClassId = _row->ClassId;
        DateTime now = _server.Now();
        limit->RefreshDate(now, _server.Schedules().Get<ActEventScheduleInstance>(now));
        // With a limit of 5 and 3 bought, an order of 2 passes and one of 3 is refused as a whole,
        // not cut down.
        if (limit->BuyCount + _order.BuyCount > _row->LimitCount)
            throw Refusal{ResultCode::StoreCanNotBuyMore};
        return limit;
    }

    void Pay(Grant& grant) const {
        // Multiplied in 64 bits: 30,000,000 times 100 would not fit into 32. The order's price
        // must equal the result, so it can stand for the price in both ways of paying.
        int64_t price = int64_t{GetPrice()} * _order.BuyCount;
        if (price != _order.BuyPrice) throw Refusal{ResultCode::StoreBuyPriceError};
        if (_row->PriceType == GoodType::ActEventGold) return PayEventGold(grant);
        // Event gold was handled above. Of the rest only the two kinds of properties can be paid
        // here; a row with another price is refused.
        bool isMoney = _row->PriceType != GoodType::Property && _row->PriceType != GoodType::VyrTvProperty;
        if (isMoney) throw Refusal{ResultCode::StoreError};
        grant.Pay(static_cast<PropertyType>(_row->PriceTypeValue), _order.BuyPrice);
    }

    // Before anything is paid.
    void CheckRoom(const Grant& grant) const {
        // Each good is a copy, so multiplying its count leaves the row as it is.
        for (RewardGoodFixed good : Goods()) {
            good.Count *= _order.BuyCount;
            // Goods one can have only once are refused if two or more are ordered, or if the
            // player owns them.
            bool isTooMuch = StoreInfo::IsOnlyOnce(good) && (_order.BuyCount > 1 || IsOwned(good));
            bool hasRoom = grant.HasRoomFor(good), isFurniture = good.Type == GoodType::MyRoomObject;
            // Missing room has its own answer for furniture, and goods that can be had only once
            // share it. Any other lack of room is a StateError.
            if (isTooMuch || (!hasRoom && isFurniture)) throw Refusal{ResultCode::StoreCanNotBuyMore};
            if (!hasRoom) throw Refusal{ResultCode::StateError};
        }
    }

    // The goods are worked out once and given as often as ordered, rather than once with a larger
    // count as in CheckRoom.
    void Give(Grant& grant) const {
        std::vector<RewardGoodFixed> goods = Goods();
        for (int32_t i = 0; i < _order.BuyCount; i++) grant.GiveAll(goods);
    }

    const StoreInfo& Row() const { return *_row; }

  private:
    // Of one purchase.
    std::vector<RewardGoodFixed> Goods() const {
        std::vector<RewardGoodFixed> goods;
        for (const RewardGoodFixed& wanted : _row->Rewards) {
            RewardGoodFixed good = wanted;
            // The event works on the row's own reward, before a random row swaps its type. The
            // count it sets is kept through the swap.
            if (_event) good.Count = _event->GetCountByUsingStoreEvent(wanted);
            // A random row names only what can be drawn; the actual type and values come from the
            // entry that DrawRandomGoods stored.
            if (const auto* drawn = _account.Bought->RandomGoods.Find(_row->ClassId)) {
                good.Type = Rewards::GetDrawnType(good.Type, good.TypeValue);
                good.TypeValue = (*drawn)->TypeValue1;
                good.TypeValue2 = (*drawn)->TypeValue2;
            }
            goods.push_back(good);
        }
        return goods;
    }
    // An emoticon that everybody has counts as owned. Other goods are looked up among the title
    // items, where an expired one can be bought again.
    bool IsOwned(const RewardGoodFixed& good) const {
        if (good.Type == GoodType::Emoticon)
            return StoreInfo::IsEverybodys(good) || _account.Emoticons.Contains(good.TypeValue);
        const auto* item = _account.TitleItems.Find(good.TypeValue);
        return item && (*item)->ExpireDate >= _server.Now();  // some last for a season
    }
    bool IsOfTier() const {
        // One unit of a fitting tier is enough, and without units no row is open.
        return std::ranges::any_of(_account.Units,
                                   [this](const auto& unit) { return _row->IsForTier(unit.second->Tier()); });
    }
    uint32_t GetSeason() const {  // of the broadcast league, for the rows that ask for one
        // The league is asked only if the row wants a season; otherwise 0 is compared.
        return _row->OnAirSeasonCheck < 1 ? 0 : _server.League().GetToday(_server.Now()).SeasonId;
    }
    // The price of one piece. For broadcast goods it depends on today's level of the unit named in
    // the row, so it has to be worked out when buying and not read from the row alone.
    int32_t GetPrice() const {
        if (_row->PriceType != GoodType::VyrTvProperty) return _row->PriceCount;
        int32_t level = GetTvUnitLevel(_server.League(), _row->PriceTypeValue2, _server.Now());
        return StoreInfo::GetVyrTvPropertyPriceCount(_row->PriceCount, level);
    }
    void PayEventGold(Grant& grant) const {
        auto events = _server.Schedules().GetOpen<ActEventScheduleInstance>(_server.Now());
        if (events.empty()) throw Refusal{ResultCode::ActEventNotOpenSchedule};
        // Event gold belongs to a certain event, so the first open one gives the id whose gold is
        // taken.
        grant.Take({{GoodType::ActEventGold, static_cast<int32_t>(events[0]->Id), 0, _order.BuyPrice}});
    }
    // The event must be open and must also cover this row, so an order cannot apply an event to
    // goods it was not meant for.
    void FindEvent() {
        _event = _server.Schedules().FindOpen<StoreEventScheduleInstance>(_order.StoreEventId, _server.Now());
        if (!_event) throw Refusal{ResultCode::StoreEventNotFound};
        if (!_event->IsUseStoreEvent(*_row)) throw Refusal{ResultCode::StoreEventCanNotUse};
    }

    LocalServer& _server;
    PlayerAccount& _account;
    // Held by reference, like server and account: a purchase must not outlive the request it was
    // made from.
    const RequestStoreBuy& _order;
    // Never null once the constructor is through.
    const StoreInfo* _row = nullptr;
    std::shared_ptr<StoreEventScheduleInstance> _event;
};

// Of a package that draws at once; 0: it does not.
int32_t FindInstantDraw(const StoreInfo& row) {
    for (const RewardGoodFixed& sold : row.Rewards) {
        const PackageInfo* package =
            sold.Type == GoodType::Package ? InfoManager::PackageInfos().Find(sold.TypeValue) : nullptr;
        if (!package) continue;
        for (const RewardGoodFixed& good : package->Goods) {
            if (good.Type == GoodType::GachaInstant) return good.TypeValue;
        }
    }
    return 0;
}

// The game shows them like any draw, and needs them before the player has them.
void TellDrawn(Peer& peer, Grant& grant, int32_t gachaClassId, DateTime now) {
    std::vector<RewardGoodFixed> given = grant.TakeGiven();
    ResponseRewardArray drawn;
    drawn.RewardsList.emplace_back(given.begin(), given.end());
    peer.Push(drawn);
    peer.Account().Bought->AddDrawnLog(GachaBuyType::GachaInstant, gachaClassId, now, grant.TakeDrawn());
}

// The order keeps a refused purchase from costing anything: checks of row, limit and room, then
// payment, goods, package records, and last the limit. The limit is raised at the end, so a
// refusal on the way does not use it up.
void Buy(LocalServer& server, Peer& peer, const RequestStoreBuy& order) {
    PlayerAccount& account = peer.Account();
    // Before the purchase is built, because its constructor looks for the row among today's goods.
    bool isNewDay = BeginDay(*account.Bought, server.Now());
    Purchase purchase(server, account, order);
    // The game still shows those of yesterday.
    if (isNewDay && purchase.Row().GroupId > 0) throw Refusal{ResultCode::NotFoundGoods};
    std::shared_ptr<StoreBuyLimitInstance> limit = purchase.CountPurchase();
    Grant grant(account, server.Now(), LogActionType::BillingBuy);
    purchase.CheckRoom(grant);
    purchase.Pay(grant);
    bool isOpen = StoreBuyLimitInstance::IsNeedToRecordBuyGood(&purchase.Row());
    // Has to be asked before the goods are given; afterwards the player has the unit in any case.
    bool wasThere = isOpen && grant.HasUnit(purchase.Row().Rewards[0]);
    // Clears the list, so that TellDrawn shows only what the purchase brings.
    grant.TakeGiven();
    purchase.Give(grant);
    if (int32_t gacha = FindInstantDraw(purchase.Row())) TellDrawn(peer, grant, gacha, server.Now());
    for (const RewardGoodFixed& good : purchase.Row().Rewards)
        NotePackageSale(server, peer, good, order.BuyCount);
    if (limit) {
        limit->BuyDate = server.Now();
        // CountPurchase has already made sure that the sum stays within the row's limit.
        limit->BuyCount = static_cast<uint16_t>(limit->BuyCount + order.BuyCount);
        // A unit the player already had is recorded as pieces, a new one as the unit.
        if (isOpen) limit->BuyGoodType = wasThere ? GoodType::UnitPiece : GoodType::Unit;
        // This is where a limit made by CountPurchase enters the account; for a known one it sets
        // the same record again.
        account.Bought->Limits.Set(order.GoodClassId, limit);
        TellLimit(peer, limit);
    }
    ResponseStoreBuy answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- making goods ----

// Those who are given up become strangers again; their pieces stay.
void GiveUpUnits(PlayerAccount& account, Grant& grant, const GoodsMakeInfo& info,
                 const Array<uint64_t>& unitIds) {
    // A UseOverallCount of 0 sets no limit to the number of units.
    if (info.UseOverallCount > 0 && unitIds.size() > static_cast<size_t>(info.UseOverallCount))
        throw Refusal{ResultCode::GoodsMakeOverUnitCount};
    int32_t sum = 0;
    // Remembers the ids already seen, so that naming a unit twice cannot count its overall twice.
    HashSet<uint64_t> once(Present);
    for (uint64_t id : unitIds) {
        const auto* unit = account.Units.Find(id);
        // Only known units of the normal type that the account reports as free may go.
        bool isNormal = unit && (*unit)->IsKnown() && (*unit)->Info->Type == UnitType::Normal;
        if (!isNormal || !account.IsFree(**unit) || !once.Add(id)) throw Refusal{ResultCode::NotFoundUnit};
        sum += (*unit)->GetOverall();
    }
    // Units with 60 and 50 are enough for 100; the 10 beyond are lost. The test stands before the
    // first unit leaves, so that a refusal keeps them all.
    if (sum < info.UseOverall) throw Refusal{ResultCode::StateError};
    for (uint64_t id : unitIds) grant.Tell(account.MakeStranger(id));
}

// A random player is one of those who are missing.
RewardGoodFixed ChooseTarget(const Grant& grant, const RewardGoodFixed& target) {
    if (target.Type != GoodType::RandomUnit) return target;
    std::vector<RewardGoodFixed> missing;
    for (const RewardType& unit :
         GachaOutcomes::Of({target.Type, target.TypeValue, target.TypeValue2}, nullptr)) {
        const RewardGoodFixed good{unit.type, unit.typeValue, unit.typeValue2, target.Count};
        if (!grant.HasUnit(good)) missing.push_back(good);
    }
    if (missing.empty()) throw Refusal{ResultCode::GoodsMakeCanNotMakeMore};
    return CommonDataTypeExtension::GetRandomOne(missing);
}

// Chooses the goods, takes the price, gives the goods and then counts the making. The limit of the
// schedule is tested first, and a MakeMaxCount of 0 means there is none.
void MakeGoods(const LocalServer& server, Peer& peer, const RequestGoodsMakePlay& order) {
    PlayerAccount& account = peer.Account();
    auto schedule = server.Schedules().FindOpen<GoodsMakeScheduleInstance>(order.ScheduleId, server.Now());
    if (!schedule) throw Refusal{ResultCode::GoodsMakeScheduleNotFound};
    const GoodsMakeInfo& info = *InfoManager::GoodMakeInfos().At(schedule->GoodsMakeClassId);
    const auto* made = account.Bought->GoodsMakes.Find(order.ScheduleId);
    if (schedule->MakeMaxCount > 0 && made && (*made)->MakeCount >= schedule->MakeMaxCount)
        throw Refusal{ResultCode::GoodsMakeCanNotMakeMore};

    Grant grant(account, server.Now(), LogActionType::GoodsMakePlay);
    std::vector<RewardGoodFixed> goods;  // chosen before anybody leaves
    // If units were given up first, they would count as missing, and the player could get back the
    // one he has just paid with.
    for (const RewardGoodFixed& target : info.TargetGoods) goods.push_back(ChooseTarget(grant, target));
    // The price is either units with enough overall or fixed materials, not both.
    if (info.UseOverall > 0)
        GiveUpUnits(account, grant, info, order.UseOverallUnitIds);
    else
        grant.Take(info.Materials);
    grant.GiveAll(goods);
    for (const RewardGoodFixed& good : goods) {
        // Made equipment counts for quests, which other goods made here do not.
        if (good.Type == GoodType::Equipment)
            account.Note(QuestInfo::QuestType::MakeEquipment, good.TypeValue, good.Count);
    }
    // The record is made only after the price was taken, so a refused attempt leaves no trace and
    // is not counted.
    auto& make = account.Bought->GoodsMakes.GetOrAdd(order.ScheduleId);
    if (!make) make = std::make_shared<PlayerGoodsMakeInstance>();
    make->ScheduleId = order.ScheduleId;
    make->MakeCount++;
    ResponseGoodsMakePlay answer;
    answer.PlayerGoodsMake = make;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- recycling ----

void Recycle(Peer& peer, const RequestPieceRecyclePlay& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const PieceRecycleInfo* info = InfoManager::PieceRecycleInfos().Find(order.PieceRecycleClassId);
    size_t most = static_cast<size_t>(ConstantInfo::Unit.MaxPieceRecycle);
    if (!info || order.UsePieceList.empty() || order.UsePieceList.size() > most)
        throw Refusal{ResultCode::NotFoundGoods};
    std::vector<RewardGoodFixed> pieces;
    int64_t points = 0;
    for (const auto& [piece, count] : order.UsePieceList) {
        // Pieces worth less than 1 cannot be recycled, and each must be of the type this row
        // takes. A count below 1 is refused, or it would lower the sum.
        int32_t worth = PieceRecycleInfo::GetPoints(piece);
        if (piece.type != info->RecycleType || count < 1 || worth < 1)
            throw Refusal{ResultCode::NotFoundGoods};
        pieces.emplace_back(piece.type, piece.typeValue, piece.typeValue2, count);
        // Summed in 64 bits, as worth times count may pass 32.
        points += int64_t{worth} * count;
    }
    Grant grant(account, now, LogActionType::PieceRecycleReward);
    grant.Take(pieces);
    auto& record = account.Bought->Recycles.GetOrAdd(info->ClassId);
    if (!record) {
        record = std::make_shared<PieceRecycleInstance>();
        record->SetNew(info->ClassId);
    }
    // With 60 points saved, 70 new ones and a need of 100, the sum is 130: the reward is given
    // once and 0 remains. With 30 new ones 90 are saved for next time.
    points += record->Point;
    if (points >= info->NeedPoint) {  // what is beyond is lost, as the game says before
        grant.Give(info->Reward);
        points = 0;
    }
    // Only a sum below NeedPoint, or 0, gets here, so the narrower type does not see the full
    // total of a large order.
    record->Point = static_cast<int16_t>(points);
    ResponsePieceRecyclePlay answer;
    answer.PieceRecycle = record;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

// Connects the requests of the store, of making goods and of recycling to the functions above.
// Lists that grow with the account are sent in pages; the others fit into one answer.
void AddStoreRequests(LocalServer& server) {
    server.On([](Peer& peer, const RequestStoreGetLimits&) {
        peer.PushPages(peer.Account().Bought->Limits.Values(), [](auto page, bool isLast) {
            ResponseStoreGetLimits limits;
            limits.IsEndPage = isLast;
            limits.StoreBuyLimits = std::move(page);
            return limits;
        });
    });
    server.On([&server](Peer& peer, const RequestStoreGetPlayerShop&) {
        // Asking for the shop can be the first request of a day, so the day begins here too and
        // the counts sent are today's.
        BeginDay(*peer.Account().Bought, server.Now());
        ResponseStoreGetPlayerShop answer;
        answer.PlayerShop = peer.Account().Bought->Shop;
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestStoreGetRandomGoods&) {
        BeginDay(*peer.Account().Bought, server.Now());
        // There is no separate answer: the pages are all that is sent.
        TellRandomGoods(peer);
    });
    server.On([&server](Peer& peer, const RequestStoreForceChangeRandomGoods& order) {
        // The time is read once here, so the new day, the payment and the draw share one moment.
        DrawAgain(peer, order, server.Now());
    });
    server.On([&server](Peer& peer, const RequestStoreBuy& order) { Buy(server, peer, order); });

    server.On([&server](Peer& peer, const RequestGoodsMakeGetSchedule&) {
        ResponseGoodsMakeGetSchedule answer;
        answer.Schedules = server.Schedules().Get<GoodsMakeScheduleInstance>(server.Now());
        answer.PlayerGoodsMakes.Make();
        const auto& made = peer.Account().Bought->GoodsMakes;  // ever; all that would not fit into an answer
        for (const auto& schedule : answer.Schedules) {
            // Only records of the listed schedules are sent; a schedule without one has not been
            // used by this player yet.
            if (const auto* make = made.Find(int64_t{schedule->Id})) answer.PlayerGoodsMakes.push_back(*make);
        }
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestGoodsMakePlay& order) { MakeGoods(server, peer, order); });
    server.On([](Peer& peer, const RequestPieceRecycleGetList&) {
        peer.PushPages(peer.Account().Bought->Recycles.Values(), [](auto page, bool isLast) {
            ResponsePieceRecycleGetList list;
            list.IsEndPage = isLast;
            list.PieceRecycles = std::move(page);
            return list;
        });
    });
    server.On(
        [&server](Peer& peer, const RequestPieceRecyclePlay& order) { Recycle(peer, order, server.Now()); });
}

}  // namespace vyr

#include "client/rules/StoreRules.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/Rewards.h"
#include "data/tables/StoreInfo.h"

namespace vyr {

namespace {

// The server has drawn what this row of the store gives today.
const StoreRandomGoodsInstance* FindDrawn(const StoreInfo& store) {
    const auto* goods = MyPlayer()->StoreRandomGoods->RandomGoodList.Find(store.ClassId);
    return goods ? goods->get() : nullptr;
}

bool IsRuby(const RewardGoodFixed& good) {
    return good.Type == GoodType::Property &&
           good.TypeValue >= static_cast<int32_t>(PropertyType::RubyFree) &&
           good.TypeValue <= static_cast<int32_t>(PropertyType::RubyCommon);
}

bool IsOfUse(const StoreInfo& store) {
    bool isForDailyMatches = std::ranges::any_of(store.Rewards, [](const RewardGoodFixed& good) {
        return good.Type == GoodType::Property &&
               good.TypeValue == static_cast<int32_t>(PropertyType::SkipTicketDailyStage);
    });
    return !isForDailyMatches || MyPlayer()->IsOpenedContent(OpenContentType::DailyMatch);
}

}  // namespace

// ---- stores ----

bool StoreRules::IsOpenStore(ModeStoreType type) {
    auto isOpen = [](OpenContentType content) { return MyPlayer()->IsOpenedContent(content); };
    switch (type) {
        case ModeStoreType::PvP: return isOpen(OpenContentType::Pvp);
        case ModeStoreType::Tournament: return isOpen(OpenContentType::Tournament);
        case ModeStoreType::Daily: return isOpen(OpenContentType::DailyMatch);
        case ModeStoreType::Event: return isOpen(OpenContentType::SpecialMission);
        case ModeStoreType::OnAir: return isOpen(OpenContentType::VyrTv);
        case ModeStoreType::RealPvP: return isOpen(OpenContentType::RealPvp);
        case ModeStoreType::Fan: return MyPlayer()->Level() >= InfoManager::FanCoinInfo().NeedPlayerLevel;
        case ModeStoreType::MyRoom:
            return MyPlayer()->Level() >= InfoManager::MyRoomInfo().NeedPlayerLevel &&
                   MyPlayer()->ContentOpen && MyPlayer()->ContentOpen->IsOpenContent(SystemContent::MyRoom);
        default: return true;
    }
}

std::vector<const StoreInfo*> StoreRules::GetStoreInfoList(StoreTabType tab, int32_t actEventId) {
    int32_t highestTier = 0;
    for (const auto& [id, unit] : MyPlayer()->UnitList)
        highestTier = std::max<int32_t>(highestTier, unit->Tier());
    uint32_t season = OnAirTimes::GetCurrentSeasonId(OnAirTimes::CurrentOnAirInfo(), InfoManager::Now());

    std::vector<const StoreInfo*> stores;
    for (const auto& [classId, store] : InfoManager::StoreInfos()) {
        if (store->GroupId <= 0 && store->IsForTier(highestTier) && IsOfUse(*store) &&
            IsAddStore(*store, tab, actEventId, season))
            stores.push_back(store);
    }
    for (const auto& [classId, goods] : MyPlayer()->StoreRandomGoods->RandomGoodList) {
        const StoreInfo* store = InfoManager::StoreInfos().Find(classId);
        if (store && store->GroupId != 0 && IsAddStore(*store, tab, actEventId, season))
            stores.push_back(store);
    }
    return stores;
}

bool StoreRules::IsAddStore(const StoreInfo& store, StoreTabType tab, int32_t actEventId,
                            uint32_t onAirSeasonId) {
    if (store.TabType != tab) return false;
    if (actEventId > 0) {
        const ActEventInfo* event = InfoManager::ActEventInfo().Find(actEventId);
        if (!event || !event->StoreGoods.Contains(store.ClassId)) return false;
    }
    return store.IsOfSeason(onAirSeasonId);
}

bool StoreRules::IsSoldOut(const StoreInfo& store) {
    return store.LimitCount > 0 && GetLeftCount(store) == 0;
}

bool StoreRules::IsOnlyOnce(const StoreInfo& store) {
    return !store.Rewards.empty() && StoreInfo::IsOnlyOnce(store.Rewards[0]);
}

bool StoreRules::IsOwned(const StoreInfo& store) {
    if (!IsOnlyOnce(store)) return false;
    int32_t classId = store.Rewards[0].TypeValue;
    if (store.Rewards[0].Type == GoodType::PlayerTitleItem)  // some last for a season
        return MyPlayer()->IsUseAbleMyTitleItem(classId, InfoManager::Now());
    return StoreInfo::IsEverybodys(store.Rewards[0]) || MyPlayer()->EmoticonList.Contains(classId);
}

int32_t StoreRules::GetLeftCount(const StoreInfo& store) {
    const auto* limit = MyPlayer()->StoreBuyLimitList.Find(store.ClassId);
    if (!limit) return store.LimitCount;
    (*limit)->RefreshDate(InfoManager::Now(), MyPlayer()->ActEventScheduleList.Values());
    return std::max(0, store.LimitCount - (*limit)->BuyCount);
}

RewardGoodFixed StoreRules::GetPrice(const StoreInfo& store) {
    RewardGoodFixed price{store.PriceType, store.PriceTypeValue, store.PriceTypeValue2, store.PriceCount};
    if (price.Type == GoodType::VyrTvProperty) {
        int32_t level = MyPlayer()->VyrTvUnitStat->GetLevel(store.PriceTypeValue2);
        price.Count = StoreInfo::GetVyrTvPropertyPriceCount(store.PriceCount, level);
    }
    if (price.Type == GoodType::ActEventGold && price.TypeValue == 0) {  // of the event that runs
        if (auto event = MyPlayer()->GetActEventSchedule(InfoManager::Now()))
            price.TypeValue = static_cast<int32_t>(event->Id);
    }
    return price;
}

RewardGoodFixed StoreRules::GetFixedReward(const StoreInfo& store, bool getFinal) {
    if (store.Rewards.empty()) return {};
    RewardGoodFixed good = store.Rewards[0];
    if (IsRuby(good)) {
        good.Count = 0;
        for (const RewardGoodFixed& one : store.Rewards) good.Count += one.Count;
    }
    if (const StoreRandomGoodsInstance* drawn = FindDrawn(store))
        good = {Rewards::GetDrawnType(good.Type, good.TypeValue), drawn->TypeValue1, drawn->TypeValue2,
                good.Count};
    return getFinal ? RewardDisplay::GetFinalUnitOrPiece(good) : good;
}

std::string StoreRules::GetPriceString(double price) {
    bool isJapan = InfoManager::BuildInfo().NationType() == NationInfo::NationType::Jpn;
    return (isJapan ? "¥" : "₩") + FormatText("{0:n0}", Truncate(price + 0.5));
}

// ---- events that bring more for the same price ----

std::shared_ptr<StoreEventScheduleInstance> StoreRules::GetStoreEventSchedule(const StoreInfo& store) {
    for (const auto& [id, schedule] : MyPlayer()->StoreEventScheduleList) {
        if (TimeTexts::IsRunning(*schedule) && schedule->IsUseStoreEvent(store)) return schedule;
    }
    return nullptr;
}

RewardGoodFixed StoreRules::GetStoreEventFinalReward(const RewardGoodFixed& reward, uint32_t storeEventId) {
    RewardGoodFixed good = reward;
    const auto* schedule = MyPlayer()->StoreEventScheduleList.Find(storeEventId);
    if (schedule && TimeTexts::IsRunning(**schedule))
        good.Count = (*schedule)->GetCountByUsingStoreEvent(reward);
    return good;
}

// ---- packages ----

const StoreInfo* StoreRules::FindSaleOf(GoodType package, int32_t classId) {
    for (const auto& [id, row] : InfoManager::StoreInfos()) {
        for (const RewardGoodFixed& good : row->Rewards) {
            if (good.Type == package && good.TypeValue == classId) return row;
        }
    }
    return nullptr;
}

// Up to date; an empty one when the player has bought none.
static PackageInstance RecordOf(const PackageScheduleInstance& schedule) {
    const auto* package = MyPlayer()->PackageList.Find(schedule.PackageId);
    if (!package) return {};
    (*package)->RefreshBuyCount(schedule.ResetType, InfoManager::Now(), schedule.BuyVer,
                                MyPlayer()->ActEventScheduleList.Values());
    return **package;
}

bool StoreRules::IsCanBuyPackage(const PackageScheduleInstance& schedule) {
    return RecordOf(schedule).CanBuy(schedule, 1);
}
int32_t StoreRules::GetLeftCount(const PackageScheduleInstance& schedule) {
    return RecordOf(schedule).GetLeftCount(schedule);
}

bool StoreRules::IsShowAblePackageSchedule(const PackageScheduleInstance& schedule) {
    DateTime now = InfoManager::Now();
    if (MyPlayer()->Level() < schedule.PlayerLevel || now > schedule.EndDate) return false;
    if (now < schedule.StartDate.AddDays(-schedule.PreviewDay)) return false;
    return schedule.ResetType != ResetType::None || IsCanBuyPackage(schedule);
}

bool StoreRules::IsShowAblePackageSchedule(const PackageScheduleInstance& schedule, PackageGroup group) {
    const PackageInfo* package = InfoManager::PackageInfos().Find(schedule.PackageClassId);
    return package && package->GroupId == group && IsShowAblePackageSchedule(schedule);
}

bool StoreRules::IsOpenPackagePopup(const PackagePopupInstance& popup, DateTime now) {
    return !popup.IsBoughtAlready() && now < popup.ExpireDate;
}

}  // namespace vyr

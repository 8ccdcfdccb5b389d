// The stores.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestStoreBuy : Request<PacketType::StoreBuy> {
    int32_t GoodClassId = 0;
    int32_t BuyCount = 0;
    // The price goes out with the order, so the receiver can compare it with its own.
    int32_t BuyPrice = 0;
    uint32_t StoreEventId = 0;
    FIELDS(GoodClassId, BuyCount, BuyPrice, StoreEventId)
};
struct ResponseStoreBuy : Response<PacketType::StoreBuy> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestStoreGetLimits : Request<PacketType::StoreGetLimits> {
    FIELDS()
};
struct ResponseStoreGetLimits : Response<PacketType::StoreGetLimits> {
    // Starts as false, which reads as more pages to come, so the sender has to set it on the last
    // page. The request has no page number, so pages can't be asked for one by one.
    bool IsEndPage = false;
    Array<std::shared_ptr<StoreBuyLimitInstance>> StoreBuyLimits{Present};
    FIELDS(IsEndPage, StoreBuyLimits)
};

// Brings a single limit, of the same record type as the list in ResponseStoreGetLimits; no request
// of its type is registered.
struct ResponseStoreBuyLimit : Response<PacketType::StoreBuyLimit> {
    std::shared_ptr<StoreBuyLimitInstance> BuyLimit;
    FIELDS(BuyLimit)
};

struct RequestStoreGetRandomGoods : Request<PacketType::StoreGetRandomGoods> {
    DateTime Now;
    FIELDS(Now)
};
struct ResponseStoreGetRandomGoods : Response<PacketType::StoreGetRandomGoods> {
    bool IsEndPage = false;
    DateTime CheckDate;
    Array<std::shared_ptr<StoreRandomGoodsInstance>> RandomGoods{Present};
    FIELDS(IsEndPage, CheckDate, RandomGoods)
};

// Has no request registered, though its type says get.
struct ResponseStoreGetEventSchedule : Response<PacketType::StoreGetEventSchedule> {
    List<std::shared_ptr<StoreEventScheduleInstance>> StoreEventSchedules;
    FIELDS(StoreEventSchedules)
};

struct RequestStoreGetPlayerShop : Request<PacketType::StoreGetPlayerShop> {
    FIELDS()
};
struct ResponseStoreGetPlayerShop : Response<PacketType::StoreGetPlayerShop> {
    std::shared_ptr<PlayerShopInstance> PlayerShop;
    FIELDS(PlayerShop)
};

struct RequestStoreForceChangeRandomGoods : Request<PacketType::StoreForceChangeRandomGoods> {
    // Holds a StoreTabType, not the vyr::StoreType that WebRequestAccountCreate sends.
    As<uint8_t, StoreTabType> StoreType{};
    int32_t NextPrice = 0;
    FIELDS(StoreType, NextPrice)
};
// Brings the shop in the same record type as ResponseStoreGetPlayerShop, so one handler can take
// over both.
struct ResponseStoreForceChangeRandomGoods : Response<PacketType::StoreForceChangeRandomGoods> {
    std::shared_ptr<PlayerShopInstance> PlayerShop;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(PlayerShop, Rewards)
};

}  // namespace vyr

// Real-time matches between players, their season and their time boxes.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/GachaInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestRealPvpStart : Request<PacketType::RealPvpStart> {
    // The type is written as vyr::DeckType because the member takes the same name and hides it
    // inside the struct.
    As<uint8_t, vyr::DeckType> DeckType{};
    FIELDS(DeckType)
};
struct ResponseRealPvpStart : Response<PacketType::RealPvpStart> {
    FIELDS()
};

struct RequestRealPvpStartCancel : Request<PacketType::RealPvpStartCancel> {
    FIELDS()
};
struct ResponseRealPvpStartCancel : Response<PacketType::RealPvpStartCancel> {
    FIELDS()
};

struct RequestRealPvpGetMyTimeBox : Request<PacketType::RealPvpGetMyTimeBox> {
    FIELDS()
};
struct ResponseRealPvpGetMyTimeBox : Response<PacketType::RealPvpGetMyTimeBox> {
    List<std::shared_ptr<TimeBoxSlotInstance>> TimeBoxList;
    FIELDS(TimeBoxList)
};

// No request of this type is registered, so a handler can't tie it to a question. It carries one
// slot where ResponseRealPvpGetMyTimeBox carries a list.
struct ResponseRealPvpUpdateTimeBoxSlot : Response<PacketType::RealPvpUpdateTimeBoxSlot> {
    std::shared_ptr<TimeBoxSlotInstance> TimeBoxSlot;
    FIELDS(TimeBoxSlot)
};

struct RequestRealPvpBuyNewBoxSlot : Request<PacketType::RealPvpBuyNewBoxSlot> {
    uint8_t SlotId = 0;
    FIELDS(SlotId)
};
struct ResponseRealPvpBuyNewBoxSlot : Response<PacketType::RealPvpBuyNewBoxSlot> {
    std::shared_ptr<TimeBoxSlotInstance> NewBoxSlot;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(NewBoxSlot, Rewards)
};

// Four pairs of an Ex value and a plain one, each pair of one width, so the two can be compared
// directly: ExPoint 1200 and Point 1230 differ by 30.
struct ResponseRealPvpResult : Response<PacketType::RealPvpResult> {
    int32_t ExPoint = 0;
    int32_t Point = 0;
    int32_t ExRanking = 0;
    int32_t Ranking = 0;
    uint8_t ExTierIndex = 0;
    uint8_t TierIndex = 0;
    int16_t ExTierPoint = 0;
    int16_t TierPoint = 0;
    FIELDS(ExPoint, Point, ExRanking, Ranking, ExTierIndex, TierIndex, ExTierPoint, TierPoint)
};

// Also registered without a request. TierIndex and TierPoint have the widths they have in
// ResponseRealPvpResult, so the values of the two packets can be compared.
struct ResponseRealPvpTierStepReward : Response<PacketType::RealPvpTierStepReward> {
    uint8_t TierIndex = 0;
    int16_t TierPoint = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(TierIndex, TierPoint, Rewards)
};

// Names the box by slot and by class, so a slot that holds another box by now can be told apart
// from the one meant.
struct RequestRealPvpStartOpenTimeBox : Request<PacketType::RealPvpStartOpenTimeBox> {
    uint8_t SlotId = 0;
    int32_t TimeBoxClassId = 0;
    FIELDS(SlotId, TimeBoxClassId)
};
struct ResponseRealPvpStartOpenTimeBox : Response<PacketType::RealPvpStartOpenTimeBox> {
    std::shared_ptr<TimeBoxSlotInstance> TimeBoxSlot;
    FIELDS(TimeBoxSlot)
};

struct RequestRealPvpTakeTimeBoxReward : Request<PacketType::RealPvpTakeTimeBoxReward> {
    uint8_t SlotId = 0;
    int32_t TimeBoxClassId = 0;
    int32_t UseRuby = 0;
    FIELDS(SlotId, TimeBoxClassId, UseRuby)
};
struct ResponseRealPvpTakeTimeBoxReward : Response<PacketType::RealPvpTakeTimeBoxReward> {
    // UseRuby stands in both the request and the response, so the receiver needn't remember what
    // was sent.
    int32_t UseRuby = 0;
    std::shared_ptr<TimeBoxSlotInstance> TimeBoxSlot;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(UseRuby, TimeBoxSlot, Rewards)
};

struct RequestRealPvpEmoticonGetList : Request<PacketType::RealPvpEmoticonGetList> {
    FIELDS()
};

}  // namespace vyr

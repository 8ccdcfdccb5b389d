// Turning spare pieces into something else.
#pragma once
#include "data/records/StoreInstances.h"
#include "data/tables/RewardGood.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestPieceRecycleGetList : Request<PacketType::PieceRecycleGetList> {
    FIELDS()
};
struct ResponsePieceRecycleGetList : Response<PacketType::PieceRecycleGetList> {
    List<std::shared_ptr<PieceRecycleInstance>> PieceRecycles;
    // Here the flag follows the list in FIELDS, unlike in the other paged answers. Swapping them
    // to match would change the layout.
    bool IsEndPage = false;
    FIELDS(PieceRecycles, IsEndPage)
};

struct RequestPieceRecyclePlay : Request<PacketType::PieceRecyclePlay> {
    int32_t PieceRecycleClassId = 0;
    // Pairs of a reward type and an amount. As a list and not a map, it keeps its order and can
    // hold the same type twice.
    List<std::pair<RewardType, int32_t>> UsePieceList{Present};
    FIELDS(PieceRecycleClassId, UsePieceList)
};
struct ResponsePieceRecyclePlay : Response<PacketType::PieceRecyclePlay> {
    // The updated record, to replace the one from the list.
    std::shared_ptr<PieceRecycleInstance> PieceRecycle;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(PieceRecycle, Rewards)
};

}  // namespace vyr

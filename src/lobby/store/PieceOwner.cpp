/*
 * Copies the player's units or coaches into plain values and works out piece prices, needs and the
 * number that can be bought. The copies do not follow the live records, so after a purchase they
 * have to be fetched again with All or Find. MostCount also asks for the player's current means,
 * so its result can change while the copy stays the same.
 */
#include "lobby/store/PieceOwner.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"

namespace vyr {

PieceOwner PieceOwner::Of(const IUnit& unit, int32_t piece) {
    return {unit.Type(), unit.Id(), unit.ClassId(),      unit.UnitType(),
            unit.Rank(), piece,     unit.PieceBuyCount()};
}

std::vector<PieceOwner> PieceOwner::All(RewardInstanceType kind) {
    std::vector<PieceOwner> owners;
    auto add = [&owners](const auto& records) {
        for (const auto& [id, one] : records) {
            // Records whose IsBorned is false are left out, so neither All nor Find returns them.
            if (one->IsBorned()) owners.push_back(Of(*one, one->Piece));
        }
    };
    kind == RewardInstanceType::Unit ? add(MyPlayer()->UnitList) : add(MyPlayer()->CoachList);
    return owners;
}

std::optional<PieceOwner> PieceOwner::Find(RewardInstanceType kind, uint64_t id) {
    std::vector<PieceOwner> owners = All(kind);
    auto found = std::ranges::find(owners, id, &PieceOwner::Id);
    return found == owners.end() ? std::nullopt : std::optional(*found);
}

const PieceGoldInfo::PriceData& PieceOwner::Prices() const {
    return InfoManager::PieceGoldInfo().GetPriceData(Kind, UnitType);
}

RewardGoodFixed PieceOwner::PieceGood() const {
    return {Kind == RewardInstanceType::Unit ? GoodType::UnitPiece : GoodType::CoachPiece, ClassId, 0, 1};
}

RewardGoodFixed PieceOwner::Price(int32_t count) const {
    const PieceGoldInfo::PriceData& prices = Prices();
    GoodType gold = Kind == RewardInstanceType::Unit ? GoodType::PieceGoldUnit : GoodType::PieceGoldCoach;
    return {gold, int32_t(prices.UnitType), 0, prices.GetPrice(PieceBuyCount, count)};
}

int32_t PieceOwner::MaxRank() const {
    return Kind == RewardInstanceType::Unit ? ConstantInfo::Unit.MaxRank : ConstantInfo::Coach.MaxRank;
}

int32_t PieceOwner::NeedForNextRank() const {
    // The table starts with the step from rank 1, so rank 3 reads entry 2. At the highest rank it
    // is not read. Pieces already held are not subtracted.
    return Rank < MaxRank() ? Prices().NeedPieceForRankUp[Rank - 1] : 0;
}

int32_t PieceOwner::NeedCountForMaxRank() const {
    return EquipmentRules::NeedPieceCountForMaxRank(Rank, MaxRank(), Piece, Kind, UnitType);
}

bool PieceOwner::CanMaxRank() const {
    return EquipmentRules::CanMaxRank(Rank, MaxRank(), Piece, Kind, UnitType);
}

int32_t PieceOwner::MostCount() const {
    // The lower bound wins: a need of 30 with an extra of 10 allows 40, but if the price table
    // permits 25, it is 25.
    int32_t allowed = std::min(NeedCountForMaxRank() + ConstantInfo::Shop.MaxRankPieceBuyCount,
                               Prices().GetCurrentPossibleBuyPieceCount(PieceBuyCount));
    // Tries the price of the whole lot, one piece more each time: if 3 can be paid and 4 cannot,
    // the result is 3. An allowed count of 0 or less gives 0.
    int32_t most = 0;
    while (most < allowed && MyPlayer()->IsExistGood(Price(most + 1))) most++;
    return most;
}

}  // namespace vyr

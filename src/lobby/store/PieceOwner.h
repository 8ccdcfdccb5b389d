// A player or coach whose pieces the store sells: how many he needs, and what they cost.
#pragma once
#include <optional>
#include <vector>

#include "data/tables/PieceGoldInfo.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class IUnit;

struct PieceOwner {
    RewardInstanceType Kind{};
    uint64_t Id = 0;
    int32_t ClassId = 0;
    vyr::UnitType UnitType{};
    uint8_t Rank = 0;
    int32_t Piece = 0;          // held
    int32_t PieceBuyCount = 0;  // bought so far

    static std::vector<PieceOwner> All(RewardInstanceType kind);  // whom the player owns
    static std::optional<PieceOwner> Find(RewardInstanceType kind, uint64_t id);

    const PieceGoldInfo::PriceData& Prices() const;
    RewardGoodFixed PieceGood() const;
    RewardGoodFixed Price(int32_t count) const;  // each piece may cost more than the one before
    int32_t MaxRank() const;
    int32_t NeedForNextRank() const;      // 0 at the highest one
    int32_t NeedCountForMaxRank() const;  // below 0: there are more than that
    bool CanMaxRank() const;              // no more can be bought
    int32_t MostCount() const;            // that can be bought and paid at today's price; 0: none

  private:
    static PieceOwner Of(const IUnit& unit, int32_t piece);
};

}  // namespace vyr

// Somebody who grows, a player or a coach: what the screens and popups for both ask of them.
//
//   Grower who = {.Coach = MyPlayer()->GetCoach(id)};
//   levelLabel->SetText(std::to_string(who.Record().Level()));
//
// It keeps the record that it was made from. The player's list gets a new one with each change, so an older
// Grower still tells how it was before.
#pragma once
#include <memory>
#include <string>

#include "data/records/IUnit.h"
#include "data/records/RecordNames.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class ExpTableInfo;

struct Grower {
    std::shared_ptr<const UnitInstance> Unit;  // or
    std::shared_ptr<const CoachInstance> Coach;

    explicit operator bool() const { return Unit || Coach; }
    const IUnit& Record() const;  // who it is, level and rank
    std::string Name() const;
    int32_t TotalExp() const;
    int32_t Piece() const;
    int32_t Overall() const;

    const ExpTableInfo& ExpTable() const;
    int32_t HighestLevel() const;
    int32_t HighestRank() const;
    bool CanRankUp() const;  // and the player can pay for it
    RewardGoodFixed Pieces(int32_t count) const;
    RewardGoodFixed PiecesForRankUp() const;
    RewardGoodFixed GoldForRankUp() const;
};

}  // namespace vyr

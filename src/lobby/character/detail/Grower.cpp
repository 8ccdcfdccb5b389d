/*
 * Answers the same questions for a player and for a coach by looking at which pointer is set. Unit
 * goes first; without it Coach is taken unchecked, so whatever reads the record needs one of the
 * two, and a Grower that may be empty has to be tested with its bool operator before. Limits come
 * from the constants, the costs of a rank from the record as it was kept.
 */
#include "lobby/character/detail/Grower.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitGrowPriceInfo.h"

namespace vyr {

const IUnit& Grower::Record() const {
    if (Unit) return *Unit;
    return *Coach;
}

std::string Grower::Name() const {
    return LanguageManager::GetTypeText(Unit ? LanguageType::UnitName : LanguageType::CoachName,
                                        Record().ClassId());
}

int32_t Grower::TotalExp() const { return Unit ? Unit->TotalExp : Coach->TotalExp; }
int32_t Grower::Piece() const { return Unit ? Unit->Piece : Coach->Piece; }
int32_t Grower::Overall() const { return Unit ? Unit->GetOverall() : UnitStats::GetOverall(*Coach); }

const ExpTableInfo& Grower::ExpTable() const {
    return *InfoManager::ExpTableInfos().At(Unit ? ConstantInfo::Unit.ExpTableId
                                                 : ConstantInfo::Coach.ExpTableId);
}
// A coach is bound by two limits and the lower one counts: with 60 for the player and 50 for
// coaches it would be 50.
int32_t Grower::HighestLevel() const {
    return Unit ? UnitStats::HighestLevel()
                : std::min(ConstantInfo::Player.PlayerMaxLevel, ConstantInfo::Coach.MaxLevel);
}
int32_t Grower::HighestRank() const {
    return Unit ? ConstantInfo::Unit.MaxRank : ConstantInfo::Coach.MaxRank;
}

bool Grower::CanRankUp() const {
    return Unit ? MyPlayer()->IsCanRankUpCheck(*Unit) : MyPlayer()->IsCanRankUpCheck(*Coach);
}

RewardGoodFixed Grower::Pieces(int32_t count) const {
    return {Unit ? GoodType::UnitPiece : GoodType::CoachPiece, Record().ClassId(), 0, count};
}
// The price goes by the rank that the record has now, before the step up. The pieces carry the
// ClassId of the record, so they are those of this very player or coach.
RewardGoodFixed Grower::PiecesForRankUp() const {
    const IUnit& record = Record();
    return Pieces(UnitInstance::GetUnitPieceForRankUp(record.Type(), record.UnitType(), record.Rank()));
}
RewardGoodFixed Grower::GoldForRankUp() const {
    // For gold the second field holds the kind of property, where Pieces puts the ClassId; the
    // price is the count in the last field.
    return {GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0,
            InfoManager::UnitGrowPriceInfo().GetRankUpGoldPrice(Record().UnitType(), Record().Rank())};
}

}  // namespace vyr

/*
 * Holds the growth of one unit and answers from the tables what it is worth, what it may still
 * gain and what a reset gives back. The level follows from TotalExp, and Info points to the table
 * row of the class; neither is written out by the methods here, so each way of reading ends in
 * InitReadInfo, which restores both. The reset reward methods only calculate and leave the unit as
 * it is. Skill data is kept under the origin skill, so the variants of a skill share one level.
 */
#include "data/records/UnitInstance.h"

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/VyrBattleStat.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/PieceGoldInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StatBalanceInfo.h"
#include "data/tables/UnitGrowPriceInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "data/tables/VyrTvUnitInfo.h"

namespace vyr {

namespace {

// An item of another type counts as missing, so the reset methods answer null for a wrong class
// id.
const StackItemInfo* FindTicket(int32_t classId, StackItemInfo::StackItemType type) {
    const StackItemInfo* item = InfoManager::StackItemInfos().Find(classId);
    return item && item->Type == type ? item : nullptr;
}

// A skill that the unit's class lacks is a KeyError.
const UnitSkillInfo::SkillData& SkillOf(int32_t unitClassId, int32_t skillClassId) {
    const UnitSkillInfo::SkillData* skill = InfoManager::UnitSkillInfo().GetSkill(unitClassId, skillClassId);
    if (!skill)
        throw KeyError("unit " + std::to_string(unitClassId) + " has no skill " +
                       std::to_string(skillClassId));
    return *skill;
}

// Clamped before the cast: 300 becomes 100 and -5 becomes 0, where the byte alone would wrap.
uint8_t ToHealth(int32_t health) { return static_cast<uint8_t>(std::clamp(health, 0, 100)); }

}  // namespace

// Starts again from a default object, so nothing of an earlier unit remains. InitInfo comes last
// because it needs the class id.
void UnitInstance::Set(uint64_t id, int32_t classId) {
    *this = UnitInstance();
    _id = id;
    _classId = classId;
    _rank = _tier = 1;
    HealthDaily = HealthTournament = _myRoomHealth = 100;
    InitInfo();
}

void UnitInstance::InitInfo() {
    Info = InfoManager::UnitInfos().At(_classId);
    // Passing the stored total again brings _level in line with it, under the usual level cap.
    SetTotalExp(TotalExp);
}

// Stored data may name a class that the tables lack. Such a unit is kept with a null Info and a
// logged error, so that reading can go on; its level is not worked out, and methods that need the
// row throw through Row().
void UnitInstance::InitReadInfo() {
    if (InfoManager::UnitInfos().Contains(_classId)) return InitInfo();
    Info = nullptr;
    Log::Error("unit " + std::to_string(_id) + " is of class " + std::to_string(_classId) +
               ", which the tables lack");
}

const UnitInfo& UnitInstance::Row() const {
    if (!Info) ThrowNoRow("UnitInfos", _classId);
    return *Info;
}

vyr::UnitType UnitInstance::UnitType() const { return Row().Type; }
int32_t UnitInstance::School() const { return Row().School; }

void UnitInstance::SetRank(uint8_t rank) {
    _rank = rank;
    // BestRank never falls here, and ranks set before the unit is born do not count until
    // SetBorned takes them over.
    if (_isBorned) BestRank = std::max(BestRank, rank);
}

void UnitInstance::SetFanCoin(int32_t fanCoin) {
    FanCoin = std::min(fanCoin, InfoManager::FanCoinInfo().MaxUnitFanCoin);
}
void UnitInstance::SetHealthDaily(int32_t health) { HealthDaily = ToHealth(health); }
void UnitInstance::SetHealthTournament(int32_t health) { HealthTournament = ToHealth(health); }

void UnitInstance::SetTotalExp(int32_t totalExp) { SetTotalExp(totalExp, ConstantInfo::Unit.MaxLevel); }

void UnitInstance::SetTotalExp(int32_t totalExp, int32_t customMaxLevel) {
    TotalExp = totalExp;
    _level =
        InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId)->StopAtLevel(customMaxLevel, TotalExp);
}

void UnitInstance::SetBorned(bool isBorned) {
    if (isBorned) {
        _isBorned = true;
        BestRank = std::max(BestRank, _rank);
        return;
    }
    // Checked before the first change, so a locked unit is left whole when this throws.
    if (IsLocked) {
        throw ArgumentError("Lock Unit Born Error : " + std::to_string(_id) + ", " +
                            std::to_string(_classId) + ", False");
    }
    // Growth goes back to the start, but BestRank, SkillRankOpens and Piece are left as they are.
    _isBorned = false;
    SkillLevels.Clear();
    CharmLevels.Clear();
    FanStatLevels.Clear();
    TotalExp = 0;
    _level = _rank = _tier = 1;
    Equips = 0;
    WildSkill = FanCoin = 0;
    FanTotal = 0;
    HealthDaily = HealthTournament = _myRoomHealth = 100;
}

int32_t UnitInstance::GetModelId() const {
    // A chosen model counts only while the row lists it; otherwise the first one is used, so a row
    // needs at least one model.
    return ModelId > 0 && Row().ModelIds.Contains(ModelId) ? ModelId : Row().ModelIds[0];
}

uint8_t UnitInstance::GetMaxTierByRank(uint8_t rank) {
    // Ranks start at 1, so rank 1 reads entry 0; rank 0 is not allowed.
    return static_cast<uint8_t>(ConstantInfo::Unit.RankTiers[rank - 1]);
}

bool UnitInstance::CanTierUp() const {
    // The last entry is taken as the highest tier of all. The unit's own rank is not looked at
    // here; GetMaxTierByRank gives that limit.
    if (_tier >= ConstantInfo::Unit.RankTiers.back()) return false;
    return std::all_of(std::begin(AllEquipTypes), std::end(AllEquipTypes),
                       [this](EquipType type) { return IsEquipped(type); });
}

bool UnitInstance::CanRankUp() const { return _rank < ConstantInfo::Unit.MaxRank; }

uint8_t UnitInstance::GetSkillLevel(int32_t skillClassId) const {
    int32_t origin = SkillOf(_classId, skillClassId).OriginSkillClassId;
    if (const uint8_t* level = SkillLevels.Find(origin)) return *level;
    // Without a stored level a free skill stands at 1 and any other at 0, which CanSkillUp takes
    // as not open for levelling.
    return SkillOf(_classId, origin).IsFreeSkill() ? 1 : 0;
}

bool UnitInstance::CanSkillUp(int32_t skillClassId) const {
    uint8_t level = GetSkillLevel(skillClassId);
    // The level is that of the origin skill, but the rarity, and so the highest level, is that of
    // the skill asked for.
    uint8_t rarity = InfoManager::SkillInfos().At(skillClassId)->Rarity;
    return level != 0 && level < InfoManager::SkillLevelUpInfo().GetSkillMaxLevel(rarity);
}

int32_t UnitInstance::GetSkillCountOverLevel(int32_t checkLevel) const {
    int32_t count = 0;
    // A level equal to checkLevel counts too. Free skills without an entry are left out, though
    // GetSkillLevel gives them 1.
    for (const auto& [skill, level] : SkillLevels) count += level >= checkLevel;
    return count;
}

void UnitInstance::SetSkillRankOpen(int32_t skillClassId, uint8_t rankOpen) {
    SkillRankOpens.Set(SkillOf(_classId, skillClassId).OriginSkillClassId, rankOpen);
}

uint8_t UnitInstance::GetSkillRankOpen(int32_t skillClassId) const {
    const uint8_t* step = SkillRankOpens.Find(SkillOf(_classId, skillClassId).OriginSkillClassId);
    return step ? *step : 0;
}

uint8_t UnitInstance::GetCharmLevel(int32_t charmClassId) const {
    // Id 0 means no charm and gives 0, while a charm without an entry is at level 1.
    if (charmClassId == 0) return 0;
    const uint8_t* level = CharmLevels.Find(charmClassId);
    return level ? *level : 1;
}

uint16_t UnitInstance::GetFanStatLevel(uint8_t statId) const {
    const uint16_t* level = FanStatLevels.Find(statId);
    return level ? *level : 0;
}

// Level 99 and tier 7 share out what lies between the unit's lowest and highest rating; each step beyond
// them adds the row's own part. All in single precision.
int32_t UnitInstance::GetOverall(int32_t unitClassId, int32_t unitLevel, int32_t unitRank, int32_t unitTier,
                                 int32_t tvLevel) {
    const UnitInfo* unit = InfoManager::UnitInfos().At(unitClassId);
    const StatBalanceInfo& balance = InfoManager::StatBalanceInfo();
    // The bonus at the highest rank, whatever the unit's own rank; it is needed to see how much is
    // left for level and tier.
    int32_t rankAll = balance.RankDatas.At(ConstantInfo::Unit.MaxRank).TotalAddOverall;
    float value = static_cast<float>(unit->OverallMin + balance.RankDatas.At(unitRank).TotalAddOverall);
    int32_t tvAll = 0;
    if (unit->Type == UnitType::VyrTV) {
        if (const auto* tvUnit = InfoManager::VyrTvUnitInfos().Find(unitClassId)) {
            tvAll = balance.VyrTvLevelDatas.At(tvUnit->MaxLevel).TotalAddOverall;
            // A unit that has not grown yet is at level 0, which the table need not list.
            const auto* step = balance.VyrTvLevelDatas.Find(tvLevel);
            if (step) value += static_cast<float>(step->TotalAddOverall);
        }
    }
    // Sets the full rank and TV bonuses aside, so that a unit with both, at level 99 and tier 7,
    // lands on OverallMax. With a lowest rating of 40, a highest of 100, a rank bonus of 20 and no
    // TV bonus, 40 is left.
    float rest = static_cast<float>(unit->OverallMax - (rankAll + unit->OverallMin) - tvAll);
    const StatBalanceInfo::OverallRatioData& ratio = balance.OverallRatio;
    float levelShare = rest * static_cast<float>(ratio.LevelRatio);
    levelShare /= static_cast<float>(ratio.LevelRatio + ratio.TierRatio);
    // Taken as the remainder, so that the two shares use up the rest. With ratios 3 and 1, a rest
    // of 40 splits into 30 and 10.
    float tierShare = rest - levelShare;

    auto addShare = [&value](float share, int32_t step, int32_t lastStep, float addBeyond) {
        // Written as a negation so that NaN, which comes out when both ratios are 0, is turned
        // away too. Without a share the steps beyond the last add nothing either.
        if (!(share > 0)) return;
        if (step <= lastStep) {
            // Step 1 adds nothing. Level 50 with a share of 30 adds 30 * 49 / 98 = 15.
            float part = share * static_cast<float>(step - 1);
            value += part / static_cast<float>(lastStep - 1);
        } else {
            // Level 101 with 0.5 for each extra level adds the whole share of 30 and 1 more.
            float beyond = addBeyond * static_cast<float>(step - lastStep);
            value += share + beyond;
        }
    };
    addShare(levelShare, unitLevel, 99, unit->AddOverallExtraLevel);
    addShare(tierShare, unitTier, 7, unit->AddOverallExtraTier);
    return RoundToInt(value);
}

int32_t UnitInstance::GetOverall() const {
    // The TV level is not kept in the unit but asked for by class; for other unit types GetOverall
    // ignores it.
    return GetOverall(_classId, _level, _rank, _tier, VyrBattleStat::GetVyrTvUnitStatLevel(_classId));
}

int32_t UnitInstance::GetUnitPieceForRankUp(RewardInstanceType dataType, vyr::UnitType unitType,
                                            uint8_t currentRank) {
    // The entry at index 0 is the cost of leaving rank 1, so currentRank must be at least 1.
    return InfoManager::PieceGoldInfo().GetPriceData(dataType, unitType).NeedPieceForRankUp[currentRank - 1];
}

int32_t UnitInstance::GetGoldPriceForTierUp(vyr::UnitType, uint8_t currentTier) {
    return InfoManager::UnitGrowPriceInfo().TierUpPrice.GetTierUpGoldPrice(currentTier);
}

// Only type and tier choose the equipment; the unit class and the position have no effect.
int32_t UnitInstance::GetEquipTierClassId(int32_t, Position, EquipType equipType, uint8_t tier) {
    return EquipmentInfo::GetInfoByTypeTier(equipType, tier)->ClassId;
}

std::pair<int32_t, int32_t> UnitInstance::GetEquipTierClassKey(EquipType equipType) const {
    return {EquipmentInfo::GetInfoByTypeTier(equipType, _tier)->ClassId, School()};
}

Dict<int32_t, int32_t> UnitInstance::GetUnitLevelResetReward(int32_t classId) const {
    const StackItemInfo* ticket = FindTicket(classId, StackItemInfo::StackItemType::LevelResetTicket);
    // Null means that no reset is possible; a dictionary that is present but empty means that
    // there is nothing to give back.
    if (!_isBorned || !ticket) return nullptr;
    // Power is a percentage: 50 with 12345 exp gives 6172, the fraction being cut off.
    int32_t amount = Truncate(static_cast<double>(ticket->Power) * 0.01 * TotalExp);
    Dict<int32_t, int32_t> potions(Present);
    const auto& allPotions = StackItemInfo::ExpPotions();
    for (const StackItemInfo* potion : allPotions) {
        // Also keeps the division below from dividing by zero.
        if (potion->Power <= 0) continue;
        if (int32_t count = amount / potion->Power; count > 0) potions.Set(potion->ClassId, count);
        amount %= potion->Power;
    }
    // A remainder is rounded up to one more of the last potion. For 6172 and potions of 5000, 1000
    // and 100 in that order, each is given once, and the 72 left over make it two of the last.
    if (amount > 0 && !allPotions.empty()) potions.GetOrAdd(allPotions.back()->ClassId)++;
    return potions;
}

Dict<int32_t, int32_t> UnitInstance::GetUnitSkillResetReward(int32_t classId, int32_t& getGold) const {
    // Set before the early return, so the caller gets 0 even when the result is null.
    getGold = 0;
    const StackItemInfo* ticket = FindTicket(classId, StackItemInfo::StackItemType::SkillResetTicket);
    if (!_isBorned || !ticket) return nullptr;
    int64_t gold = 0;
    Dict<int32_t, int32_t> pieces(Present);
    for (const auto& [skill, level] : SkillLevels) {
        if (level < 2) continue;
        uint8_t rarity = InfoManager::SkillInfos().At(skill)->Rarity;
        // A skill without a price for its rarity and level is passed over and gives neither gold
        // nor pieces.
        if (const SkillLevelUpInfo::PriceData* price = SkillLevelUpInfo::GetResetRewardPrice(rarity, level)) {
            gold += price->NeedGold;
            pieces.Set(skill, price->NeedPiece);
        }
    }
    // Only the gold is reduced by the ticket's percentage; pieces come back in full. The cut is
    // made once on the sum: 3000 and 1500 at 50 give 2250.
    if (gold > 0 && !pieces.empty()) getGold = Truncate(static_cast<double>(gold) * 0.01 * ticket->Power);
    return pieces;
}

int32_t UnitInstance::GetPacketSize() const {
    // An entry with a four-byte key and a one-byte level takes 5 bytes, a fan stat with its
    // two-byte level 3. Three entries of the first kind and three fan stats make 74 + 15 + 9 = 98.
    return 74 + 5 * (SkillRankOpens.Count() + SkillLevels.Count() + CharmLevels.Count()) +
           3 * FanStatLevels.Count();
}

// The order of the fields is the format: DeserializeDetail has to list the same ones in the same
// order.
void UnitInstance::SerializeDetail(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, BestRank, SkillRankOpens, SkillLevels, CharmLevels, FanStatLevels, HealthDaily,
                HealthTournament, Piece, _pieceBuyCount, _isBorned, WildSkill, Charm, FanCoin, FanTotal,
                IsLocked, IsFavorite, _myRoomHealth, ModelId);
}

void UnitInstance::DeserializeDetail(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, BestRank, SkillRankOpens, SkillLevels, CharmLevels, FanStatLevels, HealthDaily,
               HealthTournament, Piece, _pieceBuyCount, _isBorned, WildSkill, Charm, FanCoin, FanTotal,
               IsLocked, IsFavorite, _myRoomHealth, ModelId);
    // The class id and TotalExp are not among these fields, so they must have been read before
    // this call.
    InitReadInfo();
}

void UnitInstance::VisitFields(FieldVisitor& visitor) {
    UnitSimpleInstance::VisitFields(visitor);
    // Names and values are matched by position, so a new field goes into both lists at the same
    // place.
    VisitNamed(
        visitor,
        "BestRank, SkillRankOpens, SkillLevels, CharmLevels, FanStatLevels, HealthDaily, HealthTournament, Piece, "
        "PieceBuyCount, IsBorned, WildSkill, Charm, FanCoin, FanTotal, IsLocked, IsFavorite, MyRoomHealth, ModelId",
        BestRank, SkillRankOpens, SkillLevels, CharmLevels, FanStatLevels, HealthDaily, HealthTournament,
        Piece, _pieceBuyCount, _isBorned, WildSkill, Charm, FanCoin, FanTotal, IsLocked, IsFavorite,
        _myRoomHealth, ModelId);
    if (visitor.IsReading()) InitReadInfo();
}

void UnitInstance::SerializeMyRoom(Bytes buffer, int32_t& index) const {
    // A shorter form without skills or charms. GetMyRoomUnitList reckons with 24 bytes for each
    // unit, so a field added here changes packedSize and DeserializeMyRoom too.
    WriteFields(buffer, index, _id, _classId, TotalExp, _rank, _tier, Equips, _myRoomHealth, ModelId);
}

void UnitInstance::DeserializeMyRoom(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, _id, _classId, TotalExp, _rank, _tier, Equips, _myRoomHealth, ModelId);
    InitReadInfo();
}

List<std::shared_ptr<UnitInstance>> UnitInstance::GetMyRoomUnitList(ConstBytes buffer) {
    if (buffer.empty()) return nullptr;
    constexpr size_t packedSize = 24;
    int32_t index = 0;
    List<std::shared_ptr<UnitInstance>> units(Present);
    try {
        for (int32_t count = ReadCount(buffer, index, packedSize); count > 0; count--) {
            auto unit = std::make_shared<UnitInstance>();
            unit->DeserializeMyRoom(buffer, index);
            // Checked only after the unit was read, so that the index already stands at the next
            // one when this one is dropped.
            if (unit->IsKnown()) units.push_back(std::move(unit));
        }
    } catch (const Error& error) {  // cut bytes
        Log::Error(std::string("the units of a room cannot be read: ") + error.what());
        // One broken entry discards the units read before it as well. Null thus means no usable
        // data, while a room without units gives an empty list.
        return nullptr;
    }
    return units;
}

}  // namespace vyr

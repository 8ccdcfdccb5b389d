/*
 * Keeps the counts of a player's goods in maps, where a missing entry reads as 0, and brings the
 * two that grow with time up to date on demand. No timer runs: each update turns the time since a
 * stored date into whole periods, adds what they yield and moves the date on by those periods. The
 * maps and dates are written and read in one fixed order.
 */
#include "data/records/PropertyInstance.h"

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/PvpGradeInfo.h"

namespace vyr {

namespace {

// Keys travel as int32 whatever the enum's own type is, and ReadMap casts them back, so the two
// must change together.
template <class K>
void WriteMap(Bytes buffer, int32_t& index, const Dict<K, int32_t>& map) {
    WriteCount(buffer, index, false, map.size());
    for (const auto& [key, value] : map) WriteFields(buffer, index, static_cast<int32_t>(key), value);
}

template <class K>
void ReadMap(ConstBytes buffer, int32_t& index, Dict<K, int32_t>& map) {
    // Entries that are not in the buffer vanish instead of surviving from before.
    map.Clear();
    for (int32_t i = ReadCount(buffer, index, 8); i > 0; i--) {
        int32_t key, value;
        ReadFields(buffer, index, key, value);
        map.Add(static_cast<K>(key), value);
    }
}

// The map of units or of coaches.
template <class Record>
auto& PieceGoldOf(Record& record, GoodType pieceGoldType, UnitType unitType) {
    // Record is deduced as const or not, which lets the getter and the setter share this choice.
    // The unit type serves only the error text.
    if (pieceGoldType == GoodType::PieceGoldUnit) return record.PieceGoldUnit;
    if (pieceGoldType == GoodType::PieceGoldCoach) return record.PieceGoldCoach;
    throw ArgumentError("GetPieceGold goldType Error : " + EnumName(pieceGoldType) + " , " +
                        EnumName(unitType));
}

}  // namespace

int32_t PropertyInstance::GetProperty(PropertyType type) const {
    // The common kind is a sum made on reading, not an entry of its own.
    if (type == PropertyType::RubyCommon)
        return GetProperty(PropertyType::RubyFree) + GetProperty(PropertyType::RubyPaid);
    const int32_t* count = Properties.Find(type);
    return count ? *count : 0;
}

void PropertyInstance::SetProperty(PropertyType type, int32_t val) {
    // A value set as common replaces the free rubies and leaves the paid ones alone: with 30 paid,
    // setting 100 makes GetProperty answer 130 for RubyCommon. No upper limit is applied here.
    Properties.Set(type == PropertyType::RubyCommon ? PropertyType::RubyFree : type, val);
}

int32_t PropertyInstance::GetMaxProperty(PropertyType type) {
    if (type == PropertyType::SkipTicket || type == PropertyType::GachaTicket) return 9999;
    if (type == PropertyType::FanCoin) return InfoManager::FanCoinInfo().MaxFanCoin;
    return 99999999;
}

void PropertyInstance::ClearProperties() {
    Properties.Clear();
    PieceGoldUnit.Clear();
    PieceGoldCoach.Clear();
}

int32_t PropertyInstance::GetPieceGold(GoodType pieceGoldType, UnitType unitType) const {
    const int32_t* count = PieceGoldOf(*this, pieceGoldType, unitType).Find(unitType);
    return count ? *count : 0;
}

void PropertyInstance::SetPieceGold(GoodType pieceGoldType, UnitType unitType, int32_t cnt) {
    PieceGoldOf(*this, pieceGoldType, unitType).Set(unitType, cnt);
}

// Call it before stamina is spent: at full stamina it moves the date to now, so that the time
// spent full does not count as recovery later.
void PropertyInstance::UpdateStamina(DateTime now, int32_t maxStamina) {
    int32_t regen = ConstantInfo::Player.StaminaRegenSec;
    if (now < StaminaDate || regen <= 0) return;
    int32_t paid = GetProperty(PropertyType::StaminaPaid);
    int32_t before = GetProperty(PropertyType::StaminaFree) + paid;
    if (before >= maxStamina) {
        StaminaDate = now;
        return;
    }
    double elapsed = (now - StaminaDate).TotalSeconds();
    if (elapsed <= regen) return;  // a period that has just ended still waits
    // With 300 seconds a period, 1000 seconds give 3 periods: 10 free and 5 paid become 18 in
    // total, so 13 free, and the date moves on by 900 seconds.
    int64_t periods = Truncate<int64_t>(elapsed / regen);
    // Clamped in 64 bits before narrowing, since a long absence can give a great many periods.
    int32_t total = static_cast<int32_t>(std::clamp<int64_t>(before + periods, 0, maxStamina));
    SetProperty(PropertyType::StaminaFree, total - paid);
    // The unfinished part of the current period carries over.
    StaminaDate = total < maxStamina ? StaminaDate + TimeSpan(0, 0, periods * regen) : now;
}

bool PropertyInstance::UpdatePvpCoolTimeDate(DateTime now, int32_t currentPvpPoint) {
    const auto& rule = InfoManager::PvpGradeInfo().CoolTimeReward;
    const PvpGradeInfo::Grade* grade = InfoManager::PvpGradeInfo().GetGrade(currentPvpPoint, 0);
    // Without a rule, a positive period length or a grade, nothing changes, the date included.
    if (!rule || rule->NeedMinutesForOneStack <= 0 || !grade) return false;
    int64_t periods =
        Truncate<int64_t>((now - PvpCoinCoolTimeDate).TotalMinutes() / rule->NeedMinutesForOneStack);
    if (periods < 1) return false;
    // All the periods count at the rate of the present grade. At 10 minutes a period and 3 coins
    // each, 25 minutes add 6 coins and leave 5 minutes running.
    int64_t stacked = PvpCoinStackCount + periods * grade->CoolTimeStackCount;
    PvpCoinStackCount = static_cast<int32_t>(std::min<int64_t>(stacked, rule->MaxCount));
    // The date moves on even when the stack is at its maximum, so time spent there is not saved
    // up; the answer is true then as well.
    PvpCoinCoolTimeDate = PvpCoinCoolTimeDate + TimeSpan(0, periods * rule->NeedMinutesForOneStack, 0);
    return true;
}

void PropertyInstance::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, StaminaDate, PvpCoinStackCount, PvpCoinCoolTimeDate);
    WriteMap(buffer, index, Properties);
    WriteMap(buffer, index, PieceGoldUnit);
    WriteMap(buffer, index, PieceGoldCoach);
}

// Must read in the very order in which Serialize writes.
void PropertyInstance::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, StaminaDate, PvpCoinStackCount, PvpCoinCoolTimeDate);
    ReadMap(buffer, index, Properties);
    ReadMap(buffer, index, PieceGoldUnit);
    ReadMap(buffer, index, PieceGoldCoach);
}

}  // namespace vyr

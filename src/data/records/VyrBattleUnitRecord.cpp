/*
 * Counts what a unit did in a match, turns the counts into points and packs them for sending. Both
 * ways of reading, Deserialize and VisitFields, pass through Take, which fits a list of another
 * length to the fixed array.
 */
#include "data/records/VyrBattleUnitRecord.h"

#include "data/load/InfoManager.h"
#include "data/tables/BattleBalanceInfo.h"

namespace vyr {

// Adds only Datas; the extra counters of a team record are not merged.
void VyrBattleUnitRecord::AddCount(const VyrBattleUnitRecord& record) {
    for (size_t i = 0; i < Datas.size(); i++) Datas[i] = static_cast<uint16_t>(Datas[i] + record.Datas[i]);
}

void VyrBattleUnitRecord::Clear() {
    Datas = {};
    // Virtual, so a team record cleared through its base also loses its own counters.
    ClearDetail();
}

int32_t VyrBattleUnitRecord::GetMvpPoint() const {
    uint32_t sum = 0;
    for (const auto& [type, points] : InfoManager::BattleBalanceInfo().Mvp.RecordPoints) {
        // Unsigned, so a large sum wraps, and negative points still come out right: -2 times 3
        // returns as -6.
        sum += static_cast<uint32_t>(points) * GetCount(type);
    }
    return static_cast<int32_t>(sum);
}

std::string VyrBattleUnitRecord::ToString() const {
    std::string out;
    for (size_t i = 0; i < Datas.size(); i++) {
        out += (i ? ",(" : "(") + EnumName(static_cast<DataType>(i)) + ":" + std::to_string(Datas[i]) + ")";
    }
    return "[VyrBattleUnitRecord]" + out + "[/VyrBattleUnitRecord]";
}

void VyrBattleUnitRecord::Serialize(Bytes buffer, int32_t& index) const {
    WriteCount(buffer, index, false, Datas.size());
    std::memcpy(TakeBytes(buffer, index, sizeof(Datas)), Datas.data(), sizeof(Datas));
}

void VyrBattleUnitRecord::Deserialize(ConstBytes buffer, int32_t& index) {
    Array<uint16_t> datas;
    SerializeData::Deserialize(buffer, index, datas);
    Take(datas);
}

void VyrBattleUnitRecord::Take(const Array<uint16_t>& datas) {
    // Zeroed first: 8 values read leave the last 3 of 11 at 0, and values beyond the eleventh are
    // dropped.
    Datas = {};
    std::copy_n(datas.begin(), std::min(datas.size(), Datas.size()), Datas.begin());
}

void VyrBattleUnitRecord::VisitFields(FieldVisitor& visitor) {
    // The visitor works on a copy, so what it reads has to be taken back below.
    Array<uint16_t> datas(Datas.begin(), Datas.end());
    VisitNamed(visitor, "Datas", datas);
    if (visitor.IsReading()) Take(datas);
}

void VyrBattleUnitRecordTeam::ClearDetail() {
    ScoreSkillGoodTargets.Clear();
    UseSkillGoodTargets.Clear();
    UseSkillGroups.Clear();
    TeamDatas = {};
}

}  // namespace vyr

// What a unit, and a team, did in a match.
#pragma once
#include <array>

#include "core/common/SerializeData.h"
#include "data/enums/BattleRecordDataType.h"

namespace vyr {

class VyrBattleUnitRecord : public SerializeData {
  public:
    using DataType = BattleRecordDataType;
    static constexpr size_t DataCount = 11;

    std::array<uint16_t, DataCount> Datas{};  // by DataType; they wrap around

    void SetCount(DataType type, uint16_t count) { Datas.at(static_cast<size_t>(type)) = count; }
    void AddCount(DataType type) { Datas.at(static_cast<size_t>(type))++; }
    uint16_t GetCount(DataType type) const { return Datas.at(static_cast<size_t>(type)); }
    void AddCount(const VyrBattleUnitRecord& record);
    void Clear();
    int32_t GetMvpPoint() const;  // by the balance table's points
    std::string ToString() const;

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    void VisitFields(FieldVisitor& visitor);

  protected:
    virtual void ClearDetail() {}

  private:
    void Take(const Array<uint16_t>& datas);  // missing ones are 0
};

// Team counters stay on the machine that counts; on the wire only those of a unit go.
class VyrBattleUnitRecordTeam : public VyrBattleUnitRecord {
  public:
    CLASS_ENUM(TeamDataType, int32_t, None = -1, ChangeUnit)

    std::array<uint8_t, 1> TeamDatas{};            // by TeamDataType
    Dict<int32_t, uint8_t> ScoreSkillGoodTargets;  // points by the target kind of the scoring skill
    Dict<int32_t, uint8_t> UseSkillGoodTargets;    // skills used, by their target kind
    Dict<int32_t, uint8_t> UseSkillGroups;         // skills used, by their group

    using VyrBattleUnitRecord::GetCount;
    uint16_t GetCount(TeamDataType type) const { return TeamDatas.at(static_cast<size_t>(type)); }
    void AddTeamRecord(TeamDataType type, uint8_t count) {
        uint8_t& value = TeamDatas.at(static_cast<size_t>(type));
        value = static_cast<uint8_t>(value + count);
    }
    void AddScoreSkillGoodTarget(int32_t skillGoodTarget) {
        ScoreSkillGoodTargets.GetOrAdd(skillGoodTarget)++;
    }
    void AddUseSkillGoodTarget(int32_t skillGoodTarget) { UseSkillGoodTargets.GetOrAdd(skillGoodTarget)++; }
    void AddUseSkillGroup(int32_t skillGroupId) { UseSkillGroups.GetOrAdd(skillGroupId)++; }

  protected:
    void ClearDetail() override;
};

}  // namespace vyr

#include "lobby/character/skill/SkillStatList.h"

#include "data/tables/UnitInfo.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/skill/LobbyCharacterBookUnitStatObj.h"

COMPONENT(vyr::SkillStatList)

namespace vyr {

// Two stats are kept in hundredths.
static int32_t ShownStat(const UnitSkillInfo::SkillData& skill, StatType type, int32_t level) {
    int32_t value = static_cast<int32_t>(skill.GetStat(type, level));
    bool isInHundredths = type == StatType::Luck || type == StatType::Mental;
    return isInHundredths ? (value + 50) / 100 : value;
}

void SkillStatList::Show(const UnitSkillInfo::SkillData& skill, int32_t level, int32_t nextLevel) {
    struct Line {
        StatType Type;
        int32_t Now, Next;
    };
    std::vector<Line> lines = {{StatType::None, skill.GetSkillPower(level), skill.GetSkillPower(nextLevel)}};
    for (StatType type : UnitInfo::StatTypes) {
        Line line{type, ShownStat(skill, type, level), ShownStat(skill, type, nextLevel)};
        if (line.Now != 0 || line.Next != 0) lines.push_back(line);
    }
    _rows.Show(*statPattern, static_cast<int>(lines.size()), [&](int i, LobbyCharacterBookUnitStatObj& row) {
        const Line& line = lines[static_cast<size_t>(i)];
        row.SetValue(line.Type, line.Now, LobbyCharacterBookUnitStatObj::GaugeType::SkillStat);
        if (line.Now < line.Next) row.ShowSkillLevelUpInfo(line.Next - line.Now);
    });
}

void SkillStatList::ResetValues() {
    for (int i = 0; i < _rows.Count(); i++) _rows[i].ResetValue();
}

void SkillStatList::ResetPosition() { scrollView->ResetPosition(); }

}  // namespace vyr

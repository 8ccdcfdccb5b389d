/*
 * Shows a skill as rows: first its power, then its stats. Show gathers one line per row for the
 * present level and the next, and _rows then fills each row from its line by index.
 */
#include "lobby/character/skill/SkillStatList.h"

#include "client/rules/UnitStats.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/skill/LobbyCharacterBookUnitStatObj.h"

COMPONENT(vyr::SkillStatList)

namespace vyr {

void SkillStatList::Show(const UnitSkillInfo::SkillData& skill, int32_t level, int32_t nextLevel) {
    struct Line {
        StatType Type;
        int32_t Now, Next;
    };
    // The power skips the test for 0 below, so there is at least one row.
    std::vector<Line> lines = {{StatType::None, skill.GetSkillPower(level), skill.GetSkillPower(nextLevel)}};
    for (StatType type : UnitInfo::StatTypes) {
        auto stat = [&](int32_t at) {
            return UnitStats::ToShown(type, static_cast<int32_t>(skill.GetStat(type, at)));
        };
        Line line{type, stat(level), stat(nextLevel)};
        // A stat that is 0 now and 5 at the next level still gets a row, showing 0 with 5 to gain.
        if (line.Now != 0 || line.Next != 0) lines.push_back(line);
    }
    _rows.Show(*statPattern, static_cast<int>(lines.size()), [&](int i, LobbyCharacterBookUnitStatObj& row) {
        const Line& line = lines[static_cast<size_t>(i)];
        row.SetValue(line.Type, line.Now, LobbyCharacterBookUnitStatObj::GaugeType::SkillStat);
        // Only a gain is shown. The Show with one level passes it twice, so nothing is added
        // there.
        if (line.Now < line.Next) row.ShowSkillLevelUpInfo(line.Next - line.Now);
    });
}

void SkillStatList::ResetValues() {
    for (int i = 0; i < _rows.Count(); i++) _rows[i].ResetValue();
}

void SkillStatList::ResetPosition() { scrollView->ResetPosition(); }

}  // namespace vyr

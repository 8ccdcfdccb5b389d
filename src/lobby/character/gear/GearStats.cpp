/*
 * Lists the stats of one piece of gear, a row for each, in a grid that scrolls. Each Show fills
 * the rows anew from the equipment table and scrolls back to the start.
 */
#include "lobby/character/gear/GearStats.h"

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/EquipmentInfo.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "ui/stat/CommonStatObj.h"

COMPONENT(vyr::GearStats)

namespace vyr {

void GearStats::Show(int32_t equipmentClassId) {
    const auto& stats = InfoManager::EquipmentInfos().At(equipmentClassId)->Stats;
    int width = static_cast<int>(_widget->Width());
    statGrid->CellWidth = _widget->Width() + statGrid->Gap;
    _rows.Show(*statPattern, static_cast<int>(stats.size()), [&](int i, CommonStatObj& row) {
        const EquipmentInfo::StatData& stat = stats[static_cast<size_t>(i)];
        row.Init(0, width, true);
        row.Set(stat.StatType, stat.StatPower);
        // Written after Set, so that this text stays: at most one decimal, with thousands parted,
        // as in +1,250.5 or +30.
        row.valueLabel->SetText(FormatText("+{0:#,0.#}", stat.StatPower));
        row.valueLabel->SetColor(palette::Gain);
    });
    scrollView->ResetPosition();
}

}  // namespace vyr

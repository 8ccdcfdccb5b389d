#include "lobby/character/popups/PopupAutoLevelUpConfirmUnit.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/stat/CommonStatObj3.h"

COMPONENT(vyr::PopupAutoLevelUpConfirmUnit)

namespace vyr {

void PopupAutoLevelUpConfirmUnit::Show(const std::shared_ptr<const UnitInstance>& unit, int32_t finalExp) {
    constexpr int Width = 576;
    using ShowStat = CommonStatObj3::ShowStat;
    if (!_icon) {
        _icon = MakeIcon<CommonUnitIcon>(iconObj, 10, 0.7f, false);
        _icon->nameLabel->Off();
    }
    _icon->Set(unit);
    _icon->SetShowPieceProgressObj(false);

    const auto& titles = MyPlayer()->TitleStatAdds;
    UnitInstance after = *unit;
    after.SetTotalExp(finalExp);
    std::vector<std::function<void(CommonStatObj3&)>> rows;
    auto add = [&](auto what, int32_t from, int32_t to, bool isAlways = false) {
        if (isAlways || to > from) rows.push_back([=](CommonStatObj3& row) { row.Set(what, from, to); });
    };
    add(ShowStat::Level, unit->Level(), after.Level(), true);
    add(ShowStat::Overall, unit->GetOverall(), after.GetOverall());
    add(ShowStat::Atk, UnitStats::GetAtk(*unit, titles), UnitStats::GetAtk(after, titles));
    add(ShowStat::Def, UnitStats::GetDef(*unit, titles), UnitStats::GetDef(after, titles));
    for (StatType type : UnitInfo::StatTypes)
        add(type, UnitStats::GetUnitStat(*unit, type, titles), UnitStats::GetUnitStat(after, type, titles));
    _rows.Show(*statPattern, static_cast<int>(rows.size()), [&](int i, CommonStatObj3& row) {
        row.Init(0, Width, true);
        rows[static_cast<size_t>(i)](row);
    });
    scrollView->ResetPosition();
}

}  // namespace vyr

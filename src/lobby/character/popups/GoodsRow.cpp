/*
 * Shows goods as a row of icons that scrolls when it is long. Whether names appear is set by the
 * layout; it decides the cell size on waking and is passed to each entry as Show fills the row.
 */
#include "lobby/character/popups/GoodsRow.h"

#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/ShortRow.h"

COMPONENT(vyr::GoodsRow)
COMPONENT(vyr::GoodsRowObj)

namespace vyr {

void GoodsRow::OnWake() {
    constexpr float IconCell = 162;
    // Without names the cells become square; otherwise the grid keeps its authored size.
    if (!_hasNames) grid->CellWidth = grid->CellHeight = IconCell;
}

void GoodsRow::Show(const std::vector<RewardGoodFixed>& goods) {
    _objs.Show(*objPattern, static_cast<int>(goods.size()),
               [&](int i, GoodsRowObj& obj) { obj.Set(goods[static_cast<size_t>(i)], _hasNames); });
    scrollView->ResetPosition();
    CenterShortRow(*grid, *scrollView);
}

// There is no room for whose skill it is and against what it helps; its card shows both.
static std::string NameOf(const RewardGoodFixed& good) {
    return good.Type == GoodType::SkillPiece
               ? LanguageManager::GetTypeText(LanguageType::SkillName, good.TypeValue)
               : GameTexts::GetGoodName(good);
}

void GoodsRowObj::Set(const RewardGoodFixed& good, bool hasName) {
    // Made once, as Show may fill the same entry again with other goods.
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj, 5, 0.6f, nullptr, true);
    _icon->Set(good);
    nameLabel->SetText(NameOf(good));
    nameLabel->SetActive(hasName);
    // With no name to leave room for, the icon goes to its parent's origin.
    if (!hasName) iconObj->SetLocalPosition({0, 0, 0});
}

}  // namespace vyr

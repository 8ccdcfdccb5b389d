#include "lobby/character/popups/GoodsRow.h"

#include "data/records/GameTexts.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::GoodsRow)
COMPONENT(vyr::GoodsRowObj)

namespace vyr {

void GoodsRow::Show(const std::vector<RewardGoodFixed>& goods) {
    _objs.Show(*objPattern, static_cast<int>(goods.size()),
               [&](int i, GoodsRowObj& obj) { obj.Set(goods[static_cast<size_t>(i)]); });
    scrollView->ResetPosition();
}

void GoodsRowObj::Set(const RewardGoodFixed& good) {
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj, 5, 0.6f, nullptr, true);
    _icon->Set(good);
    nameLabel->SetText(GameTexts::GetGoodName(good));
}

}  // namespace vyr

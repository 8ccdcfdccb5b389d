#include "lobby/character/popups/GoodsRow.h"

#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::GoodsRow)

namespace vyr {

void GoodsRow::Show(const std::vector<RewardGoodFixed>& goods) {
    constexpr float Scale = 0.6f;
    while (_icons.size() < goods.size())
        _icons.push_back(MakeIcon<CommonItemIcon>(grid->GetObject(), 5, Scale, nullptr, true));
    for (size_t i = 0; i < _icons.size(); i++) {
        _icons[i]->SetActive(i < goods.size());
        if (i < goods.size()) _icons[i]->Set(goods[i]);
    }
    grid->Reposition();
    scrollView->ResetPosition();
}

}  // namespace vyr

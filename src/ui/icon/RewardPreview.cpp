/*
 * Puts the goods on the given icons in order and hides the icons left over; goods beyond the last
 * icon are dropped, so 15 on 12 icons show 12.
 */
#include "ui/icon/RewardPreview.h"

#include "engine/widgets/Label.h"
#include "ui/icon/CommonItemIcon.h"

namespace vyr {

void ShowRewardPreview(const Children<CommonItemIcon>& icons, const std::vector<RewardGoodFixed>& goods) {
    for (int i = 0; i < icons.Count(); i++) {
        bool isShown = size_t(i) < goods.size();
        icons[i].SetActive(isShown);
        if (!isShown) continue;
        icons[i].Set(goods[size_t(i)]);
        icons[i].countLabel->Off();
    }
}

}  // namespace vyr

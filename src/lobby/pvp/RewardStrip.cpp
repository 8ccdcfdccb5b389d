/*
 * Sets goods side by side, in the middle if they fit into the window, otherwise from its left edge
 * and open to scrolling.
 */
#include "lobby/pvp/RewardStrip.h"

#include <algorithm>

#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "ui/front/popups/PopupReward.h"

COMPONENT(vyr::RewardStrip)

namespace vyr {

// Kept before anything has scrolled, so Set can go back to it.
void RewardStrip::OnWake() { _start = scrollView->GetObject()->LocalPosition(); }

Object* RewardStrip::operator[](int index) const { return _goods[index].GetObject(); }

void RewardStrip::Set(const std::vector<RewardGoodShowData>& goods) {
    _goods.Show(*goodPattern, int(goods.size()),
                [&](int i, PopupRewardGood& row) { row.Set(goods[size_t(i)], false); });
    const Panel& window = *scrollView->GetPanel();
    float width = float(goods.size()) * grid->CellWidth;
    scrollView->Stop();
    scrollView->MoveTo(_start);
    scrollView->SetEnabled(width > window.ClipSize().x);
    glm::vec2 middle = window.ClipMiddle();
    // In a window of 600, four cells of 100 start 200 left of the middle; ten start 300 left, at
    // the edge.
    grid->GetObject()->SetLocalPosition(
        {middle.x - std::min(width, window.ClipSize().x) / 2, middle.y, 0});
}

}  // namespace vyr

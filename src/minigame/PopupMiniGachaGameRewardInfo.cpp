/*
 * Shows the slot goods of the table twice as rows of icons, once with plain counts and once raised
 * by the highest bonus. ShowDetail fetches that percentage and hands it to the second row; each
 * row makes icons only while it has too few and refills them on later calls.
 */
#include "minigame/PopupMiniGachaGameRewardInfo.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Widget.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupMiniGachaGameRewardInfoObj)
COMPONENT(vyr::PopupMiniGachaGameRewardInfo)

namespace vyr {

void PopupMiniGachaGameRewardInfoObj::SetPointRewards(int32_t addPercent) {
    constexpr float iconScale = 0.6f, gap = 24;
    const std::vector<RewardGoodFixed>& goods = InfoManager::MiniGachaGameInfo().SlotGoods;
    while (_rewardIconList.size() < goods.size())
        _rewardIconList.push_back(
            MakeIcon<CommonItemIcon>(finalRewardGrid->GetObject(), 0, iconScale, nullptr, false));
    float width = CommonIcon::Width * iconScale, left = finalRewardGrid->Area().x + width / 2;
    for (size_t i = 0; i < goods.size(); i++) {
        RewardGoodFixed good = goods[i];
        // Multiplied in 64 bits so that a large count can't overflow; the division drops the
        // fraction: 15 with 50 percent more gives 1500 * 1.5 / 100 = 22.
        good.Count = static_cast<int32_t>(int64_t(good.Count) * (100 + addPercent) / 100);
        _rewardIconList[i]->Set(good);
        _rewardIconList[i]->GetObject()->SetLocalPosition({left + float(i) * (width + gap), 0, 0});
    }
}

void PopupMiniGachaGameRewardInfo::ShowDetail() {
    pointObj->SetPointRewards(0);
    rewardObj->SetPointRewards(GetMostBonusPercent());
}

int32_t PopupMiniGachaGameRewardInfo::GetMostBonusPercent() {
    const MiniGachaGameInfo& info = InfoManager::MiniGachaGameInfo();
    int32_t serve = 0, match = 0;
    for (const auto& [type, hit] : info.HitResults) {
        // A hit's bonus and its ball's are summed before comparing, so the best pair counts: 10 +
        // 20 beats 25 + 0.
        for (const auto& ball : hit.BallResults)
            serve = std::max(serve, hit.AddBonusCountPercent + ball.AddBonusCountPercent);
    }
    for (const auto& game : info.SlotGames) match = std::max(match, game.AddBonusCountPercent);
    return serve + match;
}

}  // namespace vyr

/*
 * Merges the goods of another answer into the lines to show, adding up counts.
 */
#include "client/Gains.h"

#include <algorithm>

namespace vyr {

void Gains::AddGoods(const std::vector<RewardGoodShowData>& goods) {
    for (const RewardGoodShowData& one : goods) {
        // Mail keeps its own line: 5 and 3 of one good make 8, but 3 sent by mail stay apart.
        auto same = std::ranges::find_if(Goods, [&](const RewardGoodShowData& other) {
            const RewardGoodFixed &a = one.Reward, &b = other.Reward;
            return a.Type == b.Type && a.TypeValue == b.TypeValue && a.TypeValue2 == b.TypeValue2 &&
                   one.IsMail == other.IsMail;
        });
        if (same == Goods.end())
            Goods.push_back(one);
        else
            same->Reward.Count += one.Reward.Count;
    }
}

}  // namespace vyr

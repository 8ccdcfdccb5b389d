/*
 * Reads a row's weighted groups and draws a good from them, first a group by its weight, then an
 * index into its goods without any weights.
 */
#include "data/tables/RewardGroupInfo.h"

#include "core/common/SeededRandom.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

void RewardGroupInfo::SetData(const XElement& e) {
    Groups = Array<Group>(Present);
    for (XElement group : e.Elements("Group")) {
        Groups.push_back({ReadWeight(group, "Probability"), RewardGood::ParseArray(group, "RewardGood")});
    }
    // Must come after the loop, as it is built from the filled list, and GetRandomGood uses the
    // drawn number as an index into Groups.
    _pick = WeightedPick(Groups, &Group::Probability);
}

const RewardGood* RewardGroupInfo::GetRandomGood() const {
    int32_t drawn = _pick.Draw();
    if (drawn < 0 || Groups[drawn].Goods.empty()) return nullptr;
    const std::vector<RewardGood>& goods = Groups[drawn].Goods;
    const RewardGood& good = goods[size_t(SharedRandom().Next(int32_t(goods.size())))];
    return good.Type == GoodType::None ? nullptr : &good;
}

}  // namespace vyr

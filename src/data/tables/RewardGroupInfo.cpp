#include "data/tables/RewardGroupInfo.h"

#include "core/common/Numbers.h"
#include "core/common/SeededRandom.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

void RewardGroupInfo::SetData(const XElement& e) {
    Groups = Array<Group>(Present);
    for (XElement group : e.Elements("Group")) {
        int32_t whole = Truncate(GetDouble(group, "Probability"));  // a fraction counts for nothing
        Groups.push_back({Truncate(whole * 10000.0), RewardGood::ParseArray(group, "RewardGood")});
    }
    _pick = WeightedPick(Groups, &Group::Probability);
}

const RewardGood* RewardGroupInfo::GetRandomGood() const {
    int32_t drawn = _pick.Draw();
    if (drawn < 0 || Groups[drawn].Goods.empty()) return nullptr;
    const Array<RewardGood>& goods = Groups[drawn].Goods;
    const RewardGood& good = goods[SharedRandom().Next(goods.Count())];
    return good.Type == GoodType::None ? nullptr : &good;
}

}  // namespace vyr

/*
 * Gathers the drop rows by stage and merges those of a stage that share a group number into one
 * group with several goods.
 */
#include "data/tables/StageDropInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

StageDropInfo::StageDropInfo(const XElement& category) {
    if (!category) return;
    for (XElement e : category.Elements("StageDrop")) {
        std::vector<DropGroup>& groups = DropDatas.GetOrAdd(GetInt(e, "StageClassId"));
        DropGroup drop{GetInt(e, "DropGroup"), GetFloat(e, "ProbabilityPer"), {RewardGoodFixed(e)}};
        auto group = std::ranges::find(groups, drop.GroupId, &DropGroup::GroupId);
        // A number below 1 means no shared group, so each such row stands alone. Two rows of group
        // 3 with 40 and 25 percent become one group with both goods and 25 percent.
        if (drop.GroupId < 1 || group == groups.end()) {
            groups.push_back(std::move(drop));
        } else {
            group->Goods.push_back(drop.Goods[0]);
            group->ProbabilityPer = std::min(group->ProbabilityPer, drop.ProbabilityPer);
        }
    }
}

}  // namespace vyr

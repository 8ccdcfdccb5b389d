// Skills fall into categories, and a category counters others.
#pragma once
#include "core/common/CommonBases.h"
#include "data/load/InfoDict.h"

namespace vyr {

class SkillGoodTargetInfo : public CommonInfo {
  public:
    Array<int32_t> GoodTargetSkills;  // the categories that this one counters
    int32_t FilterGroupId = 0;        // under which lists of units offer it; 0: none

    const HashSet<int32_t>& GetGoodTargetSkillGroupIds() const;  // skill groups that this category counters
    const HashSet<int32_t>& GetBadTargetSkillGroupIds() const;   // skill groups that counter this category

    // The categories of each filter group.
    static const Dict<int32_t, std::vector<int32_t>>& FilterGroupList();
    // The skill groups of a category; none when no skill carries it.
    static const HashSet<int32_t>* GetGoodTargetSkillGroupIdList(int32_t skillGoodTargetClassId);
    static void InitStatic(const InfoDict<SkillGoodTargetInfo>& infos);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr

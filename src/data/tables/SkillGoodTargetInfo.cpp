/*
 * Works out which skill groups a category counters and which ones counter it. InitStatic needs the
 * skill rows to be loaded: it gives each skill that has a category a link to its row, then joins
 * the target lists of the categories with the groups of those skills. The getters only look up the
 * finished sets.
 */
#include "data/tables/SkillGoodTargetInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"
#include "data/tables/SkillInfo.h"

namespace vyr {

namespace {

struct Index {
    Dict<int32_t, std::vector<int32_t>> FilterGroups;
    Dict<int32_t, HashSet<int32_t>> SkillGroups;  // by category: those of its skills
    Dict<int32_t, HashSet<int32_t>> Countered;    // by category: those that it counters
    Dict<int32_t, HashSet<int32_t>> Countering;   // by category: those that counter it
};

// A null source is a category that no skill carries, and it adds nothing.
void AddAll(HashSet<int32_t>& to, const HashSet<int32_t>* from) {
    if (!from) return;
    for (int32_t id : *from) to.Add(id);
}

// The static set lets a category without an entry be answered by reference too, with no null for
// callers to handle.
const HashSet<int32_t>& Of(const Dict<int32_t, HashSet<int32_t>>& sets, int32_t category) {
    static const HashSet<int32_t> none(Present);
    const HashSet<int32_t>* found = sets.Find(category);
    return found ? *found : none;
}

}  // namespace

void SkillGoodTargetInfo::SetData(const XElement& e) {
    GoodTargetSkills = GetIntArray(e, "GoodTargetSkills", true);
    FilterGroupId = GetInt(e, "FilterGroupId");
}

void SkillGoodTargetInfo::InitStatic(const InfoDict<SkillGoodTargetInfo>& infos) {
    Index index;
    for (const auto& [id, skill] : InfoManager::SkillInfos()) {
        if (skill->SkillGoodTarget == 0) continue;
        // An unknown category leaves the link null; SkillInfo::IsGoodToTargetSkill throws on that
        // when it compares the skill.
        WhileLoading(skill).GoodTarget = infos.Find(skill->SkillGoodTarget);
        index.SkillGroups.GetOrAdd(skill->SkillGoodTarget).Add(skill->GroupId);
    }
    // A second pass, because SkillGroups must be complete. If category 1 lists category 2, and
    // their skills have groups 10 and 20, Countered of 1 gains 20 and Countering of 2 gains 10.
    for (const auto& [id, info] : infos) {
        if (info->FilterGroupId != 0) index.FilterGroups.GetOrAdd(info->FilterGroupId).push_back(id);
        for (int32_t target : info->GoodTargetSkills) {
            AddAll(index.Countered.GetOrAdd(id), index.SkillGroups.Find(target));
            AddAll(index.Countering.GetOrAdd(target), index.SkillGroups.Find(id));
        }
    }
    for (auto& [id, groups] : index.Countered) groups.Remove(0);
    ReplaceIndex(std::move(index));
}

const Dict<int32_t, std::vector<int32_t>>& SkillGoodTargetInfo::FilterGroupList() {
    return IndexOf<Index>().FilterGroups;
}

const HashSet<int32_t>* SkillGoodTargetInfo::GetGoodTargetSkillGroupIdList(int32_t skillGoodTargetClassId) {
    return IndexOf<Index>().SkillGroups.Find(skillGoodTargetClassId);
}

const HashSet<int32_t>& SkillGoodTargetInfo::GetGoodTargetSkillGroupIds() const {
    return Of(IndexOf<Index>().Countered, ClassId);
}
const HashSet<int32_t>& SkillGoodTargetInfo::GetBadTargetSkillGroupIds() const {
    return Of(IndexOf<Index>().Countering, ClassId);
}

}  // namespace vyr

/*
 * Reads the stack items and keeps a shared index of the experience potions among them. InitStatic
 * filters and sorts by Type and Power, so the rows must have been read before it runs. The index
 * holds pointers to the rows and not copies, so it has to be built again when the table is
 * replaced.
 */
#include "data/tables/StackItemInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"

namespace vyr {

namespace {

struct Index {
    std::vector<const StackItemInfo*> ExpPotions;
};

}  // namespace

void StackItemInfo::SetData(const XElement& e) {
    Type = GetEnum<StackItemType>(e, "Type");
    Power = GetInt(e, "Power");
    MaxStack = GetInt(e, "MaxStack");
    if (MaxStack > 999999) {
        throw DataError("스택 아이템의 MaxStack은 최대 999999 까지만 사용해주세요 : 클래스 아이디 " +
                        std::to_string(ClassId));
    }
    IconId = GetInt(e, "IconId");
}

const std::vector<const StackItemInfo*>& StackItemInfo::ExpPotions() { return IndexOf<Index>().ExpPotions; }

void StackItemInfo::InitStatic(const InfoDict<StackItemInfo>& stackItemInfos) {
    Index index;
    for (const auto& [classId, item] : stackItemInfos) {
        if (item->Type == StackItemType::UnitExpPotion) index.ExpPotions.push_back(item);
    }
    // Potions of equal Power stay in table order: powers 100, 500, 100 become 500 and then both
    // 100s as they were.
    std::stable_sort(index.ExpPotions.begin(), index.ExpPotions.end(),
                     [](const StackItemInfo* a, const StackItemInfo* b) { return a->Power > b->Power; });
    ReplaceIndex(std::move(index));
}

}  // namespace vyr

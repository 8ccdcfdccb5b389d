#include "data/tables/EquipmentInfo.h"

#include "core/common/Log.h"
#include "data/tables/StatMap.h"
#include "data/tables/TableIndex.h"

namespace vyr {

namespace {
struct Index {
    Dict<EquipType, Dict<int32_t, const EquipmentInfo*>> TypeTiers;
};
}  // namespace

void EquipmentInfo::SetData(const XElement& e) {
    IconId = GetInt(e, "IconId");
    EquipType = GetEnum<vyr::EquipType>(e, "EquipType");
    Tier = GetByte(e, "Tier");
    Rarity = GetByte(e, "Rarity");
    for (auto [stat, power] : ReadStatPowers(e)) Stats.push_back({stat, power});
}

const EquipmentInfo* EquipmentInfo::GetInfoByTypeTier(vyr::EquipType type, int32_t tier) {
    return IndexOf<Index>().TypeTiers.At(type).At(tier);
}

void EquipmentInfo::InitStatic(const InfoDict<EquipmentInfo>& infos) {
    Index index;
    for (vyr::EquipType type : AllEquipTypes) index.TypeTiers.Add(type, {});
    for (const auto& [id, info] : infos) {
        Dict<int32_t, const EquipmentInfo*>* pieces = index.TypeTiers.Find(info->EquipType);
        if (!pieces) throw DataError("equipment " + std::to_string(id) + " has no slot");
        if (pieces->TryAdd(info->Tier, info)) continue;
        Log::Error("Equipment Tire Error : " + std::to_string(id) + " , " +
                   std::to_string(pieces->At(info->Tier)->ClassId));
    }
    ReplaceIndex(std::move(index));
}

}  // namespace vyr

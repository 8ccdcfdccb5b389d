/*
 * Loads pieces of equipment and finds them by slot and tier. InitStatic must have run over the
 * loaded pieces before GetInfoByTypeTier is asked, as it builds the table that the lookup reads.
 */
#include "data/tables/EquipmentInfo.h"

#include "core/common/Log.h"
#include "data/load/TableIndex.h"
#include "data/tables/StatMap.h"

namespace vyr {

namespace {
struct EquipmentIndex {  // by slot and tier; matches look up hundreds when they begin
    // A tier is a uint8_t, so 256 columns hold each possible one, and InitStatic has to check the
    // slot only. Places without a piece stay null.
    std::array<std::array<const EquipmentInfo*, 256>, std::size(AllEquipTypes)> Pieces{};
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
    const EquipmentIndex& index = IndexOf<EquipmentIndex>();
    auto slot = static_cast<size_t>(type);
    // A negative tier turns into a huge size_t here and so fails the bounds check below.
    auto place = static_cast<size_t>(tier);
    const EquipmentInfo* piece =
        slot < index.Pieces.size() && place < index.Pieces[slot].size() ? index.Pieces[slot][place] : nullptr;
    if (!piece) throw KeyError("there is no " + EnumName(type) + " of tier " + std::to_string(tier));
    return piece;
}

void EquipmentInfo::InitStatic(const InfoDict<EquipmentInfo>& infos) {
    EquipmentIndex index;
    for (const auto& [id, info] : infos) {
        auto slot = static_cast<size_t>(info->EquipType);
        if (slot >= index.Pieces.size()) throw DataError("equipment " + std::to_string(id) + " has no slot");
        // A reference into the table, so that the assignment below fills the place. Of two pieces
        // with one slot and tier the first met stays, and the later is only logged.
        const EquipmentInfo*& piece = index.Pieces[slot][info->Tier];
        if (piece)
            Log::Error("Equipment Tire Error : " + std::to_string(id) + " , " +
                       std::to_string(piece->ClassId));
        else
            piece = info;
    }
    ReplaceIndex(std::move(index));
}

}  // namespace vyr

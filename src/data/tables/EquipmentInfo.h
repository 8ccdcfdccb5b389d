// Equipment: one piece for each slot and tier.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/load/InfoDict.h"

namespace vyr {

class EquipmentInfo : public CommonInfo {
  public:
    struct StatData {
        vyr::StatType StatType;
        float StatPower;
    };

    int32_t IconId = 0;
    vyr::EquipType EquipType{};
    uint8_t Tier = 0;
    uint8_t Rarity = 0;
    std::vector<StatData> Stats;  // those that the piece raises

    // A missing one is a KeyError.
    static const EquipmentInfo* GetInfoByTypeTier(vyr::EquipType type, int32_t tier);
    static void InitStatic(const InfoDict<EquipmentInfo>& infos);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr

// The goods that a player holds by the number, and the two that grow with time: stamina and stacked PvP
// coins.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class PropertyInstance : public ISerializeData {
  public:
    Dict<PropertyType, int32_t> Properties{Present};
    Dict<UnitType, int32_t> PieceGoldUnit{Present};
    Dict<UnitType, int32_t> PieceGoldCoach{Present};
    DateTime StaminaDate;  // start of the recovery period in progress
    int32_t PvpCoinStackCount = 0;
    DateTime PvpCoinCoolTimeDate;  // start of the stacking period in progress

    int32_t GetProperty(PropertyType type) const;  // rubies of both origins under RubyCommon
    void SetProperty(PropertyType type, int32_t val);
    static int32_t GetMaxProperty(PropertyType type);

    int32_t GetPieceGold(GoodType pieceGoldType, UnitType unitType) const;
    void SetPieceGold(GoodType pieceGoldType, UnitType unitType, int32_t cnt);

    void UpdateStamina(DateTime now, int32_t maxStamina);
    bool UpdatePvpCoolTimeDate(DateTime now, int32_t currentPvpPoint);  // true when coins were stacked

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    NAMED_FIELDS(StaminaDate, PvpCoinStackCount, PvpCoinCoolTimeDate, Properties, PieceGoldUnit,
                 PieceGoldCoach)

    // ---- nobody uses these so far ----

    static bool IsSoulProperty(PropertyType type) {
        return type >= PropertyType::SOUL_START && type <= PropertyType::SOUL_END;
    }
    void ClearProperties();
};

}  // namespace vyr

// What a grant did to a player: all amounts are the new totals, which the client takes over. What open goods
// become stands in FixedRewards.cpp.
#pragma once
#include "data/tables/RewardGood.h"
#include "data/tables/RewardInstance.h"

namespace vyr {

class Rewards : public SerializeData {
  public:
    int32_t TotalPlayerExp = 0;
    DateTime StaminaDate;                              // from which stamina comes back
    Dict<uint8_t, int32_t> ChangeProperties{Present};  // by PropertyType
    Dict<UnitType, int32_t> ChangePieceGoldUnit{Present};
    Dict<UnitType, int32_t> ChangePieceGoldCoach{Present};
    HashSet<std::shared_ptr<RewardInstance>> GoodList{Present};       // created or changed
    Dict<std::pair<int32_t, int32_t>, int32_t> SkillPieces{Present};  // by skill and unit group
    Dict<int32_t, int32_t> MasterSkillPieces{Present};                // by rarity

    void Recycle();  // empties it; the stamina date stays
    void SetPlayer(int32_t totalExp, DateTime staminaDate);
    void AddGood(std::shared_ptr<RewardInstance> good);
    void SetProperty(PropertyType propertyType, int32_t val);
    void SetSkillPiece(int32_t skillClassId, int32_t unitGroupId, int32_t cnt);
    void SetMasterSkillPiece(int32_t skillRarity, int32_t cnt);
    void SetPieceGold(GoodType pieceGoldType, UnitType unitType, int32_t cnt);

    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    std::string ToString() const;
    NAMED_FIELDS(TotalPlayerExp, StaminaDate, ChangeProperties, SkillPieces, ChangePieceGoldUnit,
                 ChangePieceGoldCoach, MasterSkillPieces, GoodList)

    // What a unit-or-piece good gives a player who already has the unit or coach, or who has not.
    static RewardGoodFixed GetFinalUnitOrPiece(GoodType goodType, int32_t rewardValue, int32_t rewardValue2,
                                               int32_t count, bool isBorned);
    // Draws what an open good leaves open.
    static GoodType GetDrawnType(GoodType random, int32_t typeValue);  // of it; others stay what they are
    static RewardType GetFixedRewardType(GoodType goodType, int32_t typeValue, int32_t typeValue2);
    // Whether the one can turn out as the other, or is among the goods that the other can give.
    static bool IsPossibleFixedType(const RewardType& fromType, const RewardType& toType);
};

}  // namespace vyr

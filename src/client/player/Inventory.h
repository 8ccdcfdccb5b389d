// What the player holds by the number, and how much of any good that is. What can be made of it, and where
// more can be got, stands in InventoryRecipes.cpp and InventoryRoutes.cpp.
#pragma once
#include <vector>

#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

struct RewardGoodFixed;

class Inventory {
  public:
    using ClassKey = std::pair<int32_t, int32_t>;

    Dict<ClassKey, std::shared_ptr<EquipmentInstance>> EquipmentList{Present};  // by class and school
    Dict<int32_t, std::shared_ptr<StackItemInstance>> StackItemList{Present};
    Dict<ClassKey, int32_t> SkillPieceList{Present};       // by skill and unit group
    Dict<int32_t, int32_t> MasterSkillPieceList{Present};  // by rarity
    Dict<int32_t, std::shared_ptr<PieceRecycleInstance>> PieceRecycleList{Present};
    Dict<int32_t, std::shared_ptr<EmoticonInstance>> EmoticonList{Present};

    int32_t GetGoodCount(GoodType goodType, int32_t typeValue1, int32_t typeValue2) const;
    int32_t GetGoodCount(const RewardGoodFixed& good) const;
    static bool IsCounted(const RewardGoodFixed& good);  // packages are not, nor what is still random
    bool IsExistGood(GoodType goodType, int32_t typeValue1, int32_t typeValue2, int32_t count) const;
    bool IsExistGood(const RewardGoodFixed& good) const;  // as many as it says
    bool HasRoomFor(const RewardGoodFixed& good) const;   // for so many more

    int32_t GetStackItemCount(int32_t stackItemClassId) const;
    int32_t GetMasterSkillPiece(int32_t rarity) const;
    std::shared_ptr<EquipmentInstance> GetEquipment(int32_t classId, int32_t schoolClassId) const;
    // Whether all materials for making it are there.
    bool IsExistEquipmentRecipe(int32_t classId, int32_t schoolClassId) const;
    // Whether a stage that is open gives it.
    bool IsGetAbleItemFromStage(GoodType type, int32_t typeValue1, int32_t typeValue2) const;
    // Which of these draws only bring pieces, because the player has the unit or coach already. To be asked
    // before they are applied.
    std::vector<int32_t> GetGachaChangeRewardIndex(const std::vector<RewardGoodFixed>& goods) const;

    // Each in place of the record of the same class.
    void AddEquipmentList(std::shared_ptr<EquipmentInstance> equipment);
    void AddStackItemList(std::shared_ptr<StackItemInstance> stackItem);
    void AddPieceRecycle(std::shared_ptr<PieceRecycleInstance> pieceRecycle);
    void UpdateEmoticon(std::shared_ptr<EmoticonInstance> emoticon);
    void UpdateMaterSkillPiece(int32_t rarity, int32_t count) { MasterSkillPieceList.Set(rarity, count); }
};

}  // namespace vyr

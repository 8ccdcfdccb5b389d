// What a player holds beside units and coaches: equipment, charms, and items that are kept by the number.
#pragma once
#include <algorithm>

#include "data/tables/RewardInstance.h"

namespace vyr {

class StackItemInfo;

struct SquadInstance : SerializeData {
    uint8_t RewardProgress = 0;  // the reward step reached
    FIELDS(RewardProgress)
};

class EquipmentInstance : public RewardInstance {
  public:
    static constexpr int32_t MostOfOne = 9999;

    int32_t ClassId = 0;
    int32_t School = 0;
    int16_t Count = 0;
    int16_t Piece = 0;

    RewardInstanceType Type() const override { return RewardInstanceType::Equipment; }
    std::pair<int32_t, int32_t> ClassKey() const { return {ClassId, School}; }
    void SetNew(int32_t classId, uint8_t school, int16_t count, int16_t piece);
    void SetCount(int16_t count) { Count = std::clamp<int16_t>(count, 0, MostOfOne); }
    void SetPiece(int16_t piece) { Piece = std::clamp<int16_t>(piece, 0, MostOfOne); }

    FIELDS(ClassId, School, Count, Piece)
};

class CharmInstance : public RewardInstance {
  public:
    int32_t CharmClassId = 0;
    int32_t Count = 0;

    RewardInstanceType Type() const override { return RewardInstanceType::Charm; }
    FIELDS(CharmClassId, Count)
};

class StackItemInstance : public RewardInstance {
  public:
    const StackItemInfo* Info = nullptr;  // none when the tables don't know the item
    int32_t ClassId = 0;
    int32_t Count = 0;

    RewardInstanceType Type() const override { return RewardInstanceType::StackItem; }
    bool IsKnown() const override { return Info != nullptr; }
    void InitInfo();  // a class that the tables lack is a KeyError
    void Set(int32_t classId, int32_t count);
    void SetCount(int32_t count);  // at most what the item allows

    void Serialize(Bytes buffer, int32_t& index) const override {
        WriteFields(buffer, index, ClassId, Count);
    }
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    NAMED_FIELDS(ClassId, Count)
};

}  // namespace vyr

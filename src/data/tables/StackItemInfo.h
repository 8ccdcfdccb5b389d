// Things that are used up and kept by the number: potions and reset tickets.
#pragma once
#include "core/common/CommonBases.h"
#include "data/load/InfoManager.h"

namespace vyr {

class StackItemInfo : public CommonInfo {
  public:
    CLASS_ENUM(StackItemType, int32_t, None, HealthPotion, UnitExpPotion, LevelResetTicket, SkillResetTicket)

    StackItemType Type{};
    int32_t Power = 0;  // experience of a potion; the percentage that a ticket gives back
    int32_t MaxStack = 0;
    int32_t IconId = 0;

    static const std::vector<const StackItemInfo*>& ExpPotions();  // the strongest first
    static void InitStatic(const InfoDict<StackItemInfo>& stackItemInfos);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr

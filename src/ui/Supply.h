// Whether the player can pay. If not, he is told what is missing, and led to where it is sold:
//
//     if (!Supply::HasGood({GoodType::Property, int32_t(PropertyType::Gold), 0, price})) return;
//     Ask(this, order, &PopupCharacterRankUp::ResultUnitRankUp);
#pragma once
#include <cstdint>
#include <functional>

#include "data/enums/GameEnums.h"

namespace vyr {

struct RewardGoodFixed;

class Supply {
  public:
    // Gold and rubies have a place in the store; other goods only if `lead` says where.
    static bool HasGood(const RewardGoodFixed& price, std::function<void()> lead = {});
    static bool HasProperty(PropertyType type, int32_t count, std::function<void()> lead = {});
    static bool HasStamina(int32_t count);
};

}  // namespace vyr

// What the player holds that is no character, as the inventory lists it.
//
//   const InvenPage& page = InvenPage::Of(InvenShowType::SkillPiece);
//   InvenGoods goods{.Filters = filters, .Order = CharacterOrderType::Rarity, .IsDescending = true};
//   std::vector<RewardGoodFixed> entries = goods.List(page.Groups);
#pragma once
#include <string>
#include <vector>

#include "client/rules/UnitOrder.h"
#include "data/tables/RewardGood.h"

namespace vyr {

ENUM(InvenShowType, int32_t, None, Item, Equipment, SkillPiece, UnitPiece, CoachPiece)

// One kind of goods that the inventory shows at a time.
struct InvenPage {
    std::vector<GoodType> Groups;  // one after the other
    std::vector<CharacterFilterType> Filters;
    std::vector<CharacterOrderType> Orders;  // the first one at the beginning

    static const InvenPage& Of(InvenShowType type);
    static std::string NameOf(InvenShowType type);
};

struct InvenGoods {
    UnitOrder::Filters Filters;
    CharacterOrderType Order{};
    bool IsDescending = true;  // each group is sorted by itself

    std::vector<RewardGoodFixed> List(const std::vector<GoodType>& groups) const;

  private:
    using Goods = std::vector<RewardGoodFixed>;
    void Add(Goods& goods, GoodType group) const;
    void AddEquipment(Goods& goods) const;
    void AddSkillPieces(Goods& goods) const;
    void AddUnitPieces(Goods& goods) const;
    void AddCoachPieces(Goods& goods) const;
    bool Passes(CharacterFilterType type, int32_t value) const;
    template <class E>
    bool Passes(CharacterFilterType type, E value) const {
        return Passes(type, static_cast<int32_t>(value));
    }
};

}  // namespace vyr

/*
 * Turns lists of goods into what a screen shows: shortened and ordered lists, and the names of
 * pictures. A preview is built by calling AddToPreview for one reward after another and then
 * FinishPreview, which shortens the list before it sorts, so that the entries standing for whole
 * sets get their place too. Shortening reads the list once to learn which sets are complete and
 * again to take their members out. No state is kept between calls: the functions work on the lists
 * they are given and look ids up in the tables of InfoManager.
 */
#include "client/rules/RewardDisplay.h"

#include <algorithm>
#include <set>

#include "client/rules/UnitOrder.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RewardGroupInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

// ---- Long lists cut short ----

namespace {

bool IsGear(GoodType type) { return RewardDisplay::IsSchoolItem(type); }

// What a list holds of the kinds that become one entry when they are complete.
class FullSets {
  public:
    // Has to see the whole list before Covers or AppendTo is asked. The sets hold each kind once,
    // so a repeated good brings none of them nearer to completion. Piece gold leaves at the gear
    // test, since it is no gear.
    void Add(GoodType type, int32_t typeValue1, int32_t typeValue2) {
        if (type == GoodType::PieceGoldUnit) _unitTypes.insert(typeValue1);
        const EquipmentInfo* gear = IsGear(type) ? InfoManager::EquipmentInfos().Find(typeValue1) : nullptr;
        if (!gear) return;
        // The tier gets its entry even when typeValue2 is not -1, because Covers later calls At
        // for the tier of such gear as well. Only gear with -1 counts towards a whole tier.
        std::set<EquipType>& types = _gear.GetOrAdd(gear->Tier);
        if (typeValue2 == -1) types.insert(gear->EquipType);
    }
    // Tells whether a good is replaced by the entry for its set. typeValue2 plays no part, so once
    // a tier is whole, its gear goes whatever that value is. Gear without a table entry is not
    // covered and stays in the list.
    bool Covers(GoodType type, int32_t typeValue1) const {
        if (type == GoodType::PieceGoldUnit) return HasAllUnitTypes();
        const EquipmentInfo* gear = IsGear(type) ? InfoManager::EquipmentInfos().Find(typeValue1) : nullptr;
        return gear && IsWhole(_gear.At(gear->Tier));
    }
    // The entry for a tier carries the tier where other gear has its class id, and
    // GetRewardOrderValue has to cope with that.
    void AppendTo(std::vector<RewardGoodFixed>& list) const {
        for (const auto& [tier, types] : _gear) {
            if (IsWhole(types)) list.push_back({GoodType::EquipmentPiece, tier, -1, 0});
        }
        if (HasAllUnitTypes()) list.push_back({GoodType::PieceGoldUnit, RewardDisplay::PieceGoldAllId, 0, 0});
    }

  private:
    // Comparing sizes is enough because a set holds no duplicates.
    static bool IsWhole(const std::set<EquipType>& types) { return types.size() == std::size(AllEquipTypes); }
    bool HasAllUnitTypes() const { return _unitTypes.size() == EnumMembers<UnitType>().size(); }

    Dict<int32_t, std::set<EquipType>> _gear{Present};  // by tier
    std::set<int32_t> _unitTypes;
};

// Changes the caller's list: afterwards it holds the goods outside complete sets, and the result
// holds the same goods with the set entries at the end. If there were three unit types, piece gold
// for all three would become one entry, while gold for two would stay as two. Counts are 0 in the
// result.
template <class Good>
std::vector<RewardGoodFixed> CutShort(std::vector<Good>& rewards) {
    FullSets sets;
    for (const Good& good : rewards) sets.Add(good.Type, good.TypeValue, good.TypeValue2);
    // Needs a pass of its own, because a set may become complete only with the last good.
    std::erase_if(rewards, [&](const Good& good) { return sets.Covers(good.Type, good.TypeValue); });
    std::vector<RewardGoodFixed> list;
    for (const Good& good : rewards) list.push_back({good.Type, good.TypeValue, good.TypeValue2, 0});
    sets.AppendTo(list);
    return list;
}

// Count is not compared, so the same good in another amount is a match.
template <class Good>
bool Has(const std::vector<Good>& rewards, GoodType type, int32_t typeValue1, int32_t typeValue2) {
    return std::ranges::any_of(rewards, [&](const Good& good) {
        return good.Type == type && good.TypeValue == typeValue1 && good.TypeValue2 == typeValue2;
    });
}

}  // namespace

std::vector<RewardGoodFixed> RewardDisplay::GetShowRewardList(std::vector<RewardGood>& rewards) {
    return CutShort(rewards);
}
std::vector<RewardGoodFixed> RewardDisplay::GetShowRewardList(std::vector<RewardGoodFixed>& rewards) {
    return CutShort(rewards);
}
bool RewardDisplay::IsPlayerExp(const RewardGoodFixed& good) {
    return good.Type == GoodType::PlayerValue &&
           good.TypeValue == static_cast<int32_t>(PlayerValueType::AddExp);
}

bool RewardDisplay::IsExistReward(const std::vector<RewardGood>& rewards, GoodType type, int32_t typeValue1,
                                  int32_t typeValue2) {
    return Has(rewards, type, typeValue1, typeValue2);
}
bool RewardDisplay::IsExistReward(const std::vector<RewardGoodFixed>& rewards, GoodType type,
                                  int32_t typeValue1, int32_t typeValue2) {
    return Has(rewards, type, typeValue1, typeValue2);
}

// Takes the first match and does not add up later ones: with counts 5 and 7 for the same good the
// result is 5. TypeValue2 is not compared, and 0 means either no such good or a count of 0.
int32_t RewardDisplay::GetRewardValue(const std::vector<RewardGoodFixed>& rewards, GoodType type,
                                      int32_t typeValue) {
    for (const RewardGoodFixed& good : rewards) {
        if (good.Type == type && good.TypeValue == typeValue) return good.Count;
    }
    return 0;
}

// ---- Order ----

void RewardDisplay::AddToPreview(std::vector<RewardGoodFixed>& preview, const RewardGoodFixed& reward) {
    // The check runs against the growing preview, so a good that comes both alone and from a group
    // is listed once. Goods of type None are skipped.
    auto add = [&](const auto& good) {
        if (good.Type != GoodType::None && !IsExistReward(preview, good.Type, good.TypeValue, good.TypeValue2))
            preview.push_back({good.Type, good.TypeValue, good.TypeValue2, 0});
    };
    // A group is opened one level deep: a group among its goods would be added as a good itself. A
    // group id without a table entry adds nothing.
    if (reward.Type != GoodType::RewardGroup) return add(reward);
    const RewardGroupInfo* info = InfoManager::RewardGroupInfos().Find(reward.TypeValue);
    if (!info) return;
    for (const RewardGroupInfo::Group& group : info->Groups) {
        for (const RewardGood& good : group.Goods) add(good);
    }
}

// Works on its own copy, so the shortening does not touch the caller's list.
std::vector<RewardGoodFixed> RewardDisplay::FinishPreview(std::vector<RewardGoodFixed> preview) {
    std::vector<RewardGoodFixed> shown = GetShowRewardList(preview);
    // Stable, because goods may share a value, such as the 0 of types without a case, and these
    // then keep the order in which they were added.
    std::ranges::stable_sort(shown, {}, [](const RewardGoodFixed& good) {
        return GetRewardOrderValue(good.Type, good.TypeValue, good.TypeValue2);
    });
    return shown;
}

// Millions separate the kinds, and the small part orders goods within a kind, so it must stay far
// below a million or the kinds would mix. Types without a case get 0 and therefore come first.
int32_t RewardDisplay::GetRewardOrderValue(GoodType type, int32_t typeValue1, int32_t) {
    switch (type) {
        case GoodType::Property: return 2000000 + typeValue1;
        case GoodType::StackItem: {
            const StackItemInfo* item = InfoManager::StackItemInfos().Find(typeValue1);
            return 3000000 + (item ? item->Power : 0);
        }
        case GoodType::Equipment:
        case GoodType::EquipmentPiece: {
            // Subtracting puts higher tiers first: tier 5 gives 4000095 and tier 2 gives 4000098.
            // An id that finds no gear is itself taken as the tier, which gives the entries made
            // by FullSets::AppendTo their place.
            const EquipmentInfo* gear = InfoManager::EquipmentInfos().Find(typeValue1);
            return 4000100 - (gear ? gear->Tier : typeValue1);
        }
        case GoodType::SkillPiece: {
            const SkillInfo* skill = InfoManager::SkillInfos().Find(typeValue1);
            return 5000100 + (skill ? skill->Rarity : 0);
        }
        // Random pieces come before named skills, whose values are built on 5000100, and T4 comes
        // before T1.
        case GoodType::RandomSkillPiece_T1: return 5000004;
        case GoodType::RandomSkillPiece_T2: return 5000003;
        case GoodType::RandomSkillPiece_T3: return 5000002;
        case GoodType::RandomSkillPiece_T4: return 5000001;
        case GoodType::Unit:
        case GoodType::UnitPiece: {
            const UnitInfo* unit = InfoManager::UnitInfos().Find(typeValue1);
            return 6000000 + (unit ? UnitOrder::PointsOf(unit->Type) : 0);
        }
        // typeValue1 is a unit type here, not a class id, so no table is asked. Points are
        // subtracted where named units add them, which reverses the order: 3 points give 6000097
        // here but 6000003 for a named unit.
        case GoodType::RandomUnit:
        case GoodType::RandomUnitPiece:
        case GoodType::RandomUnitOrPiece: return 6000100 - UnitOrder::PointsOf(UnitType(typeValue1));
        case GoodType::Coach:
        case GoodType::CoachPiece: {
            const CoachInfo* coach = InfoManager::CoachInfos().Find(typeValue1);
            return 7000000 + (coach ? UnitOrder::PointsOf(coach->Type) : 0);
        }
        default: return 0;
    }
}

// ---- Pictures ----

static std::string PropertyImgName(PropertyType type) {
    switch (type) {
        case PropertyType::Gold: return "gold";
        case PropertyType::RubyFree:
        case PropertyType::RubyPaid:
        case PropertyType::RubyCommon: return "wing";
        case PropertyType::BettingGold: return "lightstick";
        case PropertyType::LiveCoin: return "live_point";
        case PropertyType::StaminaFree:
        case PropertyType::StaminaPaid: return "stamina";
        case PropertyType::MyRoomCoin: return "myroomcoin";
        case PropertyType::ClanCoin: return "clangold";
        case PropertyType::SkipTicket: return "skipticket";
        case PropertyType::SkipTicketDailyStage: return "skipticket2";
        case PropertyType::PvpCoin: return "pvppoint_icon";
        case PropertyType::GachaMileage: return "mileage_pink";
        case PropertyType::TournamentCoin: return "tournamentcoin";
        case PropertyType::RealPvpCoin: return "realpvpcoin";
        case PropertyType::FanCoin: return "teamfancoin2";
        case PropertyType::GachaTicket: return "gachaticket";
        case PropertyType::SoulSpike: return "soulspike";
        case PropertyType::SoulServe: return "soulserve";
        case PropertyType::SoulReceive: return "soulreceive";
        case PropertyType::SoulSetting: return "soulsetting";
        case PropertyType::SoulBounce: return "soulbounce";
        case PropertyType::SoulBrain: return "soulbrain";
        case PropertyType::SoulSpeed: return "soulspeed";
        case PropertyType::SoulBlock: return "soulblock";
        default: return "";
    }
}

static std::string PlayerValueImgName(PlayerValueType type) {
    switch (type) {
        case PlayerValueType::AddExp:
        case PlayerValueType::AddExpPer:
            return LanguageManager::Code() == LanguageManager::LanguageCode::Jpn ? "player_exp_jpn"
                                                                                 : "player_exp";
        case PlayerValueType::AddPassPoint: return "vyrpoint_icon_whiteline";
        case PlayerValueType::AddClanExp: return "clanexp";
        default: return "";
    }
}

// Goods without a case here give an empty string, as do properties and player values that the two
// functions above do not name.
std::string RewardDisplay::GetGoodImgName(GoodType type, int32_t typeValue1, int32_t) {
    switch (type) {
        case GoodType::Property:
        case GoodType::VyrTvProperty: return PropertyImgName(PropertyType(typeValue1));
        case GoodType::PlayerValue: return PlayerValueImgName(PlayerValueType(typeValue1));
        case GoodType::MasterSkillPiece: return FormatText("master_skillpiece_{0}", typeValue1);
        case GoodType::ActEventGold: return "actevent_gold";
        case GoodType::RandomEquipment: return "reward_img_EquipmentPiece";
        case GoodType::RandomUnit:
        case GoodType::RandomUnitPiece:
        case GoodType::RandomUnitOrPiece: return "RandomUnit";
        case GoodType::PieceGoldUnit:
        case GoodType::PieceGoldCoach:
            // PieceGoldAllId stands for all kinds and not for one unit type, so it is tested
            // before the cast and gives a name that ends in _All.
            return FormatText("piece_gold_{0}_{1}", type,
                              typeValue1 == PieceGoldAllId ? "All" : EnumName(UnitType(typeValue1)));
        case GoodType::ClanProperty: return typeValue1 == 1 ? "clangold_2" : "";
        default: return "";
    }
}

}  // namespace vyr

/*
 * Lists what the player holds, page by page. InvenPage tells which groups, filters and orders
 * belong to a page, and InvenGoods::List turns the groups into entries. For each group Add reads
 * the player's records and leaves out what is used up or filtered away; List then sorts the result
 * and appends it. Filters touch gear and the pieces of skills, units and coaches, while the other
 * groups ignore them. No list is kept between calls, so changed records show up once List is
 * called again.
 */
#include "lobby/inventory/InvenGoods.h"

#include <algorithm>
#include <functional>
#include <iterator>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/GameTexts.h"
#include "data/records/ItemInstances.h"
#include "data/records/PropertyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

// ---- its pages ----

const InvenPage& InvenPage::Of(InvenShowType type) {
    using Filter = CharacterFilterType;
    using Order = CharacterOrderType;
    // The pages are built at the first call and stay until the program ends, so the references
    // handed out remain valid. A type without a page gets this one, which has no groups and so
    // leads to an empty list.
    static const InvenPage none;
    static const InvenPage items{
        .Groups = {GoodType::Property, GoodType::ActEventGold, GoodType::StackItem, GoodType::PieceGoldUnit,
                   GoodType::PieceGoldCoach, GoodType::MasterSkillPiece},
        .Orders = {Order::Type, Order::Count}};
    // PieceCount stands here where the other pages have Count. KeyOf treats both alike, as the
    // Count of a gear entry holds its pieces.
    static const InvenPage equipment{
        .Groups = {GoodType::Equipment},
        .Filters = {Filter::School, Filter::EquipmentType, Filter::EquipmentTier},
        .Orders = {Order::Type, Order::PieceCount, Order::Rarity}};
    static const InvenPage skills{.Groups = {GoodType::SkillPiece},
                                  .Filters = {Filter::SkillType, Filter::SkillRarity},
                                  .Orders = {Order::Type, Order::Count, Order::Name, Order::Rarity}};
    static const InvenPage units{
        .Groups = {GoodType::UnitPiece},
        .Filters = {Filter::School, Filter::Position, Filter::Attribute, Filter::CharacterType},
        .Orders = {Order::Rarity, Order::Name, Order::Count}};
    static const InvenPage coaches{.Groups = {GoodType::CoachPiece},
                                   .Filters = {Filter::School, Filter::CharacterType},
                                   .Orders = {Order::Rarity, Order::Name, Order::Count}};
    switch (type) {
        case InvenShowType::Item: return items;
        case InvenShowType::Equipment: return equipment;
        case InvenShowType::SkillPiece: return skills;
        case InvenShowType::UnitPiece: return units;
        case InvenShowType::CoachPiece: return coaches;
        default: return none;
    }
}

std::string InvenPage::NameOf(InvenShowType type) {
    switch (type) {
        case InvenShowType::Item: return LanguageManager::GetText(LanguageKey::Item);
        case InvenShowType::Equipment: return LanguageManager::GetText(LanguageKey::Equipment);
        case InvenShowType::SkillPiece: return GameTexts::GetGoodTypeName(GoodType::SkillPiece);
        case InvenShowType::UnitPiece: return GameTexts::GetGoodTypeName(GoodType::UnitPiece);
        case InvenShowType::CoachPiece: return GameTexts::GetGoodTypeName(GoodType::CoachPiece);
        default: return "";
    }
}

// ---- order ----

namespace {

// The number means something different for each type of goods: a tier, a rarity, or a place in an
// order of types. That works because List compares goods within one group only. Types without such
// a number all give 0 and keep the order in which they were added.
int32_t RarityOf(const RewardGoodFixed& good) {
    switch (good.Type) {
        case GoodType::Equipment: return InfoManager::EquipmentInfos().At(good.TypeValue)->Tier;
        case GoodType::SkillPiece: return InfoManager::SkillInfos().At(good.TypeValue)->Rarity;
        case GoodType::UnitPiece:
            return UnitOrder::UnitOrderType(*InfoManager::UnitInfos().At(good.TypeValue));
        case GoodType::CoachPiece:
            return static_cast<int32_t>(InfoManager::CoachInfos().At(good.TypeValue)->Type);
        default: return 0;
    }
}

// Goods with the same key stay as the player's records stand.
using Key = std::pair<int32_t, std::string>;
// One type of key serves both numbers and names. Just one half differs between goods, so comparing
// the pairs comes down to that half: 12 pieces sort by the 12, while names share a 0 in front and
// are told apart by the text. Text compares byte by byte, not by the rules of a language.
Key KeyOf(const RewardGoodFixed& good, CharacterOrderType order) {
    switch (order) {
        case CharacterOrderType::Type: return {good.TypeValue, ""};
        case CharacterOrderType::Count:
        case CharacterOrderType::PieceCount: return {good.Count, ""};
        case CharacterOrderType::Name: return {0, GameTexts::GetGoodName(good)};
        case CharacterOrderType::Rarity: return {RarityOf(good), ""};
        default: return {};
    }
}

// Each number once, in rising order: some have two names.
template <NamedEnum E>
std::vector<E> Values() {
    auto members = EnumMembers<E>();
    std::vector<E> values(members.begin(), members.end());
    // Equal numbers must stand side by side for unique to find them: 3, 1, 3 becomes 1, 3, 3 and
    // then 1, 3. Otherwise the same goods would be listed twice.
    std::ranges::sort(values);
    values.erase(std::ranges::unique(values).begin(), values.end());
    return values;
}

// What the bars at the top show is no item.
bool IsInBar(PropertyType type) {
    using enum PropertyType;
    return type == Gold || type == RubyFree || type == RubyPaid || type == RubyCommon ||
           type == StaminaFree || type == StaminaPaid;
}

}  // namespace

std::vector<RewardGoodFixed> InvenGoods::List(const std::vector<GoodType>& groups) const {
    Goods all;
    for (GoodType group : groups) {
        // A list for each group keeps the sorting inside it: the goods of the first group stay
        // ahead of the second, however large the keys there are.
        Goods goods;
        Add(goods, group);
        auto key = [this](const RewardGoodFixed& good) { return KeyOf(good, Order); };
        // A stable sort with the comparison swapped keeps goods with equal keys in their order in
        // both directions. Turning a rising list around would reverse those too.
        if (IsDescending)
            std::ranges::stable_sort(goods, std::greater(), key);
        else
            std::ranges::stable_sort(goods, std::less(), key);
        std::ranges::move(goods, std::back_inserter(all));
    }
    return all;
}

// ---- the groups ----

void InvenGoods::Add(Goods& goods, GoodType group) const {
    const ClientPlayerInstance& player = *MyPlayer();
    // For groups whose goods are told apart by one value; the second stays 0. A count of 0 or less
    // makes no entry.
    auto add = [&](int32_t value, int32_t count) {
        if (count > 0) goods.push_back({group, value, 0, count});
    };
    switch (group) {
        case GoodType::Property:
            for (PropertyType type : Values<PropertyType>()) {
                if (!IsInBar(type)) add(int32_t(type), player.GetGoodCount(group, int32_t(type), 0));
            }
            return;
        case GoodType::ActEventGold:
            // Gold counts for the schedule that the player gets for this moment. What is left from
            // another event stays out, even if its record is still there.
            if (auto schedule = player.GetActEventSchedule(InfoManager::Now())) {
                const auto* record = player.ActEventList.Find(schedule->Id);
                if (record) add(static_cast<int32_t>(schedule->Id), (*record)->ActEventGold);
            }
            return;
        case GoodType::StackItem:
            for (const auto& [classId, item] : player.StackItemList) add(classId, item->Count);
            return;
        case GoodType::PieceGoldUnit:
        case GoodType::PieceGoldCoach:
            // The group tells GetPieceGold which of the two kinds of gold is meant. Without a
            // Property record the counts are 0, and nothing is listed.
            for (UnitType type : Values<UnitType>())
                add(int32_t(type), player.Property ? player.Property->GetPieceGold(group, type) : 0);
            return;
        case GoodType::MasterSkillPiece:
            for (const auto& [rarity, count] : player.MasterSkillPieceList) add(rarity, count);
            return;
        case GoodType::Equipment: return AddEquipment(goods);
        case GoodType::SkillPiece: return AddSkillPieces(goods);
        case GoodType::UnitPiece: return AddUnitPieces(goods);
        case GoodType::CoachPiece: return AddCoachPieces(goods);
        default: return;
    }
}

// A filter that is missing or has nothing chosen lets everything through. With 2 and 5 chosen, 5
// passes and 3 does not. Values within one filter are alternatives, while the callers demand that
// all their filters pass.
bool InvenGoods::Passes(CharacterFilterType type, int32_t value) const {
    const std::vector<int32_t>* chosen = Filters.Find(type);
    return !chosen || chosen->empty() || std::ranges::count(*chosen, value) > 0;
}

void InvenGoods::AddEquipment(Goods& goods) const {
    using enum CharacterFilterType;
    for (const auto& [key, item] : MyPlayer()->EquipmentList) {
        // Gear stays listed as long as a finished item or a loose piece is left. With a Count of 1
        // and no pieces it still gets an entry, whose Count is then 0.
        if (item->Count == 0 && item->Piece == 0) continue;
        const EquipmentInfo& info = *InfoManager::EquipmentInfos().At(item->ClassId);
        if (Passes(School, item->School) && Passes(EquipmentType, info.EquipType) &&
            Passes(EquipmentTier, info.Tier))
            goods.push_back({GoodType::Equipment, item->ClassId, item->School, item->Piece});
    }
}

void InvenGoods::AddSkillPieces(Goods& goods) const {
    using enum CharacterFilterType;
    for (const auto& [key, count] : MyPlayer()->SkillPieceList) {
        // The first half of the key is enough to find the skill. The second goes into the entry,
        // so that two records of one skill remain two entries.
        const SkillInfo& info = *InfoManager::SkillInfos().At(key.first);
        if (count != 0 && Passes(SkillType, info.Type) && Passes(SkillRarity, info.Rarity))
            goods.push_back({GoodType::SkillPiece, key.first, key.second, count});
    }
}

void InvenGoods::AddUnitPieces(Goods& goods) const {
    using enum CharacterFilterType;
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        // A unit without pieces is left out even though the player has it, and one without Info
        // offers nothing to filter by.
        if (unit->Piece == 0 || !unit->Info) continue;
        const UnitInfo& info = *unit->Info;
        if (Passes(School, info.School) && Passes(CharacterFilterType::Position, info.Position) &&
            Passes(Attribute, info.Attribute) && Passes(CharacterType, info.Type))
            goods.push_back({GoodType::UnitPiece, info.ClassId, 0, unit->Piece});
    }
}

void InvenGoods::AddCoachPieces(Goods& goods) const {
    using enum CharacterFilterType;
    for (const auto& [id, coach] : MyPlayer()->CoachList) {
        // A coach that the table does not know is skipped; info has to be tested before the
        // filters read from it.
        const CoachInfo* info = InfoManager::CoachInfos().Find(coach->ClassId());
        if (info && coach->Piece != 0 && Passes(School, info->School) && Passes(CharacterType, info->Type))
            goods.push_back({GoodType::CoachPiece, info->ClassId, 0, coach->Piece});
    }
}

}  // namespace vyr

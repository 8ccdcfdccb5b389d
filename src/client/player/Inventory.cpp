/*
 * Tells how much of a good the player holds, whichever record or counter keeps it. GetGoodCount is
 * the centre, and the checks for enough and for room build on it. It reads partly the lists of
 * this class and partly the rest of the player, which PlayerOf reaches from this part. What is not
 * there counts as 0. The methods at the end put a record into its list and then note the change
 * for PlayerPart::Purse.
 */
#include "client/player/Inventory.h"

#include "client/ClientPlayerInstance.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/CoachInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/MostHeld.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/StackItemInfo.h"

namespace vyr {

namespace {

template <class Key>
int32_t CountOf(const Dict<Key, int32_t>& counts, const Key& key) {
    const int32_t* count = counts.Find(key);
    return count ? *count : 0;
}

// Rubies are read as one amount whichever ruby type is asked for, and stamina likewise. So the
// answers for free and paid must not be added up: with 300 rubies both say 300.
int32_t GetPropertyCount(const ClientPlayerInstance& player, PropertyType type) {
    switch (type) {
        case PropertyType::RubyFree:
        case PropertyType::RubyPaid:
        case PropertyType::RubyCommon: return player.Ruby();
        case PropertyType::StaminaFree:
        case PropertyType::StaminaPaid: return player.Stamina();
        default: return player.Property ? player.Property->GetProperty(type) : 0;
    }
}

int32_t GetActEventGold(const ClientPlayerInstance& player, uint32_t scheduleId) {
    // Id 0 stands for the act event that runs now; any other id picks the gold of that schedule.
    if (scheduleId == 0) {
        auto schedule = player.GetActEventSchedule(InfoManager::Now());
        if (schedule) scheduleId = schedule->Id;
    }
    const auto* actEvent = player.ActEventList.Find(scheduleId);
    return actEvent ? (*actEvent)->ActEventGold : 0;
}

}  // namespace

// The kind decides what the two values mean: a property type, a class id, a rarity, or a pair that
// forms the key. A kind without a case gives 0, so 0 does not always mean that the player has
// none.
int32_t Inventory::GetGoodCount(GoodType goodType, int32_t typeValue1, int32_t typeValue2) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    switch (goodType) {
        case GoodType::Property:
        case GoodType::VyrTvProperty: return GetPropertyCount(player, static_cast<PropertyType>(typeValue1));
        case GoodType::PlayerValue:
            return typeValue1 == static_cast<int32_t>(PlayerValueType::AddPassPoint) && player.VyrPass
                       ? player.VyrPass->Point
                       : 0;
        case GoodType::UnitPiece: {
            auto unit = player.GetUnitByClassId(typeValue1);
            return unit ? unit->Piece : 0;
        }
        case GoodType::CoachPiece: {
            auto coach = player.GetCoachByClassId(typeValue1);
            return coach ? coach->Piece : 0;
        }
        case GoodType::Equipment:
        case GoodType::EquipmentPiece: {
            // Whole gear and its pieces share one record. With Count 2 and Piece 15 the same key
            // answers 2 for Equipment and 15 for EquipmentPiece.
            auto equipment = typeValue1 == 0 ? nullptr : GetEquipment(typeValue1, typeValue2);
            if (!equipment) return 0;
            return goodType == GoodType::Equipment ? equipment->Count : equipment->Piece;
        }
        case GoodType::StackItem: {
            const auto* item = StackItemList.Find(typeValue1);
            return item ? (*item)->Count : 0;
        }
        case GoodType::MasterSkillPiece: return GetMasterSkillPiece(typeValue1);
        case GoodType::SkillPiece: return CountOf(SkillPieceList, {typeValue1, typeValue2});
        case GoodType::ActEventGold: return GetActEventGold(player, static_cast<uint32_t>(typeValue1));
        case GoodType::PieceGoldUnit:
        case GoodType::PieceGoldCoach:
            return player.Property
                       ? player.Property->GetPieceGold(goodType, static_cast<UnitType>(typeValue1))
                       : 0;
        case GoodType::ClanProperty:
            return player.PlayerClan && typeValue1 == static_cast<int32_t>(ClanPropertyType::ClanGold)
                       ? player.PlayerClan->ClanGold
                       : 0;
        default: return 0;
    }
}

int32_t Inventory::GetGoodCount(const RewardGoodFixed& good) const {
    return GetGoodCount(good.Type, good.TypeValue, good.TypeValue2);
}

// Where a list joins all gear of a tier, or all skills of a rarity, that stands for the id.
bool Inventory::IsCounted(const RewardGoodFixed& good) {
    // This list is narrower than the cases in GetGoodCount: ActEventGold, ClanProperty and
    // PlayerValue get a number there, but false here.
    switch (good.Type) {
        case GoodType::Property:
        case GoodType::VyrTvProperty:
        case GoodType::UnitPiece:
        case GoodType::CoachPiece:
        case GoodType::StackItem:
        case GoodType::MasterSkillPiece:
        case GoodType::PieceGoldUnit:
        case GoodType::PieceGoldCoach: return true;
        case GoodType::SkillPiece: return InfoManager::SkillInfos().Contains(good.TypeValue);
        case GoodType::Equipment:
        case GoodType::EquipmentPiece:  // of one school
            // Gear is kept by class and school, so without a school there is no single record to
            // count.
            return good.TypeValue2 > 0 && InfoManager::EquipmentInfos().Contains(good.TypeValue);
        default: return false;
    }
}

bool Inventory::IsExistGood(GoodType goodType, int32_t typeValue1, int32_t typeValue2, int32_t count) const {
    // A count of 0 is met even by a kind that GetGoodCount has no case for; a count of 1 is not.
    return GetGoodCount(goodType, typeValue1, typeValue2) >= count;
}

bool Inventory::IsExistGood(const RewardGoodFixed& good) const { return GetGoodCount(good) >= good.Count; }

bool Inventory::HasRoomFor(const RewardGoodFixed& good) const {
    // Furniture has no case in GetGoodCount and would come out as 0, so its number is taken from
    // the room objects.
    bool isFurniture = good.Type == GoodType::MyRoomObject;
    // Inside the class the bare name would find the method and not the free function, hence the
    // vyr:: in front.
    return vyr::HasRoomFor(
        good, isFurniture ? PlayerOf(this).GetRoomObjectCount(good.TypeValue) : GetGoodCount(good));
}

int32_t Inventory::GetStackItemCount(int32_t stackItemClassId) const {
    // An id that the tables do not know is logged and gives 0; a known item that the player lacks
    // gives 0 without a log.
    if (!InfoManager::StackItemInfos().Find(stackItemClassId)) {
        Log::Error(FormatText("GetStackItemCount - Not Found stackItemClassId : {0}", stackItemClassId));
        return 0;
    }
    return GetGoodCount(GoodType::StackItem, stackItemClassId, 0);
}

int32_t Inventory::GetMasterSkillPiece(int32_t rarity) const { return CountOf(MasterSkillPieceList, rarity); }

std::shared_ptr<EquipmentInstance> Inventory::GetEquipment(int32_t classId, int32_t schoolClassId) const {
    const auto* equipment = EquipmentList.Find(ClassKey(classId, schoolClassId));
    return equipment ? *equipment : nullptr;
}

// Goes through the draws in order and returns the indexes, from 0, of those that bring nobody new:
// owned before, or drawn earlier in the same list. With coach 5 owned and unit 7 not, the draws
// unit 7, coach 5, unit 7 give 1 and 2.
std::vector<int32_t> Inventory::GetGachaChangeRewardIndex(const std::vector<RewardGoodFixed>& goods) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    auto isOwned = [&](const RewardGoodFixed& good) {
        if (good.Type == GoodType::Coach) {
            auto coach = player.GetCoachByClassId(good.TypeValue);
            return coach && coach->IsBorned();
        }
        auto unit = player.GetUnitByClassId(good.TypeValue);
        return unit && unit->IsBorned();
    };
    std::vector<int32_t> changed;
    // The kind is part of the key, so that a drawn unit 7 does not make coach 7 a repeat.
    HashSet<std::pair<GoodType, int32_t>> drawn;
    for (size_t i = 0; i < goods.size(); i++) {
        const RewardGoodFixed& good = goods[i];
        if (good.Type != GoodType::Coach && good.Type != GoodType::Unit) continue;
        bool isFirst = drawn.Add({good.Type, good.TypeValue});
        if (!isFirst || isOwned(good)) changed.push_back(static_cast<int32_t>(i));
    }
    return changed;
}

// ---- records ----

void Inventory::AddEquipmentList(std::shared_ptr<EquipmentInstance> equipment) {
    // The key is read from the record, which therefore must not be null; the same holds for the
    // three methods below. The note follows the change, so that whoever acts on it finds the new
    // record.
    EquipmentList.Set(equipment->ClassKey(), equipment);
    PlayerNews::Note(PlayerPart::Purse);
}

void Inventory::AddStackItemList(std::shared_ptr<StackItemInstance> stackItem) {
    StackItemList.Set(stackItem->ClassId, stackItem);
    PlayerNews::Note(PlayerPart::Purse);
}

void Inventory::AddPieceRecycle(std::shared_ptr<PieceRecycleInstance> pieceRecycle) {
    PieceRecycleList.Set(pieceRecycle->ClassId, pieceRecycle);
    PlayerNews::Note(PlayerPart::Purse);
}

void Inventory::UpdateEmoticon(std::shared_ptr<EmoticonInstance> emoticon) {
    EmoticonList.Set(emoticon->EmoticonClassId, emoticon);
    PlayerNews::Note(PlayerPart::Purse);
}

}  // namespace vyr

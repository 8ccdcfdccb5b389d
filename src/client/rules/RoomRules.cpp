/*
 * Answers questions about the personal room from the tables of InfoManager, the lists of MyPlayer
 * and the objects passed in, and writes to none of them. RoomBonus works out bonuses and rewards;
 * the code here finds the operator, level or factor for it and turns the outcome into a number, a
 * text or a mark. An object's reward stops as soon as one of four checks holds. Those checks take
 * coins, units, coaches and rooms as arguments where they need them, so they can be asked about
 * other values than the player's present ones, while the marks at the end read the player's own
 * lists.
 */
#include "client/rules/RoomRules.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/GameTexts.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/RoomBonus.h"
#include "data/records/UnitInstance.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

namespace {

using ObjectType = MyRoomObjectInfo::ObjectType;
using Tab = MyRoomObjectTabType;

// Read in both directions, by tab and by type. Each tab and each type stands here once, so the two
// lookups undo each other; a second row for the same type would not be found from the type, since
// the search stops at the first.
constexpr std::pair<Tab, ObjectType> tabs[] = {
    {Tab::BgAll, ObjectType::Background},
    {Tab::BuffFurniture, ObjectType::BuffFurniture},
    {Tab::Carpet, ObjectType::Carpet},
    {Tab::Floor, ObjectType::Floor},
    {Tab::FurnitureL, ObjectType::FurnitureL},
    {Tab::FurnitureM, ObjectType::FurnitureM},
    {Tab::FurnitureS, ObjectType::FurnitureS},
    {Tab::SpecialFurniture, ObjectType::SpecialFurniture},
    {Tab::Wall, ObjectType::Wall},
    {Tab::WallObjectS, ObjectType::WallObjectS},
    {Tab::WallObjectM, ObjectType::WallObjectM},
    {Tab::WallObjectL, ObjectType::WallObjectL},
};

// Null both for an object whose class is not in the table and for one that makes no rewards, so
// the callers treat the two alike. The table keeps ownership.
const MyRoomObjectInfo::CoolTimeRewardData* RewardOf(const MyRoomObjectInstance& object) {
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object.ClassId);
    return info ? info->CoolTimeReward.get() : nullptr;
}

// Id 0 means that nobody works there, and the lists are not searched for it. The type goes along
// with the id because units and coaches are kept in separate lists.
template <class Units, class Coaches>
const IUnit* FindOperator(const Units& units, const Coaches& coaches, RewardInstanceType type, uint64_t id) {
    return id != 0 ? MyRoomInstance::FindIn(units, coaches)(type, id) : nullptr;
}
const IUnit* FindMine(RewardInstanceType type, uint64_t id) {
    return FindOperator(MyPlayer()->UnitList, MyPlayer()->CoachList, type, id);
}

// Null for a room that the player does not have as well as for one in another state than Open. The
// pointer is borrowed from MyRoomList and does not keep the room alive.
const MyRoomInstance* FindOpenRoom(uint8_t roomId) {
    const auto* room = MyPlayer()->MyRoomList.Find(roomId);
    return room && (*room)->State == MyRoomInstance::OpenState::Open ? room->get() : nullptr;
}

}  // namespace

// ---- kinds of objects ----

ObjectType RoomRules::MyRoomObjectTypeOf(MyRoomObjectTabType tab) {
    auto pair = std::ranges::find(tabs, tab, &std::pair<Tab, ObjectType>::first);
    return pair != std::end(tabs) ? pair->second : ObjectType::None;
}

MyRoomObjectTabType RoomRules::MyRoomObjectTabTypeOf(ObjectType type) {
    auto pair = std::ranges::find(tabs, type, &std::pair<Tab, ObjectType>::second);
    return pair != std::end(tabs) ? pair->first : Tab::None;
}

// The answer depends on the table of objects, not on what the player owns.
bool RoomRules::MyRoom::IsUsable(ObjectType type) {
    return std::ranges::any_of(InfoManager::MyRoomObjectInfos(),
                               [=](const auto& entry) { return entry.second->Type == type; });
}

std::string RoomRules::GetMyRoomObjectSize(const MyRoomObjectInfo& info) {
    // Tested before the kind of object, so a wall object of width 0 gives "-" too.
    if (info.Width == 0) return "-";  // it covers a whole floor or wall
    if (IsWallObject(info.Type))      // its width is how far it stands out
        return LanguageManager::GetText(LanguageKey::MyRoomObjectSizeWall, info.Length, info.HeightLength);
    return LanguageManager::GetText(LanguageKey::MyRoomObjectSizeFloor, info.Width, info.Length);
}

// Builds the number first and then puts it in place of a mark in the buff's text. An object
// without a battle buff, or a buff without effects, gives an empty text; of several effects the
// first alone is shown.
std::string RoomRules::GetTextBuffValueMyRoomObject(const MyRoomObjectInfo& info, bool isNextLevel) {
    const BuffInfo* buff =
        info.BattleBuff ? InfoManager::BuffInfos().Find(info.BattleBuff->BuffClassId) : nullptr;
    if (!buff || buff->EffectDatas.empty()) return "";
    int32_t level = MyPlayer()->GetMyRoomObjectLevel(info.ClassId);
    // Takes the level of the object, which GetBattleBuffLevel turns into that of the buff.
    auto power = [&](int32_t objectLevel) {
        return buff->EffectDatas[0].Power.GetValue(info.BattleBuff->GetBattleBuffLevel(objectLevel));
    };
    std::string text = FormatText("{0:0.000}", power(level));
    // At the highest level there is no next one to ask for, so the growth is 0. The threshold fits
    // the three decimals shown: a power of 0.125 that grows to 0.150 adds (+0.025), while a growth
    // of 0.0004 adds nothing instead of (+0.000).
    float more = isNextLevel && level < info.MaxLevel ? power(level + 1) - power(level) : 0;
    if (more >= 0.001f) text += FormatText("[34BD33](+{0:0.000})[-]", more);

    std::string detail = LanguageManager::GetTypeText(LanguageType::BuffDetailText, buff->ClassId);
    // The longer mark has to be tried first: "Lv1" also occurs inside "$Lv1$", and replacing that
    // part alone would leave the dollar signs. One place is replaced, and a text with neither mark
    // is returned without the number.
    for (std::string_view place : {"$Lv1$", "Lv1"}) {
        size_t at = detail.find(place);
        if (at != std::string::npos) return detail.replace(at, place.size(), text);
    }
    return detail;
}

// Adds up the stacks, so three copies of one object count as 3.
int32_t RoomRules::GetMyRoomInventoryObjectCount() {
    int32_t sum = 0;
    for (const auto& [classId, item] : MyPlayer()->MyRoomInventoryList) sum += item->StackCount;
    return sum;
}

// A room counts as rented when it opens without a waiting time and has a number of open hours. An
// unknown room id gives false.
bool RoomRules::IsMyRoomTypeRent(uint8_t roomId) {
    const MyRoomInfo::RoomData* room = InfoManager::MyRoomInfo().RoomDatas.Find(roomId);
    return room && room->ReadyForOpenHours == 0 && room->OpenHours > 0;
}

// ---- what those who work there add ----

bool RoomRules::IsMyRoomObjectBonusUnit(const MyRoomObjectInfo& info, RewardInstanceType type, uint64_t id) {
    const IUnit* target = FindMine(type, id);
    return target && RoomBonus::IsGoodAt(info, *target);
}

// Coaches and units have factor tables of their own, both searched by unit type. Without a factor
// for that type the bonus is 0.
int32_t RoomRules::GetMyRoomOperatorBonus(const IUnit& target) {
    const MyRoomInfo& rooms = InfoManager::MyRoomInfo();
    const auto& factors =
        target.Type() == RewardInstanceType::Coach ? rooms.CoachRoomCoinFactors : rooms.UnitRoomCoinFactors;
    const MyRoomInfo::UnitRoomCoinFactor* factor = factors.Find(target.UnitType());
    return factor ? Truncate(RoomBonus::OfGrowth(*factor, target)) : 0;
}

// At least 1 health is needed even if the table asks for 0 an hour, so the answer is no for
// someone with no health left.
bool RoomRules::CanEarnCoins(const IUnit& target) {
    return target.MyRoomHealth() >= std::max(1, InfoManager::MyRoomInfo().UseHealthForOneHour);
}

int32_t RoomRules::GetMyRoomObjectOperatorBonus(const IUnit& target, const MyRoomObjectInfo* info) {
    return Truncate(RoomBonus::OfOperator(target, info));
}

// An object that is missing from the inventory counts as level 1. With nobody at work, RoomBonus
// is given a null operator.
int32_t RoomRules::GetCoolTimeRewardCount(const MyRoomObjectInstance& object, int32_t index) {
    const auto* item = MyPlayer()->MyRoomInventoryList.Find(object.ClassId);
    return RoomBonus::CountReward(object, index, FindMine(object.OperatorType, object.OperatorId),
                                  item ? (*item)->Level : 1);
}

std::string RoomRules::GetMyRoomObjectCoolTimeRewardText(const MyRoomObjectInfo::CoolTimeRewardData& reward,
                                                         int32_t objectLevel, float operatorAddPer) {
    std::string goods;
    for (const RewardGoodFixed& good : reward.Rewards) {
        // OfLevel is a percentage on top of the base count: 15 with a count of 3 gives 1.15 * 3,
        // shown as 3.45, and 25 with a count of 4 gives a plain 5.
        double count = (RoomBonus::OfLevel(reward, objectLevel) * 0.01f + 1) * static_cast<float>(good.Count);
        if (!goods.empty()) goods += ", ";
        goods += FormatText("{0} x{1:0.##}", GameTexts::GetGoodName(good), RoundHalfEven(count * 100) / 100);
    }
    // The operator's share is not worked into the counts above; it goes to the text as a number of
    // its own, and 0 chooses the text without it.
    if (operatorAddPer != 0)
        return LanguageManager::GetText(LanguageKey::MyRoomObjectCoolTimeRewardTextAddPer,
                                        reward.CoolTimeMinutes, goods, reward.MaxSaveCount, operatorAddPer);
    return LanguageManager::GetText(LanguageKey::MyRoomObjectCoolTimeRewardText, reward.CoolTimeMinutes,
                                    goods, reward.MaxSaveCount);
}

// ---- why an object makes no more rewards ----

bool RoomRules::IsCoolTimeRewardLackMyRoomCoin(const MyRoomObjectInstance& object, int32_t myRoomCoin) {
    // An object that makes no rewards lacks nothing, so the answer is false; the checks of health
    // and of the saved count do the same.
    const auto* reward = RewardOf(object);
    return reward && myRoomCoin < reward->UseMyRoomCoinForOneReward;
}

// Nobody at work counts as 0 health. That holds up a reward that costs health, while one that
// costs none needs no operator.
bool RoomRules::IsCoolTimeRewardLackHealth(const MyRoomObjectInstance& object, const Units& units,
                                           const Coaches& coaches) {
    const auto* reward = RewardOf(object);
    const IUnit* target = FindOperator(units, coaches, object.OperatorType, object.OperatorId);
    return reward && (target ? target->MyRoomHealth() : 0) < reward->UseHealthForOneReward;
}

// A room that is not in the list counts as expired, and at the exact expiry date a room does not
// yet. The reward is not looked at, so this can also stop an object that makes none.
bool RoomRules::IsCoolTimeRewardRoomExpired(const MyRoomObjectInstance& object, const Rooms& rooms) {
    const auto* room = rooms.Find(object.RoomId);
    return !room || InfoManager::Now() > (*room)->GetExpireDate();
}

// The limit itself is already full: with a MaxSaveCount of 3, 3 saved rewards stop the object.
bool RoomRules::IsCoolTimeRewardMaxSaveCount(const MyRoomObjectInstance& object) {
    const auto* reward = RewardOf(object);
    return reward && object.SaveCount >= reward->MaxSaveCount;
}

// Asks with the player's present coins, units, coaches and rooms. Without a Property the player
// counts as having 0 coins.
bool RoomRules::IsCoolTimeRewardStop(const MyRoomObjectInstance& object) {
    const ClientPlayerInstance& player = *MyPlayer();
    int32_t coins = player.Property ? player.Property->GetProperty(PropertyType::MyRoomCoin) : 0;
    return IsCoolTimeRewardStop(object, coins, player.UnitList, player.CoachList, player.MyRoomList);
}

bool RoomRules::IsCoolTimeRewardStop(const MyRoomObjectInstance& object, int32_t myRoomCoin,
                                     const Units& units, const Coaches& coaches, const Rooms& rooms) {
    return IsCoolTimeRewardLackMyRoomCoin(object, myRoomCoin) ||
           IsCoolTimeRewardLackHealth(object, units, coaches) || IsCoolTimeRewardRoomExpired(object, rooms) ||
           IsCoolTimeRewardMaxSaveCount(object);
}

// ---- marks ----

bool RoomRules::NeedShowAlarmMyRoom(const MyRoomInstance& room) {
    // Whether the room is open is read from the player's list by its id, not from the room passed
    // in.
    if (!FindOpenRoom(room.RoomId)) return false;
    // Ids and types are parallel lists and must be equally long. An empty place has id 0, for
    // which FindMine gives null, so it raises the mark just as a tired operator does.
    for (int32_t i = 0; i < room.SetOperatorIds.Count(); i++) {
        const IUnit* target = FindMine(room.SetOperatorTypes[i], room.SetOperatorIds[i]);
        if (!target || target->MyRoomHealth() < InfoManager::MyRoomInfo().UseHealthForOneHour) return true;
    }
    return false;
}

bool RoomRules::NeedShowAlarmMyRoomObject(const MyRoomObjectInstance& object) {
    const auto* reward = RewardOf(object);
    if (!reward || !FindOpenRoom(object.RoomId)) return false;
    // An empty place raises the mark even if the reward costs no health.
    if (object.OperatorId == 0) return true;
    // An id that is not found raises no mark here, while NeedShowAlarmMyRoom raises one for it.
    const IUnit* target = FindMine(object.OperatorType, object.OperatorId);
    return target && target->MyRoomHealth() < reward->UseHealthForOneReward;
}

}  // namespace vyr

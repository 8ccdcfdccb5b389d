/*
 * Holds the rules of a player's account: level, stamina, room conditions, and the bonuses from
 * clan buffs, titles and school collections. The level is derived from the total experience and
 * then decides the maximum stamina. Buff powers and title stats are sums built from other records,
 * so they hold only until those records change and must then be refreshed. Stamina is brought up
 * to date on request, while plain reads return what is stored.
 */
#include "data/records/PlayerInstance.h"

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/CoachInstance.h"
#include "data/records/MostHeld.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/QuestInstance.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrBattleSchoolStat.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/PlayerTitleInfo.h"
#include "data/tables/PlayerTitleStatInfo.h"

namespace vyr {

namespace {

// Whether so many owned units of a type (0: any) are good enough.
template <class IsGood>
bool HasUnits(const PlayerInstance::Units& units, int32_t unitType, int32_t needCount, IsGood isGood) {
    int32_t count = 0;
    for (const auto& unit : units) {
        bool isOfType = unitType == 0 || static_cast<int32_t>(unit->UnitType()) == unitType;
        // The count rises only for a unit that passes all tests before it, and the search stops at
        // the one that completes it. A needCount of 0 therefore still asks for one good unit.
        if (unit->IsBorned() && isOfType && isGood(*unit) && ++count >= needCount) return true;
    }
    return false;
}

}  // namespace

const ExpTableInfo& PlayerInstance::ExpTable() {
    return *InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId);
}

std::string PlayerSimpleInstance::ToString() const {
    return "Id:" + std::to_string(Id) + ", Name:" + Name.OrEmpty() +
           ", TotalExp:" + std::to_string(TotalExp) +
           ", LeaderUnitClassId:" + std::to_string(LeaderUnitClassId);
}

void PlayerInstance::Set(uint32_t id, Text name, Text idKey) {
    Id = id;
    Name = std::move(name);
    IdKey = std::move(idKey);
    // Goes through the setter so that _level is set along with the experience.
    SetTotalExp(0);
    RewardLevel = Tutorial = 0;
    LeaderUnitClassId = 101;
    DenyInvite = false;
}

void PlayerInstance::SetTotalExp(int32_t totalExp) {
    TotalExp = totalExp;
    // _level is a stored copy of this result. Writing TotalExp directly would leave it, and the
    // maximum stamina that depends on it, at the old level.
    _level = ExpTable().StopAtLevel(ConstantInfo::Player.PlayerMaxLevel, TotalExp);
}

int32_t PlayerInstance::GetLevelFromTotalExp(int32_t totalExp) {
    return ExpTable().StopAtLevel(ConstantInfo::Player.PlayerMaxLevel, totalExp);
}

int32_t PlayerInstance::GetMaxDeckType(int32_t playerLevel) {
    return ConstantInfo::Deck.BaseMaxDeckType +
           InfoManager::PlayerExpRewardInfo().GetAddDeckCount(playerLevel);
}

int32_t PlayerInstance::GetNameChangePriceRuby() const {
    // With a free count of 1, the first change (count 0) costs nothing and the second (count 1)
    // has the full price.
    return NameChangeCount < ConstantInfo::Player.NameChangeFreeCount
               ? 0
               : ConstantInfo::Player.NameChangePriceRuby;
}

int32_t PlayerInstance::GetMaxStamina() const {
    return InfoManager::PlayerExpRewardInfo().GetMaxStamina(_level);
}
void PlayerInstance::UpdateStamina(DateTime now) {
    if (Property) Property->UpdateStamina(now, GetMaxStamina());
}

int32_t PlayerInstance::Stamina() const {
    if (!Property) return 0;
    return Property->GetProperty(PropertyType::StaminaFree) +
           Property->GetProperty(PropertyType::StaminaPaid);
}

int32_t PlayerInstance::GetStamina(DateTime now) {
    // Must come before the read, as Stamina() only adds up the stored free and paid amounts.
    UpdateStamina(now);
    return Stamina();
}

bool PlayerInstance::CanTakeMoreStamina(DateTime, int32_t addStamina) const {
    // Measured against the stored stamina, free and paid together. Call UpdateStamina first if the
    // amount has to be that of the present moment.
    return HasRoomFor({GoodType::Property, int32_t(PropertyType::StaminaFree), 0, addStamina}, Stamina());
}

int32_t PlayerInstance::GetLeftPvpTryCountForToday() const {
    int32_t tries = DailyProperty ? DailyProperty->PvpTryCount : 0;
    // The limit can be overridden for a time, perhaps to less than was already used: 5 tries
    // against a limit of 3 give 0, not -2.
    return std::max(0, ConstantInfo::GetOverrideConstValue(OverrideConstType::MaxPvpTryCount) - tries);
}

int32_t PlayerInstance::GetBonusFreeStaminaForLevelUp(int32_t beforePlayerLevel, int32_t afterPlayerLevel) {
    int32_t sum = 0;
    // Starts above the old level, which was already rewarded. Going from 3 to 5 adds the maximum
    // stamina of levels 4 and 5; without a rise the sum is 0.
    for (int32_t level = beforePlayerLevel + 1; level <= afterPlayerLevel; level++) {
        sum += InfoManager::PlayerExpRewardInfo().GetMaxStamina(level);
    }
    return sum;
}

bool PlayerInstance::IsGoodCondition(const MyRoomInfo::RoomOpenCondition& condition, int32_t playerTotalExp,
                                     const Units& myUnits, const IsClearedStageFunc& isClearedStageFunc,
                                     const RoomObjects& installedObjects,
                                     const MyRoomProperty& roomProperty) {
    using OpenCondition = MyRoomInfo::OpenCondition;
    // What the values mean depends on the type. For units, the first is the unit type, the second
    // the level or rank to reach and TypeValue3 how many units are needed. For objects, the first
    // is the class and the second the count. Otherwise only the first is used, as a threshold or a
    // stage.
    int32_t value1 = condition.TypeValue1;
    int32_t value2 = condition.TypeValue2;
    switch (condition.Type) {
        case OpenCondition::None: return false;
        case OpenCondition::OverScore: return roomProperty.BestBeautyPoint >= value1;
        case OpenCondition::ClearStage: return isClearedStageFunc(value1, 0, 0);
        case OpenCondition::OverLevel: return GetLevelFromTotalExp(playerTotalExp) >= value1;
        case OpenCondition::OverUnitLevel: {
            // The level is turned into experience once, so that each unit needs only a comparison
            // of its TotalExp.
            int32_t needExp =
                InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId)->LevelToTotalExp(value2);
            return HasUnits(myUnits, value1, condition.TypeValue3,
                            [=](const UnitInstance& unit) { return unit.TotalExp >= needExp; });
        }
        case OpenCondition::OverUnitRank:
            return HasUnits(myUnits, value1, condition.TypeValue3,
                            [=](const UnitInstance& unit) { return unit.Rank() >= value2; });
        case OpenCondition::OverObjectCount:
            return std::count_if(installedObjects.begin(), installedObjects.end(),
                                 [=](const auto& object) { return object->ClassId == value1; }) >= value2;
    }
    // Reached by a type that has no case above. A new condition needs its own case, or checking it
    // throws.
    throw ArgumentError("there is no condition " + EnumName(condition.Type));
}

DateTime PlayerInstance::RefreshPlayerBuffs(const ClanBuffs& clanBuffs, const ClanBuffs& memberBuffs,
                                            const ClanBuffSlots& clanBuffSlots,
                                            const ClanBuffSlots& memberBuffSlots, DateTime now) {
    // The powers are summed with +=, so without this a second refresh would count each buff twice.
    _playerBuffPowers.Clear();
    // Returned unchanged when no buff runs. Otherwise the result is the first expiry, the moment
    // from which the powers are out of date: of 14:00 and 12:00 it is 12:00.
    DateTime earliest(2100, 1, 1);
    auto addRunning = [&](const ClanBuffSlots& slots, const ClanBuffs& buffs) {
        for (const auto& slot : slots) {
            int32_t classId = slot->GetActivateBuffClassId(now);
            const std::shared_ptr<ClanBuffInstance>* buff = classId < 1 ? nullptr : buffs.Find(classId);
            // A slot with no active buff, or with one that is not in the list, adds no power and
            // does not bring the returned date forward.
            if (!buff) continue;
            AddPlayerBuff(**buff);
            earliest = std::min(earliest, slot->ExpireDate);
        }
    };
    addRunning(clanBuffSlots, clanBuffs);
    addRunning(memberBuffSlots, memberBuffs);
    return earliest;
}

void PlayerInstance::AddPlayerBuff(const ClanBuffInstance& buff) {
    const ClanBuffInfo* info = InfoManager::ClanBuffInfos().Find(buff.ClanBuffClassId);
    if (!info) return;  // of an older version
    // Buffs of the same type and type value share one entry and add up, whether they come from the
    // clan or from the member.
    _playerBuffPowers.GetOrAdd({info->PlayerBuffType, info->BuffTypeValue}) +=
        info->BuffPower.GetValue(buff.Level);
}

int32_t PlayerInstance::GetPlayerBuffPower(PlayerBuffType type, int32_t typeValue) const {
    const float* power = _playerBuffPowers.Find(PlayerBuffKey{type, typeValue});
    // Rounded only after summing: two buffs of 0.4 make 0.8 and give 1, where rounding each would
    // give 0.
    return power ? RoundToInt(*power) : 0;
}

void PlayerInstance::RefreshTitleStats(const std::vector<std::shared_ptr<QuestInstance>>& titleQuests) {
    // Cleared before the switch is checked, so that no old stats remain when titles are off.
    TitleStatAdds = {};
    if (!PlayerTitleInfo::UsePlayerTitle) return;
    for (const auto& quest : titleQuests) {
        // A title counts only once its quest has reached EndReward.
        if (quest->State != QuestState::EndReward) continue;
        const PlayerTitleStatInfo* title = InfoManager::PlayerTitleStatInfos().At(quest->ClassId);
        AddTitleStat(title->StatType, title->StatAdd);
    }
}

void PlayerInstance::AddTitleStat(StatType statType, float addVal) {
    // The switch is checked here too, since this can be called without RefreshTitleStats.
    if (statType != StatType::None && PlayerTitleInfo::UsePlayerTitle) TitleStatAdds.Add(statType, addVal);
}

void PlayerInstance::SetBattleSchoolStat(VyrBattleSchoolStat& schoolStat, const Units& units,
                                         const Coaches& coaches) const {
    using CollectType = SchoolCollectionInfo::CollectType;
    auto add = [&](CollectType type) {
        schoolStat.AddTempSchoolCollection(
            SchoolCollectionInstance().SetNew(schoolStat.SchoolClassId, type, units, coaches));
    };
    // Each collection is added as a temporary one first, and all are applied together at the end.
    // The entry for all schools gets only the SchoolRank collection.
    add(CollectType::SchoolRank);
    if (schoolStat.SchoolClassId != SchoolCollectionInfo::AllSchoolClassId) {
        add(CollectType::WsRank);
        add(CollectType::MbRank);
    }
    schoolStat.ApplySchoolCollection();
}

void PlayerInstance::Serialize(Bytes buffer, int32_t& index) const {
    // The base part comes first and the fields follow in a fixed order. Deserialize must read them
    // in the same order, so a new field belongs at the same place in both lists.
    PlayerSimpleInstance::Serialize(buffer, index);
    WriteFields(buffer, index, IdKey, RewardLevel, Tutorial, Property, PlayerTitle, Squad, DailyProperty,
                ResetDate, NameChangeCount, DenyInvite);
}

void PlayerInstance::Deserialize(ConstBytes buffer, int32_t& index) {
    PlayerSimpleInstance::Deserialize(buffer, index);
    ReadFields(buffer, index, IdKey, RewardLevel, Tutorial, Property, PlayerTitle, Squad, DailyProperty,
               ResetDate, NameChangeCount, DenyInvite);
    // Derives _level anew from the experience. The buff powers and title stats are not in the list
    // above either and need their own refresh after loading.
    SetTotalExp(TotalExp);
}

}  // namespace vyr

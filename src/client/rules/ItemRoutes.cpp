/*
 * Finds where a good can be got by walking the tables of reward groups, stages, events, dungeons
 * and gachas, and gives back route records. For stages, GetRewardGroupList first collects the
 * groups that can yield the good, then IsStageExistReward tests a stage against that list and
 * against its own drops. IsOpenItemGetData tells whether the player can use a route now; it also
 * serves while lists are built, to trim them or to stop early. ItemGetDataSort gives the number to
 * order routes by. The route lists and open checks count on MyPlayer() being there.
 */
#include "client/rules/ItemRoutes.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StageOrder.h"
#include "client/rules/StoreRules.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/RandomSkillInfo.h"
#include "data/tables/RewardGroupInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/StageDropInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/StoreTabs.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

// In a row's TypeValue2: whichever second value is asked for fits.
constexpr int32_t AnyValue = -1;
constexpr int32_t BelowRandomSkillPieces = static_cast<int32_t>(GoodType::RandomSkillPiece_T1) - 1;

// The T1 piece gives 1 and the enum value after it 2. This matches Rarity only while the random
// piece types stand in a row, from the lowest rarity up.
int32_t RarityOf(GoodType randomSkillPiece) {
    return static_cast<int32_t>(randomSkillPiece) - BelowRandomSkillPieces;
}
bool HasRarity(int32_t skillClassId, int32_t rarity) {
    const SkillInfo* skill = InfoManager::SkillInfos().Find(skillClassId);
    return skill && skill->Rarity == rarity;
}

// The pieces of a skill go to one group of units. A random piece may be for a group, for a school, or for
// all.
bool GivesSkillPiece(const RewardGood& row, int32_t skillClassId, int32_t unitGroupId) {
    if (!HasRarity(skillClassId, RarityOf(row.Type))) return false;
    // A group named in the row decides alone, and the school in TypeValue isn't looked at any
    // more.
    if (row.TypeValue2 >= 1) return row.TypeValue2 == unitGroupId;
    if (row.TypeValue <= 0) return true;
    // The group id serves as a unit's class id here, to learn the school.
    const UnitInfo* unit = InfoManager::UnitInfos().Find(unitGroupId);
    return unit && row.TypeValue == unit->School;
}

// Whether a reward can turn out as the good that is looked for.
bool Gives(const RewardGood& row, GoodType type, int32_t value1, int32_t value2) {
    // Random rows come first because their type differs from the wanted one and the plain
    // comparison at the end would turn them down.
    if (type == GoodType::SkillPiece && IsRandomSkillPiece(row.Type))
        return GivesSkillPiece(row, value1, value2);
    if (type == GoodType::UnitPiece && row.Type == GoodType::RandomUnitPiece) {
        const UnitInfo* unit = InfoManager::UnitInfos().Find(value1);
        // The row names a type of unit, not a unit, so each unit of that type fits.
        return unit && row.TypeValue == static_cast<int32_t>(unit->Type);
    }
    // For equipment and skill pieces a row of 12 and -1 fits a wanted 12 and 3, while a row of 12
    // and 4 doesn't. For other goods the second values must be equal.
    bool isForAnySecond =
        (type == GoodType::EquipmentPiece || type == GoodType::SkillPiece) && row.TypeValue2 == AnyValue;
    return row.Type == type && row.TypeValue == value1 && (isForAnySecond || row.TypeValue2 == value2);
}

// All that are closed stay; of the open ones the last three.
template <class T>
void KeepLastOpen(std::vector<T>& routes) {
    constexpr int32_t most = 3;
    int32_t open = 0;
    // Walks from the back, so the latest open routes are counted first. With A, B, C, D open and E
    // closed, E isn't counted, D, C and B make three, and A is erased. Erasing at i moves only
    // routes that were already looked at.
    for (size_t i = routes.size(); i-- > 0;) {
        if (ItemRoutes::IsOpenItemGetData(routes[i]) && ++open > most)
            routes.erase(routes.begin() + static_cast<std::ptrdiff_t>(i));
    }
}

// ---- gachas ----

bool IsUnitGacha(GachaType type) {
    return type == GachaType::UnitPremium || type == GachaType::UnitPickUp || type == GachaType::UnitIconic;
}

bool GivesGacha(const GachaInfo& gacha, GoodType type, int32_t value1, int32_t value2) {
    // Has a meaning only for PieceGoldUnit, where value1 holds a unit type.
    UnitType unitType = static_cast<UnitType>(value1);
    switch (type) {
        case GoodType::PieceGoldUnit:
            return IsUnitGacha(gacha.GachaType) &&
                   (unitType == UnitType::Buff || unitType == UnitType::Iconic ||
                    unitType == UnitType::Normal);
        case GoodType::PieceGoldCoach: return gacha.GachaType == GachaType::Coach;
        case GoodType::UnitPiece:
        // Unit and coach pieces get no gacha route, whatever the groups hold.
        case GoodType::CoachPiece: return false;
        default: break;
    }
    auto gives = [=](const RewardGoodFixed& good) {
        // value2 is the unit group here, and the good is judged as a random piece that may turn
        // into the wanted one.
        if (type == GoodType::SkillPiece)
            return ItemRoutes::GetSkillPieceGettableFromRandomSkillPiece(type, value1, value2, good);
        // Unlike in Gives, -1 fits a second value for each type of good that gets here.
        return good.Type == type && good.TypeValue == value1 &&
               (good.TypeValue2 == AnyValue || good.TypeValue2 == value2);
    };
    return std::ranges::any_of(gacha.GroupDatas,
                               [&](const auto& group) { return std::ranges::any_of(group.Goods, gives); });
}

}  // namespace

// ---- rewards of stages ----

std::vector<int32_t> ItemRoutes::GetRewardGroupList(GoodType type, int32_t typeValue1, int32_t typeValue2) {
    // Goes through the whole table, so callers fetch the list once and pass it along for each
    // stage. One fitting good is enough for a group to count.
    std::vector<int32_t> groups;
    for (const auto& [classId, rows] : InfoManager::RewardGroupInfos()) {
        bool gives = std::ranges::any_of(rows->Groups, [&](const RewardGroupInfo::Group& group) {
            return std::ranges::any_of(group.Goods, [&](const RewardGood& good) {
                return Gives(good, type, typeValue1, typeValue2);
            });
        });
        if (gives) groups.push_back(classId);
    }
    return groups;
}

bool ItemRoutes::IsStageExistReward(const std::vector<int32_t>& rewardGroupIds, int32_t stageClassId,
                                    GoodType type, int32_t typeValue1, int32_t typeValue2) {
    const StageInfo* stage = InfoManager::StageInfos().Find(stageClassId);
    // An unknown stage gives nothing, so callers may pass ids that have no row.
    if (!stage || stage->IsTutoStage) return false;
    auto isWanted = [&](int32_t group) {
        return std::ranges::find(rewardGroupIds, group) != rewardGroupIds.end();
    };
    if (std::ranges::any_of(stage->RewardGroups, isWanted)) return true;
    // The stage's own drops name the good itself. All three values must be equal here: neither -1
    // nor random pieces are resolved.
    const auto* drops = InfoManager::StageDropInfo().DropDatas.Find(stageClassId);
    return drops && std::ranges::any_of(*drops, [&](const StageDropInfo::DropGroup& group) {
               return std::ranges::any_of(group.Goods, [&](const RewardGoodFixed& good) {
                   return good.Type == type && good.TypeValue == typeValue1 && good.TypeValue2 == typeValue2;
               });
           });
}

std::vector<ItemGetStageData> ItemRoutes::ItemGetWayStageList(GoodType type, int32_t typeValue1,
                                                              int32_t typeValue2) {
    std::vector<int32_t> groups = GetRewardGroupList(type, typeValue1, typeValue2);
    std::vector<ItemGetStageData> routes;
    for (const auto& [actClassId, act] : InfoManager::ActInfos()) {
        auto addIfItGives = [&, actId = actClassId](int32_t stage, bool isHidden) {
            if (IsStageExistReward(groups, stage, type, typeValue1, typeValue2))
                routes.emplace_back(actId, StageOrder::GetActStageNumByStageClassId(stage).second, stage,
                                    isHidden);
        };
        for (const ActInfo::ActStage& stage : act->ActStages) addIfItGives(stage.StageClassId, false);
        // Comes after the act's other stages, which matters to KeepLastOpen, as it counts from the
        // end. A hidden id without a stage row adds nothing.
        addIfItGives(act->HiddenStageClassId, true);
    }
    // Trims the list of all acts together, so three open stages remain in total, not three for
    // each act.
    KeepLastOpen(routes);
    return routes;
}

std::vector<ItemGetActEventData> ItemRoutes::ItemGetWayActEventList(GoodType type, int32_t typeValue1,
                                                                    int32_t typeValue2) {
    std::vector<ItemGetActEventData> all;
    auto schedule = MyPlayer()->GetActEventSchedule(InfoManager::Now());
    const ActEventInfo* event =
        schedule ? InfoManager::ActEventInfo().Find(schedule->ActEventClassId) : nullptr;
    // No event now, or one without a row in the table, gives an empty list.
    if (!event) return all;
    std::vector<int32_t> groups = GetRewardGroupList(type, typeValue1, typeValue2);
    for (const auto& [categoryId, category] : event->EventCategories) {
        // Each category is trimmed by itself: an event with two of them can keep up to six open
        // stages.
        std::vector<ItemGetActEventData> routes;
        for (int32_t d = 0; d < category.DifficultyGroups.Count(); d++) {
            const auto& acts = category.DifficultyGroups[d].ActGroups;
            for (int32_t a = 0; a < acts.Count(); a++) {
                for (int32_t s = 0; s < acts[a].Stages.Count(); s++) {
                    int32_t stage = acts[a].Stages[s].StageClassId;
                    // Routes count from 1 and the lists from 0: indices 0, 1 and 2 become
                    // difficulty 1, act 2, stage 3.
                    if (IsStageExistReward(groups, stage, type, typeValue1, typeValue2))
                        routes.emplace_back(schedule->Id, event->ClassId, static_cast<Difficulty>(d + 1),
                                            a + 1, s + 1, stage);
                }
            }
        }
        KeepLastOpen(routes);
        all.insert(all.end(), routes.begin(), routes.end());
    }
    return all;
}

// The hardest stages first, down to the best one that the player can enter.
std::vector<ItemGetDayDungeonData> ItemRoutes::ItemGetWayDayDungeonList(GoodType type, int32_t typeValue1,
                                                                        int32_t typeValue2) {
    std::vector<int32_t> groups = GetRewardGroupList(type, typeValue1, typeValue2);
    std::vector<ItemGetDayDungeonData> routes;
    for (const auto& [classId, dungeon] : InfoManager::DayDungeonInfos()) {
        // If all of five stages give the good and the third is the best one open, the fifth,
        // fourth and third are listed.
        for (int32_t i = dungeon->StageIds.Count() - 1; i >= 0; i--) {
            int32_t stage = dungeon->StageIds[i];
            if (!IsStageExistReward(groups, stage, type, typeValue1, typeValue2)) continue;
            routes.emplace_back(classId, stage);
            // Open also means that the content is unlocked and that today is one of the dungeon's
            // days. On other days nothing stops the loop, and each stage that gives the good is
            // listed.
            if (IsOpenItemGetData(routes.back())) break;
        }
    }
    return routes;
}

// ---- gachas ----

std::vector<ItemGetGachaData> ItemRoutes::ItemGetWayGachaList(GoodType type, int32_t typeValue1,
                                                              int32_t typeValue2) {
    std::vector<ItemGetGachaData> routes;
    // Only for routes already in the list: their schedule and gacha row were found when they were
    // added, so neither is tested again.
    auto gachaOf = [](const ItemGetGachaData& route) {
        return InfoManager::GachaInfos().Find(MyPlayer()->GachaScheduleList.At(route.ScheduleId)->ClassId);
    };
    for (const auto& [id, schedule] : MyPlayer()->GachaScheduleList) {
        const GachaInfo* gacha = InfoManager::GachaInfos().Find(schedule->ClassId);
        // Both the first and the last moment of the schedule count as running.
        bool isRunning = schedule->StartDate <= InfoManager::Now() && InfoManager::Now() <= schedule->EndDate;
        if (!gacha || !isRunning || !GivesGacha(*gacha, type, typeValue1, typeValue2)) continue;
        // It takes the place of an older one of its kind.
        auto older = std::find_if(routes.rbegin(), routes.rend(), [&](const ItemGetGachaData& route) {
            // A lower class id counts as older. When 5 is listed and 8 of the same kind comes, the
            // route of 5 goes and that of 8 is put at the end.
            return gachaOf(route)->GachaType == gacha->GachaType && gachaOf(route)->ClassId < gacha->ClassId;
        });
        // The base of a reverse iterator lies one past its element, so it is moved on by one to
        // erase the element itself.
        if (older != routes.rend()) routes.erase(std::next(older).base());
        routes.emplace_back(id);
    }
    return routes;
}

bool ItemRoutes::GetSkillPieceGettableFromRandomSkillPiece(GoodType type, int32_t typeValue,
                                                           int32_t typeValue2,
                                                           const RewardGoodFixed& randomSkillPiece) {
    // Means something only for a random piece; the test below checks the type before it uses the
    // rarity.
    int32_t rarity = RarityOf(randomSkillPiece.Type);
    if (typeValue2 < 0 || type != GoodType::SkillPiece || !IsRandomSkillPiece(randomSkillPiece.Type) ||
        !HasRarity(typeValue, rarity))
        return false;
    // The same order as in GivesSkillPiece: a named group first, then a school, then all.
    if (randomSkillPiece.TypeValue2 > 0) return randomSkillPiece.TypeValue2 == typeValue2;
    auto hasGroup = [&](int32_t school) {
        // Membership comes from the lists kept by school and rarity, not from the unit's own row.
        // A school or rarity without a list gives nothing.
        const auto* ids = InfoManager::RandomSkillInfo().SchoolUnitGroupIds.Find(school);
        const auto* groups = ids ? ids->Find(static_cast<uint8_t>(rarity)) : nullptr;
        return groups && groups->Contains(typeValue2);
    };
    if (randomSkillPiece.TypeValue >= 1) return hasGroup(randomSkillPiece.TypeValue);
    // A piece bound to no school can still only come from the schools that are active.
    return std::ranges::any_of(SchoolInfo::ActivateIds(), hasGroup);
}

// ---- all of them ----

static bool IsOpen(const ItemGetStageData& data) {
    const auto& clears = MyPlayer()->StageClearList;
    // A hidden stage opens by its act, the others by their own id.
    return data.IsHidden ? StageClearInstance::IsOpenedHiddenStage(clears, data.ActClassId)
                         : StageClearInstance::IsOpenStage(clears, data.StageClassId);
}
static bool IsOpen(const ItemGetActEventData& data) {
    return MyPlayer()->IsOpenedContent(OpenContentType::SpecialMission) &&
           StageOrder::IsOpenActEventStage(
               data.ClassId, MyPlayer()->GetActEventStageClearList(data.ActEventId), data.StageClassId);
}
static bool IsOpen(const ItemGetDayDungeonData& data) {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(data.DayDungeonClassId);
    return dungeon && MyPlayer()->IsOpenedContent(OpenContentType::DayDungeon) &&
           StageOrder::IsOpenDayDungeonStage(data.DayDungeonClassId, &MyPlayer()->StageClearList,
                                             data.StageClassId) &&
           dungeon->OpenDays.Contains(InfoManager::Now().DayOfWeek());
}

bool ItemRoutes::IsOpenItemGetData(const ItemGetData& data) {
    using Type = ItemGetData::ItemGetType;
    // The casts trust Type() to match the real class, so a new kind of route needs its own case
    // here and in ItemGetDataSort.
    switch (data.Type()) {
        case Type::Story: return IsOpen(static_cast<const ItemGetStageData&>(data));
        case Type::ActEvent: return IsOpen(static_cast<const ItemGetActEventData&>(data));
        case Type::DayDungeon: return IsOpen(static_cast<const ItemGetDayDungeonData&>(data));
        case Type::Store: {
            StoreTabType tab = static_cast<const ItemGetStoreData&>(data).StoreTabType;
            // The emoticon tab follows the real-time matches, not the opening rules of a store.
            if (tab == StoreTabType::Emoticon) return MyPlayer()->IsOpenedContent(OpenContentType::RealPvp);
            return StoreRules::IsOpenStore(StoreTabs::GetStoreType(tab));
        }
        // Gachas end here: ItemGetWayGachaList has already left out those that aren't running.
        default: return true;
    }
}

// A hidden stage comes right after its act.
static int32_t SortKey(const ItemGetStageData& data) {
    const ActInfo* act = data.IsHidden ? InfoManager::ActInfos().Find(data.ActClassId) : nullptr;
    // With a last stage of 1105 the hidden one gets 1106, whatever its own id is. If the act is
    // unknown or empty, the own id is used.
    return act && !act->ActStages.empty() ? act->GetLastStage().StageClassId + 1 : data.StageClassId;
}

// Stages sort by id, stores by tab and gachas by class id, so keys are meant to be compared within
// one kind.
int32_t ItemRoutes::ItemGetDataSort(const ItemGetData& data) {
    using Type = ItemGetData::ItemGetType;
    switch (data.Type()) {
        case Type::Story: return SortKey(static_cast<const ItemGetStageData&>(data));
        case Type::ActEvent: return static_cast<const ItemGetActEventData&>(data).StageClassId;
        case Type::DayDungeon: return static_cast<const ItemGetDayDungeonData&>(data).StageClassId;
        case Type::Store:
            return static_cast<int32_t>(static_cast<const ItemGetStoreData&>(data).StoreTabType);
        default: {
            // Whatever has no case above is taken for a gacha route.
            uint32_t id = static_cast<const ItemGetGachaData&>(data).ScheduleId;
            const auto* schedule = MyPlayer()->GachaScheduleList.Find(id);
            // A schedule that has since left the player's list gives 0.
            return schedule ? (*schedule)->ClassId : 0;
        }
    }
}

}  // namespace vyr

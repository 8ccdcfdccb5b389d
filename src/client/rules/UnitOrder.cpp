/*
 * Sorts and filters lists of units, supplies the keys for that, and finds out which characters can
 * be had at the moment. A list goes through several stable sorts, the least important key first,
 * and is filtered afterwards. Keys that depend on growth look up the player's own unit by its
 * class id and fall back to starting values or 0 when there is none. The search for the best unit
 * of a group uses the same checks of running schedules as the book does. Functions that read the
 * player's lists directly need a player to be set.
 */
#include "client/rules/UnitOrder.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/UnitStats.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/SkillGoodTargetInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "data/tables/VyrTvUnitInfo.h"

namespace vyr {

namespace {

using Rows = UnitOrder::UnitRows;

// Empty without a player too, so the keys built on this can also be asked for before there is one.
std::shared_ptr<UnitInstance> Owned(const UnitInfo& info) {
    return MyPlayer() ? MyPlayer()->GetUnitByClassId(info.ClassId) : nullptr;
}

// An owned unit is measured as it has grown, any other with a default UnitGrowth.
VyrBattleStat StatOf(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = Owned(info);
    return unit ? UnitStats::GetUnitStat(*unit) : UnitStats::GetUnitStat(info, UnitGrowth());
}

// Equal ones stay as they are. Each key is worked out once.
template <class F>
void SortBy(Rows& units, F keyOf, bool isDescending = false) {
    using Key = std::decay_t<decltype(keyOf(*units.front()))>;
    // Only the key is compared later, never the whole pair: comparing pairs would settle ties by
    // pointer and destroy the order that an earlier pass has made.
    std::vector<std::pair<Key, const UnitInfo*>> keyed;
    keyed.reserve(units.size());
    for (const UnitInfo* unit : units) keyed.emplace_back(keyOf(*unit), unit);
    // Sorting with greater keeps equal keys in their earlier order. Sorting upwards and then
    // reversing would turn them round.
    if (isDescending)
        std::ranges::stable_sort(keyed, std::greater(), &std::pair<Key, const UnitInfo*>::first);
    else
        std::ranges::stable_sort(keyed, std::less(), &std::pair<Key, const UnitInfo*>::first);
    std::ranges::transform(keyed, units.begin(), &std::pair<Key, const UnitInfo*>::second);
}

void SortByName(Rows& units, bool isDescending) {
    // Japanese uses a ready order from the unit's data in place of comparing the texts.
    if (LanguageManager::Code() == LanguageCode::Jpn)
        SortBy(
            units, [](const UnitInfo& unit) { return unit.JpnOrder; }, isDescending);
    else
        SortBy(units, UnitOrder::UnitOrderName, isDescending);
}

// Those that are not owned come last either way.
void SortByDate(Rows& units, bool isDescending) {
    // The instance id stands in for the date. The key of a missing unit depends on the direction:
    // 0 comes last going down, the largest 64-bit value comes last going up.
    auto dateOf = [=](const UnitInfo& unit) {
        std::shared_ptr<UnitInstance> owned = Owned(unit);
        return owned ? owned->Id() : isDescending ? 0 : UINT64_MAX;
    };
    SortBy(units, dateOf, isDescending);
}

void Sort(Rows& units, CharacterOrderType order, bool isDescending, bool isByName) {
    if (units.empty()) return;
    // The passes below are skipped here, so units with equal names keep the order in which the
    // caller handed them in.
    if (order == CharacterOrderType::Name) return SortByName(units, isDescending);
    // This pass settles the ties of those that follow, because each of them is stable. Two units
    // of one group at level 30 end up by their type points when the list is sorted by level. It
    // runs upwards whatever direction was asked for.
    SortBy(units,
           [](const UnitInfo& unit) { return std::pair(unit.GroupId, UnitOrder::UnitOrderType(unit)); });
    // With names on top, group and type only decide between units of the same name.
    if (isByName) SortBy(units, UnitOrder::UnitOrderName);
    auto byStat = [&](StatType stat) {
        SortBy(
            units, [=](const UnitInfo& unit) { return UnitOrder::UnitOrderStat(unit, stat); }, isDescending);
    };
    switch (order) {
        case CharacterOrderType::GroupId:
            // The direction is not used here: schools run upwards either way, and inside a school
            // the order of the earlier passes remains.
            return SortBy(units, [](const UnitInfo& unit) { return unit.School; });
        case CharacterOrderType::Overall: return SortBy(units, UnitOrder::UnitOrderOverall, isDescending);
        case CharacterOrderType::Level: return SortBy(units, UnitOrder::UnitOrderLevel, isDescending);
        case CharacterOrderType::Type: return SortBy(units, UnitOrder::UnitOrderType, isDescending);
        case CharacterOrderType::Rank: return SortBy(units, UnitOrder::UnitOrderRank, isDescending);
        case CharacterOrderType::Favorite:
            // Types with more points come first among the favorites and among the rest, in both
            // directions. This has to run before the favorite key, or it would scatter the
            // favorites over the list again.
            SortBy(units, UnitOrder::UnitOrderType, true);
            return SortBy(units, UnitOrder::UnitOrderIsFavorite, isDescending);
        case CharacterOrderType::StatAttack:
        case CharacterOrderType::StatDefence: {
            bool isAttack = order == CharacterOrderType::StatAttack;
            auto power = [=](const UnitInfo& unit) { return UnitOrder::UnitOrderAtkOrDef(unit, isAttack); };
            return SortBy(units, power, isDescending);
        }
        case CharacterOrderType::Spike: return byStat(StatType::Power);
        case CharacterOrderType::Serve: return byStat(StatType::Serve);
        case CharacterOrderType::Block: return byStat(StatType::Block);
        case CharacterOrderType::Receive: return byStat(StatType::Receive);
        case CharacterOrderType::GetDate: return SortByDate(units, isDescending);
        // An order without a key here leaves the list as the passes above made it.
        default: return;
    }
}

bool HasSkillOfGroup(const UnitInfo& unit, int32_t filterGroupId) {
    const std::vector<int32_t>* targets = SkillGoodTargetInfo::FilterGroupList().Find(filterGroupId);
    // A filter group that is not in the list has no targets, so no unit passes it.
    return targets &&
           std::ranges::any_of(InfoManager::UnitSkillInfo().GetAllSkills(unit.ClassId),
                               [=](const UnitSkillInfo::SkillData* skill) {
                                   return std::ranges::find(*targets, skill->Info->SkillGoodTarget) !=
                                          targets->end();
                               });
}

bool Passes(const UnitInfo& unit, CharacterFilterType type, int32_t value) {
    switch (type) {
        case CharacterFilterType::School: return unit.School == value;
        case CharacterFilterType::Position: return static_cast<int32_t>(unit.Position) == value;
        case CharacterFilterType::Attribute: return static_cast<int32_t>(unit.Attribute) == value;
        case CharacterFilterType::CharacterType: return static_cast<int32_t>(unit.Type) == value;
        case CharacterFilterType::Skill: return HasSkillOfGroup(unit, value);
        default: return true;  // of other lists
    }
}

// ---- who can be had now ----

bool IsRunning(const auto& schedule) {
    DateTime now = InfoManager::Now();
    // Both ends belong to the period.
    return schedule.StartDate <= now && now <= schedule.EndDate;
}

bool IsGachaOf(const GachaInfo& gacha, bool isCoach) {
    if (isCoach) return gacha.GachaType == GachaType::Coach;
    return gacha.GachaType == GachaType::UnitPremium || gacha.GachaType == GachaType::UnitPickUp ||
           gacha.GachaType == GachaType::UnitIconic;
}

bool IsInGacha(int32_t classId, bool isCoach) {
    return std::ranges::any_of(MyPlayer()->GachaScheduleList, [=](const auto& entry) {
        if (!IsRunning(*entry.second)) return false;
        const GachaInfo* gacha = InfoManager::GachaInfos().Find(entry.second->ClassId);
        // The gacha's list for the book decides here, not the goods that it gives. A schedule
        // whose gacha is not in the table counts for nothing.
        return gacha && IsGachaOf(*gacha, isCoach) && gacha->ShowBookIds.Contains(classId);
    });
}

// Goods are compared by their TypeValue alone. The caller has already made sure that the gacha is
// one of units or of coaches, as asked.
bool Gives(const GachaInfo& gacha, int32_t classId) {
    auto hasIt = [=](const auto& groups) {
        return std::ranges::any_of(groups, [=](const auto& group) {
            return std::ranges::find(group.Goods, classId, &RewardGoodFixed::TypeValue) != group.Goods.end();
        });
    };
    return hasIt(gacha.GroupDatas) || hasIt(gacha.BonusDatas);
}

bool IsInPackage(int32_t classId, bool isCoach) {
    return std::ranges::any_of(MyPlayer()->PackageScheduleList, [=](const auto& entry) {
        if (!entry.second->IsInSchedule(InfoManager::Now())) return false;
        const PackageInfo* package = InfoManager::PackageInfos().Find(entry.second->PackageClassId);
        if (!package) return false;
        // Only the first instant gacha of a package is looked at, and the character is then sought
        // among the goods of that gacha, not of the package.
        auto draw = std::ranges::find(package->Goods, GoodType::GachaInstant, &RewardGoodFixed::Type);
        if (draw == package->Goods.end()) return false;
        const GachaInfo* gacha = InfoManager::GachaInfos().Find(draw->TypeValue);
        return gacha && IsGachaOf(*gacha, isCoach) && Gives(*gacha, classId);
    });
}

bool IsMade(int32_t classId, bool isCoach) {
    auto isCharacter = [=](const RewardGoodFixed& good) {
        // The kinds of goods are taken as a range, so the order of the enum matters: whatever
        // stands from Unit to UnitOrPiece counts as a unit, and likewise for coaches.
        GoodType first = isCoach ? GoodType::Coach : GoodType::Unit;
        GoodType last = isCoach ? GoodType::CoachOrPiece : GoodType::UnitOrPiece;
        return first <= good.Type && good.Type <= last;
    };
    return std::ranges::any_of(MyPlayer()->GoodMakeScheduleList, [=](const auto& schedule) {
        const GoodsMakeInfo* make =
            IsRunning(*schedule) ? InfoManager::GoodMakeInfos().Find(schedule->GoodsMakeClassId) : nullptr;
        if (!make) return false;
        // The first character among the targets decides alone; a second one in the same recipe is
        // not found.
        auto target = std::ranges::find_if(make->TargetGoods, isCharacter);
        return target != make->TargetGoods.end() && target->TypeValue == classId;
    });
}

bool IsInActEvent(int32_t classId) {
    return std::ranges::any_of(MyPlayer()->ActEventScheduleList, [=](const auto& entry) {
        const ActEventInfo* event = IsRunning(*entry.second)
                                        ? InfoManager::ActEventInfo().Find(entry.second->ActEventClassId)
                                        : nullptr;
        return event && event->UnitMakes.Contains(classId);
    });
}

bool IsOnAir(int32_t classId) {
    const UnitInfo* unit = InfoManager::UnitInfos().Find(classId);
    const VyrTvUnitInfo* tv = InfoManager::VyrTvUnitInfos().Find(classId);
    if (!unit || unit->Type != UnitType::VyrTV || !tv) return false;
    uint32_t season = OnAirTimes::GetCurrentSeasonId(OnAirTimes::CurrentOnAirInfo(), InfoManager::Now());
    // Season 0 means that nothing is on air. A unit stays available after its first season: one
    // that starts in season 3 counts in 3 and 4, but not in 2.
    return season != 0 && season >= tv->StartSeasonId;
}

}  // namespace

// ---- lists ----

Rows UnitOrder::GetOrderAndFilterUnitList(const Rows& units, CharacterOrderType order,
                                          bool isOrderByDescending, const Filters& filters, bool isByName) {
    // The work is done on a copy, so the caller's list keeps its order and its length.
    Rows sorted = units;
    Sort(sorted, order, isOrderByDescending, isByName);
    // Inside one filter a single matching value is enough, but every filter has to be met. Schools
    // 1 and 2 together with position 3 keep the units of position 3 from either school. Removing
    // units does not disturb the order.
    std::erase_if(sorted, [&](const UnitInfo* unit) {
        return std::ranges::any_of(filters, [=](const auto& filter) {
            const auto& [type, values] = filter;
            return !values.empty() && std::ranges::none_of(values, [&, type = type](int32_t value) {
                return Passes(*unit, type, value);
            });
        });
    });
    return sorted;
}

std::vector<uint64_t> UnitOrder::GetTeamUnitIds(const UnitRows& shown) {
    std::vector<uint64_t> ids;
    auto add = [&](const std::shared_ptr<UnitInstance>& unit) {
        if (unit && unit->IsKnown() && unit->IsBorned()) ids.push_back(unit->Id());
    };
    for (const UnitInfo* info : shown) add(MyPlayer()->GetUnitByClassId(info->ClassId));
    // If none of the shown units qualifies, all of the player's units take their place, in the
    // order of UnitList and under the same conditions.
    if (ids.empty()) {
        for (const auto& [id, unit] : MyPlayer()->UnitList) add(unit);
    }
    return ids;
}

CharacterOrderType UnitOrder::GetFirstOrderType(bool isCoach) {
    auto isFavorite = [](const auto& entry) { return entry.second->IsFavorite; };
    // One favorite is enough to start with favorites in front; otherwise the list starts by type.
    bool hasFavorite = isCoach ? std::ranges::any_of(MyPlayer()->CoachList, isFavorite)
                               : std::ranges::any_of(MyPlayer()->UnitList, isFavorite);
    return hasFavorite ? CharacterOrderType::Favorite : CharacterOrderType::Type;
}

std::string UnitOrder::GetCharacterOrderTypeName(CharacterOrderType type) {
    switch (type) {
        case CharacterOrderType::Overall: return LanguageManager::GetText(LanguageKey::Overall);
        case CharacterOrderType::Level: return LanguageManager::GetText(LanguageKey::Level);
        case CharacterOrderType::Type: return LanguageManager::GetText(LanguageKey::Type);
        case CharacterOrderType::Name: return LanguageManager::GetText(LanguageKey::Name);
        case CharacterOrderType::Count: return LanguageManager::GetText(LanguageKey::Count);
        case CharacterOrderType::Rarity: return LanguageManager::GetText(LanguageKey::Rarity);
        case CharacterOrderType::PieceCount:
            return LanguageManager::GetText(LanguageKey::InvenOrderPieceCount);
        default: return "";
    }
}

std::vector<int32_t> UnitOrder::SkillGroupFilterList() {
    std::vector<int32_t> groups;
    for (const auto& [groupId, targets] : SkillGoodTargetInfo::FilterGroupList()) {
        // A group is offered only if at least one unit shown in the book has a skill of it. The
        // test is the one that the filter itself uses, so the two agree.
        bool isUsed = std::ranges::any_of(InfoManager::UnitInfos(), [id = groupId](const auto& unit) {
            return unit.second->IsShowBook() && HasSkillOfGroup(*unit.second, id);
        });
        if (isUsed) groups.push_back(groupId);
    }
    return groups;
}

// ---- keys ----

std::string UnitOrder::UnitOrderName(const UnitInfo& info) {
    return LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, info.ClassId);
}

int32_t UnitOrder::UnitOrderLevel(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = Owned(info);
    return unit ? unit->Level() : 0;
}

int32_t UnitOrder::UnitOrderOverall(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = Owned(info);
    // A unit that is not owned is rated with 1 for each growth value, and with the Tv level that
    // belongs to its class id.
    return unit ? unit->GetOverall()
                : UnitInstance::GetOverall(info.ClassId, 1, 1, 1,
                                           VyrBattleStat::GetVyrTvUnitStatLevel(info.ClassId));
}

int32_t UnitOrder::PointsOf(UnitType type) {
    // A type without an entry gets 0 and so sorts below the types that have points.
    const int32_t* points = UnitInfo::UnitTypePoints.Find(type);
    return points ? *points : 0;
}
int32_t UnitOrder::UnitOrderType(const UnitInfo& info) { return PointsOf(info.Type); }

int32_t UnitOrder::UnitOrderIsFavorite(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = Owned(info);
    return unit && unit->IsFavorite;
}

int32_t UnitOrder::UnitOrderIsBorned(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = Owned(info);
    return unit && unit->IsBorned();
}

int32_t UnitOrder::UnitOrderRank(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = Owned(info);
    return unit ? unit->Rank() : 0;
}

int32_t UnitOrder::UnitOrderCondition(const UnitInfo& info, BattleType battleType, int32_t schoolClassId) {
    std::shared_ptr<UnitInstance> unit = Owned(info);
    if (!unit) return 0;
    // Daily matches have a condition of their own; the other battle types share the normal one.
    BuffConditionType type =
        battleType == BattleType::DailyMatch ? BuffConditionType::Daily : BuffConditionType::Normal;
    return MyPlayer()->GetUnitBuffCondition(type, unit->Id(), schoolClassId);
}

int32_t UnitOrder::UnitOrderAtkOrDef(const UnitInfo& info, bool isAtk) {
    VyrBattleStat stat = StatOf(info);
    return isAtk ? stat.GetTotalAtk() : stat.GetTotalDef();
}

int32_t UnitOrder::UnitOrderStat(const UnitInfo& info, StatType stat) {
    VyrBattleStat stats = StatOf(info);
    // Three stats are ordered by a sum: Serve with Int, Receive with Agi, Block with Jump. The
    // fraction is cut only after adding: 10.6 and 5.6 give 16, while cutting each first would give
    // 15.
    float value = stats.GetStat(stat);
    if (stat == StatType::Serve) value += stats.GetStat(StatType::Int);
    if (stat == StatType::Receive) value += stats.GetStat(StatType::Agi);
    if (stat == StatType::Block) value += stats.GetStat(StatType::Jump);
    return static_cast<int32_t>(value);
}

// ---- the book ----

bool UnitOrder::IsShowBookCharacter(int32_t classId, bool isCoach) {
    // The checks below read the player's schedules without asking whether there is a player, so
    // this has to come first.
    if (!MyPlayer() || classId <= 0) return false;
    // Act events and the on-air season offer units only, so a coach is not looked for there.
    return IsInGacha(classId, isCoach) || IsInPackage(classId, isCoach) || IsMade(classId, isCoach) ||
           (!isCoach && (IsInActEvent(classId) || IsOnAir(classId)));
}

int32_t UnitOrder::GetBestUnitClassId(RecommendSquadType squadType, int32_t groupId) {
    if (squadType == RecommendSquadType::None) return 0;
    const auto& most = ConstantInfo::Unit;
    UnitGrowth growth;
    // Units are compared at full growth, whatever the player has made of them. Ranks count from 1
    // and the array from 0, so a highest rank of 10 reads entry 9.
    growth.Tier = static_cast<uint8_t>(most.RankTiers[most.MaxRank - 1]);
    growth.Rank = static_cast<uint8_t>(most.MaxRank);
    growth.Level = most.MaxLevel;
    const auto& contents = MyPlayer()->ContentOpen;
    // Fan units are left out until the fan coin content is open for this player.
    bool hasFans = contents && contents->IsOpenContent(SystemContent::FanCoin);
    int32_t best = 0, bestPower = 0;
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        if (unit->GroupId != groupId || (unit->Type == UnitType::Fan && !hasFans)) continue;
        // A unit outside the book still takes part while something running offers it. The flag is
        // asked first because the other check goes through the schedules.
        if (!unit->IsShowBook() && !IsShowBookCharacter(classId, false)) continue;
        int32_t power = squadType == RecommendSquadType::Attack ? UnitStats::GetAtk(*unit, growth)
                                                                : UnitStats::GetDef(*unit, growth);
        // On a tie the unit met first stays. As the search starts from 0, a unit needs a power
        // above 0 to be chosen at all.
        if (power <= bestPower) continue;
        best = classId;
        bestPower = power;
    }
    return best;
}

int32_t UnitOrder::GetBestRaritySkillByGroupId(int32_t groupId) {
    auto isUsed = [](int32_t skillClassId) {
        // A skill counts as used if a unit that can be played at random has it; skills of other
        // units do not help.
        return std::ranges::any_of(InfoManager::UnitSkillInfo().UnitSkills, [=](const auto& entry) {
            const UnitInfo* unit = InfoManager::UnitInfos().Find(entry.first);
            return unit && unit->IsRandomPlayableUnit() && entry.second.GetSkill(skillClassId);
        });
    };
    const SkillInfo* best = nullptr;
    for (const auto& [classId, skill] : InfoManager::SkillInfos()) {
        bool isBetter = skill->GroupId == groupId && (!best || skill->Rarity > best->Rarity);
        // The check for use walks through the skills of the units, so it is made only for a skill
        // that would win. Of equally rare skills the one met first stays.
        if (isBetter && isUsed(classId)) best = skill;
    }
    return best ? best->ClassId : 0;
}

}  // namespace vyr

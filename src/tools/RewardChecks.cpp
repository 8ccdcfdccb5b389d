// The rules of what players can get: rewards, draws, stores, quests and events.
#include "client/rules/GachaRules.h"
#include "core/common/Numbers.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/AttendanceRewardInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/RewardGroupInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StageDropInfo.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "data/tables/VyrTvUnitSellPriceInfo.h"
#include "tools/InfoChecker.h"

namespace vyr {

using Report = InfoChecker::Report;

namespace {

// For these three types TypeValue is the ClassId of a unit, so callers test this before they look
// for a unit.
bool IsUnitGood(GoodType type) {
    return type == GoodType::Unit || type == GoodType::UnitPiece || type == GoodType::UnitOrPiece;
}
// 1 to 4: the rarity of the skills that a random skill piece can be of; 0 for other goods.
int32_t SkillPieceTier(GoodType type) {
    // Counts from SkillPiece, so the four tiers must follow it directly in the enum: T3 is three
    // places behind it and gives 3.
    if (type < GoodType::RandomSkillPiece_T1 || type > GoodType::RandomSkillPiece_T4) return 0;
    return static_cast<int32_t>(type) - static_cast<int32_t>(GoodType::SkillPiece);
}
template <class E>
bool IsMember(int32_t value) {
    // A static_cast accepts any number, so the value is looked for among the members and not just
    // cast.
    return std::ranges::find(EnumMembers<E>(), static_cast<E>(value)) != EnumMembers<E>().end();
}
bool NameHas(auto member, std::string_view word) {
    // Ignores case on both sides. It sorts draws and quests by their names in the enum, so
    // renaming a member can change which checks it gets.
    return ToLower(EnumName(member)).find(ToLower(word)) != std::string::npos;
}
bool IsUnusable(int32_t unitClassId) {  // and not: missing
    // A unit that doesn't exist gives false. Callers for which that matters have to look for it
    // separately, as UnitLines does.
    const UnitInfo* unit = InfoManager::UnitInfos().Find(unitClassId);
    return unit && !unit->IsUsable;
}

// Lines for a unit that does not exist, and for one that cannot be used. They get the row, the unit and the
// type.
struct UnitLines {
    const char* Missing;
    const char* Unusable;

    template <class Type>
    void Check(int32_t classId, int32_t unitClassId, Type type, Report& report) const {
        // Looks for the missing unit first, so one good brings one line at most.
        if (!InfoManager::UnitInfos().Find(unitClassId))
            report.Add(Missing, classId, unitClassId, type);
        else if (IsUnusable(unitClassId))
            report.Add(Unusable, classId, unitClassId, type);
    }
    void CheckGoods(int32_t classId, const auto& goods, Report& report) const {
        // Passes over goods that aren't units, as their TypeValue is a number from another table.
        for (const RewardGoodFixed& good : goods) {
            if (IsUnitGood(good.Type)) Check(classId, good.TypeValue, good.Type, report);
        }
    }
};

}  // namespace

// ---- Rewards ----

static bool HasTarget(const RewardGood& good) {
    // Where TypeValue names something, that has to exist. Types that fall to the default are taken
    // as they are; RandomUnitPiece is among them and gets its own test in RewardGroupInfoCheck.
    switch (good.Type) {
        // An empty reward must not carry a leftover value.
        case GoodType::None: return good.TypeValue == 0;
        case GoodType::Property: return IsMember<PropertyType>(good.TypeValue);
        case GoodType::PlayerValue: return IsMember<PlayerValueType>(good.TypeValue);
        case GoodType::Unit:
        case GoodType::UnitPiece:
        case GoodType::UnitOrPiece: return InfoManager::UnitInfos().Find(good.TypeValue);
        case GoodType::Equipment:
        case GoodType::EquipmentPiece: return InfoManager::EquipmentInfos().Find(good.TypeValue);
        case GoodType::StackItem: return InfoManager::StackItemInfos().Find(good.TypeValue);
        case GoodType::SkillPiece: return InfoManager::SkillInfos().Find(good.TypeValue);
        default: return true;
    }
}

// Whether there is a unit of that type to draw; of any school when it is below 1.
static bool HasRandomUnit(int32_t unitType, int32_t schoolId) {
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    // For a school that isn't in use itself, missing units are no fault, so this answers as if
    // there were one.
    if (school && !school->IsUsable) return true;
    return std::ranges::any_of(InfoManager::UnitInfos(), [=](const auto& row) {
        const UnitInfo& unit = *row.second;
        // Whether the unit may be used, its type and its school must all fit the same unit. With a
        // schoolId of 0 the last condition holds for every school.
        return unit.IsUsable && unit.Type == static_cast<UnitType>(unitType) &&
               (schoolId < 1 || unit.School == schoolId);
    });
}

void InfoChecker::RewardGroupInfoCheck(Report& report) {
    for (const auto& [id, row] : InfoManager::RewardGroupInfos()) {
        for (const auto& group : row->Groups) {
            for (const RewardGood& good : group.Goods) {
                // The first case that fits ends the tests for a good: a missing target is told as
                // such, and whether a unit can be used is asked just when it exists.
                if (!HasTarget(good)) {
                    report.Add(
                        "[RewardGroup] ClassId: {0}, RewardGood TypeValue Error. Type: {1}, TypeValue: {2}",
                        id, good.Type, good.TypeValue);
                } else if (IsUnitGood(good.Type) && IsUnusable(good.TypeValue)) {
                    report.Add(
                        "[RewardGroup] ClassId: {0}, TypeValue: {1} 유닛의 IsUsable이 false 입니다. Type: {2}",
                        id, good.TypeValue, good.Type);
                } else if (good.Type == GoodType::RandomUnitPiece &&
                           !HasRandomUnit(good.TypeValue, good.TypeValue2)) {
                    // In a RandomUnitPiece TypeValue is a type of unit and TypeValue2 a school,
                    // not ids of a unit.
                    report.Add(
                        "[RewardGroup] ClassId: {0}, SchoolClassId: {1}의 {2} 등급 유닛의 Usable이 모두 false 입니다.",
                        id, good.TypeValue2, static_cast<UnitType>(good.TypeValue));
                }
            }
        }
    }
}

void InfoChecker::EquipmentInfoCheck(Report& report) const {
    for (const auto& [id, equipment] : InfoManager::EquipmentInfos()) {
        // Asks for the picture under the name made from IconId: an icon 12 needs
        // "EquipmentIcon/equipmenticon_12".
        if (!HasTexture(FormatText("EquipmentIcon/equipmenticon_{0}", equipment->IconId)))
            report.Add("[EquipmentInfo] ClassId: {0}, IconId Error. IconId: {1}", id, equipment->IconId);
    }
}

void InfoChecker::StageDropInfoCheck(Report& report) {
    for (const auto& [stageId, groups] : InfoManager::StageDropInfo().DropDatas) {
        for (const auto& group : groups) {
            for (const RewardGoodFixed& good : group.Goods) {
                // Pieces of equipment must have a TypeValue2 other than 0 here. Other goods may
                // leave it at 0.
                if (good.Type != GoodType::EquipmentPiece || good.TypeValue2 != 0) continue;
                report.Add(
                    "[StageDrop] StageClassId {0}의 {1}보상의 RewradValue2가 0 입니다. RewardValue : {2}",
                    stageId, good.Type, good.TypeValue);
            }
        }
    }
}

// ---- Draws ----

namespace {

using SchoolSkillGroups = Dict<int32_t, Dict<uint8_t, HashSet<int32_t>>>;  // unit groups by school and rarity

// Made once for all draws, as it goes through the units and their skills, and CheckSchoolSkills
// then just looks up a school and a rarity. A pair that isn't there means that no usable unit of
// that school has such a skill.
SchoolSkillGroups FindSchoolSkillGroups() {
    SchoolSkillGroups schools(Present);
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        if (!unit->IsUsable) continue;
        for (const auto* skill : InfoManager::UnitSkillInfo().GetAllSkills(id)) {
            const SkillInfo* info = InfoManager::SkillInfos().Find(skill->SkillClassId);
            // Counts a skill that can be levelled up and is its own origin. One that points to
            // another skill as its origin isn't drawn in pieces of its own.
            bool canGrow = info && info->UseLevelUp && skill->SkillClassId == skill->OriginSkillClassId;
            if (canGrow) schools.GetOrAdd(unit->School).GetOrAdd(info->Rarity).Add(unit->GroupId);
        }
    }
    return schools;
}

// Whether the units of one group have the skills that random pieces for it are drawn from.
class GroupSkills {
  public:
    void Check(const RewardGoodFixed& good) {
        int32_t tier = SkillPieceTier(good.Type);
        // Goods with TypeValue2 at 0 and a TypeValue are for a whole school and belong to
        // CheckSchoolSkills.
        if (tier == 0 || (good.TypeValue2 == 0 && good.TypeValue > 0)) return;
        int32_t& count = _counts[static_cast<size_t>(tier - 1)];
        // Turns -1 into 0, which tells Tell that this tier was asked for, even when the loop finds
        // no unit of the group.
        count = 0;
        for (const auto& [id, unit] : InfoManager::UnitInfos()) {
            if (!unit->IsUsable || unit->GroupId != good.TypeValue2) continue;
            // Noted before its skills are looked at, so that the line can also name units that
            // have none of that rarity.
            _units.Add(id);
            for (const auto* skill : InfoManager::UnitSkillInfo().GetAllSkills(id)) {
                const SkillInfo* info = InfoManager::SkillInfos().Find(skill->SkillClassId);
                if (info && info->Rarity == tier) count++;
            }
        }
    }
    void Tell(int32_t gachaClassId, const char* kind, int32_t unitGroupId, Report& report) const {
        std::string units;
        for (int32_t id : _units) units += (units.empty() ? "" : ", ") + std::to_string(id);
        for (int32_t tier = 1; tier <= 4; tier++) {
            // Passes over -1, which wasn't asked for, as well as tiers with skills: counts of -1,
            // 0, 3, -1 give a single line, for rarity 2.
            if (_counts[static_cast<size_t>(tier - 1)] != 0) continue;
            report.Add(
                "[GachaInfo] ClassId: {0}, {1}, {2} 그룹 아이디 유닛들의 레어리티 {3} 스킬의 IsEnable이 모두 0입니다. RandomSkillPiece_T{4} (체크 유닛 ClassId: {5})",
                gachaClassId, kind, unitGroupId, tier, tier, units);
        }
    }

  private:
    std::array<int32_t, 4> _counts = {-1, -1, -1, -1};  // by tier; -1: not asked for
    HashSet<int32_t> _units{Present};
};

// The same for a whole school.
void CheckSchoolSkills(int32_t gachaClassId, const RewardGoodFixed& good, const char* kind,
                       const SchoolSkillGroups& schools, Report& report) {
    int32_t tier = SkillPieceTier(good.Type);
    // The counterpart to GroupSkills: a TypeValue2 above 0 means a group of units, and a TypeValue
    // of 0 names no school to look up.
    if (tier == 0 || good.TypeValue2 > 0 || good.TypeValue == 0) return;
    // Either the school has no entry at all or its entry lacks this rarity; both are told with the
    // same line.
    const auto* rarities = schools.Find(good.TypeValue);
    if (rarities && rarities->Contains(static_cast<uint8_t>(tier))) return;
    report.Add(
        "[GachaInfo] ClassId: {0}의 {1} 데이터 / {2}번 학교의 레어리티 {3} 스킬의 IsEnable이 모두 0입니다. (RandomSkillPiece_T{4})",
        gachaClassId, kind, good.TypeValue, tier, tier);
}

void CheckGroups(int32_t gachaClassId, const std::vector<GachaInfo::GroupData>& groups, bool isBonus,
                 const SchoolSkillGroups& schools, Report& report) {
    for (const auto& group : groups) {
        for (const RewardGoodFixed& good : group.Goods) {
            // TypeValue2 decides between school and group. What is no random skill piece passes
            // through either way without a line, since both sides stop at a tier of 0.
            if (good.TypeValue2 == 0) {
                CheckSchoolSkills(gachaClassId, good, isBonus ? "보너스" : "그룹", schools, report);
                continue;
            }
            // New for each good, so the tiers of one group of units don't mix with those of
            // another.
            GroupSkills skills;
            skills.Check(good);
            skills.Tell(gachaClassId, isBonus ? "BonusData" : "GroupData", good.TypeValue2, report);
        }
    }
}

// All goods of draws for units or coaches must be such that can be used.
template <class Info>
void CheckUsable(const GachaInfo& gacha, const char* word, const InfoDict<Info>& infos, Report& report) {
    // Goes by the name of the draw's type, which is why GachaInfoCheck can call this for units and
    // for coaches on every draw: one that doesn't fit is left at once.
    if (!NameHas(gacha.GachaType, word)) return;
    auto check = [&](const RewardGoodFixed& good, const char* line) {
        const Info* info = infos.Find(good.TypeValue);
        // A good that isn't in the table gets the same line as one that can't be used.
        if (!info || !info->IsUsable) report.Add(line, gacha.ClassId, word, good.TypeValue);
    };
    // A draw with a pick-up is judged by its featured goods alone, and the return leaves its
    // groups and bonuses out.
    if (gacha.PickUp) {
        for (const auto& group : gacha.PickUp->PickUpDatas) {
            for (const auto& pickUp : group.PickUpGoods)
                check(
                    pickUp.Good,
                    "[GachaInfo] GachaClassId: {0}, PickUpData에 IsUsable이 false인 {1}이(가) 있습니다. TypeValue: {2}");
        }
        return;
    }
    for (const auto& group : gacha.GroupDatas) {
        for (const auto& good : group.Goods)
            check(
                good,
                "[GachaInfo] GachaClassId: {0}, GroupData에 IsUsable이 false인 {1}이(가) 있습니다. RewardValue: {2}");
    }
    for (const auto& group : gacha.BonusDatas) {
        for (const auto& good : group.Goods)
            check(
                good,
                "[GachaInfo] GachaClassId: {0}, BonusData에 IsUsable이 false인 {1}이(가) 있습니다. RewardValue: {2}");
    }
}

// What the list of chances shows.
void CheckChances(const GachaInfo& gacha, int32_t pickUpIndex, Report& report) {
    // The index says which pick-up the chances are for; draws without one pass -1. No chances at
    // all means that there is nothing to look through, so one line ends the check.
    auto chances = GachaRules::MakeAllProbabilityPercents(gacha, pickUpIndex);
    if (chances.empty())
        return report.Add(
            "[GachaInfo] GachaClassId: {0}, 확률 정보가 없는 가챠입니다. 확률 정보를 확인해주세요.",
            gacha.ClassId);
    for (const auto& [good, chance] : chances) {
        if (good.type != GoodType::SkillPiece) continue;
        // A typeValue2 other than -1 is taken as an owner. With -1 the skill itself must be among
        // those that units have.
        bool hasOwner = good.typeValue2 != -1 ||
                        InfoManager::UnitSkillInfo().UnitGroupIdsBySkill.Contains(good.typeValue);
        if (!hasOwner)
            report.Add("[GachaInfo] GachaClassId: {0}, {1}번 스킬을 보유한 Usable 유닛이 없습니다.",
                       gacha.ClassId, good.typeValue);
        const SkillInfo* skill = InfoManager::SkillInfos().Find(good.typeValue);
        // Asked independently of the owner, so one skill can bring both lines. A skill without a
        // row is passed over here.
        if (skill && !skill->UseLevelUp)
            report.Add("[GachaInfo] GachaClassId: {0}, {1}번 스킬은 레벨업이 불가능합니다.", gacha.ClassId,
                       good.typeValue);
    }
}

// The caller must have made sure that PickUp is there, as it is used without a test.
void CheckPickUps(const GachaInfo& gacha, const SchoolSkillGroups& schools, Report& report) {
    int32_t index = 0;
    for (const auto& group : gacha.PickUp->PickUpDatas) {
        // The index goes up with the groups in their order, as it picks the group that the chances
        // are made for.
        CheckChances(gacha, index++, report);
        // One for the whole group, unlike in CheckGroups: its goods can each bring another tier,
        // and Tell then sums them up once.
        GroupSkills skills;
        for (const auto& pickUp : group.PickUpGoods) {
            skills.Check(pickUp.Good);
            CheckSchoolSkills(gacha.ClassId, pickUp.Good, "픽업", schools, report);
        }
        // An empty group has no first good to take the id of the units from.
        if (!group.PickUpGoods.empty())
            skills.Tell(gacha.ClassId, "PickUpData", group.PickUpGoods[0].Good.TypeValue2, report);
    }
}

}  // namespace

// Finds the skills of the schools once, then sends each draw through the checks above.
void InfoChecker::GachaInfoCheck(Report& report) {
    SchoolSkillGroups schools = FindSchoolSkillGroups();
    std::vector<const GachaInfo*> gachas;
    for (const auto& [id, gacha] : InfoManager::GachaInfos()) gachas.push_back(gacha);
    // Puts draws of one type together in the report. Being stable, it leaves those of the same
    // type in the order of the table.
    std::ranges::stable_sort(gachas, {}, &GachaInfo::GachaType);
    for (const GachaInfo* gacha : gachas) {
        CheckUsable(*gacha, "Unit", InfoManager::UnitInfos(), report);
        CheckUsable(*gacha, "Coach", InfoManager::CoachInfos(), report);
        CheckGroups(gacha->ClassId, gacha->GroupDatas, false, schools, report);
        CheckGroups(gacha->ClassId, gacha->BonusDatas, true, schools, report);
        // Chances depend on the pick-up: CheckPickUps looks at them once for each group, other
        // draws have one list.
        if (gacha->PickUp)
            CheckPickUps(*gacha, schools, report);
        else
            CheckChances(*gacha, -1, report);
    }
}

// ---- Stores, attendance and quests ----

void InfoChecker::StoreInfoCheck(Report& report) {
    constexpr UnitLines lines = {
        "[Store] ClassId: {0}의 RewardValue: {1}는 유닛 테이블에 없는 값입니다. Type: {2}",
        "[Store] ClassId: {0}, TypeValue: {1} 유닛의 IsUsable이 false 입니다. Type: {2}"};
    for (const auto& [id, store] : InfoManager::StoreInfos()) {
        // Objects for rooms aren't limited by the store's own count, so a LimitCount above 0 on
        // that tab is told.
        if (store->TabType == StoreTabType::MyRoomObject && store->LimitCount > 0) {
            report.Add(
                "[Store] ClassId: {0}번의 LimitCount가 0이 아닙니다. 마이룸 가구의 LimitCount는 0으로 설정하고, UseStack 등으로 관리 부탁드립니다.",
                id);
        }
        lines.CheckGoods(id, store->Rewards, report);
    }
}

void InfoChecker::AttendanceRewardInfoCheck(Report& report) {
    constexpr UnitLines lines = {
        "[AttendanceReward] ClassId: {0}의 RewardValue: {1}는 유닛 테이블에 없는 값입니다. Type: {2}",
        "[AttendanceReward] ClassId: {0}, RewardValue: {1} 유닛의 IsUsable이 false 입니다. Type: {2}"};
    // The steps of a board are goods themselves, so they go straight to CheckGoods.
    for (const auto& [id, board] : InfoManager::AttendanceRewardInfos())
        lines.CheckGoods(id, board->RewardSteps, report);
}

void InfoChecker::QuestInfoCheck(Report& report) {
    constexpr UnitLines targets = {
        "[Quest] ClassId: {0}의 TypeValue: {1}는 유닛 테이블에 없는 값입니다. QuestType: {2}",
        "[Quest] ClassId: {0}, TypeValue: {1} 유닛의 IsUsable이 false 입니다. QuestType: {2}"};
    constexpr UnitLines rewards = {
        "[Quest] ClassId: {0}의 RewardValue: {1}는 유닛 테이블에 없는 값입니다. RewardType: {2}",
        "[Quest] ClassId: {0}, RewardValue: {1} 유닛의 IsUsable이 false 입니다. RewardType: {2}"};
    for (const auto& [id, quest] : InfoManager::QuestInfos()) {
        // TypeValue means something else for each type of quest. It is taken for a unit when the
        // type's name has "unit" in it, and 0 names none in particular.
        bool namesUnit = quest->TypeValue != 0 && NameHas(quest->Type, "unit");
        if (namesUnit) targets.Check(id, quest->TypeValue, quest->Type, report);
        // GetRewards takes the level of the player, so the goods are looked at for level 1 and for
        // level 99. What other levels would give isn't looked at.
        for (int32_t playerLevel : {1, 99}) rewards.CheckGoods(id, quest->GetRewards(playerLevel), report);
    }
}

// ---- Units that other tables name ----

void InfoChecker::ActEventInfoCheck(Report& report) {
    for (const auto& [id, event] : InfoManager::ActEventInfo()) {
        for (const auto& [unitClassId, make] : event->UnitMakes) {
            // Tells units that can't be used, but not missing ones, for which IsUnusable is false.
            // The same goes for the bonuses below and for the two checks that follow.
            if (IsUnusable(unitClassId))
                report.Add("[ActEvent] ClassId: {0}, UnitMake: {1} 유닛의 IsUsable이 false 입니다.", id,
                           unitClassId);
        }
        for (const auto& [categoryId, category] : event->EventCategories) {
            // Bonuses lie one step deeper than the units to make, within the categories of the
            // event.
            for (const auto& [unitClassId, bonus] : category.UnitBonuses) {
                if (IsUnusable(unitClassId))
                    report.Add("[ActEvent] ClassId: {0}, UnitBonus: {1} 유닛의 IsUsable이 false 입니다.", id,
                               unitClassId);
            }
        }
    }
}

void InfoChecker::GoodsMakeInfoCheck(Report& report) {
    // Shared by what is made and what it is made from; the line tells which of the two it was. It
    // gets the type before the value, the other way round than UnitLines, so texts can't be moved
    // between them unchanged.
    auto check = [&](int32_t id, const std::vector<RewardGoodFixed>& goods, const char* line) {
        for (const RewardGoodFixed& good : goods) {
            if (IsUnitGood(good.Type) && IsUnusable(good.TypeValue))
                report.Add(line, id, good.Type, good.TypeValue);
        }
    };
    for (const auto& [id, make] : InfoManager::GoodMakeInfos()) {
        check(
            id, make->TargetGoods,
            "[GoodsMake] ClassId: {0}, TargetGood Type: {1}, RewardValue: {2} 유닛의 IsUsable이 false 입니다.");
        check(
            id, make->Materials,
            "[GoodsMake] ClassId: {0}, Material Type: {1}, RewardValue: {2} 유닛의 IsUsable이 false 입니다.");
    }
}

void InfoChecker::VyrTvUnitInfoCheck(Report& report) {
    for (const auto& [id, unit] : InfoManager::VyrTvUnitInfos()) {
        // The key of this table is the ClassId of the unit, so it can be looked up directly.
        if (IsUnusable(id)) report.Add("[VyrTvUnit] ClassId: {0} 유닛의 IsUsable이 false 입니다.", id);
    }
}

void InfoChecker::VyrTvUnitSellInfoCheck(Report& report) {
    for (const auto& [id, unit] : InfoManager::VyrTvUnitInfos()) {
        // Both tables go by the same id. Prices without a unit aren't looked for, just units
        // without a price.
        if (!InfoManager::VyrTvUnitSellPriceInfos().Find(id))
            report.Add("[VyrTvUnitSellPrice] ClassId: {0} 유닛의 Sell Price가 입력되지 않았습니다.", id);
    }
}

}  // namespace vyr

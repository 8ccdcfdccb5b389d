/*
 * Lists the coaches and units that do better at a given piece of work, either because the work
 * names them or because they belong to the school that counts at present. WhoIsGoodAt settles the
 * school once and runs the same search over both tables, so each kind of worker is sorted within
 * itself and coaches stay in front.
 */
#include "lobby/myroom/objects/WorkerBonus.h"

#include <algorithm>

#include "client/rules/UnitOrder.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

// The two overloads let AddWorkers ask both records alike, though one has a method and the other a
// field.
static bool IsInBook(const UnitInfo& unit) { return unit.IsShowBook(); }
static bool IsInBook(const CoachInfo& coach) { return coach.IsShowBook; }

template <class Infos>
static void AddWorkers(std::vector<RewardGoodFixed>& goods, GoodType type, const Infos& infos,
                       const Array<int32_t>& goodIds, int32_t school) {
    std::vector<decltype(infos.Find(0))> found;
    for (const auto& [classId, info] : infos) {
        // School 0 switches this rule off. Being usable and in the book is asked only here:
        // workers named by id are taken without either.
        bool isOfSchool = school > 0 && info->School == school && info->IsUsable && IsInBook(*info);
        // Both reasons are joined in one test, so a worker who is named and also of the school is
        // listed once.
        if (isOfSchool || goodIds.Contains(classId)) found.push_back(info);
    }
    std::ranges::stable_sort(found, {}, [](const auto* info) {
        // The points are negated to put the highest first; equal points go by group and then by
        // class id, both ascending.
        return std::tuple(-UnitOrder::PointsOf(info->Type), info->GroupId, info->ClassId);
    });
    for (const auto* info : found) goods.push_back({type, info->ClassId, 0, 1});
}

bool WorkerBonus::IsAny(const Work& work) {
    // The flag alone is enough, even at a time when CurrentSchool gives 0 and no school has the
    // bonus.
    return work.UseSchoolBonus || !work.GoodUnitClassIds.IsNullOrEmpty() ||
           !work.GoodCoachClassIds.IsNullOrEmpty();
}

int32_t WorkerBonus::CurrentSchool() {
    return InfoManager::MyRoomInfo().ObjectBonusSchool.GetCurrentSchoolId(InfoManager::Now());
}

std::vector<RewardGoodFixed> WorkerBonus::WhoIsGoodAt(const Work& work) {
    // Without the school bonus, 0 leaves only the workers that are named by id.
    int32_t school = work.UseSchoolBonus ? CurrentSchool() : 0;
    std::vector<RewardGoodFixed> goods;
    AddWorkers(goods, GoodType::Coach, InfoManager::CoachInfos(), work.GoodCoachClassIds, school);
    AddWorkers(goods, GoodType::Unit, InfoManager::UnitInfos(), work.GoodUnitClassIds, school);
    return goods;
}

}  // namespace vyr

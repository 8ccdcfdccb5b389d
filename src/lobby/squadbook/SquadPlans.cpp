/*
 * Keeps the planned squads in two local settings, one for units and one for coaches, each a JSON
 * object by squad class and then by squad type. Load reads both into memory, Get lays them over
 * the recommendations of the table, and Save and Reset change the memory and write it back. Load
 * has to run before the first Save or Reset, since a write replaces the whole setting with what is
 * in memory.
 */
#include "lobby/squadbook/SquadPlans.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/PlayerPrefs.h"
#include "client/rules/UnitOrder.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/RecommendSquadInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

using nlohmann::json;

// Classes that the tables lack count as nobody.
int32_t ClassIn(const auto& infos, const json& value) {
    int32_t classId = value.is_number_integer() ? value.get<int32_t>() : 0;
    return infos.Contains(classId) ? classId : 0;
}

bool ReadPlan(const json& value, decltype(SquadPlans::Plan::Units)& units) {
    // A plan with another number of places is refused as a whole, whereas a single unknown class
    // only leaves its place empty.
    if (!value.is_array() || value.size() != units.size()) return false;
    for (size_t i = 0; i < units.size(); i++) units[i] = ClassIn(InfoManager::UnitInfos(), value[i]);
    return true;
}
bool ReadPlan(const json& value, int32_t& coach) {
    if (!value.is_number_integer()) return false;
    coach = ClassIn(InfoManager::CoachInfos(), value);
    return true;
}

std::optional<RecommendSquadType> ReadType(const std::string& name) {
    // The key of a type may be its name or its number. A number must belong to a member of the
    // enum, as the cast alone would accept any value.
    std::optional<int32_t> number = TryParseInteger<int32_t>(name);
    if (!number) return TryParseEnum<RecommendSquadType>(name);
    auto type = static_cast<RecommendSquadType>(*number);
    return std::ranges::count(EnumMembers<RecommendSquadType>(), type) ? std::optional(type) : std::nullopt;
}

// {"3":{"Attack":…}}
template <class T>
void LoadPlans(PlayerPrefKey key, Dict<int32_t, Dict<RecommendSquadType, T>>& plans) {
    // Starts from nothing, so a missing or damaged setting leaves no plans of an earlier load.
    plans = Dict<int32_t, Dict<RecommendSquadType, T>>(Present);
    std::string text = PlayerPrefs::GetLocalString(key, "");
    if (text.empty()) return;
    // Parsing without exceptions yields a discarded value for broken text. That is no object, so
    // it ends in the error below.
    json squads = json::parse(text, nullptr, false);
    if (!squads.is_object()) return Log::Error("the setting " + EnumName(key) + " is damaged");
    for (const auto& [squadId, types] : squads.items()) {
        auto classId = TryParseInteger<int32_t>(squadId);
        if (!classId || !types.is_object()) continue;
        for (const auto& [name, value] : types.items()) {
            std::optional<RecommendSquadType> type = ReadType(name);
            T plan{};
            // The squad's entry is added only for a plan that could be read, so bad values leave
            // no empty entries behind.
            if (type && ReadPlan(value, plan)) plans.GetOrAdd(*classId).Set(*type, plan);
        }
    }
}

template <class T>
void StorePlans(PlayerPrefKey key, const Dict<int32_t, Dict<RecommendSquadType, T>>& plans) {
    json squads = json::object();
    for (const auto& [classId, types] : plans) {
        // A squad whose last plan was removed is still written, as an empty object, and adds
        // nothing when it is read again.
        json& entry = squads[std::to_string(classId)] = json::object();
        for (const auto& [type, plan] : types) entry[EnumName(type)] = plan;
    }
    PlayerPrefs::SetLocalValue(key, squads.dump());
}

template <class T>
const T* FindPlan(const Dict<int32_t, Dict<RecommendSquadType, T>>& plans, int32_t classId,
                  RecommendSquadType type) {
    const auto* types = plans.Find(classId);
    return types ? types->Find(type) : nullptr;
}

template <class T>
bool RemovePlan(Dict<int32_t, Dict<RecommendSquadType, T>>& plans, int32_t classId, RecommendSquadType type) {
    auto* types = plans.Find(classId);
    return types && types->Remove(type);
}

}  // namespace

void SquadPlans::Load() {
    LoadPlans(PlayerPrefKey::CustomSquadBook, _units);
    LoadPlans(PlayerPrefKey::CustomSquadCoach, _coaches);
}

void SquadPlans::StoreUnits() const { StorePlans(PlayerPrefKey::CustomSquadBook, _units); }
void SquadPlans::StoreCoaches() const { StorePlans(PlayerPrefKey::CustomSquadCoach, _coaches); }

// Of a recommended group its best unit for that type of squad.
SquadPlans::Plan SquadPlans::Get(const RecommendSquadInfo& info, RecommendSquadType type) const {
    Plan plan;
    const RecommendSquadInfo::Squad* squad = info.SquadDict.Find(type);
    // Saved units replace the recommended ones as a whole: a place saved as 0 stays empty and is
    // not filled from the table.
    if (const auto* units = FindPlan(_units, info.ClassId, type)) {
        plan.Units = *units;
    } else if (squad) {
        // The table may list fewer or more units than there are places; places beyond its list
        // stay 0, units beyond the places are ignored.
        for (size_t i = 0; i < std::min(plan.Units.size(), squad->Units.size()); i++) {
            const RecommendSquadInfo::UnitData& unit = squad->Units[i];
            plan.Units[i] = unit.Type == RecommendUnitType::Group
                                ? UnitOrder::GetBestUnitClassId(type, unit.Id)
                                : unit.Id;
        }
    }
    const int32_t* coach = FindPlan(_coaches, info.ClassId, type);
    // For the coach a saved 0 counts as no choice, unlike for the units, and the recommended coach
    // is taken. Without a squad in the table either it is 0.
    plan.Coach = coach && *coach != 0 ? *coach : squad ? squad->Coach : 0;
    return plan;
}

void SquadPlans::Save(const RecommendSquadInfo& squad, RecommendSquadType type, const Plan& plan) {
    // Units and coach are both saved, even if only one differs from the table. From then on the
    // units no longer follow changes of the recommendation.
    _units.GetOrAdd(squad.ClassId).Set(type, plan.Units);
    _coaches.GetOrAdd(squad.ClassId).Set(type, plan.Coach);
    StoreUnits();
    StoreCoaches();
}

bool SquadPlans::Reset(const RecommendSquadInfo& squad, RecommendSquadType type) {
    // Both are removed before the result is put together, so a plan for the units can't keep the
    // coach's from being removed. Only a setting that lost something is written.
    bool hadUnits = RemovePlan(_units, squad.ClassId, type);
    bool hadCoach = RemovePlan(_coaches, squad.ClassId, type);
    if (hadUnits) StoreUnits();
    if (hadCoach) StoreCoaches();
    return hadUnits || hadCoach;
}

}  // namespace vyr

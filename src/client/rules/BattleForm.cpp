/*
 * Works out the condition and health with which a unit enters a match, and whether an act event
 * gives a bonus for the player's units. The condition comes first: it is picked by battle type and
 * then selects a percentage from a table, to which the health is cut. Current health and the test
 * for tiredness build on that. The top health takes the same path but leaves out the stored daily
 * and tournament health.
 */
#include "client/rules/BattleForm.h"

#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "match/rules/VyrBattleUnitInstance.h"

namespace vyr {

namespace {

// How much of its health a unit keeps in that condition, in percent.
int32_t HealthPercent(uint8_t condition) { return ConstantInfo::Battle.TournamentConditionHpPer[condition]; }

// The product is formed in 32 bits, so it does not overflow a byte, and the fraction is dropped:
// 75 at 50 percent gives 37. The result must stay within 255.
uint8_t PartOf(int32_t health, int32_t percent) { return static_cast<uint8_t>(health * percent / 100); }

bool HasBonus(const ActEventInfo& event, int32_t unitClassId) {
    return std::ranges::any_of(event.EventCategories, [=](const auto& category) {
        return category.second.UnitBonuses.Contains(unitClassId);
    });
}

}  // namespace

uint8_t BattleForm::GetCondition(BattleType type, uint64_t unitId, int32_t schoolClassId) {
    constexpr uint8_t best = 4;
    // Daily stages look nothing up: each unit is at its best there.
    if (type == BattleType::DailyStage) return best;
    BuffConditionType condition =
        type == BattleType::DailyMatch ? BuffConditionType::Daily : BuffConditionType::Normal;
    // The daily match has a list of its own, which is filled by the pages that come with the day's
    // information.
    return MyPlayer()->GetUnitBuffCondition(condition, unitId, schoolClassId);
}

uint8_t BattleForm::GetHealthWithCondition(uint8_t health, uint8_t condition) {
    return PartOf(health, HealthPercent(condition));
}

uint8_t BattleForm::GetCurrentHealth(const UnitInstance& unit, BattleType type, int32_t schoolClassId) {
    uint8_t health = unit.Info->BasicHealth;
    // The stored health works as a percentage of the basic one. With a basic health of 90 and 50
    // stored, 45 are left, and a condition that keeps 80 percent makes it 36. Each step rounds
    // down by itself.
    if (type == BattleType::DailyMatch) health = PartOf(unit.HealthDaily, health);
    if (type == BattleType::Tournament) health = PartOf(unit.HealthTournament, health);
    return GetHealthWithCondition(health, GetCondition(type, unit.Id(), schoolClassId));
}

bool BattleForm::IsTooTired(uint64_t unitId, BattleType type, int32_t schoolClassId) {
    constexpr uint8_t leastHealth = 11;
    if (type != BattleType::Tournament) return false;
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(unitId);
    // A unit that the player does not have counts as too tired. The limit is applied after the
    // condition: 10 is too little, 11 will do.
    return !unit || GetCurrentHealth(*unit, type, schoolClassId) < leastHealth;
}

uint8_t BattleForm::GetMaxHealth(BattleType type, const VyrBattleUnitInstance& unit, int32_t schoolId) {
    return GetHealthWithCondition(unit.UnitInfo->BasicHealth, GetCondition(type, unit.DbId, schoolId));
}

bool BattleForm::IsGetActEventBonus(uint32_t actEventId) {
    const ActEventInfo* event = MyPlayer()->GetActEventInfo(actEventId);
    // An event that is not found gives no bonus, and the units are not looked at.
    return event && std::ranges::any_of(MyPlayer()->UnitList, [=](const auto& unit) {
               return HasBonus(*event, unit.second->ClassId());
           });
}

bool BattleForm::IsGetActEventBonus(uint32_t actEventId, const DeckInstance& deck) {
    const ActEventInfo* event = MyPlayer()->GetActEventInfo(actEventId);
    return event && std::ranges::any_of(deck.UnitIds, [=](uint64_t id) {
               std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnit(id);
               // Ids in the squad without a unit behind them are passed over.
               return unit && HasBonus(*event, unit->ClassId());
           });
}

void BattleForm::ErrorBattleStart(ResultCode code) {
    ClientHost& host = ClientHost::Get();
    // After a state error the popup's button restarts the game. Any other code only shows its text
    // and leaves the player where he is.
    if (code == ResultCode::StateError)
        host.ShowCommonPopup(
            "", LanguageManager::GetText(LanguageKey::CheckNetwork), [] { ClientHost::Get().RestartGame(); },
            nullptr, 1);
    else
        host.ShowCommonPopup("", LanguageManager::GetPacketError(code), nullptr, nullptr, 1);
}

}  // namespace vyr

/*
 * Makes a new account and fills it straight through its records, without going through the orders
 * that a game would send. Units and stages are limited to the first ones of their tables, while
 * every coach and stack item is given. The store is told of the change once, when all is done.
 */
#include "server/TestAccount.h"

#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {
namespace {

constexpr int32_t TeamLevel = 40, UnitCount = 60, StageCount = 60;

// Finds the least experience that reaches the level, by halving the range. This needs a level that
// doesn't fall as experience grows. Everything below low is too little; high is enough, or still
// the upper bound, which is returned if the level is never reached.
int32_t ExpOfLevel(int32_t level) {
    int32_t low = 0, high = 1 << 30;
    while (low < high) {
        int32_t middle = low + (high - low) / 2;
        if (PlayerInstance::GetLevelFromTotalExp(middle) >= level)
            high = middle;
        else
            low = middle + 1;
    }
    return low;
}

void GiveProperties(PropertyInstance& property) {
    for (PropertyType type : EnumMembers<PropertyType>()) {
        if (type != PropertyType::None && type != PropertyType::Ruby && type != PropertyType::Billing)
            property.SetProperty(type, 5000);
    }
    // Has to follow the loop, which gives gold the same 5000 as the others.
    property.SetProperty(PropertyType::Gold, 5'000'000);
}

// For every kind of match that has squads of its own.
void CopySquad(PlayerAccount& account) {
    for (DeckType type : {DeckType::PvpDef, DeckType::DailyMatch, DeckType::Tournament_1}) {
        // Copies the record, for setting the type on a shared one would change Normal_1 too. The
        // new account must already have that squad.
        auto deck = std::make_shared<DeckInstance>(*account.FindDeck(DeckType::Normal_1));
        deck->DeckType = type;
        account.Decks.Set(static_cast<uint8_t>(type), deck);
    }
}

}  // namespace

AccountStore::NewAccount MakeTestAccount(AccountStore& accounts, DateTime now) {
    AccountStore::NewAccount created = *accounts.Create("Tester");
    PlayerAccount& account = *accounts.Get(created.Id, now);
    account.Player->SetTotalExp(ExpOfLevel(TeamLevel));
    GiveProperties(*account.Player->Property);
    CopySquad(account);
    int32_t units = 0;
    for (const auto& [classId, info] : InfoManager::UnitInfos()) {
        // Compares before counting up, so the loop stops at the 61st entry with 60 units given.
        if (units++ == UnitCount) break;
        account.GetOrAddUnit(classId).SetBorned(true);
    }
    for (const auto& [classId, info] : InfoManager::CoachInfos()) account.GetOrAddCoach(classId).SetBorned();
    int32_t stages = 0;
    for (const auto& [classId, info] : InfoManager::StageInfos()) {
        if (stages++ == StageCount) break;
        auto clear = std::make_shared<StageClearInstance>();
        clear->Set(classId, StageClearInstance::Star::Star_All);
        account.StageClears.Set(classId, clear);
    }
    for (const auto& [classId, info] : InfoManager::StackItemInfos()) {
        auto item = std::make_shared<StackItemInstance>();
        item->Set(classId, 100);
        account.StackItems.Set(classId, item);
    }
    accounts.NoteChange();
    return created;
}

}  // namespace vyr

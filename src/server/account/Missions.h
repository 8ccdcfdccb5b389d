// Missions. The requests note what a player did (PlayerAccount::Note). After each request that is counted for
// every mission that waits for it, and what the player has reached is looked up.
#pragma once
#include "server/account/PlayerAccount.h"

namespace vyr {

class Missions {
  public:
    Missions(PlayerAccount& account, DateTime now) : _account(account), _now(now) {}

    void Open();  // those that need no start
    void ResetDay(bool isWeekly);
    void Renew(QuestInfo::QuestCategory category);
    std::shared_ptr<QuestInstance> Start(int32_t classId);  // Refusal: it is not open
    std::shared_ptr<QuestInstance> Find(uint64_t questId) const;
    // Another event than the last one begins anew. Its days open one after the other.
    void JoinEvent(const QuestMissionEventScheduleInstance& schedule);
    std::vector<std::shared_ptr<QuestInstance>> Get(QuestInfo::QuestCategory category) const;
    void SetClans(const Array<int32_t>& classIds);  // in place of those that the player's clan had
    bool BeginSeason();                             // of the season pass, if the last one is over

    void AddOne(int32_t classId);      // that the game has counted itself
    bool Clear(QuestInstance& quest);  // at once; false: it was over
    // Those that have come further, and no deed left.
    std::vector<std::shared_ptr<QuestInstance>> Count();

  private:
    std::shared_ptr<QuestInstance> Add(int32_t classId);
    void CountLogins(int32_t classId);
    void SendLeftRewards(const VyrPassInstance& pass);
    bool IsGuideDayOpen(const QuestInfo& quest) const;
    bool Advance(QuestInstance& quest, int32_t progress);
    std::optional<int32_t> Reached(const QuestInfo& quest) const;  // none: its deeds are counted
    bool HasRankedLastSeason(const QuestInfo& quest) const;
    int32_t CountUnits(const QuestInfo& quest,
                       const std::function<int32_t(const UnitInstance&)>& count) const;
    int32_t CountCoaches(const QuestInfo& quest) const;
    int32_t CountSquads(int32_t recommendedId) const;
    bool IsSeasonCleared(int32_t season, Difficulty difficulty) const;

    PlayerAccount& _account;
    DateTime _now;
};

}  // namespace vyr

// What neighbours do about clans. They answer those who ask to join theirs, and those who invite them; they
// ask to join clans of players, write there, and some leave again. Those who lead a clan raise it, and study
// and use its bonuses. So they do while its players stay away.
#pragma once
#include "server/clan/Clans.h"

namespace vyr {

class ClanBuffs;

class ClanNeighbours {
  public:
    ClanNeighbours(AccountStore& accounts, DateTime now)
        : _accounts(accounts), _clans(accounts, now), _now(now) {}

    void AnswerLetters(ClanRecord& clan);         // written to this clan, or by it
    void AnswerPlayer(PlayerAccount& account);    // who belongs to no clan, and has asked to join some
    void LiveOn(ClanRecord& clan, int32_t days);  // that have passed; nothing happens where no player belongs

  private:
    bool IsNeighbour(uint32_t playerId) const;
    bool HasPlayers(const ClanRecord& clan) const;
    bool IsPlayerHere(const ClanMemberInstance& member) const;  // and has been lately
    uint32_t LeaderOf(const ClanRecord& clan) const;
    bool IsLedByNeighbour(const ClanRecord& clan) const;
    bool HasPlayerWhoMay(const ClanRecord& clan, ClanPermission permission) const;
    double MinutesToAnswer(const ClanRecord& clan) const;
    bool HasRead(const ClanApplication& letter, double minutes) const;
    bool IsOpenFor(const ClanRecord& clan, const PlayerAccount& account) const;
    std::shared_ptr<PlayerAccount> FindFree(const ClanRecord& clan);
    void AskToJoin(ClanRecord& clan);
    void Write(ClanRecord& clan);
    void LeaveSometimes(ClanRecord& clan);
    void Research(ClanRecord& clan);
    void UseBonuses(ClanRecord& clan, ClanBuffs& buffs);
    int32_t Chance(const ClanRecord& clan, uint32_t playerId) const;

    AccountStore& _accounts;
    Clans _clans;
    DateTime _now;
};

}  // namespace vyr

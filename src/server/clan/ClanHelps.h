// Members help each other, and their clan, to study buffs faster. Those whom the computer plays do so, too.
#pragma once
#include "data/records/ClanInstances.h"
#include "server/account/AccountStore.h"

namespace vyr {

class ClanHelps {
  public:
    ClanHelps(AccountStore& accounts, ClanRecord& clan, DateTime now);

    // A Refusal tells why not, here and below. The answer of both kinds: see Board().
    void Ask(PlayerAccount& account, ClanBuffInfo::ClanBuffType type, int32_t buffClassId, uint8_t buffLevel);
    // targetId 0: the clan itself.
    void Help(const PlayerAccount& giver, uint32_t targetId, int32_t buffClassId);
    void NoteFinished(uint32_t playerId, int32_t buffClassId);  // a study needs no more help

    const ClanHelpBoard& Board() const { return _board; }
    std::shared_ptr<ClanMemberHelpInstance> FindOf(uint32_t playerId) const;  // or none
    void LetNeighboursHelp();

  private:
    std::shared_ptr<ClanHelpInstance> Find(uint32_t targetId) const;
    ClanBuffInstance* FindStudy(uint32_t targetId, int32_t buffClassId) const;
    bool HasHelped(uint32_t giverId, uint32_t targetId, const ClanHelpInstance& request) const;
    void Count(uint32_t giverId, uint32_t targetId, ClanHelpInstance& request);
    void KeepStudying(PlayerAccount& neighbour, size_t number);
    uint32_t NameOf(uint32_t targetId) const { return targetId ? targetId : _clan.Info->ClanId; }

    AccountStore& _accounts;
    ClanRecord& _clan;
    ClanHelpBoard& _board;
    DateTime _now;
};

}  // namespace vyr

// The clans of this server: who belongs to them, and what they have reached.
#pragma once
#include "data/records/ClanInstances.h"
#include "server/account/AccountStore.h"

namespace vyr {

class ClanHelps;
class Grant;
class Peer;

class Clans {
  public:
    Clans(AccountStore& accounts, DateTime now) : _accounts(accounts), _now(now) {}

    // A Refusal tells why not, here and below.
    ClanRecord& Found(const ClanInstance& wanted, PlayerAccount& founder);
    ClanRecord& At(uint32_t clanId) const;
    ClanRecord& Of(const PlayerAccount& account) const;  // whose member the player is
    ClanMemberInstance& MemberOf(const PlayerAccount& account) const;
    ClanRecord& Check(const PlayerAccount& account, uint32_t clanId, ClanPermission permission) const;

    bool IsFull(const ClanRecord& clan, size_t keptSeats = 0) const;   // but for those that stay free
    bool IsStranger(const ClanRecord& clan, uint32_t playerId) const;  // they haven't parted lately
    void Enter(ClanRecord& clan, PlayerAccount& account, ClanMember rank = ClanMember::Normal);
    void Accept(ClanRecord& clan, PlayerAccount& applicant);  // who learns it by mail
    void Leave(ClanRecord& clan, uint32_t playerId);          // the last one takes it along
    void NoteDenied(uint32_t clanId, const PlayerAccount& account) const;  // its invitation
    void DropOldApplications(ClanRecord& clan) const;
    void Refresh(ClanRecord& clan) const;   // what others see of the members; the week, the day
    void BeginDay(ClanRecord& clan) const;  // when there is a new one; the week, too
    void Note(ClanRecord& clan, uint32_t playerId, ClanMemoInstance::MemoType type,
              const std::string& text = "");
    // An application to a clan, or a clan's invitation: the sender is a player or the clan.
    ClanApplication WriteLetter(uint32_t senderId, const Text& text = {}) const;
    void LetNeighboursInvite(PlayerAccount& account) const;  // who belongs to no clan
    void LetNeighboursAnswer(PlayerAccount& account);        // who asks to join, or has invited them
    void LetNeighboursDonate(ClanRecord& clan) const;        // each day
    ClanHelps HelpsOf(ClanRecord& clan) const;
    void PayGold(ClanRecord& clan, int32_t count) const;
    void Raise(ClanRecord& clan) const;            // to its next level
    void RaiseManagement(ClanRecord& clan) const;  // of its buffs, up to that level
    // Experience that a member has earned for it, as much as a week allows.
    void Earn(ClanRecord& clan, ClanMemberInstance& member, int32_t exp) const;
    // What a grant brings the player's clan. Before the answer, which shows it.
    void TakeGains(Peer& peer, const Grant& grant) const;
    void RefreshBonuses(PlayerAccount& account) const;  // what it does for the player
    void RenewMissions(PlayerAccount& account) const;   // those of the player's clan, and no others
    void TellMissions(Peer& peer) const;

  private:
    void EndWeek(ClanRecord& clan) const;
    Array<int32_t> MissionsFor(const PlayerAccount& account) const;
    void KeepFormer(const ClanMemberInstance& former, ClanMemberInstance& member) const;

    AccountStore& _accounts;
    DateTime _now;
};

}  // namespace vyr

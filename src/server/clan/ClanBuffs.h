// What the clan, or one of its members, studies and uses. The clan's is paid with its gold, a member's with
// clan coins. A Refusal tells why not.
#pragma once
#include "data/records/ClanInstances.h"
#include "server/account/Grant.h"

namespace vyr {

class ClanHelps;
class Clans;
struct ClanRecord;

class ClanBuffs {
  public:
    ClanBuffs(Clans& clans, ClanRecord& clan, PlayerAccount& account, ClanBuffInfo::ClanBuffType type,
              DateTime now);

    Dict<int32_t, std::shared_ptr<ClanBuffInstance>>& All() const;
    Dict<uint8_t, std::shared_ptr<ClanBuffSlotInstance>>& Slots() const;
    ClanHelps Helps() const;
    std::shared_ptr<ClanInstance> Clan() const;  // none for a member's

    std::shared_ptr<ClanBuffInstance> Start(int32_t classId, uint8_t nextLevel);
    std::shared_ptr<ClanBuffInstance> Finish(int32_t classId, int32_t rubies);
    // For one more day; classId 0 empties the slot.
    std::shared_ptr<ClanBuffSlotInstance> Activate(uint8_t slotId, int32_t classId);

  private:
    const ClanBuffInfo& Info(int32_t classId) const;
    uint8_t ManageLevel() const;
    void Pay(int32_t price);
    void CheckFree(uint8_t slotId, int32_t classId) const;
    void Extend(ClanBuffSlotInstance& slot);

    Clans& _clans;
    ClanRecord& _clan;
    PlayerAccount& _account;
    bool _isClans;
    DateTime _now;

  public:
    Grant Paid;
};

}  // namespace vyr

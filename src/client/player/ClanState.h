// The player's clan: its members and buffs, helps, donations, and who asks to join whom. What is fetched of
// it stands in ClanFetches.cpp.
#pragma once
#include <functional>
#include <vector>

#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"
#include "data/tables/ClanBuffInfo.h"

namespace vyr {

class ClanState {
  public:
    using Action = std::function<void()>;
    using ErrorAction = std::function<void(ResultCode)>;
    using WebErrorAction = std::function<void(int32_t error)>;
    using Buffs = Dict<int32_t, std::shared_ptr<ClanBuffInstance>>;          // by class
    using BuffSlots = Dict<uint8_t, std::shared_ptr<ClanBuffSlotInstance>>;  // by slot

    static constexpr int32_t RefreshClanMemberListDelaySeconds = 10;
    static constexpr int32_t RefreshClanBuffDelaySeconds = 10;
    static constexpr int32_t RefreshClanDonationDelaySeconds = 60;
    static constexpr int32_t HelpUpdateDelaySeconds = 20;

    std::shared_ptr<ClanInstance> PlayerClan;  // none outside a clan
    std::shared_ptr<ClanMemberInstance> PlayerClanMemberMine;
    Dict<uint32_t, std::shared_ptr<ClanMemberInstance>> ClanMemberList{Present};  // by player
    Buffs ClanBuffList{Present};
    Buffs ClanMemberBuffList{Present};  // the player's own
    BuffSlots ClanBuffSlotList{Present};
    BuffSlots ClanMemberBuffSlotList{Present};
    Dict<uint32_t, std::shared_ptr<ClanRequestInstance>> ClanJoinRequestList{Present};  // by Seq
    Dict<uint32_t, std::shared_ptr<ClanInviteInstance>> ClanInviteList{Present};
    std::shared_ptr<ClanHelpInstance> PlayerClanHelp;              // the clan's request for help
    std::shared_ptr<ClanMemberHelpInstance> PlayerClanMemberHelp;  // and the player's
    std::vector<std::shared_ptr<ClanMemberHelpInstance>> ClanMemberHelpRequestList;
    std::vector<std::shared_ptr<ClanMemberHelpRecordInstance>> ClanMemberMyHelpRecordList;  // given today
    std::vector<std::shared_ptr<ClanDonationInstance>> ClanDonationList;                    // of today
    int32_t ClanDonationLastCheckVer = -1;  // of the list above; -1: none was read
    int32_t ClanLastHelpVer = -1;
    bool ForceUpdateClanHelp = false;  // the next refresh does not wait

    bool IsUsableClan() const;  // the content is open, and the player has reached its level

    // ---- the clan ----

    void SetPlayerClan(std::shared_ptr<ClanInstance> clan);  // none: the player has left it
    void SetPlayerClanMemberMine(std::shared_ptr<ClanMemberInstance> member);
    void SetClanMemberList(const Sequence<std::shared_ptr<ClanMemberInstance>>& members);
    std::shared_ptr<ClanMemberInstance> GetClanMember(uint32_t playerId) const;
    void UpdateClanMember(std::shared_ptr<ClanMemberInstance> member);

    // ---- buffs ----

    void UpdateClanBuff(std::shared_ptr<ClanBuffInstance> buff);
    void UpdateClanMemberBuff(std::shared_ptr<ClanBuffInstance> buff);
    void UpdateClanBuffSlot(std::shared_ptr<ClanBuffSlotInstance> slot);
    void UpdateClanMemberBuffSlot(std::shared_ptr<ClanBuffSlotInstance> slot);
    void ClearClanBuffList() { ClanBuffList.Clear(); }
    void ClearClanBuffSlotList() { ClanBuffSlotList.Clear(); }
    void ClearClanMemberBuffSlotList() { ClanMemberBuffSlotList.Clear(); }
    void RefreshClanBuffs();  // what runs now, and when the next one ends
    void DropEndedBuffs();    // whose time has passed since
    // -1 without the record that tells it; the clan screen is loaded anew then.
    int32_t GetClanBuffManagementLevel(bool isMemberBuff);

    // ---- invitations and requests ----

    void AddClanInviteInstance(std::shared_ptr<ClanInviteInstance> invite);  // one that is there stays
    void RemoveClanInviteInstance(uint32_t seq);
    void ClearClanInviteList();
    void AddClanJoinRequestList(std::shared_ptr<ClanRequestInstance> request);
    void RemoveClanJoinRequestListBySeq(uint32_t seq);
    void ClearClanJoinRequestList();

    // ---- helps and donations ----

    void UpdateClanHelp(std::shared_ptr<ClanHelpInstance> help) { PlayerClanHelp = std::move(help); }
    void UpdateMyHelp(std::shared_ptr<ClanMemberHelpInstance> help) {
        PlayerClanMemberHelp = std::move(help);
    }
    void SetForceUpdateClanHelp(bool isForced) { ForceUpdateClanHelp = isForced; }
    // Only those that can still be helped.
    void UpdateClanMemberHelpRequestList(const Sequence<std::shared_ptr<ClanMemberHelpInstance>>& requests);
    void ClearClanMemberHelpRequestList(bool resetHelpVer);
    void AddClanMemberMyHelpRecordList(
        const Sequence<std::shared_ptr<ClanMemberHelpRecordInstance>>& records);
    void ClearClanMemberMyHelpRecordList() { ClanMemberMyHelpRecordList.clear(); }
    void AddClanDonationList(std::shared_ptr<ClanDonationInstance> donation);
    void ClearClanDonationList(int32_t lastCheckVer);
    void MakeClanDonationDue();  // a new day: the list is empty, and its next refresh does not wait

    // ---- fetches: at once when nothing is due; every call ends in its end action ----

    void RefreshPlayerClan(std::function<void(bool)> end, bool isRefreshMember, bool isForce);
    void RefreshPlayerClanMemberList(std::function<void(bool)> end, bool isIgnoreLastTime);
    void RefreshClanBuffGetMine(ClanBuffInfo::ClanBuffType type, Action end, ErrorAction error,
                                bool isIgnoreLastTime);
    void RefreshClanInviteList(Action success, WebErrorAction error, Action end, int32_t delaySeconds);
    void RefreshClanJoinRequestList(Action success, WebErrorAction error, Action end, int32_t delaySeconds);
    void RefreshClanMemberGetHelpList(Action successRefresh, Action success, WebErrorAction error, Action end,
                                      bool isForce);
    void RefreshClanDonationList(Action success, WebErrorAction error, Action end, bool isIgnoreLastTime);

  private:
    static bool IsDue(DateTime last, int32_t delaySeconds);

    bool IsClanBuffDue(ClanBuffInfo::ClanBuffType type) const;
    void NoteClanBuffs(ClanBuffInfo::ClanBuffType type);  // have come now

    DateTime _lastClanMemberListUpdateTime;
    DateTime _lastClanInviteUpdateTime;
    DateTime _lastClanJoinRequestUpdateTime;
    DateTime _lastClanBuffUpdateTime;
    DateTime _lastClanMemberBuffUpdateTime;
    DateTime _lastClanDonationUpdateTime;
    DateTime _lastClanGetMemberHelpUpdateTime;
    DateTime _clanBuffSlotRefreshTime;  // when the running buffs change next

  public:
    KEPT(ClanJoinRequestList, ClanInviteList, ClanDonationList, ClanDonationLastCheckVer,
         _lastClanInviteUpdateTime, _lastClanJoinRequestUpdateTime, _lastClanDonationUpdateTime)
};

}  // namespace vyr

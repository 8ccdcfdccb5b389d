// A clan, its members, their buffs, donations and helps, requests and memos. The web service sends some of
// them as JSON, with the same names.
#pragma once
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/ClanInfo.h"

namespace vyr {

class ClanInstance : public SerializeData {
  public:
    CLASS_ENUM(ClanState, int32_t, None, Public, Private, Secret, Removed = 9)
    static constexpr int32_t MaxNameLength = 12;
    static constexpr int32_t MaxDescLength = 30;
    static inline bool UseClan = true;  // whether the player has this content

    uint32_t ClanId = 0;
    Text Name;
    As<uint8_t, ClanState> State{};
    int32_t Mark = 0;
    uint8_t NeedLevel = 0;
    uint8_t ClanLevel = 0;
    uint8_t BuffManageLevel = 0;
    int32_t TotalExp = 0;
    int32_t WeekExp = 0;
    uint8_t WeekLevel = 0;  // the level whose rewards this week brings
    int32_t ClanGold = 0;
    uint64_t SumUseGold = 0;
    Text ClanDesc;
    uint8_t MemberCount = 0;

    static bool HasPermission(ClanMember memberType, ClanPermission permission);  // all of those asked for
    static uint8_t GetCurrentClanWeekReward(uint8_t weekLevel, int32_t weekExp);  // steps reached

    FIELDS(ClanId, Name, State, Mark, NeedLevel, ClanLevel, BuffManageLevel, TotalExp, WeekExp, WeekLevel,
           ClanGold, SumUseGold, ClanDesc, MemberCount)
};

struct ClanMemberInstance : SerializeData {
    uint32_t PlayerId = 0;
    Text PlayerName;
    int32_t TotalExp = 0;
    int32_t DeckAtk = 0;
    int32_t DeckDef = 0;
    int32_t LeaderUnitClassId = 0;
    std::shared_ptr<PlayerTitleItemInstance> Outline;
    std::shared_ptr<PlayerTitleItemInstance> ChatBox;
    DateTime LatestLogin;
    As<uint8_t, ClanMember> MemberType{};
    DateTime UpdateDate;
    int32_t BuffTotalExp = 0;
    uint8_t BuffManageLevel = 0;
    int32_t ClanBuffTotalExp = 0;
    int32_t WeekExp = 0;
    uint8_t HelpMemberCnt = 0;
    uint8_t HelpClanCnt = 0;
    uint8_t WeekRewardStep = 0;
    bool IsMyRoomOpen = false;

    bool IsPossibleBuffManageLevelUp() const;
    FIELDS(PlayerId, PlayerName, TotalExp, DeckAtk, DeckDef, LeaderUnitClassId, Outline, ChatBox, LatestLogin,
           MemberType, UpdateDate, BuffTotalExp, BuffManageLevel, ClanBuffTotalExp, WeekExp, HelpMemberCnt,
           HelpClanCnt, WeekRewardStep, IsMyRoomOpen)
};

// A buff of the clan or of one member, with the study that raises its level.
struct ClanBuffInstance : SerializeData {
    static const DateTime BasicDate;  // stands for no study

    int32_t ClanBuffClassId = 0;
    uint8_t Level = 0;
    DateTime LevelUpStart = BasicDate;

    bool IsStartedLevelUp() const { return LevelUpStart > BasicDate; }
    void StartLevelUp(DateTime now) { LevelUpStart = now; }
    void FinishLevelUp(uint8_t currentLevel);
    DateTime GetEndDate() const;
    bool IsPlayingLevelUp(DateTime now) const { return IsStartedLevelUp() && now < GetEndDate(); }
    int32_t GetUseRubyForFinishLevelUp(DateTime now) const;
    FIELDS(ClanBuffClassId, Level, LevelUpStart)
};

struct ClanBuffSlotInstance : SerializeData {
    uint8_t SlotId = 0;
    int32_t BuffClassId = 0;
    DateTime ExpireDate;

    int32_t GetActivateBuffClassId(DateTime now) const { return now < ExpireDate ? BuffClassId : 0; }
    static bool CanBuyMore(ClanBuffInfo::ClanBuffType buffType, DateTime buffExpireDate, DateTime now);
    FIELDS(SlotId, BuffClassId, ExpireDate)
};

struct ClanDonationInstance : SerializeData {
    uint32_t PlayerId = 0;
    int32_t DonationClassId = 0;
    uint16_t Count = 0;
    FIELDS(PlayerId, DonationClassId, Count)
};

// A request for help with the study of a clan buff.
struct ClanHelpInstance : SerializeData {
    int32_t BuffClassId = 0;  // 0: no request
    uint8_t BuffLevel = 0;
    DateTime RequestDate;
    uint8_t HelpCount = 0;
    DateTime LevelUpStart;

    virtual const ClanInfo::HelpBuffData& GetInfoData() const;
    bool IsPlayRequesting(DateTime now) const;
    int32_t GetLeftTimeForNewHelpRequest(DateTime now) const;  // in seconds
    FIELDS(BuffClassId, BuffLevel, RequestDate, HelpCount, LevelUpStart)
};

// The same for the buff of a member.
struct ClanMemberHelpInstance : ClanHelpInstance {
    uint32_t PlayerId = 0;

    const ClanInfo::HelpBuffData& GetInfoData() const override;
    FIELDS_AFTER(ClanHelpInstance, PlayerId)
};

// ---- known to the web service only ----

struct ClanInviteInstance {
    uint32_t Seq = 0;
    uint32_t ClanId = 0;
    DateTime InviteDate;
    Text ClanName;
    uint8_t ClanLevel = 0;
    int32_t ClanMark = 0;
    NAMED_FIELDS(Seq, ClanId, InviteDate, ClanName, ClanLevel, ClanMark)
};

struct ClanMemberHelpRecordInstance {
    int32_t BuffClassId = 0;
    uint8_t BuffLevel = 0;
    uint32_t TargetId = 0;
    DateTime HelpDate;
    NAMED_FIELDS(BuffClassId, BuffLevel, TargetId, HelpDate)
};

struct ClanRequestInstance {
    static constexpr int32_t MaxRequestTextLength = 20;

    uint32_t Seq = 0;
    uint32_t PlayerId = 0;
    vyr::Text Name;
    int32_t TotalExp = 0;
    DateTime RequestDate;
    int32_t LeaderUnitClassId = 0;
    std::shared_ptr<PlayerTitleItemInstance> Outline;
    vyr::Text Text;
    NAMED_FIELDS(Seq, PlayerId, Name, TotalExp, RequestDate, LeaderUnitClassId, Outline, Text)
};

struct ClanMemoInstance {
    CLASS_ENUM(MemoType, int32_t, None, Normal, Join = 11, Left, Kick, PromoteSpecial = 22, PromoteSubMaster,
               PromoteMaster, DemoteNormal = 31, DemoteSpecial, DemoteSubMaster)

    // What the memo's text holds, as JSON.
    struct MemoBasic {
        virtual ~MemoBasic() = default;
        vyr::Text PlayerName;
        NAMED_FIELDS(PlayerName)
    };
    struct MemoNormal : MemoBasic {
        vyr::Text Text;
        NAMED_FIELDS_AFTER(MemoBasic, Text)
    };

    uint32_t MemoId = 0;
    uint32_t PlayerId = 0;
    MemoType Type{};
    vyr::Text Memo;
    DateTime WriteTime;

    std::unique_ptr<MemoBasic> GetMemoClass() const;  // of a normal memo a MemoNormal
    NAMED_FIELDS(MemoId, PlayerId, Type, Memo, WriteTime)
};

}  // namespace vyr

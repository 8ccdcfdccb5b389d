// The clan's members, those who ask to join, and a way to invite others. What a member sees of it depends on
// his role.
#pragma once
#include "lobby/clan/LobbyClanWithClanShowTypeBase.h"

namespace vyr {

class LobbyClanWithClanShowTypeMemberInvite;
class LobbyClanWithClanShowTypeMemberList;
class LobbyClanWithClanShowTypeMemberRequests;
class TabRow;

class LobbyClanWithClanShowTypeMember : public LobbyClanWithClanShowTypeBase {
  public:
    CLASS_ENUM(SubTabType, int32_t, MemberList, MemberJoinConfirm, MemberInvite)

    ClanTabType TabType() const override { return ClanTabType::Member; }
    void InitDetail() override;
    void ShowDetail() override;

  private:
    void UpdateTab(int tab);
    void RefreshTabNewIcons();

    Child<TabRow> NAMED(tabs);
    Child<LobbyClanWithClanShowTypeMemberList> NAMED(memberList);
    Child<LobbyClanWithClanShowTypeMemberRequests> NAMED(memberRequests, StartsOff);
    Child<LobbyClanWithClanShowTypeMemberInvite> NAMED(memberInvite, StartsOff);
};

}  // namespace vyr

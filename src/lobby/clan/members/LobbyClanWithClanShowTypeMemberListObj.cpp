/*
 * Draws one member's row and decides which buttons it offers. Init stores the callbacks and makes
 * the face icon; Set may run again for another member and rewrites the row. The player's own row
 * offers leaving, and other rows offer the role change and the kick if MayManage agrees.
 */
#include "lobby/clan/members/LobbyClanWithClanShowTypeMemberListObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/records/ClanInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/clan/ClanTag.h"
#include "ui/ShowProfile.h"
#include "ui/icon/CommonLeaderIcon.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeMemberListObj)

namespace vyr {

// Both need both rights, and a lower role.
static bool MayManage(const ClanMemberInstance& member) {
    const auto& mine = MyPlayer()->PlayerClanMemberMine;
    // The first test stops the chain when the player has no member record. The role comparison is
    // strict, so members of equal role cannot manage each other.
    return mine && ClanInstance::HasPermission(mine->MemberType, ClanPermission::ChangeMemberType) &&
           ClanInstance::HasPermission(mine->MemberType, ClanPermission::KickMember) &&
           member.MemberType < mine->MemberType;
}

void LobbyClanWithClanShowTypeMemberListObj::Init(Actions actions) {
    // The click handlers call these without testing them, so the caller has to fill in all three.
    _actions = std::move(actions);
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 10, 0.4f);
    // Reads the id at the moment of the tap, so the action need not be set again when the row
    // changes its member.
    _leaderIcon->SetClickAction([this] { ShowProfile(_playerId); });
}

void LobbyClanWithClanShowTypeMemberListObj::Set(const ClanMemberInstance& member) {
    _playerId = member.PlayerId;
    bool isMine = _playerId == MyPlayer()->Id;
    _ground->SetName(isMine ? "kit/row:on" : "kit/row");
    _leaderIcon->Set(member.LeaderUnitClassId, member.Outline);
    nameLabel->SetText(FormatText("Lv.{0} {1}", PlayerInstance::GetLevelFromTotalExp(member.TotalExp),
                                  TextChecks::GetPlainName(member.PlayerName.OrEmpty())));
    memberTypeTag->Set(member.MemberType);
    // The last login is shown for others only; the label inside is written either way.
    dateObj->SetActive(!isMine);
    TimeTexts::SetLastLoginTime(*dateLabel, member.LatestLogin);
    weekClanExpLabel->SetText(FormatText("{0:n0}", member.WeekExp));
    // This total is ClanBuffTotalExp, while the level beside the name comes from TotalExp, so the
    // two need not agree.
    totalClanExpLabel->SetText(FormatText("{0:n0}", member.ClanBuffTotalExp));
    leftButton->SetActive(isMine);
    changeMemberTypeButton->SetActive(!isMine && MayManage(member));
    kickButton->SetActive(!isMine && MayManage(member));
    // Comes last, after the texts are written and the buttons are shown or hidden.
    LayOutAgain(*GetObject());
}

}  // namespace vyr

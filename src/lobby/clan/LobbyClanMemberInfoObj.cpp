/*
 * Shows one clan member as a row and sorts lists of them. Init() has to run before Set(), because
 * it makes the leader icon that Set() fills. Set() may then be called again for another member,
 * and a click on the icon opens the profile of the latest one.
 */
#include "lobby/clan/LobbyClanMemberInfoObj.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/records/ClanInstances.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/clan/ClanTag.h"
#include "ui/ShowProfile.h"
#include "ui/icon/CommonLeaderIcon.h"

COMPONENT(vyr::LobbyClanMemberInfoObj)

namespace vyr {

std::vector<LobbyClanMemberInfoObj::Member> LobbyClanMemberInfoObj::Sort(std::vector<Member> members) {
    // Descending by the whole tuple: a higher role with 0 points stands before a lower one with
    // 500, and the week counts only among equal roles, the total only among equal weeks. Full ties
    // keep their order.
    std::ranges::stable_sort(members, std::greater(), [](const Member& member) {
        return std::tuple(member->MemberType.Get(), member->WeekExp, member->TotalExp);
    });
    return members;
}

void LobbyClanMemberInfoObj::Init(bool showLastLoginTimeLabel) {
    _showLastLoginTimeLabel = showLastLoginTimeLabel;
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 30, 0.375f);
    _leaderIcon->SetClickAction([this] { ClickThumbnail(); });
}

void LobbyClanMemberInfoObj::Set(const ClanMemberInstance& member) {
    _playerId = member.PlayerId;
    bool isMine = _playerId == MyPlayer()->Id;
    _ground->SetName(isMine ? "kit/row:on" : "kit/row");
    _leaderIcon->Shirt = TeamColors::ShirtOfLeader(_playerId);
    _leaderIcon->Set(member.LeaderUnitClassId, member.Outline);
    memberLevelLabel->SetText(FormatText("Lv.{0}", PlayerInstance::GetLevelFromTotalExp(member.TotalExp)));
    memberNameLabel->SetText(TextChecks::GetPlainName(member.PlayerName.OrEmpty()));
    ClanMember role = member.MemberType;
    // Roles below SubMaster show no tag.
    memberTypeTag->Set(role >= ClanMember::SubMaster ? role : ClanMember::None);
    lastLoginTimeObj->SetActive(_showLastLoginTimeLabel && !isMine);
    TimeTexts::SetLastLoginTime(*lastLoginTimeLabel, member.LatestLogin);
    weeklyPointLabel->SetText(FormatText("{0:n0}", member.WeekExp));
    // Texts and visible parts have changed by now, so the layout comes last.
    LayOutAgain(*GetObject());
}

void LobbyClanMemberInfoObj::ClickThumbnail() { ShowProfile(_playerId); }

}  // namespace vyr

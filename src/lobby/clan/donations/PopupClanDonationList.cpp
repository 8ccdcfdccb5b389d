/*
 * Fills a popup with one row for each donor. InitDetail tells the list how a row is built and how
 * it is bound to an index; ShowDetail then takes the donors from FindClanDonors and sets the row
 * count. The row callback reads _donors by index, so the vector has to be filled before the count
 * is set. Each row joins the donor's counts with the member record found in the player's clan.
 */
#include "lobby/clan/donations/PopupClanDonationList.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/clan/ClanTag.h"
#include "ui/ShowProfile.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupClanDonationList)
COMPONENT(vyr::PopupClanDonationListObj)

namespace vyr {

void PopupClanDonationList::InitDetail() {
    donorList->dragPanel->Init<PopupClanDonationListObj>(
        [](int, PopupClanDonationListObj& row) { row.Init(); },
        [this](int index, PopupClanDonationListObj& row) { row.Set(_donors[static_cast<size_t>(index)]); });
}

void PopupClanDonationList::ShowDetail() {
    _donors = FindClanDonors();
    donorList->SetCount(static_cast<int>(_donors.size()), true);
}

void PopupClanDonationListObj::Init() {
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 30, 0.375f);
    // Captures the row and not an id, so a tap opens the player stored by the latest Set.
    _leaderIcon->SetClickAction([this] { ShowProfile(_playerId); });
}

// Who has left while the list is open keeps his row.
void PopupClanDonationListObj::Set(const ClanDonor& donor) {
    _playerId = donor.PlayerId;
    goldDonationCountLabel->SetText(LanguageManager::GetText(LanguageKey::NumberCount, donor.GoldCount));
    rubyDonationCountLabel->SetText(LanguageManager::GetText(LanguageKey::NumberCount, donor.RubyCount));
    auto member = MyPlayer()->GetClanMember(donor.PlayerId);
    if (!member) return;
    _leaderIcon->Shirt = TeamColors::ShirtOfLeader(_playerId);
    _leaderIcon->Set(member->LeaderUnitClassId, member->Outline);
    // The level is derived from the total experience, not read from the record.
    levelLabel->SetText(FormatText("Lv.{0}", PlayerInstance::GetLevelFromTotalExp(member->TotalExp)));
    nameLabel->SetText(TextChecks::GetPlainName(member->PlayerName.OrEmpty()));
    memberTypeTag->Set(member->MemberType);
    // Comes after the texts and the role tag, so the layout works from their new contents.
    LayOutAgain(*GetObject());
}

}  // namespace vyr

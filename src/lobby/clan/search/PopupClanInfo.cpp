/*
 * Shows one clan with its members and, where an invitation is given, lets the player answer it.
 * SetDetail keeps a sorted copy of the members, fills the labels and picks the buttons by
 * inviteSeq. Both answers go through AskFirst and then a request that carries inviteSeq; success
 * closes the popup, and a refusal of either goes to ErrorAction, which closes it too.
 */
#include "lobby/clan/search/PopupClanInfo.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/clan/ClanMark.h"
#include "lobby/clan/LobbyClanMemberInfoObj.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/ClanPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupClanInfo)

namespace vyr {

void PopupClanInfo::InitDetail() {
    memberList->dragPanel->Init<LobbyClanMemberInfoObj>(
        [](int, LobbyClanMemberInfoObj& row) { row.Init(false); },
        [this](int index, LobbyClanMemberInfoObj& row) {
            // Rows read the popup's own list by index, so SetDetail has to replace that list
            // before it sets the count.
            row.Set(*_values.members[static_cast<size_t>(index)]);
        });
}

void PopupClanInfo::SetDetail(const Values& values) {
    _values = values;
    // Only the popup's copy is sorted; the caller's list keeps its order.
    _values.members = LobbyClanMemberInfoObj::Sort(std::move(_values.members));
    const ClanInstance& clan = *_values.clan;
    clanMark->Set(clan.Mark);
    levelLabel->SetText(FormatText("Lv.{0}", clan.ClanLevel));
    nameLabel->SetText(TextChecks::GetPlainName(clan.Name.OrEmpty()));
    LayOutAgain(*nameObj);
    descriptionLabel->SetText(TextChecks::GetPlainText(clan.ClanDesc.OrEmpty()));
    memberCountLabel->SetText(
        FormatText("{0}/{1}", _values.members.size(), ClanRules::GetMaxClanMemberCount(clan)));
    totalPointLabel->SetText(FormatText("{0:n0}", clan.TotalExp));
    weeklyPointLabel->SetText(FormatText("{0:n0}", clan.WeekExp));
    memberList->SetCount(static_cast<int>(_values.members.size()), true);
    bool isInvite = values.inviteSeq != 0;
    // Either the plain OK button shows or the pair that declines and accepts, never both.
    okButton->SetActive(!isInvite);
    declineButton->SetActive(isInvite);
    acceptButton->SetActive(isInvite);
}

// ---- an invitation ----

void PopupClanInfo::ClickAcceptBtn() {
    AskFirst(LanguageKey::ClanInviteAcceptConfirm, &PopupClanInfo::Accept);
}
void PopupClanInfo::ClickDeclineBtn() {
    AskFirst(LanguageKey::ClanInviteDeclineConfirm, &PopupClanInfo::Decline);
}

// The question names the clan, and the request is sent only from the bound answer, so nothing goes
// out before the player agrees.
void PopupClanInfo::AskFirst(LanguageKey question, void (PopupClanInfo::*answer)()) {
    std::string name = TextChecks::GetPlainName(_values.clan->Name.OrEmpty());
    FrontUiManager::ShowCommonPopup(LanguageManager::GetText(LanguageKey::ClanInviteInfoBtnText),
                                    LanguageManager::GetText(question, name), Bound(this, answer), nullptr);
}

void PopupClanInfo::Accept() {
    RequestClanAcceptInviteRequest order;
    order.InviteSeq = _values.inviteSeq;
    Ask(this, order, &PopupClanInfo::ResultAccept, &PopupClanInfo::ErrorAction);
}

void PopupClanInfo::ResultAccept() {
    Close();
    // Without a lobby nothing more happens, and a player who is already in the clan scene stays
    // there.
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (lobby && !lobby->IsCurrent(SceneType::LobbyClan)) lobby->ChangeLobbyScene(SceneType::LobbyClan);
}

void PopupClanInfo::Decline() {
    RequestClanDenyInviteRequest order;
    order.InviteSeq = _values.inviteSeq;
    Ask(this, order, &PopupClanInfo::Close, &PopupClanInfo::ErrorAction);
}

// One that no longer exists leaves the player's list; any other can still be answered.
void PopupClanInfo::ErrorAction(ResultCode code) {
    bool isGone = code == ResultCode::ClanNotFound || code == ResultCode::ClanRemoved ||
                  code == ResultCode::ClanInviteNotFound;
    // This comes before the early return below, so a dead invitation is dropped even for codes
    // that bring no toast here.
    if (isGone) MyPlayer()->RemoveClanInviteInstance(_values.inviteSeq);
    Close();
    if (ClanRules::IsForceClanErrorProcessing(code)) return;
    std::string text = ClanRules::GetClanErrorText(code);
    if (!text.empty()) FrontUiManager::ShowToast(text);
}

}  // namespace vyr

/*
 * Shows one request for help as a row and passes the help on when the button is tapped. Set keeps
 * the request twice, as it came and cast to a member's request; whether that cast gave anything
 * decides everywhere between a member's and the clan's. IsMine and IsAlreadyHelped are worked out
 * at each use, so ClickHelpBtn goes by the state at the tap and not by the one drawn. It makes the
 * refusals itself and leaves the sending to _helpAction.
 */
#include "lobby/chat/clan/PopupChatClanHelpObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/ClanInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/chat/ChatSpeaker.h"
#include "lobby/clan/ClanMark.h"
#include "ui/ResourceManager.h"
#include "ui/ShowProfile.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupChatClanHelpObj)

namespace vyr {

void PopupChatClanHelpObj::Set(std::shared_ptr<ClanHelpInstance> help, HelpAction helpAction) {
    _help = std::move(help);
    // Must come before the steps below, as IsMine and the choice of name, tag and picture read it.
    _memberHelp = std::dynamic_pointer_cast<ClanMemberHelpInstance>(_help);
    _helpAction = std::move(helpAction);
    const ClanInfo::HelpBuffData& rules = _help->GetInfoData();
    // The player's own request has neither a face nor a mark, as the mark belongs to the clan's
    // request.
    speaker->SetActive(_memberHelp && !IsMine());
    clanMark->SetActive(!_memberHelp);
    _memberHelp ? SetPlayerInfo() : SetClanInfo();
    buffTypeSprite->SetName(_memberHelp ? "kit/tag:sky" : "kit/tag:coral");
    buffTypeLabel->SetText(LanguageManager::GetText(IsMine()      ? LanguageKey::ClanBuffTabMine
                                                    : _memberHelp ? LanguageKey::ClanMember
                                                                  : LanguageKey::ClanBuffTabClan));
    const ClanBuffInfo* buff = InfoManager::ClanBuffInfos().Find(_help->BuffClassId);
    buffTexture->SetActive(buff != nullptr);
    if (buff) ResourceManager::SetClanBuffIconTexture(*buffTexture, buff->IconId);
    // At least 1, because it divides below: a limit of 0 in the table reads as 0/1 while nobody
    // has helped.
    int32_t most = std::max<int32_t>(1, rules.MaxReceiveHelpInOneRequest);
    helpCountLabel->SetText(FormatText("{0}/{1}", _help->HelpCount, most));
    helpCountProgress->SetValue(static_cast<float>(_help->HelpCount) / static_cast<float>(most));
    // With 3 of 5 the bar stands at 0.6 in Mint; at 5 of 5 it is full and turns to Sun.
    helpCountProgress->SetTint(_help->HelpCount < most ? LookTint::Mint : LookTint::Sun);
    SetRemainTime();
    SetButton();
}

// False for the clan's request too, so callers need not look at _memberHelp first.
bool PopupChatClanHelpObj::IsMine() const { return _memberHelp && _memberHelp->PlayerId == MyPlayer()->Id; }

bool PopupChatClanHelpObj::IsAlreadyHelped() const {
    return _memberHelp ? ClanRules::IsAlreadyHelpMember(*_memberHelp) : ClanRules::IsAlreadyHelpClan(*_help);
}

void PopupChatClanHelpObj::SetPlayerInfo() {
    if (IsMine()) return nameLabel->SetText(MyPlayer()->Name.OrEmpty());
    // May find nobody. The name is then empty, and the tap still works because it keeps the id
    // alone.
    auto member = MyPlayer()->GetClanMember(_memberHelp->PlayerId);
    speaker->Set(member.get());
    speaker->SetClickAction([id = _memberHelp->PlayerId] { ShowProfile(id); });
    nameLabel->SetText(member ? TextChecks::GetPlainName(member->PlayerName.OrEmpty()) : "");
}

void PopupChatClanHelpObj::SetClanInfo() {
    const auto& clan = MyPlayer()->PlayerClan;
    nameLabel->SetText(clan ? TextChecks::GetPlainName(clan->Name.OrEmpty()) : "");
    if (clan) clanMark->Set(clan->Mark);
}

void PopupChatClanHelpObj::SetRemainTime() {
    // A request made at 10:00 with a term of 8 hours has 30 minutes left at 17:30. From the last
    // minute on, and also past the end, the text for a moment is shown.
    TimeSpan left =
        _help->RequestDate.AddHours(_help->GetInfoData().RequestHelpTermHours) - InfoManager::Now();
    remainTimeLabel->SetText(left.TotalMinutes() < 1 ? LanguageManager::GetText(LanguageKey::RemainTimeMoment)
                                                     : TimeTexts::GetRemainTimeString(left));
}

void PopupChatClanHelpObj::SetButton() {
    using enum LanguageKey;
    bool canHelp = !IsMine() && !IsAlreadyHelped();
    helpButton->GetComponent<Sprite>()->SetName(canHelp ? "kit/button:sky" : "kit/button:grey");
    helpButtonLabel->SetText(LanguageManager::GetText(
        canHelp ? ClanBuffHelp : IsMine() ? ClanBuffHelpMine : ClanBuffHelpAlready));
}

void PopupChatClanHelpObj::ClickHelpBtn() {
    using enum LanguageKey;
    // The grey button can still be tapped, and the tap then tells why. The order of the checks is
    // that of the button's texts: an own request first, then one already helped.
    if (IsMine()) return FrontUiManager::ShowToast(CannotHelpBuffMine);
    if (IsAlreadyHelped()) return FrontUiManager::ShowToast(CannotHelpBuffAlready);
    const auto& mine = MyPlayer()->PlayerClanMemberMine;
    // Without the player's member record there are no counts to compare, so this is handled as not
    // being a member.
    if (!mine) {
        ClanRules::IsForceClanErrorProcessing(ResultCode::ClanNotMember);
        return;
    }
    int32_t most = _help->GetInfoData().MaxPlayHelpInOneDay;
    // Help for members and for the clan is counted apart. With a limit of 10 a count of 9 still
    // passes and 10 is refused.
    if ((_memberHelp ? mine->HelpMemberCnt : mine->HelpClanCnt) >= most)
        return FrontUiManager::ShowToast(LanguageManager::GetText(
            _memberHelp ? CannotHelpBuffMemberCount : CannotHelpBuffClanCount, most));
    _helpAction(_memberHelp ? _memberHelp->PlayerId : 0, _help->BuffClassId);
}

}  // namespace vyr

/*
 * Shows the player's clan in a form and sends the edits of those who have the permission.
 * ClickChangeSettingBtn compares the form with the stored clan and asks the server only if
 * something differs; the answer replaces the stored clan, and ShowDetail then fills the form from
 * it again.
 */
#include "lobby/clan/settings/LobbyClanWithClanShowTypeSetting.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "engine/input/TouchBox.h"
#include "lobby/clan/ClanForm.h"
#include "lobby/clan/LobbyClanManager.h"
#include "net/web/ClanMessages.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeSetting)

namespace vyr {

// A player without a member record may change nothing.
static bool MayChange() {
    const auto& mine = MyPlayer()->PlayerClanMemberMine;
    return mine && ClanInstance::HasPermission(mine->MemberType, ClanPermission::ClanChangeInfo);
}

void LobbyClanWithClanShowTypeSetting::InitDetail() { form->Init(); }

// The player must have a clan here, as PlayerClan is dereferenced.
void LobbyClanWithClanShowTypeSetting::ShowDetail() {
    form->Set(*MyPlayer()->PlayerClan, MayChange());
    clanChangeSettingButton->SetActive(MayChange());
}

// Without a description the clan keeps the one that it has.
void LobbyClanWithClanShowTypeSetting::ClickChangeSettingBtn() {
    const auto& clan = MyPlayer()->PlayerClan;
    if (!clan || !MyPlayer()->PlayerClanMemberMine) return Manager().TellError(ResultCode::ClanNotMember);
    if (!MayChange()) return FrontUiManager::ShowToast(LanguageKey::NotHaveClanPermission);
    const std::string& text = form->Description();
    // The stored text goes through GetSingleLineText first, so a difference that this removes does
    // not count as a change.
    bool isOtherText = !text.empty() && text != TextChecks::GetSingleLineText(clan->ClanDesc.OrEmpty());
    bool isChanged = isOtherText || form->NeedLevel() != clan->NeedLevel || form->State() != clan->State ||
                     form->Mark() != clan->Mark;
    // The description is checked only when it is new, so a stored text that would fail the check
    // does not block a change of mark, state or level.
    if (!isChanged || (isOtherText && !TextChecks::CheckClanDescription(text))) return;
    WebRequestClanChangeInfo order;
    order.ClanId = clan->ClanId;
    order.Mark = form->Mark();
    order.State = form->State();
    order.NeedLevel = form->NeedLevel();
    if (isOtherText) order.Desc = text;
    Ask(this, order, &LobbyClanWithClanShowTypeSetting::ResultClanChangeInfo,
        &LobbyClanWithClanShowTypeSetting::ErrorClanChangeInfo);
}

void LobbyClanWithClanShowTypeSetting::ResultClanChangeInfo(const WebResponseClanChangeInfo& answer) {
    // An answer may lack the clan; the form then goes back to the record that the player already
    // has.
    if (answer.Clan) MyPlayer()->SetPlayerClan(answer.Clan);
    FrontUiManager::ShowNews(LanguageKey::ChangeClanInfoSuccess);
    ShowDetail();
}

void LobbyClanWithClanShowTypeSetting::ErrorClanChangeInfo(int32_t error) { Manager().TellError(error); }

}  // namespace vyr

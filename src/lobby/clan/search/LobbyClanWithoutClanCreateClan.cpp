/*
 * Checks a form, sends the request to found a clan and deals with the answer. ClickCreateBtn stops
 * at the first failed check, before anything is sent. Success resets the form, while an error
 * leaves the entries in place for another try.
 */
#include "lobby/clan/search/LobbyClanWithoutClanCreateClan.h"

#include "client/Ask.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/ConstantInfo.h"
#include "engine/input/TouchBox.h"
#include "lobby/clan/ClanForm.h"
#include "lobby/clan/LobbyClanManager.h"
#include "net/packets/ClanPackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::LobbyClanWithoutClanCreateClan)

namespace vyr {

void LobbyClanWithoutClanCreateClan::Init(LobbyClanManager& manager) {
    _manager = &manager;
    form->Init();
    form->SetNew();
    // The same constant is shown here and tested on the click.
    clanCreatePrice->Set(PropertyType::Gold, ConstantInfo::Clan.CreateGoldPrice);
}

bool LobbyClanWithoutClanCreateClan::CheckForm() const {
    // The comma shows the toast and then returns false. Empty fields are caught first, so they get
    // their own message before the checks on the content.
    if (form->Name().empty()) return FrontUiManager::ShowToast(LanguageKey::ClanNameEmpty), false;
    if (form->Description().empty())
        return FrontUiManager::ShowToast(LanguageKey::ClanDescriptionEmpty), false;
    return TextChecks::CheckClanName(form->Name()) && TextChecks::CheckClanDescription(form->Description());
}

void LobbyClanWithoutClanCreateClan::ClickCreateBtn() {
    // Gold is looked at only once the form is in order, so one tap does not raise both complaints.
    if (!CheckForm() || !Supply::HasProperty(PropertyType::Gold, ConstantInfo::Clan.CreateGoldPrice)) return;
    RequestClanCreate order;
    order.ClanName = form->Name();
    order.State = form->State();
    order.ClanMark = form->Mark();
    order.NeedLevel = form->NeedLevel();
    order.ClanDesc = form->Description();
    Ask(this, order, &LobbyClanWithoutClanCreateClan::ResultClanCreate,
        &LobbyClanWithoutClanCreateClan::ErrorClanCreate);
}

void LobbyClanWithoutClanCreateClan::ResultClanCreate() { form->SetNew(); }

void LobbyClanWithoutClanCreateClan::ErrorClanCreate(ResultCode code) {
    // A taken name is answered with a toast here; other codes go to the manager.
    if (code == ResultCode::ClanNameDuplicated)
        return FrontUiManager::ShowToast(ClanRules::GetClanErrorText(code));
    _manager->TellError(code);
}

}  // namespace vyr

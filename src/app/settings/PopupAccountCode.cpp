/*
 * Swaps the account on this device for one found by nickname and code. ClickOk sends both,
 * TakeAccount receives the player's id and key, and only after a further OK is that account stored
 * and the game restarted.
 */
#include "app/settings/PopupAccountCode.h"

#include "app/Account.h"
#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/rules/TextChecks.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/TextInput.h"
#include "net/packets/AccountPackets.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupAccountCode)

namespace vyr {

void PopupAccountCode::InitDetail() {
    // Submitting the name leads on to the code; submitting the code does the same as the OK
    // button.
    nameInput->Submitted.Add([this] { codeInput->Select(); });
    codeInput->Submitted.Add(this, &PopupAccountCode::ClickOk);
}

void PopupAccountCode::ShowDetail() {
    nameInput->SetValue("");
    codeInput->SetValue("");
}

void PopupAccountCode::ClickOk() {
    RequestAccountGetPlayerIdByCode order;
    order.Name = std::string(Trim(nameInput->Value()));
    order.AccountCode = TextChecks::GetCode(codeInput->Value());
    Ask(this, order, &PopupAccountCode::TakeAccount);
}

// The account that played here before can be had again by its platform or a code only.
void PopupAccountCode::TakeAccount(const ResponseAccountGetPlayerIdByCode& answer) {
    Account other{.Id = answer.PlayerId, .IdKey = answer.IdKey.OrEmpty()};
    // Holds its own copy of the account, as the answer is gone by the time OK is pressed. If
    // TryStore returns false, there is no restart.
    auto load = [other] {
        if (other.TryStore()) GameManager::RestartGame();
    };
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::AccountNoticeSocialLinkExist),
                                    load, nullptr);
}

}  // namespace vyr

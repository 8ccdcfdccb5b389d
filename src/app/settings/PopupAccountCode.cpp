#include "app/settings/PopupAccountCode.h"

#include <algorithm>

#include "app/Account.h"
#include "app/GameManager.h"
#include "client/Ask.h"
#include "core/common/Numbers.h"
#include "engine/widgets/TextInput.h"
#include "net/packets/AccountPackets.h"

COMPONENT(vyr::PopupAccountCode)

namespace vyr {

void PopupAccountCode::InitDetail() {
    nameInput->Submitted.Add([this] { codeInput->Select(); });
    codeInput->Submitted.Add(this, &PopupAccountCode::ClickOk);
}

void PopupAccountCode::ShowDetail() {
    nameInput->SetValue("");
    codeInput->SetValue("");
}

void PopupAccountCode::ClickOk() {
    std::string code(Trim(codeInput->Value()));
    std::ranges::transform(code, code.begin(),
                           [](char c) { return c >= 'a' && c <= 'z' ? char(c - 32) : c; });
    RequestAccountGetPlayerIdByCode order;
    order.Name = std::string(Trim(nameInput->Value()));
    order.AccountCode = code;
    Ask(this, order, &PopupAccountCode::TakeAccount);
}

// The account that played here before can be had again by its platform or a code only; the page has asked.
void PopupAccountCode::TakeAccount(const ResponseAccountGetPlayerIdByCode& answer) {
    Account{.Id = answer.PlayerId, .IdKey = answer.IdKey.OrEmpty()}.Store();
    GameManager::RestartGame();
}

}  // namespace vyr

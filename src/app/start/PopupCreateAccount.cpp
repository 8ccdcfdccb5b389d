/*
 * Takes a name for a new player, asks the web server for an account and stores the answer on the
 * device. RefreshCount only advises while the player types; ClickOk makes the check that decides
 * whether a request goes out. The account in _values carries the outcome: TakeAnswer fills in its
 * Id, and AfterCloseDetail chooses the callback by whether that Id is zero.
 */
#include "app/start/PopupCreateAccount.h"

#include "app/GameManager.h"
#include "app/PlayerPrefs.h"
#include "client/rules/TextChecks.h"
#include "core/common/Numbers.h"
#include "core/common/Utf8.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/Device.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "net/HttpManager.h"
#include "net/web/AccountMessages.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupCreateAccount)

namespace vyr {

constexpr int MinNameLength = 2, MaxNameLength = 12;

void PopupCreateAccount::InitDetail() {
    infoLabel->SetText(LanguageManager::GetText(LanguageKey::CreateAccountInfoText));
    nameInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
    nameInput->SetLimit(MaxNameLength);
    nameInput->Changed.Add([this] { RefreshCount(); });
    nameInput->Submitted.Add([this] { ClickOk(); });
}

void PopupCreateAccount::ShowDetail() { RefreshCount(); }

// And what is wrong with the name.
void PopupCreateAccount::RefreshCount() {
    // Trimmed as in ClickOk, so the count fits the name that is sent: " Bo " counts as 2.
    std::string name(Trim(nameInput->Value()));
    // An empty field shows the plain rule, so the popup does not open with an error.
    ruleLabel->SetText(
        name.empty() || TextChecks::IsMatchName(name)
            ? LanguageManager::GetText(LanguageKey::NewAccountLengthError, MinNameLength, MaxNameLength)
            : "[FFA8A8]" + LanguageManager::GetText(LanguageKey::NewAccountWrongError) + "[-]");
    countLabel->SetText(LanguageManager::GetText(LanguageKey::StartNameLength,
                                                 CountCharacters(name), MaxNameLength));
}

void PopupCreateAccount::ClickOk() {
    std::string name(Trim(nameInput->Value()));
    if (!TextChecks::CheckNickNames(name)) return;
    WebRequestAccountCreate order;
    order.Name = name;
    order.Platform = _values.account.Platform;
    order.SocialId = _values.account.SocialId;
    order.StoreType = StoreType::Google;
    order.Adid = Device::Id();
    HttpManager::GetInstance()->RequestToWebServer(order, Bound(this, &PopupCreateAccount::TakeAnswer),
                                                   false);
}

void PopupCreateAccount::TakeAnswer(int32_t error, const WebResponseAccountCreate& answer) {
    // A name that is taken leaves the popup open for another try. Other errors go to the common
    // handling, which gets the restart as its callback.
    if (error == static_cast<int32_t>(WebPacketResult::DuplicateName)) {
        return FrontUiManager::ShowCommonPopup("",
                                               LanguageManager::GetWebError(WebPacketResult::DuplicateName));
    }
    if (error) return HttpManager::GetInstance()->PlayErrorMessage(error, GameManager::RestartGame);
    _values.account.Id = answer.Id;
    _values.account.IdKey = answer.IdKey.OrEmpty();
    // Has to be read before the delete. It is written back after TryStore, whether or not that
    // succeeded.
    bool hasSeenPrologue = PlayerPrefs::GetLocalBool(PlayerPrefKey::PrologueSeen, false);
    PlayerPrefs::DeleteLocalValue(PlayerPrefKey::PrologueSeen);  // seen before there was an account
    bool isStored = _values.account.TryStore();
    PlayerPrefs::SetLocalValue(PlayerPrefKey::PrologueSeen, hasSeenPrologue);
    if (isStored) return Close();
    // The popup stays open after a failed store. With an Id left in place, closing it later would
    // call created instead of closed.
    _values.account.Id = 0;  // there is none here yet
}

void PopupCreateAccount::AfterCloseDetail() {
    std::function<void()> end = _values.account.Id ? _values.created : _values.closed;
    // Emptied before the callback runs, since the callback may show this popup again with new
    // values.
    _values = {};
    if (end) end();
}

}  // namespace vyr

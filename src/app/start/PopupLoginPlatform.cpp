/*
 * Asks for the name and password of a platform account and posts them to the web server. ClickOk
 * starts a routine that waits for the answer, and TakeAnswer then either closes the popup or shows
 * a toast and leaves it open for another try. The outcome lies in _socialId alone:
 * AfterCloseDetail calls signedIn if it is filled, and otherwise cancelled.
 */
#include "app/start/PopupLoginPlatform.h"

#include "app/Account.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "net/web/PlatformSignIn.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupLoginPlatform)

namespace vyr {

void PopupLoginPlatform::InitDetail() {
    for (TextInput* input : {nameInput.Get(), passwordInput.Get()}) {
        input->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
        input->SetLimit(40);
    }
    passwordInput->SetSecret(true);
    nameInput->Submitted.Add([this] { passwordInput->Select(); });
    passwordInput->Submitted.Add([this] { ClickOk(); });
}

void PopupLoginPlatform::ShowDetail() {
    // An id left from an earlier showing would turn a cancel into a sign-in.
    _socialId.clear();
    passwordInput->SetValue("");
    titleLabel->SetText(EnumName(_values.platform));
    bool isKnown = !_values.formerId.empty();
    // Without a former id the name field stays as it is; only the password is always emptied.
    if (isKnown) nameInput->SetValue(SocialIds::NameOf(_values.formerId));
    infoLabel->SetText(LanguageManager::GetText(isKnown ? LanguageKey::PlatformPasswordOld
                                                        : LanguageKey::PlatformPasswordNew));
}

void PopupLoginPlatform::ClickOk() {
    // Only the name is trimmed for this check, so a password made of spaces passes.
    if (Trim(nameInput->Value()).empty() || passwordInput->Value().empty())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::PlatformLoginFail));
    StartRoutine(_signIn, CoSignIn());
}

Routine PopupLoginPlatform::CoSignIn() {
    // Id and key come from the account stored on this device, since _values brings only the
    // platform and the former social id.
    Account account = Account::Stored();
    PlatformOrder order{_values.platform, nameInput->Value(), passwordInput->Value(), account.Id,
                        account.IdKey};
    _web.Post(InfoManager::ServerInfo().WebServer.HttpAddress + PlatformOrder::Path,
              WebClient::FormField("Text", ToJson(order)));
    std::optional<WebAnswer> answer;
    while (!(answer = _web.TakeAnswer())) co_await NextFrame();
    TakeAnswer(*answer);
}

void PopupLoginPlatform::TakeAnswer(const WebAnswer& raw) {
    PlatformAnswer answer;
    try {
        // If the request failed, nothing is read and the switch below works on a default answer.
        if (raw.IsSuccess()) ReadJson(raw.Body, answer);
    } catch (const Error& error) {
        Log::Warning(std::string("the platform's answer can't be read: ") + error.what());
    }
    auto tell = [](LanguageKey text) { FrontUiManager::ShowToast(LanguageManager::GetText(text)); };
    switch (answer.Result) {
        case PlatformResult::SignedIn: _socialId = answer.SocialId; return Close();
        case PlatformResult::WrongPassword: return tell(LanguageKey::PlatformPasswordWrong);
        case PlatformResult::OnlyOnOldDevice: return tell(LanguageKey::PlatformPasswordOtherDevice);
        case PlatformResult::Failed:
            // Tells a refusal by the server from a request that did not get through.
            return tell(raw.IsSuccess() ? LanguageKey::PlatformLoginFail : LanguageKey::CheckNetwork);
    }
}

void PopupLoginPlatform::AfterCloseDetail() {
    // The routine may still be waiting, and a late answer must not reach a closed popup.
    _signIn.Stop();
    // Moved out first, because a callback may lead to this popup being shown again. The signedIn
    // function must be set, while cancelled may be empty.
    Values values = std::exchange(_values, {});
    if (!_socialId.empty())
        values.signedIn(_socialId);
    else if (values.cancelled)
        values.cancelled();
}

}  // namespace vyr

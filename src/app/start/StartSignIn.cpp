/*
 * Lets the player pick a platform or play as a guest, and hands the pick to the function given to
 * Show once the terms are agreed to.
 */
#include "app/start/StartSignIn.h"

#include "app/GameManager.h"
#include "app/ServiceTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Toggle.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::StartSignIn)

namespace vyr {

void StartSignIn::OnWake() {
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::LoginPlatformPopupTitle));
    termsLabel->SetText(LanguageManager::GetText(LanguageKey::StartAgree));
    agreeToggle->SetValue(GameManager::GetLocalBool(PlayerPrefKey::TermsAgreed, false));
}

void StartSignIn::Show(std::function<void(LoginPlatformType)> chosen) {
    _chosen = std::move(chosen);
    On();
}

void StartSignIn::Choose(LoginPlatformType platform) {
    if (!agreeToggle->Value())
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::ServiceAgreeText));
    GameManager::SetLocalValue(PlayerPrefKey::TermsAgreed, true);
    Off();
    // The field is emptied before the function runs, so that function may call Show again without
    // its new one being lost.
    std::exchange(_chosen, nullptr)(platform);
}

void StartSignIn::ClickTerms() { ServiceTexts::ShowTerms(); }

}  // namespace vyr

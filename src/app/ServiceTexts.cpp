/*
 * Shows a short legal text from the game's own files in a popup, in the player's language, with a
 * button that leads to the full page.
 */
#include "app/ServiceTexts.h"

#include "app/GameManager.h"
#include "core/common/Files.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Engine.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

static void ShowServiceText(LanguageKey title, const std::string& name, void (*goToPage)()) {
    // The language code in lower case picks the file: a code named En gives
    // BuiltIn/Text/terms_en.txt. If the file can't be read, the popup still opens, with an empty
    // text, so the way to the page remains.
    std::string file = "BuiltIn/Text/" + name + "_" + ToLower(EnumName(LanguageManager::Code())) + ".txt";
    FrontUiManager::ShowCommonPopup({.title = LanguageManager::GetText(title),
                                     .text = ReadTextFile(Engine::AssetPath(file)).value_or(""),
                                     .okText = LanguageManager::GetText(LanguageKey::Ok),
                                     .cancelText = LanguageManager::GetText(LanguageKey::DetailView),
                                     .cancel = goToPage,
                                     .hasCancel = true});
}

void ServiceTexts::ShowTerms() {
    ShowServiceText(LanguageKey::SettingTermsOfService, "terms", GameManager::GotoTermsUrl);
}
void ServiceTexts::ShowPrivacy() {
    ShowServiceText(LanguageKey::SettingPrivacyPolicy, "privacy", GameManager::GotoPrivacyUrl);
}

}  // namespace vyr

/*
 * Switches between an account page and a system page. ShowDetail reads from the values whether
 * both are offered or the system page alone, without tabs. SelectTab shows one page, hides the
 * other and refreshes the visible one.
 */
#include "app/settings/PopupLobbyHomeSetting.h"

#include "app/settings/SettingAccountPage.h"
#include "app/settings/SettingSystemPage.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupLobbyHomeSetting)

namespace vyr {

// These are positions in the list given to SetTabs, so both orders must agree.
constexpr int AccountTab = 0, SystemTab = 1;

void PopupLobbyHomeSetting::InitDetail() {
    tabs->SetTabs(
        {LanguageManager::GetText(LanguageKey::Account), LanguageManager::GetText(LanguageKey::System)},
        {"kit/icon account/F004", "kit/icon cog/F493"});
    tabs->Chosen.Add(this, &PopupLobbyHomeSetting::SelectTab);
}

void PopupLobbyHomeSetting::ShowDetail() {
    tabs->SetActive(_values.isAll);
    SelectTab(_values.isAll ? AccountTab : SystemTab);
}

void PopupLobbyHomeSetting::SelectTab(int index) {
    tabs->Select(index);
    accountPage->SetActive(index == AccountTab);
    systemPage->SetActive(index == SystemTab);
    index == AccountTab ? accountPage->Refresh() : systemPage->Refresh();
}

void PopupLobbyHomeSetting::AfterCloseDetail() {
    // Emptied before the call, so that new values set by the callback are not wiped afterwards.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr

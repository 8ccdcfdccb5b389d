/*
 * Switches between finding and founding a clan through two tabs. A tap on a tab and a call to Show
 * both end in UpdateTab, which keeps the tab row and the visible view in step. Init has to run
 * first, as it fills the tabs and hands the manager to both views.
 */
#include "lobby/clan/search/LobbyClanWithoutClan.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "lobby/clan/search/LobbyClanWithoutClanCreateClan.h"
#include "lobby/clan/search/LobbyClanWithoutClanFindClan.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::LobbyClanWithoutClan)

namespace vyr {

// The values are used as tab indexes, so their order has to match the list given to SetTabs.
enum class WithoutClanTab { FindClan, CreateClan };

void LobbyClanWithoutClan::Init(LobbyClanManager& manager) {
    tabs->SetTabs({LanguageManager::GetText(LanguageKey::ClanFindTab),
                   LanguageManager::GetText(LanguageKey::ClanCreateTab)},
                  {"kit/glyph magnify/F349", "kit/glyph flag/F23B"});
    tabs->Chosen.Add(this, &LobbyClanWithoutClan::UpdateTab);
    findClan->Init(manager);
    createClan->Init(manager);
}

void LobbyClanWithoutClan::Show() {
    On();
    UpdateTab(static_cast<int>(WithoutClanTab::FindClan));
}

void LobbyClanWithoutClan::UpdateTab(int tab) {
    bool isFinding = tab == static_cast<int>(WithoutClanTab::FindClan);
    tabs->Select(tab);
    createClan->SetActive(!isFinding);
    findClan->SetActive(isFinding);
    // Called after the view is switched on. Founding has no such step, so its form keeps what was
    // typed.
    if (isFinding) findClan->Show();
}

}  // namespace vyr

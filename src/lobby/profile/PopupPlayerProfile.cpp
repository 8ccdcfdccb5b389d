/*
 * Holds one player's profile for its pages and shows one page at a time. InitDetail sets up the
 * tabs and links the pages to the popup; SetDetail stores an answer, lets every page take it in
 * and opens the first tab. Changing tabs afterwards only switches which page is active.
 */
#include "lobby/profile/PopupPlayerProfile.h"

#include "client/MyPlayer.h"
#include "client/ClientPlayerInstance.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "lobby/profile/PopupPlayerProfileMain.h"
#include "lobby/profile/PopupPlayerProfileRecord.h"
#include "lobby/profile/PopupPlayerProfileTeam.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupPlayerProfile)
COMPONENT(vyr::PopupPlayerProfileTabBase)

namespace vyr {

void PopupPlayerProfileTabBase::Init(PopupPlayerProfile& manager) {
    // Comes before InitDetail so that a page can already call Manager() there.
    _manager = &manager;
    InitDetail();
}

void PopupPlayerProfile::InitDetail() {
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    // Texts, glyphs and the page types in the header share one order, since the tab number is the
    // page index.
    tabs->SetTabs({text(LanguageKey::PlayerProfileTabMain), text(LanguageKey::PlayerProfileTabRecord),
                   text(LanguageKey::PlayerProfileTabTeam)},
                  {"kit/glyph account/F004", "kit/glyph chart-bar/F128", "kit/glyph account-multiple/F00E"});
    tabs->Chosen.Add(this, &PopupPlayerProfile::UpdateTabType);
    for (PopupPlayerProfileTabBase& page : pages) page.Init(*this);
}

void PopupPlayerProfile::SetDetail(const Values& values) {
    _values = values;
    // Profile() and PlayerTitle() dereference these, so empty records fill the gaps before a page
    // reads them.
    if (!_values.Profile) _values.Profile = std::make_shared<ProfileInstance>();
    if (!_values.PlayerTitle) _values.PlayerTitle = std::make_shared<PlayerTitleInstance>();
    for (PopupPlayerProfileTabBase& page : pages) page.SetDetail();
    UpdateTabType(0);
}

void PopupPlayerProfile::SetPlayerTitle(std::shared_ptr<PlayerTitleInstance> title) {
    if (title) _values.PlayerTitle = std::move(title);
}

bool PopupPlayerProfile::IsMyProfile() const { return Profile().PlayerId == MyPlayer()->Id; }

void PopupPlayerProfile::UpdateTabType(int tab) {
    tabs->Select(tab);
    for (int i = 0; i < pages.Count(); i++) pages[i].SetActive(i == tab);
}

void PopupPlayerProfile::AfterCloseDetail() {
    // Emptied before the call, so the action can set a new one without losing it.
    if (auto action = std::exchange(_closeAction, nullptr)) action();
}

}  // namespace vyr

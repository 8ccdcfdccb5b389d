/*
 * Runs a scene of three tabs, for players, coaches and schools, and gives the two character lists
 * one shared order. InitDetail reads the scene's argument, wires the parts and opens the first
 * tab; later taps go through CoChangeTab, which fades the list, resets the order and selects.
 * SelectCharacterType sets _currentCharacterType, on which titles, help, offered orders and
 * Refresh depend. The lists reach back through IsBook, Order and ShowCount.
 */
#include "lobby/character/inven/LobbyCharacterInvenManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SceneShortcuts.h"
#include "client/rules/UnitOrder.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetTween.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/LobbyCharacterInvenCoach.h"
#include "lobby/character/inven/LobbyCharacterInvenUnit.h"
#include "lobby/character/school/LobbyCharacterInvenSchoolCollection.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::LobbyCharacterInvenManager)

namespace vyr {

ShowLobbyContainerType LobbyCharacterInvenManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}

std::string LobbyCharacterInvenManager::BackMainText() const {
    // The school tab is tested before the mode, so it has the same title in the album and outside
    // it.
    return LanguageManager::GetText(IsSchool() ? LanguageKey::SchoolCollection
                                    : IsBook() ? LanguageKey::CharacterBook
                                               : LanguageKey::LobbyMainMenuLobbyCharacterInven);
}

std::string LobbyCharacterInvenManager::BackSubText() const {
    if (IsSchool()) return "SCHOOL COLLECTION";
    return IsBook() ? "ALBUM" : "PLAYERS";
}

HelpType LobbyCharacterInvenManager::GetHelpType() const {
    if (IsSchool()) return HelpType::SchoolCollection;
    return IsBook() ? HelpType::Book : HelpType::UnitInven;
}

void LobbyCharacterInvenManager::InitDetail() {
    auto* arg = GetSceneArg<SceneLobbyCharacterInvenArg>();
    // Comes first, because the cards, the orders and the quest count below depend on IsBook.
    // Without an argument, or with None, the mode stays Upgrade.
    if (arg && arg->ModeType != ModeType::None) _mode = arg->ModeType;
    ClientPlayerInstance& player = *MyPlayer();
    if (IsBook()) SceneShortcuts::CountForQuests(QuestInfo::QuestType::ClientEnterBook);

    std::vector<std::string> names = {LanguageManager::GetText(LanguageKey::PlayUnitList),
                                      LanguageManager::GetText(LanguageKey::BenchUnitList)};
    // This tab is the last one, so leaving it out does not shift the indexes of the other two.
    if (player.ContentOpen && player.ContentOpen->IsOpenContent(SystemContent::SchoolCollection))
        names.push_back(LanguageManager::GetText(LanguageKey::SchoolCollection));
    tabs->SetTabs(names,
                  {"kit/glyph account-outline/F013", "kit/glyph account-card-details/F5D2", "kit/glyph school/F474"});
    tabs->Chosen.Add(this, &LobbyCharacterInvenManager::ClickTab);

    invenUnit->Init(this);
    invenCoach->Init(this);
    // The orders are given as a function because they depend on the tab that is current when the
    // menu opens.
    order->Init([this] { return OrderTypes(); }, Bound(this, &LobbyCharacterInvenManager::ResetScroll));
    bool isCoach = arg && arg->CharacterType == CharacterType::Coach;
    // Any type but Coach, SchoolCollection included, opens on the players.
    CharacterType first = isCoach ? CharacterType::Coach : CharacterType::Unit;
    // Must come before the selection, which refreshes the list and sorts it by this order.
    ResetOrder(first);
    SelectCharacterType(first);
}

// ---- tabs ----

static int TabOf(CharacterInvenType type) { return static_cast<int>(type) - 1; }

void LobbyCharacterInvenManager::ClickTab(int index) {
    // Tabs count from 0 and their types from 1, so tab 2 is type 3; TabOf goes the other way.
    StartRoutine(CoChangeTab(static_cast<CharacterType>(index + 1)));
}

Routine LobbyCharacterInvenManager::CoChangeTab(CharacterType type) {
    constexpr float Fade = 0.25f;
    {
        // Held to the end of this block, so it covers the fade out and its wait, but not the
        // change of tab or the fade in.
        ScreenLock lock;
        TweenAlpha(listObj->GetObject(), 0, Fade);
        co_await Seconds(Fade);
    }
    ResetOrder(type);
    SelectCharacterType(type);
    LobbyManager* lobby = LobbyManager::GetInstance();
    // Titles and help ask for the current type, so they are set only after the selection.
    lobby->SetBackText(BackMainText(), BackSubText());
    lobby->SetHelpType(GetHelpTypeWithListCheck(), GetHelpIdWithListCheck());
    TweenAlpha(listObj->GetObject(), 1, Fade);
    if (type == CharacterType::Unit)
        invenUnit->PlayTimeline(UiTimelineInfo::CustomType::CharacterInven1);
    else if (type == CharacterType::Coach)
        invenCoach->PlayTimeline(UiTimelineInfo::CustomType::CharacterInven2);
}

void LobbyCharacterInvenManager::SelectCharacterType(CharacterType type) {
    // Set first, since IsSchool and Refresh read it further down.
    _currentCharacterType = type;
    tabs->Select(TabOf(type));
    invenUnit->SetActive(type == CharacterType::Unit);
    invenCoach->SetActive(type == CharacterType::Coach);
    schoolCollection->SetActive(IsSchool());
    unitCountLabel->SetActive(!IsSchool());
    order->SetActive(!IsSchool());
    IsSchool() ? schoolCollection->Show() : Refresh(true);
}

// From a school back to all of them.
void LobbyCharacterInvenManager::BackDetail() {
    // ShowList is called only on the school tab. If it returns false, or another tab is open, the
    // scene's usual step back follows.
    if (!IsSchool() || !schoolCollection->ShowList()) LobbyScene::BackDetail();
}

// Does nothing on the school tab, so CurrentRefresh has no effect there.
void LobbyCharacterInvenManager::Refresh(bool isResetScroll) {
    if (_currentCharacterType == CharacterType::Coach)
        invenCoach->Refresh(isResetScroll);
    else if (_currentCharacterType == CharacterType::Unit)
        invenUnit->Refresh(isResetScroll);
}

void LobbyCharacterInvenManager::ShowCount(int owned, int listed) {
    unitCountLabel->SetText(FormatText("{0:n0}/{1:n0}", owned, listed));
}

// ---- order ----

const ListOrder& LobbyCharacterInvenManager::Order() const { return *order; }

std::vector<CharacterOrderType> LobbyCharacterInvenManager::OrderTypes() const {
    using enum CharacterOrderType;
    std::vector<CharacterOrderType> types = {CharacterOrderType::Type, Rank, Level, Overall, Name};
    // These stay out of the coaches' menu, as their KeyOf has no case for them. Players get 5 + 6
    // + 1 = 12 orders, coaches 5 + 1 = 6.
    if (_currentCharacterType == CharacterType::Unit)
        types.insert(types.end(), {StatAttack, Spike, Serve, StatDefence, Block, Receive});
    types.push_back(IsBook() ? GroupId : Favorite);
    return types;
}

// Also sets the direction back to descending. Begin does not run the changed function, so the
// caller has to refresh the list afterwards, as SelectCharacterType does.
void LobbyCharacterInvenManager::ResetOrder(CharacterType type) {
    order->Begin(IsBook() ? CharacterOrderType::GroupId
                          : UnitOrder::GetFirstOrderType(type == CharacterType::Coach));
}

}  // namespace vyr

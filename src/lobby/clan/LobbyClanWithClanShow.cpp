/*
 * Shows one clan tab at a time and fetches the clan before the tab opens. Show picks the row of
 * tabs for the type's group; from there on, a press in that row and Show itself take the same way
 * through UpdateShowType. That stores the type and asks for the clan, and RefreshPlayerClanEnd
 * opens the view when the answer comes. _currentTabType links the two halves, and None means that
 * no tab is open.
 */
#include "lobby/clan/LobbyClanWithClanShow.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "core/common/Errors.h"
#include "data/enums/AlarmType.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/LobbyClanWithClanShowTypeBase.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::LobbyClanWithClanShow)

namespace vyr {

namespace {

// Entries that leave Alarm out get its zero value; InitTabs watches only those whose alarm is not
// None.
struct ClanTab {
    ClanTabType Type{};
    LanguageKey Name{};
    const char* Picture = "";
    AlarmType Alarm{};
};
constexpr size_t TabsOfGroup = 3;
// The order must follow the numbers of ClanTabType: presses read this table by place, while
// GroupOf and PlaceOf work the place out from the number.
constexpr ClanTab ClanTabs[][TabsOfGroup] = {
    {{ClanTabType::Level, LanguageKey::ClanLevel, "kit/glyph arrow-up-bold-circle/F05F"},
     {ClanTabType::Member, LanguageKey::ClanMember, "kit/glyph account-multiple/F00E",
      AlarmType::ClanManagementMember},
     {ClanTabType::Setting, LanguageKey::ClanSetting, "kit/glyph settings/F493"}},
    {{ClanTabType::Mission, LanguageKey::ClanMission, "kit/glyph flag/F23B", AlarmType::ClanMissionTab},
     {ClanTabType::Buff, LanguageKey::ClanBuff, "kit/glyph flask/F093"},
     {ClanTabType::Donation, LanguageKey::ClanDonation, "kit/glyph gift/F2A1", AlarmType::ClanDonationTab}}};

int GroupOf(ClanTabType type) { return type >= ClanTabType::Mission ? 1 : 0; }
// Types count from 1, three to a group: number 5 gives (5 - 1) % 3 = 1, the second place in its
// row.
int PlaceOf(ClanTabType type) { return (static_cast<int>(type) - 1) % static_cast<int>(TabsOfGroup); }

}  // namespace

void LobbyClanWithClanShow::Init(LobbyClanManager& manager) {
    _manager = &manager;
    for (int group = 0; group < tabs.Count(); group++) InitTabs(group);
    for (LobbyClanWithClanShowTypeBase& view : clanShowList) {
        view.Init(manager);
        view.Off();
    }
}

void LobbyClanWithClanShow::InitTabs(int group) {
    std::vector<std::string> names, pictures;
    for (const ClanTab& tab : ClanTabs[group]) {
        names.push_back(LanguageManager::GetText(tab.Name));
        pictures.push_back(tab.Picture);
    }
    tabs[group].SetTabs(names, pictures);
    tabs[group].Chosen.Add(
        this, [this, group](int index) { UpdateShowType(ClanTabs[group][static_cast<size_t>(index)].Type); });
    for (const ClanTab& tab : ClanTabs[group]) {
        if (tab.Alarm != AlarmType::None)
            NewAlarmManager::GetInstance().Watch(tab.Alarm, tabs[group][PlaceOf(tab.Type)]);
    }
}

// Looks by the type that each view reports, not by its place in the list. A type that no view
// reports throws, so CurrentRefresh may run only while a tab is open.
LobbyClanWithClanShowTypeBase& LobbyClanWithClanShow::GetView(ClanTabType type) const {
    for (LobbyClanWithClanShowTypeBase& view : clanShowList) {
        if (view.TabType() == type) return view;
    }
    throw ArgumentError("the clan has no tab " + EnumName(type));
}

void LobbyClanWithClanShow::Show(ClanTabType type) {
    On();
    HideViews();
    for (int group = 0; group < tabs.Count(); group++) tabs[group].SetActive(group == GroupOf(type));
    // Without this, opening the same tab again would stop at the first check of UpdateShowType,
    // with its view just switched off.
    _currentTabType = ClanTabType::None;
    UpdateShowType(type);
}

void LobbyClanWithClanShow::Hide() {
    HideViews();
    _currentTabType = ClanTabType::None;
    Off();
}

void LobbyClanWithClanShow::HideViews() {
    for (LobbyClanWithClanShowTypeBase& view : clanShowList) {
        view.HideDetail();
        view.Off();
    }
}

void LobbyClanWithClanShow::CurrentRefresh() { GetView(_currentTabType).CurrentRefresh(); }

// Others change the clan meanwhile: what a tab shows is fetched anew.
void LobbyClanWithClanShow::UpdateShowType(ClanTabType type) {
    if (type == _currentTabType) return;
    // Stored before Select, so that if Select raises Chosen, the call ends at the check above. The
    // former view stays until the answer comes.
    _currentTabType = type;
    tabs[GroupOf(type)].Select(PlaceOf(type));
    MyPlayer()->RefreshPlayerClan(Bound(this, &LobbyClanWithClanShow::RefreshPlayerClanEnd), true, true);
}

void LobbyClanWithClanShow::RefreshPlayerClanEnd(bool isKnown) {
    // The answer may come after Hide, which leaves None, or when the player no longer has a clan.
    // After two quick presses, both answers open the tab pressed last.
    if (!isKnown || _currentTabType == ClanTabType::None || !MyPlayer() || !MyPlayer()->PlayerClan) return;
    HideViews();
    _manager->RefreshMenuAndHelp();
    LobbyClanWithClanShowTypeBase& view = GetView(_currentTabType);
    // On comes before ShowDetail, since a view may draw only while active, as the donation tab's
    // Refresh does.
    view.On();
    view.ShowDetail();
    if (GroupOf(_currentTabType) == 1) InterfaceMarks::ShowFirstHelpCheck(HelpType::ClanContents, 0, nullptr);
}

}  // namespace vyr

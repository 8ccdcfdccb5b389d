/*
 * Fills the clan's main page from the player's own records and passes its button presses on. Four
 * of the buttons open a tab through the owning LobbyClanWithClan; the store button adds a lobby
 * scene instead. Init has to run first, since it keeps the owner and gives the member list its row
 * callbacks. Refresh then replaces the sorted members and tells the list how many there are.
 */
#include "lobby/clan/LobbyClanWithClanMain.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/records/ClanInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/clan/ClanMark.h"
#include "lobby/clan/LobbyClanMemberInfoObj.h"
#include "lobby/clan/LobbyClanWithClan.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyClanWithClanMain)

namespace vyr {

void LobbyClanWithClanMain::Init(LobbyClanWithClan& clan) {
    _clan = &clan;
    memberList->dragPanel->Init<LobbyClanMemberInfoObj>(
        [](int, LobbyClanMemberInfoObj& row) { row.Init(true); },
        [this](int index, LobbyClanMemberInfoObj& row) {
            // The index is a place in _clanMemberList, so it holds only below the count that
            // Refresh last gave to the list.
            row.Set(*_clanMemberList[static_cast<size_t>(index)]);
        });
    NewAlarmManager& alarms = NewAlarmManager::GetInstance();
    alarms.Watch(AlarmType::ClanManagement, *clanInfoButton);
    alarms.Watch(AlarmType::ClanMissionButton, *missionButton);
    alarms.Watch(AlarmType::ClanDonationButton, *donationButton);
}

void LobbyClanWithClanMain::Refresh() {
    // Read without a check: Refresh may run only while the player has a clan.
    const ClanInstance& info = *MyPlayer()->PlayerClan;
    clanMark->Set(info.Mark);
    clanLevelLabel->SetText(FormatText("Lv.{0}", info.ClanLevel));
    clanNameLabel->SetText(TextChecks::GetPlainName(info.Name.OrEmpty()));
    clanDescriptionLabel->SetText(TextChecks::GetPlainText(info.ClanDesc.OrEmpty()));
    // Level and name both sit inside nameObj, so it is laid out once both texts are set.
    LayOutAgain(*nameObj);

    // Replaced before SetCount below, because the rows read their members from it.
    _clanMemberList = LobbyClanMemberInfoObj::Sort(MyPlayer()->ClanMemberList.Values());
    memberCountLabel->SetText(
        FormatText("{0}/{1}", _clanMemberList.size(), ClanRules::GetMaxClanMemberCount(info)));
    totalPointLabel->SetText(FormatText("{0:n0}", info.TotalExp));
    memberList->SetCount(static_cast<int>(_clanMemberList.size()), true);
}

void LobbyClanWithClanMain::ClickOptionBtn() { _clan->UpdateShow(ClanTabType::Level); }
void LobbyClanWithClanMain::ClickMissionBtn() { _clan->UpdateShow(ClanTabType::Mission); }
void LobbyClanWithClanMain::ClickBuffBtn() { _clan->UpdateShow(ClanTabType::Buff); }
void LobbyClanWithClanMain::ClickDonationBtn() { _clan->UpdateShow(ClanTabType::Donation); }
void LobbyClanWithClanMain::ClickStoreBtn() {
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyStoreSpecial, SceneLobbyStoreSpecialArg{ModeStoreType::Clan, StoreTabType::ClanUnit});
}

}  // namespace vyr

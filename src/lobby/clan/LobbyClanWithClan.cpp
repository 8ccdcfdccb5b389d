/*
 * Switches the page of a clan's member between its main view and one tab at a time, and keeps the
 * numbers for experience, coins and gold up to date. MainShow() and UpdateShow() are the two ways
 * across. Each changes the views first and then has the manager redo menu and help, which depend
 * on IsTabShown() and IsContentsShown().
 */
#include "lobby/clan/LobbyClanWithClan.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/records/ClanInstances.h"
#include "engine/Bound.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/LobbyClanWithClanMain.h"
#include "lobby/clan/LobbyClanWithClanShow.h"

COMPONENT(vyr::LobbyClanWithClan)

namespace vyr {

void LobbyClanWithClan::Init(LobbyClanManager& manager) {
    _manager = &manager;
    main->Init(*this);
    show->Init(manager);
    PlayerNews::Listen(this, {PlayerPart::Purse, PlayerPart::Clan}, &LobbyClanWithClan::RefreshClanProperty);
}

// Who was sent to a tab comes back to it, as long as the screen is open.
void LobbyClanWithClan::Show() {
    On();
    MainShow();
    constexpr int32_t RequestDelaySeconds = 60;
    MyPlayer()->RefreshClanJoinRequestList(nullptr, nullptr, nullptr, RequestDelaySeconds);  // for its mark
    // Those of the player work in each clan, from the moment of joining on.
    MyPlayer()->RefreshClanBuffGetMine(
        ClanBuffInfo::ClanBuffType::ClanMemberBuff, nullptr, [](ResultCode) {}, false);
    auto* arg = GetSceneArg<SceneLobbyClanArg>();
    // Comes after MainShow(), which would hide the tab again. The argument may be missing or name
    // no tab, and then the main view stays.
    if (arg && arg->ShowTabType != ClanTabType::None) UpdateShow(arg->ShowTabType);
}

void LobbyClanWithClan::Hide() {
    show->Hide();
    Off();
}

void LobbyClanWithClan::MainShow() {
    show->Hide();
    main->On();
    main->Refresh();
    RefreshClanProperty();
    _manager->RefreshMenuAndHelp();
}

void LobbyClanWithClan::UpdateShow(ClanTabType tab) {
    main->Off();
    show->Show(tab);
    _manager->RefreshMenuAndHelp();
}

bool LobbyClanWithClan::IsTabShown() const { return show->CurrentTabType() != ClanTabType::None; }
// Relies on the order of ClanTabType: Mission and what follows it count as contents, and None has
// to lie below.
bool LobbyClanWithClan::IsContentsShown() const { return show->CurrentTabType() >= ClanTabType::Mission; }

void LobbyClanWithClan::CurrentRefresh() {
    MyPlayer()->RefreshPlayerClan(Bound(this, &LobbyClanWithClan::RefreshClanEnd), true, true);
}

void LobbyClanWithClan::RefreshClanEnd(bool isKnown) {
    // The clan may be gone by the time the answer comes. Nothing is drawn here then, and changing
    // the page is left to the manager's RefreshView().
    if (!isKnown || !MyPlayer() || !MyPlayer()->PlayerClan) return;
    IsTabShown() ? show->CurrentRefresh() : main->Refresh();
    RefreshClanProperty();
}

void LobbyClanWithClan::RefreshClanProperty() {
    const ClientPlayerInstance& player = *MyPlayer();
    if (!player.PlayerClan || !player.PlayerClanMemberMine) return;
    auto show = [](Label& label, int32_t count) { label.SetText(FormatText("{0:n0}", count)); };
    show(*clanExpLabel, player.PlayerClanMemberMine->BuffTotalExp);
    show(*clanCoinLabel, player.Property->GetProperty(PropertyType::ClanCoin));
    show(*clanGoldLabel, player.PlayerClan->ClanGold);
    // The clan's gold shows only to members whose role may buy clan buffs.
    clanGoldObj->SetActive(
        ClanInstance::HasPermission(player.PlayerClanMemberMine->MemberType, ClanPermission::ClanBuffBuy));
    LayOutAgain(*clanPropertyObj);
}

}  // namespace vyr

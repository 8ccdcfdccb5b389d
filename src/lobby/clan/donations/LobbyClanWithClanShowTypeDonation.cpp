/*
 * Runs the donation tab: the clan's totals for today, a card for each kind of donation, and the
 * sending of a donation. A card's button leads to the confirm popup, from there to SendDonation,
 * and the result shows the reward and fetches the donations again. Refresh draws from the records
 * the player holds, and news about donations, clan or purse sets it off as well. _resetCount
 * carries one fact from a finished donation to the next drawing.
 */
#include "lobby/clan/donations/LobbyClanWithClanShowTypeDonation.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/ClanDonationInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/donations/ClanDonors.h"
#include "lobby/clan/donations/LobbyClanWithClanShowTypeDonationObj.h"
#include "lobby/clan/donations/PopupClanDonateConfirm.h"
#include "lobby/clan/donations/PopupClanDonationList.h"
#include "net/packets/ClanPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeDonation)

namespace vyr {

void LobbyClanWithClanShowTypeDonation::InitDetail() {
    resetTime->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::RemainResetTime) + ": " + TimeTexts::GetTimeString(left);
    };
    // The purse matters because each card limits its count by what the player can pay.
    PlayerNews::Listen(this, {PlayerPart::ClanDonations, PlayerPart::Clan, PlayerPart::Purse},
                       &LobbyClanWithClanShowTypeDonation::Refresh);
}

void LobbyClanWithClanShowTypeDonation::ShowDetail() {
    // Draws what is already known, while CurrentRefresh below asks for newer donations.
    Refresh();
    PlayResetTime();
    CurrentRefresh();
}

// Others give, too, and each day begins with nothing given.
void LobbyClanWithClanShowTypeDonation::CurrentRefresh() {
    // No action for success is given here; drawing the new list is left to the news that
    // InitDetail listens to.
    MyPlayer()->RefreshClanDonationList(
        nullptr, Bound(this, &LobbyClanWithClanShowTypeDonation::ErrorClanDonationList), nullptr, false);
}

void LobbyClanWithClanShowTypeDonation::PlayResetTime() {
    // Counts to the next midnight of InfoManager's clock: at 18:30, 5 hours 30 minutes are left.
    // At the end it calls itself to start on the following day.
    resetTime->Start(InfoManager::Now().Date().AddDays(1),
                     Bound(this, &LobbyClanWithClanShowTypeDonation::PlayResetTime));
}

void LobbyClanWithClanShowTypeDonation::Refresh() {
    // News also arrives while the tab is hidden or after the clan is gone. Returning here leaves
    // _resetCount set for the next drawing that takes place.
    if (!IsActive() || !MyPlayer()->PlayerClan) return;
    std::vector<ClanDonor> donors = FindClanDonors();
    int32_t clanGold = 0;
    for (const ClanDonor& donor : donors) clanGold += donor.ClanGold;
    donationCountLabel->SetText(FormatText("{0:n0}", clanGold));
    // Givers against members: 4 of 20 shows as 4/20. Givers who left are missing from both
    // numbers.
    donationMemberCountLabel->SetText(
        FormatText("{0}/{1}", donors.size(), MyPlayer()->ClanMemberList.Count()));

    auto kinds = InfoManager::ClanDonationInfos().Values();
    _cards.Show(*cardPattern, static_cast<int>(kinds.size()),
                [&](int i, LobbyClanWithClanShowTypeDonationObj& card) {
                    card.Set(*kinds[static_cast<size_t>(i)], _resetCount,
                             Bound(this, &LobbyClanWithClanShowTypeDonation::ShowDonateConfirmPopup));
                });
    LayOutAgain(*cardRow);
    // Cleared only after the cards have seen it, so that later news keeps the count the player has
    // chosen.
    _resetCount = false;
}

// ---- giving ----

void LobbyClanWithClanShowTypeDonation::ShowDonateConfirmPopup(int32_t donationClassId, int32_t count,
                                                               bool isFree) {
    PopupManager::Show<PopupClanDonateConfirm>(
        {.donationClassId = donationClassId,
         .count = count,
         .isFree = isFree,
         .ok = Bound(this, &LobbyClanWithClanShowTypeDonation::SendDonation)});
}

void LobbyClanWithClanShowTypeDonation::SendDonation(int32_t donationClassId, int32_t count, bool isFree) {
    RequestClanPlayDonation order;
    // Needs a clan; the confirm popup calls CheckClanMember just before it calls this.
    order.ClanId = MyPlayer()->PlayerClan->ClanId;
    order.DonationClassId = donationClassId;
    order.DonationCount = count;
    order.IsFree = isFree;
    Ask(this, order, &LobbyClanWithClanShowTypeDonation::ResultDonation);
}

void LobbyClanWithClanShowTypeDonation::ResultDonation(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    MyPlayer()->RefreshClanDonationList(
        Bound(this,
              [this] {
                  // Set only once the new list is here. Set earlier, it could be used up by a
                  // Refresh that news of the purse sets off while the old counts still stand.
                  _resetCount = true;
                  Refresh();
              }),
        Bound(this, &LobbyClanWithClanShowTypeDonation::ErrorClanDonationList), nullptr, true);
}

void LobbyClanWithClanShowTypeDonation::ErrorClanDonationList(int32_t error) {
    // True means that the error has been dealt with there; otherwise a toast shows its text, if it
    // has one.
    if (ClanRules::IsForceClanWebErrorProcessing(error)) return;
    if (std::string text = ClanRules::GetClanWebErrorText(error); !text.empty())
        FrontUiManager::ShowToast(text);
}

// ---- who has given ----

void LobbyClanWithClanShowTypeDonation::ClickClanDonationListBtn() {
    auto showList = Bound(this, &LobbyClanWithClanShowTypeDonation::ShowClanDonationListPopup);
    auto error = Bound(this, &LobbyClanWithClanShowTypeDonation::ErrorClanDonationList);
    // Members are fetched before donations, because FindClanDonors drops each giver it cannot find
    // among them. The callback holds copies of both actions, as this method may have returned by
    // then.
    MyPlayer()->RefreshPlayerClanMemberList(
        [=](bool isKnown) {
            if (isKnown && MyPlayer()) MyPlayer()->RefreshClanDonationList(nullptr, error, showList, false);
        },
        false);
}

void LobbyClanWithClanShowTypeDonation::ShowClanDonationListPopup() {
    PopupManager::Show<PopupClanDonationList>();
}

}  // namespace vyr

// What members give their clan today, and what each of them gets for it.
#pragma once
#include "lobby/clan/LobbyClanWithClanShowTypeBase.h"
#include "ui/Rows.h"

namespace engine {
class Label;
}

namespace vyr {

class Countdown;
class LobbyClanWithClanShowTypeDonationObj;
struct Gains;

class LobbyClanWithClanShowTypeDonation : public LobbyClanWithClanShowTypeBase {
  public:
    ClanTabType TabType() const override { return ClanTabType::Donation; }
    void InitDetail() override;
    void ShowDetail() override;
    void CurrentRefresh() override;

  private:
    void Refresh();
    void PlayResetTime();
    void ShowDonateConfirmPopup(int32_t donationClassId, int32_t count, bool isFree);
    void SendDonation(int32_t donationClassId, int32_t count, bool isFree);
    void ResultDonation(const Gains& gains);
    void ErrorClanDonationList(int32_t error);
    void ClickClanDonationListBtn();
    void ShowClanDonationListPopup();

    bool _resetCount = false;  // the next refresh follows a donation: the cards offer one more
    Rows<LobbyClanWithClanShowTypeDonationObj> _cards;

    Child<Label> NAMED(donationCountLabel);
    Child<Label> NAMED(donationMemberCountLabel);
    Click NAMED(donationListButton, &LobbyClanWithClanShowTypeDonation::ClickClanDonationListBtn);
    Child<Countdown> NAMED(resetTime);
    Child<Object> NAMED(cardRow);
    Template<LobbyClanWithClanShowTypeDonationObj> NAMED(cardPattern, Inside(cardRow));
};

}  // namespace vyr

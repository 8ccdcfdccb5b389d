// What a coach does for the squad, now and with a higher rank.
#pragma once
#include "lobby/character/popups/RankUpPopup.h"

namespace vyr {

class CommonCoachIcon;

class PopupCoachRankUp : public RankUpPopup {
  public:
    void InitDetail() override;

  protected:
    void ShowGrowth(const Grower& who) override;
    CharacterCard& NextCard() const override;

  private:
    Ref<CommonCoachIcon> _currentCoachIcon, _nextCoachIcon;

    Child<Label> NAMED(currentBuffTextLabel);
    Child<Label> NAMED(nextBuffTextLabel);
};

}  // namespace vyr

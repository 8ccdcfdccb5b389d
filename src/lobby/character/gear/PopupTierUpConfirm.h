// Asks before a player gives all six pieces of gear for the next tier.
#pragma once
#include <functional>
#include <memory>

#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class Price;
class TierStars;

class PopupTierUpConfirm : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        std::function<void()> ok;  // when the popup has gone
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void ClickOkBtn();

    Values _values;
    bool _isOk = false;

    Child<TierStars> NAMED(currTierStars);
    Child<TierStars> NAMED(nextTierStars);
    Child<Label> NAMED(arrowLabel);
    Child<Object> NAMED(infoRow);  // "… go to [5]?"
    Child<Label> NAMED(infoTextLabel1, Inside(infoRow));
    Child<Sprite> NAMED(infoTextNextTierSprite, Inside(infoRow));
    Child<Label> NAMED(infoTextNextTierLabel, Inside(infoTextNextTierSprite));
    Child<Label> NAMED(infoTextLabel2, Inside(infoRow));
    Child<Price> NAMED(needGold);
    Click NAMED(okButton, &PopupTierUpConfirm::ClickOkBtn);
    Click NAMED(closeButton, &PopupTierUpConfirm::Close);
};

}  // namespace vyr

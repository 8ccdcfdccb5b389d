// Asks before the rank of a player or coach rises: who they are then, and what it costs. What they gain by it
// is told by PopupCharacterRankUp and PopupCoachRankUp.
#pragma once
#include <functional>

#include "data/enums/ResultCode.h"
#include "lobby/character/detail/Grower.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CharacterCard;
class CommonEffect;
class Price;

class RankUpPopup : public PopupBase {
  public:
    struct Values {
        Grower who;
        std::function<void()> rankedUp;  // when the popup has gone
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;
    void AfterCloseDetail() override;

  protected:
    virtual void ShowGrowth(const Grower& who) = 0;
    virtual CharacterCard& NextCard() const = 0;  // with the new rank

    Child<Object> NAMED(originIconObj);
    Child<Object> NAMED(updateIconObj);

  private:
    void RefreshProperty();
    void ClickRankUpBtn();
    void TellLack() const;
    void ResultUnitRankUp();
    void RefusedUnitRankUp(ResultCode code);

    Values _values;
    bool _isShowRankUpEffect = false;
    Ref<CommonEffect> _starEffect;

    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(originRankLabel);
    Child<Label> NAMED(updateRankLabel);
    Child<Label> NAMED(arrowLabel);
    Child<Price> NAMED(piecePrice);
    Child<Price> NAMED(goldPrice);
    Click NAMED(rankUpButton, &RankUpPopup::ClickRankUpBtn);
    Click NAMED(cancelButton, &RankUpPopup::Close);
    Click NAMED(closeButton, &RankUpPopup::Close);
};

}  // namespace vyr

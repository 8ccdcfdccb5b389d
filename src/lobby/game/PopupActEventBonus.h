// The players who win more coins of an event, and how much more at each rank.
#pragma once
#include <memory>

#include "data/tables/ActEventInfo.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonUnitIcon;
class DeckInstance;
class PopupActEventBonusObj;

class PopupActEventBonus : public PopupBase {
  public:
    struct Values {
        // Must be set by the caller, as SetDetail reads it without a null check. It is not owned
        // and is not kept after that call.
        const ActEventInfo::EventCategory* category = nullptr;
        std::shared_ptr<const DeckInstance> deck;  // whose players are marked; none: nobody is
    };
    void SetDetail(const Values& values);

  private:
    Rows<PopupActEventBonusObj> _objList;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    // The pattern that _objList makes its rows from.
    Template<PopupActEventBonusObj> NAMED(_objPref, Inside(objGrid));
    Click NAMED(closeButton, &PopupActEventBonus::Close);
};

// One rank of a row: as many lit stars as the rank, and its percent, with the background on when
// it is the owned unit's present rank.
class PopupActEventBonusObjRank : public Component {
  public:
    void Set(int rank, int32_t plus, bool isOn);

  private:
    Child<Sprite> NAMED(bgSprite);
    Children<Sprite> NAMED(rankSprites, 6);
    Child<Label> NAMED(plusLabel);
};

class PopupActEventBonusObj : public Component {
  public:
    void Set(const ActEventInfo::UnitBonus& bonus, const DeckInstance* deck);

  private:
    // Set turns it on at the first fill, so the icon is prepared once per row.
    bool _hasIcon = false;

    Child<CommonUnitIcon> NAMED(unitIcon);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(deckLabel);
    // Index 0 is rank 1. A percent past the sixth would have no cell to show it.
    Children<PopupActEventBonusObjRank> NAMED(ranks, 6);
};

}  // namespace vyr

// Raises a player's stats with the coins that the fans have given. There is no room for the figure beside it.
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
#include "lobby/character/detail/LobbyCharacterUpgrade.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonUnitIcon;
class LobbyCharacterUpgradeFanObj;

class LobbyCharacterUpgradeFan : public LobbyCharacterUpgrade {
  public:
    CharacterUpgradeType UpgradeType() const override { return CharacterUpgradeType::Fan; }
    // The screen shows the unit's figures elsewhere beside the figure; since that is hidden by
    // this tab, it has an icon, a name and paging buttons of its own.
    bool IsWholeScreen() const override { return true; }
    void InitDetail() override;
    void ShowDetail() override;

  private:
    void CurrentRefresh();
    // Guards CurrentRefresh for calls from the news, which can come at any time; the other callers
    // run when the tab opens or after an order from it.
    void RefreshWhenIdle();
    void ClickPrevious();
    void ClickNext();
    void ClickUpgradeBtn(uint8_t statId);

    // Made once in InitDetail; CurrentRefresh uses it untested, so Init must come before the first
    // ShowDetail.
    Ref<CommonUnitIcon> _icon;
    Rows<LobbyCharacterUpgradeFanObj> _rows;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(fanTotalLabel);
    Child<Label> NAMED(fanCoinLabel);
    Child<ProgressBar> NAMED(fanCoinProgress);
    Click NAMED(previousButton, &LobbyCharacterUpgradeFan::ClickPrevious);
    Click NAMED(nextButton, &LobbyCharacterUpgradeFan::ClickNext);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(statGrid, Inside(scrollView));
    // The pattern from which _rows makes one row for each stat that the unit's fans can raise.
    Template<LobbyCharacterUpgradeFanObj> NAMED(statPattern, Inside(statGrid));
};

}  // namespace vyr

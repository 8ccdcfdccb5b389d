// The fans of all players that the team has, and what their coins buy: stats in each player's fan tab, draws,
// and goods of the fan store.
#pragma once
#include "client/rules/UnitOrder.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
class ProgressBar;
class Widget;
}  // namespace engine

namespace vyr {

class ListOrder;
class ListScrollBar;
class RowList;
class UnitFilters;

// Keeps no state of its own but the rows on show. Fans and coins are read from the player again at
// each refresh, so there is no copy to keep in step.
class LobbyCharacterFanClubManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyCharacterFanClub; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsHideBottomMenu() const override { return true; }
    bool IsLockTimeLineEnd() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override;
    HelpType GetHelpType() const override { return HelpType::FanClub; }
    void InitDetail() override;
    // A refresh that doesn't come from a filter or the order leaves the list where the player had
    // scrolled to.
    void CurrentRefresh() override { Refresh(false); }

  private:
    void Refresh(bool isResetScroll);
    // Part of each Refresh, but independent of the filters: the totals are those of the whole
    // team.
    void ShowFans();
    // A card stands for a table entry, so the player's unit is looked up from its class id at the
    // click.
    void ClickUnitIcon(const UnitInfo& info);
    void ClickGachaBtn();
    void ClickStoreBtn();

    // Filtered and sorted; the index of a row in the list is the index here. Replace it only
    // together with the list's count.
    UnitOrder::UnitRows _unitList;

    Child<Label> NAMED(teamFanTotalLabel, Inside(rootObj));
    Child<Label> NAMED(teamFanCoinLabel, Inside(rootObj));
    Child<ProgressBar> NAMED(teamFanCoinProgress, Inside(rootObj));
    Child<Label> NAMED(teamFanCoinProgressLabel, Inside(rootObj));
    Click NAMED(storeButton, &LobbyCharacterFanClubManager::ClickStoreBtn, Inside(rootObj));
    Click NAMED(gachaButton, &LobbyCharacterFanClubManager::ClickGachaBtn, Inside(rootObj));
    // The list and its controls below are looked up inside this one, the totals and buttons above
    // directly inside rootObj.
    Child<Widget> NAMED(listObj, Inside(rootObj));
    Child<RowList> NAMED(list, Inside(listObj));
    Child<ListScrollBar> NAMED(scrollBarCollider, Inside(listObj));
    Child<UnitFilters> NAMED(filters, Inside(listObj));
    Child<Label> NAMED(unitCountLabel, Inside(listObj));
    Child<ListOrder> NAMED(order, Inside(listObj));
};

}  // namespace vyr

// What a match has added to the fans, and to the fan coins: of the club, and of each player.
#pragma once
#include "client/Gains.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ProgressBar;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonUnitIcon;
class PopupBattleResultFanCoinObj;
class UnitInstance;

class PopupBattleResultFanCoin : public PopupBase {
  public:
    struct Values {
        const Gains* gains = nullptr;  // of the match, which outlives the popup
        int32_t addedCoins = 0;        // to the club
    };
    void SetDetail(const Values& values);

  private:
    void ShowUnits(const Gains& gains);
    void ShowClubCoins(int32_t added);

    Rows<PopupBattleResultFanCoinObj> _rows;

    Child<Label> NAMED(teamFanTotalLabel);
    Child<Label> NAMED(prevTeamFanCoinLabel);
    Child<Label> NAMED(currentTeamFanCoinLabel);
    Child<ProgressBar> NAMED(teamFanCoinProgressBar);
    Child<Label> NAMED(emptyLabel);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    Template<PopupBattleResultFanCoinObj> NAMED(rowPattern, Inside(objGrid));
    Click NAMED(okButton, &PopupBattleResultFanCoin::Close);
};

class PopupBattleResultFanCoinObj : public Component {
  public:
    void Set(std::shared_ptr<const UnitInstance> unit, uint64_t addedFans, int32_t addedCoins);

  private:
    Child<CommonUnitIcon> NAMED(icon);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(fanTotalLabel);
    Child<Label> NAMED(prevFanCoinLabel);
    Child<Label> NAMED(currentFanCoinLabel);
    Child<ProgressBar> NAMED(fanCoinProgressBar);
};

}  // namespace vyr

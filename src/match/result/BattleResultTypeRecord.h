// What everybody did in the match: the own team beside the other one.
#pragma once
#include <vector>

#include "engine/Component.h"
#include "match/result/BattleOutcome.h"

namespace engine {
class Label;
class Sprite;
class ScrollView;
class Grid;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonUnitIcon;

class BattleResultTypeRecord : public Component {
  public:
    void Show(const BattleOutcome& outcome, std::function<void()> closeAction);
    void OnWake() override;

  private:
    void MakeRows(const BattleOutcome& outcome);
    void ClickCloseBtn();

    std::function<void()> _closeAction;
    bool _hasRows = false;

    Click NAMED(closeButton, &BattleResultTypeRecord::ClickCloseBtn);
    Child<ScrollView> NAMED(scrollPanel);
    Child<Grid> NAMED(allyTeamGrid, Inside(scrollPanel));
    Child<Grid> NAMED(enemyTeamGrid, Inside(scrollPanel));
};

// One player.
class BattleResultTypeRecordObj : public Component {
  public:
    void Set(const BattleResultUnit& unit, const VyrBattleUnitRecord& record,
             const std::vector<uint16_t>& best, bool isMvp);

  private:
    Child<CommonUnitIcon> NAMED(icon);
    Child<Label> NAMED(nameLabel);
    Children<Label> NAMED(recordLabels, 5);  // attack, receive, serve, block, faults
    Child<Sprite> NAMED(mvpFrame, StartsOff);
    Child<Sprite> NAMED(mvpSprite, StartsOff);
};

// The same, seen in a mirror: the picture stands at the outer edge.
class BattleResultTypeRecordObjRight : public BattleResultTypeRecordObj {};

}  // namespace vyr

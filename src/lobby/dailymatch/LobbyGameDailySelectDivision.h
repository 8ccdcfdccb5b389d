// The divisions of the season. A tap on the player's own leads on.
#pragma once
#include <functional>

#include "data/tables/DailyMatchInfo.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class LobbyGameDailySelectDivisionObj;

// Holds the row of cards and the action behind them. An action given to Init reaches the cards
// only with the next Show, which copies it into each.
class LobbyGameDailySelectDivision : public Component {
  public:
    void Init(std::function<void()> nextAction);
    void Show();
    void Hide() { Off(); }

  private:
    std::function<void()> _nextAction;
    Rows<LobbyGameDailySelectDivisionObj> _objList;

    Child<Object> NAMED(divisionRow);
    Template<LobbyGameDailySelectDivisionObj> NAMED(divisionPattern, Inside(divisionRow));
};

// One card. It takes two calls to fill it: Set brings the texts and the action, SetPlayerDivision
// decides whether a tap may run that action.
class LobbyGameDailySelectDivisionObj : public Component {
  public:
    void Set(const DailyMatchInfo::Division& division, bool isLast, std::function<void()> clickAction);
    void SetPlayerDivision(bool isPlayerDivision);

  private:
    void ClickSelf();

    // Stays false until SetPlayerDivision is called, so a tap before that does nothing.
    bool _isPlayerDivision = false;
    std::function<void()> _clickAction;

    Click NAMED(cardButton, &LobbyGameDailySelectDivisionObj::ClickSelf);
    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Sprite> NAMED(divisionMarkSprite);
    Child<Sprite> NAMED(divisionTextSprite);
    Child<Label> NAMED(pointLabel);
};

}  // namespace vyr

/*
 * Adds a record text, a mark for the chosen school and a button to the school display. A click
 * hands the number given to Init back to the owner's action.
 */
#include "lobby/onair/bets/PopupOnAirBettingTeam.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::PopupOnAirBettingTeam)

namespace vyr {

void PopupOnAirBettingTeam::Init(uint8_t team, std::function<void(uint8_t)> clickAction) {
    _team = team;
    _clickAction = std::move(clickAction);
    // The button must not turn grey when disabled, since a popup that offers no choice passes no
    // action and still shows both schools.
    teamButton->SetGreysWhenOff(false);
    teamButton->SetEnabled(_clickAction != nullptr);
}

void PopupOnAirBettingTeam::SetChosen(bool isChosen) { chosenObj->SetActive(isChosen); }
void PopupOnAirBettingTeam::SetRecord(const std::string& record) { recordLabel->SetText(record); }

void PopupOnAirBettingTeam::ClickSelf() {
    if (_clickAction) _clickAction(_team);
}

}  // namespace vyr

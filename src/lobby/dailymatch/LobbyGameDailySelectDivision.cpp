/*
 * Shows a card for each division of the season and marks the one that the player is in. Show fills
 * the cards from the division table and gives each a copy of the action stored by Init, so Init
 * has to come first. A tap runs that action on the player's own card and does nothing on the
 * others.
 */
#include "lobby/dailymatch/LobbyGameDailySelectDivision.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::LobbyGameDailySelectDivision)
COMPONENT(vyr::LobbyGameDailySelectDivisionObj)

namespace vyr {

void LobbyGameDailySelectDivision::Init(std::function<void()> nextAction) {
    _nextAction = std::move(nextAction);
}

void LobbyGameDailySelectDivision::Show() {
    On();
    const auto& divisions = InfoManager::DailyMatchInfo().Divisions;
    // The entries are reached by iterator, not by row number, so the rows have to be filled once
    // each and in order.
    auto entry = divisions.begin();
    _objList.Show(*divisionPattern, divisions.Count(), [&](int, LobbyGameDailySelectDivisionObj& obj) {
        const DailyMatchInfo::Division& division = (entry++)->second;
        // This takes the indexes to run from 1 without gaps: of three divisions, the one with
        // Index 3 is the last.
        obj.Set(division, division.Index == divisions.Count(), _nextAction);
        obj.SetPlayerDivision(division.Index == MyPlayer()->DailyMatch->SeasonIndex());
    });
    LayOutAgain(*divisionRow);
}

void LobbyGameDailySelectDivisionObj::Set(const DailyMatchInfo::Division& division, bool isLast,
                                          std::function<void()> clickAction) {
    _clickAction = std::move(clickAction);
    divisionTextSprite->SetName(FormatText("division_text_{0}", division.Index));
    divisionMarkSprite->SetName(FormatText("division_icon_{0}", division.Index));
    // Bounds of 100 and 200 give "100 ~ 200"; the last division has no upper bound and shows "100
    // ~".
    pointLabel->SetText(isLast ? FormatText("{0:n0} ~", division.DemotionPoint)
                               : FormatText("{0:n0} ~ {1:n0}", division.DemotionPoint, division.PromotionPoint));
}

void LobbyGameDailySelectDivisionObj::SetPlayerDivision(bool isPlayerDivision) {
    _isPlayerDivision = isPlayerDivision;
    bgSprite->SetName(isPlayerDivision ? "kit/button:sky:big" : "kit/panel");
    selectSprite->SetActive(isPlayerDivision);
}

void LobbyGameDailySelectDivisionObj::ClickSelf() {
    if (_isPlayerDivision) _clickAction();
}

}  // namespace vyr

/*
 * Fills one place in a list of past matches with the opponent, the result and the sets, and dims
 * it unless the match was won.
 */
#include "lobby/onair/records/PopupOnAirMatchRecordRecentMatchObj.h"

#include "core/common/FormatText.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/onair/OnAirTeam.h"

COMPONENT(vyr::PopupOnAirMatchRecordRecentMatchObj)

namespace vyr {

void PopupOnAirMatchRecordRecentMatchObj::Show(const OnAirGameSeasonMatchRecord::PastMatch& match) {
    constexpr float Dull = 0.5f;
    bool isWon = match.LoseSet < match.WinSet;
    // The list turns unused places off, so one that is needed again must be turned on here.
    On();
    OnAirTeam::ShowSchool(match.TargetSchool, *schoolTexture, *schoolNameLabel);
    winObj->SetActive(isWon);
    loseObj->SetActive(!isWon);
    scoreLabel->SetText(FormatText("{0}:{1}", match.WinSet, match.LoseSet));
    _card->SetAlpha(isWon ? 1 : Dull);
}

}  // namespace vyr

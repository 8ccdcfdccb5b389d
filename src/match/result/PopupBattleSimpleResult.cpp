/*
 * Copies a finished match's names, last set score and reason for ending into the popup's labels,
 * and marks the winner.
 */
#include "match/result/PopupBattleSimpleResult.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::PopupBattleSimpleResult)

namespace vyr {

void PopupBattleSimpleResult::SetDetail(const Values& result) {
    playerNameLabels[0].SetText(result.PlayerNameA);
    playerNameLabels[1].SetText(result.PlayerNameB);
    scoreLabels[0].SetText(std::to_string(result.LastSetScoreA));
    scoreLabels[1].SetText(std::to_string(result.LastSetScoreB));
    reasonLabel->SetText(result.WhyEnded);
    // The two marks are opposites, so exactly one shows and a draw has no picture here.
    winSprites[0].SetActive(result.IsTeamAWin);
    winSprites[1].SetActive(!result.IsTeamAWin);
}

}  // namespace vyr

/*
 * Draws the day's points against the reward steps of the daily match and lets the player take a
 * step with a tap. The tap sends a request, the gains from the answer are shown, and when that
 * display is done Refresh runs again and reads the player's record anew.
 */
#include "lobby/dailymatch/LobbyGameDailyReward.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/DailyMatchInfo.h"
#include "engine/widgets/Label.h"
#include "lobby/pvp/DailyRewardBar.h"
#include "net/packets/PvpPackets.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyGameDailyReward)

namespace vyr {

void LobbyGameDailyReward::Refresh() {
    constexpr float Below = 72;
    const PlayerDailyInstance& day = *MyPlayer()->DailyProperty;
    rewardBar->Show(InfoManager::DailyMatchInfo().RewardSteps, day.DailyMatchPoint, day.DailyMatchReward,
                    DailyRewardBar::Order::OneByOne, Bound(this, &LobbyGameDailyReward::ClickReward));
    // PlaceOf is added to the bar's own position, and the marker then hangs 72 units below that
    // spot.
    glm::vec3 place = rewardBar->GetObject()->LocalPosition() + rewardBar->PlaceOf(day.DailyMatchPoint);
    currentPointObj->SetLocalPosition(place - glm::vec3(0, Below, 0));
    currentPointLabel->SetText(FormatText("{0:n0}", day.DailyMatchPoint));
}

void LobbyGameDailyReward::ClickReward() {
    RequestPvpTakeDailyReward order;
    order.ContentType = RankContentType::DailyMatch;
    order.SeasonId = MyPlayer()->DailyMatch->GetSeason()->SeasonId;
    // The same field that Refresh hands to the bar, so the request and the display go by one
    // value.
    order.NextPvpReward = MyPlayer()->DailyProperty->DailyMatchReward;
    Ask(this, order, &LobbyGameDailyReward::ResultTakeStepReward);
}

// The next one is pointed at when this one has been seen.
void LobbyGameDailyReward::ResultTakeStepReward(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains, Bound(this, &LobbyGameDailyReward::Refresh));
}

}  // namespace vyr

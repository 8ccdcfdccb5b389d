/*
 * Shows the day's points against the reward steps of the season's tier, and takes the steps that
 * are reached. Refresh needs a player with a season and must run before a touch, because it fills
 * the _steps that ClickDailyReward counts. After a take the gains are shown and Refresh draws
 * everything again.
 */
#include "lobby/pvp/LobbySquadPvPDailyReward.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/pvp/DailyRewardBar.h"
#include "net/packets/PvpPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbySquadPvPDailyReward)

namespace vyr {

void LobbySquadPvPDailyReward::Refresh() {
    const SeasonPvpInstance& season = *MyPlayer()->PvP->Season();
    const PvpInfo* info = InfoManager::PvpInfos().Find(SeasonBasicInstance::GetPvpClassId(season.SeasonId));
    const PvpInfo::TierData* tier = info ? info->GetTierData(season.TierIndex) : nullptr;
    // A class or tier that is not found leaves no steps; the label then shows 0.
    _steps = tier ? tier->DailyReward.RewardSteps : std::vector<PvpInfo::RewardStep>();
    const PlayerDailyInstance& day = *MyPlayer()->DailyProperty;
    int32_t points = day.PvpRewardPoint;
    // The label stops at the need of the last step, while the bar gets the full points: with a
    // last step at 300, 340 points read as 300. This relies on the last step having the highest
    // need.
    dailyRewardPointLabel->SetText(
        FormatText("{0:n0}", _steps.empty() ? 0 : std::min(points, _steps.back().NeedPoint)));
    rewardBar->Show(_steps, points, day.PvpReward, DailyRewardBar::Order::AllAtOnce,
                    Bound(this, &LobbySquadPvPDailyReward::ClickDailyReward));

    // Only the first tier is one of beginners.
    LanguageKey text = season.TierIndex <= 1 ? LanguageKey::PvPDailyRewardRemainTime1
                                             : LanguageKey::PvPDailyRewardRemainTime2;
    // Set again at each Refresh, since the captured text depends on the tier. With no time left
    // the label is empty.
    dailyRewardRemainTime->Write = [text](TimeSpan left) {
        return left > TimeSpan() ? LanguageManager::GetText(text, TimeTexts::GetTimeString(left)) : "";
    };
    dailyRewardRemainTime->Start(TimeTexts::GetNextDay(InfoManager::Now()));
}

void LobbySquadPvPDailyReward::ClickDailyReward() {
    int32_t points = MyPlayer()->DailyProperty->PvpRewardPoint;
    // Counts all steps reached, including those already taken: with steps at 100, 200 and 300, 250
    // points give 2, even if the first was taken before.
    auto reached = std::ranges::count_if(
        _steps, [points](const PvpInfo::RewardStep& step) { return points >= step.NeedPoint; });
    RequestPvpTakeDailyReward order;
    order.ContentType = RankContentType::Pvp;
    order.SeasonId = MyPlayer()->PvP->GetSeason()->SeasonId;
    order.NextPvpReward = uint8_t(reached);
    Ask(this, order, &LobbySquadPvPDailyReward::ResultPvpTakeDailyReward);
}

void LobbySquadPvPDailyReward::ResultPvpTakeDailyReward(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    Refresh();
}

}  // namespace vyr

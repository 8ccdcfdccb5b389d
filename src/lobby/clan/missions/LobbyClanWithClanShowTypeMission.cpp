/*
 * Shows the clan's missions with their rewards, the week's progress and the time left until the
 * weekly reset. ShowDetail draws all of it from the top and starts the countdown, while news about
 * quests or the clan redraws it through Refresh without resetting the list's position. Both ways
 * meet in ShowAll, which takes a sorted copy of the quests; the rows and the button for all
 * rewards work on that copy.
 */
#include "lobby/clan/missions/LobbyClanWithClanShowTypeMission.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ProjectExtension.h"
#include "data/records/QuestInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RewardGood.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/missions/LobbyClanWithClanShowTypeMissionWeek.h"
#include "lobby/quest/QuestRewards.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeMission)
COMPONENT(vyr::LobbyClanWithClanShowTypeMissionObj)

namespace vyr {

void LobbyClanWithClanShowTypeMission::InitDetail() {
    using Row = LobbyClanWithClanShowTypeMissionObj;
    missionList->dragPanel->Init<Row>(
        [this](int, Row& row) {
            row.Init(Bound(this, &LobbyClanWithClanShowTypeMission::GetQuestReward), nullptr);
        },
        [this](int index, Row& row) { row.Set(_quests[static_cast<size_t>(index)]); });
    resetTime->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::RemainResetTime) + " : " +
               TimeTexts::GetTimeString(left);
    };
    PlayerNews::Listen(this, {PlayerPart::Quests, PlayerPart::Clan},
                       &LobbyClanWithClanShowTypeMission::Refresh);
}

void LobbyClanWithClanShowTypeMission::ShowDetail() {
    ShowAll(true);
    PlayResetTime();
}

void LobbyClanWithClanShowTypeMission::PlayResetTime() {
    // Hands itself over as the callback, so that the next countdown starts with a reset time
    // worked out anew from the current time.
    resetTime->Start(ProjectExtension::GetNextResetDateTime(InfoManager::Now(), ResetType::Weekly),
                     Bound(this, &LobbyClanWithClanShowTypeMission::PlayResetTime));
}

void LobbyClanWithClanShowTypeMission::ShowAll(bool isResetPos) {
    // News can come while the page is hidden or after the player has left the clan. missionWeek
    // reads both the clan and the player's membership without checking them, so they have to exist
    // from here on.
    if (!IsActive() || !MyPlayer()->PlayerClan || !MyPlayer()->PlayerClanMemberMine) return;
    _quests = MyPlayer()->ClanQuestList.Values();
    // Has to come before SetCount, because the rows read _quests by index.
    QuestRow::Sort(_quests);
    missionList->SetCount(static_cast<int>(_quests.size()), isResetPos);
    missionWeek->Refresh();
    getAllButton->SetActive(
        std::ranges::any_of(_quests, [](const QuestRow::Quest& quest) { return quest->CanTakeReward(); }));
}

void LobbyClanWithClanShowTypeMission::GetQuestReward(const QuestRow::Quest& quest) {
    TakeQuestRewards({quest}, nullptr);
}
void LobbyClanWithClanShowTypeMission::ClickAllGetRewardBtn() { TakeQuestRewards(_quests, nullptr); }

// ---- a mission ----

void LobbyClanWithClanShowTypeMissionObj::ShowRewards(const std::vector<RewardGoodFixed>& rewards) {
    // Splits the rewards in two: of an item and a ClanProperty good, the item goes to the base
    // row's display and the other to the clan's icon.
    auto isClans = [](const RewardGoodFixed& good) { return good.Type == GoodType::ClanProperty; };
    std::vector<RewardGoodFixed> mine;
    std::ranges::copy_if(rewards, std::back_inserter(mine), std::not_fn(isClans));
    QuestRow::ShowRewards(mine);
    rewardMineLabel->SetActive(!mine.empty());

    // Takes the first clan reward, as there is one icon for it.
    auto clans = std::ranges::find_if(rewards, isClans);
    // Set in either case before the return, so a row that showed a clan reward earlier doesn't
    // keep it for a mission without one.
    rewardClanLabel->SetActive(clans != rewards.end());
    clanIconObj->SetActive(clans != rewards.end());
    if (clans == rewards.end()) return;
    // Made when a clan reward first turns up, then used again for later ones.
    if (!_clanIcon) _clanIcon = MakeIcon<CommonItemIcon>(clanIconObj, 4, 0.35f, nullptr, true);
    _clanIcon->Set(*clans);
}

}  // namespace vyr

/*
 * Fills the popup before a tournament match from the player's running tournament, and leads from
 * there to the match. SetDetail keeps the caller's callback and fills the labels, the rivals, the
 * squad and the rewards; without a tournament it stops early, and ShowDetail hides the popup. The
 * start button opens the squad screen and gives it RequestMatchStart, which asks the server and
 * starts the battle once that agrees.
 */
#include "lobby/tournament/PopupTournamentReady.h"

#include <algorithm>

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/SquadRules.h"
#include "client/rules/StageOrder.h"
#include "client/rules/TimeTexts.h"
#include "client/rules/TournamentRivals.h"
#include "client/rules/UnitStats.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TournamentInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/MatchTeams.h"
#include "net/packets/TournamentPackets.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/icon/RewardPreview.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::PopupTournamentReady)

namespace vyr {

void PopupTournamentReady::InitDetail() {
    constexpr float RewardScale = 0.55f;
    ResourceManager::SetExternalTexture(*bgTexture, "StagePopupImg/stagepopupimg_1");
    for (CommonItemIcon& icon : rewardIcons) icon.Init(15, RewardScale, nullptr, false);
}

void PopupTournamentReady::SetDetail(const Values& values) {
    _values = values;
    if (!MyPlayer()->Tournament) return;
    const TournamentInstance& tournament = *MyPlayer()->Tournament;
    const TournamentInfo& info = tournament.Info();
    levelLabel->SetText(LanguageManager::GetTypeText(LanguageType::TournamentName, info.ClassId));
    roundLabel->SetText(StageOrder::GetTournamentRoundText(info));
    // There is one match a day. As long as the day after the last match is still to come, that
    // match is used up and the label says 0 / 1.
    bool hasPlayed = TimeTexts::GetNextDay(tournament.MatchDate) > InfoManager::Now();
    remainCountLabel->SetText(hasPlayed ? "0 / 1" : "1 / 1");
    ShowOpponent(tournament);
    ShowSquad();
    ShowRewards(info, tournament.Round);
}

// Without a run through the tournament there is no next match.
void PopupTournamentReady::ShowDetail() {
    if (!MyPlayer()->Tournament) Hide();
}

void PopupTournamentReady::ShowOpponent(const TournamentInstance& tournament) {
    teams->ShowSchool(tournament.GetTargetSchoolId(), DeckInstance::SlotCount);
    for (const TournamentRival& rival : GetTournamentRivals(tournament)) {
        UnitGrowth growth;
        // The rivals carry their own rank and level, so a growth is built for each of them here,
        // with fields that are not named left at their defaults.
        growth.Rank = static_cast<uint8_t>(rival.Rank);
        growth.Level = rival.Level;
        teams->AddRival(rival.Unit, growth);
    }
}

// Runs from SetDetail and again on the way back from the squad screen, so that the two totals
// follow a squad that was changed there.
void PopupTournamentReady::ShowSquad() {
    SquadRules::ShowCurrentSquadOverall(nullptr, nullptr, BattleType::Tournament, *teams->squadAtkLabel,
                                        *teams->squadDefLabel);
}

void PopupTournamentReady::ShowRewards(const TournamentInfo& info, int32_t round) {
    std::vector<RewardGoodFixed> goods;
    // The tournament counts its rounds from 0 and the table from 1: in Round 0 the reward of round
    // 1 is shown. A round without a reward gives an empty preview.
    const TournamentInfo::RoundReward* reward = info.GetRoundReward(round + 1);
    for (int32_t id : reward ? reward->ClearRewardGroups : Array<int32_t>())
        RewardDisplay::AddToPreview(goods, {GoodType::RewardGroup, id, 0, 0});
    // The goods of all groups are gathered in one list first, and the preview is finished once
    // over the whole of it.
    ShowRewardPreview(rewardIcons, RewardDisplay::FinishPreview(goods));
}

// ---- The match ----

static bool HasTiredUnit() {
    // The deck type that was last used for the tournament. If there is no such deck, nobody counts
    // as tired.
    const auto* deck = MyPlayer()->DeckList.Find(GameManager::GetLastDeckType(BattleType::Tournament));
    return deck && std::ranges::any_of((*deck)->UnitIds, [deck](uint64_t unitId) {
               // An id without a unit is passed over, before the question whether it is too tired.
               return MyPlayer()->GetUnit(unitId) &&
                      BattleForm::IsTooTired(unitId, BattleType::Tournament, (*deck)->School);
           });
}

// From the squad screen, which waits for it.
static void RequestMatchStart() {
    // Closed first, so that the loading screen does not stay when a tired unit ends the attempt
    // with a toast.
    FrontUiManager::CloseLoading();
    if (HasTiredUnit()) return FrontUiManager::ShowToast(LanguageKey::TournamentUnitLackHealth);
    RequestTournamentMatchStart order;
    // Needs a running tournament. ShowDetail hides the popup without one, so the start button is
    // not offered then.
    order.CurrentRound = static_cast<uint8_t>(MyPlayer()->Tournament->Round);
    // Must be the same deck type that HasTiredUnit looked at, or another squad would be sent than
    // the one that was checked.
    order.DeckType = GameManager::GetLastDeckType(BattleType::Tournament);
    Ask(
        order,
        [] {
            // Runs only when the server has agreed. A refusal goes to ErrorBattleStart and leaves
            // the progress flag as it was.
            MyPlayer()->SetShowTournamentProgress(false);
            BattleStartPort::Get().StartBattle({.BattleType = BattleType::Tournament});
        },
        [](ResultCode code) { BattleForm::ErrorBattleStart(code); });
}

void PopupTournamentReady::ClickStartBtn() {
    SceneLobbySquadArg squad;
    squad.InitBattleType = BattleType::Tournament;
    squad.GameStartAction = RequestMatchStart;
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad, squad,
                                               Bound(this, &PopupTournamentReady::BackRefreshAction));
}

// The popup's own totals come first, then the caller's refresh, which may be empty.
void PopupTournamentReady::BackRefreshAction() {
    ShowSquad();
    if (_values.backRefresh) _values.backRefresh();
}

}  // namespace vyr

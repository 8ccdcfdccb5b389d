/*
 * Runs the league's screen as routines around the day's info. CurrentRefresh stops them and starts
 * CoEnter, which checks the league's state, fills the panels, sets CoTimeCheck and CoDownload
 * going beside itself and then goes on to the season's player, the popups and the reward.
 * CoTimeCheck updates the matches about once a second and calls CurrentRefresh when the day has
 * moved on. CoDownload fetches the replays from which running matches take their score.
 */
#include "lobby/onair/LobbyOnAirManager.h"

#include <algorithm>

#include "app/AdjustManager.h"
#include "app/PlayerPrefs.h"
#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/OnAirTimes.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/NationInfo.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "engine/Random.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/onair/LobbyOnAirBettingGame.h"
#include "lobby/onair/LobbyOnAirGameList.h"
#include "lobby/onair/bets/PopupOnAirBettingReward.h"
#include "lobby/onair/unit/LobbyOnAirNewSeasonObj.h"
#include "lobby/onair/unit/LobbyOnAirShowUnit.h"
#include "lobby/onair/unit/PopupVyrTvUnitLevelUp.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"
#include "ui/Finished.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::LobbyOnAirManager)

namespace vyr {

namespace {

constexpr double RequestGap = 60;  // seconds: a day that is over already may be all that the server knows

uint32_t SeasonOnShow() {
    return OnAirTimes::GetCurrentSeasonId(OnAirTimes::CurrentOnAirInfo(), InfoManager::Now());
}

// ---- the players of a season, and what the store asks for them ----

struct UnitOffer {
    const UnitInfo* Unit;
    int32_t Price;
    // Lets FindOffers drop a second entry with the same player and price, which would double its
    // chance in the draw. The same player at 50 and at 80 still makes two offers.
    bool operator==(const UnitOffer&) const = default;
};

const UnitInfo* FindSoldUnit(const StoreInfo& store, uint32_t season) {
    bool isOfLeague =
        store.TabType == StoreTabType::BettingGoldUse || store.TabType == StoreTabType::BettingGoldUse_2;
    bool isForCoins = store.PriceType == GoodType::VyrTvProperty &&
                      store.PriceTypeValue == static_cast<int32_t>(PropertyType::LiveCoin);
    // The check for empty Rewards must stay ahead of the access to the first one below. Only that
    // first reward decides whom the entry sells.
    if (!isOfLeague || !isForCoins || store.Rewards.empty() || !store.IsOfSeason(season)) return nullptr;
    const RewardGoodFixed& good = store.Rewards[0];
    bool isUnit =
        good.Type == GoodType::Unit || good.Type == GoodType::UnitPiece || good.Type == GoodType::UnitOrPiece;
    // TypeValue is looked up only when the reward is a player or pieces of one; for other goods
    // the same number could hit a player by chance.
    const VyrTvUnitInfo* growth = isUnit ? InfoManager::VyrTvUnitInfos().Find(good.TypeValue) : nullptr;
    return growth && growth->IsContainSeason(season) ? InfoManager::UnitInfos().Find(good.TypeValue)
                                                     : nullptr;
}

std::vector<UnitOffer> FindOffers(uint32_t season) {
    std::vector<UnitOffer> offers;
    for (const auto& [classId, store] : InfoManager::StoreInfos()) {
        const UnitInfo* unit = FindSoldUnit(*store, season);
        UnitOffer offer{unit, store->PriceCount};
        if (unit && !std::ranges::count(offers, offer)) offers.push_back(offer);
    }
    return offers;
}

// Of this season, and higher than the player knows; none when nobody has risen.
std::shared_ptr<const VyrTvUnitStatInstance> FindRisenUnit(uint32_t season) {
    // One number stands for all players of the season. With 3 known, levels 2 and 5 give the
    // player at 5; with 5 known, neither. A level of 0 never counts as risen, even if the stored
    // number is negative.
    int32_t known = PlayerPrefs::GetLocalInt(PlayerPrefKey::VyrTvUnitLevelUpCheckLevel, 0);
    for (const auto& [classId, stat] : MyPlayer()->VyrTvUnitStat->VyrTvUnitStatList) {
        const VyrTvUnitInfo* info = InfoManager::VyrTvUnitInfos().Find(classId);
        if (info && info->IsContainSeason(season) && stat->StatLevel > std::max(0, known)) return stat;
    }
    return nullptr;
}

// Levels last: one that was announced stays so as long as the same player is shown.
bool HasOtherUnit(uint32_t season, uint32_t lastSeason) {
    // True when the season has at least one player that the last one lacked: players A and B
    // followed by B and C give true, followed by B alone false.
    return std::ranges::any_of(InfoManager::VyrTvUnitInfos(), [=](const auto& entry) {
        return entry.second->IsContainSeason(season) && !entry.second->IsContainSeason(lastSeason);
    });
}

}  // namespace

ShowLobbyContainerType LobbyOnAirManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu | ShowLobbyContainerType::Bottom;
}
std::string LobbyOnAirManager::BackMainText() const { return LanguageManager::GetText(LanguageKey::OnAir); }

void LobbyOnAirManager::InitDetail() {
    // The children are set up first, because RefreshProperty already uses showUnit and
    // CurrentRefresh starts the routine that fills the others.
    showUnit->Init();
    gameList->Init(this);
    bettingGame->Init(this);
    PlayerNews::Listen(this, {PlayerPart::Purse}, &LobbyOnAirManager::RefreshProperty);
    RefreshProperty();
    AdjustManager::AdjustCheck(NationInfo::AdjustEventType::VyrTvEntry);
    CurrentRefresh();
}

void LobbyOnAirManager::RefreshProperty() {
    if (!MyPlayer()) return;
    auto count = [](PropertyType type) {
        return FormatText("{0:n0}", MyPlayer()->GetGoodCount(GoodType::Property, int32_t(type), 0));
    };
    liveCoinLabel->SetText(count(PropertyType::LiveCoin));
    bettingGoldLabel->SetText(count(PropertyType::BettingGold));
    showUnit->RefreshPointProgress();
}

// ---- what is known of today ----

const OnAirGameResult* LobbyOnAirManager::GetGameResult(uint32_t gameId) {
    // The returned pointer is borrowed from the day's results, so callers should use it at once
    // and not keep it.
    const WebResponseOnAirGetDayResult* day = BattleReplayManager::Now().DayResult();
    if (!day) return nullptr;
    for (const auto& result : day->GameResults) {
        if (result->GameId == gameId) return result.get();
    }
    return nullptr;
}

const WebResponseOnAirGetDayResult* LobbyOnAirManager::ResultsOfBefore() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    bool isBefore = info && InfoManager::Now() <= OnAirTimes::GetBettingStartTime(*info);
    // Null can also mean that the day before has no results at hand; LobbyOnAirGameList then shows
    // today's matches even before the bets.
    return isBefore ? BattleReplayManager::Now().PrevDayResult() : nullptr;
}

// ---- the way in, also when the league's day goes on ----

void LobbyOnAirManager::CurrentRefresh() {
    // Starts the gap that CoTimeCheck waits out before it asks again once the day is over.
    _lastRequest = InfoManager::Now();
    // All three stop before a new CoEnter starts. Otherwise an older routine would go on with the
    // times of the old info, or a second download would run beside the first.
    _coTimeCheck.Stop();
    _coDownload.Stop();
    _coEnter.Stop();
    StartRoutine(_coEnter, CoEnter());
}

Routine LobbyOnAirManager::CoEnter() {
    using State = BattleReplayPort::OnAirState;
    // Shared with the callback, since the answer may arrive after CurrentRefresh has stopped this
    // routine and its locals are gone.
    auto state = std::make_shared<State>(State::Failed);
    co_await Finished([state](std::function<void()> end) {
        BattleReplayPort::Get().CheckOnAir([state, end](State result) {
            *state = result;
            end();
        });
    });
    if (*state == State::Failed) {
        FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::CheckNetwork),
                                        Bound(this, &LobbyOnAirManager::BackDetail));
        co_return;
    }
    // A wrong time leads to another try from the start, whereas the failure above leads back out
    // of the screen.
    if (*state == State::WrongTime) {
        FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::RefreshServerTime),
                                        Bound(this, &LobbyOnAirManager::CurrentRefresh));
        co_return;
    }
    // Must be finished before CoShowLevelUp, which compares the player's levels with the last one
    // announced.
    co_await Finished(
        [](std::function<void()> end) { MyPlayer()->VyrTvUnitStat->RefreshCheck(std::move(end)); });
    // Checked after the waits, because the steps below dereference both without asking again.
    if (!OnAirTimes::CurrentOnAirInfo() || !MyPlayer()) co_return;

    ShowLeague();
    // These two run beside this routine, so scores and buttons keep up with the time while the
    // season's player and the popups are shown.
    StartRoutine(_coTimeCheck, CoTimeCheck());
    StartRoutine(_coDownload, CoDownload());
    co_await CoShowUnit();
    // Waiting for a free screen here and before the reward keeps the popups from lying on top of
    // each other.
    co_await Until([this] { return IsFree(); });
    co_await CoShowLevelUp();
    if (TakeArg(&SceneLobbyOnAir::ShowReplayEndPopup)) {
        co_await Finished([](std::function<void()> end) {
            FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::OnAirGameEnd), end);
        });
    }
    co_await Until([this] { return IsFree(); });
    OnAirBettingTakeRewardCheck();
}

void LobbyOnAirManager::ShowLeague() {
    gameList->Refresh();
    bettingGame->Refresh();
    ShowSeasonState(*OnAirTimes::CurrentOnAirInfo());
}

void LobbyOnAirManager::ShowSeasonState(const ResponseOnAirGetInfo& info) {
    if (!info.Season) return seasonStateLabel->SetText("");
    const OnAirGameSeasonInstance& season = *info.Season;
    DateTime now = InfoManager::Now(), bets = OnAirTimes::GetBettingStartTime(info);
    int32_t days = static_cast<int32_t>((season.EndDate - season.StartDate).TotalDays());
    auto playing = [&](uint32_t id, int32_t day) {
        return LanguageManager::GetText(LanguageKey::SeasonStatePlaying, id,
                                        LanguageManager::GetText(LanguageKey::SeasonProgress, day, days));
    };
    uint32_t shown = SeasonOnShow();
    // Three cases: the season runs, or its bets have begun; it is the one on show but has not
    // begun; or another season is still on show, which then stands at its last day, such as 28 of
    // 28, with the length taken from the season in info.
    if (season.GetDayId(now) != 0 || now >= bets)
        seasonStateLabel->SetText(playing(season.SeasonId, info.CurrentDayId - (now <= bets)));
    else if (shown == season.SeasonId)
        seasonStateLabel->SetText(
            LanguageManager::GetText(LanguageKey::SeasonStateGettingReady, season.SeasonId));
    else
        seasonStateLabel->SetText(playing(shown, days));
}

// ---- the player of the season ----

Routine LobbyOnAirManager::CoShowUnit() {
    newSeasonObj->Hide();
    uint32_t season = SeasonOnShow();
    uint32_t lastSeason = PlayerPrefs::GetLocalUInt(PlayerPrefKey::VyrTvLastEnterSeasonId, 0);
    // Kept in a member because CoShowLevelUp passes it on to its popup later.
    _isNewSeason = lastSeason != season;
    std::vector<UnitOffer> offers = FindOffers(season);
    // Leaves before the season is stored, so it still counts as new on the next visit, when there
    // may be offers.
    if (offers.empty()) {
        showUnit->Off();
        co_return;
    }
    // Drawn anew on each refresh, so another player may appear within the same season.
    const UnitOffer& offer = offers[size_t(Random::Below(int(offers.size())))];
    showUnit->Off();
    newSeasonObj->SetActive(_isNewSeason);  // what is shown last lies on top: the player, before the band
    showUnit->Set(*offer.Unit, offer.Price);
    if (!_isNewSeason) co_return;
    // Stored before the band plays: if the routine is stopped in the middle, the next one doesn't
    // begin the band again.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::VyrTvLastEnterSeasonId, season);
    // Levels are announced from 0 again only if the season brings a player that the last one
    // lacked; otherwise a level already announced would be announced once more.
    if (HasOtherUnit(season, lastSeason))
        PlayerPrefs::SetLocalValue(PlayerPrefKey::VyrTvUnitLevelUpCheckLevel, 0);
    co_await newSeasonObj->CoPlay(season, showUnit->unitIcon.Get());
    co_await Seconds(1);
}

Routine LobbyOnAirManager::CoShowLevelUp() {
    std::shared_ptr<const VyrTvUnitStatInstance> stat = FindRisenUnit(SeasonOnShow());
    if (!stat) co_return;
    // Stored before the popup opens, so a refresh in the meantime doesn't announce it twice. After
    // a 5, the next to be announced is a 6 or higher.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::VyrTvUnitLevelUpCheckLevel, int32_t(stat->StatLevel));
    co_await Finished([&](std::function<void()> end) {
        PopupManager::Show<PopupVyrTvUnitLevelUp>(
            {.stat = stat, .isNewSeason = _isNewSeason, .closed = std::move(end)});
    });
}

// ---- its time ----

// What was shown of the day before ends with the first bets, today with its last match. Below another screen
// it waits: this one begins anew when that has gone.
Routine LobbyOnAirManager::CoTimeCheck() {
    // The values are taken out before the first wait and info is not touched afterwards, so the
    // loop doesn't depend on that object staying in place.
    const ResponseOnAirGetInfo& info = *OnAirTimes::CurrentOnAirInfo();
    uint32_t season = info.Season->SeasonId;
    uint8_t day = static_cast<uint8_t>(info.CurrentDayId);
    DateTime bets = OnAirTimes::GetBettingStartTime(info), start = OnAirTimes::GetCurrentStartGameDate(info),
             end = start.AddSeconds(OnAirTimes::GetLongestPlayTime(info));
    DateTime today = InfoManager::Now().Date();
    // Fixed at the start of the routine. Passing the bets' start therefore causes one refresh: the
    // routine started after it finds false here and doesn't break for that reason again.
    bool isBefore = InfoManager::Now() <= bets;
    while (true) {
        co_await Until([this] { return SignManager::IsLoginComplete() && rootObj->IsActive(); });
        DateTime now = InfoManager::Now();
        if (now.Date() != today) co_return;  // the new day leads home: the next visit tells who has won
        // With an end at 18:30:00 and a last request at 18:29:40, the refresh waits until about
        // 18:30:40. CurrentRefresh sets _lastRequest anew, so later ones keep the same distance.
        bool isOver = now > end && InfoManager::IsOld(_lastRequest, RequestGap);
        bool needsResults =
            start <= now && now <= end && BattleReplayManager::Now().IsRefreshDayResult(season, day);
        if (isOver || needsResults || (isBefore && now > bets)) break;
        bettingGame->TimeCheck();
        gameList->TimeCheck();
        co_await Seconds(1);
    }
    // Has to be the last step, as it stops this very routine; CoEnter starts a new one with the
    // new times.
    CurrentRefresh();
}

// The matches that run, one after another: the main one first, some seconds after its start, so that not all
// players ask at once.
Routine LobbyOnAirManager::CoDownload() {
    // A copy that shares ownership, so the matches outlast the waits below even if the info is
    // replaced meanwhile.
    std::vector<std::shared_ptr<OnAirGameLeagueInstance>> games(OnAirTimes::CurrentOnAirInfo()->Games.begin(),
                                                                OnAirTimes::CurrentOnAirInfo()->Games.end());
    DateTime start = OnAirTimes::GetCurrentStartGameDate(*OnAirTimes::CurrentOnAirInfo());
    co_await Until([start] { return start <= InfoManager::Now(); });
    for (size_t i = 0; i < games.size(); i++) {
        uint32_t id = games[i]->GameId;
        if (BattleReplayManager::Now().GetOnAirGameData(id)) continue;
        double sinceStart = (InfoManager::Now() - start).TotalSeconds();
        // The first delay counts from the start of the match: with 8 drawn, a player who comes 4
        // seconds after it waits 4 more, and one who comes a minute after it doesn't wait. The
        // later matches count from the one before.
        float delay = i == 0 ? Random::Between(7.0f, 10.0f) - float(sinceStart) : Random::Between(2.0f, 3.0f);
        if (delay > 0) co_await Seconds(delay);
        co_await Until([this] { return SignManager::IsLoginComplete() && rootObj->IsActive(); });
        // The wait above can last as long as another screen lies on top. The loop goes on rather
        // than ending, since a longer match may still be running.
        if (InfoManager::Now() > start.AddSeconds(games[i]->PlayTime)) continue;
        // Shared for the same reason as the state in CoEnter: the answer can outlive this routine.
        auto isThere = std::make_shared<bool>(false);
        co_await Finished([=](std::function<void()> end) {
            BattleReplayManager::Now().OnAirGameDataCheck(
                id,
                [=](bool isSuccess) {
                    *isThere = isSuccess;
                    end();
                },
                false);
        });
        if (!*isThere) {
            FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::CheckNetwork),
                                            Bound(this, &LobbyOnAirManager::BackDetail));
            co_return;
        }
        // Shows the score of the match just fetched at once instead of with the next round of
        // CoTimeCheck.
        bettingGame->TimeCheck();
        gameList->TimeCheck();
    }
}

// ---- the reward of the last cheers ----

void LobbyOnAirManager::OnAirBettingTakeRewardCheck() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    // Compares the pointers, not the contents: a repeated call with the same bet object sends
    // nothing, while new info with a bet object of its own passes.
    if (!OnAirTimes::IsGetReward(info) || _settledBet == info->Betting) return;
    // Set before the request goes out, so a second call while the answer is under way doesn't ask
    // twice.
    _settledBet = info->Betting;
    RequestOnAirBettingTakeReward order;
    order.SeasonId = _settledBet->SeasonId;
    order.DayId = _settledBet->DayId;
    Ask(this, order, &LobbyOnAirManager::ResultOnAirBettingTakeReward,
        &LobbyOnAirManager::ErrorOnAirBettingTakeReward);
}

void LobbyOnAirManager::ResultOnAirBettingTakeReward(const ResponseOnAirBettingTakeReward& answer,
                                                     const Gains& gains) {
    // Team and count come from the bet that was asked about, because the current info may hold
    // another one by the time the answer arrives.
    PopupManager::Show<PopupOnAirBettingReward>(
        {.result = std::make_shared<ResponseOnAirBettingTakeReward>(answer),
         .team = _settledBet->SelectTeam,
         .bettingCount = _settledBet->BettingCount,
         .gains = gains});
}

// The next visit asks again.
void LobbyOnAirManager::ErrorOnAirBettingTakeReward(ResultCode code) { ShowRefusal(code); }

// ---- the store ----

void LobbyOnAirManager::ClickSupplyBettingGoldBtn() {
    LobbyManager::GetInstance()->AddLobbyScene(
        SceneType::LobbyStoreSpecial,
        SceneLobbyStoreSpecialArg{ModeStoreType::OnAir, StoreTabType::BettingGoldBuy});
}

}  // namespace vyr

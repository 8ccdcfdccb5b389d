// The small games: the serve with its slot reels, and the one of the start screen.
#include "core/common/CommonDataTypeExtension.h"
#include "core/common/QzRandom.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "data/tables/MiniGameInfo.h"
#include "net/packets/MiniGachaGamePackets.h"
#include "net/packets/MiniGamePackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"
#include "server/minigame/MiniGames.h"

namespace vyr {

namespace {

using Info = MiniGachaGameInfo;
using Serve = PlayerMiniGachaGameInstance;

// ---- the serve ----

// None while it is closed. Each time that it opens it begins anew.
std::shared_ptr<Serve> FindServe(const LocalServer& server, PlayerAccount& account) {
    auto open = server.Schedules().GetOpen<MiniGachaGameScheduleInstance>(server.Now());
    if (open.empty()) return nullptr;
    // A reference to the account's own pointer, so the assignment below replaces what is stored.
    // Points and tries of an earlier schedule go with the old object.
    std::shared_ptr<Serve>& serve = account.MiniGames->Serve;
    // Only the first open schedule counts if there are several.
    if (serve->ScheduleId != open[0]->Id) {
        serve = std::make_shared<Serve>();
        serve->ScheduleId = open[0]->Id;
    }
    serve->CheckTryDate(server.Now(), true);
    return serve;
}

int32_t PointsOf(const Deed& deed) {
    using Deeds = QuestInfo::QuestType;
    using Mission = Info::MissionType;
    static constexpr std::pair<Deeds, Mission> missions[] = {
        {Deeds::TryPvp, Mission::TryPvp},
        {Deeds::TryDailyStage, Mission::TryDailyStage},
        {Deeds::WinTournament, Mission::ClearTournament},
        {Deeds::StageClear, Mission::ClearStage},
        {Deeds::DayDungeonClear, Mission::ClearDayDungeon},
        {Deeds::TryVyrTvCheer, Mission::BettingOnAir}};
    // Deeds are worth their points times their count: 3 deeds at 5 points make 15. A deed that is
    // not listed, or whose mission has no points in the table, is worth 0.
    for (auto [type, mission] : missions) {
        const int32_t* points = InfoManager::MiniGachaGameInfo().Mission.Points.Find(mission);
        if (type == deed.Type && points) return *points * deed.Count;
    }
    return 0;
}

// Two or three reels that show the same, as often as the table says.
std::array<uint8_t, 3> TurnReels() {
    auto count = static_cast<int32_t>(InfoManager::MiniGachaGameInfo().SlotGoods.size());
    const Info::SlotGameData* match = InfoManager::MiniGachaGameInfo().GetRandomSlotGameData();
    int32_t first = QzRandom::Next(count);
    std::array<uint8_t, 3> reels;
    for (int32_t i = 0; i < 3; i++) {
        bool isSame = match && i < match->MatchCount;
        // Reels that are not to match take the next places on the strip. With 6 goods and first 4,
        // a match of two shows 4, 4, 0, a match of three 4, 4, 4, and none 4, 5, 0. The remainder
        // wraps round the end; at least three goods are needed for all to differ.
        reels[static_cast<size_t>(i)] = static_cast<uint8_t>((first + (isSame ? 0 : i)) % count);
    }
    return reels;
}

int32_t BonusOf(const std::array<uint8_t, 3>& reels) {
    // Picks the reel whose value occurs most often: for 4, 4, 0 that is 4, so the table is asked
    // for a match of 2. If all differ the count is 1, and without an entry for it the bonus is 0.
    auto same = std::ranges::max(reels, {}, [&](uint8_t reel) { return std::ranges::count(reels, reel); });
    auto count = static_cast<int32_t>(std::ranges::count(reels, same));
    const auto& games = InfoManager::MiniGachaGameInfo().SlotGames;
    auto game = std::ranges::find(games, count, &Info::SlotGameData::MatchCount);
    return game == games.end() ? 0 : game->AddBonusCountPercent;
}

// Who gives up has used the try, and gets nothing.
void Play(const LocalServer& server, Peer& peer, const RequestMiniGachaGamePlay& order) {
    PlayerAccount& account = peer.Account();
    std::shared_ptr<Serve> serve = FindServe(server, account);
    // The game must name the serve that is open now; one that closed or was replaced meanwhile is
    // refused.
    if (!serve || serve->ScheduleId != order.ScheduleId) throw Refusal{ResultCode::NotFoundSchedule};
    // Points and tries are separate limits with codes of their own, and both are checked before
    // either is spent.
    if (serve->GetPossibleTryCount() < 1) throw Refusal{ResultCode::MiniGachaGameNotEnoughPoint};
    if (!serve->PossibleTryCount(server.Now())) throw Refusal{ResultCode::MiniGachaGameNotEnoughTryCount};
    const Info& info = InfoManager::MiniGachaGameInfo();
    serve->TryPoint = static_cast<uint16_t>(serve->TryPoint - info.GaugePointForPlay);
    serve->TryCount++;

    Grant grant(account, server.Now());
    ResponseMiniGachaGamePlay answer;
    answer.MiniGame = serve;
    answer.Rewards = grant.Result();
    // The point and the try are already used here. A result that the table does not know skips the
    // block, and the answer carries no ball and no reels.
    if (const Info::HitResultData* hit = info.HitResults.Find(Info::HitResultType(order.HitResult))) {
        const Info::BallResultData* ball = hit->GetRandomBallResult();
        std::array<uint8_t, 3> reels = TurnReels();
        // The three bonuses are summed before they are applied: 20, 10 and 50 make 80, so a count
        // of 5 becomes 5 * 180 / 100 = 9, rounded down.
        int32_t bonus = hit->AddBonusCountPercent + ball->AddBonusCountPercent + BonusOf(reels);
        for (uint8_t reel : reels) {
            // A copy, since the count is changed and the table must stay as it is. Each reel gives
            // its own good, so a pair gives the same one twice.
            RewardGoodFixed good = info.SlotGoods[reel];
            good.Count = good.Count * (100 + bonus) / 100;
            grant.Give(good);
        }
        answer.BallResult = ball->Result;
        answer.SlotGoodIndex1 = reels[0];
        answer.SlotGoodIndex2 = reels[1];
        answer.SlotGoodIndex3 = reels[2];
    }
    peer.Answer(answer);
}

// ---- the game of the start screen ----

const MiniGameInfo& StartGame() { return *InfoManager::MiniGameInfos().Values().front(); }

// What it gives is kept until its end.
void PlayStartGame(Peer& peer, const RequestMiniGamePlay& order) {
    MiniGames& games = *peer.Account().MiniGames;
    // The result the game reports picks the list to draw from; an unknown one is refused.
    const MiniGameInfo::ResultReward* result = StartGame().ResultRewards.Find(order.Result);
    if (!result || games.IsStartGameOver) throw Refusal{ResultCode::StateError};
    int32_t gold = 0;
    for (const RewardGoodFixed& good : games.Won)
        gold += good.Type == GoodType::Property && good.TypeValue == static_cast<int32_t>(PropertyType::Gold)
                    ? good.Count
                    : 0;
    // Compares what was won before this draw, so the last draw may go beyond the limit: with a
    // limit of 1000 and 990 won, one more is allowed.
    if (gold >= StartGame().MaxGold) throw Refusal{ResultCode::StateError};
    std::vector<const MiniGameInfo::ProbabilityGood*> goods;
    int32_t sum = 0;
    for (const auto& good : result->RandomGoods) {
        // A limit of 0 means none. A good that has reached its limit is left out of the sum as
        // well, so the chances of the others grow in proportion.
        if (good->LimitCount > 0 && games.WonCounts.GetOrAdd(good->Id) >= good->LimitCount) continue;
        goods.push_back(good.get());
        sum += good->Probability;
    }
    int32_t drawn = QzRandom::Next(sum);
    size_t place = 0;
    // Walks through the weights: with 50, 30 and 20 and a draw of 60, 50 is taken off, the
    // remaining 10 is below 30, and the second good is won. The test on place keeps the walk from
    // running past the last one.
    while (place + 1 < goods.size() && drawn >= goods[place]->Probability)
        drawn -= goods[place++]->Probability;
    games.WonCounts.GetOrAdd(goods[place]->Id)++;
    // Only noted here; the account receives nothing until FinishStartGame.
    games.Won.push_back(goods[place]->Reward);
    ResponseMiniGamePlay answer;
    answer.ResultGood = std::make_shared<RewardGoodFixed>(goods[place]->Reward);
    peer.Answer(answer);
}

void FinishStartGame(Peer& peer, const RequestMiniGameFinish&, DateTime now) {
    MiniGames& games = *peer.Account().MiniGames;
    // Sets the mark and tests the old one in a single step, so a second finish is refused, and
    // PlayStartGame refuses from then on too.
    if (std::exchange(games.IsStartGameOver, true)) throw Refusal{ResultCode::StateError};
    Grant grant(peer.Account(), now);
    // Empties the list while handing it over, so the goods cannot be given from it again. The
    // final reward below comes even if nothing was won.
    grant.GiveAll(std::exchange(games.Won, List<RewardGoodFixed>(Present)));
    grant.Give(StartGame().FinalReward);
    ResponseMiniGameFinish answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

void CountForServeGame(const LocalServer& server, Peer& peer) {
    PlayerAccount& account = peer.Account();
    // After midnight the deeds are kept for the new day, and come again with it.
    if (!CommonDataTypeExtension::IsSameDay(account.Player->ResetDate, server.Now())) return;
    int32_t points = 0;
    for (const Deed& deed : account.Deeds) points += PointsOf(deed);
    // The serve is looked up only when there are points, so other deeds neither begin a new serve
    // nor cause a push.
    std::shared_ptr<Serve> serve = points > 0 ? FindServe(server, account) : nullptr;
    if (!serve) return;
    int32_t most = InfoManager::MiniGachaGameInfo().MaxGaugePoint;
    // Capped while still an int, before the cast to 16 bits: 95 and 10 with a most of 100 give
    // 100, and the surplus is lost.
    serve->TryPoint = static_cast<uint16_t>(std::min(serve->TryPoint + points, most));
    ResponseMiniGachaGameAddPoint push;
    push.MiniGachaPoint = serve->TryPoint;
    peer.Push(push);
}

void AddMiniGameRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestMiniGachaGameGetMine& order) {
        ResponseMiniGachaGameGetMine answer;
        answer.MiniGame = FindServe(server, peer.Account());
        if (!answer.MiniGame || answer.MiniGame->ScheduleId != order.ScheduleId) {  // it is still to open
            // This stand-by serve goes into the answer only and is not stored, so asking about
            // another schedule leaves the account's own serve as it is.
            answer.MiniGame = std::make_shared<Serve>();
            answer.MiniGame->ScheduleId = order.ScheduleId;
        }
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestMiniGachaGamePlay& order) { Play(server, peer, order); });
    server.On(PlayStartGame);
    server.On(FinishStartGame);
}

}  // namespace vyr

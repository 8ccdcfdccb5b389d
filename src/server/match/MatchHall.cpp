#include "server/match/MatchHall.h"

#include "core/common/Log.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/tables/RealPvpInfo.h"
#include "match/rules/VyrBattleOnAirPlay.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/RealPvpPackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"
#include "server/clan/Neighbours.h"
#include "server/league/Rankings.h"
#include "server/league/Rivals.h"
#include "server/league/TimeBoxes.h"
#include "server/match/SquadCheck.h"
#include "server/match/StageRewards.h"

namespace vyr {

namespace {

constexpr double StepSeconds = VyrBattlePlay::FrameTerm;
constexpr double SecondsForAnOpponent = 5;
constexpr double SecondsWithOthersHere = 20;  // who may come, too
constexpr int32_t RealPvpWinGold = 500;

// Some of what stands in a player's open rooms helps the team.
class RoomOwner : public PlayerInstance {
  public:
    RoomOwner(const PlayerAccount& account, DateTime now)
        : PlayerInstance(*account.Player), _home(account.Home) {
        for (const auto& [seq, object] : _home->Objects) {
            const auto* room = _home->Spaces.Find(object->RoomId);
            bool isOpen = room && (*room)->State == MyRoomInstance::OpenState::Open &&
                          (*room)->GetExpireDate() >= now;
            if (isOpen) _objects.push_back(object);
        }
    }
    const RoomObjects* GetInstalledMyRoomObjects() const override { return &_objects; }
    int32_t GetMyRoomObjectLevel(int32_t objectClassId) const override {
        const auto* item = _home->Inventory.Find(objectClassId);
        return item ? (*item)->Level : 1;
    }

  private:
    std::shared_ptr<Rooms> _home;
    RoomObjects _objects;
};

VyrBattlePlay::Squad SquadOf(const RoomOwner& player, const MatchHall::Side& side) {
    const PlayerAccount& account = *side.Account;
    return {player, account.Units, account.Coaches, SquadCheck::ToPlay(account, side.Deck),
            account.Season->PvpPoint, nullptr};
}

// Each win is one point of the tier; above the last one there is the league, which also counts what is lost.
void CountMatch(SeasonRealPvpInstance& season, const RealPvpInfo& info, bool isWinner) {
    const RealPvpInfo::LeagueData& league = info.League;
    if (season.TierIndex > info.FinalTier->TierIndex) {
        bool isTop = season.PvpPoint >= league.TopPoint;
        int32_t won = isTop ? league.TopWinPoint : league.WinPoint;
        int32_t lost = isTop ? league.TopLosePoint : league.LosePoint;
        return season.SetPvpPoint(season.PvpPoint + (isWinner ? won : -std::abs(lost)));
    }
    if (!isWinner || ++season.TierPoint < info.GetTierData(season.TierIndex).MaxPoint) return;
    season.TierPoint = 0;
    season.TierIndex++;
    if (season.TierIndex > info.FinalTier->TierIndex) season.SetPvpPoint(info.LeagueFirstPoint);
}

// For the points that one more win has reached.
void GiveStepRewards(PlayerAccount& account, const RealPvpInfo& info, const ResponseRealPvpResult& before,
                     DateTime now, Peer* peer) {
    if (before.ExTierIndex > info.FinalTier->TierIndex) return;
    for (const RealPvpInfo::Step& step : info.GetTierData(before.ExTierIndex).Steps) {
        if (step.Point != before.ExTierPoint + 1) continue;
        Grant grant(account, now);
        grant.Give(step.Reward);
        ResponseRealPvpTierStepReward reward;
        reward.TierIndex = before.ExTierIndex;
        reward.TierPoint = step.Point;
        reward.Rewards = grant.Result();
        if (peer) peer->Push(reward);
    }
}

}  // namespace

void MatchHall::Wait(Peer& peer, DeckType deck) {
    SquadCheck::ToPlay(peer.Account(), deck);
    uint32_t playerId = peer.Account().Player->Id;
    if (FindMatchOf(playerId)) throw Refusal{ResultCode::BattleRoomError};  // one match at a time
    StopWaiting(playerId);
    _waiting.push_back({playerId, peer.RequestId(), deck, _server.Now()});
}

void MatchHall::StopWaiting(uint32_t playerId) {
    std::erase_if(_waiting, [=](const Visitor& visitor) { return visitor.PlayerId == playerId; });
}

// A squad may have changed while its player waited.
void MatchHall::DropUnready() {
    std::erase_if(_waiting, [this](const Visitor& visitor) {
        try {
            SquadCheck::ToPlay(*_server.Accounts().Get(visitor.PlayerId, _server.Now()), visitor.Deck);
            return false;
        } catch (const Refusal& refusal) {
            if (std::shared_ptr<Peer> peer = _server.FindPeer(visitor.PlayerId)) {
                peer->BeginRequest(visitor.RequestId);
                peer->Refuse(refusal.Code);
            }
            return true;
        }
    });
}

void MatchHall::FindOpponents() {
    DropUnready();
    while (_waiting.size() >= 2) {
        Visitor first = _waiting[0], second = _waiting[1];
        _waiting.erase(_waiting.begin(), _waiting.begin() + 2);
        Begin(first, &second);
    }
    if (_waiting.empty()) return;
    double patience = _server.PlayerCount() > 1 ? SecondsWithOthersHere : SecondsForAnOpponent;
    if ((_server.Now() - _waiting[0].Since).TotalSeconds() < patience) return;
    Visitor first = _waiting[0];
    _waiting.clear();
    Begin(first, nullptr);
}

void MatchHall::Begin(const Visitor& first, const Visitor* second) {
    auto sideOf = [this](const Visitor& visitor) {
        return Side{_server.Accounts().Get(visitor.PlayerId, _server.Now()), visitor.Deck};
    };
    auto makeBot = [this, &first] {
        constexpr int32_t schools = 8;
        auto bot = _server.Accounts()
                       .Get(first.PlayerId, _server.Now())
                       ->MakeOpponent(QzRandom::Next(schools) + 1, first.Deck, _server.Now());
        bot->Player->Name = Rivals::NameOf(static_cast<uint32_t>(QzRandom::Next(Rivals::Count)) + 1);
        return Side{bot, DeckType::Normal_1};
    };
    Begin({sideOf(first), second ? sideOf(*second) : makeBot()}, BattleType::RealPvp);
    for (const Visitor* visitor : {&first, second}) {
        std::shared_ptr<Peer> peer = visitor ? _server.FindPeer(visitor->PlayerId) : nullptr;
        if (peer)
            peer->Send({ResultCode::Success, visitor->RequestId, std::make_shared<ResponseRealPvpStart>()});
    }
}

void MatchHall::Begin(const std::array<Side, 2>& sides, BattleType type, std::vector<uint32_t> watchers) {
    auto match = std::make_unique<Match>();
    match->Id = ++_lastId;
    match->NextStep = _server.Now();
    match->Watchers = std::move(watchers);
    for (size_t i = 0; i < sides.size(); i++) {
        match->Players[i] = sides[i].Account;
        StopWaiting(sides[i].Account->Player->Id);
    }
    Match* played = match.get();
    match->Battle = std::make_unique<VyrBattlePlay>(
        QzRandom::Next(1 << 30),
        [this, played](const VyrBattleNotice& notice, uint32_t playerId) { Tell(*played, notice, playerId); },
        [played](int32_t index) {
            played->Battle->SetOnlinePlayer(played->Players[static_cast<size_t>(index)]->Player->Id, false);
        });
    const RoomOwner first(*sides[0].Account, _server.Now()), second(*sides[1].Account, _server.Now());
    match->Battle->SetRealPvp(SquadOf(first, sides[0]), SquadOf(second, sides[1]), _server.Now(), type);
    if (type == BattleType::RealPvp && IsHotTime())
        match->Battle->SetFanHotTimePercent(InfoManager::RealPvpInfo().HotTimeAddFanPercent);
    match->Battle->StartPlaying();
    for (const Side& side : sides) {
        uint32_t playerId = side.Account->Player->Id;
        if (playerId != PlayerAccount::BotId && !Neighbours::IsOne(_server.Accounts(), playerId)) continue;
        match->Computers.push_back(playerId);
        match->Battle->AddOrder(playerId, VyrBattleOrderReady{BattleGameState::Loading});
    }
    _matches.push_back(std::move(match));
}

void MatchHall::StopWatching(uint32_t playerId) {
    for (const auto& match : _matches) std::erase(match->Watchers, playerId);
}

MatchHall::Match* MatchHall::FindMatchOf(uint32_t playerId) {
    for (const auto& match : _matches) {
        for (const auto& player : match->Players) {
            if (player->Player->Id == playerId) return match.get();
        }
    }
    return nullptr;
}

uint32_t MatchHall::FindMatch(uint32_t playerId) const {
    const Match* match = const_cast<MatchHall*>(this)->FindMatchOf(playerId);
    return match ? match->Id : 0;
}

void MatchHall::Order(uint32_t playerId, const IVyrBattleOrder& order) {
    Match* match = FindMatchOf(playerId);
    if (!match) return;
    if (order.To<VyrBattleOrderGetCurrentInfo>()) match->Away.Remove(playerId);
    match->Battle->AddOrder(playerId, order);
}

BattleType MatchHall::Return(uint32_t playerId, uint32_t battleId) {
    Match* match = FindMatchOf(playerId);
    if (!match || match->Id != battleId) throw Refusal{ResultCode::BattleRoomError};
    match->Battle->SetOnlinePlayer(playerId, true);
    match->Away.Add(playerId);
    return match->Battle->BattleType();
}

void MatchHall::TellSetUp(Peer& peer) {
    const Match* match = FindMatchOf(peer.Account().Player->Id);
    if (!match) return;
    for (const VyrBattleNotice& notice : match->SetUp) {
        ResponseBattleNotice push;
        push.NoticeData = notice;
        peer.Push(push);
    }
}

void MatchHall::NoteLeft(const Peer& peer) {
    uint32_t playerId = peer.Account().Player->Id;
    StopWaiting(playerId);
    StopWatching(playerId);
    Match* match = FindMatchOf(playerId);
    if (!match) return;
    match->Battle->SetOnlinePlayer(playerId, false);
    match->Away.Add(playerId);
}

void MatchHall::Step() {
    FindOpponents();
    for (const auto& match : _matches) {
        if (_server.Now() >= match->NextStep) Play(*match);
    }
    std::erase_if(_matches, [](const auto& match) { return !match->Battle->IsPlaying(); });
}

void MatchHall::Play(Match& match) {
    // No long catching up
    match.NextStep = std::max(match.NextStep.AddSeconds(StepSeconds), _server.Now().AddSeconds(-1));
    try {
        match.Battle->Update(_server.Now());
        // The computer needs to see nothing. It says so once: who is late is counted from then on. But who is
        // away for a moment must not miss the whole match.
        bool isWaiting = IsLeftToComputer(match) && _server.Now() < match.ShownUntil;
        for (uint32_t playerId : match.Computers) {
            if (!isWaiting && match.Battle->IsWaitingFor(playerId))
                match.Battle->AddOrder(playerId, VyrBattleOrderReady{match.Battle->WaitingState()});
        }
    } catch (const std::exception& error) {
        Log::Error(std::string("a match breaks off: ") + error.what());
        match.Battle->SetError();
    }
    if (!match.Battle->IsPlaying()) Finish(match);
}

bool MatchHall::IsLeftToComputer(const Match& match) const {
    if (match.Computers.size() != 1) return false;
    size_t player = match.Players[0]->Player->Id == match.Computers[0] ? 1 : 0;
    return !match.Battle->OnlinePlayers()[player];
}

void MatchHall::Tell(Match& match, const VyrBattleNotice& notice, uint32_t onlyPlayerId) {
    if (!onlyPlayerId) match.ShownUntil = _server.Now().AddSeconds(notice.GetPlayTimeSeconds());
    for (const IBattleActionResult& result : notice) {
        if (result.Type() > ActionResultType::InitSchool) continue;
        std::vector<uint8_t> scratch(VyrBattleOnAirPlay::MaxNoticeSize);
        VyrBattleNotice one(1);
        one.AddData(result);
        match.SetUp.push_back(one.Copy(scratch));
    }
    auto push = std::make_shared<ResponseBattleNotice>();
    push->NoticeData = notice;
    auto tell = [&](uint32_t playerId) {
        if (onlyPlayerId && onlyPlayerId != playerId) return;
        if (match.Away.Contains(playerId)) return;
        if (std::shared_ptr<Peer> peer = _server.FindPeer(playerId))
            peer->Send({ResultCode::Success, 0, push});
    };
    for (const auto& player : match.Players) tell(player->Player->Id);
    for (uint32_t playerId : match.Watchers) tell(playerId);
}

void MatchHall::Finish(const Match& match) {
    for (size_t i = 0; i < match.Players.size(); i++) {
        if (!std::ranges::count(match.Computers, match.Players[i]->Player->Id))
            Reward(match, *match.Players[i], static_cast<uint8_t>(i + 1));
    }
    _server.Accounts().NoteChange();
    for (uint32_t playerId : match.Watchers) {
        if (std::shared_ptr<Peer> peer = _server.FindPeer(playerId)) peer->Push(ResponseBattleLeave());
    }
}

bool MatchHall::IsHotTime() const {
    DateTime now = _server.Now();
    TimeSpan time = now - now.Date();
    auto hours = _server.Schedules().GetOpen<RealPvpHotTimeScheduleInstance>(now);
    return std::ranges::any_of(
        hours, [=](const auto& hour) { return hour->StartTime <= time && time <= hour->EndTime; });
}

// If there is a place for one.
void MatchHall::GiveBox(PlayerAccount& account, const ResponseRealPvpResult& before, Peer* peer) {
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    const RealPvpInfo::WinBoxGroup* group = nullptr;
    if (before.ExTierIndex <= info.FinalTier->TierIndex)
        group = &info.Tiers[before.ExTierIndex - 1u].WinBoxGroup;
    else if (const auto* grade = info.League.GetGrade(before.ExPoint, before.ExRanking))
        group = &grade->WinBoxGroup;
    auto slot = TimeBoxes(*account.Contests).Put(group ? group->GetRandomWinBoxClassId(IsHotTime()) : 0);
    if (!slot || !peer) return;
    ResponseRealPvpUpdateTimeBoxSlot push;
    push.TimeBoxSlot = slot;
    peer->Push(push);
}

// A match between friends changes no points and earns nothing.
void MatchHall::Reward(const Match& match, PlayerAccount& account, uint8_t team) {
    bool isWinner = match.Battle->WinTeam() == team;
    std::shared_ptr<Peer> peer = _server.FindPeer(account.Player->Id);
    Grant grant(account, _server.Now());
    if (match.Battle->BattleType() == BattleType::RealPvp) {
        const RealPvpInfo& info = InfoManager::RealPvpInfo();
        Rankings rankings(_server);
        SeasonRealPvpInstance& season = *rankings.RealSeason(account);
        auto rankingOf = [&] {
            auto place =
                rankings.Find(RankContentType::RealPvp, info.League.TierIndex, account.Player->Id, false);
            return place ? place->Ranking : 0;
        };
        ResponseRealPvpResult result;
        result.ExPoint = season.PvpPoint;
        result.ExRanking = rankingOf();
        result.ExTierIndex = season.TierIndex;
        result.ExTierPoint = season.TierPoint;
        CountMatch(season, info, isWinner);
        result.Point = season.PvpPoint;
        result.Ranking = rankingOf();
        result.TierIndex = season.TierIndex;
        result.TierPoint = season.TierPoint;
        if (peer) peer->Push(result);
        if (isWinner) GiveStepRewards(account, info, result, _server.Now(), peer.get());
        account.Note(QuestInfo::QuestType::TryRealPvp);
        if (isWinner) {
            account.Note(QuestInfo::QuestType::WinRealPvp);
            grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, RealPvpWinGold});
            GiveBox(account, result, peer.get());
        }
        Dict<uint64_t, int32_t> fans(Present);
        for (const VyrBattlePlay::Unit* unit : match.Battle->GetTeamUnits(team)) {
            if (unit->DbId != 0) fans.Set(unit->DbId, unit->AddFanCoinInThisBattle);
        }
        account.Player->DailyProperty->DailyRealFan += GiveFans(grant, account, fans);
    }
    ResponseBattleReward reward;
    reward.BattleType = match.Battle->BattleType();
    reward.Rewards = grant.Result();
    reward.PlayerDaily = account.Player->DailyProperty;
    if (peer) peer->Push(reward);
}

}  // namespace vyr

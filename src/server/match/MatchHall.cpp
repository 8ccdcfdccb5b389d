/*
 * Runs the live matches of the server, from the wait for an opponent to the reward. Step turns
 * pairs from the search into matches through Begin, lets those that are due advance in Play, and
 * drops those that no longer play. Orders of players pass through Order into the battle, and what
 * happens there comes back through Tell, which Begin hands over as a callback. Computers, Away and
 * Gone decide for whom the hall answers, who is sent nothing, and whose match it no longer is.
 * Finish settles the accounts, while _missedEnds remembers the end for a player without a
 * connection.
 */
#include "server/match/MatchHall.h"

#include "core/common/Log.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/tables/BattleRuleInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "match/rules/VyrBattleOnAirPlay.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/RealPvpPackets.h"
#include "server/LocalServer.h"
#include "server/account/UnitConditions.h"
#include "server/clan/Neighbours.h"
#include "server/league/Rivals.h"
#include "server/match/LiveMatchEnd.h"
#include "server/match/SquadCheck.h"

namespace vyr {

namespace {

constexpr double StepSeconds = VyrBattlePlay::FrameTerm;

// Some of what stands in a player's open rooms helps the team.
class RoomOwner : public PlayerInstance {
  public:
    // Keeps the home as well as the list of objects, since GetMyRoomObjectLevel reads its
    // inventory later. A room that expires exactly at now still counts; an object whose room isn't
    // found does not.
    RoomOwner(const PlayerAccount& account, DateTime now)
        : PlayerInstance(*account.Player), _home(account.Home) {
        for (const auto& [seq, object] : _home->Objects) {
            const auto* room = _home->Spaces.Find(object->RoomId);
            bool isOpen =
                room && (*room)->State == MyRoomInstance::OpenState::Open && (*room)->GetExpireDate() >= now;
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

// Checks the deck once more through ToPlay, so a squad that can't play throws a Refusal out of
// Begin before the match has entered _matches.
VyrBattlePlay::Squad SquadOf(const RoomOwner& player, const MatchHall::Side& side) {
    const PlayerAccount& account = *side.Account;
    return {player,
            account.Units,
            account.Coaches,
            SquadCheck::ToPlay(account, side.Deck),
            account.Season->PvpPoint,
            nullptr};
}

}  // namespace

// ---- A match begins ----

void MatchHall::Wait(Peer& peer, DeckType deck) {
    if (FindMatch(peer.Account().Player->Id)) throw Refusal{ResultCode::BattleRoomError};  // one at a time
    _search.Begin(peer, deck);
}

void MatchHall::StopWaiting(uint32_t playerId) {
    _search.Stop(playerId);
    Match* match = FindMatchOf(playerId);
    if (!match) return;
    // The wish to stop may cross with a match that was just found. Only a player who has sent no
    // order yet becomes Doubtful. His first order then decides: giving up leaves his place to the
    // computer, anything else means that he plays.
    Arrival& arrival = match->Arrivals[match->SideOf(playerId)];
    if (arrival == Arrival::Expected) arrival = Arrival::Doubtful;
}

void MatchHall::BeginFound(const OpponentSearch::Pair& pair) {
    auto accountOf = [this](const OpponentSearch::Visitor& visitor) {
        return _server.Accounts().Get(visitor.PlayerId, _server.Now());
    };
    auto makeBot = [&] {
        constexpr int32_t schools = 8;
        auto bot =
            accountOf(pair.First)->MakeOpponent(QzRandom::Next(schools) + 1, pair.First.Deck, _server.Now());
        bot->Player->Name = Rivals::NameOf(static_cast<uint32_t>(QzRandom::Next(Rivals::Count)) + 1);
        return Side{bot, DeckType::Normal_1};
    };
    Begin({Side{accountOf(pair.First), pair.First.Deck},
           pair.Second ? Side{accountOf(*pair.Second), pair.Second->Deck} : makeBot()},
          BattleType::RealPvp);
    // The match stands before the replies go out. A reply carries the id of the request with which
    // its player began to wait, since that is the one it answers. Without a connection there is no
    // reply, but the match goes on.
    for (const OpponentSearch::Visitor* visitor : {&pair.First, pair.Second ? &*pair.Second : nullptr}) {
        std::shared_ptr<Peer> peer = visitor ? _server.FindPeer(visitor->PlayerId) : nullptr;
        if (peer)
            peer->Send({ResultCode::Success, visitor->RequestId, std::make_shared<ResponseRealPvpStart>()});
    }
}

// Those that the player's squad screen shows, also for units that are new today, and after midnight.
EventBuffConditionInstance MatchHall::GetConditions(const PlayerAccount& account) const {
    std::shared_ptr<Peer> peer = _server.FindPeer(account.Player->Id);
    return peer && peer->ToldConditions ? *peer->ToldConditions : ConditionsOn(_server.Now(), account);
}

void MatchHall::Begin(const std::array<Side, 2>& sides, BattleType type, std::vector<uint32_t> watchers) {
    auto match = std::make_unique<Match>();
    match->Id = ++_lastId;
    match->NextStep = match->ShownUntil = match->AllShownUntil = _server.Steady();
    // Counted from now, so that nobody is late before he could order anything.
    match->LastOrders.fill(_server.Steady());
    match->Watchers = std::move(watchers);
    for (size_t i = 0; i < sides.size(); i++) {
        match->Players[i] = sides[i].Account;
        _search.Stop(match->IdOf(i));
        // An older missed end would hide this match, because FindLeftMatch looks there first.
        _missedEnds.Remove(match->IdOf(i));
    }
    // The callbacks keep this bare pointer. It stays valid when the match moves into _matches,
    // because only the unique_ptr moves, not the object it owns.
    Match* played = match.get();
    match->Battle = std::make_unique<VyrBattlePlay>(
        QzRandom::Next(1 << 30),
        [this, played](const VyrBattleNotice& notice, uint32_t playerId) { Tell(*played, notice, playerId); },
        [this, played](int32_t index) { NoteLate(*played, static_cast<size_t>(index)); });
    const RoomOwner first(*sides[0].Account, _server.Now()), second(*sides[1].Account, _server.Now());
    EventBuffConditionInstance firstForm = GetConditions(*sides[0].Account),
                               secondForm = GetConditions(*sides[1].Account);
    match->Battle->SetRealPvp(SquadOf(first, sides[0]), &firstForm, SquadOf(second, sides[1]), &secondForm,
                              _server.Now(), type);
    match->Battle->Now = _server.Steady();
    if (type == BattleType::RealPvp && IsRealPvpHotTime(_server))
        match->Battle->SetFanHotTimePercent(InfoManager::RealPvpInfo().HotTimeAddFanPercent);
    match->Battle->StartPlaying();
    for (const Side& side : sides) {
        uint32_t playerId = side.Account->Player->Id;
        // Nobody sits there for the bot or a neighbour, so the hall reports Ready for them; other
        // players have to do it themselves.
        if (playerId != PlayerAccount::BotId && !Neighbours::IsOne(_server.Accounts(), playerId)) continue;
        match->Computers.push_back(playerId);
        match->Battle->AddOrder(playerId, VyrBattleOrderReady{BattleGameState::Loading});
    }
    // Has to follow the loop above: NoteRanked asks IsComputer, which reads Computers.
    NoteRanked(*match);
    _matches.push_back(std::move(match));
}

// The server ends when its first player closes his program: then he loses. Others can't help it, so that
// their matches are forgotten.
void MatchHall::NoteRanked(const Match& match, bool isOver) {
    if (match.Battle->BattleType() != BattleType::RealPvp) return;
    auto& ranked = _server.Accounts().RankedMatches();
    // Writes down the host's defeat in advance. Host 7 against player 9 is kept as 7 with 9,
    // against a computer as 7 with 0, and once the match is over the entry only goes. Since the
    // old entry is removed first, a second call after Computers has changed puts it right.
    for (size_t side = 0; side < match.Players.size(); side++) {
        uint32_t playerId = match.IdOf(side), otherId = match.IdOf(1 - side);
        ranked.Remove(playerId);
        if (!isOver && playerId == _server.HostId && !match.IsComputer(playerId))
            ranked.Set(playerId, match.IsComputer(otherId) ? 0 : otherId);
    }
    _server.Accounts().NoteChange();
}

void MatchHall::SettleLeft() {
    auto& ranked = _server.Accounts().RankedMatches();
    // Walks a copy, because the loop removes from the original. If 7 stands with 9 and _lastId is
    // 4, both accounts that are found get 5 as their missed match, 7 with a loss and 9 with a win.
    for (const auto& [loserId, winnerId] : Dict(ranked)) {
        if (FindMatch(loserId)) continue;  // it is being played
        ranked.Remove(loserId);
        _lastId++;
        for (uint32_t playerId : {loserId, winnerId}) {
            std::shared_ptr<PlayerAccount> account = _server.Accounts().FindOther(playerId, _server.Now());
            if (!account) continue;
            SettleLiveMatch(_server, *account, {.Type = BattleType::RealPvp, .IsWin = playerId == winnerId});
            _missedEnds.Set(playerId, _lastId);
        }
    }
}

void MatchHall::StopWatching(uint32_t playerId) {
    for (const auto& match : _matches) std::erase(match->Watchers, playerId);
}

// ---- Its players ----

MatchHall::Match* MatchHall::FindMatchOf(uint32_t playerId) {
    for (const auto& match : _matches) {
        for (const auto& player : match->Players) {
            // Who is in Gone still stands in Players but is passed over, so he can wait for
            // another match while this one goes on.
            if (player->Player->Id == playerId && !match->Gone.Contains(playerId)) return match.get();
        }
    }
    return nullptr;
}

uint32_t MatchHall::FindMatch(uint32_t playerId) const {
    // The cast only reuses the search, which changes nothing itself. Ids are counted up from 1,
    // which leaves 0 free to mean none.
    const Match* match = const_cast<MatchHall*>(this)->FindMatchOf(playerId);
    return match ? match->Id : 0;
}

uint32_t MatchHall::FindLeftMatch(uint32_t playerId) const {
    const uint32_t* missed = _missedEnds.Find(playerId);
    return missed ? *missed : FindMatch(playerId);
}

// Who says anything is there.
void MatchHall::Order(uint32_t playerId, const IVyrBattleOrder& order) {
    Match* match = FindMatchOf(playerId);
    if (!match) return;
    size_t side = match->SideOf(playerId);
    match->LastOrders[side] = _server.Steady();
    if (!match->Battle->OnlinePlayers()[side]) match->Battle->SetOnlinePlayer(playerId, true);
    // Only a player's first order can meet Doubtful, as he is Here from then on and StopWaiting
    // changes nothing but Expected. A later GiveUp goes to the battle like other orders.
    Arrival before = std::exchange(match->Arrivals[side], Arrival::Here);
    if (before == Arrival::Doubtful && order.To<VyrBattleOrderGiveUp>())
        return LeaveToComputer(*match, playerId);
    const auto* ready = order.To<VyrBattleOrderReady>();
    if (ready && ready->GameState == BattleGameState::InitGame && !match->BegunAt)
        match->BegunAt = _server.Steady();
    if (order.To<VyrBattleOrderGetCurrentInfo>()) {
        // Away has to go first: Tell drops whatever is meant for a player in it, so the state he
        // asks for would not reach him.
        match->Away.Remove(playerId);
        match->Battle->TellChanges(playerId);
    }
    if (order.To<VyrBattleOrderGiveUp>()) match->GivenUpBy = playerId;
    match->Battle->AddOrder(playerId, order);
}

// Whoever no longer looked for an opponent when one was found loses nothing, and the other one has his match.
void MatchHall::LeaveToComputer(Match& match, uint32_t playerId) {
    // Gone cuts his link to the match, Away keeps its notices from him, and Computers lets Play
    // answer for him and Finish pass over him. NoteRanked comes after these, as the other player
    // now faces a computer.
    match.Gone.Add(playerId);
    match.Away.Add(playerId);
    match.Computers.push_back(playerId);
    NoteRanked(match);
    if (match.Computers.size() == match.Players.size()) match.Battle->SetError();  // nobody is left
}

// The other one waits for him. But several choices, each made in time, may take longer together, and so may a
// device that loads.
void MatchHall::NoteLate(Match& match, size_t side) {
    constexpr double lateSeconds = 10;
    // Time starts at his last order or at the end of what was shown, whichever is later. With an
    // order at second 100 and notices running until 107, he is not late at 115 (8 seconds) but is
    // at 118 (11 seconds).
    DateTime last = std::max(match.LastOrders[side], match.AllShownUntil);
    if ((_server.Steady() - last).TotalSeconds() > lateSeconds)
        match.Battle->SetOnlinePlayer(match.IdOf(side), false);
}

BattleType MatchHall::Return(uint32_t playerId, uint32_t battleId) {
    _missedEnds.Remove(playerId);  // he hears of it now
    Match* match = FindMatchOf(playerId);
    if (!match || match->Id != battleId) throw Refusal{ResultCode::BattleRoomError};
    // If a set-up has been stored he stays in Away until his GetCurrentInfo takes him out.
    // TellSetUp reaches him all the same, because it pushes to his peer directly and not through
    // Tell.
    match->Battle->SetOnlinePlayer(playerId, true);
    // What nobody has been told yet comes to him as to the other one.
    match->SetUp.empty() ? match->Away.Remove(playerId) : match->Away.Add(playerId);
    return match->Battle->BattleType();
}

void MatchHall::TellSetUp(Peer& peer) {
    const Match* match = FindMatchOf(peer.Account().Player->Id);
    if (!match) return;
    // BegunAt is on the steady clock, but the game is told a date, so the time elapsed is taken
    // off now: 30 seconds of play at 12:00:40 give 12:00:10. If nobody has seen the court yet, it
    // is now.
    DateTime begun = _server.Now() - (_server.Steady() - match->BegunAt.value_or(_server.Steady()));
    for (const VyrBattleNotice& notice : match->SetUp) {
        ResponseBattleNotice push;
        push.NoticeData = notice;
        // Has to live until the Push below, as Datas[0] may point to it. Index 0 is enough,
        // because Tell stores each result in a notice of its own.
        VyrBattleActionResultInitGame game;  // as the clock has it now, so that both see the same time
        if (const auto* told = notice.Datas[0].To<VyrBattleActionResultInitGame>()) {
            game = *told;
            game.StartDate = begun;
            push.NoticeData.Datas[0] = &game;
        }
        peer.Push(push);
    }
}

void MatchHall::NoteLeft(const Peer& peer) {
    uint32_t playerId = peer.Account().Player->Id;
    _search.Stop(playerId);
    StopWatching(playerId);
    Match* match = FindMatchOf(playerId);
    if (!match) return;
    // The match goes on without him. Away holds back its notices, and Return is his way back in.
    match->Battle->SetOnlinePlayer(playerId, false);
    match->Away.Add(playerId);
}

// ---- It goes on ----

void MatchHall::Step() {
    while (std::optional<OpponentSearch::Pair> pair = _search.Find()) BeginFound(*pair);
    // A match begun just above is due at once. Removal waits until after the loop, because it
    // would disturb the walk through _matches, and Play has to reach Finish first.
    for (const auto& match : _matches) {
        if (_server.Steady() >= match->NextStep) Play(*match);
    }
    std::erase_if(_matches, [](const auto& match) { return !match->Battle->IsPlaying(); });
}

void MatchHall::Play(Match& match) {
    DateTime now = _server.Steady();
    // With a step of 0.08, a match due at 10.00 and played at 10.05 is next due at 10.08, so small
    // delays don't add up. After a pause until 20.00 it is due at 19.00, which leaves one second
    // to catch up.
    match.NextStep =
        std::max(match.NextStep.AddSeconds(StepSeconds), now.AddSeconds(-1));  // no long catching up
    // An error ends this match alone; the others in Step go on.
    try {
        // Comes before the computers answer, since notices told during the update move ShownUntil,
        // which decides whether they hold back.
        match.Battle->Update(now);
        // The computer needs to see nothing. It says so once: who is late is counted from then on. But who is
        // away for a moment must not miss the whole match.
        bool isWaiting = IsLeftToComputer(match) && now < match.ShownUntil;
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
    // With the computer on side 0 the player to look at is on side 1, and the other way round. Two
    // computers leave no player to wait for, and with none nobody needs an answer.
    if (match.Computers.size() != 1) return false;
    return !match.Battle->OnlinePlayers()[match.IsComputer(match.IdOf(0)) ? 1 : 0];
}

void MatchHall::Tell(Match& match, const VyrBattleNotice& notice, uint32_t onlyPlayerId) {
    // An id of 0 means everybody, watchers included. A notice for one player alone leaves the
    // times as they are, so it gives nobody longer to answer.
    if (!onlyPlayerId) {
        DateTime now = _server.Steady();
        // The first notice of a moment starts the sum anew, and others of the same moment add to
        // it. Two of 2 and 3 seconds told at 50 move AllShownUntil to 52 and then 55, but
        // ShownUntil to 52 and then 53.
        if (std::exchange(match.ToldAt, now) != now) match.AllShownUntil = now;
        match.AllShownUntil = match.AllShownUntil.AddSeconds(notice.GetPlayTimeSeconds());
        match.ShownUntil = now.AddSeconds(notice.GetPlayTimeSeconds());
    }
    for (const IBattleActionResult& result : notice) {
        // Results up to InitSchool, in the order of the enum, are kept one to a notice for players
        // who return later.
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

// ---- It ends ----

void MatchHall::Finish(Match& match) {
    TellWhyEnded(match);
    for (size_t i = 0; i < match.Players.size(); i++) {
        uint32_t playerId = match.IdOf(i);
        // Nothing is settled for a computer, not even for one that took over a player's place.
        if (match.IsComputer(playerId)) continue;
        SettleLiveMatch(_server, *match.Players[i], EndFor(*match.Battle, static_cast<uint8_t>(i + 1)));
        // Without a connection he can't hear of the end now, so FindLeftMatch will name this match
        // until he returns or begins another.
        if (!_server.FindPeer(playerId)) _missedEnds.Set(playerId, match.Id);
    }
    // The result is booked, so the entry has to go; otherwise SettleLeft would count a defeat of
    // the host on top of it.
    NoteRanked(match, true);
    _server.Accounts().NoteChange();
    for (uint32_t playerId : match.Watchers) {
        if (std::shared_ptr<Peer> peer = _server.FindPeer(playerId)) peer->Push(ResponseBattleLeave());
    }
}

// Before its last point a match ends when somebody gives up, or is away for too long; both were told then.
// What is left are too many cards that nobody has chosen: then the last warning comes after the end.
void MatchHall::TellWhyEnded(Match& match) {
    const VyrBattlePlay& battle = *match.Battle;
    const BattleRuleInfo::Rule* rule = InfoManager::BattleRuleInfo().Rules.Find(battle.BattleType());
    if (battle.WinTeam() == 0 || !rule) return;
    // Teams count from 1 and sides from 0: if team 2 wins, the winner is side 1 and the loser side
    // 0. The test for 0 has to come before, or the index would wrap around.
    size_t winner = battle.WinTeam() - 1u, loser = 1 - winner;
    bool isPlayedOut = battle.SetScores()[winner] >= rule->FinalSetScore;
    if (isPlayedOut || !battle.OnlinePlayers()[loser] || match.GivenUpBy == match.IdOf(loser)) return;
    VyrBattleNotice notice(1);
    notice.AddData(VyrBattleActionResultWarning{battle.PlayerArgs()[static_cast<int32_t>(loser)].Id});
    Tell(match, notice, 0);
}

}  // namespace vyr

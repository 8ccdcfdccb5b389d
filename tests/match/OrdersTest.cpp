// What players can make a running match do.
#include <gmock/gmock.h>

#include "match/TestPlayer.h"

namespace vyr {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

// Two players in a match in real time, who answer when the test does.
class OnlineMatch : public ::testing::Test {
  protected:
    // The tables are loaded and both squads made before this body runs, since league, One and Two
    // are declared before Battle. A test starts with a match that is already playing but has had
    // no Update yet. A derived fixture passes further tables through changes.
    explicit OnlineMatch(const League::Documents& changes = {}) : league(WithWarnings(changes)) {
        Battle.SetFreeChoice([](int32_t) { return 0; });
        Battle.SetRealPvp(One.Squad(), nullptr, Two.Squad(), nullptr, League::Date(), BattleType::RealPvp);
        Battle.StartPlaying();
    }

    // Told is emptied first, so afterwards it holds just what this one update told. Targets is
    // left alone: a test that counts targets clears it itself. Time is counted from the match's
    // own clock, so steps add up.
    void Step(double seconds = 0.1) {
        Told.clear();
        Battle.Update(Battle.Now.AddSeconds(seconds));
    }
    // Both players have seen all; the match plays on until it has played this.
    void PlayUntil(BattleGameState state) {
        // The bound of 500 plays turns a match that never gets there into a failure instead of a
        // hang. A match that ends first fails as well, so no test may call this to play up to the
        // end.
        for (int i = 0; i < 500 && Battle.IsPlaying(); i++) {
            if (PlayOn() == state) return;
        }
        // FAIL leaves just this function, and the calling test runs on. That is why loops around
        // PlayUntil and PlayUntilServe also ask HasFailure.
        FAIL() << "it never came to " << EnumName(state);
    }
    // Returns the state which this step played, not the one the match is in afterwards. Told then
    // holds the results of that play: after PlayUntil(Serve) the serve can be read from it, though
    // Battle.State() may have moved on.
    BattleGameState PlayOn() {
        // Both players report the state of the previous call, which is the last one they were
        // shown. _played must therefore be replaced after these orders and before Step, which may
        // change the state.
        for (uint32_t player : {1u, 2u}) Battle.AddOrder(player, VyrBattleOrderReady{_played});
        _played = Battle.State();
        Step();
        return _played;
    }
    // Until a unit is asked for a serve.
    VyrBattlePlay::Unit& PlayUntilServe() {
        // Comes back when ReadyServe has been played, the moment at which a serve card can be
        // ordered. If that state is not reached, the failure is noted and a unit is returned all
        // the same.
        PlayUntil(BattleGameState::ReadyServe);
        return Battle.GetServeUnit();
    }
    // Teams count from 1 and PlayerArgs from 0, so team 1 is found at index 0.
    uint32_t OwnerOf(const VyrBattlePlay::Unit& unit) const {
        return Battle.PlayerArgs()[unit.Team - 1].DbId;
    }

    template <class T>
    std::vector<T> All() const {
        // Gathers the records of one type from all notices of the last step, in the order in which
        // they were told. Without a match the list is empty, so a test that takes .at(0) fails by
        // an exception when the record is missing.
        std::vector<T> found;
        for (const VyrBattleNotice& notice : Told) {
            for (const IBattleActionResult& result : notice) {
                if (const T* record = result.To<T>()) found.push_back(*record);
            }
        }
        return found;
    }

    // Works on its own copy and replaces a realpvp table that a test may have passed. Two numbers
    // in it carry tests: NoSelectDisconnectCounts decides after how many unchosen cards a player
    // is warned and then loses, and MaxFanPerDay is the 50 against which fans are counted.
    static League::Documents WithWarnings(League::Documents tables) {
        tables["realpvp"] =
            R"(<RealPvp SeasonBasicDate="2023-01-01 00:00:00" SeasonDay="28" NoSelectDisconnectCounts="3,3" MaxFanPerDay="50">
                               <League TierIndex="2"/><Tier TierIndex="1" MaxPoint="100"/></RealPvp>)";
        return tables;
    }

    // Declared first, and so built before the players and the match and destroyed after them.
    League league;
    // The ids 1 and 2 equal the team numbers, and tests rely on it: 3 - owner gives the other
    // player.
    TestPlayer One{1, 1}, Two{2, 2};
    std::vector<VyrBattleNotice> Told;
    // Has one entry for each notice, like Told, but grows over several steps because Step does not
    // clear it.
    std::vector<uint32_t> Targets;
    VyrBattlePlay Battle{5, [this](const VyrBattleNotice& notice, uint32_t target) {
                             // A copy is kept because the test looks at the notice after Update
                             // has returned.
                             Told.push_back(notice.Copy(_scratch));
                             Targets.push_back(target);
                         }};

  private:
    // What the last PlayOn played, and so what both players report as seen in the next one. The
    // first report names Loading.
    BattleGameState _played = BattleGameState::Loading;
    std::array<uint8_t, 8192> _scratch;
};

// Sends six orders that must leave no trace, then a proper one. That the last is still accepted
// shows that none of the others used up the choice.
TEST_F(OnlineMatch, TakesACardOnlyFromTheOwnerAndOnlyIfTheUnitCanPlayIt) {
    VyrBattlePlay::Unit& server = PlayUntilServe();
    uint32_t owner = OwnerOf(server);
    using Card = VyrBattleOrderSelectCard;
    // Each row spoils an order in its own way. The last two differ in what they claim: skill 31 is
    // first passed off as a serve, then truly named an attack, while the match is asking for a
    // serve.
    const struct {
        const char* What;
        uint32_t Sender;
        Card Order;
    } dropped[] = {
        {"another player", 3 - owner, {server.Id, 1, SkillInfo::SkillType::Serve}},
        {"a stranger", 77, {server.Id, 1, SkillInfo::SkillType::Serve}},
        {"an unknown unit", owner, {9999, 1, SkillInfo::SkillType::Serve}},
        {"an unknown skill", owner, {server.Id, 4711, SkillInfo::SkillType::Serve}},
        {"a skill of another kind", owner, {server.Id, 31, SkillInfo::SkillType::Serve}},
        {"another contact", owner, {server.Id, 31, SkillInfo::SkillType::Attack}},
    };
    for (const auto& [what, sender, order] : dropped) {
        SCOPED_TRACE(what);
        Battle.AddOrder(sender, order);
        // Step and not PlayOn: nobody reports ready, and the match goes on waiting for the same
        // card through all rows, 0.6 seconds in all.
        Step();
        EXPECT_THAT(All<VyrBattleActionResultFinishSelect>(), IsEmpty());
    }
    Battle.AddOrder(owner, Card{server.Id, 2, SkillInfo::SkillType::Serve});
    Step();
    ASSERT_EQ(All<VyrBattleActionResultFinishSelect>().size(), 1u);
    // The choice alone does not prove that the card is played, so the serve itself must carry
    // skill 2 as well.
    PlayUntil(BattleGameState::Serve);
    EXPECT_EQ(All<VyrBattleActionResultServe>().at(0).Ball.LastSkillClassId, 2);
}

// Who ordered it waits to see it.
TEST_F(OnlineMatch, PlaysASpecialAlsoWhenTheTargetDoesNotSuitIt) {
    while (PlayUntilServe().Position() != Position::WS && !HasFailure()) PlayUntil(BattleGameState::Serve);
    // The loop before this plays on until a WS is to serve. It plays the Serve in between, so that
    // the next PlayUntilServe stops at a later one.
    VyrBattlePlay::Unit& server = Battle.GetServeUnit();
    uint32_t enemy = Battle.GetTeamUnits(VyrBattleFunc::GetEnemyTeam(server.Team))[0]->Id;
    Battle.AddOrder(OwnerOf(server), VyrBattleOrderSelectSpecial{server.Id, 51, enemy});
    Step();
    ASSERT_EQ(All<VyrBattleActionResultUseSpecial>().size(), 1u);
    // The order is kept and just its target dropped: the special is told once, while the unit is
    // left with target 0.
    EXPECT_EQ(server.TempTargetId, 0u);
}

// Armed for the next defence and then chosen as a card: it is played once for its points.
TEST_F(OnlineMatch, PlaysAnArmedSpecialOnlyWhileItsPointsLast) {
    while (PlayUntilServe().Position() != Position::WS && !HasFailure()) PlayUntil(BattleGameState::Serve);
    // Ids are copied here because the loop below plays on to the next serve, when GetServeUnit may
    // give another unit.
    uint32_t server = Battle.GetServeUnit().Id, owner = OwnerOf(Battle.GetServeUnit());
    // Both orders are given before the one Step, so the special is armed and chosen when the
    // update comes. It has to show up once, not twice.
    Battle.AddOrder(owner, VyrBattleOrderSelectAssist{server, 51});
    Battle.AddOrder(owner, VyrBattleOrderSelectSpecial{server, 51, 0});
    Step();
    EXPECT_EQ(All<VyrBattleActionResultUseSpecial>().size(), 1u);
    // Goes through the rest of the rally up to the next ReadyServe. The value-initialized state
    // has to differ from ReadyServe, or the loop would not run at all. Told is new after each
    // PlayOn, so each play is checked by itself; other units may use their specials.
    for (BattleGameState played{}; played != BattleGameState::ReadyServe;) {
        played = PlayOn();
        for (const auto& special : All<VyrBattleActionResultUseSpecial>()) EXPECT_NE(special.UnitId, server);
    }
}

// Whatever players send, in whatever state, the match goes on to its end.
TEST_F(OnlineMatch, SurvivesAnyOrders) {
    // A fixed seed gives the same orders in each run, so a failure can be repeated.
    SeededRandom random(1);
    // These ranges are meant to mix ids and skills that exist with some that do not.
    auto unit = [&] { return static_cast<uint32_t>(random.Next(24)); };
    auto skill = [&] { return random.Next(60); };
    // Orders are added on each pass but the match is played on at every tenth, so it has at most
    // 2000 plays in which to end.
    for (int i = 0; i < 20000 && Battle.IsPlaying(); i++) {
        // Players are 1 and 2, so a 0 is an order from nobody in the match.
        uint32_t player = static_cast<uint32_t>(random.Next(3));
        IVyrBattleOrder order;
        switch (random.Next(8)) {
            case 0:
                order = VyrBattleOrderSelectCard{unit(), skill(),
                                                 static_cast<SkillInfo::SkillType>(random.Next(256)), false};
                break;
            case 1: order = VyrBattleOrderSelectSpecial{unit(), 50 + random.Next(6), unit()}; break;
            case 2: order = VyrBattleOrderSelectAssist{unit(), 50 + random.Next(6)}; break;
            case 3: order = VyrBattleOrderChangeUnit{unit(), unit()}; break;
            case 4: order = VyrBattleOrderGetCurrentInfo{}; break;
            case 5: order = VyrBattleOrderSendEmoticon{1}; break;
            case 6: order = VyrBattleOrderFindTarget{}; break;
            default: order = VyrBattleOrderReady{static_cast<BattleGameState>(random.Next(256))}; break;
        }
        Battle.AddOrder(player, order);
        // PlayOn adds the true ready orders of both players. Without them the match would depend
        // on a random Ready that happens to name the right state.
        if (i % 10 == 0) PlayOn();
    }
    // The loop also stops when its passes run out; a winner proves that the match really ended.
    EXPECT_NE(Battle.WinTeam(), 0);
}

// Player 1 leaves each of his serves unchosen. With the counts 3,3 the third brings a warning and
// the sixth loses the match, which gives 0, 0, 1, 0, 0, 0.
TEST_F(OnlineMatch, WarnsWhoLeavesCardsToTheClockAndLetsThemGiveUp) {
    std::vector<size_t> warnings;
    while (Battle.IsPlaying() && !HasFailure()) {
        VyrBattlePlay::Unit& server = PlayUntilServe();
        // Serves of the other player are passed over and do not count; the next PlayUntilServe
        // plays on from there.
        if (OwnerOf(server) != 1) continue;
        // Skill 0 with the last flag set stands for a card that the player did not choose himself.
        Battle.AddOrder(1, VyrBattleOrderSelectCard{server.Id, 0, SkillInfo::SkillType::Serve, true});
        Step();
        // The loop condition is asked right after this, so the match has to end within the Step
        // above. If it ended in the middle of a rally, PlayUntilServe would report a failure.
        warnings.push_back(All<VyrBattleActionResultWarning>().size());
    }
    EXPECT_THAT(warnings, ElementsAre(0, 0, 1, 0, 0, 0));
    EXPECT_EQ(Battle.WinTeam(), 2);
}

TEST_F(OnlineMatch, ChangesUnitsBeforeTheServe) {
    PlayUntilServe();
    // These are references into the match, so the places read at the end are those after the
    // change. Places 1 to 6 are on court and higher ones off it.
    const VyrBattlePlay::Unit& front = *Battle.GetUnitAt(1, 4);
    const VyrBattlePlay::Unit& bench = *Battle.GetUnitAt(1, 8);
    const VyrBattlePlay::Unit& libero = *Battle.GetUnitByGroupId(1, 107);
    // Sends one change and returns the ids of its answer. A missing answer makes .at(0) throw, so
    // a silent refusal fails the test too.
    auto ask = [&](uint32_t sender, uint32_t courtUnit, uint32_t nextUnit) {
        Battle.AddOrder(sender, VyrBattleOrderChangeUnit{courtUnit, nextUnit});
        Step();
        if (Told.empty()) Step();  // a change is told with the new call for the serve
        auto answer = All<VyrBattleActionResultReserveChange>().at(0);
        return std::pair(answer.CourtUnitId, answer.NextUnitId);
    };
    // A refusal is answered with both ids 0, an accepted change with the two ids that were asked
    // for.
    const auto refused = std::pair(0u, 0u);
    EXPECT_EQ(ask(2, front.Id, bench.Id), refused);   // not the owner
    EXPECT_EQ(ask(1, bench.Id, front.Id), refused);   // the wrong way round
    EXPECT_EQ(ask(1, front.Id, libero.Id), refused);  // not for the front line, or on court already
    EXPECT_EQ(ask(1, front.Id, 4711), refused);
    EXPECT_EQ(ask(1, front.Id, bench.Id), std::pair(front.Id, bench.Id));
    EXPECT_EQ(bench.RotatePosition, 4);  // at once, because the serve is being prepared
    EXPECT_GT(front.RotatePosition, 6);
    // Five changes were asked for and one was made; refused ones must not count.
    EXPECT_EQ(Battle.TeamRecords()[0].GetCount(VyrBattleUnitRecordTeam::TeamDataType::ChangeUnit), 1);
}

// Neither the rotation nor the libero takes his place at once: one of the serving place, who would be
// replaced there when the other team serves, and one who would come to the front line.
TEST_F(OnlineMatch, LetsWhoWasOrderedOnPlay) {
    int changes = 0;
    while (Battle.IsPlaying()) {
        BattleGameState played = PlayOn();
        // Both teams order a change after each serve, while the rally is on, and the outcome is
        // looked at when Score has been played. In between the order is merely reserved.
        for (uint8_t team : {1, 2}) {
            std::span units = Battle.GetTeamUnits(team);
            const VyrBattlePlay::Unit& leaving = *units[team == Battle.GetServeUnit().Team ? 0 : 2];
            // The last two entries are the units off the court. If one is a libero the other is
            // taken, since a libero may not be allowed into the place.
            const VyrBattlePlay::Unit& coming = *units[units[7]->IsLibero ? 6 : 7];
            if (played == BattleGameState::Serve && !leaving.IsLibero)
                Battle.AddOrder(OwnerOf(leaving), VyrBattleOrderChangeUnit{leaving.Id, coming.Id});
        }
        if (played != BattleGameState::Score) continue;
        for (const auto& change : All<VyrBattleActionResultChangeUnit>()) {
            changes++;
            // Checked right after the play that made the change: whoever came on must still be on
            // court, in spite of the rotation and the libero's own changes.
            EXPECT_LE(Battle.NeedUnit(change.NextUnitId).RotatePosition, VyrBattleFunc::MaxCourtUnit);
        }
    }
    // Guards against an empty success, as the check above does nothing when no change is made.
    EXPECT_GE(changes, 6);
}

// The toss goes to whom a special before it is aimed at.
TEST_F(OnlineMatch, AimsNoSpecialBeforeATossAtALibero) {
    const VyrBattlePlay::Unit *setter = nullptr, *libero = nullptr;
    while (!(setter && libero) && !HasFailure()) {
        // Goes from serve to serve until the receiving team has both a setter and a libero to be
        // found; either pointer is null as long as there is none.
        uint8_t receivers = VyrBattleFunc::GetEnemyTeam(PlayUntilServe().Team);
        setter = Battle.GetUnit(receivers, Position::S);
        libero = Battle.GetUnit(receivers, Position::Li);
    }
    std::set<Position> targets;
    // CanUseSkill writes its target into the last argument. It is asked a hundred times because
    // the target may differ from call to call, and the set keeps each position once.
    for (int i = 0; i < 100; i++) {
        uint32_t target = 0;
        BallState ball{.Toss = SkillInfo::TossState::Stand};
        if (Battle.CanUseSkill(*setter, setter->GetSkill(54), ball, false, target))
            targets.insert(Battle.NeedUnit(target).Position());
    }
    // The set is sorted by enumerator, hence WS before MB. Neither the libero nor the setter
    // himself may be among them.
    EXPECT_THAT(targets, ElementsAre(Position::WS, Position::MB));
}

// Each point ends a set, and a new set puts all back to their first places.
class ShortSets : public OnlineMatch {
  protected:
    // With FinalScore 1 and FinalSetScore 2 the first point wins the first set, and the match
    // still goes on to a second. The base adds its realpvp table to this one.
    ShortSets()
        : OnlineMatch(
              {{"battlerule",
                "<BattleRule><Rule BattleType='RealPvp' FinalScore='1' FinalSetScore='2'/></BattleRule>"}}) {}
};

TEST_F(ShortSets, LeaveOutAChangeThatNoLongerFits) {
    uint8_t receivers = VyrBattleFunc::GetEnemyTeam(PlayUntilServe().Team);  // who serve in the next set
    // The orders must come after the serve. While a serve is being prepared a change would be made
    // at once, and nothing would be left to carry into the next set.
    PlayUntil(BattleGameState::Serve);
    const VyrBattlePlay::Unit& first = *Battle.GetUnitAt(receivers, 1);
    const VyrBattlePlay::Unit& second = *Battle.GetUnitAt(receivers, 2);
    const VyrBattlePlay::Unit& libero = *Battle.GetUnitAt(receivers, 7);
    const VyrBattlePlay::Unit& bench = *Battle.GetUnitAt(receivers, 8);
    ASSERT_TRUE(libero.IsLibero);
    // Three changes that are each accepted now but cannot all be made later: first would give the
    // serving place to the libero, and places 2 and 3 both ask for the same bench unit.
    Battle.AddOrder(OwnerOf(first), VyrBattleOrderChangeUnit{first.Id, libero.Id});
    for (uint8_t position : {2, 3}) {
        Battle.AddOrder(OwnerOf(first),
                        VyrBattleOrderChangeUnit{Battle.GetUnitAt(receivers, position)->Id, bench.Id});
    }
    Step();
    EXPECT_EQ(All<VyrBattleActionResultReserveChange>().size(), 3u);
    EXPECT_EQ(PlayUntilServe().Team, receivers);
    // PlayUntilServe has stopped at the new set's serve; this step gives the reserved changes time
    // to be made or dropped.
    Step();
    EXPECT_EQ(&Battle.GetServeUnit(), &first);  // no libero serves
    EXPECT_EQ(bench.RotatePosition, 2);         // and nobody comes on twice
    // The one valid change is a plain exchange: bench goes from 8 to 2 and second from 2 to 8.
    EXPECT_EQ(second.RotatePosition, 8);
    Step();
    for (const auto& dropped : All<VyrBattleActionResultReserveChange>()) EXPECT_EQ(dropped.NextUnitId, 0u);
    // Three were reserved and one was made, so two are answered as dropped, with 0 for the next
    // unit.
    EXPECT_EQ(All<VyrBattleActionResultReserveChange>().size(), 2u) << "whoever ordered them hears of it";
}

TEST_F(OnlineMatch, TellsTheSituationOnlyToWhoAsks) {
    PlayUntilServe();
    // Step does not clear the targets, and those of the plays before would be counted as well.
    Targets.clear();
    Battle.AddOrder(2, VyrBattleOrderGetCurrentInfo{});
    Step();
    EXPECT_THAT(Targets, ElementsAre(2u, 2u));
    // One record for each of the eight units of a team.
    EXPECT_EQ(All<VyrBattleActionResultSkillPoint>().size(), 8u);
}

TEST_F(OnlineMatch, IsLostByWhoStaysAway) {
    PlayUntilServe();
    Battle.SetOnlinePlayer(2, false);
    // 29 seconds away are still forgiven, and the 2 after them make 31, which is too long. The
    // limit lies between the two.
    Step(29);
    EXPECT_TRUE(Battle.IsPlaying());
    Step(2);
    EXPECT_EQ(Battle.WinTeam(), 1);
    EXPECT_EQ(All<VyrBattleActionResultEndGame>().size(), 1u);
}

TEST_F(OnlineMatch, EarnsNoMoreFansThanTheDayAllows) {
    One.Player.DailyProperty = std::make_shared<PlayerDailyInstance>();
    One.Player.DailyProperty->DailyRealFan = 45;
    // The fixture has already set up a match, before One had any fans for the day. It is recycled
    // and set up anew so that the 45 are taken into account.
    Battle.Recycle();
    Battle.SetRealPvp(One.Squad(), nullptr, Two.Squad(), nullptr, League::Date(), BattleType::RealPvp);
    Battle.PlayAutoMatch();
    std::array<int, 2> fans{};
    for (const VyrBattlePlay::Unit* unit : Battle.GetAllUnits())
        fans[unit->Team - 1u] += unit->AddFanCoinInThisBattle;
    // Of the 50 fans a day One has 45 already and gets 5 more. Two has no daily record, which
    // counts as none earned, and gets the full 50. The match must be worth at least 50 to each
    // side for this to show the limit.
    EXPECT_THAT(fans, ElementsAre(5, 50));
}

TEST(Time, NeverRunsBackwards) {
    League league;
    VyrBattlePlay battle(1);
    battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
    battle.StartPlaying();
    battle.Update(League::Date().AddSeconds(10));
    // This time lies 10 seconds before the clock. The match neither goes back nor fails: its clock
    // ends at 10.08.
    battle.Update(League::Date());
    EXPECT_EQ(battle.Now, League::Date().AddSeconds(10.08));
}

// Without players each play waits until the one before has been shown.
TEST(Time, IsLeftForTheNotices) {
    League league;
    // Holds the play time of the latest notice, which is the time that the match has to wait.
    float shown = 0;
    VyrBattlePlay battle(
        1, [&](const VyrBattleNotice& notice, uint32_t) { shown = notice.GetPlayTimeSeconds(); });
    battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
    battle.StartPlaying();
    while (battle.State() != BattleGameState::Serve) battle.Update(battle.Now.AddSeconds(0.1));
    EXPECT_FLOAT_EQ(shown, 2.2f);
    // 2.1 seconds are less than the 2.2 to be shown, so the state stays. The next 0.2 make 2.3 and
    // let the serve be played. Both stay clear of the exact limit, where rounding could decide.
    battle.Update(battle.Now.AddSeconds(2.1));
    EXPECT_EQ(battle.State(), BattleGameState::Serve);
    battle.Update(battle.Now.AddSeconds(0.2));
    EXPECT_NE(battle.State(), BattleGameState::Serve);
}

}  // namespace
}  // namespace vyr

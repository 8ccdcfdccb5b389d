// The ranked contents on the local server: seasons, rankings, opponents, boxes, and the small games.
#include "TesterFixture.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "data/tables/TimeBoxInfo.h"
#include "net/packets/MiniGachaGamePackets.h"
#include "net/packets/MiniGamePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/web/RankMessages.h"
#include "server/Schedules.h"
#include "server/clan/Neighbours.h"
#include "server/league/Rankings.h"
#include "server/league/Rivals.h"

namespace vyr {
namespace {

// Most tests change now or me on the server's side, then send a request and look at the result.
// The calls of Info that ignore its answer are there for their effect: they bring the account into
// the season of the current time.
class SeasonsTest : public TesterFixture {
  protected:
    int32_t Held(PropertyType type) const { return me->Player->Property->GetProperty(type); }
    ResponsePvpGetInfo Info(RankContentType content) {
        RequestPvpGetInfo order;
        order.ContentType = content;
        return AskGame<ResponsePvpGetInfo>(order);
    }
};

TEST_F(SeasonsTest, EndWithARewardThatIsTakenOnce) {
    for (RankContentType content : {RankContentType::Pvp, RankContentType::DailyMatch}) {
        RequestPvpGetReward take;
        take.ContentType = content;
        take.RewardSeasonId = Info(content).RewardSeasonId;
        // Zero means that no reward is waiting, so the account must start with an ended season for
        // both contents.
        ASSERT_GT(take.RewardSeasonId, 0U) << EnumName(content);
        auto reward = AskGame<ResponsePvpGetReward>(take);
        EXPECT_GT(reward.RewardSeasonPoint, 0);
        EXPECT_GT(reward.RewardSeasonRanking, 0);
        AskGame<ResponsePvpGetReward>(take, ResultCode::PvpYetGetReward);
        EXPECT_EQ(Info(content).RewardSeasonId, 0U);
    }
    uint32_t season = Info(RankContentType::Pvp).SeasonPvp->SeasonId;
    // One full season length, so the next season is reached from any day of this one without
    // skipping over it.
    now = now.AddDays(SeasonBasicInstance::PvPSeasonGapDay);
    EXPECT_EQ(Info(RankContentType::Pvp).SeasonPvp->SeasonId, season + 1);
}

TEST_F(SeasonsTest, ARewardThatNobodyHasFetchedComesByMailAtTheNextEnd) {
    for (auto [content, reason] : {std::pair(RankContentType::Pvp, LogActionType::PvpSeasonReward),
                                   {RankContentType::DailyMatch, LogActionType::DailyMatchSeasonReward}}) {
        SCOPED_TRACE(EnumName(content));
        auto mails = [&] {
            return std::ranges::count(me->Mails.Values(), static_cast<int32_t>(reason),
                                      [](const auto& mail) { return mail->TypeValue1; });
        };
        // Gives the season some points so that it earns a reward, moves to the first moment of the
        // next one and asks for it, which closes the old season. Returns the id of the season
        // whose reward is now waiting.
        auto playASeason = [&] {
            auto season =
                std::static_pointer_cast<SeasonPvpInstance>(Rankings(*server).SeasonOf(*me, content));
            season->SetPvpPoint(1000);
            now = SeasonBasicInstance::GetSeasonStartTime(content, season->SeasonId + 1);
            return Info(content).RewardSeasonId;
        };
        playASeason();
        // The first season's reward is left unfetched. Its parts are counted now, because the next
        // end puts another season in this place.
        const EndedSeason& ended = *me->Contests->EndedSeasons.At(static_cast<uint8_t>(content));
        auto rewards = static_cast<ptrdiff_t>(Rankings::GetRewards(ended, content).size());
        ASSERT_GT(rewards, 0);
        ptrdiff_t before = mails();
        RequestPvpGetReward take;
        take.ContentType = content;
        // This end mails the unfetched reward of the season before, one mail for each part. The id
        // returned belongs to the season that has just ended; its reward is fetched below, so the
        // third end must send nothing.
        take.RewardSeasonId = playASeason();
        EXPECT_EQ(mails(), before + rewards);
        AskGame<ResponsePvpGetReward>(take);
        playASeason();
        EXPECT_EQ(mails(), before + rewards) << "it was fetched";
    }
}

TEST_F(SeasonsTest, BeginWithEverybodyAboutWhereHeStood) {
    Info(RankContentType::Pvp);
    me->PvpSeason->SetPvpPoint(1200);
    now = SeasonBasicInstance::GetSeasonStartTime(RankContentType::Pvp, me->PvpSeason->SeasonId + 1);
    Info(RankContentType::Pvp);
    int32_t before = me->Contests->EndedSeasons.At(static_cast<uint8_t>(RankContentType::Pvp))->Ranking;
    EXPECT_GT(before, 20);
    auto place =
        Rankings(*server).Find(RankContentType::Pvp, me->PvpSeason->DivisionIndex, me->Player->Id, false);
    // Half is rounded down: from place 41 one may begin at 21 or further down, but not at 20. The
    // check that before is above 20 keeps this from being met too easily.
    EXPECT_GT(place->Ranking, before / 2);

    // The neighbours' teams are weak.
    for (RankContentType content : {RankContentType::Pvp, RankContentType::RealPvp}) {
        // IsOne goes by the id, so IsBot is asked too: a bot with such an id may stand among the
        // first twenty.
        for (const auto& one : Rankings(*server).List(content, me->PvpSeason->DivisionIndex, 0, 20))
            EXPECT_FALSE(Neighbours::IsOne(server->Accounts(), one->PlayerId) && !one->IsBot)
                << one->Name.Get() << " is number " << one->Ranking;
    }
}

TEST_F(SeasonsTest, OpponentsPlayAsStronglyAsTheyAreListed) {
    uint32_t season = Info(RankContentType::Pvp).SeasonPvp->SeasonId;
    // A streak of 3 must give a factor above 1 and one of -3 a factor below 1. For 0 both
    // comparisons must be false, which leaves exactly 1.
    for (int32_t streak : {3, 0, -3}) {
        SCOPED_TRACE(streak);
        me->Contests->Streak = streak;
        // Copied, because the answer that holds the list is gone at the end of this statement.
        auto listed =
            *Ask<WebResponsePvpGetTargets>(WebRequestPvpGetTargets{season, me->PvpSeason->DivisionIndex, 0})
                 .Targets[0];
        RequestPvpMatchStart start;
        start.SeasonId = season;
        start.DeckType = DeckType::Normal_1;
        start.TargetId = listed.PlayerId;
        start.IsBot = listed.IsBot;
        float factor = AskGame<ResponsePvpMatchStart>(start).StreakFactor;
        EXPECT_EQ(factor > 1, streak > 0);
        EXPECT_EQ(factor < 1, streak < 0);
        auto opponent = server->Rivals().Get(listed.PlayerId, now);
        // One point is allowed for rounding between the list and the opponent's own power times
        // the factor.
        EXPECT_NEAR(listed.AtkPower, opponent->GetPower(DeckType::Normal_1).Atk * factor, 1);
        EXPECT_NEAR(listed.DefPower, opponent->GetPower(DeckType::Normal_1).Def * factor, 1);
    }
}

TEST_F(SeasonsTest, RewardsOfADayThatAreTakenTogetherCountAsMany) {
    constexpr uint8_t steps = 3;
    PlayerDailyInstance& day = *me->Player->DailyProperty;
    day.SetPvpRewardStep(RankContentType::Pvp, 0);
    // Enough points for several steps at once, with none taken yet. Going from step 0 to step 3
    // must then raise the total by 3, not by 1 for the single request.
    day.SetPvpRewardPoint(RankContentType::Pvp, 10'000);
    int32_t& taken = me->Totals.GetOrAdd(static_cast<int32_t>(QuestInfo::QuestType::TakePvpDailyReward));
    int32_t before = taken;
    RequestPvpTakeDailyReward take;
    take.ContentType = RankContentType::Pvp;
    take.SeasonId = Info(RankContentType::Pvp).SeasonPvp->SeasonId;
    take.NextPvpReward = steps;
    AskGame<ResponsePvpTakeDailyReward>(take);
    EXPECT_EQ(me->Totals.At(static_cast<int32_t>(QuestInfo::QuestType::TakePvpDailyReward)), before + steps);
}

TEST_F(SeasonsTest, RankEverybodyAndOfferOpponents) {
    const SeasonPvpInstance season =
        *std::static_pointer_cast<SeasonPvpInstance>(Info(RankContentType::Pvp).SeasonPvp);
    auto list = [&](int32_t start) {
        return Ask<WebResponseRankGetList>(
            WebRequestRankGetList{RankContentType::Pvp, season.SeasonId, season.DivisionIndex, start, 50});
    };
    // The start counts from 0 while places count from 1, so the page that starts at 50 opens with
    // place 51.
    auto first = list(0), second = list(50);
    ASSERT_EQ(first.RankList.size(), 50U);
    for (size_t i = 1; i < first.RankList.size(); i++)
        EXPECT_GE(first.RankList[i - 1]->Point, first.RankList[i]->Point);
    EXPECT_EQ(second.RankList[0]->Ranking, 51);
    auto profile = Ask<WebResponseProfileGetPlayer>(
        WebRequestProfileGetPlayer{first.RankList[0]->PlayerId, first.RankList[0]->IsBot});
    EXPECT_EQ(profile.Profile->Name, first.RankList[0]->Name.Get());
    EXPECT_EQ(profile.Profile->CurrentSeason->Ranking, 1);

    auto opponents = [&] {
        std::set<std::string> names;
        for (const auto& one :
             Ask<WebResponsePvpGetTargets>(WebRequestPvpGetTargets{season.SeasonId, season.DivisionIndex, 0})
                 .Targets)
            names.insert(one->Name.Get());
        return names;
    };
    DailyStageInstance::BattlePower power = me->GetPower(DeckType::Normal_1);
    for (const auto& one :
         Ask<WebResponsePvpGetTargets>(WebRequestPvpGetTargets{season.SeasonId, season.DivisionIndex, 0})
             .Targets) {
        // Attack and defence are added, and the percentage is rounded down: against a squad of
        // 2000, 1500 gives 75 and passes, and 2219 gives 110 and passes as well.
        int32_t percent = (one->AtkPower + one->DefPower) * 100 / (power.Atk + power.Def);
        EXPECT_TRUE(75 <= percent && percent <= 110) << percent << ": they can be beaten, not always";
    }
    std::set<std::string> before = opponents();
    EXPECT_GE(before.size(), 3U);
    EXPECT_EQ(opponents(), before);
    int32_t rubies = Held(PropertyType::RubyCommon);
    for (int change = 0; change < 2; change++) {
        AskGame<ResponsePvpForceChangeTargets>(RequestPvpForceChangeTargets());
        // The set grows with each name, so the second change is measured against the opponents of
        // both earlier offers.
        for (const std::string& name : opponents())
            EXPECT_TRUE(before.insert(name).second) << name << " was there before";
    }
    EXPECT_LT(Held(PropertyType::RubyCommon), rubies);
    // Somebody has played against the squad at home meanwhile.
    EXPECT_FALSE(AskGame<ResponsePvpGetDefRecord>(RequestPvpGetDefRecord()).PvpRecords.empty());
    EXPECT_TRUE(AskGame<ResponsePvpGetDefRecord>(RequestPvpGetDefRecord()).PvpRecords.empty());
}

TEST_F(SeasonsTest, NobodyAttacksNewcomersOrASquadThatCannotPlay) {
    // An empty date stands for a player who has not been attacked before. The first request finds
    // nothing but starts the count, so the hours added afterwards bring attacks.
    me->Contests->AttackDate = DateTime();
    EXPECT_TRUE(AskGame<ResponsePvpGetDefRecord>(RequestPvpGetDefRecord()).PvpRecords.empty());
    auto attacksAfter = [&](int32_t hours) {
        now = now.AddHours(hours);
        return AskGame<ResponsePvpGetDefRecord>(RequestPvpGetDefRecord()).PvpRecords.size();
    };
    EXPECT_EQ(attacksAfter(11), 2U);
    me->Decks.Remove(static_cast<uint8_t>(DeckType::PvpDef));
    // With the defence deck gone, Normal_1 could still stand in for it, so a place in that one is
    // emptied as well.
    me->Decks.At(static_cast<uint8_t>(DeckType::Normal_1))->SetUnit(2, 0);
    EXPECT_EQ(attacksAfter(11), 0U);
}

TEST_F(SeasonsTest, OtherPlayersAttackOnlyByThemselves) {
    Info(RankContentType::Pvp);
    Rankings::Players offered = Rankings(*server).FindOpponents(*me, 0);
    // The five accounts are fitted to a bot that is offered to me, in school and level, so that
    // they are likely to be offered themselves. The search counts on there being such a bot.
    auto rival = server->Rivals().Get(
        (*std::ranges::find_if(offered, &PlayerPvpTargetInstance::IsBot))->PlayerId, now);
    std::set<std::string> others{"Ara", "Bomi", "Chan", "Dal", "Eun"};
    for (const std::string& name : others) {
        auto other = server->Accounts().Get(MakeAccount(name).Id, now);
        other->MoveTo(rival->FindDeck(DeckType::Normal_1)->School);
        other->TrainTo(rival->Player->Level());
        other->PvpSeason = std::make_shared<SeasonPvpInstance>(*me->PvpSeason);
    }
    bool areOffered = false;
    for (int32_t seed = 0; seed < 3; seed++) {
        for (const auto& one : Rankings(*server).FindOpponents(*me, seed))
            areOffered = areOffered || others.contains(one->Name.Get());
    }
    // Without this the rest would prove nothing, since players who are not offered would not be
    // expected to attack either.
    ASSERT_TRUE(areOffered);
    for (int32_t visit = 0; visit < 6; visit++) {
        now = now.AddHours(16);
        for (const auto& record : AskGame<ResponsePvpGetDefRecord>(RequestPvpGetDefRecord()).PvpRecords)
            EXPECT_FALSE(others.contains(record->AttackerName.Get())) << record->AttackerName.Get();
    }
}

TEST_F(SeasonsTest, AnOpenedTitleMakesTheSquadStronger) {
    constexpr int32_t power = 801;
    QuestInstance& title = *me->Quests.At(power);
    title.State = QuestState::Finish;
    // The titles are counted before the first reading, so the rise seen afterwards comes from
    // opening this one.
    me->CountTitles();
    int32_t before = me->GetPower(DeckType::Normal_1).Atk;
    RequestQuestReward open;
    open.QuestId = title.Id;
    AskGame<ResponseQuestReward>(open);
    EXPECT_GT(me->GetPower(DeckType::Normal_1).Atk, before);
}

TEST_F(SeasonsTest, BoxesOpenOneAfterTheOtherOrForRubies) {
    auto boxes = AskGame<ResponseRealPvpGetMyTimeBox>(RequestRealPvpGetMyTimeBox()).TimeBoxList;
    ASSERT_EQ(boxes.size(), 4U);
    auto take = [&](uint8_t slot, int32_t box, int32_t rubies, ResultCode expected = ResultCode::Success) {
        RequestRealPvpTakeTimeBoxReward order;
        order.SlotId = slot;
        order.TimeBoxClassId = box;
        order.UseRuby = rubies;
        return AskGame<ResponseRealPvpTakeTimeBoxReward>(order, expected);
    };
    // Slot 1 holds box 1, so naming another is refused, and the box is still there for the next
    // call.
    take(1, 2, 0, ResultCode::RealPvpTimeBoxClassIdError);
    take(1, 1, 0);  // it has been open for long
    RequestRealPvpStartOpenTimeBox open;
    open.SlotId = 3;
    open.TimeBoxClassId = 2;
    // The box in slot 2 is still opening and blocks this one. The same order is sent again once
    // slot 2 is empty.
    AskGame<ResponseRealPvpStartOpenTimeBox>(open, ResultCode::RealPvpTimeBoxOtherBoxIsOpening);
    take(2, 3, 0, ResultCode::RealPvpTimeBoxPriceError);
    int32_t rubies = Held(PropertyType::RubyCommon);
    EXPECT_EQ(Held(PropertyType::RubyCommon), rubies);
    // UseRuby is the most that one is willing to pay: 9999 goes in, and the answer tells the true
    // price, which alone is deducted.
    int32_t price = take(2, 3, 9999).UseRuby;
    EXPECT_GT(price, 0);
    EXPECT_EQ(Held(PropertyType::RubyCommon), rubies - price);
    AskGame<ResponseRealPvpStartOpenTimeBox>(open);
    now = now.AddHours(6);
    take(3, 2, 0);

    RequestRealPvpBuyNewBoxSlot buy;
    buy.SlotId = 5;
    AskGame<ResponseRealPvpBuyNewBoxSlot>(buy);
    AskGame<ResponseRealPvpBuyNewBoxSlot>(buy, ResultCode::RealPvpTimeBoxSlotAlreadyBuy);
}

TEST_F(SeasonsTest, OtherMatchesEarnTriesForTheServeGame) {
    RequestMiniGachaGamePlay play;
    play.ScheduleId = server->Schedules().GetOpen<MiniGachaGameScheduleInstance>(now).at(0)->Id;
    play.HitResult = MiniGachaGameInfo::HitResultType::Perfect;
    int32_t tries = 0;
    while (me->MiniGames->Serve->GetPossibleTryCount() > 0) {
        auto result = AskGame<ResponseMiniGachaGamePlay>(play);
        EXPECT_EQ(result.MiniGame->TryCount, ++tries);
    }
    EXPECT_GT(tries, 0);
    AskGame<ResponseMiniGachaGamePlay>(play, ResultCode::MiniGachaGameNotEnoughPoint);
    int32_t points = me->MiniGames->Serve->TryPoint;
    // Two matches bring 20 points, ten each. The next play is still refused, so the points remain
    // and can be compared.
    me->Note(QuestInfo::QuestType::TryPvp, 0, 2);
    AskGame<ResponseMiniGachaGamePlay>(play, ResultCode::MiniGachaGameNotEnoughPoint);
    EXPECT_EQ(me->MiniGames->Serve->TryPoint, points + 20);

    // What ends after midnight counts once, with the new day.
    now = now.Date().AddDays(1);
    // Noted on the new day but before the daily reset, so the points stay as they are for now.
    me->Note(QuestInfo::QuestType::TryPvp);
    Info(RankContentType::Pvp);
    EXPECT_EQ(me->MiniGames->Serve->TryPoint, points + 20);
    // The reset credits the waiting match with its ten points, and the Info after it must not add
    // them again.
    AskGame<ResponsePlayerResetDaily>(RequestPlayerResetDaily());
    Info(RankContentType::Pvp);
    EXPECT_EQ(me->MiniGames->Serve->TryPoint, points + 30);

    // That of the start screen is played until its end, and once.
    RequestMiniGamePlay throwBall;
    throwBall.Result = 1;
    EXPECT_TRUE(AskGame<ResponseMiniGamePlay>(throwBall).ResultGood);
    // The first call ends the game, so the second finds none to end.
    AskGame<ResponseMiniGameFinish>(RequestMiniGameFinish());
    AskGame<ResponseMiniGameFinish>(RequestMiniGameFinish(), ResultCode::StateError);
}

}  // namespace
}  // namespace vyr

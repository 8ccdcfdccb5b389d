// Tables of ranked matches, mini-games, quests and rooms: their order, their steps and their rules.
#include <gtest/gtest.h>

#include "core/common/Log.h"
#include "data/tables/DailyMatchInfo.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "data/tables/MiniGameInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/PvpGradeInfo.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "data/tables/TournamentInfo.h"
#include "tables/LoadTables.h"
#include "tables/ReadRow.h"

using namespace vyr;

namespace {

// Makes the log quiet and builds a table or a part of one from the root of the text, so the text
// must have exactly one root. The document ends with the return, and the result may not refer to
// it.
template <class Table>
Table Read(const std::string& xml) {
    Log::SetQuiet(true);
    return Table(XDocument::Parse(xml).Root());
}

}  // namespace

// The times of the ranges are lengths that follow one another, and between their ends the limits
// rise evenly. The last range has no time and holds for any longer wait.
TEST(RealPvpInfo, OpponentsMayBeFurtherApartAfterAWait) {
    auto tier = Read<RealPvpInfo::TierBasic>(
        "<Tier><TierRange Time='10' RangeMin='100' RangeMax='200'/><TierRange Time='20' RangeMin='300' "
        "RangeMax='600'/>"
        "<TierRange RangeMin='700' RangeMax='800'/></Tier>");
    struct {
        float Wait;
        int32_t Min, Max;
    } waits[] = {{0, 0, 0}, {5, 50, 100}, {10, 100, 200}, {20, 200, 400}, {30, 300, 600}, {90, 700, 800}};
    // At 5, half of the first 10 have passed, which gives 50 to 100. At 20, half of the next 20
    // have passed: 100 + (300 - 100) / 2 = 200 and 200 + (600 - 200) / 2 = 400. At 90 both times,
    // 30 together, are over.
    for (auto [wait, min, max] : waits) {
        QzRangeInt range = tier.GetMatchRange(wait);
        EXPECT_EQ(range.Min, min) << wait;
        EXPECT_EQ(range.Max, max) << wait;
    }
    // Without ranges there is nothing to choose from, and the call throws instead of returning an
    // empty range.
    EXPECT_THROW(Read<RealPvpInfo::TierBasic>("<Tier/>").GetMatchRange(1), IndexError);
}

TEST(RealPvpInfo, TiersMakeOneLadderBelowTheLeague) {
    XDocument document = XDocument::Parse(
        "<C><RealPvp><TimeBoxSlot SlotId='1'/><TimeBoxSlot SlotId='2' OpenType='ByRuby'/><TimeBoxSlot "
        "SlotId='3'/>"
        "<Tier TierIndex='1' MaxPoint='100'/><Tier TierIndex='2' MaxPoint='150'/><Tier TierIndex='3' "
        "MaxPoint='200'/>"
        "<League TierIndex='4'><Grade NeedPoint='3000' NeedRanking='10'/><Grade "
        "NeedPoint='3000'/><Grade/></League></RealPvp></C>");
    RealPvpInfo info(document.Root());
    // The tiers below the league add up: 100 + 150 + 200.
    EXPECT_EQ(info.FinalTier->SumMaxPoint, 450);
    // Points within a tier are put on top of the full tiers below it: 100 + 150 + 20 = 270. For
    // the first tier nothing is added.
    EXPECT_EQ(info.GetTierRangePoint(3, 20), 270);
    EXPECT_EQ(info.GetTierRangePoint(1, 20), 20);
    // The index after the last tier leads to the league object itself, not to a copy. One further
    // is an error.
    EXPECT_EQ(&info.GetTierData(4), &info.League);
    EXPECT_EQ(info.GetTierData(2).MaxPoint, 150);
    EXPECT_THROW(info.GetTierData(5), IndexError);
    // Slots without an OpenType are free, so the second one, which opens ByRuby, is left out.
    ASSERT_EQ(info.FreeTimeBoxSlots.size(), 2u);
    EXPECT_EQ(info.FreeTimeBoxSlots[1]->SlotId, 3);
    struct {
        int32_t Point, Ranking;
        size_t Grade;
    } players[] = {{3500, 5, 0}, {3500, 20, 1}, {3500, 0, 1}, {100, 1, 2}};
    // A ranking of 0 means not ranked and may not pass as better than 10: with 3500 points it
    // gives grade 1, not grade 0. With 100 points even the ranking 1 leads only to the last grade.
    for (auto [point, ranking, grade] : players) {
        EXPECT_EQ(info.League.GetGrade(point, ranking), &info.League.Grades[grade])
            << point << " " << ranking;
    }
}

TEST(DailyMatchInfo, TheHardestGradeComesFirst) {
    // The grades are written out of order. Sorted, they run 300 with ranking 3, 300 with ranking
    // 10, 300 alone and 100, and the first one a player meets is taken.
    auto division = Read<DailyMatchInfo::Division>(
        "<Division Index='-3'><Grade NeedPoint='100'/><Grade NeedPoint='300' NeedRanking='10'/><Grade "
        "NeedPoint='300'/>"
        "<Grade NeedPoint='300' NeedRanking='3'/></Division>");
    EXPECT_EQ(division.Index, -3);
    struct {
        int32_t Point, Ranking, NeedPoint, NeedRanking;
    } players[] = {{350, 2, 300, 3}, {350, 5, 300, 10}, {350, 50, 300, 0}, {150, 1, 100, 0}};
    for (auto [point, ranking, needPoint, needRanking] : players) {
        const DailyMatchInfo::Grade* grade = division.GetGrade(point, ranking);
        EXPECT_EQ(grade->NeedPoint, needPoint) << point << " " << ranking;
        EXPECT_EQ(grade->NeedRanking, needRanking) << point << " " << ranking;
    }
    // Below the lowest grade there is none, so callers must expect null.
    EXPECT_EQ(division.GetGrade(50, 1), nullptr);

    XDocument document = XDocument::Parse(
        "<C><DailyMatch><SelectSchool/><NonSelectSchool/><Division Index='2' DemotionPoint='100' "
        "PromotionPoint='500'/></DailyMatch></C>");
    DailyMatchInfo info(document.Root());
    // The limits are sharp: 99 is below the DemotionPoint and leads down to 1, 100 stays in 2, and
    // 500 already leads up to 3.
    for (auto [point, next] : {std::pair{99, 1}, {100, 2}, {499, 2}, {500, 3}})
        EXPECT_EQ(info.GetNextDivisionIndex(2, point), next) << point;
    // There is no division 0 in this table; a player without one starts in 1.
    EXPECT_EQ(info.GetNextDivisionIndex(0, 0), 1);
}

TEST(MiniGames, DrawByTheirWeights) {
    auto hit = Read<MiniGachaGameInfo::HitResultData>(
        "<HitResult Result='Great'><BallResult Result='Miss'/><BallResult Result='NormalHit' "
        "Probability='5'/></HitResult>");
    // A result without a Probability weighs nothing and may not be drawn. The draw is random, so
    // it is repeated.
    for (int32_t i = 0; i < 30; i++)
        EXPECT_EQ(hit.GetRandomBallResult()->Result, MiniGachaGameInfo::BallResultType::NormalHit);
    EXPECT_EQ(hit.GetBallResultData(MiniGachaGameInfo::BallResultType::NetMiss), nullptr);
    // With no results to draw from the answer is null.
    EXPECT_EQ(Read<MiniGachaGameInfo::HitResultData>("<HitResult Result='Miss'/>").GetRandomBallResult(),
              nullptr);

    auto game = ReadRow<MiniGameInfo>(
        "<MiniGame><FinalReward/><ResultReward ResultIndex='2'><RandomGood Probability='10' "
        "LimitCount='1'/><RandomGood "
        "Probability='30'/></ResultReward><ResultReward ResultIndex='1'><RandomGood "
        "Probability='7'/></ResultReward></MiniGame>");
    // The key is the ResultIndex, not the place: result 2 is written first. Its goods are put in a
    // new order, the one with 30 before the one with 10.
    const MiniGameInfo::ResultReward& result = game->ResultRewards.At(uint8_t{2});
    EXPECT_EQ(result.RandomGoods[0]->Probability, 30);
    EXPECT_EQ(result.TotalProbability, 40);
    // The good with a LimitCount is left out of this sum, so 30 of the 40 remain for draws without
    // limited goods.
    EXPECT_EQ(result.TotalUnlimitedProbability, 30);
    EXPECT_EQ(result.LimitedGoodsCount, 1);
    // The goods are numbered across the results in the order of the file. Result 2 has the first
    // two, so the 7 of result 1 is number 3.
    EXPECT_EQ(game->ProbabilityGoods.At(3)->Probability, 7);
}

TEST(QuestInfo, SomeQuestsAreOpenFromTheStart) {
    LoadTables tables(
        {},
        {{"quest",
          "<Quest ClassId='1' Category='Normal' NeedPlayerLevel='1'/><Quest ClassId='2' Category='Normal' "
          "NeedPlayerLevel='2'/><Quest ClassId='3' Category='Normal' NeedQuestClear='1'/><Quest ClassId='4' "
          "Category='PassDaily'/><Quest ClassId='5' Category='TitleQuest'/>"}});
    EXPECT_EQ(QuestInfo::NormalQuests().size(), 3u);
    EXPECT_EQ(QuestInfo::TitleQuests().Keys(), std::vector<int32_t>{5});
    // Only quest 1 is open from the start: quest 2 needs player level 2 and quest 3 needs quest 1
    // to be cleared.
    ASSERT_EQ(QuestInfo::FirstNormalQuests().size(), 1u);
    EXPECT_EQ(QuestInfo::FirstNormalQuests()[0]->ClassId, 1);
    // The number itself is fixed here, so a type put in before this one would be noticed.
    EXPECT_EQ(static_cast<int32_t>(QuestInfo::QuestType::ExSeasonRealPvpRank), 74);
}

TEST(MyRoomObjectInfo, RisesByItsListedLevels) {
    auto object = ReadRow<MyRoomObjectInfo>(
        "<MyRoomObject><LevelUp NextLevel='2'/><LevelUp NextLevel='3'/><LevelUp NextLevel='5'/><BattleBuff "
        "PowerBase='2.5' "
        "PowerFactor='1'/><CoolTimeReward GoodUnitClassIds='0,7'><OperatorSetData AniName=' sit , wave "
        "|'/></CoolTimeReward></MyRoomObject>");
    // Level 4 is not listed, so the next higher entry answers, which is 5. Above the last entry
    // there is none.
    EXPECT_EQ(object->GetLevelUpData(4)->NextLevel, 5);
    EXPECT_EQ(object->GetLevelUpData(6), nullptr);
    // The values fit base plus factor for each level after the first, with halves rounded to the
    // even number: 2.5 becomes 2, and 2.5 + 1 = 3.5 becomes 4.
    EXPECT_EQ(object->BattleBuff->GetBattleBuffLevel(1), 2);
    EXPECT_EQ(object->BattleBuff->GetBattleBuffLevel(2), 4);
    // Spaces around the names are cut off, and the empty part after the bar is dropped.
    EXPECT_EQ(object->CoolTimeReward->OperatorSetData.AniNames, (std::vector<std::string>{"sit", "wave"}));
    // An id of 0 stands for nothing and is left out. A list that is not written at all, as in the
    // next line, is null and not empty.
    EXPECT_EQ(object->CoolTimeReward->GoodUnitClassIds, (Array<int32_t>{7}));
    EXPECT_TRUE(object->CoolTimeReward->GoodCoachClassIds.IsNull());
    EXPECT_EQ(ReadRow<MyRoomObjectInfo>("<MyRoomObject/>")->MaxLevel, 1);
}

TEST(TournamentInfo, HasFourRoundsUnlessItSaysOtherwise) {
    // Each round doubles the schools: one round has 2, four have 16. The 6 is not taken as it
    // stands and gives the 16 of four rounds.
    for (auto [rounds, schools] : {std::pair{"", 16}, {"TotalRound='1'", 2}, {"TotalRound='6'", 16}}) {
        auto info = ReadRow<TournamentInfo>("<Tournament " + std::string(rounds) +
                                            "><RoundReward Round='1'/><RoundReward Round='3'/></Tournament>");
        EXPECT_EQ(info->GetTotalSchoolCount(), schools) << rounds;
        // A round without its own reward takes that of the nearest listed round before it: 2 takes
        // 1, and 5 takes 3. Before the first there is none.
        EXPECT_EQ(info->GetRoundReward(2)->Round, 1);
        EXPECT_EQ(info->GetRoundReward(5)->Round, 3);
        EXPECT_EQ(info->GetRoundReward(0), nullptr);
    }
}

// Stages, seasons, dungeons, tournaments and the boxes of real-time matches.
#include "client/ClientPlayerInstance.h"
#include "client/PlayerNews.h"
#include "client/answers/Answers.h"
#include "client/records/ClientRankContents.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/OnAirTimes.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/RealPvpInfo.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/DailyMatchPackets.h"
#include "net/packets/DailyStagePackets.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/OnAirPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/StagePackets.h"
#include "net/packets/TournamentPackets.h"

namespace vyr {

namespace {

using Player = ClientPlayerInstance;

// Keeps the player's records in step with the server for stages, daily stages, day dungeons,
// seasons, tournaments, broadcast bets and time boxes. AddContentAnswers hands the handlers to the
// Answers it gets in three groups, and a handler touches the player only once its packet has come.
// Where an answer lacks something that only the request knew, the handler takes the request as
// well. Many handlers look first whether the record was sent, so that an answer without one leaves
// the former state alone. Results of matches go into player.Settlement besides the season they
// change.
void AddStages(Answers& all) {
    all.On([](const RequestStageClear& order, const ResponseStageClear& answer, Player& player) {
        if (!answer.StageClear) return;
        // The answer does not tell which list the clear belongs to, so the ids of the request
        // decide. The act event is asked first and wins if both ids are set. With ids 0 and 7 the
        // clear goes to the event stages of schedule 7, with 0 and 0 to the ordinary list.
        if (order.ActEventScheduleId != 0)
            player.AddActEventStageClearList(order.ActEventScheduleId, answer.StageClear);
        else if (order.EventStageScheduleId != 0)
            player.AddEventStageClearList(order.EventStageScheduleId, answer.StageClear);
        else
            player.AddStageClearList(answer.StageClear);
    });
    // Generic, so that three unrelated answer types can share it as long as each has a DailyStage.
    // The handlers below capture it by copy, because this local is gone when they run.
    auto setDailyStage = [](const auto& answer, Player& player) {
        if (answer.DailyStage) player.SetDailyStage(answer.DailyStage);
    };
    all.On([=](const ResponseDailyStageGetMine& answer, Player& player) { setDailyStage(answer, player); });
    all.On([=](const ResponseDailyStageStart& answer, Player& player) { setDailyStage(answer, player); });
    all.On([=](const ResponseDailyStageClear& answer, Player& player) { setDailyStage(answer, player); });

    auto setDungeon = [](const auto& answer, Player& player) {
        if (answer.DayDungeon) player.SetPlayerDayDungeon(answer.DayDungeon);
    };
    all.On([=](const ResponseDayDungeonGetMyInfo& answer, Player& player) { setDungeon(answer, player); });
    all.On([=](const ResponseDayDungeonBuyExtraCnt& answer, Player& player) { setDungeon(answer, player); });
    all.On([=](const ResponseDayDungeonSkipTicket& answer, Player& player) { setDungeon(answer, player); });
    // A cleared dungeon stage changes two records, and either may be missing without holding back
    // the other. The clear itself joins the same list as those of ordinary stages.
    all.On([=](const ResponseDayDungeonStageClear& answer, Player& player) {
        setDungeon(answer, player);
        if (answer.StageClear) player.AddStageClearList(answer.StageClear);
    });
}

// Below the league the tier counts, there the points.
void SettleRealPvp(const ResponseRealPvpResult& push, Player& player) {
    // Without a season there is nothing to compare with or to write to, so neither the settlement
    // nor the last checked tier changes.
    std::shared_ptr<SeasonRealPvpInstance> season = player.RealPvP->Season();
    if (!season) return;
    uint8_t finalTier = InfoManager::RealPvpInfo().FinalTier->TierIndex;
    // The season still has the tier from before this match, as it is overwritten only further
    // down. So this asks whether the player was in the league already when the match began.
    if (season->TierIndex > finalTier) {
        player.Settlement.Season = {push.ExPoint, push.Point, push.ExRanking, push.Ranking};
    } else {
        // The order is former value, new value, former place, new place, as above, but with tiers
        // for places. A player who has just risen into the league gets the league points as the
        // new value. With a final tier of 20 and a rise from 20 to 21 this gives ExTierPoint,
        // Point, 20, 21; a rise from 18 to 19 gives ExTierPoint, TierPoint, 18, 19.
        player.Settlement.Season = {push.ExTierPoint,
                                    push.TierIndex > finalTier ? push.Point : push.TierPoint,
                                    push.ExTierIndex, push.TierIndex};
    }
    // Has to come before the next two lines, which overwrite the very tier and points that are
    // remembered here.
    player.RealPvP->SetLastCheckTier(season->TierIndex, season->TierPoint);
    season->TierIndex = push.TierIndex;
    season->TierPoint = push.TierPoint;
    season->SetPvpPoint(push.Point);
}

// They come unasked, and the match may have been left by then, or be joined again only now.
void AddSettlements(Answers& all) {
    all.Push([](const ResponsePvpResult& push, Player& player) {
        // Without a season record the former points stand for the new ones too, so the settlement
        // shows no change: ExPoint 1200 gives 1200 and 1200.
        int32_t point = push.SeasonPvp ? push.SeasonPvp->PvpPoint : push.ExPoint;
        player.Settlement.Season = {push.ExPoint, point, push.ExRanking, push.Ranking};
        player.DailyProperty->SetPvpRewardPoint(RankContentType::Pvp, push.DailyPvpRewardPoint);
        // Replaces a season that is held already, but does not bring one in where the player has
        // none yet.
        if (player.PvP->GetSeason() && push.SeasonPvp) player.PvP->SetSeason(push.SeasonPvp);
    });
    all.Push(SettleRealPvp);
    all.Push([](const ResponseBattleReward& push, Player& player) {
        // Comes before the check of the battle type, since the daily record counts even when there
        // is no battle to settle.
        if (push.PlayerDaily) player.SetDailyProperty(push.PlayerDaily);
        if (push.BattleType == BattleType::None) return;  // a new day that has begun with fans
        player.Settlement.BattleType = push.BattleType;
        // A battle without rewards stores empty gains, so that those of the battle before do not
        // stay on.
        player.Settlement.Gains = push.Rewards ? player.GetGains(push.Rewards.get()) : Gains();
        player.SetReward(push.Rewards);
    });
}

// Registers what belongs to the seasons of the rank contents, the daily match, the tournament and
// the broadcasts. The settlements are registered from here too, so AddContentAnswers need not call
// them.
void AddSeasons(Answers& all) {
    all.Push([](const ResponsePvpStackCoinInfo& push, Player& player) {
        player.SetPvpCoinStack(push.PvpCoinStack, push.PvpCoinCoolTimeDate);
    });
    all.On([](const ResponseDailyMatchGetInfo& answer, Player& player) {
        // The health is put back to 100 only when the server asks for it, and then for each unit
        // the player has, not just those that fought.
        if (answer.NeedResetHealth)
            for (const auto& [id, unit] : player.UnitList) unit->SetHealthDaily(100);
        player.DailyMatch->SetMatchSchool(answer.School1, answer.School2);
        player.DailyMatch->SetSelectSchool(answer.MySchool);
    });
    all.On([](const ResponseDailyMatchClear& answer, Player& player) {
        player.DailyProperty->SetPvpRewardPoint(RankContentType::DailyMatch, answer.DailyMatchPoint);
        player.DailyMatch->SetMyRank(nullptr);  // the match has moved the player
        // Goes together with the rank above, so that no list from before the match is left beside
        // an emptied rank.
        player.DailyMatch->ClearRankingList();
    });
    all.On([](const ResponsePvpGetReward& answer, Player& player) {
        // The search goes by the type of the content and does not stop at a hit; 0 takes away the
        // season whose reward was waiting.
        for (const auto& [type, content] : player.ClientRankContentList) {
            if (content->Type() == answer.ContentType) content->SetRewardSeasonId(0);
        }
    });
    all.On([](const RequestPvpTakeDailyReward& order, const ResponsePvpTakeDailyReward& answer,
              Player& player) {
        // The answer has just the step; which content it is for is known from the request.
        player.DailyProperty->SetPvpRewardStep(order.ContentType, answer.PvpReward);
    });
    // The lobby shows it, whenever it comes.
    all.Push([](const ResponseRealPvpTierStepReward& push, Player& player) {
        // The rewards are dereferenced below, so a push without them has to end here.
        if (!push.Rewards) return;
        player.RealPvP->SetTierRewards(*push.Rewards, player);
        player.SetReward(push.Rewards);
    });

    AddSettlements(all);

    all.On([](const ResponseTournamentGetInfo& answer, Player& player) {
        // Stored even when empty, unlike after a match below, where a missing record keeps the one
        // that is held.
        player.SetTournament(answer.Tournament);
    });
    all.On([](const ResponseTournamentReset& answer, Player& player) {
        player.SetTournament(answer.Tournament);
        // A reset starts the tournament over, so the health its matches have cost the units goes
        // back as well.
        player.ResetAllUnitHealthTournament();
    });
    all.On([](const ResponseTournamentMatchClear& answer, Player& player) {
        if (answer.Tournament) player.SetTournament(answer.Tournament);
    });

    all.On([](const ResponseOnAirGetTvUnitStats& page, Player& player) {
        // Pages add up: the list is not cleared here, and each entry is filed under the class of
        // its unit.
        for (const auto& stat : page.TvUnitStats)
            player.VyrTvUnitStat->VyrTvUnitStatList.Set(stat->UnitClassId, stat);
    });
    // The bet is kept by OnAirTimes and not by the player, which is why the handlers leave their
    // player unnamed. The note goes out only after the bet is set, and not at all when the answer
    // has none.
    auto setBet = [](const auto& answer) {
        if (!answer.Betting) return;
        OnAirTimes::SetBetting(*answer.Betting);
        PlayerNews::Note(PlayerPart::Events);
    };
    all.On([=](const ResponseOnAirBettingAsk& answer, Player&) { setBet(answer); });
    all.On([=](const ResponseOnAirBettingTakeReward& answer, Player&) { setBet(answer); });
}

// Every handler here ends in UpdateTimeBoxSlot, whether it gets the whole list or the one slot
// that was bought, started or emptied.
void AddTimeBoxes(Answers& all) {
    all.On([](const ResponseRealPvpGetMyTimeBox& answer, Player& player) {
        for (const auto& slot : answer.TimeBoxList) player.UpdateTimeBoxSlot(slot);
    });
    all.Push([](const ResponseRealPvpUpdateTimeBoxSlot& push, Player& player) {
        if (!push.TimeBoxSlot) return;
        player.UpdateTimeBoxSlot(push.TimeBoxSlot);
        // Only the push marks a slot as new. The answers to the player's own steps update the slot
        // and leave this mark alone.
        player.SetNewTimeBoxSlot(push.TimeBoxSlot);
    });
    all.On([](const ResponseRealPvpBuyNewBoxSlot& answer, Player& player) {
        if (answer.NewBoxSlot) player.UpdateTimeBoxSlot(answer.NewBoxSlot);
    });
    all.On([](const ResponseRealPvpStartOpenTimeBox& answer, Player& player) {
        if (answer.TimeBoxSlot) player.UpdateTimeBoxSlot(answer.TimeBoxSlot);
    });
    all.On([](const ResponseRealPvpTakeTimeBoxReward& answer, Player& player) {
        if (answer.TimeBoxSlot) player.UpdateTimeBoxSlot(answer.TimeBoxSlot);
    });
}

}  // namespace

void AddContentAnswers(Answers& all) {
    AddStages(all);
    AddSeasons(all);
    AddTimeBoxes(all);
}

}  // namespace vyr

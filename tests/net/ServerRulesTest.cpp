// What the local server grants, and what it refuses.
#include <gmock/gmock.h>

#include <set>

#include "ServerFixture.h"
#include "core/common/Log.h"
#include "data/tables/AttendanceInfo.h"
#include "data/tables/AttendanceRewardInfo.h"
#include "data/tables/CharmGroupInfo.h"
#include "data/tables/CharmInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/GuideQuestInfo.h"
#include "data/tables/QuestMissionEventInfo.h"
#include "data/tables/RecipeInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "data/tables/VyrPassInfo.h"
#include "net/packets/AttendancePackets.h"
#include "net/packets/EquipmentPackets.h"
#include "net/packets/GuideQuestPackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/QuestMissionPackets.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/RewardPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/StagePackets.h"
#include "net/packets/TrainingPackets.h"
#include "net/packets/UnitPackets.h"
#include "net/packets/VyrPassPackets.h"
#include "server/Schedules.h"
#include "server/league/OnAirLeague.h"

namespace vyr {
namespace {

using QuestType = QuestInfo::QuestType;

// The tests work on two sides at once: the guest sends requests as a game would, while account and
// unit point at the objects the server itself uses. So a test can put an account into a state
// directly and see what a request changed without asking for it.
class ServerRules : public ServerFixture {
  protected:
    ServerRules() : login(MakeAccount("Mina")), guest(LogIn(login)) {
        account = server->Accounts().Get(login.Id, now);
        unit = account->Units.begin()->second;
    }
    // Start() reads the accounts from the file again, so the old account is let go and fetched
    // anew. The unit is not: after a restart it still belongs to the account from before.
    void Restart() {
        account.reset();
        Start();
        guest = LogIn(login);
        account = server->Accounts().Get(login.Id, now);
    }
    Grant Give() { return {*account, now}; }
    int32_t Gold() { return account->Player->Property->GetProperty(PropertyType::Gold); }
    // Gives the first match in the order of the table. The reference is into the shared tables, so
    // it stays good over a Restart().
    const QuestInfo& FindQuest(QuestInfo::QuestCategory category, QuestType type) {
        for (const auto& [id, quest] : InfoManager::QuestInfos()) {
            if (quest->Category == category && quest->Type == type) return *quest;
        }
        throw KeyError("quest");
    }
    ResultCode TakeQuest(int32_t classId) {
        RequestQuestReward order;
        // The request wants the id of the player's own mission, while the tests know its class id.
        order.QuestId = account->Quests.At(classId)->Id;
        return guest->Ask(order).Code;
    }
    void PlayStage() {
        RequestStageEnter enter;
        enter.StageClassId = 110101;
        enter.DeckType = DeckType::Normal_1;
        guest->Get<ResponseStageEnter>(enter);
        RequestStageClear clear;
        clear.StageClassId = 110101;
        clear.DeckType = DeckType::Normal_1;
        clear.Star = StageClearInstance::Star::Star_1;
        guest->Get<ResponseStageClear>(clear);
    }
    // Moves the clock, lets the server see the new time and then logs in the way a game does:
    // login, extras, daily reset. With 0 days it is a fresh login at the time already set, and a
    // negative number goes back.
    std::shared_ptr<ResponsePlayerResetDaily> SleepFor(int32_t days) {
        now = now.AddDays(days);
        Step();
        guest = LogIn(login);
        guest->Get<ResponseAccountLoginGetExtra>(RequestAccountLoginGetExtra());
        return guest->Get<ResponsePlayerResetDaily>(RequestPlayerResetDaily());
    }

    // The guest is made from the login, so the login has to be declared first.
    Login login;
    std::unique_ptr<ServerGuest> guest;
    std::shared_ptr<PlayerAccount> account;
    std::shared_ptr<UnitInstance> unit;
};

// ---- growth ----

TEST_F(ServerRules, PotionsRaiseAUnitToTheLevelOfTheTeam) {
    RequestUnitUseExpPotion order;
    order.TargetType = RewardInstanceType::Unit;
    order.TargetId = unit->Id();
    // There are no potions yet either, but the level is what gets refused: it is checked before
    // the stock.
    order.UseItemClassId = StackItemInfo::ExpPotions().front()->ClassId;
    order.UseItemCount = 1;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughUnitLevel);  // the team is at level 1
    // With a higher team level the missing potions become the reason.
    account->Player->SetTotalExp(100'000);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughStackItem);
    Give().Give({GoodType::StackItem, order.UseItemClassId, 0, 1000});
    order.UseItemCount = 900;
    auto rewards = guest->Get<ResponseUnitUseExpPotion>(order)->Rewards;
    EXPECT_EQ(unit->Level(), account->Player->Level());
    EXPECT_EQ(rewards->GoodList.size(), 2u);  // the unit and what is left of the potions
    // The unit has reached the team's level, so this order for 900 more is refused and takes
    // nothing: 1000 given less 900 used leaves the 100 below.
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughUnitLevel);
    EXPECT_EQ(account->StackItems.At(order.UseItemClassId)->Count, 100);
}

// Two refusals come first, one for pieces and one for gold. The second must leave the pieces
// alone, which shows that both prices are checked before either is paid.
TEST_F(ServerRules, ARankCostsPiecesAndGoldOrNothing) {
    RequestUnitRankUp order;
    order.TargetType = RewardInstanceType::Unit;
    order.TargetId = unit->Id();
    order.NextRank = static_cast<uint8_t>(unit->Rank() + 1);
    int32_t pieces = UnitInstance::GetUnitPieceForRankUp(order.TargetType, unit->UnitType(), unit->Rank());
    int32_t gold = Gold();
    // One piece short.
    unit->Piece = pieces - 1;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughUnitPiece);
    // Three more than the price, so exactly 3 must remain after the rank is paid.
    unit->Piece = pieces + 3;
    account->Player->Property->SetProperty(PropertyType::Gold, 0);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughProperty);
    EXPECT_EQ(unit->Piece, pieces + 3);
    account->Player->Property->SetProperty(PropertyType::Gold, gold);
    guest->Get<ResponseUnitRankUp>(order);
    EXPECT_EQ(unit->Piece, 3);
    EXPECT_EQ(unit->Rank(), order.NextRank);
    EXPECT_LT(Gold(), gold);
    // The order still names the rank that the unit has by now, so repeating it must not pay for
    // another one.
    EXPECT_NE(guest->Ask(order).Code, ResultCode::Success);  // a late second tap
}

// Goes the whole way of a tier: nothing to wear, then a piece made for each slot, all put on with
// one request, and the tier raised. The early refusals prove that the unit starts with neither
// equipment nor material.
TEST_F(ServerRules, AFullSetOfEquipmentLeadsToTheNextTier) {
    RequestUnitTierUp tierUp;
    tierUp.UnitId = unit->Id();
    EXPECT_EQ(guest->Ask(tierUp).Code, ResultCode::UnitCanNotTierUp);
    RequestEquipmentEquip equip;
    equip.UnitId = unit->Id();
    equip.EquipType = EquipType::None;  // wherever there is a piece for
    EXPECT_EQ(guest->Ask(equip).Code, ResultCode::EquipmentNoEquip);

    for (EquipType type : AllEquipTypes) {
        // Which piece fits a slot depends on the unit, its tier and its school, so the unit is
        // asked for the key.
        auto [classId, school] = unit->GetEquipTierClassKey(type);
        RequestEquipmentMake make;
        make.EquipmentClassId = classId;
        make.School = static_cast<uint8_t>(school);
        EXPECT_EQ(guest->Ask(make).Code, ResultCode::NotEnoughEquipmentPiece);
        // Gives exactly the materials of the recipe, right after the same order was refused for
        // want of them.
        Give().GiveAll(
            InfoManager::RecipeInfo().GetMaterials(*InfoManager::EquipmentInfos().At(classId), school));
        guest->Get<ResponseEquipmentMake>(make);
    }
    auto equipped = guest->Get<ResponseEquipmentEquip>(equip);
    for (EquipType type : AllEquipTypes) EXPECT_TRUE(equipped->Unit->IsEquipped(type));
    guest->Get<ResponseUnitTierUp>(tierUp);
    EXPECT_EQ(unit->Tier(), 2);
    // The pieces are used up by the new tier, so the slots are empty again.
    EXPECT_FALSE(unit->IsEquipped(EquipType::Wrist));
}

// The unit gets one piece less than the step from level 1 to 2 costs. Without a master piece the
// order fails; with one it succeeds, and of 5 master pieces 4 remain.
TEST_F(ServerRules, MasterPiecesStandInForMissingPiecesOfASkill) {
    const auto& skills = InfoManager::UnitSkillInfo().GetAllSkills(unit->ClassId());
    // Looks for a skill that can be raised at all and still stands at level 1, since the price
    // below is that of level 1.
    auto skill = std::ranges::find_if(skills, [&](const auto* one) {
        return one->Info->UseLevelUp && unit->GetSkillLevel(one->SkillClassId) == 1;
    });
    ASSERT_NE(skill, skills.end());
    int32_t rarity = (*skill)->Info->Rarity;
    int32_t needed = InfoManager::SkillLevelUpInfo().GetLevelUpPrice((*skill)->Info->Rarity, 1)->NeedPiece;
    Give().Give({GoodType::SkillPiece, (*skill)->OriginSkillClassId, unit->Info->GroupId, needed - 1});
    // Master pieces are kept by rarity, so they must have the rarity of the skill.
    Give().Give({GoodType::MasterSkillPiece, rarity, 0, 5});
    RequestUnitSkillLevelUp order;
    order.UnitId = unit->Id();
    order.SkillClassId = (*skill)->OriginSkillClassId;
    order.NextSkillLevel = 2;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughSkillPiece);
    // A negative count must be refused, or it could add master pieces instead of taking them.
    order.UseMasterPieceCount = -1;
    EXPECT_NE(guest->Ask(order).Code, ResultCode::Success);
    order.UseMasterPieceCount = 1;
    auto rewards = guest->Get<ResponseUnitSkillLevelUp>(order)->Rewards;
    EXPECT_EQ(rewards->MasterSkillPieces.At(rarity), 4);
    EXPECT_EQ(unit->GetSkillLevel(order.SkillClassId), 2);
}

// Tries every charm of the table, not just a good and a bad one: the server has to accept exactly
// those that the unit's group lists. The class id is printed with a failure, as the loop would not
// tell which charm it was.
TEST_F(ServerRules, AUnitWearsTheCharmsOfItsGroup) {
    const auto& group = InfoManager::CharmGroupInfos().At(unit->Info->CharmGroup)->CharmClassIds;
    RequestUnitCharmEquip order;
    order.UnitId = unit->Id();
    for (const auto& [classId, charm] : InfoManager::CharmInfos()) {
        order.CharmClassId = classId;
        EXPECT_EQ(guest->Ask(order).Code == ResultCode::Success, group.Contains(classId)) << classId;
    }
    // Class id 0 takes the charm off.
    order.CharmClassId = 0;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::Success);
    EXPECT_EQ(unit->Charm, 0);
}

// Tickets need a stage with all stars and one ticket for each run. A refused order must not cost
// stamina, so the stamina is compared before and after.
TEST_F(ServerRules, TicketsSkipStagesThatWereMastered) {
    PlayStage();
    RequestStageSkipTicket order;
    order.StageClassId = 110102;
    order.UseTicketCount = 3;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::StageNotThreeStar);
    // The stars are written straight into the account, since PlayStage() earns one star and plays
    // another stage.
    account->StageClears.Set(110102, std::make_shared<StageClearInstance>())
        ->Set(110102, StageClearInstance::Star::Star_All);
    PropertyInstance& property = *account->Player->Property;
    // Two tickets for three runs.
    property.SetProperty(PropertyType::SkipTicket, 2);
    int32_t stamina = property.GetProperty(PropertyType::StaminaFree);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughProperty);
    EXPECT_EQ(property.GetProperty(PropertyType::StaminaFree), stamina);
    property.SetProperty(PropertyType::SkipTicket, 4);
    // Sent without waiting for the answer, because the order of the packets matters here.
    // WaitFor() drops what stands before its match, so the second wait succeeds just when the
    // answer follows the rewards.
    guest->Send(order);
    EXPECT_EQ(guest->WaitFor<ResponseRewardArray>()->RewardsList.size(), 3u);
    EXPECT_NE(guest->WaitFor<ResponseStageSkipTicket>(), nullptr);
    // 4 tickets less 3 runs.
    EXPECT_EQ(property.GetProperty(PropertyType::SkipTicket), 1);
}

// ---- missions ----

TEST_F(ServerRules, MissionsCountWhatIsDoneAndPayOnce) {
    // Follows one daily mission through its states: playing, finished, rewarded, and playing again
    // on the next day. The restart in between shows that the rewarded state is written to the file
    // and a reward can't be had twice that way.
    const QuestInfo& stages = FindQuest(QuestInfo::QuestCategory::Daily, QuestType::StageClear);
    EXPECT_EQ(
        account->Quests.At(FindQuest(QuestInfo::QuestCategory::Daily, QuestType::TryDailyLogin).ClassId)
            ->State,
        QuestState::Finish);  // they are here
    EXPECT_EQ(TakeQuest(stages.ClassId), ResultCode::QuestCanNotReward);
    for (int32_t i = 1; i <= stages.Count; i++) {
        PlayStage();
        EXPECT_EQ(account->Quests.At(stages.ClassId)->Progress, i);
        // One message may carry several missions, so it is enough that this one is among them with
        // the right count.
        bool isTold = std::ranges::any_of(
            guest->WaitFor<ResponseQuestProgress>()->Quests,
            [&](const auto& quest) { return quest->ClassId == stages.ClassId && quest->Progress == i; });
        EXPECT_TRUE(isTold);
    }
    const QuestInfo& all = FindQuest(QuestInfo::QuestCategory::Daily, QuestType::DailyQuestClear);
    EXPECT_EQ(account->Quests.At(all.ClassId)->Progress, 3);  // with the login, and players who rose
    EXPECT_EQ(TakeQuest(stages.ClassId), ResultCode::Success);
    EXPECT_EQ(TakeQuest(stages.ClassId), ResultCode::QuestCanNotReward);

    Restart();
    EXPECT_EQ(account->Quests.At(stages.ClassId)->State, QuestState::EndReward);
    // A new day sets daily missions back, rewarded or not.
    SleepFor(1);
    EXPECT_EQ(account->Quests.At(stages.ClassId)->State, QuestState::Playing);
    EXPECT_EQ(account->Quests.At(stages.ClassId)->Progress, 0);
}

// Three refusals with different reasons: 302 is still closed, 301 already runs, and 101 is not of
// the kind that a player starts. Once 301 is finished, 302 opens, even though the reward of 301
// was not taken.
TEST_F(ServerRules, StoryMissionsOpenOneAfterAnother) {
    RequestQuestStart order;
    order.QuestClassId = 302;  // after 301, which asks for the first stage
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::QuestNotOpenCondition);
    order.QuestClassId = 301;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::QuestAlreadyOpened);
    order.QuestClassId = 101;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::QuestNotNormal);
    account->StageClears.Set(110102, std::make_shared<StageClearInstance>())
        ->Set(110102, StageClearInstance::Star::Star_1);
    // The clear was written past the server, so no request has told it. This one gives it the
    // occasion to look at the missions again; its answer does not matter.
    guest->Ask(RequestServerTimeGet());
    EXPECT_EQ(account->Quests.At(301)->State, QuestState::Finish);
    order.QuestClassId = 302;
    EXPECT_EQ(guest->Get<ResponseQuestStart>(order)->Quest->State, QuestState::Playing);
}

// The end has three conditions that are refused one by one: the days must have passed, the
// missions must be done, and the choice must exist. The day counter starts at 1, so after as many
// nights as the guide has days it stands one past the last.
TEST_F(ServerRules, TheGuideEndsWithAChoice) {
    size_t days = InfoManager::GuideQuestInfo().DayDatas.size();
    RequestGuideQuestFinish order;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::GuideQuestNotFinalDay);
    for (size_t day = 0; day < days; day++) SleepFor(1);
    EXPECT_EQ(account->GuideQuest->DayProgress, days + 1);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::GuideQuestNotClearAllQuests);
    // Marks the missions as rewarded, so that just the choice is left to go wrong.
    for (const auto& [id, quest] : account->Quests) quest->State = QuestState::EndReward;
    // An index far beyond the choices.
    order.SelectIndex = 99;
    EXPECT_NE(guest->Ask(order).Code, ResultCode::Success);
    order.SelectIndex = 1;
    EXPECT_TRUE(guest->Get<ResponseGuideQuestFinish>(order)->GuideQuest->IsFinish());
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::GuideQuestAlreadyFinish);
}

TEST_F(ServerRules, EventsHaveBoardsOfTheirOwn) {
    // Finds the player's board for an event of that type. It is null when no such event runs and
    // also when one runs but the player has no board for it, which is the case for the welcome
    // back event at first.
    auto find = [&](AttendanceEventType type) -> std::shared_ptr<AttendanceEventInstance> {
        for (const auto& schedule : server->Schedules().Get<AttendanceEventScheduleInstance>(now)) {
            auto event = account->FindAttendanceEvent(schedule->ScheduleId);
            if (schedule->EventType == type && event) return event;
        }
        return nullptr;
    };
    SleepFor(1);
    auto normal = find(AttendanceEventType::Normal);
    ASSERT_TRUE(normal);
    EXPECT_EQ(normal->Progress, 1);
    EXPECT_FALSE(find(AttendanceEventType::Return));
    RequestAttendanceTakeReward order;
    order.EventScheduleId = normal->EventScheduleId;
    order.NextRewardStep = 1;
    EXPECT_EQ(guest->Get<ResponseAttendanceTakeReward>(order)->EventScheduleId, order.EventScheduleId);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::AttendanceRewardStepError);
    // The reward came from the board of the event; the ordinary board still has its first step to
    // give.
    EXPECT_EQ(account->Attendance->RewardStep, 0);
    EXPECT_EQ(SleepFor(1)->AttendanceEventList.front()->Progress, 2);

    SleepFor(14);  // long enough to be welcomed back
    EXPECT_TRUE(find(AttendanceEventType::Return));
    // The order still names the first event, whose schedule has ended in the meantime.
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotFoundSchedule);
}

TEST_F(ServerRules, AMissionEventOpensDayByDayAndEndsWithItsReward) {
    // Looks at the schedule anew with each call, as now changes. The loop below sleeps until the
    // event it finds has begun.
    auto findEvent = [&] { return server->Schedules().Get<QuestMissionEventScheduleInstance>(now).front(); };
    while (findEvent()->StartDate > now) SleepFor(1);
    const auto schedule = findEvent();
    const QuestMissionEventInfo& info = *InfoManager::QuestMissionEventInfos().At(schedule->EventIndex);
    // The event may have been running for days already, so this goes back to its first day: with a
    // start on the 4th and now on the 6th it sleeps for -2 days.
    SleepFor(static_cast<int32_t>((schedule->StartDate.Date() - now.Date()).TotalDays()));
    RequestQuestMissionGetMyEvent order;
    // No event is named yet.
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::QuestMissionEventNotOpenSchedule);
    order.EventId = schedule->ScheduleId;
    RequestQuestMissionFinishEvent finish;
    finish.EventId = order.EventId;
    // One round for each day of the event. Its day is worked out from the dates, not from the
    // loop.
    for (size_t day = 0; day < info.DayDatas.size(); day++) {
        auto event = guest->Get<ResponseQuestMissionGetMyEvent>(order)->QuestMissionEvent;
        auto today = static_cast<size_t>((now.Date() - schedule->StartDate.Date()).TotalDays());
        // The first day is 1, and the counter stops one past the last: an event of 7 days gives 1
        // on its first day and never more than 8.
        EXPECT_EQ(event->DayProgress, std::min(today, info.DayDatas.size()) + 1);
        // The missions of the day must be in the account by now. The index is held at the last day
        // so that it can't run past the table.
        for (const auto& quest : info.DayDatas[std::min(today, info.DayDatas.size() - 1)].QuestDatas)
            EXPECT_TRUE(account->Quests.Contains(quest.QuestClassId));
        if (today < info.DayDatas.size())
            EXPECT_EQ(guest->Ask(finish).Code, ResultCode::QuestMissionEventNotFinalDay);
        SleepFor(1);
    }
    // The days are over, so now the open missions are the reason.
    EXPECT_EQ(guest->Ask(finish).Code, ResultCode::QuestMissionEventNotClearAllQuests);
    for (const auto& [id, quest] : account->Quests) quest->State = QuestState::EndReward;
    EXPECT_TRUE(guest->Get<ResponseQuestMissionFinishEvent>(finish)->QuestMissionEvent->IsFinish());
    EXPECT_EQ(guest->Ask(finish).Code, ResultCode::QuestMissionEventAlreadyFinish);

    SleepFor(14);  // the next one begins anew
    order.EventId = findEvent()->ScheduleId;
    ASSERT_NE(order.EventId, schedule->ScheduleId);
    EXPECT_FALSE(guest->Get<ResponseQuestMissionGetMyEvent>(order)->QuestMissionEvent->IsFinish());
    // These missions were marked as rewarded above. The next event has to set them back instead of
    // taking them over as done.
    EXPECT_EQ(account->Quests.At(info.DayDatas[0].QuestDatas[0].QuestClassId)->State, QuestState::Playing);
}

// Finished missions of an event can be rewarded until its limit and not after it. Two are finished
// on the same day, one is taken in time and the other too late.
TEST_F(ServerRules, AMissionEventPaysUntilItsLastDay) {
    auto findEvent = [&] { return server->Schedules().Get<QuestMissionEventScheduleInstance>(now).front(); };
    while (findEvent()->StartDate > now) SleepFor(1);
    const auto schedule = findEvent();
    RequestQuestMissionGetMyEvent order;
    order.EventId = schedule->ScheduleId;
    guest->Get<ResponseQuestMissionGetMyEvent>(order);
    const auto& today =
        InfoManager::QuestMissionEventInfos().At(schedule->EventIndex)->DayDatas[0].QuestDatas;
    ASSERT_GE(today.size(), 2u);
    for (const auto& quest : today) account->Quests.At(quest.QuestClassId)->State = QuestState::Finish;
    EXPECT_EQ(TakeQuest(today[0].QuestClassId), ResultCode::Success);
    // The clock is set without SleepFor(), so no login or daily reset comes in between and the
    // limit alone decides.
    now = schedule->LimitDate;
    EXPECT_EQ(TakeQuest(today[1].QuestClassId), ResultCode::QuestMissionEventNotOpenSchedule);
}

// The first part shows that the day of joining counts as the first: the mission stands at 1 before
// any night has passed and is finished after 4 days. The second part tells EndDate apart for those
// who take part already and those who come new.
TEST_F(ServerRules, AMissionEventCountsItsDaysFromTheFirstAndTakesNobodyAfterItsEnd) {
    constexpr int32_t loginOnFourDays = 657;
    auto findEvent = [&] { return server->Schedules().Get<QuestMissionEventScheduleInstance>(now).front(); };
    while (findEvent()->StartDate > now) SleepFor(1);
    RequestQuestMissionGetMyEvent order;
    order.EventId = findEvent()->ScheduleId;
    for (int32_t day = 1; day <= 4; day++) {
        guest->Get<ResponseQuestMissionGetMyEvent>(order);
        EXPECT_EQ(account->Quests.At(loginOnFourDays)->Progress, day);
        SleepFor(1);
    }
    EXPECT_EQ(account->Quests.At(loginOnFourDays)->State, QuestState::Finish);

    now = findEvent()->EndDate.AddHours(1);
    // Mina joined in time, so she still gets her event after the end.
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::Success);
    // The guest now plays for a new account, while account still is Mina's.
    guest = LogIn(MakeAccount("Juno"));
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::QuestMissionEventNotOpenSchedule);
}

// The mission to cheer can't be done when no game is left that day, so the server finishes it by
// itself. The four logins lie around the last game of a season: before it the mission is open,
// after it and on the day without a game it is done, and on the second day after, it is open
// again.
TEST_F(ServerRules, NobodyHasToCheerWhenNoGameFollowsThatDay) {
    constexpr int32_t cheer = 108;
    account->Player->SetTotalExp(10'000'000);
    OnAirLeague& league = server->League();
    // Takes the next season, so that its last game surely lies ahead of the clock.
    DateTime lastGame =
        league.GetSeason(league.GetToday(now).SeasonId + 1).GetGameStartDateTime(league.GetSeasonDays());
    std::pair<DateTime, QuestState> logins[] = {{lastGame.AddHours(-1), QuestState::Playing},
                                                {lastGame.AddHours(1), QuestState::Finish},
                                                {lastGame.Date().AddDays(1), QuestState::Finish},
                                                {lastGame.Date().AddDays(2), QuestState::Playing}};
    for (auto [time, state] : logins) {
        SCOPED_TRACE(time.Format("MM/dd HH:mm"));
        // Two of the logins lie just two hours apart. Putting the last reset a day back makes each
        // of them the first of a new day, so the mission is judged afresh.
        account->Player->ResetDate = time.AddDays(-1);
        now = time;
        SleepFor(0);
        guest->Ask(RequestServerTimeGet());
        EXPECT_EQ(account->Quests.At(cheer)->State, state);
    }
}

// Missions that were finished but not rewarded must not be lost when the season ends, and rewarded
// ones must not pay again.
TEST_F(ServerRules, MissionsOfASeasonThatAreDoneCountAtItsEnd) {
    const VyrPassInfo& info = *InfoManager::VyrPassInfos().At(account->Pass->ClassId);
    size_t mails = account->Mails.size();
    int32_t done = 0;
    for (const auto& [classId, quest] : account->Quests) {
        if (InfoManager::QuestInfos().At(classId)->Category != QuestInfo::QuestCategory::PassSeason) continue;
        // The first two are finished and the others rewarded. At least three are needed, so that
        // one rewarded mission is there to bring no mail: 1 for the step and 2 for the missions
        // make 3.
        quest->State = done < 2 ? QuestState::Finish : QuestState::EndReward;
        done++;
    }
    ASSERT_GE(done, 3);
    SleepFor(info.SeasonDay);
    EXPECT_EQ(account->Pass->Point, 0);
    EXPECT_EQ(account->Mails.size(), mails + 3);  // the first step, and one for each mission
}

// The first step needs no points, so points for two steps reach step 3. Asking for step 4, for the
// paid row without having bought it, or for step 3 a second time is refused.
TEST_F(ServerRules, ThePassPaysTheStepsThatWereReached) {
    const VyrPassInfo& info = *InfoManager::VyrPassInfos().At(account->Pass->ClassId);
    account->Pass->SetPoint(info.StepPoint * 2);  // three steps, with the first
    RequestVyrPassTakeReward order;
    // -1 asks for nothing from the paid row.
    order.NextPaidStep = -1;
    order.NextFreeStep = 4;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::VyrPassStepError);
    order.NextFreeStep = order.NextPaidStep = 3;  // the paid one is not theirs
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::VyrPassStepError);
    order.NextPaidStep = -1;
    EXPECT_EQ(guest->Get<ResponseVyrPassTakeReward>(order)->VyrPass->FreeStep, 3);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::VyrPassStepError);

    // Fills the pass beyond its last step. At the end of the season the points past it become gold
    // that waits to be taken, and the free steps that were not taken come by mail.
    account->Pass->SetPoint(info.MaxPoint);
    size_t mails = account->Mails.size();
    SleepFor(info.SeasonDay);
    EXPECT_EQ(guest->WaitFor<ResponseMailNewGet>()->Mail->TypeValue1,
              static_cast<int32_t>(LogActionType::VyrPassSeasonEnd));
    EXPECT_EQ(account->Pass->Point, 0);
    EXPECT_EQ(account->Pass->ExSeasonGold, info.MaxExtraPoint * info.GoldPerExtraPoint);
    // Read after the season has changed, so that the difference is the gold of this one request.
    int32_t gold = Gold();
    guest->Get<ResponseVyrPassTakeExSeasonGold>(RequestVyrPassTakeExSeasonGold());
    EXPECT_EQ(Gold(), gold + info.MaxExtraPoint * info.GoldPerExtraPoint);
    // Three free steps were taken above, so a pass of 30 steps would send 27 mails.
    EXPECT_EQ(account->Mails.size(), mails + info.FreeSteps.size() - 3);  // what was not taken
    EXPECT_EQ(guest->Ask(RequestVyrPassTakeExSeasonGold()).Code, ResultCode::VyrPassExSeasonGoldZero);
}

// ---- mail ----

TEST_F(ServerRules, MailIsTakenOnceAndExpires) {
    size_t first = account->Mails.size();
    // One mail is taken alone and the rest together, so there must be at least two.
    ASSERT_GT(first, 1u);
    RequestMailGetReward order;
    order.MailId = account->Mails.begin()->first;
    guest->Get<ResponseMailGetReward>(order);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotFoundMail);

    int32_t potion = StackItemInfo::ExpPotions().front()->ClassId;
    int32_t most = InfoManager::StackItemInfos().At(potion)->MaxStack;
    // One more than the stack holds, so taking everything has to pass over this mail and leave it
    // there.
    uint64_t tooMuch =
        account->AddMail(LogActionType::Login, {GoodType::StackItem, potion, 0, most + 1}, now)->Id;
    auto later = account->AddMail(LogActionType::Login, {GoodType::StackItem, potion, 0, 1}, now);
    later->ForbiddenDate = now.AddDays(1);
    order.MailId = later->Id;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::MailForbiddenTime);
    auto all = guest->Get<ResponseMailGetRewardAll>(RequestMailGetRewardAll());
    // The first mail is already gone, and the two added ones stay: one does not fit, the other is
    // locked until tomorrow.
    EXPECT_EQ(all->RemoveMailList.size(), first - 1);
    EXPECT_THAT(account->Mails.Keys(), testing::ElementsAre(tooMuch, later->Id));

    Restart();
    EXPECT_EQ(account->Mails.size(), 2u);
    // The one taken alone and the first - 1 taken together, which makes first again. Taken mails
    // are kept as old ones, over a restart too.
    EXPECT_EQ(account->OldMails.size(), first);
    SleepFor(100);
    EXPECT_FALSE(account->Mails.Contains(order.MailId));
    // An expired mail also moves to the old ones, but without a date of reward.
    EXPECT_EQ(account->OldMails.front().RewardDate, DateTime());
}

// Three requests with very large results: a mail for every unit of the table, all missions at
// once, and 50 runs of a stage. They have to be split or packed so that they arrive, and no error
// may be logged on the way.
TEST_F(ServerRules, WhatIsTakenAtOnceFitsIntoTheAnswers) {
    Log::Clear();
    for (const auto& [classId, unit] : InfoManager::UnitInfos())
        account->AddMail(LogActionType::Login, {GoodType::UnitPiece, classId, 0, 1}, now);
    size_t mails = account->Mails.size(), times = 0;
    // Each round takes as much as fits into one answer. The bound on the rounds keeps the test
    // from running forever if a round takes nothing.
    for (; account->Mails.size() > 0 && times < mails; times++)
        guest->Get<ResponseMailGetRewardAll>(RequestMailGetRewardAll());
    EXPECT_EQ(account->Mails.size(), 0u);
    EXPECT_GT(times, 1u);
    EXPECT_LT(times, 20u);

    RequestQuestReward order;
    for (const auto& [classId, quest] : account->Quests) {
        quest->State = QuestState::Finish;
        // QuestId ends as the last mission, which is in the list of extra ones as well.
        order.ExtraQuestIds.push_back(order.QuestId = quest->Id);
    }
    EXPECT_FALSE(guest->Get<ResponseQuestReward>(order)->ExtraQuests.empty());

    account->StageClears.Set(110102, std::make_shared<StageClearInstance>())
        ->Set(110102, StageClearInstance::Star::Star_All);
    account->Player->Property->SetProperty(PropertyType::SkipTicket, 50);
    account->Player->Property->SetProperty(PropertyType::StaminaPaid, 5000);
    RequestStageSkipTicket skip;
    skip.StageClassId = 110102;
    skip.UseTicketCount = 50;
    EXPECT_EQ(guest->Ask(skip).Code, ResultCode::Success);
    // An error on the server side might not show in any answer, so the log is read too; it was
    // cleared at the start.
    for (const Log::Line& line : Log::Lines()) EXPECT_NE(line.Level, LogLevel::Error) << line.Text;
}

// Taking the reward of the mission must not draw at once: the number of units stays the same and a
// mail comes instead. The draw happens when that mail is taken, with one reward for each coupon.
TEST_F(ServerRules, ACouponThatWasWonWaitsInTheMail) {
    guest->Get<ResponseAccountLoginGetExtra>(RequestAccountLoginGetExtra());
    auto isCoupon = [](const auto& quest) {
        return !quest.second->Rewards.empty() && quest.second->Rewards[0].Type == GoodType::GachaCoupon;
    };
    const auto& all = InfoManager::QuestInfos();
    const QuestInfo& mission = *std::ranges::find_if(all, isCoupon)->second;
    // The mission is put into the account already finished, with its class id as its id too, so it
    // need not be played.
    auto quest = std::make_shared<QuestInstance>();
    quest->Id = static_cast<uint64_t>(quest->ClassId = mission.ClassId);
    quest->State = QuestState::Finish;
    account->Quests.Set(mission.ClassId, quest);
    size_t units = account->Units.size();
    EXPECT_EQ(TakeQuest(mission.ClassId), ResultCode::Success);
    EXPECT_EQ(account->Units.size(), units);
    auto news = guest->WaitFor<ResponseMailNewGet>();
    EXPECT_TRUE(news->IsRewardMail);
    EXPECT_EQ(news->Mail->Count, mission.Rewards[0].Count);
    RequestMailGetReward order;
    order.MailId = news->Mail->Id;
    guest->Get<ResponseMailGetReward>(order);
    EXPECT_EQ(guest->WaitFor<ResponseRewardArray>()->RewardsList.front().size(),
              static_cast<size_t>(mission.Rewards[0].Count));
}

// ---- time ----

TEST_F(ServerRules, DaysThatWereAttendedBringTheirRewards) {
    RequestAttendanceTakeReward order;
    // Asks for step 2 on the first day, which has earned just one. After a night the same order is
    // good and takes both steps at once.
    order.NextRewardStep = 2;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::AttendanceRewardStepError);
    SleepFor(1);
    EXPECT_EQ(guest->Get<ResponseAttendanceTakeReward>(order)->Attendance->RewardStep, 2);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::AttendanceRewardStepError);
    SleepFor(1);
    EXPECT_EQ(account->Attendance->ContinueReward, 1);  // the third day in a row
    RequestAttendanceTakeContinueReward streak;
    // One more than the single reward that the streak has earned.
    streak.TakeCnt = 2;
    EXPECT_EQ(guest->Ask(streak).Code, ResultCode::AttendanceContinueRewardCount);
    streak.TakeCnt = 1;
    guest->Get<ResponseAttendanceTakeContinueReward>(streak);
    // Days were missed, so the streak starts again at 1.
    SleepFor(3);
    EXPECT_EQ(account->Attendance->ContinueCount, 1);

    // Two days back and one forward: the login comes a day before the last one by the calendar. It
    // still has to count as a new day that keeps the streak.
    now = now.AddDays(-2);  // flying west over midnight
    SleepFor(1);
    EXPECT_EQ(account->Attendance->ContinueCount, 2);

    // Fetched before the board changes, so it still describes the old one afterwards.
    const auto& steps = InfoManager::AttendanceRewardInfos().At(account->Attendance->ClassId)->RewardSteps;
    // The board is full, but its last reward is not taken: of 28 steps it would have attended 28
    // and taken 27. The next day starts a new board, and the missing reward must come as the
    // newest mail.
    account->Attendance->Progress = static_cast<uint8_t>(steps.size());
    account->Attendance->RewardStep = static_cast<uint8_t>(steps.size() - 1);
    SleepFor(1);
    EXPECT_EQ(account->Attendance->Progress, 1);  // a new board
    const MailInstance& left = *account->Mails.Values().back();
    EXPECT_EQ(left.TypeValue1, static_cast<int32_t>(LogActionType::AttendanceTakeReward));
    EXPECT_EQ(std::pair(left.RewardType.Get(), left.RewardValue),
              std::pair(steps.back().Type, steps.back().TypeValue));
}

// The minutes before and after the break are added up, and those away are not. If 10 are needed, 9
// are played first, 30 pass away from the game, and 2 more make 11.
TEST_F(ServerRules, PlayingTimeIsThatOfAllVisitsOfADay) {
    const auto& first = InfoManager::AttendanceInfo().TimeRewards.front();
    RequestAttendanceTakeTimeReward order;
    order.NextPlayingReward = 1;
    now = now.AddMinutes(first.NeedMinutes - 1);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughTime);
    guest->Leave();
    // The server has to see the guest leave before the clock jumps, or the time away would count
    // as played.
    Step();
    now = now.AddMinutes(30);  // away
    guest = LogIn(login);
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::NotEnoughTime);
    now = now.AddMinutes(2);
    EXPECT_EQ(guest->Get<ResponseAttendanceTakeTimeReward>(order)->PlayerDaily->PlayingReward, 1);
}

// The first guest never leaves, and a second login to the same account takes over. The minutes
// under the old connection must be kept: one less than needed before the login and 2 after it are
// enough.
TEST_F(ServerRules, PlayingTimeGoesOnWhenTheGameComesBackWithoutLeaving) {
    now = now.AddMinutes(InfoManager::AttendanceInfo().TimeRewards.front().NeedMinutes - 1);
    std::unique_ptr<ServerGuest> again = LogIn(login);  // its old connection still stands
    now = now.AddMinutes(2);
    RequestAttendanceTakeTimeReward order;
    order.NextPlayingReward = 1;
    EXPECT_EQ(again->Ask(order).Code, ResultCode::Success);
}

// Plays for a week and compares each day's gold with the schedule. A day with a bonus pays double.
TEST_F(ServerRules, SomeDaysPayMoreForPlaying) {
    using Bonus = AttendanceTimeRewardScheduleInstance;
    const auto& first = InfoManager::AttendanceInfo().TimeRewards.front();
    auto hasBonus = [&] { return !server->Schedules().GetOpen<Bonus>(now).empty(); };
    auto play = [&] {
        // The new day starts the playing time at zero, so the full minutes are needed again.
        SleepFor(1);
        now = now.AddMinutes(first.NeedMinutes);
        int32_t gold = Gold();
        RequestAttendanceTakeTimeReward order;
        order.NextPlayingReward = 1;
        guest->Get<ResponseAttendanceTakeTimeReward>(order);
        return Gold() - gold;
    };
    std::set<int32_t> gains;
    for (int day = 0; day < 7; day++) {
        int32_t gain = play();
        EXPECT_EQ(gain, first.Reward.Count * (hasBonus() ? 2 : 1));
        gains.insert(gain);
    }
    // Both amounts must occur, or the week would have tested just one kind of day.
    EXPECT_EQ(gains.size(), 2u);
}

// Training needs a squad and a start, then pays by the time since the last taking. The reward of
// the home screen is separate and gathers without a start.
TEST_F(ServerRules, TrainingAndTheHomeScreenEarnWithTime) {
    std::shared_ptr<DeckInstance> squad = account->Decks.At(static_cast<uint8_t>(DeckType::AutoTraining));
    // The squad is set aside to provoke the refusal and put back below.
    account->Decks.Remove(static_cast<uint8_t>(DeckType::AutoTraining));
    EXPECT_EQ(guest->Ask(RequestTrainingStart()).Code, ResultCode::TrainingNoDeck);
    EXPECT_EQ(guest->Ask(RequestTrainingTakeReward()).Code, ResultCode::TrainingNotStarted);
    account->Decks.Set(static_cast<uint8_t>(DeckType::AutoTraining), squad);
    guest->Get<ResponseTrainingStart>(RequestTrainingStart());
    EXPECT_EQ(guest->Ask(RequestTrainingTakeReward()).Code, ResultCode::NotEnoughTime);
    now = now.AddHours(3);
    int32_t exp = account->Player->TotalExp;
    guest->Get<ResponseTrainingTakeReward>(RequestTrainingTakeReward());
    EXPECT_GT(account->Player->TotalExp, exp);
    // Taking the reward starts the waiting time again.
    EXPECT_EQ(guest->Ask(RequestTrainingTakeReward()).Code, ResultCode::NotEnoughTime);

    RequestTrainingTakeCoolTimeReward home;
    home.CoolTimeClassId = 1;
    int32_t gold = Gold();
    guest->Get<ResponseTrainingTakeCoolTimeReward>(home);  // one waits at the beginning
    int32_t one = Gold() - gold;
    EXPECT_GT(one, 0);
    EXPECT_EQ(guest->Ask(home).Code, ResultCode::NotEnoughTime);
    // Two hours bring two more. Counted from the gold before the first taking, that makes 1 + 2 =
    // 3 times the amount.
    now = now.AddHours(2);
    guest->Get<ResponseTrainingTakeCoolTimeReward>(home);
    EXPECT_EQ(Gold(), gold + 3 * one);
}

}  // namespace
}  // namespace vyr

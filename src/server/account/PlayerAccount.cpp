/*
 * Makes, changes, saves and loads everything that belongs to one player. MakeNew builds an account
 * with a school, a deck and first mails, and bots are made from it. Deeds wait in Deeds until
 * Missions counts them; those done after midnight but before the player's new day wait in the
 * Early fields until ResetDaily passes them on. TurnBackTo and TurnSeason hold dates and seasons
 * in reach when the clock goes back, and remember some of the later values for when it catches up.
 */
#include "server/account/PlayerAccount.h"

#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/records/VyrBattleStat.h"
#include "data/tables/AttendanceInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrLeagueInfo.h"
#include "match/rules/VyrBattleFunc.h"
#include "server/account/Grant.h"

namespace vyr {

namespace {

constexpr int32_t FirstSchool = 1;
constexpr uint8_t TutorialEnd = 100;
constexpr int32_t TutorialCoupon = 99999;
constexpr int32_t DaysOfMail = 30;

// In the order of the file: new fields go to its end.
template <class Account, class F>
void EachField(Account& a, F visit) {
    // Serialize comes here with a const account and Deserialize with one it can change, so both
    // share this list. If a field were moved or taken out, stored accounts would be read into the
    // wrong fields.
    visit(a.Player, a.Links, a.Training, a.Pass, a.Units, a.Coaches, a.Decks, a.StageClears, a.StackItems,
          a.Equipments, a.Charms, a.Emoticons, a.TitleItems, a.SkillPieces, a.MasterSkillPieces,
          a.LastInstanceId, a.Season, a.Attendance, a.Quests, a.GuideQuest, a.Totals, a.Mails, a.OldMails,
          a.LastMailId, a.CoolTimeRewards, a.PvpSeason, a.DailyMatchSeason, a.Tournament, a.DailyStage,
          a.DayDungeon, a.DailyMatchSchool, a.MissionEvent, a.CreateDate, a.AttendanceEvents, a.Bought,
          a.Home, a.Known, a.Clan, a.ActEvents, a.EventStages, a.Contests, a.MiniGames, a.Packages, a.Cheers,
          a.EnteredStage, a.EnterDate, a.Talk, a.EnteredMode, a.EnteredPlace, a.Opponents, a.FormerMember,
          a.RestingClanQuests, a.EarlyDeeds, a.EarlyFans, a.EarlyPoints, a.EarlyDate, a.PassDate, a.RoomDates,
          a.SeasonIds, a.EnteredMatch, a.EnteredDeck, a.EnteredOpponent, a.EnteredSchool);
}

}  // namespace

std::shared_ptr<PlayerAccount> PlayerAccount::MakeNew(uint32_t id, const Text& name, DateTime now) {
    auto account = std::make_shared<PlayerAccount>();
    PlayerInstance& player = *(account->Player = std::make_shared<PlayerInstance>());
    player.Set(id, name, nullptr);
    player.Property = std::make_shared<PropertyInstance>();
    player.PlayerTitle = std::make_shared<PlayerTitleInstance>();
    player.PlayerTitle->PlayerId = id;
    player.Squad = std::make_shared<SquadInstance>();
    player.DailyProperty = std::make_shared<PlayerDailyInstance>();
    player.DailyProperty->ResetDaily(now);
    player.ResetDate = account->CreateDate = now;
    player.Property->StaminaDate = player.Property->PvpCoinCoolTimeDate = now;
    player.Property->SetProperty(PropertyType::Gold, 100000);
    player.Property->SetProperty(PropertyType::RubyFree, 1000);
    player.Property->SetProperty(PropertyType::StaminaFree, player.GetMaxStamina());
    account->Links = std::make_shared<SocialLink>();
    account->Links->PlayerId = id;
    account->Training = std::make_shared<TrainingInstance>();
    account->Pass = std::make_shared<VyrPassInstance>();
    account->Pass->SetNewPass(ConstantInfo::Player.VyrPassClassIds.front(), now, 0);
    account->Season = std::make_shared<SeasonRealPvpInstance>();
    account->Season->TierIndex = 1;
    account->Attendance = std::make_shared<AttendanceInstance>();
    // The day of creation already counts as the first day attended.
    account->Attendance->ClassId = account->Attendance->Progress = account->Attendance->ContinueCount = 1;
    account->JoinSchool(FirstSchool);
    // A new account starts as if the tutorial were over. BeginTutorial takes this and the mails
    // back for a player who is to play it, so it has to come after MakeNew.
    account->EndTutorial();
    account->GiveFirstMails(now);
    // No new day begins for a fresh account, so its first login is noted here.
    account->Note(QuestInfo::QuestType::TryDailyLogin);
    account->Note(QuestInfo::QuestType::ContinueDailyLogin);
    return account;
}

// With one mail, which brings a first new player. The others come with its end.
void PlayerAccount::BeginTutorial(DateTime now) {
    Player->Tutorial = 0;
    StageClears.Clear();
    Mails.Clear();
    // AddMail lets a mail end after 30 days. This one gets a far date instead, so it is still
    // there if the tutorial is left for long.
    AddMail(LogActionType::CreateFirstReward, {GoodType::GachaCoupon, TutorialCoupon, 0, 1}, now)
        ->ExpireDate = DateTime(2100, 1, 1);
}

// Earlier versions didn't; one of the next steps puts it on.
void PlayerAccount::GiveTutorialGear(DateTime now) {
    constexpr uint8_t isMatchWon = 10, isGearWorn = 25;
    constexpr int32_t wristband = 10;
    // Due from step 10 up to 24. The look into Equipments keeps further calls in that span from
    // giving a second one.
    bool isDue = Player->Tutorial >= isMatchWon && Player->Tutorial < isGearWorn;
    if (isDue && !Equipments.Contains(std::pair(wristband, FirstSchool)))
        Grant(*this, now).Give({GoodType::Equipment, wristband, FirstSchool, 1});
}

// Returns only the stages that were added by this call; a second call finds them all there and
// returns none. Each counts as won with all stars.
std::vector<std::shared_ptr<StageClearInstance>> PlayerAccount::EndTutorial() {
    std::vector<std::shared_ptr<StageClearInstance>> won;
    for (const auto& [classId, stage] : InfoManager::StageInfos()) {
        if (!stage->IsTutoStage || StageClears.Contains(classId)) continue;
        auto clear = std::make_shared<StageClearInstance>();
        clear->Set(classId, StageClearInstance::Star::Star_All);
        won.push_back(StageClears.Add(classId, clear));
    }
    Player->Tutorial = TutorialEnd;
    return won;
}

std::shared_ptr<PlayerAccount> PlayerAccount::MakeBot(int32_t schoolId, int32_t level, DateTime now) {
    std::shared_ptr<PlayerAccount> account = MakeNew(BotId, "Computer", now);
    account->Player->Name = Text();  // without one games show the school's
    // Replaces the units of the first school, which MakeNew has added. TrainTo comes last because
    // it works on the units that are there.
    account->MoveTo(schoolId);
    account->TrainTo(level);
    return account;
}

std::shared_ptr<PlayerAccount> PlayerAccount::MakeOpponent(int32_t schoolId, DeckType squad,
                                                           DateTime now) const {
    constexpr int32_t beatablePercent = 103;
    // The bot may be slightly stronger: a strength of 1000 allows up to 1030.
    int32_t level = Player->Level(), most = GetStrength(squad) * beatablePercent / 100;
    std::shared_ptr<PlayerAccount> bot = MakeBot(schoolId, level, now);
    while (level > 1 && bot->GetStrength(DeckType::Normal_1) > most) {
        // Falls by about a tenth each time, such as 50, 45, 40, 36. Whole-number division takes at
        // least 1 off, so the loop ends at level 1 at the latest.
        level = level * 9 / 10;
        // A new bot is needed each time, since TrainTo never lowers the rank that a unit already
        // has.
        bot = MakeBot(schoolId, level, now);
    }
    return bot;
}

void PlayerAccount::TrainTo(int32_t level) {
    auto expOf = [&](int32_t table) {
        return InfoManager::ExpTableInfos().At(table)->LevelToTotalExp(level);
    };
    constexpr int32_t levelsOfRank = 12;
    Player->SetTotalExp(expOf(ConstantInfo::Player.ExpTableId));
    // The first unit leads, so there must be at least one.
    Player->LeaderUnitClassId = Units.Values().front()->ClassId();
    for (const auto& [id, unit] : Units) {
        // Level 30 gives 1 + 30 / 12 = 3. A unit keeps its own rank if that is higher, and none
        // goes over MaxRank.
        int32_t rank =
            std::clamp(1 + level / levelsOfRank, int32_t{unit->Rank()}, ConstantInfo::Unit.MaxRank);
        unit->SetRank(static_cast<uint8_t>(rank));
        // The tier is bounded by the rank, so the rank has to be set first.
        unit->SetTier(std::min<uint8_t>(UnitInstance::GetMaxTierByRank(unit->Rank()), unit->Rank()));
        unit->SetTotalExp(expOf(ConstantInfo::Unit.ExpTableId));
    }
}

const DeckInstance& PlayerAccount::GetDefence() const {
    const DeckInstance* deck = FindDeck(DeckType::PvpDef);
    // A defence without a full court is passed over for the normal deck. That one must exist;
    // JoinSchool makes it.
    return deck && VyrBattleFunc::HasFullCourt(*deck) ? *deck : *FindDeck(DeckType::Normal_1);
}

void PlayerAccount::TakeLike(const PlayerAccount& visitor, DateTime now) {
    auto like = std::make_shared<MyRoomLikeInstance>();
    like->Player.Value = *visitor.Player;
    like->Outline = visitor.Player->PlayerTitle->Outline;
    like->LikeDate = now;
    DailyStageInstance::BattlePower power = visitor.GetPower(DeckType::Normal_1);
    like->DeckAtk = power.Atk;
    like->DeckDef = power.Def;
    auto& likes = Known->LikesReceived;
    // The newest is in front. One is added at a time, so dropping one from the end is enough to
    // keep the limit.
    likes.insert(likes.begin(), like);
    if (likes.size() > MyRoomLikeInstance::MaxLikeCount) likes.pop_back();
    // Counts every like, also those that have since dropped off the list.
    Home->Property->SumLikeCnt++;
}

// The old units and coaches go first, so that only the new school's remain. JoinSchool then
// replaces the normal and the training deck, which still name the old ones.
void PlayerAccount::MoveTo(int32_t schoolId) {
    Units.Clear();
    Coaches.Clear();
    JoinSchool(schoolId);
}

// As the player's own game tells it: with his collections and titles.
DailyStageInstance::BattlePower PlayerAccount::GetPower(DeckType squad) const {
    const DeckInstance* deck = FindDeck(squad);
    if (!deck) throw Refusal{ResultCode::NotFoundDeck};
    VyrBattleStat::SchoolStats collections(Present);
    // Makes the stats of a school once, when the first unit of it needs them.
    auto addSchool = [&](int32_t schoolId) {
        if (collections.Contains(schoolId)) return;
        auto school = std::make_unique<VyrBattleSchoolStat>();
        school->SetSchool(schoolId);
        Player->SetBattleSchoolStat(*school, Units.Values(), Coaches.Values());
        collections.Add(schoolId, std::move(school));
    };
    addSchool(VyrBattleSchoolStat::EverySchool);
    DailyStageInstance::BattlePower power;
    VyrBattleStat stat;
    // Takes the address of the collections, which still grow in the loop below and have to outlive
    // stat.
    stat.SetSchoolStats(&collections);
    for (uint64_t unitId : deck->UnitIds) {
        const std::shared_ptr<UnitInstance>* unit = Units.Find(unitId);
        // An id without a unit, or a unit that the tables no longer know, adds no power.
        if (!unit || !(*unit)->IsKnown()) continue;
        // Must come before SetStat, which works with the collections of the unit's school.
        addSchool((*unit)->Info->School);
        stat.SetStat(**unit, Player->TitleStatAdds);
        power.Atk += stat.GetTotalAtk();
        power.Def += stat.GetTotalDef();
    }
    return power;
}

int32_t PlayerAccount::GetStrength(DeckType squad) const {
    DailyStageInstance::BattlePower power = GetPower(squad);
    // The deck is there, as GetPower has refused a missing one. The units are counted by the same
    // test that GetPower uses.
    auto players = static_cast<int32_t>(std::ranges::count_if(FindDeck(squad)->UnitIds, [this](uint64_t id) {
        const std::shared_ptr<UnitInstance>* unit = Units.Find(id);
        return unit && (*unit)->IsKnown();
    }));
    // Scales to a full deck, so that a small one can be compared: with 5 slots, a power of 900
    // from 3 units gives 900 * 5 / 3 = 1500. An empty deck divides by 1 and gives 0.
    return (power.Atk + power.Def) * int32_t{DeckInstance::SlotCount} / std::max(players, 1);
}

// Units, coaches and items stay: they may come back.
void PlayerAccount::ForgetUnknown(DateTime now) {
    // The class is read from the record, because the key of a record need not be its class.
    auto forget = [](auto& records, auto classOf, const auto& infos) {
        for (const auto& key : records.Keys()) {
            if (!infos.Contains(classOf(*records.At(key)))) records.Remove(key);
        }
    };
    const auto& roomObjects = InfoManager::MyRoomObjectInfos();
    // Missions looks up every mission in the table without a test, so one without an entry must
    // not stay.
    forget(
        Quests, [](const auto& quest) { return quest.ClassId; }, InfoManager::QuestInfos());
    forget(
        CoolTimeRewards, [](const auto& reward) { return reward.CoolTimeClassId; },
        InfoManager::CoolTimeRewardInfos());
    forget(
        Packages->Steps, [](const auto& steps) { return steps.ClassId; }, InfoManager::StepPackageInfos());
    forget(
        Packages->Offers, [](const auto& offer) { return offer.PackageClassId; },
        InfoManager::PackageInfos());
    forget(
        Bought->Limits, [](const auto& limit) { return limit.StoreClassId; }, InfoManager::StoreInfos());
    forget(
        Home->Inventory, [](const auto& item) { return item.ObjectClassId; }, roomObjects);
    forget(
        Home->Objects, [](const auto& object) { return object.ClassId; }, roomObjects);
    const auto& boards = InfoManager::AttendanceRewardInfos();
    std::erase_if(AttendanceEvents.Make(),
                  [&](const auto& event) { return !boards.Contains(event->ClassId); });
    if (!boards.Contains(Attendance->ClassId)) {
        // The daily board can't be missing, so a lost one is replaced by the first, from its
        // beginning.
        Attendance->ClassId = InfoManager::AttendanceInfo().AttendanceRewardClassIds.front();
        Attendance->Progress = Attendance->RewardStep = 0;
    }
    // The pass starts again as the first one; only the gold from earlier seasons is kept.
    if (!InfoManager::VyrPassInfos().Contains(Pass->ClassId))
        Pass->SetNewPass(ConstantInfo::Player.VyrPassClassIds.front(), now, Pass->ExSeasonGold);
}

// Otherwise nothing would recover, open or come until the clock is there again. What was paid for runs on
// then.
void PlayerAccount::TurnBackTo(DateTime now) {
    auto turnBack = [now](DateTime& date) { date = std::min(date, now); };
    auto turnForNow = [now](DateTime& date, DateTime& before) {
        // Say the date is the 20th and the clock falls to the 10th: before keeps the 20th and the
        // date becomes the 10th. On the 15th it stays so, and from the 20th on the date is the
        // 20th again.
        if (date > now) before = std::max(before, date);
        date = before <= now ? std::max(date, before) : std::min(date, now);
    };
    // Comes before the loop over the mails below, so that those taken back get their dates turned
    // as well.
    TakeBackMails(now);
    turnForNow(Pass->StartDate, PassDate);
    for (const auto& [id, room] : Home->Spaces) turnForNow(room->OpenDate, RoomDates.GetOrAdd(id));
    turnBack(Player->Property->StaminaDate);
    turnBack(Player->Property->PvpCoinCoolTimeDate);
    turnBack(Contests->AttackDate);
    // This one may lie ahead, but by no more than a day.
    Contests->OpponentDate = std::min(Contests->OpponentDate, now.AddDays(1));
    turnBack(MiniGames->Serve->TryDate);
    if (Training->IsPlayingTraining()) turnBack(Training->StartDate);
    for (const auto& [id, mail] : Mails) turnBack(mail->ForbiddenDate);
    for (const auto& [id, reward] : CoolTimeRewards) turnBack(reward->RewardDate);
    for (const auto& [id, box] : Contests->Boxes) turnBack(box->OpenStartDate);
    for (const auto& [id, study] : Clan->Buffs) turnBack(study->LevelUpStart);
    for (const auto& [id, item] : Home->Inventory) turnBack(item->LevelUpStart);
    for (const auto& [id, object] : Home->Objects) turnBack(object->OperateDate);
    if (Home->Property) {
        uint32_t& hour = Home->Property->LatestRewardTimeId;
        hour = std::min(hour, MyRoomProperty::GetTimeId(now));
    }
}

void PlayerAccount::TurnSeason(RankContentType content, uint32_t& seasonId, uint32_t now) {
    uint32_t& before = SeasonIds.GetOrAdd(static_cast<uint8_t>(content));
    // Here now is a season's number, not a time. If the account is at 12 and the clock says 10,
    // before keeps 12 and the account goes to 10. Once now is 12 again, the account is put back to
    // 12 and before is cleared, so the season is not taken for a new one.
    if (now < seasonId) {
        before = std::max(before, seasonId);
        seasonId = now;
    } else if (before <= now) {
        seasonId = std::max(seasonId, before);
        before = 0;
    }
}

void PlayerAccount::CountTitles() {
    std::vector<std::shared_ptr<QuestInstance>> quests;
    for (const auto& [classId, title] : InfoManager::PlayerTitleStatInfos()) {
        // A title has the id of the mission that brings it. Titles whose mission the account
        // doesn't have are left out.
        if (const auto* quest = Quests.Find(classId)) quests.push_back(*quest);
    }
    Player->RefreshTitleStats(quests);
}

void PlayerAccount::JoinSchool(int32_t schoolId) {
    auto deck = std::make_shared<DeckInstance>();
    deck->SetNew(DeckType::Normal_1);
    deck->School = schoolId;
    const VyrLeagueInfo::SchoolData& school = InfoManager::VyrLeagueInfos().At(1)->GetSchoolData(schoolId);
    // A school may list more units than the deck has slots; the rest are not added.
    for (size_t i = 0; i < std::min(school.Units.size(), DeckInstance::SlotCount); i++) {
        // A unit that is already there is used again with its growth, and becomes the player's own
        // if it wasn't.
        UnitInstance& unit = GetOrAddUnit(school.Units[i].ClassId);
        unit.SetBorned(true);
        deck->SetUnit(static_cast<int32_t>(i), unit.Id());
    }
    if (school.Coach) {
        CoachInstance& coach = GetOrAddCoach(school.Coach->ClassId);
        coach.SetBorned();
        deck->CoachId = coach.Id();
    }
    Decks.Set(static_cast<uint8_t>(DeckType::Normal_1), deck);

    // It also trains from the start.
    auto training = std::make_shared<DeckInstance>(*deck);
    training->DeckType = DeckType::AutoTraining;
    Decks.Set(static_cast<uint8_t>(DeckType::AutoTraining), training);
}

std::shared_ptr<AttendanceEventInstance> PlayerAccount::FindAttendanceEvent(uint32_t scheduleId) const {
    auto event = std::ranges::find(AttendanceEvents, scheduleId, &AttendanceEventInstance::EventScheduleId);
    return event == AttendanceEvents.end() ? nullptr : *event;
}

void PlayerAccount::ResetDaily(DateTime now) {
    Player->DailyProperty->ResetDaily(now);
    // Set before the kept deeds are noted. Missions::Count compares it with today and would
    // otherwise send them back to wait.
    Player->ResetDate = now;
    DailyMatchSchool = 0;
    Contests->PaidDefences = 0;
    if (DayDungeon) DayDungeon->Clear();
    if (DailyStage) *DailyStage = {};
    for (const auto& [id, unit] : Units) unit->SetHealthDaily(100);
    // Must come before the early fans and points are read: it drops those that were kept for
    // another day than this one.
    BeginEarlyDay(now);
    Player->DailyProperty->DailyRealFan = std::exchange(EarlyFans, 0);
    for (const auto& [content, points] : EarlyPoints)
        Player->DailyProperty->SetPvpRewardPoint(static_cast<RankContentType>(content), points);
    EarlyPoints.Clear();
    // They become ordinary deeds again, for Missions::Count to count on the new day.
    for (const auto& [deed, count] : EarlyDeeds)
        Note(static_cast<QuestInfo::QuestType>(deed.first), deed.second, count);
    EarlyDeeds.Clear();
}

void PlayerAccount::BeginEarlyDay(DateTime now) {
    // Fans and points are worth something only on their own day. If they were won early on Monday
    // and the player is next back on Wednesday, they are gone, while EarlyDeeds stays and still
    // counts.
    if (CommonDataTypeExtension::IsSameDay(EarlyDate, now)) return;
    EarlyDate = now;
    EarlyFans = 0;
    EarlyPoints.Clear();
}

void PlayerAccount::KeepForNewDay(DateTime now, int32_t fans) {
    // With nothing to keep, the early day isn't begun either.
    if (Deeds.empty() && fans == 0) return;
    BeginEarlyDay(now);
    // Equal deeds become one entry: two wins with the same value are kept as one with count 2.
    for (const Deed& deed : Deeds)
        EarlyDeeds.GetOrAdd({static_cast<int32_t>(deed.Type), deed.Value}) += deed.Count;
    // Emptied, because Missions::Count goes on to count whatever is still in it.
    Deeds.clear();
    EarlyFans += fans;
}

int32_t PlayerAccount::AddDailyPoints(RankContentType content, int32_t points, DateTime now) {
    // The player's new day hasn't begun yet, so the points wait for it. Either way the sum for the
    // day they belong to is returned.
    if (!CommonDataTypeExtension::IsSameDay(Player->ResetDate, now)) {
        BeginEarlyDay(now);
        return EarlyPoints.GetOrAdd(static_cast<uint8_t>(content)) += points;
    }
    int32_t all = Player->DailyProperty->GetPvpRewardPoint(content) + points;
    Player->DailyProperty->SetPvpRewardPoint(content, all);
    return all;
}

void PlayerAccount::EnterStage(int32_t stageClassId, StagePlace place, DateTime now) {
    EnteredStage = stageClassId;
    EnteredMode = place.In;
    EnteredPlace = place.Id;
    EnterDate = now;
}

void PlayerAccount::LeaveStage(int32_t stageClassId, StagePlace place) {
    // Stage, mode and place must all be those of EnterStage.
    bool isThis = EnteredStage == stageClassId && EnteredMode == place.In && EnteredPlace == place.Id;
    if (EnteredStage == 0 || !isThis) throw Refusal{ResultCode::StageLastIdError};
    // Each entry can be left once: a second call with the same stage is refused. The other fields
    // keep their values, and the test for 0 keeps them from matching.
    EnteredStage = 0;
}

void PlayerAccount::LeaveMatch(BattleType type) {
    // Works like LeaveStage: the type must be the one that was entered, and it is cleared
    // afterwards.
    if (EnteredMatch != type) throw Refusal{ResultCode::StateError};
    EnteredMatch = BattleType::None;
}

std::shared_ptr<MailInstance> PlayerAccount::AddMail(LogActionType reason, const RewardGoodFixed& good,
                                                     DateTime now) {
    auto mail = std::make_shared<MailInstance>();
    // The last id is saved with the account, so a mail gets a new one even after others have been
    // removed.
    mail->Id = ++LastMailId;
    mail->Type = MailType::Reward;
    mail->TypeValue1 = static_cast<int32_t>(reason);
    mail->RewardType = good.Type;
    mail->RewardValue = good.TypeValue;
    mail->RewardValue2 = good.TypeValue2;
    mail->Count = good.Count;
    mail->ReceiveDate = mail->ForbiddenDate = now;
    mail->ExpireDate = now.AddDays(DaysOfMail);
    // The stored mail is returned, so a caller can still change it, as BeginTutorial does with its
    // end.
    return Mails.Add(mail->Id, mail);
}

void PlayerAccount::GiveFirstMails(DateTime now) {
    // The coupon of BeginTutorial has the same reason and must not count, or a player who finished
    // the tutorial would get none of these mails.
    auto isOne = [](const MailInstance& mail) {
        return mail.TypeValue1 == static_cast<int32_t>(LogActionType::CreateFirstReward) &&
               mail.RewardType != GoodType::GachaCoupon;
    };
    // Earlier versions gave them before the tutorial.
    if (std::ranges::any_of(Mails.Values(), [&](const auto& mail) { return isOne(*mail); }) ||
        std::ranges::any_of(OldMails, [&](const OldMail& old) { return isOne(*old.Mail); }))
        return;
    auto give = [&](GoodType type, auto value, int32_t count) {
        AddMail(LogActionType::CreateFirstReward, {type, static_cast<int32_t>(value), 0, count}, now);
    };
    give(GoodType::Property, PropertyType::RubyFree, 300);
    for (const StackItemInfo* potion : StackItemInfo::ExpPotions()) {
        // Only potions of power 100 are given, 20 of each kind.
        if (potion->Power == 100) give(GoodType::StackItem, potion->ClassId, 20);
    }
    give(GoodType::Property, PropertyType::SkipTicket, 5);
}

void PlayerAccount::PutAway(const std::shared_ptr<MailInstance>& mail, DateTime rewardDate) {
    constexpr size_t most = 100;
    Mails.Remove(mail->Id);
    OldMail old;
    old.Mail = mail;
    old.RewardDate = rewardDate;
    // The newest is in front, so the one dropped beyond 100 is the one put away longest ago.
    OldMails.insert(OldMails.begin(), old);
    if (OldMails.size() > most) OldMails.pop_back();
}
void PlayerAccount::PutAway(uint64_t mailId, DateTime now) {
    // Its own pointer, because the other PutAway removes the entry from Mails and needs the mail
    // after that.
    std::shared_ptr<MailInstance> mail = Mails.At(mailId);
    PutAway(mail, now);
}

// Those that are not too old after all.
void PlayerAccount::TakeBackMails(DateTime now) {
    auto isLost = [now](const OldMail& old) {
        // DropOldMails leaves the date empty, which tells mails that ran out from those whose
        // reward was taken. Only the former can come back.
        return old.RewardDate == DateTime() && old.Mail->ExpireDate >= now;
    };
    // Goes from the end, so those put away first return first. They are erased afterwards by the
    // same test, which leaves no mail in both lists.
    for (size_t i = OldMails.size(); i-- > 0;) {
        if (isLost(OldMails[i])) Mails.Set(OldMails[i].Mail->Id, OldMails[i].Mail);
    }
    std::erase_if(OldMails.Make(), isLost);
}

void PlayerAccount::DropOldMails(DateTime now) {
    for (const auto& mail : Mails.Values()) {
        // A mail is still good at the very moment of its end; TakeBackMails draws the same line
        // from the other side.
        if (mail->ExpireDate < now) PutAway(mail, DateTime());
    }
}

void PlayerAccount::JoinRestMails() {
    constexpr int32_t most = 999;
    auto isRest = [](const MailInstance& mail) {
        return mail.TypeValue1 == static_cast<int32_t>(LogActionType::MailReward) &&
               (mail.RewardType == GoodType::StackItem || mail.RewardType == GoodType::Equipment ||
                mail.RewardType == GoodType::EquipmentPiece);
    };
    // Holds, for each kind of good, the mail that is being filled at the moment.
    Dict<RewardType, std::shared_ptr<MailInstance>> filling(Present);
    for (const auto& mail : Mails.Values()) {
        if (!isRest(*mail)) continue;
        auto& first = filling.GetOrAdd({mail->RewardType, mail->RewardValue, mail->RewardValue2});
        if (first) {
            // With 990 in the first and 20 in this one, 9 move: the first is full at 999 and 11
            // stay here. A first that is already over the limit takes nothing.
            int32_t moved = std::clamp(most - first->Count, 0, mail->Count);
            first->Count += moved;
            mail->Count -= moved;
            // What was moved must not end sooner than before, so the later of both dates holds.
            if (moved > 0) first->ExpireDate = std::max(first->ExpireDate, mail->ExpireDate);
        }
        // An emptied mail goes. One with something left, or the first of its kind, is the next to
        // be filled.
        if (mail->Count == 0)
            Mails.Remove(mail->Id);
        else
            first = mail;
    }
}

UnitInstance& PlayerAccount::GetOrAddUnit(int32_t classId) {
    // Keeps one unit for each class, so a caller never gets a second of the same.
    for (const auto& [id, unit] : Units) {
        if (unit->ClassId() == classId) return *unit;
    }
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(++LastInstanceId, classId);
    return *Units.Add(unit->Id(), unit);
}

CoachInstance& PlayerAccount::GetOrAddCoach(int32_t classId) {
    for (const auto& [id, coach] : Coaches) {
        if (coach->ClassId() == classId) return *coach;
    }
    auto coach = std::make_shared<CoachInstance>();
    coach->SetNewCoach(classId, false);
    // Units and coaches take their ids from the same counter, so no new coach gets the id of a
    // unit.
    coach->SetId(++LastInstanceId);
    return *Coaches.Add(coach->Id(), coach);
}

bool PlayerAccount::IsFree(const UnitInstance& unit) const {
    // A unit that isn't the player's own is not free either.
    bool isBusy = !unit.IsBorned() || unit.IsLocked;
    for (const auto& [type, deck] : Decks)
        isBusy |= type != static_cast<uint8_t>(DeckType::Temp) && deck->UnitIds.Contains(unit.Id());
    for (const auto& [id, room] : Home->Spaces) {
        // The two lists belong together by index. The id alone isn't enough, as an operator can be
        // something other than a unit.
        for (size_t i = 0; i < room->SetOperatorIds.size(); i++) {
            isBusy |=
                room->SetOperatorIds[i] == unit.Id() && room->SetOperatorTypes[i] == RewardInstanceType::Unit;
        }
    }
    for (const auto& [seq, object] : Home->Objects)
        isBusy |= object->OperatorId == unit.Id() && object->OperatorType == RewardInstanceType::Unit;
    return !isBusy;
}

std::shared_ptr<UnitInstance> PlayerAccount::MakeStranger(uint64_t unitId) {
    // The unit is copied and the copy takes its place, so whoever still holds the old pointer sees
    // no change. It stays in Units with its growth, but counts as not owned.
    auto stranger = std::make_shared<UnitInstance>(*Units.At(unitId));
    stranger->SetBorned(false);
    return Units.Set(unitId, stranger);
}

const DeckInstance* PlayerAccount::FindDeck(DeckType type) const {
    const std::shared_ptr<DeckInstance>* deck = Decks.Find(static_cast<uint8_t>(type));
    // The deck still belongs to the account, so the pointer holds only while it stays in Decks.
    return deck ? deck->get() : nullptr;
}

EventLife& PlayerAccount::ActEventOf(uint32_t scheduleId) {
    std::shared_ptr<EventLife>& life = ActEvents.GetOrAdd(scheduleId);
    if (!life) life = std::make_shared<EventLife>();
    // Written on each call, so that a purse that was there before has the id as well.
    life->Purse->ActEventScheduleId = scheduleId;
    return *life;
}

EventLife& PlayerAccount::EventStagesOf(uint32_t scheduleId) {
    std::shared_ptr<EventLife>& life = EventStages.GetOrAdd(scheduleId);
    if (!life) life = std::make_shared<EventLife>();
    return *life;
}

void PlayerAccount::Serialize(Bytes buffer, int32_t& index) const {
    EachField(*this, [&](const auto&... fields) { WriteFields(buffer, index, fields...); });
}

void PlayerAccount::Deserialize(ConstBytes buffer, int32_t& index) {
    auto read = [&](auto& field) {
        // An account saved before the newest fields were added ends earlier. Those fields then
        // keep the values they were made with.
        if (static_cast<size_t>(index) < buffer.size()) ReadWhole(buffer, index, field);
    };
    // The fields are read from left to right, in the order in which Serialize has written them.
    EachField(*this, [&](auto&... fields) { (read(fields), ...); });
    // The rest of the code uses these parts without a test for null, so an account that lacks one
    // is not accepted.
    bool isWhole = Player && Player->Property && Player->PlayerTitle && Player->Squad &&
                   Player->DailyProperty && Links && Training && Pass && Season && Attendance;
    if (!isWhole) throw DataError("a part of the player is missing");
}

}  // namespace vyr

/*
 * Creates an account and fills it with progress, goods, a team, rooms, packages and social ties,
 * in as many different states as it can show. MakeTestAccount drives the work: a Tester first
 * shapes the account, by gifts through one Grant and by writing records directly where a certain
 * state is wanted. After that the free functions tie the account to neighbours and a clan in the
 * same AccountStore. The order counts, since later steps read the squad, rooms and missions that
 * earlier ones left. The spread comes from remainders of ids and running numbers, not from chance.
 */
#include "server/account/TestAccount.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/records/MostHeld.h"
#include "data/tables/ActInfo.h"
#include "data/tables/CharmInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/CoolTimeRewardInfo.h"
#include "data/tables/EmoticonInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/PlayerTitleStatInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "server/Schedules.h"
#include "server/account/Grant.h"
#include "server/account/Missions.h"
#include "server/clan/ClanHelps.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"
#include "server/league/OnAirLeague.h"
#include "server/league/TimeBoxes.h"
#include "server/room/Furnishing.h"

namespace vyr {
namespace {

using Star = StageClearInstance::Star;

// Turned into total experience through the player's own table, because the record is set by
// experience and not by level.
constexpr int32_t TeamLevel = 40;

// Everything by the rules that players get it by, and each kind in as many states as there are.
class Tester {
  public:
    // The account is held by reference and must outlive the Tester.
    Tester(PlayerAccount& account, DateTime now) : _account(account), _now(now), _grant(account, now) {}

    // The tutorial is ended first, because CopySquad and FurnishRoom read the Normal_1 deck, which
    // must exist by then.
    void ComeFar() {
        _account.EndTutorial();
        // A copy, not a reference. It is put back at the end, so deeds noted by the steps between
        // are dropped, while those noted by ending the tutorial stay.
        const std::vector<Deed> deeds = _account.Deeds;
        const ExpTableInfo& levels = *InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId);
        _account.Player->SetTotalExp(levels.LevelToTotalExp(TeamLevel));
        GiveGoods();
        CopySquad();
        // Runs on from units to coaches. After 30 usable units, numbered 0 to 29, the first coach
        // has number 30. Units that are not usable take no number, so the remainders used below
        // have no gaps.
        int32_t number = 0;
        for (const auto& [classId, info] : InfoManager::UnitInfos()) {
            if (info->IsUsable) GetUnit(classId, number++);
        }
        for (const auto& [classId, info] : InfoManager::CoachInfos()) GetCoach(classId, number++);
        PlayStages();
        FurnishRoom();
        PlayOthers();
        BuyPackages();
        BetOnTheLeague();
        _account.Deeds = deeds;  // all of it was long ago
    }
    // Runs with or without a past, so it opens and counts the missions itself and does not rely on
    // DoMissions having done it.
    void ChooseGuideReward() {  // otherwise the home screen asks for it
        Missions missions(_account, _now);
        missions.Open();
        missions.Count();  // what is not counted is not kept
        _account.GuideQuest->SelectIndex = 0;
    }
    // Called after ComeFar has put the old deeds back, so the deeds that DoMissions notes are
    // kept.
    void HaveAPast() {
        GetMails();
        DoMissions();
        PlayToday();
    }

  private:
    // Mind the order: value2 comes last here but stands before the count in the good itself. So
    // (Equipment, id, 2, 3) asks for two pieces with 3 as the second value.
    void Give(GoodType type, int32_t value, int32_t count, int32_t value2 = 0) {
        _grant.Give({type, value, value2, count});
    }

    // For every kind of match that has squads of its own.
    void CopySquad() {
        // Each type gets a DeckInstance of its own, copied from Normal_1. Were the pointer shared,
        // the type set here would change for all of them.
        for (DeckType type : {DeckType::PvpDef, DeckType::DailyMatch, DeckType::Tournament_1}) {
            auto deck = std::make_shared<DeckInstance>(*_account.FindDeck(DeckType::Normal_1));
            deck->DeckType = type;
            _account.Decks.Set(static_cast<uint8_t>(type), deck);
        }
    }

    void GiveGoods() {
        for (PropertyType type : EnumMembers<PropertyType>()) {
            // The types left out keep what the account has already.
            bool isKept = type != PropertyType::None && type != PropertyType::Ruby &&
                          type != PropertyType::StaminaFree && type != PropertyType::StaminaPaid &&
                          type != PropertyType::Billing;
            if (isKept) Give(GoodType::Property, static_cast<int32_t>(type), 5000);
        }
        // Gold also passes the loop above, so this comes on top of its 5000 and 5,005,000 is asked
        // for in all.
        Give(GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 5'000'000);
        for (UnitType type : EnumMembers<UnitType>()) {
            Give(GoodType::PieceGoldUnit, static_cast<int32_t>(type), 20000);
            Give(GoodType::PieceGoldCoach, static_cast<int32_t>(type), 20000);
        }
        for (const auto& [id, item] : InfoManager::StackItemInfos()) Give(GoodType::StackItem, id, 100);
        for (const auto& [id, charm] : InfoManager::CharmInfos()) Give(GoodType::Charm, id, 12);
        for (const auto& [id, emoticon] : InfoManager::EmoticonInfos()) {
            // Ids that divide by 3 are left out, so that some emoticons are still missing: 4 and 5
            // are given, 6 is not.
            if (!emoticon->IsFree && id % 3) Give(GoodType::Emoticon, id, 1);
        }
        for (const auto& [id, item] : InfoManager::PlayerTitleItemInfos()) {
            if (id <= 4) Give(GoodType::PlayerTitleItem, id, 1);
        }
        for (const auto& [id, equipment] : InfoManager::EquipmentInfos()) {
            // Equipment is held per school. Id 27 asks for 27 % 4 = 3 finished ones and 3 + 27 %
            // 20 = 10 pieces in each of the three. With an id that divides by 4 the finished count
            // is 0, so there are pieces and nothing made from them.
            for (int32_t school = 1; school <= 3; school++) {
                Give(GoodType::Equipment, id, id % 4, school);
                Give(GoodType::EquipmentPiece, id, 3 + id % 20, school);
            }
        }
        for (int32_t rarity = 1; rarity <= 4; rarity++) Give(GoodType::MasterSkillPiece, rarity, 20);
        for (const auto& event : Schedules().GetOpen<ActEventScheduleInstance>(_now))
            Give(GoodType::ActEventGold, static_cast<int32_t>(event->Id), 700);
    }

    // One in four is not in the team yet. The others are of all ranks, with more or less training.
    void GetUnit(int32_t classId, int32_t number) {
        // The number alone decides the state. The units with news, numbers 0, 5, 10 and so on, get
        // many pieces, and their open skills are left unlearned.
        bool hasNews = number % 5 == 0;  // there is something new to do for him
        // The others get 1 to 9 pieces: number 3 gives 1 + 21 % 9 = 4.
        Give(GoodType::UnitPiece, classId, hasNews ? 80 : 1 + number * 7 % 9);
        UnitInstance& unit = _account.GetOrAddUnit(classId);
        // Numbers 3, 7, 11 and so on stop here with their pieces. A unit that is already in the
        // team goes on whatever its number.
        if (number % 4 == 3 && !unit.IsBorned()) return;
        if (!unit.IsBorned()) Give(GoodType::Unit, classId, 1);
        // Each school has others who have come far, so that there are good players for each position.
        unit.SetRank(static_cast<uint8_t>(1 + (number + unit.School() - 1) % 6));
        // The rank must be set before, since it caps the tier. Number 9 wants tier 1 + 9 % 5 = 5
        // and gets less if its rank allows less.
        unit.SetTier(std::min<uint8_t>(UnitInstance::GetMaxTierByRank(unit.Rank()), 1 + number % 5));
        // Fills from none to six places, from value 0 upwards: number 16 fills 16 % 7 = 2 of them,
        // number 14 none. No equipment is taken from the account for it.
        for (int32_t place = 0; place < number % 7; place++) unit.Equip(static_cast<EquipType>(place));
        // Grows with the square of the number, so later units are far ahead: number 10 gets 4000,
        // number 50 gets 100,000. The 64-bit factor stands first so that the whole product is
        // worked out in 64 bits.
        _grant.GiveExp(_account.Units.At(unit.Id()), int64_t{40} * number * number);
        // Number 13 at rank 3 has 13 % 11 * 3 * 1370 = 8220 fans, and 13 % 9 * 2300 = 9200 coins
        // to spend.
        unit.FanTotal = static_cast<uint64_t>(number % 11 * unit.Rank() * 1370);
        unit.SetFanCoin(number % 9 * 2300);
        for (const auto* skill : InfoManager::UnitSkillInfo().GetAllSkills(classId)) {
            // Learning comes before the levels are raised below, so that those start from a skill
            // that is already learned.
            if (!hasNews) Learn(unit, *skill);
            if (!skill->Info || !skill->Info->UseLevelUp) continue;
            // Kept under the origin skill and the unit's group, the same pair that LevelUpSkill
            // pays with.
            Give(GoodType::SkillPiece, skill->OriginSkillClassId, 5 + number % 30, unit.Info->GroupId);
            // Up to four levels, fewer if CanSkillUp says no. For units with news number % 5 is 0,
            // so their skills are not raised at all.
            for (int32_t i = 0; i < number % 5 && unit.CanSkillUp(skill->SkillClassId); i++) {
                int32_t level = unit.GetSkillLevel(skill->SkillClassId) + 1;
                unit.SetSkillLevel(skill->SkillClassId, static_cast<uint8_t>(level));
            }
        }
    }

    // What his rank and level open to him, so that his card does not say that there is something new.
    static void Learn(UnitInstance& unit, const UnitSkillInfo::SkillData& skill) {
        // The same two limits that BuySkill holds to, but no price is taken.
        if (unit.Rank() < skill.NeedRank || unit.Level() < skill.NeedLevel) return;
        // A form has another id than its origin and is opened by rank. An origin skill is set to
        // level 1 only from 0, so that a level reached before is not lowered.
        if (skill.OriginSkillClassId != skill.SkillClassId)
            unit.SetSkillRankOpen(skill.SkillClassId, static_cast<uint8_t>(skill.NeedRank));
        else if (unit.GetSkillLevel(skill.SkillClassId) == 0)
            unit.SetSkillLevel(skill.SkillClassId, 1);
    }

    // Coaches all join the team, unlike units. Number 45 gets 5 + 45 % 40 = 10 pieces, rank 1 + 45
    // % 6 = 4 and 4500 experience.
    void GetCoach(int32_t classId, int32_t number) {
        Give(GoodType::CoachPiece, classId, 5 + number % 40);
        CoachInstance& coach = _account.GetOrAddCoach(classId);
        if (!coach.IsBorned()) Give(GoodType::Coach, classId, 1);
        coach.SetRank(static_cast<uint8_t>(1 + number % 6));
        // GiveExp works on the shared record, so the coach is looked up again by id instead of
        // passing the reference.
        _grant.GiveExp(_account.Coaches.At(coach.Id()), int64_t{100} * number);
    }

    // The first acts with all stars, then fewer, then none.
    void PlayStages() {
        // Goes by an act's position in the table, not by its id: three acts with all stars, the
        // fourth with one, and None ends the play at the fifth.
        static constexpr std::array<Star, 5> stars = {Star::Star_All, Star::Star_All, Star::Star_All,
                                                      Star::Star_1, Star::None};
        size_t act = 0;
        for (const auto& [actId, info] : InfoManager::ActInfos()) {
            // Stays on the last entry once the list runs out, so the index is in range however
            // many acts there are.
            Star star = stars[std::min(act++, stars.size() - 1)];
            if (star == Star::None) break;
            for (const auto& stage : info->ActStages) {
                auto clear = std::make_shared<StageClearInstance>();
                // The stage's class id is both in the record and its key, and the two must agree.
                clear->Set(stage.StageClassId, star);
                _account.StageClears.Set(stage.StageClassId, clear);
            }
        }
    }

    // Rewards of all sorts, one that ends soon, one to read, and what was bought.
    void GetMails() {
        // Hands back the mail that was added, so that the lines below can still change its date,
        // type or text in the account.
        auto get = [&](LogActionType reason, GoodType type, int32_t value, int32_t count) {
            return _account.AddMail(reason, {type, value, 0, count}, _now);
        };
        get(LogActionType::StageClear, GoodType::StackItem, 103, 5);
        get(LogActionType::PvpSeasonReward, GoodType::Property, 2, 150);
        get(LogActionType::OnAirBettingRewardWin, GoodType::UnitPiece, 123, 10);
        get(LogActionType::AttendanceTakeReward, GoodType::GachaCoupon, 1, 1)->ExpireDate = _now.AddHours(5);
        get(LogActionType::ClanTakeWeekReward, GoodType::ChoiceGood, 1, 1);
        auto bought = get(LogActionType::BillingBuy, GoodType::Property, 2, 100);
        bought->Type = MailType::PackageGood;
        bought->TypeValue2 = 1;
        // A letter carries no good, just text, hence None and a count of 0.
        auto letter = get(LogActionType::None, GoodType::None, 0, 0);
        letter->Type = MailType::Custom;
        letter->Text = "Good luck in the new season!";
    }

    // Some are waiting, some are done, and some were rewarded.
    void DoMissions() {
        // The missions are opened first, then deeds are noted, then counted. Only after Count do
        // the quests show which of them can be rewarded.
        Missions missions(_account, _now);
        missions.Open();
        using Deeds = QuestInfo::QuestType;
        _account.Note(Deeds::StageClear, 0, 8);
        _account.Note(Deeds::UnitLevelUp, 0, 12);
        _account.Note(Deeds::GachaUnit, 0, 3);
        _account.Note(Deeds::TryPvp, 0, 1);
        missions.Count();
        int32_t done = 0;
        for (const auto& [classId, quest] : _account.Quests) {
            // The counter moves only when the quest can be rewarded, because && stops before it
            // otherwise. Of seven finished quests the first, fourth and seventh are marked as
            // rewarded.
            if (quest->CanTakeReward() && done++ % 3 == 0) quest->State = QuestState::EndReward;
        }
        // Comes after the loop above, since titles hang on quests from the same list and their
        // states are changed once more.
        ShowTitles();
        _account.Pass->SetPoint(650);
        _account.Pass->FreeStep = 3;
    }

    // The squad has trained, a match of the day is won, and one of the rewards at home is taken.
    void PlayToday() {
        // Began five hours ago, so that the training has had time to bring something.
        _account.Training->StartDate = _now.AddHours(-5);
        _account.DailyStage = std::make_shared<DailyStageInstance>();
        _account.DailyStage->TryCount = _account.DailyStage->WinStep = 1;
        auto taken = std::make_shared<CoolTimeRewardInstance>();
        // Needs at least one entry in the table, since the first key is taken without asking.
        taken->CoolTimeClassId = InfoManager::CoolTimeRewardInfos().Keys().front();
        taken->RewardDate = _now;
        _account.CoolTimeRewards.Set(taken->CoolTimeClassId, taken);
    }

    // Two are on show, one more could be, and others can be opened.
    void ShowTitles() {
        // A title and the quest that opens it share a class id. Quests that DoMissions marked as
        // rewarded are taken as well as those just finished.
        std::vector<int32_t> opened;
        for (const auto& [classId, info] : InfoManager::PlayerTitleStatInfos()) {
            const auto* quest = _account.Quests.Find(classId);
            if (!quest || (*quest)->State == QuestState::Playing || opened.size() == 3) continue;
            (*quest)->State = QuestState::EndReward;
            opened.push_back(classId);
        }
        // Pads with 0 if fewer than three were found, so that reading the first two below stays in
        // range. The third is opened but not put on.
        opened.resize(3);
        _account.Player->PlayerTitle->Title1 = opened[0];
        _account.Player->PlayerTitle->Title2 = opened[1];
        // Counted last, when the quest states are settled.
        _account.CountTitles();
    }

    // Two live there, one works, and there is more to put up. One more room is rented, and one is being
    // prepared.
    void FurnishRoom() {
        constexpr int32_t Treadmill = 401;
        Rooms& rooms = *_account.Home;
        // The home must be open before it is furnished, and furnished before the objects are
        // counted below, or too many would be given.
        rooms.Open(_now);
        FurnishFirstRoom(rooms, 0);
        for (const auto& [id, object] : InfoManager::MyRoomObjectInfos()) {
            // Objects are keyed by a sequence number, so those of one class have to be counted by
            // going through them.
            auto held = static_cast<int32_t>(std::ranges::count_if(
                rooms.Objects, [&](const auto& own) { return own.second->ClassId == id; }));
            // Tops up to two of a kind, or to the most that may be held if that is one. With one
            // held and a limit of 5, wanted is 2 and one is given; with a limit of 1 nothing is.
            int32_t wanted = std::min(2, GetMostHeld(GoodType::MyRoomObject, id));
            if (held < wanted) Give(GoodType::MyRoomObject, id, wanted - held);
        }
        // The squad must have at least three units: two are put in the first space and the third
        // goes on the treadmill.
        const DeckInstance& squad = *_account.FindDeck(DeckType::Normal_1);
        rooms.Spaces.At(uint8_t{1})->SetOperator(1, squad.UnitIds[0], RewardInstanceType::Unit);
        rooms.Spaces.At(uint8_t{1})->SetOperator(2, squad.UnitIds[1], RewardInstanceType::Unit);
        for (const auto& [seq, object] : rooms.Objects) {
            if (object->ClassId == Treadmill)
                object->SetOperator(squad.UnitIds[2], RewardInstanceType::Unit, _now.AddHours(-5));
        }
        rooms.AddSpace(2)->SetPrepare(_now);
        rooms.AddSpace(4)->SetOpen(_now.AddDays(-2));
    }

    // The last season's rewards wait, and boxes of each state.
    void PlayOthers() {
        // The account's three seasons are pointers to different types. The type is taken from the
        // pointer that is passed in, so one lambda can make them all.
        auto end = [&](auto& season, RankContentType content, int32_t points, uint8_t tier) {
            season = std::make_shared<std::decay_t<decltype(*season)>>();
            // One before the season that runs now, so the record counts as belonging to a season
            // that is over.
            season->SeasonId = SeasonBasicInstance::GetPvpSeasonId(content, _now) - 1;
            season->PvpPoint = points;
            season->TierIndex = tier;
        };
        end(_account.PvpSeason, RankContentType::Pvp, 1500, 1);
        _account.PvpSeason->DivisionIndex = 1'000'000;
        end(_account.DailyMatchSeason, RankContentType::DailyMatch, 300, 0);
        _account.DailyMatchSeason->DivisionIndex = 1;
        end(_account.Season, RankContentType::RealPvp, 0, 4);
        _account.Season->TierPoint = 3;
        _account.Contests->AttackDate = _now.AddHours(-11);
        TimeBoxes boxes(*_account.Contests);
        // The start dates lie a day and two hours back, so that the boxes are not all equally far
        // along. Put returns the box, which lets its date be set at once.
        boxes.Put(1)->OpenStartDate = _now.AddDays(-1);
        boxes.Put(3)->OpenStartDate = _now.AddHours(-2);
        boxes.Open(3);
        boxes.Put(2);
        boxes.Open(4);
        for (const auto& game : Schedules().GetOpen<MiniGachaGameScheduleInstance>(_now)) {
            // There is a single Serve record, so with several games open the last one in the list
            // stays.
            _account.MiniGames->Serve->ScheduleId = game->Id;
            _account.MiniGames->Serve->TryPoint = 250;
        }
    }

    // One goes on giving, and the offers for those who come far are open.
    void BuyPackages() {
        auto steps = std::make_shared<StepPackageInstance>();
        steps->ClassId = 1;
        // Progress is ahead of RewardProgress, so there are steps reached whose rewards were not
        // taken.
        steps->Progress = 4;
        steps->RewardProgress = 2;
        _account.Packages->Steps.Set(steps->ClassId, steps);
        for (const auto& [classId, package] : InfoManager::PackageInfos()) {
            // A package that appears in a schedule gets no popup offer; the others get one that
            // ends in 20 hours.
            bool isScheduled = false;
            for (const auto& schedule : Schedules().Get<PackageScheduleInstance>(_now))
                isScheduled |= schedule->PackageClassId == classId;
            if (isScheduled) continue;
            auto offer = std::make_shared<PackagePopupInstance>();
            offer->PackageClassId = classId;
            offer->OpenTrigger = PopupTriggerType::PlayerLevelOver;
            offer->ExpireDate = _now.AddHours(20);
            _account.Packages->Offers.Set(classId, offer);
        }
    }

    // On the last game: its prize waits.
    void BetOnTheLeague() {
        // Seasons are counted up from 1 until the next one has not begun yet. If season 3 began
        // yesterday and season 4 begins next week, it stops at 3. This relies on start dates that
        // rise with the number.
        OnAirLeague league;
        uint32_t season = 1;
        while (league.GetSeason(season + 1).StartDate < _now) season++;
        // Without a day above 0 there is no game to have bet on, and no bet is written.
        int32_t day = league.GetSeason(season).GetDayId(_now);
        if (day > 0) _account.Cheers->Bet->Set(season, static_cast<uint8_t>(day), 1, 2);
    }

    PlayerAccount& _account;
    // One moment for the whole account, so that dates set in different steps agree with each
    // other.
    DateTime _now;
    // Shared by all gifts. Its result is not read here; what counts is the change to the account.
    Grant _grant;
};

// Five are friends, and three ask to be.
void MeetNeighbours(AccountStore& accounts, PlayerAccount& account, DateTime now) {
    constexpr size_t friends = 5;
    // Three more than the friends are needed, so that the friends and those who ask are different
    // neighbours.
    std::vector<uint32_t> ids = Neighbours::Ids(accounts);
    if (ids.size() < friends + 3) return;  // some can't be read
    auto meet = [&](uint32_t id) {
        Acquaintance one;
        one.Seq = accounts.NextSeq();
        one.PlayerId = id;
        one.Date = now;
        return one;
    };
    for (size_t i = 0; i < friends; i++) {
        PlayerAccount& neighbour = *accounts.Get(ids[i], now);
        // Both sides get the same sequence number and date, and differ only in whose id they hold.
        // The friendship is written into both accounts, or one side would not know of it.
        Acquaintance mine = meet(ids[i]), theirs = mine;
        theirs.PlayerId = account.Player->Id;
        account.Known->Friends.push_back(mine);
        neighbour.Known->Friends.push_back(theirs);
        // From oldest to newest: the first friend's like is 15 hours old, the fifth's 3 hours.
        account.TakeLike(neighbour, now.AddHours(-3.0 * static_cast<double>(friends - i)));
    }
    // One right after the friends and the last two of the list. With exactly eight ids these are
    // 5, 6 and 7, so none is met twice.
    for (size_t i : {friends, ids.size() - 2, ids.size() - 1})
        account.Known->Requests.push_back(meet(ids[i]));
}

// The first with room that a neighbour leads. After some weeks there may be none.
ClanRecord* FindOpenClan(AccountStore& accounts, const Clans& clans) {
    // The clan stays owned by the store, and the pointer is just a way to it. Null means that no
    // clan fits, which JoinClan must check.
    for (const auto& [id, clan] : accounts.Clans()) {
        bool isNeighbours = std::ranges::any_of(clan->Members, [&](const auto& member) {
            return member.second->MemberType == ClanMember::Master &&
                   Neighbours::IsOne(accounts, member.second->PlayerId);
        });
        if (isNeighbours && !clans.IsFull(*clan)) return clan.get();
    }
    return nullptr;
}

// With a say in it, a buff that works and one that is being studied, with help.
void JoinClan(AccountStore& accounts, PlayerAccount& account, DateTime now) {
    Clans clans(accounts, now);
    ClanRecord* open = FindOpenClan(accounts, clans);
    // The account then stays without a clan, and nothing below is done.
    if (!open) return;
    ClanRecord& clan = *open;
    // Entering comes first, since MemberOf and the missions look for the account among the clan's
    // members.
    clans.Enter(clan, account, ClanMember::SubMaster);
    ClanMemberInstance& member = clans.MemberOf(account);
    member.UpdateDate = now.AddDays(-10);
    clans.Earn(clan, member, 300);
    member.BuffManageLevel = 3;
    member.BuffTotalExp = 9300;  // enough for the next one
    clans.RenewMissions(account);

    constexpr int32_t works = 8, isStudied = 5;
    // Both buffs must be in the list before one gets a slot and the other starts its next level.
    for (int32_t classId : {works, isStudied}) {
        auto buff = std::make_shared<ClanBuffInstance>();
        buff->ClanBuffClassId = classId;
        buff->Level = 2;
        account.Clan->Buffs.Set(classId, buff);
    }
    auto slot = std::make_shared<ClanBuffSlotInstance>();
    slot->SlotId = 1;
    slot->BuffClassId = works;
    slot->ExpireDate = now.AddHours(15);
    account.Clan->Slots.Set(slot->SlotId, slot);
    account.Clan->Buffs.At(isStudied)->StartLevelUp(now);
    for (uint32_t id : Neighbours::Ids(accounts)) {
        // Someone who has already applied is not added twice, and those with a clan, where the id
        // is not 0, do not apply.
        bool hasApplied = std::ranges::count(clan.Applications, id, &ClanApplication::PlayerId);
        if (accounts.Get(id, now)->Clan->ClanId == 0 && !hasApplied)
            clan.Applications.push_back(clans.WriteLetter(id, "I never miss a practice."));
    }
    // Asked after the study was started above, as the help is for that buff.
    clans.HelpsOf(clan).Ask(account, ClanBuffInfo::ClanBuffType::ClanMemberBuff, isStudied, 2);
}

}  // namespace

// A known name gets a new key for its account and nothing is filled in again, so progress made
// since is kept. Otherwise the account is created, and value() throws if that gives none.
AccountStore::NewAccount MakeTestAccount(AccountStore& accounts, DateTime now, bool hasPast,
                                         const std::string& name) {
    // The program was ended before the device had the key.
    if (uint32_t known = accounts.FindPlayer(name)) return {known, accounts.AddKey(known)};
    AccountStore::NewAccount created = accounts.Create(name).value();
    Tester tester(*accounts.Get(created.Id, now), now);
    tester.ComeFar();
    if (hasPast) tester.HaveAPast();
    // After HaveAPast, so that the choice made here is the last change to the missions.
    tester.ChooseGuideReward();
    // Neighbours have to be settled before the account can meet them or find a clan led by one.
    // The account is fetched from the store again for each step that follows.
    Neighbours::Settle(accounts, now);
    MeetNeighbours(accounts, *accounts.Get(created.Id, now), now);
    JoinClan(accounts, *accounts.Get(created.Id, now), now);
    // Last, because most of the above wrote into records directly, and the store is told once when
    // all is in place.
    accounts.NoteChange();
    return created;
}

}  // namespace vyr

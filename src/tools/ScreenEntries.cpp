/*
 * Builds, for a given screen, the list of named entries that each bring the running game to one
 * state of that screen. EntriesOf is the way in: it picks a builder by screen, and the builders
 * put their entries together from Lobby, which opens a scene, Shown, which lays a popup over one,
 * or an action of their own. The actions run later than the list is built, so what they look up
 * about the player or the time is read at that moment. Most waiting is done by calling
 * Explorer::Settle in loops of at most 60 rounds. The actions share the player's room, clan,
 * settings and clock, and changes to these outlast the entry that made them.
 */
#include "tools/ScreenEntries.h"

#include <algorithm>

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/SkillRules.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Errors.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/GameTexts.h"
#include "data/records/MailInstance.h"
#include "data/records/OnAirInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ChoiceGoodInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PackageGachaInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/input/Finger.h"
#include "engine/widgets/TextInput.h"
#include "lobby/character/gear/PopupEquipmentSimple.h"
#include "lobby/character/skill/PopupCharmList.h"
#include "lobby/character/skill/PopupMasterSkillPieceUseConfirm.h"
#include "lobby/character/skill/PopupWildSkillBuyConfirm.h"
#include "lobby/character/skill/PopupWildSkillEquipConfirm.h"
#include "lobby/clan/level/PopupClanLevelUp.h"
#include "lobby/clan/members/PopupChangeClanMemberType.h"
#include "lobby/mail/PopupMailRewardChoice.h"
#include "lobby/myroom/objects/PopupMyRoomObjectLevelUp.h"
#include "lobby/myroom/popups/PopupMyRoomRentalExtension.h"
#include "lobby/myroom/visit/RoomVisits.h"
#include "lobby/onair/unit/PopupVyrTvUnitLevelUp.h"
#include "lobby/profile/PopupMainCharacterChange.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/stage/PopupAvoidSkillCostUnit.h"
#include "lobby/store/goodsmake/PopupGoodMakeRecipeConfirm.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/result/BattleResultManager.h"
#include "minigame/PopupMiniGachaGameReward.h"
#include "net/packets/BattleRoomPackets.h"
#include "net/packets/ClanPackets.h"
#include "net/packets/OnAirPackets.h"
#include "net/packets/StagePackets.h"
#include "story/tutorial/TutoChatCommonPopup.h"
#include "tools/Explorer.h"
#include "tools/MadeUpMatch.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

namespace {

// ShortStage is the stage that EnterMatch really starts, and ShowResult names the same one in a
// story outcome, so the two agree. WonWithAllStars only serves as an argument for the squad and
// story screens.
constexpr int32_t WonWithAllStars = 110203, ShortStage = 110104;

// The argument comes as a function and not as a value, so that it is worked out when the entry
// runs. Both the screen and the function are captured by copy, since the entry outlives this call.
ScreenEntry Lobby(
    std::string name, SceneType screen, std::function<ISceneArg()> arg = [] { return ISceneArg(); }) {
    return {std::move(name), [=] { LobbyManager::GetInstance()->AddLobbyScene(screen, arg()); }};
}

// What is open now.
ISceneArg ArgOf(SceneType screen) {
    // Read once, so that the checks below all use the same moment.
    DateTime now = InfoManager::Now();
    if (screen == SceneType::LobbyGameEvent)
        return SceneLobbyGameEventArg{.Schedule = MyPlayer()->GetActEventSchedule(now)};
    if (screen == SceneType::LobbyGameEventStage)
        return SceneLobbyGameEventStageArg{MyPlayer()->GetEventStageSchedule(now)};
    if (screen == SceneType::LobbyGameDayDungeon) {
        for (const auto& [id, dungeon] : InfoManager::DayDungeonInfos()) {
            // The first dungeon in table order that lists today's weekday among its open days
            // wins. If none is open, control falls through to the empty argument at the end.
            if (std::ranges::count(dungeon->OpenDays, now.DayOfWeek())) return SceneLobbyGameDayDungeon{id};
        }
    }
    if (screen == SceneType::LobbyPackageGacha) {
        for (const auto& [id, schedule] : MyPlayer()->PackageScheduleList) {
            // The schedule names its package by PackageClassId, but the scene wants the key of the
            // schedule itself. Schedules whose package has no gacha info are passed over.
            if (InfoManager::PackageGachaInfos().Find(schedule->PackageClassId))
                return SceneLobbyPackageGacha{.ScheduleId = id};
        }
    }
    return {};
}

// What a player sees only now and then, or for which nothing leads to it yet.
template <class Popup>
ScreenEntry Shown(std::string name, SceneType screen, std::function<typename Popup::Values()> values) {
    return {std::move(name),
            [=] {
                // Home has a call of its own for going back to it; other screens are added with
                // the argument that fits the current time.
                screen == SceneType::LobbyHome
                    ? LobbyManager::GetInstance()->GoToLobbyHome()
                    : LobbyManager::GetInstance()->AddLobbyScene(screen, ArgOf(screen));
                // The screen has to settle before the popup is added, and values() is called only
                // after that. It can therefore read what the screen has brought in, and an error
                // it throws leaves the screen open without the popup.
                Explorer::Settle();
                PopupManager::ShowAddPopup<Popup>(values());
            },
            true};
}

// Until it can be touched; or writes there.
void TapWhenThere(const std::string& path, const std::string& text = "") {
    // The path is tested before each round, so something already there costs no wait. After 60
    // rounds the wait ends either way.
    for (int i = 0; i < 60 && !CanTap(path); i++) Explorer::Settle();
    // With a text, the field is filled directly and the function returns without tapping, so an
    // empty text cannot be used to clear a field.
    if (!text.empty()) return Scenes::FindObject(path)->GetComponent<TextInput>()->SetValue(text);
    Tap(path);
}

// The first of the player's team whom it fits.
int32_t FindUnit(bool (*fits)(const UnitInstance& unit)) {
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        // Units that are not born are skipped before fits is asked. The result is the class id and
        // not the player's own id of the unit, which is why callers pass it through
        // GetUnitIdByClassId.
        if (unit->IsBorned() && fits(*unit)) return unit->ClassId();
    }
    // Zero stands for no fitting unit; callers hand it on without a check of their own.
    return 0;
}

// ---- matches ----

void EnterRoom() {
    RequestBattleRoomOrderCreate create;
    create.UseDeckType = DeckType::Normal_1;
    Tell(create);
    // Tell is given no callback here, so the room code is the sign that the room exists. LeaveRoom
    // watches the same field for the opposite change.
    for (int i = 0; i < 60 && MyPlayer()->BattleRoom->RoomCode.empty(); i++) Explorer::Settle();
}

// Other matches are closed to those who are in one.
void LeaveRoom() {
    // Without a room there is nothing to leave, so this can be called before any other kind of
    // match.
    if (MyPlayer()->BattleRoom->RoomCode.empty()) return;
    Tell(RequestBattleRoomOrderLeave());
    for (int i = 0; i < 60 && !MyPlayer()->BattleRoom->RoomCode.empty(); i++) Explorer::Settle();
}

// A short stage of the story, until its buttons are there.
void EnterMatch() {
    RequestStageEnter enter;
    enter.StageClassId = ShortStage;
    enter.DeckType = DeckType::Normal_1;
    // The battle starts from the callback, that is, once the request to enter the stage has been
    // answered, and with the same stage id as the request.
    Ask(enter, [] {
        BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    });
    // The option button can be tapped only when the match is up and nothing covers it. EndShows is
    // called in each round so that running shows do not use up the 60 rounds.
    for (int i = 0; i < 60 && !CanTap("BattleManager/rootPanel/options/optionButton"); i++) {
        Explorer::Settle();
        Explorer::EndShows();
    }
}

// Starts a match, steps it frame by frame until the first card can be used, and then holds that
// card.
void HoldCard() {
    constexpr int Limit = 6000;
    const std::string card = "BattleManager/rootPanel/skillContainer/obj/cards0";
    // Auto play is switched off before the match begins, as otherwise the cards could be played
    // without a touch. The setting is not put back here.
    GameManager::SetLocalValue(PlayerPrefKey::BattleSettingAuto, false);
    EnterMatch();
    auto isWaiting = [&] {
        const Object* intro = Scenes::FindObject("BattleManager/rootPanel/scoreShows0");
        // Four things must hold at once: the score show is absent or inactive, the skill container
        // is playing, time runs slower than normal, and the card can be tapped.
        return !(intro && intro->IsActive()) && BattleManager::GetInstance()->skillContainer->IsPlaying() &&
               Clock::Scale() < 1 && CanTap(card);
    };
    // Uses single frames instead of Settle, so the condition is tested before each small step. The
    // limit of 6000 frames at 0.03 comes to 180 in the unit of the clock.
    for (int i = 0; i < Limit && !isWaiting(); i++) Engine::GetInstance()->Frame(0.03f);
    Hold(card, 0.8f);
}

// The match entered is the short story stage whatever the type; only the outcome is made up to fit
// the type. A Pvp result, for example, gets stage id 0 and is still shown from within a story
// match.
void ShowResult(BattleType type, bool isWin) {
    EnterMatch();
    BattleOutcome outcome = MakeUpMatch(type, type == BattleType::Story ? ShortStage : 0);
    // Set after MakeUpMatch, so the caller's choice of win or loss overrides what that call filled
    // in.
    outcome.IsWin = isWin;
    BattleResultManager::ShowResult(outcome);
}

// Both flags are set before the match is entered, so they already hold when the result is shown.
// With losses not ignored, the same call serves a run that goes on, after a win, and one that
// ends, after a loss.
void ShowRun(bool isWin) {
    MyPlayer()->StageAutoRepeat->SetAutoRepeat(true);
    MyPlayer()->StageAutoRepeat->SetIgnoreLose(false);
    ShowResult(BattleType::Story, isWin);
}

// ---- screens with several entries ----

std::vector<ScreenEntry> Home() {
    // The three flags are cleared first, and then another screen is opened and settled, so that
    // home is entered anew and looks at the flags again even if it was open before.
    auto greet = [] {
        GameManager::SetIsFirstNoticeShow(false);
        GameManager::SetIsFirstNoticeBannerShow(false);
        GameManager::SetIsFirstEventStageBannerShow(false);
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyQuest);
        Explorer::Settle();
        LobbyManager::GetInstance()->GoToLobbyHome();
    };
    return {Lobby("", SceneType::LobbyHome),
            {"with the news of a day", greet, true},
            {"with a new level", [] { FrontUiManager::ShowPlayerLevelUp(); }, true},
            Shown<PopupMailRewardChoice>("with a choice in the mail", SceneType::LobbyHome,
                                         [] {
                                             // This mail exists only here and is not put into the
                                             // player's list. Only the two reward fields are
                                             // filled, with the first choice good of the table,
                                             // which must therefore not be empty.
                                             auto mail = std::make_shared<MailInstance>();
                                             mail->RewardType = GoodType::ChoiceGood;
                                             mail->RewardValue =
                                                 InfoManager::ChoiceGoodInfos().Keys().front();
                                             return PopupMailRewardChoice::Values{.mail = mail};
                                         }),
            Shown<TutoChatCommonPopup>("where the tutorial asks", SceneType::LobbyHome, [] {
                // The same coupon and count of 1 go into both the name and the question, so that
                // the text agrees with itself.
                std::string coupon = GameTexts::GetGoodName(GoodType::GachaCoupon, 1, 0);
                return TutoChatCommonPopup::Values{
                    .text = LanguageManager::GetText(LanguageKey::ConfirmUseItem, coupon, 1)};
            })};
}

std::vector<ScreenEntry> Squads() {
    auto squad = [](std::string name, BattleType type, int32_t stageId = 0) {
        return ScreenEntry{std::move(name), [=] {
                               // Each entry sets up the room state it needs, so the entries work
                               // in any order: the friend match creates a room, and the others,
                               // the plain one included, leave it first.
                               type == BattleType::FriendPvp ? EnterRoom() : LeaveRoom();
                               SceneLobbySquadArg arg{
                                   .InitBattleType = type,
                                   .StageInfoData = InfoManager::StageInfos().Find(stageId)};
                               LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad, arg);
                           }};
    };
    return {squad("", BattleType::None), squad("for a stage", BattleType::Story, WonWithAllStars),
            squad("against others", BattleType::Pvp), squad("in real time", BattleType::RealPvp),
            squad("in a room", BattleType::FriendPvp)};
}

std::vector<ScreenEntry> Worlds() {
    using Arg = SceneLobbyGameWorldArg;
    auto world = [](std::string name, auto data) {
        // Unlike most arguments, data is made while the list is built and kept as a copy in the
        // function. The parameter is auto so that each entry can pass its own kind of world.
        return Lobby(std::move(name), SceneType::LobbyGameWorld, [=] { return Arg{data}; });
    };
    return {Lobby("", SceneType::LobbyGameWorld), world("of the mini game", Arg::MiniGachaGame()),
            world("of the dungeons", Arg::DayDungeon())};
}

std::vector<ScreenEntry> Books() {
    // The id goes together with CharacterBookType::Coach, which tells the book which kind of
    // character to open.
    constexpr int32_t coach = 11;
    return {Lobby("", SceneType::LobbyCharacterBook), Lobby("of a coach", SceneType::LobbyCharacterBook, [] {
                return SceneLobbyCharacterBookArg{coach, CharacterBookType::Coach};
            })};
}

std::vector<ScreenEntry> MiniGames() {
    auto win = [] {
        GameManager::ChangeScene(SceneType::MiniGame, SceneMiniGameArg{true});
        // The scene has to be up before the reward popup is laid over it. The rewards and the two
        // stars are made up here, so no game has to be played.
        Explorer::Settle();
        PopupManager::Show<PopupMiniGachaGameReward>(
            {.rewards = {{GoodType::Property, int32_t(PropertyType::RubyFree), 0, 30},
                         {GoodType::StackItem, 102, 0, 5}},
             .starCount = 2});
    };
    return {{"", [] { GameManager::ChangeScene(SceneType::MiniGame); }},
            {"for a prize", [] { GameManager::ChangeScene(SceneType::MiniGame, SceneMiniGameArg{true}); }},
            {"with a prize", win, true}};
}

// One with a lower role.
uint32_t FindMember() {
    for (const auto& [id, member] : MyPlayer()->ClanMemberList) {
        // The comparison is strict, so members of equal role are passed over, and with them the
        // player. If nobody ranks lower, the search ends in a DataError instead of an id that fits
        // no one.
        if (member->MemberType < MyPlayer()->PlayerClanMemberMine->MemberType) return id;
    }
    throw DataError("nobody in the clan can be promoted");
}

std::vector<ScreenEntry> Clans() {
    // Walks the same way a player would: clan info, second tab, the inner tab for invitations,
    // then the name and the search. Each step waits for its own target, because that target
    // appears only through the step before.
    auto invite = [] {
        const std::string show = "LobbyClanManager/rootObj/withClanObj/show/viewObj/clanShowList1/";
        Explorer::GoTo(SceneType::LobbyClan);
        TapWhenThere("LobbyClanManager/rootObj/withClanObj/main/clanInfoButton");
        TapWhenThere("LobbyClanManager/rootObj/withClanObj/show/tabs0/tabPattern1");
        TapWhenThere(show + "tabs/tabPattern2");
        TapWhenThere(show + "memberInvite/nickNameInput", "CoachHana");
        TapWhenThere(show + "memberInvite/searchButton");
    };
    // Really leaves the clan, and nothing here joins one again. It stands last in the list because
    // other entries need a clan, such as the one that reads PlayerClan->Mark.
    auto leave = [] {
        RequestClanLeft order;
        order.ClanId = MyPlayer()->PlayerClan ? MyPlayer()->PlayerClan->ClanId : 0;
        // Without a clan the id is 0 and no request is sent, so the entry can be run again. The
        // callback is empty because the scene is opened after the Settle below.
        if (order.ClanId != 0) Ask(order, [] {});
        Explorer::Settle();
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyClan);
    };
    return {Lobby("", SceneType::LobbyClan),
            Lobby("with the own research", SceneType::LobbyClan,
                  [] {
                      return SceneLobbyClanArg{ClanTabType::Buff, ClanBuffTabType::My};
                  }),
            {"where somebody is found", invite, true},
            Shown<PopupChangeClanMemberType>("with a member to promote", SceneType::LobbyClan,
                                             [] { return PopupChangeClanMemberType::Values{FindMember()}; }),
            Shown<PopupClanLevelUp>("that has risen", SceneType::LobbyClan,
                                    [] {
                                        // The level is a fixed 2, while the mark is the one of the
                                        // player's own clan, which has to exist when the entry
                                        // runs.
                                        return PopupClanLevelUp::Values{2, MyPlayer()->PlayerClan->Mark};
                                    }),
            {"without one", leave}};
}

const GoodsMakeInfo& FindRecipe() {
    for (const auto& [id, info] : InfoManager::GoodMakeInfos()) {
        // Recipes without materials are skipped, since the popup that uses this is there to list
        // them. The first one in table order is taken.
        if (!info->Materials.empty()) return *info;
    }
    throw DataError("nothing is made of other goods");
}

std::vector<ScreenEntry> MyRooms() {
    // Both ids are fixed and not searched for, so the data has to contain them for these popups to
    // show anything.
    constexpr int32_t vending = 411;
    constexpr uint8_t rented = 4;
    return {Lobby("", SceneType::LobbyMyRoom),
            Shown<PopupMyRoomRentalExtension>("with a lease", SceneType::LobbyMyRoom,
                                              [] { return PopupMyRoomRentalExtension::Values{rented}; }),
            Shown<PopupMyRoomObjectLevelUp>("where a piece is raised", SceneType::LobbyMyRoom, [] {
                return PopupMyRoomObjectLevelUp::Values{.objectClassId = vending};
            })};
}

std::vector<ScreenEntry> Stories() {
    constexpr int32_t withSkillCosts = 120101;
    // Only this entry opens the story at a given stage. The popup entry goes through ArgOf, which
    // has no case for the story, and so gets an empty argument.
    return {Lobby("", SceneType::LobbyGameStory, [] { return SceneLobbyGameStoryArg{WonWithAllStars}; }),
            Shown<PopupAvoidSkillCostUnit>("with costs of skills", SceneType::LobbyGameStory,
                                           [] { return PopupAvoidSkillCostUnit::Values{{withSkillCosts}}; })};
}

std::vector<ScreenEntry> Friends() {
    // The tab comes first, because the input and the button belong to the container it opens. The
    // text is set directly, and only the tap on the button starts the search.
    auto search = [] {
        const std::string root = "LobbyFriendManager/rootObj/";
        Explorer::GoTo(SceneType::LobbyFriend);
        TapWhenThere(root + "tabs/tabPattern1");
        TapWhenThere(root + "inviteContainer/friendNameInput", "CoachHana");
        TapWhenThere(root + "inviteContainer/searchButton");
    };
    return {Lobby("", SceneType::LobbyFriend), {"somebody is found", search, true}};
}

std::vector<ScreenEntry> FriendRooms() {
    return {{"", [] {
                 RoomVisits::VisitRandom();
                 // The visit does not change the scene at once, so the loop watches for the
                 // friend's room to become the current scene.
                 for (int i = 0; i < 60 && GameManager::CurrentScene() != SceneType::LobbyFriendRoom; i++)
                     Explorer::Settle();
             }}};
}

std::vector<ScreenEntry> Broadcasts() {
    // The screen learns of the next matches when those of a day are over.
    auto bet = [] {
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyOnAir);
        Explorer::Settle();
        // Two turns at most, because the broadcast data can change once the clock has moved: the
        // first turn may end a day, and the second then aims at the matches that follow. Data and
        // time are read afresh in each.
        for (int i = 0; i < 2; i++) {
            const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
            DateTime now = InfoManager::Now();
            // Stops when there is no broadcast or season to aim at, or when betting is already
            // open, which is the goal.
            if (!info || !info->Season || OnAirTimes::IsBettingTime(*info, now)) return;
            // One minute past the start puts the clock inside the betting time and not on its
            // edge.
            DateTime bets = OnAirTimes::GetBettingStartTime(*info).AddMinutes(1);
            // If the moment has passed, the same time a day later is taken. With bets at 18:01 and
            // now at 20:00, the clock goes to 18:01 tomorrow; at 10:00 it goes to 18:01 today. The
            // conversion is needed because the clock is set in UTC. It stays moved for whatever
            // runs next.
            Clock::SetUtcNow((bets < now ? bets.AddDays(1) : bets).ToUniversalTime());
            Explorer::Settle();
        }
    };
    return {Lobby("", SceneType::LobbyOnAir),
            {"before the matches", bet},
            Shown<PopupVyrTvUnitLevelUp>("after a victory of a player's school", SceneType::LobbyOnAir, [] {
                // A made-up record that is not stored with the player. It uses the first unit of
                // the table, so the popup shows without a match having been won.
                auto stat = std::make_shared<VyrTvUnitStatInstance>();
                stat->UnitClassId = InfoManager::VyrTvUnitInfos().Keys().front();
                stat->StatLevel = 3;
                return PopupVyrTvUnitLevelUp::Values{.stat = stat};
            })};
}

std::vector<ScreenEntry> RealTimeMatches() {
    // Stands in for a match that was really watched. The name of the side that gave up appears
    // both as a field and inside the text, so the two have to be changed together.
    auto watched = [] {
        return SceneLobbyRealtimePvpArg{
            {"CoachHana", "CoachDoyun", 1, 0, 9, 12, true,
             LanguageManager::GetText(LanguageKey::OnlineBattleGaveUp, "CoachDoyun")}};
    };
    return {Lobby("", SceneType::LobbyRealtimePvp),
            Lobby("after a watched match", SceneType::LobbyRealtimePvp, watched)};
}

std::vector<ScreenEntry> Units() {
    // fits is a plain function pointer, as in FindUnit, so only lambdas without captures can be
    // passed. The unit is searched for when the entry runs, not when the list is built.
    auto unit = [](std::string name, bool (*fits)(const UnitInstance&)) {
        return Lobby(std::move(name), SceneType::LobbyCharacter,
                     [=] { return SceneLobbyCharacterArg{MyPlayer()->GetUnitIdByClassId(FindUnit(fits))}; });
    };
    return {Lobby("", SceneType::LobbyCharacter),
            unit("of a higher tier soon",
                 [](const UnitInstance& unit) {
                     // Both conditions are needed: the unit can rise now, and its tier is still
                     // below the highest that its rank allows.
                     return unit.CanTierUp() && unit.Tier() < UnitInstance::GetMaxTierByRank(unit.Rank());
                 }),
            Shown<PopupEquipmentSimple>("with a piece of gear", SceneType::LobbyCharacter, [] {
                // Takes the first unit of the list without the check for being born that FindUnit
                // makes. The list must not be empty.
                return PopupEquipmentSimple::Values{.unit = MyPlayer()->UnitList.Values().front(),
                                                    .equipType = EquipType::Foot};
            })};
}

// Keeps a unit and one of its skills together, as both popups need the pair. The unit is shared,
// while Skill is a plain pointer that owns nothing and must not be deleted.
struct WildSkill {
    std::shared_ptr<UnitInstance> Unit;
    const UnitSkillInfo::SkillData* Skill = nullptr;
};
WildSkill FindWildSkill() {
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (!unit->IsBorned()) continue;
        for (const auto* skill : SkillRules::GetUnitSkillList(*unit->Info, SkillRules::UnitSkillType::Wild)) {
            // A skill counts only if it has a price, so those that cost nothing are skipped.
            // Whether the player already has it is not looked at, so the popups for buying and for
            // equipping can use the same search.
            if (skill->PriceCount > 0) return {unit, skill};
        }
    }
    throw DataError("nobody can buy a skill");
}

std::vector<ScreenEntry> Skills() {
    constexpr int32_t bronze = 1;
    return {
        Lobby("", SceneType::LobbySkill),
        Shown<PopupMasterSkillPieceUseConfirm>("where pieces are missing", SceneType::LobbySkill,
                                               [] {
                                                   return PopupMasterSkillPieceUseConfirm::Values{bronze, 2};
                                               }),
        Shown<PopupWildSkillBuyConfirm>("with a free skill for sale", SceneType::LobbySkill,
                                        [] {
                                            WildSkill wild = FindWildSkill();
                                            return PopupWildSkillBuyConfirm::Values{wild.Unit, wild.Skill};
                                        }),
        Shown<PopupWildSkillEquipConfirm>(
            "with a free skill", SceneType::LobbySkill,
            [] {
                WildSkill wild = FindWildSkill();
                return PopupWildSkillEquipConfirm::Values{wild.Unit, wild.Skill};
            }),
        Shown<PopupCharmList>("with charms", SceneType::LobbySkill, [] {
            // CharmGroup above 0 marks a unit that has charms. FindUnit gives its class id, which
            // is turned into the player's own id here.
            return PopupCharmList::Values{MyPlayer()->GetUnitIdByClassId(
                FindUnit([](const UnitInstance& unit) { return unit.Info->CharmGroup > 0; }))};
        })};
}

}  // namespace

// Gives at least one entry for any screen. By custom here, the entry with the empty name comes
// first and shows the screen in its plain state.
std::vector<ScreenEntry> EntriesOf(SceneType screen) {
    switch (screen) {
        case SceneType::LobbyHome: return Home();
        case SceneType::LobbySquad: return Squads();
        case SceneType::LobbyGameWorld: return Worlds();
        case SceneType::LobbyGameStory: return Stories();
        case SceneType::LobbyCharacter: return Units();
        case SceneType::LobbyCharacterBook: return Books();
        case SceneType::LobbySkill: return Skills();
        case SceneType::LobbyFriend: return Friends();
        case SceneType::LobbyClan: return Clans();
        case SceneType::LobbyMyRoom: return MyRooms();
        case SceneType::LobbyFriendRoom: return FriendRooms();
        case SceneType::LobbyLevelReward:
            return {Lobby("", screen),
                    Shown<PopupMainCharacterChange>("with the player's picture", screen,
                                                    [] { return PopupMainCharacterChange::Values(); })};
        case SceneType::LobbyGoodMake:
            return {Lobby("", screen), Shown<PopupGoodMakeRecipeConfirm>("with all materials", screen, [] {
                        return PopupGoodMakeRecipeConfirm::Values{.materials = FindRecipe().Materials};
                    })};
        case SceneType::LobbyOnAir: return Broadcasts();
        case SceneType::LobbyRealtimePvp: return RealTimeMatches();
        case SceneType::MiniGame: return MiniGames();
        // Entering is the plain state of a battle. HoldCard calls EnterMatch itself, so it does
        // not depend on the first entry having run.
        case SceneType::Battle: return {{"", EnterMatch}, {"a card is held", HoldCard, true}};
        case SceneType::BattleResult:
            // The real-time match is shown as lost and the one against others as won, so both
            // kinds of ending appear without an entry for each pairing.
            return {{"", [] { ShowResult(BattleType::Story, true); }},
                    {"of a match against others", [] { ShowResult(BattleType::Pvp, true); }},
                    {"of a match in real time", [] { ShowResult(BattleType::RealPvp, false); }},
                    {"in a run of matches", [] { ShowRun(true); }},
                    {"at the end of a run", [] { ShowRun(false); }}};
        case SceneType::LobbyGameRoom:
            return {{"", [] {
                         // The room must exist before its screen is opened, and EnterRoom waits
                         // for the room code for that reason.
                         EnterRoom();
                         LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyGameRoom);
                     }}};
        // Screens without a case above get a single entry. The four that ArgOf knows, such as the
        // day dungeon, come through here and get what is open at the time the entry runs; others
        // open with an empty argument.
        default: return {Lobby("", screen, [screen] { return ArgOf(screen); })};
    }
}

}  // namespace vyr

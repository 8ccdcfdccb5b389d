/*
 * Turns the target number of a quest, notice or offer into a lobby scene, a popup or a refusal.
 * QuickMoveScene hands the target to small helpers, which check level, stage, clan or running
 * schedules before scene, argument and return callback go to ClientHost. The quest half looks up
 * the same targets: CheckContentQuestUnlockLevel feeds both IsQuestLock, which answers yes or no,
 * and CheckQuestLock, which reports the reasons. Deeds done before login is complete wait in the
 * player's DeedsToCount until CountDeedsBeforeLogin sends them through CountForQuests again. The
 * scene and lock checks read MyPlayer() unchecked, so they need a player.
 */
#include "client/rules/SceneShortcuts.h"

#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/GachaRules.h"
#include "client/rules/StageOrder.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/MoveSceneType.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/NoticeInstance.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/QuestMoveSceneInfo.h"

namespace vyr {

namespace {

using Back = std::function<void()>;

// Both ends belong to the period: a schedule still runs at the exact moment of its end date.
bool IsRunning(DateTime start, DateTime end) {
    return start <= InfoManager::Now() && InfoManager::Now() <= end;
}

void Add(SceneType scene, ISceneArg arg, const Back& back) {
    ClientHost::Get().AddLobbyScene(scene, std::move(arg), back);
}

// The way ends here: nothing of the screen behind it is to be pointed at.
void Refuse(const std::string& text) {
    ClientHost::Get().DropQuestHighlights();
    if (!text.empty()) ClientHost::Get().ShowToast(text);
}
void RefuseLevel(int32_t level) { Refuse(LanguageManager::GetText(LanguageKey::LockContent, level)); }

// The reasons are tried in order: first the level, then the stage. A player who lacks both hears
// about the level alone, and learns of the stage on a later try.
void RefuseContent(OpenContentType content) {
    if (MyPlayer()->Level() < SceneShortcuts::OpenLevel(content))
        return RefuseLevel(SceneShortcuts::OpenLevel(content));
    // Level and stage are both met here, so neither text would be true. The empty text drops the
    // quest highlights and shows no toast.
    if (MyPlayer()->IsOpenContentStage(content)) return Refuse("");
    Refuse(LanguageManager::GetText(LanguageKey::LockContentStage,
                                    StageOrder::GetOpenContentNeedStageText(content)));
}

// The argument is handed on after the check, so a closed content costs nothing but the refusal and
// back is dropped without being run.
void AddIfOpen(OpenContentType content, SceneType scene, ISceneArg arg, const Back& back) {
    if (!MyPlayer()->IsOpenedContent(content)) return RefuseContent(content);
    Add(scene, std::move(arg), back);
}

SceneLobbySquadArg Squad(BattleType type) {
    SceneLobbySquadArg arg;
    arg.InitBattleType = type;
    return arg;
}

void GoToInventory(CharacterInvenType type, const Back& back) {
    Add(SceneType::LobbyCharacterInven, SceneLobbyCharacterInvenArg{type, CharacterInvenMode::Upgrade}, back);
}

// The tournament has its own test instead of IsOpenedContent, but a refusal gives the same level
// and stage reasons as the other contents.
void GoToTournament(const Back& back) {
    if (!MyPlayer()->IsTournamentOpen()) return RefuseContent(OpenContentType::Tournament);
    Add(SceneType::LobbyGameTournament, SceneLobbyGameTournament(), back);
}

// There are three outcomes: the scene with its schedule, the lock reason, or a toast that no event
// is on.
void GoToActEvent(const Back& back) {
    SceneLobbyGameEventArg arg;
    arg.Schedule = MyPlayer()->GetActEventSchedule(InfoManager::Now());
    // A locked content goes this way even without a schedule, so that AddIfOpen can name the lock.
    // The toast about the empty schedule is for players who could have entered.
    if (!MyPlayer()->IsOpenedContent(OpenContentType::SpecialMission) || arg.Schedule)
        return AddIfOpen(OpenContentType::SpecialMission, SceneType::LobbyGameEvent, arg, back);
    ClientHost::Get().ShowToast(LanguageManager::GetText(LanguageKey::ActEventScheduleEmpty));
}

// One that is free today, or else the most important one that runs; 0: the screen chooses.
uint32_t FindGacha(std::initializer_list<GachaType> types) {
    const GachaScheduleInstance* best = nullptr;
    // Pairs compare by their first member and then by the second, so being free outweighs any
    // priority: a free gacha with priority 1 ranks as (true, 1) and beats a paid one with priority
    // 9, (false, 9).
    auto rank = [](const GachaScheduleInstance& schedule) {
        return std::pair(GachaRules::IsFreeGacha(schedule, InfoManager::Now()), schedule.Priority);
    };
    for (const auto& [id, schedule] : MyPlayer()->GachaScheduleList) {
        const GachaInfo* info = InfoManager::GachaInfos().Find(schedule->ClassId);
        // A schedule whose ClassId has no row in the gacha table is passed over, which also keeps
        // the type test from reading a null info.
        bool isMeant = info && std::ranges::find(types, info->GachaType) != types.end() &&
                       IsRunning(schedule->StartDate, schedule->EndDate);
        // The comparison is strict, so of two schedules with equal rank the one met first in the
        // list stays.
        if (isMeant && (!best || rank(*schedule) > rank(*best))) best = schedule.get();
    }
    return best ? best->Id : 0;
}
// An id that is unknown or whose period is over becomes 0. The gacha scene is still opened then,
// just without a chosen schedule.
uint32_t FindGacha(uint32_t scheduleId) {
    const auto* schedule = MyPlayer()->GachaScheduleList.Find(scheduleId);
    return schedule && IsRunning((*schedule)->StartDate, (*schedule)->EndDate) ? scheduleId : 0;
}
void GoToGacha(uint32_t scheduleId, const Back& back) {
    Add(SceneType::LobbyGacha, SceneLobbyGachaArg{scheduleId}, back);
}

// One running schedule among the player's entries is enough. The scene gets no argument that names
// it.
void GoToGoodsMake(const Back& back) {
    bool isAnyOpen = std::ranges::any_of(MyPlayer()->GoodMakeScheduleList, [](const auto& schedule) {
        return IsRunning(schedule->StartDate, schedule->EndDate);
    });
    if (isAnyOpen) Add(SceneType::LobbyGoodMake, {}, back);
}

// Order matters here: the level is asked first, then the plain clan screen branches off, and what
// follows may rely on the player being in a clan.
void GoToClan(MoveSceneType target, const Back& back) {
    if (MyPlayer()->Level() < ConstantInfo::Clan.ClanNeedPlayerLevel)
        return RefuseLevel(ConstantInfo::Clan.ClanNeedPlayerLevel);
    // This must stay above the membership test, because the clan screen itself also opens for a
    // player without a clan.
    if (target == MoveSceneType::Clan) return Add(SceneType::LobbyClan, {}, back);
    if (!MyPlayer()->PlayerClan) return Refuse(LanguageManager::GetText(LanguageKey::QuestNeedClan));
    // Help is given in the clan chat, which is no scene added on top, so back is not used on this
    // way.
    if (target == MoveSceneType::ClanHelpBuff) return ClientHost::Get().ShowClanChat();
    bool isDonation = target == MoveSceneType::ClanDonate;
    Add(SceneType::LobbyClan,
        isDonation ? SceneLobbyClanArg{ClanTabType::Donation, ClanBuffTabType::None}
                   : SceneLobbyClanArg{ClanTabType::Buff, ClanBuffTabType::My},
        back);
}

// A range test on the enum's values: it relies on the clan targets lying side by side from
// ClanDonate to Clan. A value put between them would count as a clan target too.
bool IsClanTarget(MoveSceneType target) {
    return target >= MoveSceneType::ClanDonate && target <= MoveSceneType::Clan;
}

// Gives the content whose opening decides over a quest with this target. Targets without a case
// give None, and CheckContentQuestUnlockLevel puts None to IsOpenedContent just like the others.
OpenContentType ContentOf(MoveSceneType target) {
    switch (target) {
        case MoveSceneType::PvP: return OpenContentType::Pvp;
        case MoveSceneType::Tournament: return OpenContentType::Tournament;
        case MoveSceneType::DailyMatch: return OpenContentType::DailyMatch;
        case MoveSceneType::VyrTv: return OpenContentType::VyrTv;
        case MoveSceneType::ActEvent: return OpenContentType::SpecialMission;
        case MoveSceneType::RealPvP: return OpenContentType::RealPvp;
        default: return OpenContentType::None;
    }
}

MoveSceneType TargetOf(const QuestInfo& quest) {
    return InfoManager::QuestMoveSceneInfo().GetMoveSceneType(quest.Type);
}

// One that the player does not have counts as not cleared.
bool IsQuestMissing(const QuestLists::Quests& quests, int32_t classId) {
    const auto* needed = classId > 0 ? quests.Find(classId) : nullptr;
    return classId > 0 && (!needed || (*needed)->State < QuestState::Finish);
}
// As with quests, 0 or less stands for no required stage.
bool IsStageMissing(int32_t classId) { return classId > 0 && !MyPlayer()->StageClearList.Contains(classId); }

}  // namespace

int32_t SceneShortcuts::OpenLevel(OpenContentType content) {
    return InfoManager::PlayerExpRewardInfo().GetContentOpenLevel(content);
}

// The number is cast without a check, and one that fits no case ends in default with nothing done.
// moveSceneIdx2 is read by GachaSchedule and StorePackage alone. HomeStamina, SettingPopup,
// HelpPopup and ClanHelpBuff do not pass back on, and a refused target does not run it either.
void SceneShortcuts::QuickMoveScene(int32_t moveSceneIdx, uint32_t moveSceneIdx2, Back back) {
    MoveSceneType target = static_cast<MoveSceneType>(moveSceneIdx);
    switch (target) {
        case MoveSceneType::Story: return Add(SceneType::LobbyGameStory, SceneLobbyGameStoryArg(), back);
        case MoveSceneType::PvP:
            return AddIfOpen(OpenContentType::Pvp, SceneType::LobbySquad, Squad(BattleType::Pvp), back);
        case MoveSceneType::UnitInven: return GoToInventory(CharacterInvenType::Unit, back);
        case MoveSceneType::CoachInven: return GoToInventory(CharacterInvenType::Coach, back);
        // Home replaces the current lobby scene instead of lying on top of it, so there is no way
        // back to register.
        case MoveSceneType::HomeStamina: return ClientHost::Get().ChangeLobbyScene(SceneType::LobbyHome, {});
        case MoveSceneType::Tournament: return GoToTournament(back);
        case MoveSceneType::DailyMatch:
            return AddIfOpen(OpenContentType::DailyMatch, SceneType::LobbyGameDailyStage, {}, back);
        case MoveSceneType::VyrTv:
            return AddIfOpen(OpenContentType::VyrTv, SceneType::LobbyOnAir, SceneLobbyOnAir(), back);
        case MoveSceneType::TeamFormation: return Add(SceneType::LobbySquad, Squad(BattleType::Story), back);
        case MoveSceneType::GachaUnit:
            // The three unit types compete in one ranking, so a free gacha of one type can win
            // over a more important one of another.
            return GoToGacha(
                FindGacha({GachaType::UnitPremium, GachaType::UnitPickUp, GachaType::UnitIconic}), back);
        case MoveSceneType::GachaEquipment: return GoToGacha(FindGacha({GachaType::Equipment}), back);
        case MoveSceneType::GachaCoach: return GoToGacha(FindGacha({GachaType::Coach}), back);
        case MoveSceneType::GachaSkill: return GoToGacha(FindGacha({GachaType::Skill}), back);
        case MoveSceneType::GachaSchedule: return GoToGacha(FindGacha(moveSceneIdx2), back);
        case MoveSceneType::ActEvent: return GoToActEvent(back);
        case MoveSceneType::VyraPass: return Add(SceneType::LobbyVyrPass, {}, back);
        case MoveSceneType::StorePackage:
            return Add(SceneType::LobbyStore,
                       SceneLobbyStoreArg{StoreTabType::Package, 0, MyPlayer()->GetPackageId(moveSceneIdx2)},
                       back);
        case MoveSceneType::GoodsMake: return GoToGoodsMake(back);
        case MoveSceneType::SettingPopup: return ClientHost::Get().ShowPopup(PopupType::LobbyHomeSetting);
        case MoveSceneType::HelpPopup: return ClientHost::Get().ShowCurrentHelp();
        case MoveSceneType::DayDungeon: {
            SceneLobbyGameWorldArg world;
            world.EntranceData = SceneLobbyGameWorldArg::DayDungeon();
            return AddIfOpen(OpenContentType::DayDungeon, SceneType::LobbyGameWorld, world, back);
        }
        case MoveSceneType::RealPvP:
            return AddIfOpen(OpenContentType::RealPvp, SceneType::LobbyRealtimePvp, {}, back);
        case MoveSceneType::ClanDonate:
        case MoveSceneType::ClanHelpBuff:
        case MoveSceneType::ClanMemberBuff:
        case MoveSceneType::Clan: return GoToClan(target, back);
        case MoveSceneType::MyRoom: return Add(SceneType::LobbyMyRoom, {}, back);
        default: return;
    }
}

// ---- quests ----

int32_t SceneShortcuts::CheckContentQuestUnlockLevel(const QuestInfo& quest) {
    MoveSceneType target = TargetOf(quest);
    // Clan targets are ruled by a level from ConstantInfo and not by an OpenContentType. If 10 is
    // needed, a player at level 8 gets 10 and a player at level 10 gets 0.
    if (IsClanTarget(target)) {
        int32_t level = ConstantInfo::Clan.ClanNeedPlayerLevel;
        return MyPlayer()->Level() < level ? level : 0;
    }
    OpenContentType content = ContentOf(target);
    return MyPlayer()->IsOpenedContent(content) ? 0 : SceneShortcuts::OpenLevel(content);
}

// One unmet condition is enough. A content level of 0 can't lock by itself: at player level 12,
// with 0 from the target and a NeedPlayerLevel of 15, the quest is locked by the second
// comparison.
bool SceneShortcuts::IsQuestLock(const QuestLists::Quests& quests, const QuestInfo& quest) {
    int32_t level = MyPlayer()->Level();
    return level < CheckContentQuestUnlockLevel(quest) || level < quest.NeedPlayerLevel ||
           IsQuestMissing(quests, quest.NeedQuestClear) || IsStageMissing(quest.NeedStageClear);
}

// Calls onQuestLock once for each reason found, during this call and in a fixed order: target
// level, quest level, earlier quest, stage, clan. A caller that shows a single line has to choose
// among several calls.
void SceneShortcuts::CheckQuestLock(const QuestLists::Quests& quests, const QuestInfo& quest,
                                    const std::function<void(const std::string&)>& onQuestLock) {
    auto tellLevel = [&](int32_t level) {
        onQuestLock(LanguageManager::GetText(LanguageKey::QuestOpenConditionsLabel2, level));
    };
    auto tellGoal = [&](const std::string& goal) {
        onQuestLock(LanguageManager::GetText(LanguageKey::QuestOpenConditionsLabel1, goal));
    };
    if (int32_t level = CheckContentQuestUnlockLevel(quest)) tellLevel(level);
    if (MyPlayer()->Level() < quest.NeedPlayerLevel) tellLevel(quest.NeedPlayerLevel);
    if (IsQuestMissing(quests, quest.NeedQuestClear)) {
        const QuestInfo* needed = InfoManager::QuestInfos().Find(quest.NeedQuestClear);
        // A needed quest without a row in the table has no text to show, so it is passed over
        // here, though IsQuestLock still counts it as missing.
        if (needed) tellGoal(GameTexts::GetQuestText(*needed, false));
    }
    if (IsStageMissing(quest.NeedStageClear))
        tellGoal(LanguageManager::GetTypeText(LanguageType::StageName, quest.NeedStageClear));
    MoveSceneType target = TargetOf(quest);
    // Membership is asked for the targets inside the clan, but not for the clan screen itself,
    // just as GoToClan does it.
    if (IsClanTarget(target) && target != MoveSceneType::Clan && !MyPlayer()->PlayerClan)
        onQuestLock(LanguageManager::GetText(LanguageKey::QuestNeedClan));
}

void SceneShortcuts::CountForQuests(QuestInfo::QuestType deed) {
    ClientPlayerInstance* player = MyPlayer();
    if (!player) return;
    // Before login is complete the deed is put aside and not checked, so that
    // CountDeedsBeforeLogin can count it later.
    if (!ClientHost::Get().IsLoginComplete()) return player->DeedsToCount.push_back(deed);
    // The list holds pointers, so the player's own quest lists are walked and not copies of them.
    for (const auto* quests : {&player->GuideQuestList, &player->NormalQuestList})
        player->ClientCheckQuest(*quests, deed);
}

void SceneShortcuts::CountDeedsBeforeLogin() {
    if (!MyPlayer()) return;
    // The exchange empties DeedsToCount before the walk. If login is still not complete,
    // CountForQuests puts the deeds back into the emptied list; without the exchange it would add
    // to the very list that is being walked.
    for (QuestInfo::QuestType deed : std::exchange(MyPlayer()->DeedsToCount, {})) CountForQuests(deed);
}

// The period includes both of its ends. The time comes from the caller, so several notices can be
// judged by the same moment.
bool SceneShortcuts::IsShowNoticePopup(const NoticeInstance& notice, DateTime now) {
    if (now < notice.StartDate || notice.EndDate < now) return false;
    bool isOffer = static_cast<MoveSceneType>(notice.QuickType) == MoveSceneType::StorePackage;
    // A notice that leads to a package is shown while GetPackageId gives 0 or more. For other
    // notices QuickType_2 is not looked up at all.
    return !isOffer || MyPlayer()->GetPackageId(notice.QuickType_2) >= 0;
}

}  // namespace vyr

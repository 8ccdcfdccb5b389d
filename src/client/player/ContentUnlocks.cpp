/*
 * Decides which contents are open to the player and remembers which openings have been shown. A
 * content is open when the level and the cleared stage of its step are both reached; some also ask
 * for a tournament's stage or the server's switch. What was shown is read from the device's
 * settings into a table by InitLocalSceneUnlockBool, which must run before SetUnlock can mark
 * anything. The last two methods lead through popups, each answer starting the next step.
 */
#include "client/player/ContentUnlocks.h"

#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/BattleRuleInfo.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/TournamentInfo.h"

namespace vyr {

namespace {

// On these screens an open content is shown to be so, once on each device.
constexpr std::pair<SceneType, OpenContentType> unlockShows[] = {
    {SceneType::LobbyGame, OpenContentType::SpecialMission},
    {SceneType::LobbyGame, OpenContentType::DailyMatch},
    {SceneType::LobbyGame, OpenContentType::Tournament},
    {SceneType::LobbyGame, OpenContentType::Pvp},
    {SceneType::LobbyHome, OpenContentType::VyrTv},
    {SceneType::LobbyHome, OpenContentType::SpecialMission},
    {SceneType::LobbyGame, OpenContentType::DayDungeon},
    {SceneType::LobbyGame, OpenContentType::RealPvp},
};

PlayerPrefKey UnlockKey(SceneType scene, OpenContentType type) {
    // The key is put together from the enum names: Pvp on LobbyGame gives UnlockPvpLobbyGame. Each
    // pair in unlockShows needs a PlayerPrefKey of that name, and renaming a scene or a type
    // changes the key.
    return ParseEnum<PlayerPrefKey>("Unlock" + EnumName(type) + EnumName(scene));
}

bool IsStageCleared(const ContentUnlocks& unlocks, int32_t stageClassId) {
    // Stage 0 means that no stage is needed, so it counts as cleared.
    return stageClassId == 0 || PlayerOf(&unlocks).IsClearStage(stageClassId, 0, 0);
}

}  // namespace

// ---- what is open ----

bool ContentUnlocks::IsOpenContentLevel(OpenContentType type) const {
    // A type without a step in the table is closed at every level. With a step at level 10, level
    // 10 opens it and 9 does not.
    const auto* step = InfoManager::PlayerExpRewardInfo().GetOpenContent(type);
    return step && PlayerOf(this).Level() >= step->Level;
}

bool ContentUnlocks::IsOpenContentStage(OpenContentType type) const {
    const auto* step = InfoManager::PlayerExpRewardInfo().GetOpenContent(type);
    return step && IsStageCleared(*this, step->NeedStageClear);
}

bool ContentUnlocks::IsOpenedContent(OpenContentType type) const {
    return IsOpenContentLevel(type) && IsOpenContentStage(type);
}

bool ContentUnlocks::IsTournamentOpen() const {
    // The tournament content being open is not enough: the first level's own stage must be cleared
    // as well, and without a record for that level it stays closed.
    constexpr int32_t firstLevel = 1;
    const TournamentInfo* tournament = InfoManager::TournamentInfos().Find(firstLevel);
    return IsOpenedContent(OpenContentType::Tournament) && tournament &&
           IsStageCleared(*this, tournament->NeedStageClear);
}

bool ContentUnlocks::IsOpenFanCoinContent(BattleType type) const {
    const BattleRuleInfo::Rule* rule = InfoManager::BattleRuleInfo().Rules.Find(type);
    return PlayerOf(this).Level() >= InfoManager::FanCoinInfo().NeedPlayerLevel &&
           (!rule || rule->FanCoinPercent > 0) && ContentOpen &&
           ContentOpen->IsOpenContent(SystemContent::FanCoin);
}

// ---- whether it was shown ----

bool ContentUnlocks::HasNewLevel() const { return LevelShown > 0 && PlayerOf(this).Level() > LevelShown; }

void ContentUnlocks::NoteOpenContents() {
    // HasNewLevel compares against this. Shown at 5 and now at 6 it is true; after this line it is
    // false until level 7. While LevelShown is 0 it is false too.
    LevelShown = PlayerOf(this).Level();
    for (OpenContentType type : EnumMembers<OpenContentType>()) {
        if (IsOpenedContent(type)) SetFrontUiOpenContentShow(type);
    }
}

void ContentUnlocks::InitLocalSceneUnlockBool() {
    // Any text saved under a key counts as shown, and a missing setting as not shown. Only pairs
    // from unlockShows get an entry.
    _shownUnlocks.Clear();
    for (const auto& [scene, type] : unlockShows)
        _shownUnlocks.Set({scene, type}, !ClientHost::Get().LoadSetting(UnlockKey(scene, type)).empty());
}

bool ContentUnlocks::IsUnlockEffectShow(SceneType scene, OpenContentType type) const {
    const bool* isShown = _shownUnlocks.Find(std::pair(scene, type));
    // A pair that is not in the table also gives false, so false alone does not say that an effect
    // is still to come.
    return isShown && *isShown;
}

void ContentUnlocks::SetUnlock(SceneType scene, OpenContentType type) {
    bool* isShown = _shownUnlocks.Find(std::pair(scene, type));
    // The exchange sets the mark and returns the old one in a single step, so only the first call
    // saves. Unlisted pairs end here, before a key is built for them.
    if (!isShown || std::exchange(*isShown, true)) return;
    ClientHost::Get().SaveSetting(UnlockKey(scene, type), "1");
}

// ---- whether the player likes the game ----

void ContentUnlocks::StarReviewStepCheck() {
    // All the questions share this helper and its title. The first one leads to positive or
    // negative, and each of these asks once more before anything is opened.
    auto ask = [](LanguageKey text, LanguageKey ok, std::function<void()> accept, LanguageKey cancel,
                  std::function<void()> refuse) {
        ClientHost::Get().ShowQuestion(LanguageManager::GetText(LanguageKey::CommonPopupDefaultTitle),
                                       LanguageManager::GetText(text), LanguageManager::GetText(ok),
                                       std::move(accept), LanguageManager::GetText(cancel),
                                       std::move(refuse));
    };
    bool isJapan = InfoManager::BuildInfo().NationType() == NationInfo::NationType::Jpn;
    // Captured by copy, because the answer may come after this function has returned and its
    // locals are gone.
    auto positive = [=] {
        ask(
            LanguageKey::StarReviewText2, LanguageKey::StarReviewOkBtnText2,
            [] { ClientHost::Get().GotoMarketURL(); }, LanguageKey::StarReviewCancelBtnText2, [] {});
    };
    auto negative = [=] {
        // After a negative answer, accepting leads to the market page in the Japanese build and to
        // GotoCsUrl in the others.
        auto go = [=] { isJapan ? ClientHost::Get().GotoMarketURL() : ClientHost::Get().GotoCsUrl(); };
        ask(LanguageKey::StarReviewText3, LanguageKey::StarReviewOkBtnText3, go,
            LanguageKey::StarReviewCancelBtnText2, [] {});
    };
    ask(LanguageKey::StarReviewText1, LanguageKey::StarReviewOkBtnText1, positive,
        LanguageKey::StarReviewCancelBtnText1, negative);
}

// ---- the day has changed in the day dungeon ----

void ContentUnlocks::ResetDayDungeonStepCheck() {
    auto leave = [] {
        // The action is taken out before it runs, so it runs once, and a new one that it sets is
        // not wiped afterwards.
        if (auto end = std::exchange(MyPlayer()->_resetDayDungeonEnterErrorAction, nullptr)) end();
        SceneLobbyGameWorldArg world;
        world.EntranceData = SceneLobbyGameWorldArg::DayDungeon();
        ClientHost::Get().ChangeLobbyScene(SceneType::LobbyGameWorld, world);
    };
    // The server time is refreshed between the popup and the change of scene, so that the day
    // dungeon is not entered with the old day.
    ClientHost::Get().ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ChangeDay),
                                      [leave] { ClientHost::Get().RefreshServerTime(leave); });
}

}  // namespace vyr

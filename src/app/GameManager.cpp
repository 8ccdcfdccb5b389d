/*
 * Answers what the game asks about the player, the time, the settings and the build, and keeps
 * little itself: GameState holds the clock gap, the visited players and the dialogue switch.
 * SetServerTime fixes the gap from which ServerTime is reckoned; override constants and the expiry
 * of mails are judged by that time, so they follow the server's clock only after it has been set.
 * Addresses come from the row of the build's market.
 */
#include "app/GameManager.h"

#include "app/AdjustManager.h"
#include "app/GameSession.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerArrival.h"
#include "core/common/Files.h"
#include "data/enums/GraphicLevel.h"
#include "data/load/InfoManager.h"
#include "data/records/MailInstance.h"
#include "data/records/OverrideConstInstance.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/Object.h"
#include "engine/world/Material.h"

namespace vyr {
namespace {

struct GameState : Service {
    // Positive when the device is ahead.
    TimeSpan ServerTimeGap;  // from the server's clock to the device's
    std::vector<uint32_t> VisitPlayerIds;
    bool IsAutoDialogue = false;
};
GameState& State() { return Engine::Get<GameState>(); }

// Where the last squad of a kind of match is remembered, and which one is the first.
struct LastDeck {
    PlayerPrefKey Key{};
    DeckType First{};
};
// The three kinds of PvP share one key, so a squad chosen for one is also the last one for the
// others. DailyMatch has no key and therefore always gets its one squad.
LastDeck LastDeckOf(BattleType type) {
    switch (type) {
        case BattleType::Story: return {PlayerPrefKey::LastDeckStory, DeckType::Normal_1};
        case BattleType::Pvp:
        case BattleType::RealPvp:
        case BattleType::FriendPvp: return {PlayerPrefKey::LastDeckPvP, DeckType::Normal_1};
        case BattleType::Tournament: return {PlayerPrefKey::LastDeckTournament, DeckType::Tournament_1};
        case BattleType::DailyMatch: return {PlayerPrefKey::None, DeckType::DailyMatch};
        default: return {};
    }
}

// Throws when there is no row for the market, so that callers can use the reference without a
// check.
const NationInfo::NationData& Nation() {
    const auto* nation = InfoManager::NationInfo().GetNationData(InfoManager::BuildInfo().NationType());
    if (!nation) throw DataError("the settings of this build's market are missing");
    return *nation;
}

}  // namespace

// ---- the player ----

ClientPlayerInstance* GameManager::MyPlayer() { return vyr::MyPlayer(); }
uint32_t GameManager::MyPlayerId() { return MyPlayer() ? MyPlayer()->Id : 0; }

void GameManager::SetMyPlayer(const PlayerInstance& record, std::shared_ptr<SocialLink> socialLink,
                              std::shared_ptr<TrainingInstance> training) {
    auto player = std::make_unique<ClientPlayerInstance>(record);
    // Only for the same player, who logs in again: with step 3 in the new record and step 5 here,
    // 5 stays. The old player must be read now, before Begin brings the new one.
    if (MyPlayer() && MyPlayer()->Id == player->Id) {  // a lost line ends no step of the tutorial
        player->RealFinishTutorial = MyPlayer()->RealFinishTutorial;
        player->Tutorial = std::max(player->Tutorial, MyPlayer()->Tutorial);
    }
    player->SetSocialLink(std::move(socialLink));
    player->SetTraining(std::move(training));
    PlayerArrival::Begin(std::move(player));
}
void GameManager::ClearMyPlayer() { PlayerArrival::Leave(); }

// True only while an override of this type is running by the server's time. In all other cases,
// also before the login, value is 0 and must not be used as the constant.
bool GameManager::GetCurrentOverrideConstValue(OverrideConstType type, int32_t& value) {
    value = 0;
    if (!MyPlayer()) return false;
    const auto* found = MyPlayer()->OverrideConstList.Find(type);
    if (!found || !(*found)->IsRunning(ServerTime())) return false;
    value = (*found)->OverrideValue;
    return true;
}

std::vector<uint32_t>& GameManager::VisitPlayerIdList() { return State().VisitPlayerIds; }
bool GameManager::IsAutoDialogue() { return State().IsAutoDialogue; }
void GameManager::SetAutoDialogue(bool isAuto) { State().IsAutoDialogue = isAuto; }
// Still valid at the very moment of expiry.
bool GameManager::IsValidMail(const MailInstance& mail) { return mail.ExpireDate >= ServerTime(); }

DeckType GameManager::GetLastDeckType(BattleType type) {
    LastDeck last = LastDeckOf(type);
    if (last.Key == PlayerPrefKey::None) return last.First;
    // Until a squad has been stored for this kind of match, the first one is the answer.
    return static_cast<DeckType>(GetLocalInt(last.Key, static_cast<int32_t>(last.First)));
}
void GameManager::SetLastDeckType(BattleType type, DeckType deckType) {
    LastDeck last = LastDeckOf(type);
    // Without a key the choice is dropped silently, and GetLastDeckType goes on giving the first
    // squad.
    if (last.Key != PlayerPrefKey::None) SetLocalValue(last.Key, static_cast<int32_t>(deckType));
}

// ---- time ----

DateTime GameManager::ServerTime() { return Clock::UtcNow().ToLocalTime() - State().ServerTimeGap; }
// With the device at 12:05 and the server at 12:00 the gap is 5 minutes, and at 12:30 on the
// device ServerTime gives 12:25. Both methods must start from the same local time, or the time
// zone would end up in the gap.
void GameManager::SetServerTime(DateTime now) { State().ServerTimeGap = Clock::UtcNow().ToLocalTime() - now; }
void GameManager::SetTimeScale(float timeScale) { Clock::SetScale(timeScale); }
// 0 gives 60 frames per second, 1 gives 45 and 2 gives 30. Numbers outside this range are clamped
// for the pace, but stored as they came.
void GameManager::SetTargetFrameRate(int32_t qualityType) {
    SetLocalValue(PlayerPrefKey::SettingFrameRate, qualityType);
    Engine::GetInstance()->SetPace(
        {.FramesPerSecond = 60 - 15 * std::clamp(qualityType, 0, 2), .LongestFrame = 0.08f});
}

// ---- the program ----

bool GameManager::IsDebug() { return InfoManager::Environment().IsDebug; }
const std::string& GameManager::PatchPath() { return InfoManager::Environment().PatchPath; }
const std::string& GameManager::AssetPassword() { return InfoManager::Environment().AssetPassword; }

// Shaders and tags are found by the enum value's name, so renaming a value changes what is found.
const Shader* GameManager::GetShader(ShaderType type) { return GetShader(EnumName(type)); }
const Shader* GameManager::GetShader(const std::string& name) { return Shader::Find(name); }
bool GameManager::IsTag(const Object& object, TagType type) { return object.Tag() == EnumName(type); }

void GameManager::GotoMarketURL() { Engine::Get<Device>().OpenUrl(Nation().AndroidMarketUrl); }
void GameManager::GotoCsUrl() { Engine::Get<Device>().OpenUrl(Nation().CustomerServiceUrl); }
void GameManager::GotoCommunityUrl() {
    // The language of the texts decides here, not the market; both addresses are in the same
    // market's row.
    bool isKorean = LanguageManager::Code() == LanguageManager::LanguageCode::Kor;
    Engine::Get<Device>().OpenUrl(isKorean ? Nation().KoreanCommunityUrl : Nation().CommunityUrl);
}
void GameManager::GotoTermsUrl() { Engine::Get<Device>().OpenUrl(Nation().TermsOfServiceUrl); }
void GameManager::GotoPrivacyUrl() { Engine::Get<Device>().OpenUrl(Nation().PrivacyPolicyUrl); }

}  // namespace vyr

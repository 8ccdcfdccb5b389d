/*
 * Answers what the network layer and the player's state ask of the running program. Both hosts are
 * thin: nearly every call goes straight on to the overlay, the game manager, the sign-in or a port
 * of the lobby, so those lower layers need not know the screens. The few methods that decide
 * something choose between popup forms, find a way into the lobby, or drop a packet that has no
 * player. The only state kept here is the network host's pointer to the reconnection.
 */
#include "app/ShellHosts.h"

#include "app/AdjustManager.h"
#include "app/GameManager.h"
#include "app/GameShell.h"
#include "app/NoticeBoard.h"
#include "app/Reconnection.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Device.h"
#include "net/NetworkManager.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiTopSlide.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/AlarmPort.h"
#include "ui/ports/LobbyPort.h"
#include "ui/timeline/UiQuestMoveSceneEffect.h"

namespace vyr {

// ---- the network ----

void ShellNetHost::ShowLoading() { FrontUiManager::ShowLoading(); }
void ShellNetHost::CloseLoading() { FrontUiManager::CloseLoading(); }
// The flag underneath has the opposite sense: allowing the loading sign means that it is no longer
// ignored.
void ShellNetHost::AllowLoading() { FrontUiManager::SetIgnoreLoading(false); }

// With one button where there is nothing to cancel: a restart can't be waved away.
void ShellNetHost::ShowCommonPopup(const std::string& text, Action ok, Action cancel, int32_t order) {
    // An empty cancel action selects the form with one button. Passing it on to the other form
    // would ask for a cancel button that has no action behind it.
    if (cancel)
        FrontUiManager::ShowCommonPopup("", text, std::move(ok), std::move(cancel), order);
    else
        FrontUiManager::ShowCommonPopup("", text, std::move(ok), order);
}

// Looked up at each call instead of being kept, so the slide is the one of the present overlay.
// The overlay must exist by then, as its instance is used unchecked.
static FrontUiTopSlide& TopSlide() { return *FrontUiManager::GetInstance()->topSlide; }
bool ShellNetHost::IsTopSlidePlaying() const { return TopSlide().IsPlaying(); }
void ShellNetHost::ShowTopSlide(const std::string& text, bool isInfinite) {
    FrontUiManager::ShowTopSlide(text, isInfinite);
}
void ShellNetHost::RefreshTopSlide(const std::string& text) {
    FrontUiManager::RefreshTopSlideInfiniteText(text);
}
void ShellNetHost::HideTopSlide() { TopSlide().Hide(); }

// Tells only what the device says of its connection; whether the game server answers is a
// different matter.
bool ShellNetHost::IsInternetReachable() const { return Engine::Get<Device>().IsOnline(); }
std::string ShellNetHost::DeviceId() const { return Device::Id(); }
SceneType ShellNetHost::CurrentScene() const { return GameManager::CurrentScene(); }
void ShellNetHost::SetServerTime(DateTime now) { GameManager::SetServerTime(now); }
void ShellNetHost::RestartGame() { GameManager::RestartGame(); }
void ShellNetHost::GotoMarketURL() { GameManager::GotoMarketURL(); }
bool ShellNetHost::IsLoginComplete() const { return SignManager::IsLoginComplete(); }
uint32_t ShellNetHost::PlayerId() const { return GameManager::MyPlayerId(); }
void ShellNetHost::ShowToBattleRoom(const PacketPtr& packet) {
    // A battle packet may arrive while there is no player, before the login or after signing out.
    // It is dropped then, as there is no room record to take it.
    ClientPlayerInstance* player = GameManager::MyPlayer();
    if (player) player->BattleRoom->PacketListener(packet);
}

void ShellNetHost::NoteDisconnect() { _reconnection->NoteDisconnect(); }
void ShellNetHost::Reconnect(ResultCode latestError, bool wasAsking) {
    // The server is looked for before the attempt starts; the other way round, Start would begin
    // from what was known earlier.
    Engine::Get<GameShell>().FindServer();
    _reconnection->Start(latestError, wasAsking);
}

// ---- the player's state ----

void ShellClientHost::ShowToast(const std::string& text) { FrontUiManager::ShowToast(text); }
void ShellClientHost::ShowNews(const std::string& text) { FrontUiManager::ShowNews(text); }
void ShellClientHost::ShowCommonPopup(const std::string& title, const std::string& text, Action ok,
                                      Action cancel, int32_t order) {
    // Same choice as in the network host, but with the caller's title.
    if (cancel)
        FrontUiManager::ShowCommonPopup(title, text, std::move(ok), std::move(cancel), order);
    else
        FrontUiManager::ShowCommonPopup(title, text, std::move(ok), order);
}
void ShellClientHost::ShowQuestion(const std::string& title, const std::string& text,
                                   const std::string& okText, Action ok, const std::string& cancelText,
                                   Action cancel) {
    // Unlike the common popup, this one has its cancel button even when the cancel action is
    // empty, because the question names a text for both answers.
    FrontUiManager::ShowCommonPopup({.title = title,
                                     .text = text,
                                     .okText = okText,
                                     .cancelText = cancelText,
                                     .ok = std::move(ok),
                                     .cancel = std::move(cancel),
                                     .hasCancel = true});
}
void ShellClientHost::ShowLoading() { FrontUiManager::ShowLoading(); }
void ShellClientHost::CloseLoading() { FrontUiManager::CloseLoading(); }
void ShellClientHost::SetScreenLock(bool isLocked) { FrontUiManager::SetScreenLock(isLocked); }
// The overlay takes a whole Gains record, so the goods are wrapped in one whose other fields keep
// their defaults. The end action is handed on with it.
void ShellClientHost::ShowReward(const std::vector<RewardGoodShowData>& goods, Action end) {
    Gains gains;
    gains.Goods = goods;
    FrontUiManager::ShowCommonReward(gains, std::move(end));
}
void ShellClientHost::ShowPopup(PopupType type) { PopupManager::Show(type); }
bool ShellClientHost::IsLoginComplete() const { return SignManager::IsLoginComplete(); }
void ShellClientHost::ShowHelpPopup(HelpType type, int32_t id, Action close) {
    FrontUiManager::ShowHelpPopup(type, id, std::move(close));
}
void ShellClientHost::ShowCurrentHelp() { LobbyPort::Get().ClickHelpBtn(); }
void ShellClientHost::ShowClanChat() { LobbyPort::Get().ShowClanChat(); }
void ShellClientHost::ShowQuestProgress(const Array<std::shared_ptr<QuestInstance>>& quests) {
    // Builds the overlay's own list from the range, so later changes to the caller's array don't
    // reach what is being shown.
    FrontUiManager::AddQuestProgress({quests.begin(), quests.end()});
}
void ShellClientHost::SetExternalTexture(Picture& picture, const std::string& path) {
    ResourceManager::SetExternalTexture(picture, path);
}

SceneType ShellClientHost::CurrentScene() const { return GameManager::CurrentScene(); }
// From a match or its result, the lobby opens with that screen.
void ShellClientHost::ChangeLobbyScene(SceneType scene, ISceneArg arg) {
    // With a lobby standing, it switches the screen itself. Without one, the wanted screen travels
    // as the argument of a full scene change: asked for LobbyClan after a match, this goes to
    // Lobby with SceneLobbyArg{LobbyClan, arg}, and the inner argument stays attached.
    if (LobbyPort* lobby = LobbyPort::GetInstance()) return lobby->ChangeLobbyScene(scene, std::move(arg));
    GameManager::ChangeScene(SceneType::Lobby, SceneLobbyArg{scene, std::move(arg)});
}
void ShellClientHost::AddLobbyScene(SceneType scene, ISceneArg arg, Action back) {
    // There is no detour through a scene change here as in ChangeLobbyScene: a screen can only be
    // laid on a lobby that already stands.
    LobbyPort::Get().AddLobbyScene(scene, std::move(arg), std::move(back));
}
// An empty effect replaces the present one, which is how the marks are taken away.
void ShellClientHost::DropQuestHighlights() { UiQuestMoveSceneEffect::SetEffect({}); }

void ShellClientHost::RestartGame() { GameManager::RestartGame(); }
void ShellClientHost::BeginNewDay() {
    // What was noted as seen or checked belongs to the old day. Both notice marks and the list of
    // checked gachas are reset together, so that none of them carries over.
    NoticeBoard::SetIsFirstNoticeShow(false);
    NoticeBoard::SetIsFirstNoticeBannerShow(false);
    AlarmPort::Get().ClearGachaCheckList();
}
bool ShellClientHost::IsDailyCheckGacha(uint32_t scheduleId) const {
    return AlarmPort::Get().IsDailyCheckGacha(scheduleId);
}
void ShellClientHost::NoteTutorialEnd() {
    // Reports the cleared tutorial to Adjust and also leaves a mark in the local settings, which
    // is still there at the next start.
    AdjustManager::AdjustCheck(NationInfo::AdjustEventType::TutorialClear);
    GameManager::SetLocalValue(PlayerPrefKey::TutoSkipCheck, true);
}
void ShellClientHost::GotoMarketURL() { GameManager::GotoMarketURL(); }
void ShellClientHost::GotoCsUrl() { GameManager::GotoCsUrl(); }
void ShellClientHost::RefreshServerTime(Action end) {
    NetworkManager::GetInstance()->RequestServerTimeGet(std::move(end));
}

// Hands out the list itself, not a copy: what the caller adds or removes changes the game
// manager's list.
std::vector<uint32_t>& ShellClientHost::VisitPlayerIdList() { return GameManager::VisitPlayerIdList(); }

std::string ShellClientHost::LoadSetting(PlayerPrefKey key) const {
    // Empty text is the fallback, so a caller can't tell a setting that was never saved from one
    // saved as empty.
    return GameManager::GetLocalString(key, "");
}
void ShellClientHost::SaveSetting(PlayerPrefKey key, const std::string& text) {
    GameManager::SetLocalValue(key, text);
}
void ShellClientHost::DeleteSetting(PlayerPrefKey key) { GameManager::DeleteLocalValue(key); }
DeckType ShellClientHost::GetLastDeckType(BattleType type) const {
    return GameManager::GetLastDeckType(type);
}

}  // namespace vyr

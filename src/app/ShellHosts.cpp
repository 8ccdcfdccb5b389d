#include "app/ShellHosts.h"

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "engine/Device.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiTopSlide.h"

namespace vyr {

// ---- the network ----

void ShellNetHost::ShowLoading() { FrontUiManager::ShowLoading(); }
void ShellNetHost::CloseLoading() { FrontUiManager::CloseLoading(); }
void ShellNetHost::AllowLoading() { FrontUiManager::SetIgnoreLoading(false); }

// With one button where there is nothing to cancel: a restart can't be waved away.
void ShellNetHost::ShowCommonPopup(const std::string& text, Action ok, Action cancel, int32_t order) {
    if (cancel)
        FrontUiManager::ShowCommonPopup("", text, std::move(ok), std::move(cancel), order);
    else
        FrontUiManager::ShowCommonPopup("", text, std::move(ok), order);
}

static FrontUiTopSlide& TopSlide() { return *FrontUiManager::GetInstance()->topSlide; }
bool ShellNetHost::IsTopSlidePlaying() const { return TopSlide().IsPlaying(); }
void ShellNetHost::ShowTopSlide(const std::string& text, bool isInfinite) {
    FrontUiManager::ShowTopSlide(text, isInfinite);
}
void ShellNetHost::RefreshTopSlide(const std::string& text) {
    FrontUiManager::RefreshTopSlideInfiniteText(text);
}
void ShellNetHost::HideTopSlide() { TopSlide().Hide(); }

bool ShellNetHost::IsInternetReachable() const { return Engine::Get<Device>().IsOnline(); }
std::string ShellNetHost::DeviceId() const { return Device::Id(); }
SceneType ShellNetHost::CurrentScene() const { return GameManager::CurrentScene(); }
void ShellNetHost::SetServerTime(DateTime now) { GameManager::SetServerTime(now); }
void ShellNetHost::RestartGame() { GameManager::RestartGame(); }
void ShellNetHost::GotoMarketURL() { GameManager::GotoMarketURL(); }
bool ShellNetHost::IsLoginComplete() const { return SignManager::IsLoginComplete(); }
uint32_t ShellNetHost::PlayerId() const { return GameManager::MyPlayerId(); }
void ShellNetHost::ShowToBattleRoom(const PacketPtr& packet) {
    ClientPlayerInstance* player = GameManager::MyPlayer();
    if (player) player->BattleRoom->PacketListener(packet);
}

// ---- the player's state ----

}  // namespace vyr

// What the network and the player's state ask of the program, answered by the overlay, the scene flow and the
// sign-in.
#pragma once
#include "client/ClientHost.h"
#include "net/NetHost.h"

namespace vyr {

class ShellNetHost : public NetHost {
  public:
    void ShowLoading() override;
    void CloseLoading() override;
    void AllowLoading() override;
    void ShowCommonPopup(const std::string& text, Action ok, Action cancel, int32_t order) override;
    bool IsTopSlidePlaying() const override;
    void ShowTopSlide(const std::string& text, bool isInfinite) override;
    void RefreshTopSlide(const std::string& text) override;
    void HideTopSlide() override;
    bool IsInternetReachable() const override;
    std::string DeviceId() const override;
    SceneType CurrentScene() const override;
    void SetServerTime(DateTime now) override;
    void RestartGame() override;
    void GotoMarketURL() override;
    bool IsLoginComplete() const override;
    uint32_t PlayerId() const override;
    void ShowToBattleRoom(const PacketPtr& packet) override;
};

class ShellClientHost : public ClientHost {
  public:
    void ShowToast(const std::string& text) override;
    void ShowCommonPopup(const std::string& title, const std::string& text, Action ok, Action cancel,
                         int32_t order) override;
    void ShowLoading() override;
    void CloseLoading() override;
    void SetScreenLock(bool isLocked) override;
};

}  // namespace vyr

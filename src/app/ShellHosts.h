// What the network and the player's state ask of the program, answered by the overlay, the scene flow and the
// sign-in.
#pragma once
#include "client/ClientHost.h"
#include "net/NetHost.h"

namespace vyr {

class Reconnection;

// Holds no network state of its own; apart from the reconnection, each answer is fetched at the
// moment of the call. A new question from the network layer needs an override here and a pure
// declaration or default in NetHost.
class ShellNetHost : public NetHost {
  public:
    // Must be called before the first NoteDisconnect or Reconnect, which use the pointer without a
    // check. The host only borrows the object, so it has to outlive the host's use of it.
    void UseReconnection(Reconnection& reconnection) { _reconnection = &reconnection; }

    void ShowLoading() override;
    void CloseLoading() override;
    void AllowLoading() override;
    // An empty `cancel` gives a popup with a single button.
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
    void NoteDisconnect() override;
    // Both arguments are passed on unchanged to the reconnection.
    void Reconnect(ResultCode latestError, bool wasAsking) override;

  private:
    // Not owned; null until UseReconnection has been called.
    Reconnection* _reconnection = nullptr;
};

// Has no fields: settings, scene and lists all live elsewhere, so one instance is as good as
// another.
class ShellClientHost : public ClientHost {
  public:
    void ShowToast(const std::string& text) override;
    void ShowNews(const std::string& text) override;
    void ShowCommonPopup(const std::string& title, const std::string& text, Action ok, Action cancel,
                         int32_t order) override;
    void ShowQuestion(const std::string& title, const std::string& text, const std::string& okText, Action ok,
                      const std::string& cancelText, Action cancel) override;
    void ShowLoading() override;
    void CloseLoading() override;
    void SetScreenLock(bool isLocked) override;
    void ShowReward(const std::vector<RewardGoodShowData>& goods, Action end) override;
    void ShowPopup(PopupType type) override;
    void ShowHelpPopup(HelpType type, int32_t id, Action close) override;
    bool IsLoginComplete() const override;
    void ShowCurrentHelp() override;
    void ShowClanChat() override;
    void ShowQuestProgress(const Array<std::shared_ptr<QuestInstance>>& quests) override;
    void SetExternalTexture(Picture& picture, const std::string& path) override;

    SceneType CurrentScene() const override;
    bool IsDailyCheckGacha(uint32_t scheduleId) const override;
    // Works with or without a standing lobby, unlike AddLobbyScene.
    void ChangeLobbyScene(SceneType scene, ISceneArg arg) override;
    // `back` is handed to the lobby together with the screen.
    void AddLobbyScene(SceneType scene, ISceneArg arg, Action back) override;
    void DropQuestHighlights() override;

    void RestartGame() override;
    void BeginNewDay() override;
    void NoteTutorialEnd() override;
    void GotoMarketURL() override;
    void GotoCsUrl() override;
    void RefreshServerTime(Action end) override;
    // A live reference, so changes made through it are seen by everyone else who uses the list.
    std::vector<uint32_t>& VisitPlayerIdList() override;

    // Settings pass through here as text; turning them into numbers or records is up to the
    // caller.
    std::string LoadSetting(PlayerPrefKey key) const override;
    void SaveSetting(PlayerPrefKey key, const std::string& text) override;
    void DeleteSetting(PlayerPrefKey key) override;
    DeckType GetLastDeckType(BattleType type) const override;
};

}  // namespace vyr

// What the network asks of the program around it: popups and covers, restart, sign-in, and the few things
// of the player and the screens that a reconnection must know. The shell fills it; tests bring their own.
//
// The defaults are those of a program without screens.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/enums/ResultCode.h"
#include "data/enums/SceneType.h"
#include "net/Packet.h"

namespace vyr {

struct QuestInstance;

// An open screen of the lobby, as far as a reconnection asks: see SceneAfterReconnect.
struct OpenLobbyScene {
    SceneType Scene{};
    vyr::BattleType BattleType{};          // what the squad screen was opened for
    std::optional<DateTime> EventEndDate;  // of the event that the screen was entered for
    bool IsMiniGachaGame = false;          // the world map was entered for it
    std::vector<DayOfWeek> OpenDays;       // of the day dungeon
};

class NetHost {
  public:
    using Action = std::function<void()>;
    virtual ~NetHost() = default;

    // ---- what the player sees ----

    virtual void ShowLoading() = 0;
    virtual void CloseLoading() = 0;
    virtual void AllowLoading() {}  // ends a time in which the cover was suppressed
    virtual void UnlockScreen() {}
    // The one common popup. It shows when its order is not below that of the one that shows now. Without an
    // action OK only closes it; a cancel button is there only with its action.
    virtual void ShowCommonPopup(const std::string& text, Action ok, Action cancel, int32_t order) = 0;

    virtual bool IsTopSlidePlaying() const { return false; }
    virtual void ShowTopSlide(const std::string& text, bool isInfinite) {}
    virtual void RefreshTopSlide(const std::string& text) {}
    virtual void HideTopSlide() {}

    virtual void UnblockInput() {}
    // While the tutorial is not finished, the common popup must show above it.
    virtual void RaisePopupsOverTutorial(bool isRaised) {}

    // ---- the program and the device ----

    virtual bool IsInternetReachable() const { return true; }
    virtual std::string DeviceId() const = 0;
    virtual SceneType CurrentScene() const = 0;
    virtual void SetServerTime(DateTime now) = 0;  // asked for with InfoManager::Now()
    virtual void RestartGame() = 0;                // at the start of the next frame
    virtual void GotoMarketURL() = 0;

    // ---- sign-in and patches ----

    virtual bool IsLoginComplete() const = 0;
    virtual void SetLoginComplete(bool isComplete) = 0;
    virtual void Login(LoginType type, Action success, std::function<void(ResultCode)> fail) = 0;
    virtual bool IsBattleReconnect() const { return false; }  // a match waits for its player
    // How many bytes are to be downloaded; negative: it cannot be told.
    virtual void GetPatchFileSize(std::function<void(int64_t)> result) = 0;

    // ---- the player ----

    virtual uint32_t PlayerId() const = 0;  // 0 without one
    virtual DateTime ResetDate() const { return {}; }
    virtual void ShowToBattleRoom(const PacketPtr& packet) {}
    virtual void NoteTutorialEnd() {}  // tells the measurement service, and remembers it on this device
    virtual void ShowQuestProgress(const Array<std::shared_ptr<QuestInstance>>& quests) {}
    virtual void RefreshQuestScreen() {}                          // or the clan's, whichever shows
    virtual void AddNewPackagePopupOpenStore(int32_t classId) {}  // shows when the store opens
    virtual void AddAutoShowPackagePopup(int32_t classId) {}      // shows by itself
    virtual void RefreshBundlePackagePopup() {}                   // if it is open
    // The connection is lost. What a new login would lose is kept: the temporary squad, the state of the
    // automatic repetition, and which contents are open.
    virtual void KeepPlayerState() {}
    // After the new login: whether the same contents are open as then. If so, the repetition goes on.
    virtual bool RestorePlayerState() { return true; }
    virtual PacketPtr MakeTempSquadRequest() { return nullptr; }  // none when no squad was kept
    virtual void ConfirmTempSquad() {}                            // the server has it again

    // ---- the screens after a reconnection ----

    virtual void DisconnectChat() {}
    virtual void ReconnectChat(Action end) { end(); }
    virtual std::vector<OpenLobbyScene> OpenLobbyScenes() const { return {}; }  // none without a lobby
    virtual void ChangeLobbyScene(SceneType scene) {}
    virtual void ReloadRoom() {}  // if the personal room is shown
};

}  // namespace vyr

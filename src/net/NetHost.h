// What the network asks of the program around it: popups and covers, restart and sign-in. The shell fills it;
// tests bring their own.
#pragma once
#include <functional>
#include <string>

#include "core/common/DateTime.h"
#include "data/enums/ResultCode.h"
#include "data/enums/SceneType.h"
#include "net/Packet.h"

namespace vyr {

class NetHost {
  public:
    using Action = std::function<void()>;
    virtual ~NetHost() = default;

    // ---- what the player sees ----

    virtual void ShowLoading() = 0;  // nothing can be touched below it
    virtual void CloseLoading() = 0;
    virtual void AllowLoading() {}  // ends a time in which the cover was suppressed
    // The one common popup. It shows when its order is not below that of the one that shows now. Without an
    // action OK only closes it; a cancel button is there only with its action.
    virtual void ShowCommonPopup(const std::string& text, Action ok, Action cancel, int32_t order) = 0;

    void ShowRestartPopup(const std::string& text) {
        ShowCommonPopup(text, [this] { RestartGame(); }, nullptr, 2);
    }

    virtual bool IsTopSlidePlaying() const { return false; }
    virtual void ShowTopSlide(const std::string& text, bool isInfinite) {}
    virtual void RefreshTopSlide(const std::string& text) {}
    virtual void HideTopSlide() {}

    // ---- the program and the device ----

    virtual bool IsInternetReachable() const { return true; }
    virtual std::string DeviceId() const = 0;
    virtual SceneType CurrentScene() const = 0;
    virtual void SetServerTime(DateTime now) = 0;  // asked for with InfoManager::Now()
    virtual void RestartGame() = 0;                // at the start of the next frame
    virtual void GotoMarketURL() = 0;

    // ---- the player ----

    virtual bool IsLoginComplete() const = 0;
    virtual uint32_t PlayerId() const = 0;  // 0 without one
    virtual void ShowToBattleRoom(const PacketPtr& packet) {}

    // ---- a lost connection ----

    // At once: nobody is logged in any more, and what a new login would lose is kept.
    virtual void NoteDisconnect() = 0;
    // In the next frame. The latest failure that the server told before is Success when it told none. A
    // request that waited has been ended with that failure, or as expired.
    virtual void Reconnect(ResultCode latestError, bool wasAsking) = 0;
};

}  // namespace vyr

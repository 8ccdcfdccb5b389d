// The base of all screens of the lobby. A screen says what stands around it and what its back button does;
// the base sets the lobby up for it, plays its entry and then the help that is shown once.
//
//   struct LobbyGachaManager : LobbyScene {
//       SceneType Type() const override { return SceneType::LobbyGacha; }
//       …
//       void InitDetail() override;     // its parts are awake
//   };
//   Scenes::Define<LobbyGachaManager>("LobbyGacha");
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "data/enums/HelpType.h"
#include "data/enums/SceneType.h"
#include "engine/Component.h"
#include "lobby/shell/ShowLobbyContainerType.h"

namespace vyr {

class LobbyScene : public Component {
  public:
    using Action = std::function<void()>;

    // ---- what a screen says ----
    virtual SceneType Type() const = 0;
    virtual ShowLobbyContainerType ShowLobbyMenuType() const = 0;
    virtual std::string BackMainText() const = 0;
    virtual std::string BackSubText() const = 0;
    virtual void InitDetail() = 0;  // builds the screen, before the lobby is set up for it
    virtual void BackDetail();      // the back button; otherwise the player leaves this screen
    // Until the tutorial is over: whether nothing can be touched before the entry has ended.
    virtual bool IsLockTimeLineEnd() const { return false; }
    virtual int32_t GetTimelineId() const { return 0; }            // which of its entries is played
    virtual bool IsHideBottomMenu() const { return false; }        // a handle brings it back
    virtual bool IsHideSceneChangeAtInit() const { return true; }  // false: it takes the cover away itself
    virtual PropertyType GetShowEtcPropertyType() const { return PropertyType::None; }  // in place of stamina
    virtual void SetBaseDetail() {}          // whenever the lobby has been set up for it
    virtual void DailyReset() {}             // a new day; the screen goes on
    virtual void CurrentRefresh() {}         // it is the top one again, or something on it has changed
    virtual void LobbyButtonBackDetail() {}  // the player leaves by the main menu
    virtual bool IsPlayVoice() const { return true; }
    virtual void AfterHelpPopupCheck() {}  // the help that is shown once is closed, or was not due
    virtual void TimeLineEndAction() {}    // the entry has ended
    virtual HelpType GetHelpType() const { return HelpType::None; }
    virtual int32_t GetHelpId() const { return 0; }
    // Something of its own stands behind it, drawn by another camera; otherwise the hall does.
    virtual bool HasWorldBehind() const { return false; }
    // A ground of its own covers the hall, 2400 wide and up to the header.
    virtual bool HasGround() const { return false; }
    virtual bool IsScreenLock() const { return false; }  // it is busy: the main menu does nothing
    // The player wants to leave by the main menu. A screen with unsaved changes asks first, runs `leave` when
    // the player agrees, and answers true.
    virtual bool AskBeforeLeaving(Action leave) { return false; }
    virtual bool ShowStoreTab(StoreTabType tab) { return false; }  // true: it sells that itself

    // ---- what the lobby does with it ----
    bool IsTimelineEnd() const { return _isTimelineEnd; }
    // No other screen, popup or chat lies over it or is about to. What opens by itself waits for this:
    //   co_await Until([this] { return IsFree(); });
    bool IsFree() const;
    void SetBase(bool isSceneChangeHideCheck);
    void SetBackRefresh(Action action) { _backRefreshAction = std::move(action); }
    const Action& GetBackRefreshAction() const { return _backRefreshAction; }
    void BackRefresh();  // it is the top one again
    void FinishEntry();  // its animation was cut short, and the screen stays: what waits for its end goes on
    void SetRootObjOn(bool isOn);
    HelpType GetHelpTypeWithListCheck() const;
    int32_t GetHelpIdWithListCheck() const;

    Child<Object> NAMED(rootObj);  // all that is seen of the screen

  protected:
    // What the mouse wheel does to the world behind the screen, told as two fingers that move apart, in
    // screens.
    float WheelSpread() const;
    void OnReady() override;

  private:
    void TimelineEnd();
    void PlayTutorial();  // its step on this screen, if one is due

    Action _backRefreshAction;
    bool _isTimelineEnd = false;
};

}  // namespace vyr

// What the player's state and the client's rules ask of the program around them: popups, covers, scenes,
// stored settings. The shell fills it; tests bring their own.
//
// Changes of the player are not told here: see PlayerNews.h. The defaults are those of a program without
// screens.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "client/RewardGoodShowData.h"
#include "client/scenes/ISceneArg.h"
#include "core/common/Collections.h"
#include "data/enums/HelpType.h"
#include "data/enums/PlayerPrefKey.h"
#include "data/enums/PopupType.h"
#include "data/enums/SceneType.h"

namespace engine {
class Picture;
}

namespace vyr {

struct QuestInstance;

class ClientHost {
  public:
    using Action = std::function<void()>;

    ClientHost();  // from now on the one that is asked
    virtual ~ClientHost();
    ClientHost(const ClientHost&) = delete;
    static ClientHost& Get();  // a NullError outside the program's life

    // ---- popups and covers ----

    virtual void ShowToast(const std::string& text) {}  // a refusal
    virtual void ShowNews(const std::string& text) {}   // what was done
    // With one button, or with two where there is something to cancel. It shows when its order is not below
    // that of the one that shows now.
    virtual void ShowCommonPopup(const std::string& title, const std::string& text, Action ok,
                                 Action cancel = {}, int32_t order = 0) {}
    // The same popup with other words on its buttons.
    virtual void ShowQuestion(const std::string& title, const std::string& text, const std::string& okText,
                              Action ok, const std::string& cancelText, Action cancel) {}
    virtual void ShowLoading() {}
    virtual void CloseLoading() {}
    virtual void SetScreenLock(bool isLocked) {}  // a switch, no counter
    // The common show of what was gained. Without goods it ends at once.
    virtual void ShowReward(const std::vector<RewardGoodShowData>& goods, Action end) { end(); }
    virtual void ShowPopup(PopupType type) {}
    virtual void ShowHelpPopup(HelpType type, int32_t id, Action close) { close(); }
    virtual void ShowCurrentHelp() {}  // of the screen that is open
    virtual void ShowClanChat() {}     // the chat's global channel, with the clan
    virtual void ShowQuestProgress(const Array<std::shared_ptr<QuestInstance>>& quests) {}

    // One of the pictures that tables name: "ClanMark/clanmark_3".
    virtual void SetExternalTexture(Picture& picture, const std::string& path) {}

    // ---- scenes ----

    virtual SceneType CurrentScene() const { return SceneType::FirstDummy; }
    virtual void ChangeLobbyScene(SceneType scene, ISceneArg arg) {}  // in place of all that are open
    // On top of the open one; back runs when it closes again.
    virtual void AddLobbyScene(SceneType scene, ISceneArg arg, Action back) {}
    virtual bool IsDailyCheckGacha(uint32_t scheduleId) const { return false; }  // it was looked at today
    virtual void DropQuestHighlights() {}  // those that wait for the screen that a quest leads to

    // ---- the program ----

    virtual bool IsLoginComplete() const { return true; }  // false also while a lost connection comes back
    virtual void RestartGame() {}      // at the start of the next frame
    virtual void BeginNewDay() {}      // notices and alarms that were seen count as new
    virtual void NoteTutorialEnd() {}  // tells the measurement service, and remembers it on this device
    virtual void GotoMarketURL() {}
    virtual void GotoCsUrl() {}
    virtual void RefreshServerTime(Action end) { end(); }
    // Whose rooms were visited by chance since it last restarted.
    virtual std::vector<uint32_t>& VisitPlayerIdList() { return _visitPlayerIdList; }

    // ---- stored settings; lists and maps are stored as JSON ----

    virtual std::string LoadSetting(PlayerPrefKey key) const { return {}; }  // empty when there is none
    virtual void SaveSetting(PlayerPrefKey key, const std::string& text) {}
    virtual void DeleteSetting(PlayerPrefKey key) {}
    // The squad with which the player played that kind of match last.
    virtual DeckType GetLastDeckType(BattleType type) const { return DeckType::Normal_1; }

  private:
    std::vector<uint32_t> _visitPlayerIdList;
};

}  // namespace vyr

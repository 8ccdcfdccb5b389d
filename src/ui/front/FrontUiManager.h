// What lies over every screen: messages, covers, rewards, and the back key. It survives changes of scenes and
// is made at its first use.
//
//     FrontUiManager::ShowToast(LanguageKey::CheckNetwork);
//     FrontUiManager::ShowCommonPopup(title, text, Bound(this, &Page::Buy), nullptr);  // OK and Cancel
//     FrontUiManager::ShowCommonReward(gains, Bound(this, &Page::Refresh));
//
// Actions may be none. They come when their popup has gone.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/enums/HelpType.h"
#include "data/enums/PopupRewardType.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

class CommonItemIcon;
class FrontUiBackKey;
class FrontUiLoading;
class FrontUiQuestProgress;
class FrontUiSceneChange;
class FrontUiSleepMode;
class FrontUiToast;
class FrontUiTopSlide;
class FrontUiTouchEffect;
class PopupGroup;
class ScreenFill;
class TouchCover;
class StageInfo;
struct Gains;
struct QuestInstance;
enum class LanguageKey : int32_t;

// All that the common popup can show.
struct CommonPopupValues {
    std::string title, text;
    std::string okText, cancelText;  // empty: "OK", "Cancel"
    std::function<void()> ok, cancel;
    bool hasCancel = false;
    std::string sign;         // a sprite; empty: a warning, where something can't be refused
    PropertyType property{};  // whose balance is shown; None: no balance
    int order = 1;
    // The message goes with it. None: a question goes with its screen, anything else stays.
    std::optional<Ref<Component>> owner;
};

class FrontUiManager : public Component {
  public:
    using Action = std::function<void()>;
    static FrontUiManager* GetInstance();  // made at its first use
    static void DestroySelf();             // the next use makes a new one

    // ---- messages ----

    static void ShowToast(std::string_view text);  // a refusal
    static void ShowToast(LanguageKey text);
    static void ShowNews(std::string_view text);  // what was done, in the same place
    static void ShowNews(LanguageKey text);
    // One popup for all questions and messages. It shows when its order is not below that of the one that
    // shows now, which it then replaces. The first form has one button, the second also "Cancel".
    static void ShowCommonPopup(std::string_view title, std::string_view text, Action ok = {}, int order = 1);
    static void ShowCommonPopup(std::string_view title, std::string_view text, Action ok, Action cancel,
                                int order = 1);
    static void ShowCommonPopup(CommonPopupValues values);
    static void WithdrawCommonPopup(std::string_view text);  // a question that has lost its sense
    // A line that runs in from above. An infinite one stays until it is hidden.
    static void ShowTopSlide(std::string_view text, bool isInfinite);
    static void RefreshTopSlideInfiniteText(std::string_view text);

    // ---- what stops the player for a moment ----

    // A plain switch, not counted. Common popups can be touched all the same.
    static void SetScreenLock(bool isLocked);
    static bool IsScreenLocked();
    static void ShowLoading();
    static void CloseLoading();
    static void SetIgnoreLoading(bool isIgnored);  // ShowLoading does nothing meanwhile
    static void SetEscapeKeyLock(bool isLocked);   // the back key does nothing meanwhile
    static void PlayBlink();

    // ---- popups that belong to no screen ----

    // Without goods nothing shows, and `closed` runs at once. Those at `bonusIndexes` are marked.
    static void ShowCommonReward(const Gains& gains, Action closed = {}, PopupRewardType type = {},
                                 std::vector<int> bonusIndexes = {});
    static void ShowItemDetailPopup(const CommonItemIcon& icon);
    static void ShowItemDetailPopup(GoodType type, int32_t typeValue1, int32_t typeValue2);
    static bool CloseItemDetailPopup();  // false when none shows
    static void CloseScreenPopups();     // what was to be read about the screen that ends
    static void ShowHelpPopup(HelpType type, int32_t id = 0, Action hidden = {});
    static void ShowGuideHelpPopup(std::vector<int32_t> pictureIds, Action hidden = {});
    // Before a match: the stage's stars and its squad, or how a tournament goes.
    static void ShowBattleOptionPopup(const StageInfo& stage, int32_t clearStar);
    static void ShowBattleOptionPopup();
    // The new level and what it brings, then the contents that it opens.
    static void ShowPlayerLevelUp(Action closed = {});
    // False when there is no such dialogue: a toast says so, and `finished` never runs.
    static bool ShowDialogue(int32_t id, Action finished);

    static void AddQuestProgress(const std::vector<std::shared_ptr<QuestInstance>>& quests);
    static void SetShowTouchEffect(bool isShown);
    // While the tutorial covers the screen, messages of a lost connection must show above it.
    static void RaiseOverTutorial(bool isRaised);

    // From the lowest to the topmost.
    Child<PopupGroup> NAMED(popups);  // rewards, details, help and level-ups
    Child<FrontUiQuestProgress> NAMED(questProgress);
    Child<FrontUiSceneChange> NAMED(sceneChange);
    Child<TouchCover> NAMED(screenLock, StartsOff);
    Child<FrontUiLoading> NAMED(loading, StartsOff);
    Child<FrontUiTopSlide> NAMED(topSlide);
    Child<PopupGroup> NAMED(messages);  // the common popup
    Child<FrontUiToast> NAMED(toast);
    Child<FrontUiSleepMode> NAMED(sleepMode, StartsOff);
    Child<FrontUiTouchEffect> NAMED(touchEffect);
    Child<ScreenFill> NAMED(blink, StartsOff);

    void OnWake() override;

    // ---- nobody uses these so far ----

    static void SetCommonPopupTextColor(Color color);  // of the one that shows

  private:
    void RefreshLock();

    Child<Camera> NAMED(_camera);
    Beside<FrontUiBackKey> NAMED(_backKey);

    friend class ScreenLock;
    static Ref<FrontUiManager> _instance;
    int _holders = 0;  // of ScreenLock
    bool _isLocked = false, _isLoadingIgnored = false;
};

// Holds the screen locked for as long as it lives, whatever others do meanwhile:
//
//     ScreenLock lock;
//     co_await CoPlay();
class ScreenLock {
  public:
    ScreenLock();
    ~ScreenLock();
    ScreenLock(const ScreenLock&) = delete;
    ScreenLock& operator=(const ScreenLock&) = delete;

  private:
    Ref<FrontUiManager> _front;
};

}  // namespace vyr

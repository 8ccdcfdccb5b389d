// What the screens of a player and of a coach have in common: arrows and a swipe lead to the next one, and
// there is a tab for each way in which they grow.
//
// Each tab is a LobbyCharacterUpgrade. Those without one open another screen, or say that they aren't there.
#pragma once
#include <span>
#include <vector>

#include "data/enums/AlarmType.h"
#include "data/enums/SceneArgTypes.h"
#include "lobby/character/detail/Grower.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Picture;
class Widget;
}  // namespace engine

namespace vyr {

class LobbyCharacterUpgrade;
class TabRow;
enum class LanguageKey : int32_t;

class CharacterScreen : public LobbyScene {
  public:
    using UpgradeType = CharacterUpgradeType;

    bool IsHideBottomMenu() const override { return true; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    void CurrentRefresh() override;
    void TimeLineEndAction() override;

    // ---- for its tabs ----
    virtual Grower Select() const = 0;                           // who shows, as the player has them now
    virtual void Refresh(bool isUseTween) = 0;                   // all that is told of them beside the tab
    virtual void ShowExp(int32_t exp, int32_t prevOverall) = 0;  // as they are with so much experience
    virtual void ShowStatUp(const Grower& before) {}             // what has risen since
    virtual bool IsStatUpPlaying() const { return false; }
    virtual void SetOverallDelay(float seconds) = 0;  // of the next celebration of their strength, once
    virtual void HoldFigure(bool isHeld) = 0;         // it stands still, for a show
    virtual Object* EffectObj() const = 0;            // where their level-up plays
    void ClickPrevious() { ChangeCharacter(-1); }
    void ClickNext() { ChangeCharacter(1); }

  protected:
    struct Tab {
        UpgradeType Type{};
        LanguageKey Name{};
        const char* Picture = "";
        AlarmType Alarm{};
    };

    // For InitDetail: first whom it steps through, then, when its own parts are ready, the tabs.
    void Begin(std::vector<uint64_t> ids, uint64_t firstId);
    void ShowTabs(std::span<const Tab> shown, UpgradeType first);
    uint64_t SelectId() const { return _ids.at(static_cast<size_t>(_index)); }

    virtual const Children<LobbyCharacterUpgrade>& Upgrades() const = 0;
    virtual Object* ViewerObj() const = 0;  // what a tab that needs the whole screen hides
    virtual void ShowCharacter() = 0;       // it is another one
    virtual int32_t TimelineOf(UpgradeType type) const { return static_cast<int32_t>(type); }
    virtual void OpenElsewhere(UpgradeType type) {}  // a tab without an upgrade
    LobbyCharacterUpgrade* GetUpgrade(UpgradeType type) const;

    Child<Picture> NAMED(bgTexture, Inside(rootObj));  // in the colour of their kind
    Child<Widget> NAMED(stageObj, Inside(rootObj));    // all but the ground

  private:
    void FitToScreen();
    void ChangeCharacter(int changeIndex);
    int TabOf(UpgradeType type) const;
    void ClickTab(int index);
    void SelectUpgradeTab(UpgradeType type);
    void UpdateUpgradeViewer();
    void PlayTimeline();
    void ListenToSwipes();
    void ReleaseBg();

    std::vector<uint64_t> _ids;
    int _index = 0;
    std::span<const Tab> _tabs;
    UpgradeType _currentUpgradeType{};
    glm::vec2 _startTouchPos{0.0f}, _endTouchPos{0.0f};

    Child<TouchBox> NAMED(swipeArea, Inside(stageObj));
    Click NAMED(previousButton, &CharacterScreen::ClickPrevious, Inside(stageObj));
    Click NAMED(nextButton, &CharacterScreen::ClickNext, Inside(stageObj));
    Child<TabRow> NAMED(tabs, Inside(stageObj));
};

}  // namespace vyr

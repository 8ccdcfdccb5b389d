// One of the player's units: its figure and stats, and a tab for each way in which it grows. Arrows and a
// swipe lead to the next one.
//
// Each tab is a LobbyCharacterUpgrade; those that do not exist yet say so.
#pragma once
#include <memory>
#include <vector>

#include "data/enums/SceneArgTypes.h"
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Picture;
class Widget;
}  // namespace engine

namespace vyr {

class CommonUnitStatUp;
class LobbyCharacterBase;
class LobbyCharacterUpgrade;
class LobbyCharacterUpgradeLevel;
class LobbyCharacterUpgradeRank;
class TabRow;
class UnitInstance;

class LobbyCharacterManager : public LobbyScene {
  public:
    using UpgradeType = CharacterUpgradeType;

    SceneType Type() const override { return SceneType::LobbyCharacter; }
    bool IsHideBottomMenu() const override { return true; }
    int32_t GetTimelineId() const override;
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "PLAYER"; }
    HelpType GetHelpType() const override { return HelpType::UnitDetail; }
    void InitDetail() override;
    void BackDetail() override;
    void CurrentRefresh() override;
    void TimeLineEndAction() override;

    // ---- for its tabs ----
    std::shared_ptr<UnitInstance> SelectUnit() const;  // as the player has it now
    void ShowStatUp(const UnitInstance& before, const UnitInstance& after);

  private:
    Child<Picture> NAMED(bgTexture, Inside(rootObj));  // in the colour of the unit's kind
    Child<Widget> NAMED(stageObj, Inside(rootObj));    // all but the ground

  public:
    Child<LobbyCharacterBase> NAMED(characterViewer, Inside(stageObj));

  private:
    void FitToScreen();
    void ListUnits();
    void ShowUnit();
    void ChangeUnit(int changeIndex);
    void ClickPrevious() { ChangeUnit(-1); }
    void ClickNext() { ChangeUnit(1); }

    void InitTabs();
    bool IsOpen(UpgradeType type) const;
    void ClickTab(int index);
    LobbyCharacterUpgrade* GetUpgrade(UpgradeType type) const;
    void SelectUpgradeTab(UpgradeType type);
    void UpdateUpgradeViewer();
    void PlayTimeline();

    void ListenToSwipes();
    void ReleaseBg();

    std::vector<uint64_t> _bornedUnitIdList;
    int _currentUnitIndex = 0;
    UpgradeType _currentUpgradeType{};
    Ref<CommonUnitStatUp> _statUp;
    glm::vec2 _startTouchPos{0.0f}, _endTouchPos{0.0f};

    Child<TouchBox> NAMED(swipeArea, Inside(stageObj));
    Click NAMED(previousButton, &LobbyCharacterManager::ClickPrevious, Inside(stageObj));
    Click NAMED(nextButton, &LobbyCharacterManager::ClickNext, Inside(stageObj));
    Child<TabRow> NAMED(tabs, Inside(stageObj));
    Child<Object> NAMED(upgradeObj, Inside(stageObj));
    Children<LobbyCharacterUpgrade> NAMED(characterUpgrades, Each<LobbyCharacterUpgradeLevel, LobbyCharacterUpgradeRank>(),
                                          Inside(upgradeObj));
};

}  // namespace vyr

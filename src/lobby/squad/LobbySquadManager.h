// Forms a squad: for a match, which then starts from here, or by itself from the menu.
//
//   lobby->AddLobbyScene(SceneType::LobbySquad, SceneLobbySquadArg{BattleType::Story, &stage, 0, 0, 0,
//   start}, back);
//
// It changes a copy of the squad, TempDeck. The server gets it when the player leaves, goes on to another
// squad or starts the match. What matches against others have beside the squad is a SquadPanel.
#pragma once
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "client/scenes/SceneArgs.h"
#include "client/units/SavedSquads.h"
#include "data/records/DeckInstance.h"
#include "lobby/shell/LobbyScene.h"
#include "lobby/squad/LobbySquadUnitSelect.h"
#include "lobby/squad/SquadPanel.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Picture;
class ScrollView;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class CommonCoachIcon;
class LobbySquadCheat;
class LobbySquadDeckTypeObj;
class LobbySquadPvP;
class LobbySquadRealtimePvP;
class LobbySquadRealtimePvPFriendship;
class LobbySquadSelectBtnObj;
class LobbySquadStageAutoBtn;
class LobbySquadStart;
class LobbySquadUnitIcon;
class LobbySquadUnitInven;
class LobbySquadUnitObj;
class LobbySquadUnitPressSelect;
enum class LanguageKey : int32_t;

class LobbySquadManager : public LobbyScene {
  public:
    // There the player puts one of its players on the court himself: who lacks him borrows him.
    static constexpr int32_t FirstStage = 110101;

    SceneType Type() const override { return SceneType::LobbySquad; }
    bool IsHideBottomMenu() const override { return true; }
    bool IsHideSceneChangeAtInit() const override { return false; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override;
    HelpType GetHelpType() const override;
    bool HasGround() const override { return true; }
    bool IsScreenLock() const override { return !TempDeck; }  // the first squad has not come yet
    bool AskBeforeLeaving(Action leave) override;
    void DailyReset() override;
    void CurrentRefresh() override;
    void InitDetail() override;
    void BackDetail() override;
    void OnDestroy() override;

    // ---- for its parts ----

    std::shared_ptr<DeckInstance> TempDeck;
    const SceneLobbySquadArg& Arg() const { return _arg; }
    bool IsDeckChanged() const;
    // Saves what was changed; then, or when there is nothing to save, goes on. What the server refuses is
    // told, and the screen stays as it is.
    void DeckChangeCheck(Action endAction);
    void RefreshDeck();
    // Another squad, completed first. What was changed in this one is saved, or lost.
    void UpdateDeck(vyr::DeckType type, bool isSaving, Action shown = {});
    int32_t StageClearStar() const;
    int32_t ActEventBonusOf(const UnitInstance& unit) const;  // more gold, in percent

    // ---- for its panel ----

    void ShowSquad(Action back);  // with a way back to the panel
    void HideSquad();
    bool IsSquadShown() const;
    void ShowGround(bool isShown);  // not where the panel has its own
    void SetStart(LanguageKey label, Action start);

    // ---- who is chosen, and where he can go (LobbySquadEditing.cpp) ----

    LobbySquadUnitSelect::ClickAction ClickAction();
    const UnitInstance* SelectedUnit() const;  // none when nobody is
    PositionSelectAbleType StateInList(const UnitInstance& unit) const;
    void ClearSelectUnit();
    void RemoveUnit(uint64_t unitId);
    void SetCarrying(bool isCarrying);
    void HideListButtons();
    void RefreshAllUnitStat();
    CharacterOrderType InvenOrderType() const;

  private:
    struct Selection {
        int DeckIndex = -1;
        std::shared_ptr<const UnitInstance> Unit;
        SquadFixedType Fixed{};
    };
    std::vector<LobbySquadUnitSelect*> DeckUnitList() const;  // by their place in the squad
    bool IsUsedPlace(int deckIndex) const;
    void ClickUnit(LobbySquadUnitSelect& place, bool isPress);
    void Select(LobbySquadUnitSelect& place, bool isPress);
    void ShowTargets();
    void ClickTarget(const LobbySquadUnitSelect& target);
    void Move(const LobbySquadUnitSelect& target);
    bool IsTooTired(const UnitInstance& unit) const;
    void ShowChangeEffect(const std::vector<uint64_t>& changedUnitIds);
    Routine CoConditionEffectCheck(std::vector<Ref<LobbySquadUnitSelect>> places);

    void FitToScreen();
    SquadPurpose PurposeOf(vyr::DeckType type) const;
    vyr::DeckType FirstDeckType() const;
    void MakePanel();
    void ClearTempDeck();
    void DeckCheckInit(bool isReady);
    void ShowDeckTypes();
    void ClickDeckTypeBtn(int index);
    void UpdateDeckType(vyr::DeckType type);

    void RefreshSelectDeckAll(bool isResetInvenScroll);
    void RefreshSelectDeck();
    void ShowPlace(LobbySquadUnitSelect& place);
    void RefreshSelectDeckCoach();
    void ShowActEventBonus();

    bool IsTeamLocked() const;  // and says so
    bool IsReadyToPlay() const;
    void TellRoom(vyr::DeckType type);

    // ---- saving the squad, and the way back (LobbySquadLeaving.cpp) ----

    static bool HasVersionOf(const UnitInfo& info);
    void LendUnit();
    void TakeBackLentUnit();
    bool DropSelection();
    void Leave();
    void GoBackToDayDungeon();
    void GoBackToEvent();

    void ClickChangeCoachBtn();
    void ClickChangeSchoolBtn();
    void ClickDeckNameChangeBtn();
    void ClickShowStageInfo();
    void ClickActEventBonus();
    void ClickAutoSettingBtn();
    void ClickBuffConditionBtn();

    SceneLobbySquadArg _arg;
    vyr::DeckType _currentDeckType{};
    std::shared_ptr<DeckInstance> _autoSettingDeck;
    std::optional<Selection> _selection;
    SquadLineup _lineup;  // as it was when somebody was chosen
    RoutineHandle _conditionShow;
    Rows<LobbySquadDeckTypeObj> _deckTypes;
    Ref<CommonCoachIcon> _coachIcon;

    Child<Sprite> NAMED(groundSprite, Inside(rootObj));
    Click NAMED(groundButton, &LobbySquadManager::ClearSelectUnit, Inside(rootObj));  // beside all else

    // In the header.
    Child<ScrollView> NAMED(deckView, Inside(rootObj));
    Child<Grid> NAMED(deckRow, Inside(deckView));
    Template<LobbySquadDeckTypeObj> NAMED(deckPattern, Inside(deckRow));
    Click NAMED(deckNameButton, &LobbySquadManager::ClickDeckNameChangeBtn, Inside(rootObj));
    Child<Label> NAMED(deckNameLabel, Inside(deckNameButton));

    Child<Widget> NAMED(squadObj, Inside(rootObj));  // the left part
    Child<Widget> NAMED(overallObj, Inside(squadObj));
    Child<Label> NAMED(squadAtkLabel, Inside(overallObj));
    Child<Label> NAMED(squadDefLabel, Inside(overallObj));

    Child<Widget> NAMED(schoolObj, Inside(squadObj));
    Child<Picture> NAMED(schoolTexture, Inside(schoolObj));
    Child<Label> NAMED(schoolLabel, Inside(schoolObj));
    Click NAMED(schoolChangeButton, &LobbySquadManager::ClickChangeSchoolBtn, Inside(schoolObj));
    Child<Label> NAMED(schoolFixedLabel, Inside(schoolObj));

    Child<Widget> NAMED(coachObj, Inside(squadObj));
    Child<Object> NAMED(coachIconObj, Inside(coachObj));
    Child<Label> NAMED(coachLabel, Inside(coachObj));
    Child<Label> NAMED(coachBuffLabel, Inside(coachObj));
    Click NAMED(coachChangeButton, &LobbySquadManager::ClickChangeCoachBtn, Inside(coachObj));
    Child<Label> NAMED(coachFixedLabel, Inside(coachObj));

    Children<LobbySquadUnitObj> NAMED(unitObjMains, 6, Inside(squadObj));
    Child<Widget> NAMED(benchObj, Inside(squadObj));
    Children<LobbySquadUnitIcon> NAMED(iconObjs, 6, Inside(benchObj));

    Click NAMED(autoSettingButton, &LobbySquadManager::ClickAutoSettingBtn, Inside(squadObj));
    Click NAMED(buffConditionButton, &LobbySquadManager::ClickBuffConditionBtn, Inside(squadObj));
    Click NAMED(stageInfoButton, &LobbySquadManager::ClickShowStageInfo, Inside(squadObj));
    Click NAMED(actEventBonusButton, &LobbySquadManager::ClickActEventBonus, Inside(squadObj), StartsOff);
    Child<Label> NAMED(actEventBonusLabel, Inside(actEventBonusButton));
    Child<LobbySquadStageAutoBtn> NAMED(stageAutoButton, Inside(squadObj));
    Child<LobbySquadStart> NAMED(start, Inside(squadObj));
    Child<LobbySquadCheat> NAMED(cheat, Inside(squadObj), StartsOff);
    Child<LobbySquadUnitInven> NAMED(unitInven, Inside(rootObj));
    Child<LobbySquadSelectBtnObj> NAMED(selectBtnObj, Inside(rootObj));

    Choice<SquadPanel> NAMED(panel,
                             Each<LobbySquadPvP, LobbySquadRealtimePvP, LobbySquadRealtimePvPFriendship>(),
                             Inside(rootObj));

  public:
    Child<LobbySquadUnitPressSelect> NAMED(pressSelect, Inside(rootObj));
};

}  // namespace vyr

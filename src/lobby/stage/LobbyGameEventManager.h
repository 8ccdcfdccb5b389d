// The stages of an act event, and the player whom the event lets one recruit for enough pieces.
#pragma once
#include "lobby/stage/StageSetScreen.h"

namespace engine {
class ProgressBar;
}

namespace vyr {

// These are only named here so that the members below can refer to them; code that uses what is
// inside them has to include their own headers.
class CommonUnitAnimator;
class LobbyCharacterStatGraph;
class UnitInfo;
struct Gains;

class LobbyGameEventManager : public StageSetScreen {
  public:
    SceneType Type() const override { return SceneType::LobbyGameEvent; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "EVENT"; }
    HelpType GetHelpType() const override { return HelpType::SpecialEvent; }
    int32_t GetHelpId() const override;
    // RefreshDetail is protected, so this public override is what lets a refresh from outside
    // reach it.
    void CurrentRefresh() override { RefreshDetail(); }
    void BackDetail() override;
    void TimeLineEndAction() override;

  protected:
    StageEntrance Entrance(const StageInfo* stage) const override;
    std::vector<Acts> Difficulties() const override;
    std::string SetName() const override;
    DateTime EndDate() const override;
    LanguageKey InfoText() const override;
    WorldEntranceType RowType() const override { return WorldEntranceType::SpecialEvent; }
    std::string Place() const override { return "event"; }
    int32_t TakeOpened() override;
    int32_t TakeChosen() override;
    void FetchClears(std::function<void()> end) override;
    void RefreshDetail() override;  // the unit, its pieces and the event's coins

  private:
    const ActEventInfo* Event() const;  // none without a schedule
    const ActEventInfo::EventCategory* Category() const;
    // The result can be null even when Event() is not, so test it on its own; ShowPieces takes a
    // reference and needs one that exists.
    const ActEventInfo::UnitMake* Make() const;  // not every event has one

    void ClickUnitInfoBtn();
    void ClickUnitMakeBtn();
    void RequestMakeUnit();
    void ResultActEventMakeUnit(const Gains& gains);
    void ClickActEventStoreBtn();
    void ClickBonus();

    void ShowMakeUnit(const UnitInfo& unit);
    void ShowPieces(const ActEventInfo::UnitMake& make);

    int32_t _shownUnit = 0;
    Ref<CommonEffect> _makeGlow;

    Child<Label> NAMED(periodLabel, Inside(rootObj));
    Click NAMED(bonusButton, &LobbyGameEventManager::ClickBonus, Inside(rootObj));
    Child<Label> NAMED(actEventGoldLabel, Inside(rootObj));
    Click NAMED(storeButton, &LobbyGameEventManager::ClickActEventStoreBtn, Inside(rootObj));
    // Starts off, since an event may have no unit to make. The whole unit block, from the animator
    // to the make button, hangs inside it, so switching this one object shows or hides all of it,
    // clicks included. A new unit widget belongs in here too; the period, the bonus, the coins and
    // the store sit in rootObj and do not depend on it.
    Child<Object> NAMED(unitObj, Inside(rootObj), StartsOff);
    Child<CommonUnitAnimator> NAMED(unitAnimator, Inside(unitObj));
    Click NAMED(unitInfoButton, &LobbyGameEventManager::ClickUnitInfoBtn, Inside(unitObj));
    Child<Label> NAMED(unitNameLabel, Inside(unitObj));
    Child<Label> NAMED(unitPositionLabel, Inside(unitObj));
    Child<Label> NAMED(unitOverallLabel, Inside(unitObj));
    Child<LobbyCharacterStatGraph> NAMED(unitGraph, Inside(unitObj));
    // Six labels are bound, so whatever fills them must keep its index from 0 to 5.
    Children<Label> NAMED(graphStatLabels, 6, Inside(unitObj));
    Child<Label> NAMED(unitAtkLabel, Inside(unitObj));
    Child<Label> NAMED(unitDefLabel, Inside(unitObj));
    Child<ProgressBar> NAMED(unitPieceProgress, Inside(unitObj));
    Child<Label> NAMED(unitPieceCountLabel, Inside(unitObj));
    Click NAMED(makeButton, &LobbyGameEventManager::ClickUnitMakeBtn, Inside(unitObj));
    // Hangs in the button rather than directly in unitObj, so it moves and hides with the button.
    Child<Label> NAMED(makeLabel, Inside(makeButton));
};

}  // namespace vyr

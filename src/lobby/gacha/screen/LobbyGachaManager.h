// The screen of the draws: a tab for each that runs now, what it favours, what it costs, and how far its bar
// has filled.
//
//   lobby->AddLobbyScene(SceneType::LobbyGacha, SceneLobbyGachaArg{.InitScheduleId = id});
#pragma once
#include <memory>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class Countdown;
class GachaBackdrop;
class GachaInfo;
class LobbyGachaCoachPickUp;
class LobbyGachaEquipment;
class LobbyGachaHavePropertyObj;
class LobbyGachaMileageReward;
class LobbyGachaPickup;
class LobbyGachaSkill;
class LobbyGachaUnitPickUp;
class Price;
class ScrollTabRow;

// InitDetail has to run before the rest. UpdateTab indexes the list that it loads, and
// GetCurrentPickUpIndex and IsSingleTab read CurrentSchedule without asking whether it is set.
class LobbyGachaManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyGacha; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "DRAW"; }
    bool IsHideBottomMenu() const override { return true; }
    HelpType GetHelpType() const override { return HelpType::Gacha; }
    void InitDetail() override;
    void BackDetail() override;
    // Leaving by the lobby button marks the draw as seen too, as BackDetail does.
    void LobbyButtonBackDetail() override { AddCheckCurrentGacha(); }
    void DailyReset() override;
    // A general refresh must not swap the item that the player is looking at.
    void CurrentRefresh() override { RefreshCurrentGachaFixPickUp(); }

    // Null until the first UpdateTab, which sets it together with CurrentInfo. Shared ownership
    // keeps it alive when the list is reloaded without it, so its id can still be read for the
    // seen mark.
    std::shared_ptr<GachaScheduleInstance> CurrentSchedule;
    // The table row for the ClassId of CurrentSchedule. It belongs to InfoManager's table and
    // isn't freed here.
    const GachaInfo* CurrentInfo = nullptr;

    // The index counts in the schedule list, not among the tabs, and must lie within it.
    void UpdateTab(int index, bool isUseTimeline);
    // The timeline is meant for a switch by hand: ClickTab asks for it, while the opening, the
    // resets and the callbacks don't.
    void RefreshCurrentGacha(bool isChangePickup, bool isUseTimeline);
    void RefreshCurrentGachaFixPickUp();
    int32_t GetCurrentPickUpIndex() const;  // of the goods in favour; -1: none
    static std::string GetPickUpChageText(GachaType type);
    void ScheduleUpdateCheck();  // the draws have changed: begins anew

  private:
    // Loads the list anew and rebuilds the tabs, so it serves the first opening and later updates
    // alike.
    void ShowSchedules(uint32_t initScheduleId);
    void ClickTab(int index);
    void PlayFocusVoice();
    void UpdateTabNewIcon();
    // Needs CurrentSchedule to be the draw that is being left, so it is called before a switch,
    // not after.
    void AddCheckCurrentGacha();
    bool IsSingleTab() const;  // it has no tab among the others
    LobbyGachaPickup* FindPiece() const;

    void ShowTitles();
    void ShowMoney();
    void ShowButtons();
    void ShowTimes();
    void ShowPointReset();
    void TellScheduleUpdate();
    void PlayEntry(LobbyGachaPickup& piece);

    void RequestGacha(GachaBuyType type);
    void ClickOnceGachaBtn();
    void ClickTenthGachaBtn() { RequestGacha(GachaBuyType::Tenth); }
    void ClickProbabilityBtn();
    void ClickShowGachaLog();
    void ClickPickUpChangeBtn();
    void ClickStoreBtn();

    // Own copy of the alarm manager's list, replaced as a whole by ShowSchedules. The tab indexes
    // and the current index below point into it, so they are reset along with it.
    std::vector<std::shared_ptr<GachaScheduleInstance>> _gachaScheduleList;
    std::vector<int> _tabIndexes;  // in that list, of each tab
    // Stays -1 until something of the present list has been shown.
    int _currentScheduleIndex = -1;
    // Made from havePattern, with one row for each kind of money that the draw can take.
    Rows<LobbyGachaHavePropertyObj> _havePropertyObjList;

    Child<GachaBackdrop> NAMED(bgTexture, Inside(rootObj));
    Child<Object> NAMED(pageObj, Inside(rootObj));
    Child<ScrollTabRow> NAMED(tabs, Inside(pageObj));
    Child<Object> NAMED(singleTabObj, Inside(pageObj));
    Child<Label> NAMED(singleTabLabel, Inside(singleTabObj));

    // At most one of these four is on show, as each refresh hides those that FindPiece didn't
    // return.
    Child<LobbyGachaUnitPickUp> NAMED(unitPickUp, Inside(pageObj));
    Child<LobbyGachaCoachPickUp> NAMED(coachPickUp, Inside(pageObj));
    Child<LobbyGachaEquipment> NAMED(equipment, Inside(pageObj));
    Child<LobbyGachaSkill> NAMED(skill, Inside(pageObj));

    Child<Label> NAMED(titleLabel, Inside(pageObj));
    Child<Label> NAMED(subTitleLabel, Inside(pageObj));
    Child<Label> NAMED(textLabel, Inside(pageObj));
    Child<Object> NAMED(timeGrid, Inside(pageObj));
    Child<Object> NAMED(openTimeObj, Inside(timeGrid));
    Child<Countdown> NAMED(openTime, Inside(openTimeObj));
    Child<Object> NAMED(pickUpTimeObj, Inside(timeGrid));
    // Can run out several times within one draw, since ShowTimes starts it again for every change.
    Child<Countdown> NAMED(pickUpTime, Inside(pickUpTimeObj));

    Child<LobbyGachaMileageReward> NAMED(mileageReward, Inside(pageObj));
    // Takes turns with the label below: this one needs points, the label needs none, so they
    // aren't switched on together.
    Child<Countdown> NAMED(pointResetTime, Inside(pageObj));
    Child<Label> NAMED(pointResetLabel, Inside(pageObj));

    Child<Object> NAMED(haveGrid, Inside(pageObj));
    Template<LobbyGachaHavePropertyObj> NAMED(havePattern, Inside(haveGrid));

    Click NAMED(onceButton, &LobbyGachaManager::ClickOnceGachaBtn, Inside(pageObj));
    Child<Price> NAMED(oncePrice, Inside(onceButton));
    Child<Object> NAMED(freeObj, Inside(onceButton));
    // Lies outside the button, so ShowButtons has to switch it along with freeObj.
    Child<Label> NAMED(freeResetLabel, Inside(pageObj));
    Click NAMED(tenthButton, &LobbyGachaManager::ClickTenthGachaBtn, Inside(pageObj));
    Child<Price> NAMED(tenthPrice, Inside(tenthButton));

    Child<Object> NAMED(sideObj, Inside(pageObj));
    Click NAMED(probabilityButton, &LobbyGachaManager::ClickProbabilityBtn, Inside(sideObj));
    Click NAMED(logButton, &LobbyGachaManager::ClickShowGachaLog, Inside(sideObj));
    Click NAMED(pickUpChangeButton, &LobbyGachaManager::ClickPickUpChangeBtn, Inside(sideObj));
    Child<Label> NAMED(pickUpChangeLabel, Inside(pickUpChangeButton));
    Click NAMED(storeButton, &LobbyGachaManager::ClickStoreBtn, Inside(sideObj));
    // Follows the same flag as storeButton, so the balance shows where the store can be reached.
    Child<Object> NAMED(mileageObj, Inside(sideObj));
    Child<Label> NAMED(mileageLabel, Inside(mileageObj));
};

}  // namespace vyr

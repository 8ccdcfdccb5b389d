// A draw that is sold as a package for some days: whom it can bring, grown up, and how often it can be
// bought.
//
//   lobby->ChangeLobbyScene(SceneType::LobbyPackageGacha, SceneLobbyPackageGacha{.ScheduleId = packageId});
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonUnitAnimator;
class CommonUnitIcon;
class Countdown;
class GachaInfo;
class PackageInfo;
class Price;
class StoreInfo;

// One card of the page: a unit at full growth, with a button into the character book. The manager
// makes the cards from unitDataPattern and places them by the table.
class LobbyPackageGachaUnitDataObj : public Component {
  public:
    void Set(int32_t unitClassId);

  private:
    void ClickInfoBtn();

    // Kept by Set for the info button, which opens the book at this unit.
    int32_t _unitClassId = 0;
    // Made by the first Set and used again by later ones.
    Ref<CommonUnitIcon> _unitIcon;

    Child<CommonUnitAnimator> NAMED(unitAnimator);
    Child<Object> NAMED(cardObj);
    Child<Object> NAMED(iconObj, Inside(cardObj));
    Child<Label> NAMED(nameLabel, Inside(cardObj));
    Child<Label> NAMED(atkLabel, Inside(cardObj));
    Child<Label> NAMED(defLabel, Inside(cardObj));
    Child<Object> NAMED(skillObj, Inside(cardObj));
    Child<Sprite> NAMED(skillSprite, Inside(skillObj));
    Child<Label> NAMED(skillLabel, Inside(skillObj));
    Click NAMED(infoButton, &LobbyPackageGachaUnitDataObj::ClickInfoBtn, Inside(cardObj));
};

// InitDetail fills the schedule, package, gacha and store row in that order, each found through an
// earlier one; the other methods only read them.
class LobbyPackageGachaManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyPackageGacha; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "DRAW"; }
    bool IsHideBottomMenu() const override { return true; }  // it would lie over the buttons
    void InitDetail() override;
    void BackDetail() override;
    // Renews the count, time, button and price; the units and texts set by InitDetail stay.
    void CurrentRefresh() override { Refresh(); }

  private:
    void ShowSchool(int32_t school);
    void ShowUnits();
    void Refresh();
    void ClickProbabilityBtn();
    void ClickGachaBtn();
    void Buy();

    // Null if the schedule was not found, and Refresh then does nothing.
    std::shared_ptr<PackageScheduleInstance> _packageSchedule;
    const PackageInfo* _packageInfo = nullptr;
    // Found through the package's first good; the show and the popup of chances both take it from
    // here.
    const GachaInfo* _gachaInfo = nullptr;
    // Null if no row sells it: the price is hidden and a tap gets the toast of an ended sale.
    const StoreInfo* _sale = nullptr;  // the store's row that sells it
    Rows<LobbyPackageGachaUnitDataObj> _objList;

    Child<Picture> NAMED(imgTexture, Inside(rootObj));
    Child<Object> NAMED(schoolObj, Inside(rootObj));
    Child<Picture> NAMED(schoolTexture, Inside(schoolObj));
    Child<Label> NAMED(schoolLabel, Inside(schoolObj));
    Child<Label> NAMED(titleLabel, Inside(rootObj));
    Child<Label> NAMED(textLabel, Inside(rootObj));
    Child<Object> NAMED(unitDataObj, Inside(rootObj));
    Template<LobbyPackageGachaUnitDataObj> NAMED(unitDataPattern, Inside(unitDataObj));
    Child<Countdown> NAMED(remainTime, Inside(rootObj));
    Child<Label> NAMED(remainCntLabel, Inside(rootObj));
    Click NAMED(probabilityButton, &LobbyPackageGachaManager::ClickProbabilityBtn, Inside(rootObj));
    Click NAMED(gachaButton, &LobbyPackageGachaManager::ClickGachaBtn, Inside(rootObj));
    // Lies inside the button, which is laid out again once the price is set.
    Child<Price> NAMED(price, Inside(gachaButton));
};

}  // namespace vyr

// The stores of the modes, each with a money of its own. One screen serves them all; what differs stands in
// ModeStore.
//
//   lobby->AddLobbyScene(SceneType::LobbyStoreSpecial, SceneLobbyStoreSpecialArg{ModeStoreType::Clan});
#pragma once
#include <vector>

#include "client/RewardGoodShowData.h"
#include "lobby/shell/LobbyScene.h"
#include "lobby/store/modes/ModeStore.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class LobbyStoreBanner;
class LobbyStorePackage;
class LobbyStoreSpecialGoods;
class LobbyStoreSpecialModeObjGachaMileage;
class LobbyStoreSpecialModeObjNormal;
class LobbyStoreSpecialPropertyObj;
class LobbyStoreSpecialVyrTvUnit;
class ScrollTabRow;
struct Gains;

// BackSubText, GetHelpType and IsPlayVoice answer from _mode and _modeType, so both have to be set
// to the same store before the shell asks. Until then the sub text is empty and the help is the
// zero value of its enum.
class LobbyStoreSpecialManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyStoreSpecial; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::Bottom; }
    bool IsHideBottomMenu() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return _mode.SubText; }
    HelpType GetHelpType() const override { return _mode.Help; }
    bool IsPlayVoice() const override { return _modeType != ModeStoreType::GachaMileage; }
    void InitDetail() override;
    void BackDetail() override;
    // Goes to the money alone. The banner, the packages and the players for release listen to
    // PlayerNews themselves and renew without this call.
    void CurrentRefresh() override { RefreshSpecialProperty(); }

    void UpdateTab(StoreTabType tabType);  // nothing when it shows already
    void RefreshSpecialProperty();

  private:
    void ShowMode();
    void ShowModePicture();
    // Gives goods rather than PropertyType, since a money need not be a property: the gold of an
    // event is a good of type ActEventGold, which ModeStore::Money can't hold.
    std::vector<RewardGoodFixed> FindMoney() const;
    void MakeTabs();
    // The index counts the tabs as they show, so _tabTypes must be filled along with them. An
    // index beyond its end throws instead of reading outside.
    void ClickTab(int index) { UpdateTab(_tabTypes.at(size_t(index))); }
    void ClickStoreListBtn();

    void TakeSpending();
    void PlaySpecialPropertyObj(const Gains& gains);
    // Takes its rewards by value: a routine goes on after its caller has returned, and a reference
    // could then point to a vector that is gone.
    Routine CoPlaySpecialPropertyObj(std::vector<RewardGoodShowData> rewards);

    ModeStoreType _modeType{};
    ModeStore _mode;
    StoreTabType _currentStoreTabType{};
    int32_t _targetPackageId = 0;         // which the player looks for; 0: none
    std::vector<StoreTabType> _tabTypes;  // in the order of the tabs
    Rows<LobbyStoreSpecialPropertyObj> _storePropertyList;

    Child<Object> NAMED(propertyRow, Inside(rootObj));
    Template<LobbyStoreSpecialPropertyObj> NAMED(propertyPattern, Inside(propertyRow));

    Child<Object> NAMED(modeObj, Inside(rootObj));
    Child<Sprite> NAMED(groundSprite, Inside(modeObj));
    Child<Sprite> NAMED(moneySprite, Inside(modeObj));
    Child<LobbyStoreSpecialModeObjNormal> NAMED(modeObjNormal, Inside(modeObj));
    Child<LobbyStoreSpecialModeObjGachaMileage> NAMED(modeObjGachaMileage, Inside(modeObj));
    // Needs its Init before it renews anything: its Refresh does nothing as long as it has no buy
    // action.
    Child<LobbyStoreBanner> NAMED(storeBanner, Inside(modeObj));
    Child<Label> NAMED(titleLabel, Inside(modeObj));
    Child<Label> NAMED(textLabel, Inside(modeObj));
    Click NAMED(storeListButton, &LobbyStoreSpecialManager::ClickStoreListBtn, Inside(modeObj));

    Child<ScrollTabRow> NAMED(tabs, Inside(rootObj));
    Child<Object> NAMED(contentObj, Inside(rootObj));
    Child<Label> NAMED(explanationLabel, Inside(contentObj));
    Child<LobbyStoreSpecialGoods> NAMED(goodsList, Inside(contentObj));
    // Hides itself at the end of its Init, as vyrTvUnitList does, so showing either has to come
    // after that.
    Child<LobbyStorePackage> NAMED(packageList, Inside(contentObj));
    Child<LobbyStoreSpecialVyrTvUnit> NAMED(vyrTvUnitList, Inside(contentObj));
};

}  // namespace vyr

// The main store: one tab for each kind of goods. Below the tabs stands the panel of the chosen one.
//
//   lobby->AddLobbyScene(SceneType::LobbyStore, SceneLobbyStoreArg{.InitTabType = StoreTabType::Gold});
//
// A new panel is a child of contentObj. Its tab is added in TabsOfStore, and it is shown in UpdateTab.
#pragma once
#include <vector>

#include "data/records/RecordNames.h"
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class LobbyStoreBanner;
class LobbyStorePackage;
class LobbyStorePiece;
class LobbyStoreProduct;
class ScrollTabRow;

class LobbyStoreManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyStore; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsHideBottomMenu() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "STORE"; }
    HelpType GetHelpType() const override { return HelpType::Store; }
    void InitDetail() override;
    void OnEnable() override;
    bool ShowStoreTab(StoreTabType tab) override;

    void UpdateTab(StoreTabType tabType);  // nothing when it shows already

  private:
    void ClickTab(int index) { UpdateTab(_tabTypes.at(size_t(index))); }
    void ClickStoreListBtn();
    void ClickBanner(const PackageScheduleInstance& schedule);
    void ShowBanner();
    Routine CoFollowTime();
    void ShowTabMarks();

    StoreTabType _currentTabType{};
    std::vector<StoreTabType> _tabTypes;  // in the order of the tabs

    Child<ScrollTabRow> NAMED(tabs, Inside(rootObj));
    Click NAMED(storeListButton, &LobbyStoreManager::ClickStoreListBtn, Inside(rootObj));
    Child<LobbyStoreBanner> NAMED(storeBanner, Inside(rootObj));
    Child<Object> NAMED(contentObj, Inside(rootObj));
    Child<LobbyStorePackage> NAMED(storePackage, Inside(contentObj));
    Child<LobbyStorePiece> NAMED(storePieceUnit, Inside(contentObj));
    Child<LobbyStorePiece> NAMED(storePieceCoach, Inside(contentObj));
    Child<LobbyStoreProduct> NAMED(storeProduct, Inside(contentObj));  // all other tabs
};

}  // namespace vyr

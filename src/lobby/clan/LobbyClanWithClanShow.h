// The clan's tabs, in two groups: to manage it (level, members, settings), and what members do together
// (missions, research, donations). Each is a LobbyClanWithClanShowTypeBase in the list below.
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyClanManager;
class LobbyClanWithClanShowTypeBase;
class LobbyClanWithClanShowTypeBuff;
class LobbyClanWithClanShowTypeDonation;
class LobbyClanWithClanShowTypeLevel;
class LobbyClanWithClanShowTypeMember;
class LobbyClanWithClanShowTypeMission;
class LobbyClanWithClanShowTypeSetting;
class TabRow;

class LobbyClanWithClanShow : public Component {
  public:
    void Init(LobbyClanManager& manager);
    void Show(ClanTabType type);
    void Hide();
    void CurrentRefresh();  // the screen is the top one again
    ClanTabType CurrentTabType() const { return _currentTabType; }

  private:
    void InitTabs(int group);
    LobbyClanWithClanShowTypeBase& GetView(ClanTabType type) const;
    void UpdateShowType(ClanTabType type);
    void RefreshPlayerClanEnd(bool isKnown);
    void HideViews();

    Ref<LobbyClanManager> _manager;
    ClanTabType _currentTabType{};

    Children<TabRow> NAMED(tabs, 2);  // a row for each group
    Child<Object> NAMED(viewObj);
    Children<LobbyClanWithClanShowTypeBase> NAMED(
        clanShowList,
        Each<LobbyClanWithClanShowTypeLevel, LobbyClanWithClanShowTypeMember,
             LobbyClanWithClanShowTypeSetting, LobbyClanWithClanShowTypeMission,
             LobbyClanWithClanShowTypeBuff, LobbyClanWithClanShowTypeDonation>(),
        Inside(viewObj));
};

}  // namespace vyr

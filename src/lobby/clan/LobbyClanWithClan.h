// The screen of those who belong to a clan: its main page, or one of its tabs, and above them what the player
// and the clan have earned.
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class LobbyClanManager;
class LobbyClanWithClanMain;
class LobbyClanWithClanShow;

class LobbyClanWithClan : public Component {
  public:
    void Init(LobbyClanManager& manager);
    void Show();
    void Hide();
    void MainShow();
    void UpdateShow(ClanTabType tab);
    bool IsTabShown() const;       // otherwise the main page
    bool IsContentsShown() const;  // a tab of what members do together
    void CurrentRefresh();         // the screen is the top one again

  private:
    void RefreshClanEnd(bool isKnown);
    void RefreshClanProperty();

    Ref<LobbyClanManager> _manager;

    Child<Object> NAMED(clanPropertyObj);
    Child<Label> NAMED(clanExpLabel, Inside(clanPropertyObj));  // the player's own, that counts for his buffs
    Child<Label> NAMED(clanCoinLabel, Inside(clanPropertyObj));  // the player's
    Child<Object> NAMED(clanGoldObj, Inside(clanPropertyObj));   // the clan's, for those who may spend it
    Child<Label> NAMED(clanGoldLabel, Inside(clanGoldObj));
    Child<LobbyClanWithClanMain> NAMED(main);
    Child<LobbyClanWithClanShow> NAMED(show, StartsOff);
};

}  // namespace vyr

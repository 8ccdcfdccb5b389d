// The clan's screen for who belongs to none: finding one, or founding one.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyClanManager;
class LobbyClanWithoutClanCreateClan;
class LobbyClanWithoutClanFindClan;
class TabRow;

class LobbyClanWithoutClan : public Component {
  public:
    void Init(LobbyClanManager& manager);
    void Show();
    void Hide() { Off(); }

  private:
    void UpdateTab(int tab);

    Child<TabRow> NAMED(tabs);
    Child<Object> NAMED(viewObj);
    Child<LobbyClanWithoutClanFindClan> NAMED(findClan, Inside(viewObj), StartsOff);
    Child<LobbyClanWithoutClanCreateClan> NAMED(createClan, Inside(viewObj), StartsOff);
};

}  // namespace vyr

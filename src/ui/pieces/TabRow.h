// A row of tabs, one of them chosen.
//
//   Child<TabRow> NAMED(tabs);
//   tabs->Chosen.Add(this, &LobbyStore::UpdateTab);        // a player taps another one
//   tabs->SetTabs({"Players", "Coaches", "Collection"});
//   tabs->Select(0);
//   tabs->SetBadge(1, 3);
//
// More tabs than fit stand in a ScrollTabRow.
#pragma once
#include <string>
#include <vector>

#include "engine/Event.h"
#include "ui/pieces/PickButton.h"

namespace vyr {

class Badge;

class TabRow : public Component {
  public:
    Event<int> Chosen;
    Event<int> TappedAgain;  // the one that is chosen

    static constexpr const char* Lock = "lock";  // as a picture: the tab is grey; a tap may tell why
    void SetTabs(const std::vector<std::string>& captions, const std::vector<std::string>& pictures = {});
    int Count() const { return int(_tabs.size()); }
    PickButton& operator[](int index) const { return *_tabs.at(size_t(index)); }

    virtual void Select(int index);  // without telling anybody; -1: none
    int Selected() const { return _selected; }
    void SetBadge(int index, int count);  // 0: none

    Template<PickButton> NAMED(tabPattern);

  private:
    void Click(int index);

    std::vector<Ref<PickButton>> _tabs;
    int _selected = -1;
};

}  // namespace vyr

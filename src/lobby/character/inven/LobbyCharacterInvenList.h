// What the lists of players and coaches share: the search by name, the cards, and what is told of their
// count.
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class TextInput;
}

namespace vyr {
using namespace engine;

class LobbyCharacterInvenManager;
class RowList;

class LobbyCharacterInvenList : public Component {
  public:
    virtual void Init(LobbyCharacterInvenManager* manager);
    virtual void Refresh(bool isResetScroll) = 0;

  protected:
    bool IsFound(const std::string& name) const;  // by what is typed; without that, everybody
    void ShowCards(int owned, int count, bool isResetScroll);

    Ref<LobbyCharacterInvenManager> _manager;
    Child<RowList> NAMED(list);
    Child<TextInput> NAMED(nameInput);
    Click NAMED(searchResetButton, &LobbyCharacterInvenList::ClickSearchResetBtn, StartsOff);

  private:
    void FollowScrollBar();
    void RefreshByNameSearching();
    void ClickSearchResetBtn();

    Child<TouchBox> NAMED(scrollBarCollider);  // over the bar that the list draws
};

}  // namespace vyr

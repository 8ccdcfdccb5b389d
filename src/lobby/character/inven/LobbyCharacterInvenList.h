// What the lists of players and coaches share: the search by name, the cards, and what is told of their
// count.
#pragma once
#include "data/tables/UiTimelineInfo.h"
#include "engine/Component.h"

namespace engine {
class Timeline;
}

namespace vyr {
using namespace engine;

class ListScrollBar;
class LobbyCharacterInvenManager;
class NameSearch;
class RowList;

class LobbyCharacterInvenList : public Component {
  public:
    virtual void Init(LobbyCharacterInvenManager* manager);
    virtual void Refresh(bool isResetScroll) = 0;
    void PlayTimeline(UiTimelineInfo::CustomType type);  // its cards come in

  protected:
    void ShowCards(int owned, int count, bool isResetScroll);

    Ref<LobbyCharacterInvenManager> _manager;
    Child<RowList> NAMED(list);
    Child<NameSearch> NAMED(nameSearch);

  private:
    Ref<Timeline> _timeline;

    Child<ListScrollBar> NAMED(scrollBarCollider);
};

}  // namespace vyr

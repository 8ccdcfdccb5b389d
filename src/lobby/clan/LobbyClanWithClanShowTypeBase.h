// A tab of the clan's screen.
//
//   class LobbyClanWithClanShowTypeMission : public LobbyClanWithClanShowTypeBase { … };
//   LobbyClanWithClanShow: Each<…, LobbyClanWithClanShowTypeMission>()
//
// Its layout file fills the panel below the tabs.
#pragma once
#include "data/enums/SceneArgTypes.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyClanManager;

class LobbyClanWithClanShowTypeBase : public Component {
  public:
    void Init(LobbyClanManager& manager) {
        _manager = &manager;
        InitDetail();
    }
    LobbyClanManager& Manager() const { return *_manager; }

    virtual ClanTabType TabType() const = 0;
    virtual void InitDetail() = 0;    // once
    virtual void ShowDetail() = 0;    // it opens: the clan and its members have just been fetched
    virtual void HideDetail() {}      // it closes; also when it did not show
    virtual void CurrentRefresh() {}  // a screen that lay above has gone

  private:
    Ref<LobbyClanManager> _manager;
};

}  // namespace vyr

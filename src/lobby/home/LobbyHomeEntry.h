// What happens by itself when the home screen has opened, and again on each new day: one thing after the
// other, each until the player has closed it. A step that has nothing to show, or whose request fails, goes
// on at once. Somebody new finds his home quiet: most of it waits until his first match is won.
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyHomeManager;

class LobbyHomeEntry : public Component {
  public:
    void Start();  // from the first step on
    bool IsPlaying() const { return _coPlay.IsRunning(); }

  private:
    using Action = std::function<void()>;
    using Step = void (LobbyHomeEntry::*)(Action end);

    Routine CoPlay();
    Routine CoTake(std::vector<Step> steps);  // one after the other
    bool IsHomeOpen() const;

    // In this order.
    void StartTraining(Action end);
    void RefreshOnAir(Action end);
    void ShowAttendance(Action end);
    void ShowEventStageBanner(Action end);
    void ShowNoticeBanners(Action end);
    void ShowNotices(Action end);
    void AcceptInvitation(Action end);
    void ShowNewContents(Action end);
    void ChooseGuideReward(Action end);
    void RefreshBundles(Action end);
    void ShowOffers(Action end);
    void ShowFirstHelp(Action end);

    Routine CoShowNewContents(Action end);

    Beside<LobbyHomeManager> NAMED(_home);
    RoutineHandle _coPlay;
};

}  // namespace vyr

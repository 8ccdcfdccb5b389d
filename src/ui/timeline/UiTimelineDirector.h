// Plays the animations with which screens and their parts open. The table "uitimeline" says which do so, and
// which objects move. A recorded timeline stands in assets/lengths/timelines.txt, named after its scene,
// popup or custom type, with its variant if that is not 0: "LobbyStore", "LobbyStore2". Without one,
// or with a length alone, everything comes in as Entrance.h tells.
//
//     if (!UiTimelineDirector::Play(SceneType::LobbyStore, 0, Bound(this, &Store::TimeLineEnd)))
//     TimeLineEnd();
#pragma once
#include <functional>
#include <string_view>

#include "data/enums/SceneType.h"
#include "data/tables/UiTimelineInfo.h"
#include "engine/Component.h"
#include "engine/Event.h"

namespace engine {
class Timeline;
}

namespace vyr {
using namespace engine;

class ScreenLock;

class UiTimelineDirector : public Component {
  public:
    using Action = std::function<void()>;

    // False when there is none: then nothing happens, and `end` never runs. The screen is locked meanwhile,
    // up to the end, or only for the time that the table gives.
    static bool Play(SceneType scene, int32_t customId, Action end, bool isForceLock = false,
                     bool isPlayVoice = true);
    static Event<>& Started();  // such an animation begins
    static bool IsPlaying();
    // To its last frame, if one plays; with or without its end action.
    static void FinishCheck(bool isClearEndAction);

    // For a part of a screen, whose objects stand below `root`. Whoever asks plays it; none without a
    // timeline.
    static Timeline* MakeCustomDirector(UiTimelineInfo::CustomType type, Object* root);
    static Timeline* MakePopupDirector(PopupType type, int32_t customId, Object* root);

    void OnStep() override;
    void OnDestroy() override;

  private:
    void Finish();

    Ref<Timeline> _timeline;
    Action _end;
    double _unlockTime = 0;  // of real time
    std::unique_ptr<ScreenLock> _lock;
};

}  // namespace vyr

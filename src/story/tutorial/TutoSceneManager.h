// Leads a new player through his first screens, as the table "tutorial" tells. Each of its steps belongs to a
// screen and to how far he has come; the server moves him on when he has done what a step is about. So a step
// that was cut short, by a refusal, a lost line or the program's end, simply begins again.
//
// LobbyScene locks all touches while a screen of the tutorial opens, and then plays its step:
//
//   TutoSceneManager::TutoLock(scene);
//   TutoSceneManager::Play(scene);        // false: there is none, and the lock is gone
//
// Controls that he is to press are named by TutoButton::InitTutoButton.
#pragma once
#include <vector>

#include "data/enums/SceneType.h"
#include "engine/Component.h"
#include "story/tutorial/TutoButton.h"

namespace vyr {

class TutoScenePlayer;
class TutoSkip;
struct ResponseStageEnter;

class TutoSceneManager : public Component {
  public:
    using Tuto = TutorialInfo::Tuto;
    using TutoSceneType = TutorialInfo::TutoSceneType;

    static TutoSceneManager* GetInstance();  // made at its first use; it goes with a restart of the game
    static TutoSceneType SceneOf(SceneType screen);  // None for those without a tutorial

    // Only while the tutorial has something to tell there. Another screen takes the lock over.
    static void TutoLock(TutoSceneType sceneType);
    static void TutoLockRelease(TutoSceneType sceneType);
    static bool Play(TutoSceneType sceneType);
    static bool IsPlaying();
    static const Tuto* GetCurrentSceneTuto(TutoSceneType sceneType);  // the step that is due, or none
    static bool IsOver();  // the player is free, and what greets him may show

    void PlaySceneTuto(const Tuto& tuto, TutoSceneType sceneType);
    void StopPlay();
    void Skip();

    void AddTutoButton(TutoButton button);
    void RemoveTutoButton(const Object& control);
    TutoButton FindTutoButton(TutoButton::Type type) const;  // the first that can be seen, or an empty one

    void OnWake() override;
    void OnStep() override;
    void OnDestroy() override;

  private:
    Routine CoPlaySceneTuto(const Tuto* tuto, TutoSceneType sceneType);
    Routine CoWaitForScreen();
    Routine CoPlayDialogue(int32_t dialogueId, TutoSceneType sceneType);
    void HandOver(const TutorialInfo::TutoDataScene& scene);
    void StartMatch(int32_t stageClassId);
    void RequestStageEnter(int32_t stageClassId);

    void RefreshBlock();
    bool IsQuiet() const;
    void GoOnWhenQuiet();

    static Ref<TutoSceneManager> _instance;

    std::vector<TutoButton> _tutoButtonList;
    TutoSceneType _tutoLock{}, _playingScene{};
    RoutineHandle _coPlay;
    bool _isPlaying = false;
    std::vector<const Tuto*> _givenUp;  // on this screen: their buttons never came
    int _failures = 0;
    float _quiet = 0, _held = 0;  // seconds without anything going on; of a lock without a step

    Beside<TutoScenePlayer> NAMED(_player);
    Beside<TutoSkip> NAMED(_skip);
};

}  // namespace vyr

// From the match's set-up to its first serve: fetches effects and sounds, tells the loading screen how far
// that is, shows who meets whom, and then says that this player is ready.
#pragma once
#include <memory>

#include "core/common/Collections.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleLoadingType;
class BattleManager;
class QzProgress;

class BattleKickOff : public Component {
  public:
    BattleKickOff();
    ~BattleKickOff() override;

    void Init(BattleManager& manager);

    // ---- What the match will need ----

    void AddEffectResource(int32_t effectId);  // with its sound
    void AddSoundResource(int32_t soundId);
    void AddSkillResource(int32_t unitClassId, int32_t skillClassId);
    Routine PreloadResources();

    // Of four steps: the court, the units, the effects, the sounds.
    void SetProgress(float part);
    void NextStep();

    void ShowVersus();  // the line-up is complete

  private:
    void LoadingShowComplete();
    void LoadingHideComplete();
    void SendBattleReadyOrder();
    Routine CoDelayShowLoading();
    Routine CoShowCoach();
    Routine CoPlayTimeCheck();

    Ref<BattleManager> _manager;
    std::unique_ptr<QzProgress> _progress;
    Ref<BattleLoadingType> _versus;
    HashSet<int32_t> _effectIds{Present}, _soundIds{Present}, _skillClassIds{Present};
};

}  // namespace vyr

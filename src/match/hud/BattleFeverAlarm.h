// The fans won in this match, and how near their fever is.
#pragma once
#include <array>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;

class BattleFeverAlarm : public Component {
  public:
    void Init(BattleType battleType);
    void Show();  // if the player has fans yet
    void Hide() { Off(); }
    void SetPercent(int32_t percent);
    void Play();  // the fever
    void Stop();
    void AddFan(int32_t addFan);
    void HideRefresh(int32_t totalFan);  // without counting up

  private:
    Routine CoPlayAddFan(int32_t addFan);
    void ShowTotal(int32_t total);
    void PlaySegment(int index);  // it lights up

    Child<Label> NAMED(totalFanLabel);
    Children<Sprite> NAMED(feverSprites, 5);
    Ref<CommonEffect> _feverEffect;  // made with the first fever
    std::array<Ref<CommonEffect>, 5> _segmentEffects;
    int32_t _totalFan = 0, _litCount = 0;
    bool _isOpen = false;
    RoutineHandle _coPlay;
};

}  // namespace vyr

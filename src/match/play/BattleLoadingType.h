// The screen before a match that shows who meets whom. It plays its animation, hides itself and says so.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleCourt;

class BattleLoadingType : public Component {
  public:
    struct Values {
        Object* Anchor = nullptr;  // its teams stand at the edges of this
        std::function<void()> ShowComplete, HideComplete;
        BattleCourt* Court = nullptr;  // with its players and units
    };

    static BattleLoadingType* MakeFor(BattleType type, Object* parent);

    void Init(const Values& values);  // hidden
    virtual void Show();

  protected:
    virtual void InitDetail() = 0;
    void Hide();

    Values _values;
};

}  // namespace vyr

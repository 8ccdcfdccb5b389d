// What the result scene shows for one kind of match. It leads on to the next screen itself.
#pragma once
#include "engine/Component.h"
#include "match/result/BattleOutcome.h"

namespace vyr {
using namespace engine;

class BattleResultType : public Component {
  public:
    bool CanFinish = false;  // the back key leads on now

    void Show(const BattleOutcome& outcome) {  // which outlives it
        _outcome = &outcome;
        On();
        ShowDetail();
    }
    const BattleOutcome& Outcome() const { return *_outcome; }
    virtual void EscapeDetail() = 0;  // what its main button does

  protected:
    virtual void ShowDetail() = 0;

  private:
    const BattleOutcome* _outcome = nullptr;
};

}  // namespace vyr

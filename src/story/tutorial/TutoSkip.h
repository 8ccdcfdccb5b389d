// Asks the server to end the tutorial, and goes home when it is over.
#pragma once
#include "data/enums/ResultCode.h"
#include "engine/Component.h"
#include "net/Listener.h"

namespace vyr {
using namespace engine;

class TutoSkip : public Component {
  public:
    void Ask();
    bool IsAsking() const { return _stages != nullptr; }
    void OnStep() override;

  private:
    void Refused(ResultCode code);
    void End();

    ListenerHandle _stages, _error;
    float _waited = 0;  // seconds, while signed in
};

}  // namespace vyr

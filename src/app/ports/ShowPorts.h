// The player of story dialogues.
#pragma once
#include <functional>

#include "app/ports/Port.h"

namespace vyr {

class DialoguePort : public Port<DialoguePort> {
  public:
    // False when there is no such dialogue: then `finish` is never called.
    virtual bool Play(int32_t dialogueId, std::function<void()> finish) {
        LogMissing("The player of dialogues");
        return false;
    }
};

}  // namespace vyr

// Shows that fill the screen: draws and dialogues.
#pragma once
#include <functional>

#include "app/ports/Port.h"

namespace vyr {

class GachaShowPort : public Port<GachaShowPort> {
  public:
    virtual bool IsShown() const { return false; }
    virtual void ClickBackBtn() {}  // closes the result that shows, if it can be closed yet
};

class DialoguePort : public Port<DialoguePort> {
  public:
    // False when there is no such dialogue: then `finish` is never called.
    virtual bool Play(int32_t dialogueId, std::function<void()> finish) {
        LogMissing("The player of dialogues");
        return false;
    }
    virtual bool IsShown() const { return false; }
    virtual void ClickBackBtn() {}  // closes its log, its options or its menu, or asks whether to skip
};

}  // namespace vyr

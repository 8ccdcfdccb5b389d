// Shows that cover the whole screen: story dialogues, and what was drawn.
#pragma once
#include <functional>

#include "ui/ports/Port.h"

namespace engine {
class Object;
}

namespace vyr {

class DialoguePort : public Port<DialoguePort> {
  public:
    // False when there is no such dialogue: then `finish` is never called.
    virtual bool Play(int32_t dialogueId, std::function<void()> finish) {
        LogMissing("The player of dialogues");
        return false;
    }
    virtual bool IsPlaying() const { return false; }
    virtual void ShowDownload() {}  // beside the dialogue that plays: how far it is
};

class GachaShowPort : public Port<GachaShowPort> {
  public:
    virtual bool IsShow() const { return false; }
    // For popups over its list, where those of the covered screen would not be seen; none: there is no list.
    virtual engine::Object* PopupPlace() const { return nullptr; }
};

}  // namespace vyr

// Answers those who show a story: it reads script and texts, and only then calls the player.
#pragma once
#include "engine/Engine.h"
#include "ui/ports/ShowPorts.h"

namespace vyr {
using namespace engine;

class DialogueHost : public Service, public DialoguePort {
  public:
    static void Start() { Engine::Get<DialogueHost>(); }  // at the program's start
    DialogueHost() { Open(); }

    bool Play(int32_t dialogueId, std::function<void()> finish) override;
    bool IsPlaying() const override;
    void ShowDownload() override;
};

}  // namespace vyr

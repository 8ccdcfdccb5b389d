// What the program hears and waits for: Engine::Get<Media>().
#pragma once
#include "engine/Engine.h"
#include "engine/media/Lengths.h"
#include "engine/media/Sound.h"
#include "engine/media/StartLog.h"

namespace engine {

class Media : public Service {
  public:
    Media();

    Lengths& GetLengths() { return _lengths; }
    Sound& GetSound() { return _sound; }
    StartLog& GetStartLog() { return _started; }
    void LogStart(StartKind kind, std::string_view name, const Object& where);  // with the time

    void OnAnimate() override;

  private:
    Lengths _lengths;
    StartLog _started;
    Sound _sound;
};

}  // namespace engine

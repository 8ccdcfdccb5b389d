// A mood that pops up beside a head: four pictures, again and again.
#pragma once
#include "engine/Component.h"
#include "story/script/DialogueInfo.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class EmoticonObject : public Component {
  public:
    void Play(const DialogueInfo::EmoticonData& data);
    void Stop();
    bool IsPlaying() const { return _isPlaying; }
    bool IsEndless() const { return _loopCount <= 0; }

    Child<Sprite> NAMED(sprite, StartsOff);

    void OnStep() override;

  private:
    void ShowFrame();

    bool _isPlaying = false;
    int32_t _emoticonId = 0, _loopCount = 0;
    int _currentFrame = 1, _currentLoop = 0;
    float _frameTime = 0, _startDelay = 0;
    float _playingTime = 0;  // seconds towards the next picture
};

}  // namespace vyr

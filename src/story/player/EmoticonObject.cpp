#include "story/player/EmoticonObject.h"

#include "core/client/ToGlm.h"
#include "core/common/FormatText.h"
#include "engine/Clock.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::EmoticonObject)

namespace vyr {

constexpr int framesOfEmoticon = 4;

void EmoticonObject::Play(const DialogueInfo::EmoticonData& data) {
    GetObject()->SetLocalPosition(ToGlm(data.Pos));
    Begin(data.EmoticonId, data.DelayTime, data.FrameTime, data.LoopCount);
}

void EmoticonObject::PlayLooping(int32_t emoticonId) {
    constexpr float usualFrame = 0.2f;
    Begin(emoticonId, 0, usualFrame, -1);
}

void EmoticonObject::Begin(int32_t emoticonId, float delay, float frameTime, int32_t loopCount) {
    _isPlaying = true;
    _emoticonId = emoticonId;
    _startDelay = delay;
    _frameTime = frameTime;
    _loopCount = loopCount;
    _currentFrame = 1, _currentLoop = 0;
    _playingTime = 0;
    sprite->Off();
    if (_startDelay <= 0) ShowFrame();
}

void EmoticonObject::Stop() {
    _isPlaying = false;
    sprite->Off();
}

void EmoticonObject::ShowFrame() {
    sprite->SetName(FormatText("Emoticon{0}_{1}", _emoticonId, _currentFrame));
    sprite->On();
}

// Long frames leave pictures out. One without a time stays for a frame.
void EmoticonObject::OnStep() {
    if (!_isPlaying) return;
    if (_startDelay > 0) {
        _startDelay -= Clock::Delta();
        if (_startDelay <= 0) ShowFrame();
        return;
    }
    _playingTime += Clock::SmoothDelta();
    if (_playingTime < _frameTime) return;
    int passed = _frameTime > 0 ? static_cast<int>(_playingTime / _frameTime) : 1;
    _playingTime = _frameTime > 0 ? _playingTime - static_cast<float>(passed) * _frameTime : 0;
    int frame = _currentFrame - 1 + passed;
    _currentFrame = frame % framesOfEmoticon + 1;
    _currentLoop += frame / framesOfEmoticon;
    _loopCount >= 1 && _currentLoop >= _loopCount ? Stop() : ShowFrame();
}

}  // namespace vyr

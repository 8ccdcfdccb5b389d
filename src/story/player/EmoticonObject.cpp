/*
 * Plays the pictures of an emoticon by the clock. Play takes over the data and shows the first
 * picture, or waits for the delay; OnStep then counts the delay down and moves through the
 * pictures. After the wanted rounds it stops by itself, and the object is free for the next Play.
 */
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
    _isPlaying = true;
    _emoticonId = data.EmoticonId;
    _startDelay = data.DelayTime;
    _frameTime = data.FrameTime;
    _loopCount = data.LoopCount;
    _currentFrame = 1, _currentLoop = 0;
    _playingTime = 0;
    // Play may come while an earlier emoticon still shows, which must not be seen during the
    // delay.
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
    // With 0.1 a picture and 0.25 gathered, two pictures pass and 0.05 is kept. From picture 4
    // that leads to picture 2, one round later.
    int passed = _frameTime > 0 ? static_cast<int>(_playingTime / _frameTime) : 1;
    _playingTime = _frameTime > 0 ? _playingTime - static_cast<float>(passed) * _frameTime : 0;
    int frame = _currentFrame - 1 + passed;
    _currentFrame = frame % framesOfEmoticon + 1;
    _currentLoop += frame / framesOfEmoticon;
    // A count below 1 plays on until Stop is called.
    _loopCount >= 1 && _currentLoop >= _loopCount ? Stop() : ShowFrame();
}

}  // namespace vyr

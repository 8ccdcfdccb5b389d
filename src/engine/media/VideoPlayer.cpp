/*
 * Takes a video from Idle through Preparing to Ready and counts its time in seconds. Play and
 * Prepare only ask for preparation: the next OnAnimate does it, and from the one after that the
 * time runs by the real clock. The frame follows from the time, and the picture is drawn again
 * only when the frame has changed.
 */
#include "engine/media/VideoPlayer.h"

#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/draw/Texture.h"
#include "engine/media/Media.h"
#include "engine/media/MoviePicture.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

COMPONENT(engine::VideoPlayer)

namespace engine {

// "movies/opening.mp4" is the video "opening".
static std::string NameOf(const std::string& source) {
    std::string name = source.substr(source.find_last_of("/\\") + 1);
    return name.substr(0, name.rfind(".mp4"));
}

void VideoPlayer::SetSource(std::string source) {
    Stop();
    _source = std::move(source);
    _state = State::Idle;
}

void VideoPlayer::Prepare() {
    if (_state == State::Idle) _state = State::Preparing;
}

void VideoPlayer::MakeReady() {
    if (NameOf(_source).empty()) {
        // The state is set before the event runs, so a listener finds the player idle and can give
        // it another source at once.
        _state = State::Idle;
        _isPlaying = false;
        std::string why = "no video " + _source;
        Log::Error(Path() + ": " + why);
        Failed.Run(*this, why);
        return;
    }
    _state = State::Ready;
    _seconds = Engine::Get<Media>().GetLengths().Seconds(LengthKind::Video, NameOf(_source));
    if (HasPicture && !_picture) _picture = std::make_shared<Texture>(1280, 720);
}

void VideoPlayer::Play() {
    if (!IsActive()) return;
    Prepare();
    _isPlaying = true;
    Engine::Get<Media>().LogStart(StartKind::Video, NameOf(_source), *GetObject());
}

void VideoPlayer::Stop() {
    _isPlaying = false;
    _time = 0;
}

void VideoPlayer::SetFrame(int frame) {
    // Two seconds have 60 frames, so frame 75 becomes 59, at 1.967 seconds. Before the first
    // preparation the count is 1 and only frame 0 can be set.
    _time = float(std::clamp(frame, 0, FrameCount() - 1)) / FramesASecond;
}

void VideoPlayer::OnAnimate() {
    if (_state == State::Preparing) return MakeReady();
    if (_state != State::Ready) return;
    if (_isPlaying) _time += Clock::RealDelta();
    if (_isPlaying && _time >= _seconds) {
        // A loop keeps what ran over: 10.02 of 10 seconds goes on at 0.02. Without one it rests on
        // the last frame.
        _time = Loops && _seconds > 0 ? std::fmod(_time, _seconds) : float(FrameCount() - 1) / FramesASecond;
        _isPlaying = Loops;
        Ended.Run(*this);
        // A listener of Ended may have destroyed this player.
        if (IsDestroyed()) return;
    }
    if (HasPicture && _drawn != Frame()) DrawPicture();
}

void VideoPlayer::DrawPicture() {
    _drawn = Frame();
    DrawMovie(_picture, NameOf(_source), float(_drawn) / FramesASecond);
    if (Renderer* renderer = GetComponent<Renderer>()) renderer->OwnMaterial().SetMainTexture(_picture);
}

}  // namespace engine

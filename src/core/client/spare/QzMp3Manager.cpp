/*
 * Takes MP3 data through a queue, one piece at a time. PlayNext starts a routine that puts the
 * bytes into `_buffer`, requests them from the own listener, decodes the answer and hands the clip
 * to the callback. `_isPlaying` tells whether a routine is under way, so that new data only queues
 * up meanwhile. A first failure moves the work and the queue to a fresh manager for one more try.
 */
#include "core/client/spare/QzMp3Manager.h"

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/media/Media.h"

COMPONENT(vyr::QzMp3Manager)

namespace vyr {

namespace {

// Turns a failed request and failed decoding alike into a logged message and a null clip, which
// the routine takes as the sign to retry or give up.
std::shared_ptr<const SoundClip> Decode(const WebAnswer& answer) {
    try {
        if (!answer.IsSuccess())
            throw DataError(answer.Error.empty() ? "status " + std::to_string(answer.Status) : answer.Error);
        return Engine::Get<Media>().GetSound().Decode("QzMp3", answer.Body);
    } catch (const Error& error) {
        Log::Error(std::string("QzMp3Manager: ") + error.what());
        return nullptr;
    }
}

}  // namespace

Ref<QzMp3Manager> QzMp3Manager::_instance;

QzMp3Manager::QzMp3Manager() : _listener([this](const WebListener::Request&) { return Serve(); }) {}

QzMp3Manager* QzMp3Manager::GetInstance() {
    if (!_instance) {
        Object* object = Object::Create("QzMp3Manager");
        object->KeepAcrossScenes();
        _instance = object->AddComponent<QzMp3Manager>();
    }
    return _instance;
}

void QzMp3Manager::MakeAudioClip(std::string bytes, Callback callback, float delay) {
    GetInstance()->PlayAudioClip({std::move(bytes), std::move(callback), delay});
}

void QzMp3Manager::PlayAudioClip(PlayData data) {
    _dataQueue.push_back(std::move(data));
    if (!_isPlaying) PlayNext();
}

void QzMp3Manager::PlayNext() {
    _isPlaying = !_dataQueue.empty();
    if (!_isPlaying) return;
    PlayData data = std::move(_dataQueue.front());
    _dataQueue.pop_front();
    StartRoutine(MakingAudioClip(std::move(data), false));
}

WebListener::Answer QzMp3Manager::Serve() {
    std::lock_guard guard(_lock);
    // The status is worked out before the exchange empties the buffer, since initializers run in
    // their written order. Each piece is served once; a further request gets 404.
    return {.Status = _buffer.empty() ? 404 : 200, .Body = std::exchange(_buffer, {}), .Type = "audio/mpeg"};
}

Routine QzMp3Manager::MakingAudioClip(PlayData data, bool isRetry) {
    // A retry comes here without PlayNext, so the flag must be set here too.
    _isPlaying = true;
    double start = Clock::RealTime();
    {
        std::lock_guard guard(_lock);
        // A copy, because a retry needs the bytes again.
        _buffer = data.Bytes;
    }
    _client.Get(_listener.Address() + "/");
    std::optional<WebAnswer> answer;
    while (!(answer = _client.TakeAnswer())) co_await NextFrame();

    std::shared_ptr<const SoundClip> clip = Decode(*answer);
    if (!clip && !isRetry) {
        RetryMakeAudioClip(std::move(data));
        co_return;
    }
    // With a delay of 2 seconds and 0.5 spent on the request, 1.5 are left to wait.
    float remaining = data.CallbackDelay - static_cast<float>(Clock::RealTime() - start);
    if (remaining > 0) co_await RealSeconds(remaining);
    PlayNext();
    if (data.CallbackAction) data.CallbackAction(clip);
}

// Once more, with another listener. The queue moves on with it.
void QzMp3Manager::RetryMakeAudioClip(PlayData data) {
    // Cleared first, or GetInstance would return this same manager.
    _instance = nullptr;
    QzMp3Manager* fresh = GetInstance();
    fresh->_dataQueue = std::move(_dataQueue);
    fresh->StartRoutine(fresh->MakingAudioClip(std::move(data), true));
    GetObject()->Destroy();
}

}  // namespace vyr

// Makes sounds that can be played out of MP3 data in memory, one after another: a small web server on this
// machine serves the data, and the sound is decoded from what a web request brings.
#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>

#include "core/common/WebClient.h"
#include "core/common/WebListener.h"
#include "engine/Component.h"

namespace engine {
class SoundClip;
}

namespace vyr {
using namespace engine;

class QzMp3Manager : public Component {
  public:
    using Callback = std::function<void(std::shared_ptr<const SoundClip>)>;  // none when it failed twice

    // The callback comes no earlier than after so many seconds of real time.
    static void MakeAudioClip(std::string bytes, Callback callback, float delay = 0);
    static QzMp3Manager* GetInstance();

    QzMp3Manager();

  private:
    struct PlayData {
        std::string Bytes;
        Callback CallbackAction;
        float CallbackDelay;
    };
    void PlayAudioClip(PlayData data);
    Routine MakingAudioClip(PlayData data, bool isRetry);
    void RetryMakeAudioClip(PlayData data);
    void PlayNext();
    WebListener::Answer Serve();

    static Ref<QzMp3Manager> _instance;
    std::deque<PlayData> _dataQueue;
    bool _isPlaying = false;
    std::mutex _lock;
    std::string _buffer;    // what the listener serves next, under the lock
    WebListener _listener;  // it goes before the buffer that its thread uses
    WebClient _client;
};

}  // namespace vyr

// Plays a video in real time, as long as it lasts: see MoviePicture.h. It is shown by the renderer on the
// same object.
#pragma once
#include <memory>
#include <string>

#include "engine/Component.h"
#include "engine/Event.h"

namespace engine {

class Texture;

class VideoPlayer : public Component {
  public:
    static constexpr int FramesASecond = 30;

    bool Loops = false;
    bool HasPicture = true;  // false: others show what happens at its time
    float Volume = 1;
    Event<VideoPlayer&> Ended;                       // the end was reached, also in each round of a loop
    Event<VideoPlayer&, const std::string&> Failed;  // it can't be prepared: why

    // A name or the path of a file. What played before ends.
    void SetSource(std::string source);
    const std::string& Source() const { return _source; }
    void Prepare();  // takes a frame
    bool IsPrepared() const { return _state == State::Ready; }

    void Play();  // prepares it first when that is yet to be done
    void Pause() { _isPlaying = false; }
    void Stop();  // and back to the start
    bool IsPlaying() const { return _isPlaying; }
    float Time() const { return _time; }  // seconds since its start
    int Frame() const { return int(_time * FramesASecond + 1e-3f); }
    void SetFrame(int frame);
    int FrameCount() const { return std::max(int(_seconds * FramesASecond + 0.5f), 1); }
    const std::shared_ptr<Texture>& Picture() const { return _picture; }  // none before it is prepared

    void OnAnimate() override;
    void OnDisable() override { _isPlaying = false; }

  private:
    enum class State { Idle, Preparing, Ready };
    void MakeReady();
    void DrawPicture();

    std::string _source;
    State _state = State::Idle;
    bool _isPlaying = false;
    float _seconds = 0, _time = 0;
    int _drawn = -1;  // the frame in the picture
    std::shared_ptr<Texture> _picture;
};

}  // namespace engine

#include "ui/pieces/ScreenFilm.h"

#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Picture.h"

COMPONENT(vyr::ScreenFilm)

namespace vyr {

Routine ScreenFilm::CoPlay(std::string source, float volume) {
    constexpr float longestWait = 10;
    _player->SetSource(source);
    _player->Volume = volume;
    _player->Prepare();
    for (float time = 0; time < longestWait && !_player->IsPrepared(); time += Clock::RealDelta())
        co_await NextFrame();
    if (_player->IsPrepared()) {
        picture->SetTexture(_player->Picture());
        _player->Play();
        while (_player->IsPlaying()) co_await NextFrame();
    } else {
        Log::Warning("the video " + source + " can't be shown");
    }
}

}  // namespace vyr

/*
 * One routine sets the source, waits frame by frame until it is prepared, then stays until playing
 * is over. The picture shows the video's own texture or, if drawn pictures are given, the one
 * whose turn it is.
 */
#include "ui/pieces/ScreenFilm.h"

#include <algorithm>

#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Picture.h"

COMPONENT(vyr::ScreenFilm)

namespace vyr {

Routine ScreenFilm::CoPlay(std::string source, float volume, Pictures pictures) {
    constexpr float longestWait = 10;
    _player->SetSource(source);
    _player->Volume = volume;
    _player->Prepare();
    for (float time = 0; time < longestWait && !_player->IsPrepared(); time += Clock::RealDelta())
        co_await NextFrame();
    if (_player->IsPrepared()) {
        if (pictures.empty()) picture->SetTexture(_player->Picture());
        _player->Play();
        while (_player->IsPlaying()) {
            size_t count = pictures.size(), frames = size_t(_player->FrameCount());
            // With 4 pictures and 100 frames, frame 60 gives 60 * 4 / 100 = 2, the third picture;
            // the min holds the last one at the end.
            if (count > 0)
                picture->SetTexture(pictures[std::min(size_t(_player->Frame()) * count / frames, count - 1)]);
            co_await NextFrame();
        }
    } else {
        Log::Warning("the video " + source + " can't be shown");
    }
}

}  // namespace vyr

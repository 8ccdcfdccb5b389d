/*
 * Joins sounds with their lengths and records what starts and when: sounds report through a
 * callback, others call LogStart, and OnAnimate moves the sound on in real time.
 */
#include "engine/media/Media.h"

#include "engine/Clock.h"
#include "engine/Object.h"

namespace engine {

Media::Media()
    : _lengths(Engine::AssetPath("lengths")),
      _sound(_lengths, Engine::AssetPath("../art"), [this](SoundChannel channel, const SoundClip& clip) {
          // Indexed by the channel's number, so it must keep the order of SoundChannel.
          constexpr StartKind kinds[] = {StartKind::Sound, StartKind::Voice, StartKind::Music};
          _started.Add(Clock::RealTime(), kinds[int(channel)], clip.Name());
      }) {
    _sound.IsHeard = !Engine::GetInstance()->Options().IsHeadless;
}

void Media::LogStart(StartKind kind, std::string_view name, const Object& where) {
    _started.Add(Clock::RealTime(), kind, name, where.Path());
}

void Media::OnAnimate() { _sound.Step(Clock::RealDelta()); }

}  // namespace engine

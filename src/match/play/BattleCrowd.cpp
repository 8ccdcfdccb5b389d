#include "match/play/BattleCrowd.h"

#include <algorithm>

#include "engine/Clock.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::BattleCrowd)

namespace vyr {

void BattleCrowd::Begin() { _hasBegun = true; }

void BattleCrowd::React(bool isOwnPoint) {
    constexpr float seconds = 3;
    _isGlad = isOwnPoint;
    _reactionTime = seconds;
    SoundManager::PlaySfxFile(isOwnPoint ? "crowd_cheer_start" : "crowd_oh_start");
}

void BattleCrowd::Clap() {
    if (++_serves % 3 == 0) SoundManager::PlaySfxFile(_serves % 2 == 0 ? "claps_five" : "chant_hey");
}

float BattleCrowd::GoalOf(Voice voice) const {
    bool isReacting = _reactionTime > 0;
    switch (voice) {
        case Cheer: return isReacting && _isGlad ? 1 : 0;
        case Oh: return isReacting && !_isGlad ? 0.8f : 0;
        case Tension: return _isTense && !isReacting ? 0.9f : 0;
        default: return isReacting || _isTense ? 0.35f : 0.7f;
    }
}

// They fade into each other.
void BattleCrowd::OnStep() {
    static constexpr const char* files[] = {"crowd_murmur", "crowd_tension", "crowd_cheer", "crowd_oh"};
    constexpr float fade = 1.6f;  // a second
    if (!_hasBegun) return;
    _reactionTime = std::max(0.0f, _reactionTime - Clock::RealDelta());
    for (size_t voice = 0; voice < VoiceCount; voice++) {
        float goal = GoalOf(static_cast<Voice>(voice)), step = fade * Clock::RealDelta();
        float& volume = _volumes[voice];
        if (volume == goal) continue;
        volume = std::clamp(goal, volume - step, volume + step);
        if (_playing[voice] == 0) _playing[voice] = SoundManager::PlaySfxFile(files[voice], true);
        SoundManager::SetSfxVolume(_playing[voice], volume);
        if (volume == 0) SoundManager::StopSfx(std::exchange(_playing[voice], 0));
    }
}

void BattleCrowd::OnDisable() {
    for (int& playing : _playing) SoundManager::StopSfx(std::exchange(playing, 0));
    _volumes = {};
}

}  // namespace vyr

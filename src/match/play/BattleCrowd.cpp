/*
 * Blends six hall sounds by giving each voice a goal volume and moving it there a little in every
 * OnStep, while Call plays single shouts on top. React starts a reaction whose time runs down in
 * OnStep; GoalOf weighs it together with the tense flag. Begin has to hand over the place first:
 * until then nothing sounds.
 */
#include "match/play/BattleCrowd.h"

#include <algorithm>

#include "engine/Clock.h"
#include "match/court/place/CourtPlace.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::BattleCrowd)

namespace vyr {

void BattleCrowd::Begin(const CourtPlace& place) { _place = &place; }

void BattleCrowd::Call(std::string_view file) const {
    SoundManager::SetSfxVolume(SoundManager::PlaySfxFile(file), _place->Crowd);
}

void BattleCrowd::React(Voice voice) {
    constexpr float seconds = 3;
    _reaction = voice;
    _reactionTime = seconds;
}

void BattleCrowd::React(bool isOwnPoint) {
    React(isOwnPoint ? Cheer : Oh);
    if (!_place) return;
    Call(isOwnPoint ? "crowd_cheer_start" : "crowd_oh_start");
    if (_place->Id == CourtPlace::Arena) Call("tournamentconfetti");
}

void BattleCrowd::Applaud() { React(Applause); }

void BattleCrowd::Gasp() {
    if (_place && !std::exchange(_hasGasped, true)) Call("crowd_gasp");
}

// Every two to four serves, and never the same twice in a row.
void BattleCrowd::Clap(bool isNearEnd) {
    // If no repeat is skipped, calls come on serves 2, 5, 7 and 11: first at the starting
    // _nextCall of 2, then after pauses of 3, 2 and 4.
    constexpr int pauses[] = {3, 2, 4};
    // Cleared before the early return, so that a new rally may gasp even when no call is due.
    _hasGasped = false;
    if (!_place || ++_serves < _nextCall) return;
    const std::vector<const char*>& calls = isNearEnd && !_place->LastCalls.empty() ? _place->LastCalls : _place->Calls;
    if (calls[_calls % calls.size()] == _lastCall) _calls++;
    _lastCall = calls[_calls % calls.size()];
    _nextCall = _serves + pauses[_calls++ % std::size(pauses)];
    Call(_lastCall);
}

float BattleCrowd::GoalOf(Voice voice) const {
    bool isReacting = _reactionTime > 0;
    switch (voice) {
        case Murmur: return _place->Crowd * (isReacting || _isTense ? 0.5f : 1);
        case Tension: return _isTense && !isReacting ? _place->Crowd : 0;
        case Air: return _place->Air ? 1 : 0;
        default: return isReacting && voice == _reaction ? _place->Crowd : 0;
    }
}

// They fade into each other.
void BattleCrowd::OnStep() {
    constexpr float fade = 1.6f;  // a second
    if (!_place) return;
    // In the order of Voice, which indexes it. Air may be null; its goal is then 0, so it is not
    // played.
    const char* const files[] = {"crowd_murmur", "crowd_tension",  "crowd_cheer",
                                 "crowd_oh",     "crowd_applause", _place->Air};
    _reactionTime = std::max(0.0f, _reactionTime - Clock::RealDelta());
    for (size_t voice = 0; voice < VoiceCount; voice++) {
        float goal = GoalOf(static_cast<Voice>(voice)), step = fade * Clock::RealDelta();
        float& volume = _volumes[voice];
        if (volume == goal) continue;
        // Lands exactly on the goal, so that the comparison above can end the fade; from 0 to 1 it
        // takes 0.625 seconds.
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

/*
 * Turns the notes of a length entry into 16-bit samples for one ear. MakeTones hands each voice,
 * an instrument with its line of notes, to one Mix. There ReadNotes and PitchOf parse the line,
 * Add sums each pitch into a shared buffer, and Finish bends the sum into range. Voices are spread
 * over the same length, however many steps they have. What can't be read is thrown, and MakeTones
 * logs it.
 */
#include "engine/media/Tones.h"

#include <algorithm>
#include <cmath>

#include "core/common/Errors.h"
#include "core/common/Numbers.h"
#include "engine/media/Lengths.h"
#include "engine/media/Words.h"

namespace engine {
namespace {

constexpr float Turn = 6.2831853f;

enum class Wave { Bell, Triangle, Horn, Fall, Noise, Whistle, Speech };

// Decay has two meanings. A lasting instrument fades evenly to nothing within it once the note is
// over; another one falls from the start by exp(-3 * time / Decay), which leaves 5 percent after
// Decay seconds.
struct Instrument {
    std::string_view Name;
    Wave Shape;
    float Attack, Decay;  // seconds until it is loud, and until little is left of it
    bool Lasts;           // as long as its note, then it fades
    float Loudness = 1;
};
constexpr Instrument Instruments[] = {
    {"bell", Wave::Bell, 0.004f, 0.9f, false, 0.6f},  {"pluck", Wave::Triangle, 0.006f, 0.45f, false, 0.8f},
    {"horn", Wave::Horn, 0.03f, 0.12f, true, 0.4f},   {"bass", Wave::Triangle, 0.01f, 0.15f, true, 0.9f},
    {"thud", Wave::Fall, 0.001f, 0.16f, false, 1.2f}, {"tick", Wave::Noise, 0.001f, 0.03f, false, 0.35f},
    {"swish", Wave::Noise, 0.09f, 0.12f, true, 0.3f}, {"whistle", Wave::Whistle, 0.02f, 0.04f, true, 0.5f},
    {"crowd", Wave::Noise, 0.35f, 0.5f, true, 0.3f},  {"voice", Wave::Speech, 0.02f, 0.05f, true, 0.7f}};

const Instrument& FindInstrument(std::string_view name) {
    for (const Instrument& instrument : Instruments) {
        if (instrument.Name == name) return instrument;
    }
    throw FormatError("no instrument is called \"" + std::string(name) + "\"");
}

// "A4" is 440 Hertz, "C#5" a half-tone above "C5".
float PitchOf(std::string_view note) {
    constexpr std::string_view Names = "C D EF G A B";
    // The place in Names is the number of half-tones above C, with a space for each sharp, which
    // is why a space must be refused as a note. "C#5" gives 440 * 2^((0 + 1 - 9) / 12 + 1) = 554
    // Hertz.
    size_t step = note.empty() ? std::string_view::npos : Names.find(note[0]);
    if (step == std::string_view::npos || note[0] == ' ')
        throw FormatError("no note \"" + std::string(note) + "\"");
    bool isSharp = note.size() > 1 && note[1] == '#';
    int octave = ParseInteger<int>(note.substr(isSharp ? 2 : 1));
    return 440 * std::exp2((float(step) + (isSharp ? 1 : 0) - 9) / 12 + float(octave - 4));
}

// Every turn of the throat rings in the mouth at two pitches; which ones makes the vowel.
float Speak(float pitch, float phase) {
    struct Vowel {
        float Lower, Upper;  // Hertz
    };
    constexpr Vowel Vowels[] = {{850, 1600}, {450, 2300}, {550, 950}, {330, 2700}};  // a e o i
    // The pitch chooses the vowel, so a note sounds the same each time: 440 % 4 is 0, the a.
    const Vowel& vowel = Vowels[int(pitch) % 4];
    auto ring = [=](float hertz, float fading) {
        float turn = Turn * hertz, time = phase / pitch;
        float middle = pitch * turn / (fading * fading + turn * turn);  // of a whole turn, to swing around 0
        return std::exp(-fading * time) * std::sin(turn * time) - middle;
    };
    return ring(vowel.Lower, 350) + 0.5f * ring(vowel.Upper, 500);
}

struct Note {
    std::vector<float> Pitches;  // Hertz
    int Start = 0, Length = 0;   // in steps of the voice
};

// Each word is one step. "C4 - . E4+G4" gives C4 at step 0 with length 2, a rest, and two pitches
// at step 3, with steps = 4. A "-" after a rest stretches the last note across that rest; before
// the first note it is a rest itself.
std::vector<Note> ReadNotes(std::string_view text, int& steps) {
    std::vector<Note> notes;
    steps = 0;
    for (Words words(text); !words.AtEnd(); steps++) {
        std::string_view word = words.Next();
        if (word == "." || (word == "-" && notes.empty())) continue;
        if (word == "-") {
            notes.back().Length = steps + 1 - notes.back().Start;
            continue;
        }
        Note note{{}, steps, 1};
        while (!word.empty()) {
            size_t end = std::min(word.find('+'), word.size());
            note.Pitches.push_back(PitchOf(word.substr(0, end)));
            word.remove_prefix(std::min(end + 1, word.size()));
        }
        notes.push_back(std::move(note));
    }
    return notes;
}

// The same hiss at each run.
class Hiss {
  public:
    float Next() {
        _state = _state * 1664525u + 1013904223u;
        return float(int32_t(_state)) / 2147483648.0f;
    }

  private:
    uint32_t _state = 12345;
};

class Mix {
  public:
    // At least one sample, as Add takes places modulo the size.
    Mix(float seconds, int rate, bool isLoop)
        : _sum(std::max<size_t>(size_t(seconds * float(rate)), 1)), _rate(rate), _isLoop(isLoop) {}

    // The steps share the whole length: 4 steps in 2 seconds last half a second each. The
    // instrument and the line are read before the first note is added, so a voice with an error
    // leaves nothing in the mix.
    void AddVoice(std::string_view instrument, std::string_view notes, float loudness) {
        const Instrument& plays = FindInstrument(instrument);
        int steps = 0;
        std::vector<Note> all = ReadNotes(notes, steps);
        float step = float(_sum.size()) / float(std::max(steps, 1));
        for (const Note& note : all) {
            for (float pitch : note.Pitches) {
                Add(plays, pitch, size_t(float(note.Start) * step), float(note.Length) * step / float(_rate),
                    loudness * plays.Loudness);
            }
        }
    }

    std::vector<int16_t> Finish() const {
        std::vector<int16_t> samples(_sum.size());
        std::transform(_sum.begin(), _sum.end(), samples.begin(), [](float value) {
            // A sum of 1 becomes 19801, and no sum passes 26000, which fits 16 bits.
            return int16_t(std::tanh(value) * 26000);  // loud places get rounder, not cut
        });
        return samples;
    }

  private:
    void Add(const Instrument& plays, float pitch, size_t start, float seconds, float loudness) {
        // The fade of a lasting note comes on top of its length. The others ring for 2.5 times
        // Decay whatever their length; by then less than a thousandth is left.
        float length = plays.Lasts ? seconds + plays.Decay : plays.Decay * 2.5f;
        float phase = 0, smooth = 0;
        for (size_t i = 0, end = size_t(length * float(_rate)); i < end; i++) {
            size_t at = start + i;
            // In a loop the rest of the note goes on at the beginning, so the seam isn't heard as
            // a cut.
            if (at >= _sum.size() && !_isLoop) return;
            float time = float(i) / float(_rate), turned = pitch / float(_rate);
            float volume = std::min(time / plays.Attack, 1.0f);
            if (!plays.Lasts) volume *= std::exp(-3 * time / plays.Decay);
            if (plays.Lasts && time > seconds) volume *= 1 - (time - seconds) / plays.Decay;
            if (plays.Shape == Wave::Fall) turned *= 1 + 2 * std::exp(-30 * time);
            if (plays.Shape == Wave::Whistle) turned *= 1 + 0.03f * std::sin(Turn * 32 * time);
            if (plays.Shape == Wave::Speech) turned *= 1.05f - 0.2f * std::min(time, 0.5f);  // words sink
            // Summed up step by step, not taken from the time, so that a bending pitch makes no
            // jumps in the wave. Kept between 0 and 1, as Triangle and Speech need it.
            phase += turned;
            phase -= std::floor(phase);
            _sum[at % _sum.size()] += SampleOf(plays.Shape, pitch, phase, smooth) * volume * loudness * 0.4f;
        }
    }

    float SampleOf(Wave shape, float pitch, float phase, float& smooth) {
        float wave = std::sin(Turn * phase);
        switch (shape) {
            case Wave::Bell:
                return wave + 0.35f * std::sin(Turn * phase * 3) + 0.2f * std::sin(Turn * phase * 4);
            case Wave::Triangle: return 4 * std::abs(phase - 0.5f) - 1;
            case Wave::Horn: return wave + std::sin(Turn * phase * 2) / 2 + std::sin(Turn * phase * 3) / 3;
            case Wave::Fall: return wave + 0.15f * _hiss.Next();
            case Wave::Whistle: return wave + 0.2f * _hiss.Next();
            case Wave::Speech: return Speak(pitch, phase);
            case Wave::Noise: {  // the lower the note, the duller
                // Follows the hiss by a share that grows with the pitch: 440 Hertz at a rate of
                // 22050 takes 0.125 of the difference each sample. At 1 it is the plain hiss.
                smooth += (_hiss.Next() - smooth) * std::min(pitch / float(_rate) * Turn, 1.0f);
                return smooth * 2;
            }
        }
        return 0;
    }

    std::vector<float> _sum;
    int _rate;
    bool _isLoop;
    Hiss _hiss;
};

}  // namespace

// Empty when the entry has no notes, which MakeClip takes as silence. With Details the mix is a
// loop. Each voice is caught on its own, so one unreadable line is logged and the others still
// sound.
std::vector<int16_t> MakeTones(const LengthEntry& entry, int rate) {
    if (entry.Words.empty() && entry.Details.empty()) return {};
    Mix mix(entry.Seconds, rate, !entry.Details.empty());
    auto add = [&](int line, auto voice) {
        try {
            voice();
        } catch (const Error& error) {
            entry.LogUnreadable(line, error.what());
        }
    };
    if (!entry.Words.empty()) {
        add(entry.Line, [&] {
            Words words(entry.Words);
            std::string_view instrument = words.Next();
            mix.AddVoice(instrument, words.Rest(), 1);
        });
    }
    for (const LengthEntry::Detail& detail : entry.Details) {
        add(detail.Line, [&] {
            Words words(detail.Name);
            std::string_view instrument = words.Next();
            // A number after the instrument is its loudness: "horn 0.5" plays at half of the
            // horn's own.
            mix.AddVoice(instrument, detail.Text, words.AtEnd() ? 1 : words.Number());
        });
    }
    return mix.Finish();
}

}  // namespace engine

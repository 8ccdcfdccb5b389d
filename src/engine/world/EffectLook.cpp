/*
 * Reads the effects from a text file when EffectLooks is made and then finds them by name. A line
 * without leading space opens a rule with its words, and indented lines add parts to the latest
 * look; lines that begin with "color" fill a separate list of tints. The readers throw on a word
 * they can't use, and the constructor logs that with the line number and goes on with the next
 * line. In both lists the first fitting rule wins, so the order in the file matters.
 */
#include "engine/world/EffectLook.h"

#include <algorithm>
#include <fstream>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Texture.h"
#include "engine/media/Words.h"

namespace engine {

// ---- a value that changes ----

EffectTrack EffectTrack::Read(std::string_view text) {
    EffectTrack track;
    // What a new track holds would otherwise stay in front of the steps that are read. The loop
    // adds at least one, which At relies on.
    track._steps.clear();
    while (true) {
        size_t end = std::min(text.find('>'), text.size());
        track._steps.push_back(ParseFloat<float>(text.substr(0, end)));
        if (end == text.size()) return track;
        text.remove_prefix(end + 1);
    }
}

float EffectTrack::At(float part) const {
    if (_steps.size() == 1) return _steps[0];
    if (_steps.size() == 3) {
        // Three steps make a parabola through them at 0, 0.5 and 1, not two straight pieces. For
        // 0>100>0, turn is 400 and bend -400, so a part of 0.25 gives 75.
        float turn = 4 * _steps[1] - 3 * _steps[0] - _steps[2],
              bend = 2 * (_steps[0] + _steps[2]) - 4 * _steps[1];
        return _steps[0] + part * (turn + part * bend);
    }
    float place = part * float(_steps.size() - 1);
    // The last piece is the highest that can be chosen, so from + 1 exists, and a part outside 0
    // to 1 prolongs the outer piece: 0>100 at 1.1 gives 110.
    size_t from = size_t(std::clamp(place, 0.0f, float(_steps.size() - 2)));
    return _steps[from] + (_steps[from + 1] - _steps[from]) * (place - float(from));
}

// ---- the file ----

namespace {

void ReadForm(EffectPart& part, std::string_view word) {
    constexpr std::string_view sign = "sign/";
    if (word.starts_with(sign)) {
        part.Form = EffectForm::Sign;
        // The number is hexadecimal: sign/41 is the letter A. What is no number makes stoul throw,
        // which the constructor logs.
        part.Sign = char32_t(std::stoul(std::string(word.substr(sign.size())), nullptr, 16));
    } else if (word.find('/') != std::string_view::npos) {
        auto drawing = Engine::Get<Drawings>().Find(word);
        if (!drawing) throw FormatError("there is no picture " + std::string(word));
        part.Picture = std::make_shared<Texture>(std::move(drawing));
        // With a color of its own the picture does not take the brush's tint; an empty list, as
        // "_tint" leaves it, makes DrawCopy use that tint.
        if (!word.ends_with("_tint")) part.Colors = {Color()};
    } else {
        part.Form = ParseEnum<EffectForm>(word);
    }
}

void ReadValue(EffectPart& part, std::string_view key, std::string_view value) {
    const std::pair<std::string_view, EffectTrack*> tracks[] = {{"out", &part.Out},   {"x", &part.X},
                                                                {"y", &part.Y},       {"size", &part.Size},
                                                                {"turn", &part.Turn}, {"alpha", &part.Alpha}};
    for (const auto& [name, track] : tracks) {
        if (key == name) return void(*track = EffectTrack::Read(value));
    }
    if (key == "time") {
        size_t middle = value.find('-');
        if (middle == std::string_view::npos) throw FormatError("a time is written as 20-80");
        part.Start = ParseFloat<float>(value.substr(0, middle)) / 100;
        part.End = ParseFloat<float>(value.substr(middle + 1)) / 100;
        return;
    }
    float number = ParseFloat<float>(value);
    if (key == "delay") return void(part.Delay = number / 100);
    // DrawCopy divides by Round, and by Count below, so neither may become 0.
    if (key == "round") return void(part.Round = std::max(number, 0.01f));
    if (key == "fan") return void(part.Fan = number);
    if (key == "count") return void(part.Count = std::clamp(int(number), 1, 100));
    throw FormatError("no value is called " + std::string(key));
}

void ReadColors(EffectPart& part, std::string_view text) {
    while (!text.empty()) {
        size_t end = std::min(text.find(','), text.size());
        part.Colors.push_back(Color::FromHex(text.substr(0, end)));
        // Behind the last color there is no comma to skip, and remove_prefix must not go past the
        // end.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

EffectPart ReadPart(std::string_view line) {
    Words words(line);
    EffectPart part;
    ReadForm(part, words.Next());
    while (!words.AtEnd()) {
        std::string_view word = words.Next();
        // The order matters: values are known by their colon, then come the flags and the names of
        // eases, and whatever is left is read as colors, a misspelt flag too.
        if (size_t colon = word.find(':'); colon != std::string_view::npos) {
            ReadValue(part, word.substr(0, colon), word.substr(colon + 1));
        } else if (word == "inside") {
            part.IsInside = true;
        } else if (word == "outward") {
            part.IsOutward = true;
        } else if (word == "fixed") {
            part.IsFixed = true;
        } else if (auto ease = TryParseEnum<EaseType>(word)) {
            part.Ease = *ease;
        } else {
            ReadColors(part, word);
        }
    }
    return part;
}

}  // namespace

EffectLooks::EffectLooks() {
    std::string path = Engine::AssetPath("effects.txt"), line;
    std::ifstream file(path);
    if (!file) Log::Once(LogLevel::Warning, path + " is missing: effects are not seen");
    for (int number = 1; std::getline(file, line); number++) {
        // The trimmed text only serves the test for empty lines and remarks. ReadLine needs the
        // line as it is, because its leading space tells a part from a rule, and may look at its
        // first character because it is not empty.
        std::string_view text = Trim(line);
        if (text.empty() || text[0] == '#') continue;
        try {
            ReadLine(line);
        } catch (const std::exception& error) {
            Log::Error(path + ":" + std::to_string(number) + ": " + error.what());
        }
    }
}

void EffectLooks::ReadLine(std::string_view line) {
    // The part goes to the latest look even if a color line stands between them.
    if (IsSpace(line[0])) {
        if (_looks.empty()) throw FormatError("a part stands below the words that it is for");
        return _looks.back().Look.push_back(ReadPart(line));
    }
    Words words(line);
    Rule rule;
    bool isColor = line.starts_with("color ");
    if (isColor) {
        words.Next();
        rule.Tint = Color::FromHex(words.Next());
    }
    while (!words.AtEnd()) rule.Words.emplace_back(words.Next());
    (isColor ? _colors : _looks).push_back(std::move(rule));
}

// "*" is in all names.
const EffectLooks::Rule* EffectLooks::Find(const std::vector<Rule>& rules, std::string_view name) {
    // A word fits anywhere in the name, so "fire" also finds "campfire". A rule with "*" hides
    // those below it and belongs at the end.
    for (const Rule& rule : rules) {
        for (const std::string& word : rule.Words)
            if (word == "*" || name.find(word) != std::string_view::npos) return &rule;
    }
    return nullptr;
}

const EffectLook& EffectLooks::Of(std::string_view name) const {
    // Static, because a reference to it is returned.
    static const EffectLook none;
    const Rule* rule = Find(_looks, name);
    return rule ? rule->Look : none;
}

Color EffectLooks::ColorOf(std::string_view name) const {
    const Rule* rule = Find(_colors, name);
    return rule ? rule->Tint : Color();
}

}  // namespace engine

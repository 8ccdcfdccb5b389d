/*
 * Reads text files of lengths, one for each kind, and answers questions about names from them.
 * Every question goes through GetFile, which has Read parse the file at the first one and keeps
 * the result. Find looks for the name and then for beginnings of it; Get falls back on the file's
 * default. Entries are not changed after reading, so what Find and Get return stays valid as long
 * as the Lengths object.
 */
#include "engine/media/Lengths.h"

#include <fstream>

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "engine/media/Words.h"

namespace engine {
namespace {

std::string Lower(std::string_view text) {
    std::string lower(text);
    // Changes only A to Z, whatever the locale; other bytes stay as they are.
    for (char& c : lower) c = c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c;
    return lower;
}

}  // namespace

void LengthEntry::LogUnreadable(int line, std::string_view what) const {
    Log::Error(File + ":" + std::to_string(line) + ": " + std::string(what));
}

Lengths::Lengths(std::string folder) : _folder(std::move(folder)) {}
Lengths::~Lengths() = default;

// A file that does not open gives no entries and the default of 1 second, and is not tried again,
// since GetFile keeps that result too.
std::unique_ptr<Lengths::File> Lengths::Read(const std::string& path) {
    auto file = std::make_unique<File>();
    file->Default.File = path;
    std::ifstream stream(path);
    if (!stream) Log::Warning("No file " + path);
    // The entry that indented lines belong to, or null after a line that was refused, whose
    // details are then logged as well. Entries of a map stay in place, so later ones do not move
    // it.
    LengthEntry* last = nullptr;
    std::string text;
    for (int number = 1; std::getline(stream, text); ++number) {
        std::string_view line = Trim(text);
        if (line.empty() || line.front() == '#') continue;
        LengthEntry entry{.File = path, .Line = number};
        if (text.front() == ' ' || text.front() == '\t') {
            size_t colon = line.find(':');
            if (!last || colon == std::string_view::npos) {
                entry.LogUnreadable(number, "an indented line must follow an entry and have a colon");
            } else {
                last->Details.push_back({std::string(Trim(line.substr(0, colon))),
                                         std::string(Trim(line.substr(colon + 1))), number});
            }
            continue;
        }
        last = nullptr;
        // The last one counts, so a name may contain " = " itself: "a = b = 2" is the name "a = b"
        // with 2 seconds.
        size_t equals = line.rfind(" = ");
        Words words(equals == std::string_view::npos ? std::string_view() : line.substr(equals + 3));
        std::optional<float> seconds = TryParseFloat<float>(words.Next());
        if (!seconds || *seconds < 0) {
            entry.LogUnreadable(number, "expected \"name = seconds\"");
            continue;
        }
        entry.Name = std::string(Trim(line.substr(0, equals)));
        entry.Seconds = *seconds;
        entry.Words = std::string(words.Rest());
        if (entry.Name == "*") {
            // A second "*" line replaces the first together with its details, without a word in
            // the log.
            last = &(file->Default = std::move(entry));
            continue;
        }
        // Keys are in lower case, so "c_Run" and "c_run" collide and the first one stays. The
        // entry is copied, as its name is still needed for the log.
        auto [place, isNew] = file->Entries.try_emplace(Lower(entry.Name), entry);
        if (!isNew)
            entry.LogUnreadable(number, entry.Name + " is there already");
        else
            last = &place->second;
    }
    return file;
}

Lengths::File& Lengths::GetFile(LengthKind kind) {
    std::unique_ptr<File>& file = _files[kind];
    if (!file) file = Read(_folder + "/" + Lower(EnumName(kind)) + "s.txt");
    return *file;
}

const LengthEntry* Lengths::Find(LengthKind kind, std::string_view name) {
    const std::map<std::string, LengthEntry, std::less<>>& entries = GetFile(kind).Entries;
    std::string key = Lower(name);
    if (auto found = entries.find(key); found != entries.end()) return &found->second;
    // Shortens the name from its end, so the longest beginning wins: "90a" tries "90a*", "90*" and
    // "9*". A bare "*" is not tried, as Read keeps it apart.
    for (size_t kept = key.size(); kept > 0; --kept) {
        key.resize(kept);
        if (auto found = entries.find(key + "*"); found != entries.end()) return &found->second;
    }
    return nullptr;
}

// In the order of the lower-case keys but spelled as in the file, patterns such as "90*" included
// and the default left out.
std::vector<std::string> Lengths::Names(LengthKind kind) {
    std::vector<std::string> names;
    for (const auto& [key, entry] : GetFile(kind).Entries) names.push_back(entry.Name);
    return names;
}

const LengthEntry& Lengths::Get(LengthKind kind, std::string_view name) {
    if (const LengthEntry* entry = Find(kind, name)) return *entry;
    const LengthEntry& standard = GetFile(kind).Default;
    Log::Once(LogLevel::Warning, "No length of the " + Lower(EnumName(kind)) + " " + std::string(name) +
                                     ": it takes " + ToText(standard.Seconds) + " s");
    return standard;
}

}  // namespace engine

/*
 * Keeps named texts in an encrypted file, one entry to a line, and holds them all in memory as
 * well, so Get does not touch the disk. The constructor finds the password that opens the file and
 * loads the entries; from then on a change writes the whole file anew. Change writes first and
 * takes the entries over afterwards, while Note catches a failed write, keeps the change in memory
 * and marks the file as behind.
 */
#include "app/PrefFile.h"

#include <openssl/rand.h>
#include <sys/stat.h>

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/QzEncDec.h"
#include "engine/Engine.h"

namespace vyr {
namespace {

constexpr std::string_view EndMark = "end";  // the last line of a whole file

using Entries = Dict<std::string, std::string>;

// Files that are made meanwhile belong to this user alone.
class Private {
  public:
    // The umask holds for the whole process, so the old one is kept and put back by the
    // destructor, also when the write throws.
    Private() : _others(umask(S_IRWXG | S_IRWXO)) {}
    ~Private() { umask(_others); }

  private:
    mode_t _others;
};

// False when not all of it is there.
bool Read(const std::filesystem::path& file, const std::string& password, Entries& entries) {
    // A file that can't be read gives an empty text: the loop is skipped and the answer is false.
    std::string text = ReadTextFile(file).value_or("");
    bool isWhole = true;
    std::string_view rest = text;
    while (!rest.empty()) {
        std::string_view line = rest.substr(0, rest.find('\n'));
        // The last line may lack its line break. For a rest of "ab" the line has 2 letters, and
        // min(2, 3) removes just these 2.
        rest.remove_prefix(std::min(rest.size(), line.size() + 1));
        if (line == EndMark) return isWhole;
        try {
            std::string entry = QzEncDec::DecryptToText(line, password);
            // Only the first '=' splits, so a value may hold more of them but a name may not:
            // "a=b=c" is "a" with "b=c".
            size_t split = entry.find('=');
            if (split == std::string::npos) throw FormatError("no name");
            entries.Set(entry.substr(0, split), entry.substr(split + 1));
        } catch (const Error&) {
            // A damaged line costs its own entry alone; the lines after it are still read.
            isWhole = false;
        }
    }
    // Without the end mark the file was cut short, even if each line in it could be read.
    return false;
}

}  // namespace

void WritePrivate(const std::filesystem::path& file, std::string_view text) {
    Private closed;
    WriteFile(file, BytesOf(text));
}

std::string MakeRandomText(size_t length) {
    constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_";
    std::vector<uint8_t> bytes(length);
    if (RAND_bytes(bytes.data(), static_cast<int>(length)) != 1)
        throw Error("the system has no random numbers");
    std::string text;
    // There are 64 letters and 256 is 4 times 64, so the remainder favours none of them.
    for (uint8_t byte : bytes) text += letters[byte % letters.size()];
    return text;
}

// The password is kept twice, for without it everything is lost. The one that reads the entries is right.
PrefFile::PrefFile(std::filesystem::path file) : _file(std::move(file)) {
    constexpr size_t length = 32;
    std::filesystem::path key = _file.string() + ".key";
    const std::array places = {key, SpareOf(key)};
    std::array<std::string, 2> passwords;
    for (size_t i = 0; i < places.size(); i++) {
        passwords[i] = ReadTextFile(places[i]).value_or("");
        if (passwords[i].size() != length || passwords[i] == _password) continue;
        Entries entries = ReadAll(passwords[i]);
        // The second password must read strictly more entries to win: 12 against 0 replaces the
        // first, 12 against 12 does not.
        if (!_password.empty() && entries.Count() <= _entries.Count()) continue;
        _password = passwords[i];
        _entries = std::move(entries);
    }
    if (_password.empty()) _password = MakeRandomText(length);
    try {
        StoreKey();
    } catch (const DataError& error) {  // there must be a screen to tell it on
        Log::Warning(std::string("the settings can't be saved now: ") + error.what());
    }
}

void PrefFile::StoreKey() {
    std::filesystem::path key = _file.string() + ".key";
    for (const std::filesystem::path& place : {key, SpareOf(key)}) {
        if (ReadTextFile(place) != _password) WritePrivate(place, _password);
    }
    _isKeyStored = true;
}

PrefFile& PrefFile::OfThisDevice() {
    struct Store : Service {
        PrefFile File{DataFolder() / "settings"};
    };
    return Engine::Get<Store>().File;
}

PrefFile::Entries PrefFile::ReadAll(const std::string& password) const {
    Entries latest;
    if (Read(_file, password, latest)) return latest;
    if (std::filesystem::exists(_file))
        Log::Warning("The settings are damaged: what can't be read comes from the file before");
    // The spare goes in first and the newer entries over it, so a name found in both keeps its
    // latest value.
    Entries entries;
    Read(SpareOf(_file), password, entries);
    for (auto& [name, value] : latest) entries.Set(name, value);
    return entries;
}

void PrefFile::Write(const Entries& entries) {
    // The password must be on the disk before anything encrypted with it, or the next run could
    // not read the file.
    if (!_isKeyStored) StoreKey();
    std::string text;
    for (const auto& [name, value] : entries) {
        text += QzEncDec::EncryptToText(name + "=" + value, _password) + "\n";
    }
    StoreFile(_file, BytesOf(text + std::string(EndMark) + "\n"));
}

std::optional<std::string> PrefFile::Get(const std::string& name) const {
    const std::string* value = _entries.Find(name);
    return value ? std::optional(*value) : std::nullopt;
}

PrefFile::Entries PrefFile::With(const Changes& changes) const {
    Entries entries = _entries;
    for (const auto& [name, value] : changes) {
        if (value)
            entries.Set(name, *value);
        else
            entries.Remove(name);
    }
    return entries;
}

void PrefFile::Change(const Changes& changes) {
    // Removing a name that is absent compares none with none, so it causes no write.
    bool isNew =
        std::ranges::any_of(changes, [&](const auto& change) { return Get(change.first) != change.second; });
    if (!isNew && !_isBehind) return;
    Entries entries = With(changes);
    // If this throws, the line below is not reached and memory still matches the last good state.
    Write(entries);
    _entries = std::move(entries);
    _isBehind = false;
}

void PrefFile::Note(const Changes& changes) {
    try {
        Change(changes);
    } catch (const DataError& error) {
        if (!std::exchange(_isBehind, true))
            Log::Warning(std::string("the settings can't be saved now: ") + error.what());
        // The next Change starts from these entries, so its write carries along what failed here.
        _entries = With(changes);
    }
}

}  // namespace vyr

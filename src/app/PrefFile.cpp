#include "app/PrefFile.h"

#include <openssl/rand.h>
#include <sys/stat.h>

#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/QzEncDec.h"

namespace vyr {
namespace {

constexpr std::string_view EndMark = "end";  // the last line of a whole file

constexpr size_t PasswordLength = 32;

// Kept twice: without it everything is lost.
std::string GetPassword(const std::filesystem::path& file) {
    std::filesystem::path second = file;
    second += ".spare";
    for (const std::filesystem::path& place : {file, second}) {
        std::string password = ReadTextFile(place).value_or("");
        if (password.size() == PasswordLength) return password;
    }
    std::string password = MakeRandomText(PasswordLength);
    WritePrivate(file, password);
    WritePrivate(second, password);
    return password;
}

}  // namespace

void WritePrivate(const std::filesystem::path& file, std::string_view text) {
    mode_t others = umask(S_IRWXG | S_IRWXO);
    auto restore = std::shared_ptr<void>(nullptr, [others](void*) { umask(others); });
    WriteFile(file, std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
}

std::string MakeRandomText(size_t length) {
    constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_";
    std::vector<uint8_t> bytes(length);
    if (RAND_bytes(bytes.data(), static_cast<int>(length)) != 1)
        throw Error("the system has no random numbers");
    std::string text;
    for (uint8_t byte : bytes) text += letters[byte % letters.size()];
    return text;
}

PrefFile::PrefFile(std::filesystem::path file) : _file(std::move(file)) {
    std::filesystem::path key = _file;
    key += ".key";
    _password = GetPassword(key);
    if (!std::filesystem::exists(_file)) {
        Read(Spare());
        return;
    }
    if (Read(_file)) return;
    Log::Warning("The settings are damaged: what can't be read comes from the file before");
    Dict<std::string, std::string> latest = std::move(_entries);
    _entries = {};
    Read(Spare());
    for (auto& [name, value] : latest) _entries.Set(name, value);
}

std::filesystem::path PrefFile::Spare() const {
    std::filesystem::path spare = _file;
    spare += ".spare";
    return spare;
}

bool PrefFile::Read(const std::filesystem::path& file) {
    std::string text = ReadTextFile(file).value_or("");
    bool isWhole = true;
    std::string_view rest = text;
    while (!rest.empty()) {
        std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(rest.size(), line.size() + 1));
        if (line == EndMark) return isWhole;
        try {
            std::string entry = QzEncDec::DecryptToText(line, _password);
            size_t split = entry.find('=');
            if (split == std::string::npos) throw FormatError("no name");
            _entries.Set(entry.substr(0, split), entry.substr(split + 1));
        } catch (const Error&) {
            isWhole = false;
        }
    }
    return false;
}

void PrefFile::Write() const {
    std::string text;
    for (const auto& [name, value] : _entries) {
        text += QzEncDec::EncryptToText(name + "=" + value, _password) + "\n";
    }
    std::error_code error;  // there is none before the first time
    std::filesystem::rename(_file, Spare(), error);
    WritePrivate(_file, text + std::string(EndMark) + "\n");
}

std::optional<std::string> PrefFile::Get(const std::string& name) const {
    const std::string* value = _entries.Find(name);
    return value ? std::optional(*value) : std::nullopt;
}

void PrefFile::Set(const std::string& name, std::string value) {
    if (const std::string* old = _entries.Find(name); old && *old == value) return;
    _entries.Set(name, std::move(value));
    Write();
}

void PrefFile::Remove(const std::string& name) {
    if (_entries.Remove(name)) Write();
}

}  // namespace vyr

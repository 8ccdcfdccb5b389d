// A file of names and texts that nobody else can read. It holds the only key of a guest's account, so it is
// never lost as a whole: the file before the last one is kept as a spare, and of two damaged files every
// entry that still reads is taken.
#pragma once
#include <filesystem>
#include <optional>
#include <string>

#include "core/common/Collections.h"

namespace vyr {
using namespace engine;

void WritePrivate(const std::filesystem::path& file, std::string_view text);  // for this user alone
std::string MakeRandomText(size_t length);  // letters and digits that nobody can guess

class PrefFile {
  public:
    explicit PrefFile(std::filesystem::path file);  // beside it lies "….key" with the password
    static PrefFile& OfThisDevice();

    std::optional<std::string> Get(const std::string& name) const;
    // On the disk when they return. A DataError: nothing has changed.
    void Set(const std::string& name, std::string value) { Change({{name, std::move(value)}}); }
    void Remove(const std::string& name) { Change({{name, std::nullopt}}); }
    using Changes = std::vector<std::pair<std::string, std::optional<std::string>>>;  // none: it is removed
    void Change(const Changes& changes);                                              // all or none of them
    // For what the game can go on without: it holds at once, and is on the disk as soon as that takes it.
    void Note(const Changes& changes);

  private:
    using Entries = Dict<std::string, std::string>;
    Entries ReadAll(const std::string& password) const;
    void Write(const Entries& entries);
    void StoreKey();
    Entries With(const Changes& changes) const;

    std::filesystem::path _file;
    std::string _password;
    Entries _entries;
    bool _isKeyStored = false;
    bool _isBehind = false;  // the disk has not taken all of them
};

}  // namespace vyr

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

    std::optional<std::string> Get(const std::string& name) const;
    void Set(const std::string& name, std::string value);  // on the disk when it returns
    void Remove(const std::string& name);

  private:
    bool Read(const std::filesystem::path& file);  // false when not all of it is there
    void Write() const;
    std::filesystem::path Spare() const;

    std::filesystem::path _file;
    std::string _password;
    Dict<std::string, std::string> _entries;
};

}  // namespace vyr

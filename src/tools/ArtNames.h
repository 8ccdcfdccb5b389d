// Which names of pictures and sounds the program can ask for: those that stand whole in code, tables and
// lists, and those that the code puts together, "card_" + kind + "_back" or FormatText("help_{0}", id), out
// of numbers and such words.
#pragma once
#include <filesystem>
#include <set>
#include <string>
#include <string_view>

namespace vyr {

class ArtNames {
  public:
    explicit ArtNames(const std::filesystem::path& root);  // of the project
    bool CanMake(const std::string& name) const;           // of a file, without its ending
    const std::set<std::string, std::less<>>& InCode() const { return _inCode; }  // that stand there whole

  private:
    void ReadCode(const std::string& text);
    void ReadValues(const std::string& text);  // words between quotes
    void ReadWords(std::string_view text);
    void ReadMembers(std::string_view enumeration);
    void Add(std::string pattern);
    bool IsPutTogether(std::string_view name, int depth) const;
    bool IsPart(std::string_view name, int depth) const;
    bool Fits(std::string_view name, std::string_view pattern, int depth) const;

    std::set<std::string, std::less<>> _names;  // that stand there whole
    std::set<std::string, std::less<>> _inCode;
    std::set<std::string, std::less<>> _parts;  // these and members of enumerations, in small letters
    std::set<std::string> _patterns;            // "card_*_back"
};

}  // namespace vyr

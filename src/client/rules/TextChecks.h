// Names and messages that players write. Each check answers false after it has told the player why.
#pragma once
#include <string>

namespace vyr {

class TextChecks {
  public:
    static bool CheckNickNames(const std::string& text);
    static bool CheckClanName(const std::string& text);
    static bool CheckClanDescription(const std::string& text);
    static bool CheckChatText(const std::string& text);
    static bool CheckProhibits(const std::string& text, bool isName, bool allowCharacterName);

    // The letters that the language allows.
    static bool IsMatchName(const std::string& name);
    static bool IsMatchChatText(const std::string& text);

    // Whether the name has what was searched for; Korean initials stand for all their syllables,
    // hiragana for katakana.
    static bool ContainsTarget(const std::string& name, const std::string& target);
    static bool IsBlank(const std::string& text);  // nothing but spaces, of any language
    // A code as it was given out: capitals and digits, however wide or small somebody types them, and
    // whatever he puts between them.
    static std::string GetCode(const std::string& text);
    static std::string GetSingleLineText(const std::string& text);
    // What others have written, for a label: one line, without signs that can't be seen, and whatever looks
    // like a code for colours stands there as it was written.
    static std::string GetPlainText(const std::string& text);
    static std::string GetPlainName(const std::string& name);  // no longer than names are
};

}  // namespace vyr

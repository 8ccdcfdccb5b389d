// Words and pictures that several results share.
#pragma once
#include <string>

namespace vyr {

struct BattleOutcome;
struct BattleStart;

class ResultTexts {
  public:
    static std::string Word(const std::string& sprite);  // the picture of a word, in the player's language
    static std::string TournamentName();
    // What would have helped most: fewer faults, more strength if the player can have it now, or other cards.
    static std::string AdviceAfter(const BattleOutcome& lost, bool canGrow);
    // What another match there takes; empty where it costs none.
    static std::string StaminaOfRetry(const BattleStart& played);
    // Computer sides have no name but that of their school.
    static std::string PlayerName(const BattleOutcome& outcome, size_t side);
};

}  // namespace vyr

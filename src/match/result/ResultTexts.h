// Words and pictures that several results share.
#pragma once
#include <string>

namespace vyr {

class ResultTexts {
  public:
    static std::string LoseSprite();  // in the player's language
    static std::string TournamentName();
};

}  // namespace vyr

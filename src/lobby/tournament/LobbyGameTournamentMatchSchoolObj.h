// A school in the bracket of a tournament, or its empty place.
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyGameTournamentMatchSchoolObj : public Component {
  public:
    void SetEmpty();
    void Set(int32_t schoolClassId, bool isMine);
    void SetCurrent(const std::string& playerName);  // the player is here now; empty: somebody else
    void SetWin(bool isWin);
    void ShowResultIcon(bool isWin);
    void HideResultIcon();

  private:
    Child<Sprite> NAMED(mySchoolEffectSprite);
    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(emptySprite);
    Child<Picture> NAMED(schoolTexture);
    Child<Sprite> NAMED(resultIconSprite);
    Child<Label> NAMED(nameLabel);
};

}  // namespace vyr

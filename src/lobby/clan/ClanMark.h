// A clan's mark on its shield. The layout says how large it is.
//
//   Child<ClanMark> NAMED(clanMark);        <clanMark width="240" height="240"/>
//   clanMark->Set(clan->Mark);
#pragma once
#include <cstdint>

#include "engine/Component.h"

namespace engine {
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class ClanMark : public Component {
  public:
    void Set(int32_t mark);

  private:
    Child<Sprite> NAMED(bgSprite);
    Child<Picture> NAMED(markTexture);
};

}  // namespace vyr

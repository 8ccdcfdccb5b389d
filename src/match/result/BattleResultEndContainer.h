// The banner at the end of a match: a word in the colours of a school. It grows over the whole screen, so
// that what lies behind can be exchanged, and then opens the view again.
#pragma once
#include "engine/Component.h"

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

enum class ExceptionSfxType : int32_t;

class BattleResultEndContainer : public Component {
  public:
    void Show(int32_t schoolClassId, bool isWin, bool isSkip);  // skipped: there is no court behind it
    void ShowOnAirResult(int32_t schoolClassId);
    void ShowWatchResult();

    Routine CoCover();
    Routine CoUncover(bool toBlack);  // before a dialogue it turns black instead

  private:
    void SetUp(const char* symbol, const char* word, int32_t schoolClassId, bool isWin);
    void SetSchoolColor(int32_t schoolClassId, bool isWin);

    ExceptionSfxType _winOrLoseSfx{};
    bool _isDark = false;  // what lies behind

    Beside<Panel> NAMED(panel);  // above what the result shows
    Child<Sprite> NAMED(blindSprite);
    Child<Object> NAMED(obj);
    Child<Sprite> NAMED(bgSprite, Inside(obj));
    Children<Sprite> NAMED(decoSprites, 2, Inside(obj));
    Child<Sprite> NAMED(textSprite, Inside(obj));
    Child<Sprite> NAMED(scaleSprite);
};

}  // namespace vyr

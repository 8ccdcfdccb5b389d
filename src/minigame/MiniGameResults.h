// What lies over the court after a serve: how well the ball was struck, and then where it went. Each shows a
// word and counts up what that is worth.
//
//   hitResultObj->Show(HitResultType::Perfect, isChallenge);
#pragma once
#include "core/common/Collections.h"
#include "data/enums/UIEffect.h"
#include "data/tables/MiniGachaGameInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
enum class ExceptionSfxType : int32_t;

// "PERFECT!", as the text of an effect, with that effect around it.
class MiniGameWord : public Component {
  public:
    void Show(UIEffect effect);
    void Hide();

  private:
    Dict<UIEffect, Ref<CommonEffect>> _effects{Present};  // each is made once
    Child<Label> NAMED(label);
};

// "Bonus   +100%": the caption falls into place, then the number counts up.
class MiniGameBonusLine : public Component {
  public:
    void Hide();
    Routine CoShow(int32_t value);
    void SetCaption(std::string_view text);

  private:
    Routine CoCountUp(int32_t value);
    void ShowNumber(int32_t value);

    std::string form = Authored("form", "+{0}%");
    Child<Label> NAMED(captionLabel);
    Child<Label> NAMED(numberLabel);
};

class MiniGameResultObj : public Component {
  public:
    void Hide() { Off(); }

  protected:
    using Info = MiniGachaGameInfo;
    static const Info::HitResultData* FindHit(Info::HitResultType hitResult);
    void Open();
    Routine CoPopIn(UIEffect effect, ExceptionSfxType sound);

    Beside<Panel> NAMED(_panel);  // over the blind
    Child<MiniGameWord> NAMED(word);
    Child<MiniGameBonusLine> NAMED(bonusLine);
};

class MiniGameHitResultObj : public MiniGameResultObj {
  public:
    void Show(Info::HitResultType hitResult, bool isChallenge);
    static int32_t GetSuccessPercent(const Info::HitResultData& hit);  // how often it ends at the target

  private:
    Routine CoPlayResult(Info::HitResultType hitResult, bool isChallenge);
    Child<Sprite> NAMED(raysSprite);
    Child<MiniGameBonusLine> NAMED(successLine);
};

class MiniGameBallResultObj : public MiniGameResultObj {
  public:
    void Show(Info::HitResultType hitResult, Info::BallResultType ballResult, bool isChallenge);

  private:
    Routine CoPlayResult(Info::BallResultType ballResult, int32_t bonusPercent, bool isChallenge);
};

}  // namespace vyr

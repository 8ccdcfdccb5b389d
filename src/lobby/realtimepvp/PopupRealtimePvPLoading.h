// Covers the screen while the server looks for an opponent, and tells when there is one.
#pragma once
#include <functional>
#include <vector>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class CommonEffect;
class LeaderFigure;

class PopupRealtimePvPLoading : public PopupBase {
  public:
    struct Values {
        std::function<void()> cancel;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    bool IsShowBlind() const override { return false; }
    void PressBackKey() override { ClickCancelBtn(); }

    void ShowMatchingComplete();

  private:
    void ClickCancelBtn() { _values.cancel(); }
    void ShowSearch(bool isShown);

    Values _values;
    std::vector<Ref<CommonEffect>> _effects;  // as long as it looks
    Ref<CommonEffect> _matchingEffect;

    Child<Sprite> NAMED(backgroundSprite);
    Children<Widget> NAMED(effectObjs, 3);  // behind all, around the ball, around the text
    Children<Sprite> NAMED(ringSprites, 3);
    Child<LeaderFigure> NAMED(myLeader);
    Child<Picture> NAMED(unknownTexture);
    Child<Label> NAMED(searchLabel);
    Click NAMED(cancelButton, &PopupRealtimePvPLoading::ClickCancelBtn);
    Child<Object> NAMED(matchedObj);
    Child<Widget> NAMED(matchingEffectObj, Inside(matchedObj));
    Child<Label> NAMED(matchingLabel, Inside(matchedObj));
};

}  // namespace vyr

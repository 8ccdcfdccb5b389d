// What all icons have in common: a touch area, a depth, a scale, an opacity, a grey state.
//
//   CommonUnitIcon* icon = MakeIcon<CommonUnitIcon>(iconObj, 30, 0.7f, false);    // then as icon->Init(…)
//
// At scale 1 an icon is 240 units wide, its name and bars stand below. Without a click action touches go to
// what lies behind it.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "engine/Scene.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class TouchBox;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonIcon : public Component {
  public:
    static constexpr float Width = 240;

    Beside<Widget> NAMED(widget);
    Beside<TouchBox> NAMED(collider);

    void SetScale(float scale);
    void SetDepth(int depth);  // of its ground; its parts keep their order
    void SetAlpha(float alpha);
    virtual void SetGrey(bool isGrey);  // not owned, or of no use now
    bool IsGrey() const { return _isGrey; }
    void SetTouchable(bool isTouchable);  // otherwise touches go to what lies behind it

    static void ShowHealth(ProgressBar& bar, int32_t health);  // 0 to 100

    void OnWake() override;

  protected:
    // isDrag: the list around it scrolls when dragged here
    void InitIcon(int depth, float scale, bool isDrag);
    virtual void ClickSelf() {}

    static void ShowStars(const Children<Sprite>& stars, int32_t count);  // side by side, around the middle
    // How many pieces there are for the next rank; none are needed at the highest one.
    static void ShowPieces(ProgressBar& bar, Label& label, int32_t pieces, int32_t needed);

  private:
    int _depth = 0;
    bool _isGrey = false;
};

// A new one below that object.
template <class Icon, class... Values>
Icon* MakeIcon(Object* parent, Values&&... init) {
    Icon* icon = MakeInstance(GetTemplate<Icon>(), parent);
    icon->Init(std::forward<Values>(init)...);
    return icon;
}

}  // namespace vyr

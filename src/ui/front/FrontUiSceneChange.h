// The cover that hides a change of scene. Whoever shows it also hides it, when the new scene stands.
#pragma once
#include <functional>

#include "data/enums/SceneChangeType.h"
#include "engine/Component.h"

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class TouchCover;

class FrontUiSceneChange : public Component {
  public:
    // `covered` runs when nothing can be seen any more: at once when the cover is up or locked.
    void Show(SceneChangeType type, std::function<void()> covered);
    void Hide();  // with its animation; nothing while it is locked
    void HideAtOnce();
    bool IsShow() const { return _isShow; }
    bool IsSeen() const;  // also while it leaves
    void SetLock(bool isLocked) { _isLocked = isLocked; }

    void OnWake() override;

  private:
    void Slide(float from, float to, std::function<void()> end);

    Beside<Panel> NAMED(_panel);
    Child<TouchCover> NAMED(cover);
    Child<Sprite> NAMED(picture, Inside(cover));
    Child<Sprite> NAMED(ball, Inside(picture));
    std::function<void()> _covered;
    bool _isShow = false, _isLocked = false;
};

}  // namespace vyr

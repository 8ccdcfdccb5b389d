// The icon of a charm, with the level to which a unit has raised it.
#pragma once
#include <memory>

#include "ui/icon/CommonIcon.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class UnitInstance;

class CommonCharmIcon : public CommonIcon {
  public:
    int32_t ClassId = 0;  // 0 for an empty place

    // The press action hears true when a finger comes down on it, false when it leaves.
    void Init(int depth, float scale, std::function<void()> clickAction,
              std::function<void(bool)> pressAction, bool isDrag);
    void Set(std::shared_ptr<const UnitInstance> unit, int32_t classId);
    void SetEmpty();

    Child<Sprite> NAMED(bgSprite);
    Child<Picture> NAMED(imgTexture);
    Child<Sprite> NAMED(emptySprite);
    Child<Sprite> NAMED(levelBgSprite);
    Child<Label> NAMED(levelLabel);

    void OnWake() override;

  protected:
    void ClickSelf() override;

  private:
    std::function<void()> _clickAction;
    std::function<void(bool)> _pressAction;
};

}  // namespace vyr

// The face of the unit that stands for a player, in the frame that the player wears.
#pragma once
#include <memory>

#include "ui/figure/TeamColors.h"
#include "ui/icon/CommonIcon.h"

namespace engine {
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class PlayerTitleItemInstance;

class CommonLeaderIcon : public CommonIcon {
  public:
    int32_t UnitClassId = 0;
    Uniform Shirt;  // of who is shown next

    void Init(int depth, float scale);
    void SetClickAction(std::function<void()> action);
    // An outline of none, or 0, is the usual one; so is one that has expired.
    void Set(int32_t unitClassId, const std::shared_ptr<PlayerTitleItemInstance>& outline);
    void Set(int32_t unitClassId, int32_t outlineClassId);

    Child<Sprite> NAMED(bgSprite);
    Child<Picture> NAMED(unitTexture);
    Child<Picture> NAMED(outlineTexture);

  protected:
    void ClickSelf() override;

  private:
    std::function<void()> _clickAction;
};

}  // namespace vyr

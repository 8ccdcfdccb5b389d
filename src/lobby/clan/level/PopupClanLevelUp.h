// The clan has reached a new level, and what that brings.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class ClanMark;
class CommonEffect;

class PopupClanLevelUp : public PopupBase {
  public:
    struct Values {
        // The level just reached, not the one before: SetDetail looks the limits up by this
        // number.
        uint8_t level = 0;
        int32_t mark = 0;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;

  private:
    Routine CoPlay();

    // Made in InitDetail; CoPlay plays the same one at each show.
    Ref<CommonEffect> _effect;

    // The three labels below lie inside this band, so scaling it carries them along.
    Child<Sprite> NAMED(levelInfoBgSprite);
    Child<Label> NAMED(levelLabel, Inside(levelInfoBgSprite));
    Child<Label> NAMED(weekExpLabel, Inside(levelInfoBgSprite));
    Child<Label> NAMED(memberCountLabel, Inside(levelInfoBgSprite));
    Child<ClanMark> NAMED(clanMark);
    Click NAMED(okButton, &PopupClanLevelUp::Close);
};

}  // namespace vyr

// The icon of any good: an item, a currency, pieces, gear, a player, a coach, a skill. A tap opens the
// details of the good, unless the click action answers that it has dealt with the tap.
//
//   auto* icon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.6f, nullptr, true);
//   icon->Set(reward);
#pragma once
#include "data/tables/RewardGood.h"
#include "ui/icon/CommonIcon.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class CoachInfo;
class CommonItemIconSkill;
class SkillInfo;
class UnitInfo;

class CommonItemIcon : public CommonIcon {
  public:
    GoodType Type{};
    int32_t TypeValue1 = 0, TypeValue2 = 0;
    int32_t Count = 0;

    void Init(int depth, float scale, std::function<bool()> clickAction, bool isDrag);
    void SetClickAction(std::function<bool()> action) { _clickAction = std::move(action); }

    void Set(GoodType type, int32_t typeValue1, int32_t typeValue2, int32_t count);
    void Set(const RewardGoodFixed& reward);
    void Set(const RewardGoodFixed& reward, int32_t originalCount);  // with what it was before a bonus
    void Set(const RewardGood& reward);                              // "5~10"
    void SetOriginalCount(int32_t count);
    void SetCountText(std::string_view text);

    // One icon for goods that are listed together: gear of a tier and school, or pieces of a group's skills.
    void SetUnifiedGood(const RewardType& reward, bool setClickAction);
    void SetBettingReward(bool isOpen);  // the box of a won bet
    // Gold that stands for pieces of one kind of players or coaches.
    void SetGachaPieceGold(GoodType type, int32_t typeValue1, int32_t typeValue2, int32_t count);
    void SetDropUp(bool isShown);  // an event drops more of it

    Child<Sprite> NAMED(bgSprite);      // the tile below the good
    Child<Sprite> NAMED(itemSprite);    // the good as a sprite …
    Child<Picture> NAMED(itemTexture);  // … or as a picture
    Child<Sprite> NAMED(frameSprite);   // in the colour of its tier or rarity
    Child<Object> NAMED(unitObj, StartsOff);
    Child<Sprite> NAMED(unitPositionSprite, Inside(unitObj));
    Child<Sprite> NAMED(unitAttributeSprite, Inside(unitObj));
    Child<Object> NAMED(coachObj, StartsOff);
    Child<Sprite> NAMED(coachSprite, Inside(coachObj));
    Child<Label> NAMED(coachLabel, Inside(coachObj));
    Child<CommonItemIconSkill> NAMED(skillObj, StartsOff);
    Child<Object> NAMED(clanPropertyObj, StartsOff);
    Child<Sprite> NAMED(clanPropertySprite, Inside(clanPropertyObj));
    Child<Object> NAMED(tierObj, StartsOff);  // of gear
    Child<Sprite> NAMED(tierSprite, Inside(tierObj));
    Child<Label> NAMED(tierLabel, Inside(tierObj));
    Child<Picture> NAMED(schoolTexture, StartsOff);  // whose players can wear the gear
    Child<Sprite> NAMED(pieceSprite, StartsOff);     // it is a piece of the good
    Child<Label> NAMED(countLabel);
    Child<Label> NAMED(originalCountLabel, StartsOff);
    Child<Sprite> NAMED(dropUpSprite, StartsOff);
    Child<Widget> NAMED(dummyWidget);

    // ---- nobody uses these so far ----

    void SetDummyWidgetDimensions(float width, float height);  // the room that it takes in a list

  protected:
    void ClickSelf() override;

  private:
    void ShowGood();
    void ShowSprite(std::string name);
    void ShowUnit(const UnitInfo* unit);
    void ShowCoach(const CoachInfo* coach);
    void ShowEquipment(int32_t classIdOrTier);
    void ShowSkill(const SkillInfo* skill);

    std::function<bool()> _clickAction;
};

// The part of the icon that only skills have.
class CommonItemIconSkill : public Component {
  public:
    Child<Sprite> NAMED(typeSprite);
    Child<Label> NAMED(nameLabel, StartsOff);
};

}  // namespace vyr

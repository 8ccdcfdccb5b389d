// What a draw favours now, or may bring at its best: a good out of its list, another one at each look. Each
// kind of draw has a piece of its own, of which the screen shows one.
#pragma once
#include "data/tables/GachaInfo.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonUnitAnimatorIcon;
class LobbyGachaManager;
class UnitInfo;

class LobbyGachaPickup : public Component {
  public:
    void Init(LobbyGachaManager* manager);
    void Show();  // forgets which good it showed
    void Hide() { Off(); }
    // Chooses another one. Without any that it can show, the piece is empty.
    void RefreshPickUp();
    // The first of the unit's signature skills, in the colour of its attribute; hidden without one.
    static void ShowOriginalSkill(const UnitInfo& unit, Object& holder, Sprite& sign, Label& name);

    Child<Object> NAMED(contentObj);
    Child<Picture> NAMED(schoolTexture, Inside(contentObj));
    Child<Label> NAMED(schoolLabel, Inside(contentObj));

  protected:
    virtual void InitDetail() = 0;
    virtual bool RefreshDetail() = 0;  // false: there is nothing to show

    // The group in favour; none: the draw has no groups.
    const GachaInfo::PickUpGroup* Group() const;
    const GachaInfo& Gacha() const;
    // An index below `count`, another one than the last, if there are several.
    int ChooseNext(int count);
    void ShowSchool(int32_t school);
    static void Pose(CommonUnitAnimatorIcon& figure);  // glad, and with a golden rim

    LobbyGachaManager* _manager = nullptr;

  private:
    int _currentIndex = -1;
};

}  // namespace vyr

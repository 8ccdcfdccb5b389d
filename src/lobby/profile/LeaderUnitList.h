// The players who can lead the team: one of each character, and who leads now; those that the player owns
// first. Only these can be chosen.
//
//   leaders->Init(Bound(this, &Popup::ChooseLeader));     // none: that one does not belong to the player
//   leaders->Show(selected, true);
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class RowList;
class UnitInfo;

class LeaderUnitObj : public Component {
  public:
    void Set(const UnitInfo& unit, bool isLeader, bool isSelected, std::function<void()> clickAction);

    void OnWake() override;

  private:
    std::function<void()> _clickAction;

    Beside<TouchBox> NAMED(_touches);
    Child<Picture> NAMED(characterTexture);
    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Sprite> NAMED(checkSprite, StartsOff);
};

class LeaderUnitList : public Component {
  public:
    static const UnitInfo& Leader();  // who leads now, or the one that everybody has

    void Init(std::function<void(const UnitInfo*)> chosen, bool isLeaderMarked);
    void Show(const UnitInfo* selected);    // from the start
    void Select(const UnitInfo* selected);  // none: no frame

  private:
    void RefreshUnitList();
    void ClickUnit(const UnitInfo& unit);

    std::function<void(const UnitInfo*)> _chosen;
    std::vector<const UnitInfo*> _unitInfoList;
    const UnitInfo* _selected = nullptr;
    bool _isLeaderMarked = false;

    Child<RowList> NAMED(list);
};

}  // namespace vyr

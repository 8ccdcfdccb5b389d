// A recipe of players: some of the team are given up, who are strong enough together.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "client/Gains.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonUnitIcon;
class ListScrollBar;
class LobbyGoodMakeDetail;
class MakeGauge;
class QzDragPanel;
class RowList;

// One who was chosen, or the place for one.
class LobbyGoodMakeOverallUseUnitIcon : public Component {
  public:
    void Init(std::function<void(uint64_t)> clickIcon);
    void Set(uint64_t id);
    void SetEmpty();
    void PlayAddEffect();
    void PlayUseEffect();

  private:
    uint64_t _id = 0;
    Ref<CommonUnitIcon> _icon;
    Ref<CommonEffect> _addEffect, _useEffect;

    Beside<Sprite> NAMED(_emptyBg);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(xSprite);  // a tap takes him out again
};

// One who could be chosen.
class LobbyGoodMakeOverallMaterialUnitObj : public Component {
  public:
    using Unit = std::shared_ptr<UnitInstance>;
    void Init(std::function<void(const Unit&)> clickAction);
    void Set(const Unit& unit, bool isChosen);

  private:
    Unit _unit;
    Ref<CommonUnitIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(checkSprite);
    Child<Sprite> NAMED(lockSprite);  // he can't leave now
};

class LobbyGoodMakeOverall : public Component {
  public:
    void Init(LobbyGoodMakeDetail* manager);
    void Refresh();  // nobody is chosen

  private:
    void RefreshUseUnit() { ShowUnits(false); }
    void ShowUnits(bool isResetScroll);
    bool IsChosen(uint64_t id) const;
    bool IsFull() const;  // no more are needed, or may be chosen
    void MaterialUnitSelect(const std::shared_ptr<UnitInstance>& unit);
    void UseUnitSelect(uint64_t id);
    void ClickMakeBtn();
    void RequestGoodsMake();
    void ResultGoodsMake(const Gains& gains);
    Routine CoMake(Gains gains);

    Ref<LobbyGoodMakeDetail> _manager;
    std::vector<std::shared_ptr<UnitInstance>> _materialUnitList;  // the strongest first
    std::vector<uint64_t> _useUnitList;                            // in the order chosen
    uint64_t _addUnitId = 0;                                       // who was chosen last
    int32_t _useTotalOverall = 0;

    Child<Label> NAMED(needOverallLabel);
    Child<MakeGauge> NAMED(gauge);
    Child<QzDragPanel> NAMED(useUnitDragPanel);
    Child<Label> NAMED(emptyLabel);
    Child<RowList> NAMED(materialUnitList);
    Child<ListScrollBar> NAMED(scrollBarCollider);  // over the bar that the list draws
    Click NAMED(makeButton, &LobbyGoodMakeOverall::ClickMakeBtn);
    Child<Label> NAMED(makeBtnLabel, Inside(makeButton));
};

}  // namespace vyr

// Pieces are chosen here to fill the gauge of a reward: one kind at a tap, or many by themselves.
#pragma once
#include <functional>
#include <memory>

#include "client/Gains.h"
#include "engine/Component.h"
#include "lobby/store/goodsmake/recycle/RecyclePieces.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;
class ListScrollBar;
class MakeGauge;
class PieceRecycleInfo;
class QzDragPanel;
class RowList;

// A cell for both lists. Init makes the icon that Set and SetSelected use, so it comes first.
class LobbyGoodMakeRecycleMaterialObj : public Component {
  public:
    void Init(std::function<void(const RewardGoodFixed&)> clickAction);
    void Set(const RewardGoodFixed& material);
    void SetSelected(bool isSelected) const;
    void PlayAddEffect();
    void PlayUseEffect();

  private:
    // A copy, not a pointer into a list: the lists are rebuilt and shifted while cells still show
    // their pieces.
    RewardGoodFixed _material;
    Ref<CommonItemIcon> _icon;
    // Both stay empty until first played, then are kept and restarted.
    Ref<CommonEffect> _addEffect, _useEffect;

    Beside<Sprite> NAMED(_ground);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(selectSprite, StartsOff);
};

class LobbyGoodMakeRecyclePoint : public Component {
  public:
    void Init(std::function<void()> changed);  // the player has other points now
    // Comes before any tap is handled, since nearly all the work here reads _info.
    void Set(const PieceRecycleInfo& info);

  private:
    using Goods = RecyclePieces::Goods;

    void InitRefresh();  // nothing is chosen
    // True goes back to the top for a fresh start; false keeps the place while pieces are added or
    // removed.
    void Refresh(bool isResetPos);
    int32_t PlusPoint() const;
    // Zero or less means that the gauge is full.
    int32_t MissingPoints() const;
    bool IsSelected(const RewardGoodFixed& material) const;

    void ClickMaterialIcon(const RewardGoodFixed& material);
    void RemoveMaterial(const RewardGoodFixed& material);
    void AddMaterial(const RewardGoodFixed& material);
    void ClickAutoSelectBtn();
    void ApplyFilter();
    void ClickGetPointBtn();
    void ClickFillPointBtn();
    void RequestPieceRecycle();
    void ResultPieceRecycle(const Gains& gains);
    Routine CoRecycle(Gains gains);

    std::function<void()> _changed;
    // Not owned; the info must outlive its use here.
    const PieceRecycleInfo* _info = nullptr;
    Goods _materialList;        // that the player has
    Goods _materialSelectList;  // the newest first
    // The piece added last, needed only for its effect; a default value stands for none.
    RewardGoodFixed _addMaterial;
    // Filled by ClickAutoSelectBtn, and ApplyFilter relies on that.
    std::shared_ptr<UnitOrder::Filters> _filters;

    Child<MakeGauge> NAMED(gauge);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(needPointLabel);
    Click NAMED(pointButton, &LobbyGoodMakeRecyclePoint::ClickGetPointBtn);
    Child<Label> NAMED(emptySelectLabel);
    Child<QzDragPanel> NAMED(selectDragPanel);
    Child<RowList> NAMED(materialList);
    Child<ListScrollBar> NAMED(scrollBarCollider);  // over the bar that the list draws
    Click NAMED(autoSelectButton, &LobbyGoodMakeRecyclePoint::ClickAutoSelectBtn);
    Click NAMED(fillButton, &LobbyGoodMakeRecyclePoint::ClickFillPointBtn);
};

}  // namespace vyr

// A player that can be chosen on the squad screen: on the court, on the bench, in the list, or under the
// finger that carries him.
//
// A tap chooses him, and a second one tells where he goes. Held for half a second he can be carried there.
#pragma once
#include <functional>
#include <memory>

#include "engine/Component.h"
#include "lobby/squad/SquadLineup.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class LobbySquadManager;
enum class LanguageKey : int32_t;
enum class UIEffect : int32_t;

// Whether the stage says who plays in a place, and whether the player owns that unit.
ENUM(SquadFixedType, int32_t, None, HaveFixed, NotHaveFixed)

class LobbySquadUnitSelect : public Component {
  public:
    using ClickAction = std::function<void(LobbySquadUnitSelect&, bool isPress)>;

    std::shared_ptr<const UnitInstance> Unit;  // none for an empty place
    int DeckIndex = -1;                        // its place in the squad; -1 outside of it
    PositionSelectAbleType SelectAbleType = PositionSelectAbleType::SelectUnable;
    SquadFixedType CurrentFixedType{};
    bool BuffConditionGood = false;  // it is in top condition for this match

    bool IsSlot() const { return DeckIndex >= 0; }
    // A figure turns with the finger; nothing else does.
    virtual bool IsFigure() const { return false; }

    void Set(std::shared_ptr<const UnitInstance> unit, int32_t schoolClassId);
    void SetFixed(SquadFixedType type);
    void SetSelectAble(PositionSelectAbleType type);
    void SetSelect(bool isSelected);
    virtual void SetGrey(bool isGrey) = 0;
    void RefreshStatLabel();  // what the squad or the order of the list is about now
    void ClickSelf();

    // What tells of a change, and of players in top condition.
    void ShowUnitChangeEffect();
    void ShowUsualCondition();  // before it turns to the top
    void PlayConditionChangeEffect();
    void SetConditionSpriteRotate(float progress);
    void PlayConditionChangeEffect2();
    void PlayConditionIdleEffect();

    void OnWake() override;

  protected:
    struct Effects {
        UIEffect Change, Daily, School;
    };
    void InitSelect(LobbySquadManager* manager, int deckIndex, ClickAction clickAction,
                    std::function<bool()> isListDragged = {});
    virtual void ShowUnit(int32_t schoolClassId) = 0;
    virtual void ShowSelect(bool isSelected) = 0;
    virtual void ShowSelectAble(bool isSelectable) = 0;
    virtual void ShowMarks(bool isShown) {}              // those that stand where its stats do
    virtual bool HasStatNames() const { return false; }  // small ones tell their stats by colour
    virtual Sprite& ConditionSprite() const = 0;
    virtual Object& Body() const = 0;  // where effects play
    virtual Effects GetEffects() const = 0;
    virtual void DragDetail(glm::vec2 way) {}

    Ref<LobbySquadManager> _manager;
    Beside<TouchBox> NAMED(touchCollider);

  private:
    void PressSelf();
    bool IsTurned() const;  // he was only turned round
    void ReleaseSelf();
    Routine CoPress(int finger);
    void FindTarget(glm::vec2 finger);
    std::string StatText(LanguageKey name, int32_t value) const;
    void ShowStats(const std::string& attack, const std::string& defence);
    void ShowPowers(const UnitInstance* selected);
    void ShowFixedUnitCondition();
    void Play(Ref<CommonEffect>& effect, Object& place, UIEffect type);

    ClickAction _clickAction;
    std::function<bool()> _isListDragged;
    int32_t _schoolClassId = 0;
    bool _isConditionHidden = false;  // until it has been told how he comes into top condition
    RoutineHandle _press;
    Ref<LobbySquadUnitSelect> _target;  // under the finger that holds this one
    bool _isCarried = false;            // until the finger comes down again
    float _moved = 0;                   // how far the finger went while he was held
    Ref<CommonEffect> _change, _dailyBonus, _schoolBonus, _conditionChange, _idle;

    Child<Object> NAMED(fixedObj, StartsOff);
    Child<Label> NAMED(fixedLabel, Inside(fixedObj));
    Child<Label> NAMED(atkLabel, StartsOff);
    Child<Label> NAMED(defLabel, StartsOff);
    Child<Sprite> NAMED(newSprite, StartsOff);
    Child<Sprite> NAMED(actEventSprite, StartsOff);  // it brings more in this event
};

}  // namespace vyr

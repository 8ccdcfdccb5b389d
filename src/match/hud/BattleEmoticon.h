// The emoticons that the player may send, and the two bubbles in which those of both sides appear.
#pragma once
#include "engine/Component.h"

namespace engine {
class Grid;
class Label;
class Picture;
class ScrollView;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;

// One of them in the list.
class BattleEmoticonObj : public Component {
  public:
    void Set(int32_t classId, std::function<void(int32_t)> clicked);

  private:
    void ClickSelf() { _clicked(_classId); }

    Click NAMED(sendButton, &BattleEmoticonObj::ClickSelf);
    Child<Picture> NAMED(imgTexture, Inside(sendButton));
    Child<Label> NAMED(nameLabel, Inside(sendButton));
    std::function<void(int32_t)> _clicked;
    int32_t _classId = 0;
};

// A bubble that pops up with one.
class BattleEmoticonShow : public Component {
  public:
    void Show(int32_t classId);

  private:
    Routine CoShow();

    Child<Picture> NAMED(imgTexture);
    RoutineHandle _coShow;
};

class BattleEmoticon : public Component {
  public:
    void Init(BattleManager& manager);       // only friends and opponents in real time send any
    void PlaceBubbles(bool isReverseCourt);  // each on the side of its team
    void ShowBubble(uint8_t team, int32_t emoticonClassId) { bubbles[team - 1].Show(emoticonClassId); }
    void Hide();  // those who only watch send none

  private:
    void ClickObjShowBtn() { Fold(_isShown); }
    void Fold(bool isFolded);

    Click NAMED(showButton, &BattleEmoticon::ClickObjShowBtn);
    Child<Widget> NAMED(obj);  // folds
    Child<ScrollView> NAMED(list, Inside(obj));
    Child<Grid> NAMED(grid, Inside(list));
    Child<Sprite> NAMED(nextArrowSprite, Inside(obj));  // there are more than can be seen
    Template<BattleEmoticonObj> NAMED(entryPattern, Inside(grid));
    Children<Widget> NAMED(places, 2);  // left and right
    Children<BattleEmoticonShow> NAMED(bubbles, 2, StartsOff);
    Ref<BattleManager> _manager;
    bool _isShown = false;
};

}  // namespace vyr

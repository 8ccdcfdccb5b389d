// A title as a ribbon with its name, and one of the places where a player shows them.
//
//   slot.Init(i, openLevel, [this](int index) { Choose(index); });
//   slot.Set(classId, MyPlayer()->Level());    // of the player: empty places can be filled, or are locked
//   slot.Set(classId);                         // of somebody else
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

struct PlayerTitleInstance;

// Luck and mentality as players see them everywhere: in whole percent, of which the tables have hundredths.
std::string TitleBonusText(StatType type, float bonus);

class PlayerTitleRibbon : public Component {
  public:
    void Set(int32_t classId);
    void SetGrey(bool isGrey);

  private:
    Child<Picture> NAMED(titleTexture);
    Child<Label> NAMED(nameLabel);
};

class PlayerTitleSlot : public Component {
  public:
    static std::vector<int32_t> TitlesOf(const PlayerTitleInstance& title);  // by their places; 0: none

    void Init(int index, int32_t needLevel, std::function<void(int)> clickAction);
    void Set(int32_t classId, int32_t level);
    void Set(int32_t classId);
    void SetSelected(bool isSelected);
    int32_t ClassId() const { return _classId; }
    bool IsLocked() const;

    void OnWake() override;

  private:
    void ShowTitle(int32_t classId);

    int _index = 0;
    int32_t _classId = 0, _needLevel = 0;
    std::function<void(int)> _clickAction;

    Beside<Sprite> NAMED(_ground);
    Beside<TouchBox> NAMED(_touches);
    Child<PlayerTitleRibbon> NAMED(ribbon, StartsOff);
    Child<Object> NAMED(lockObj, StartsOff);
    Child<Label> NAMED(lockLabel, Inside(lockObj));
    Child<Object> NAMED(emptyMyObj, StartsOff);
    Child<Object> NAMED(emptyFriendObj, StartsOff);
    Child<Object> NAMED(selectObj, StartsOff);
    Child<Object> NAMED(unEquipObj, StartsOff);  // the next tap takes the title off
};

}  // namespace vyr

// One of those who stand in the line-up: a shadow at first, whose rim tells his grade, then himself.
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"
#include "lobby/gacha/film/FilmBrush.h"
#include "lobby/gacha/show/GachaCharacter.h"

namespace vyr {

class GachaShowUnitShowObj : public Component {
  public:
    void Init(const GachaCharacter& who);
    UnitType Type() const { return _type; }
    void SetOutLineColor(UnitType type);  // it changes with a flash
    void ShowColors(bool isNew);          // he is no shadow any more

    void PlayAni(const char* clip, float seconds = 0, float speed = 1);
    void PlayRandomAni();
    void PlayLineUpAni();  // what he does on the court; coaches cheer

    void DrawIn(const FilmBrush& film, glm::vec2 foot, float height) const;

  private:
    void PlayPositionAni(Position position);

    FigureLook _look;
    std::optional<Position> _position;  // of players
    UnitType _type = UnitType::Normal, _rim = UnitType::Normal;
    const char* _clip = "c_Idle_3";
    float _clipStart = 0, _clipSpeed = 1;
    double _playedAt = 0, _changedAt = -10;
    bool _isShadow = true, _isInLine = false, _isNew = false;
};

}  // namespace vyr

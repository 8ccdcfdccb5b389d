// Points, sets, names and the clock, at the top of the match.
#pragma once
#include <array>
#include <string>

#include "engine/Component.h"
#include "match/hud/BattleScoreData.h"

namespace engine {
class Label;
class Picture;
class Widget;
}  // namespace engine

namespace vyr {

class BattleManager;
class ColorPlate;

// One team's part of it.
class BattleScoreTeamBox : public Component {
  public:
    void Init(int32_t schoolId, const std::string& name, bool isAway);
    void PlaceAt(bool isRight);  // its parts then stand the other way round
    const std::string& Name() const;
    void SetScore(int32_t score);
    void SetServe(bool isServing);
    void SetSet(int32_t sets);
    void AddScore(bool isSetWin);  // the number turns, and says that it is new
    void EndGain();

    void OnEnable() override { Show(); }  // whatever the board was doing when it was hidden

  private:
    void Show();
    Routine CoTurn();

    Child<ColorPlate> NAMED(bgPlate);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(scoreLabel);
    Child<Label> NAMED(serveIcon);
    Children<ColorPlate> NAMED(setPlates, 2);
    Child<Widget> NAMED(gainObj, StartsOff);  // "+1"
    int32_t _score = 0, _sets = 0;
    bool _isRight = false;
};

class BattleScoreBoard : public Component {
  public:
    void Init(BattleManager& manager, int32_t school1, int32_t school2, const std::string& playerName1,
              const std::string& playerName2, int32_t finalScore);
    void SetTime(int32_t seconds);
    void SetServeTeam(uint8_t team);
    void SetScore(int32_t score1, int32_t score2);  // at once
    void SetSet(int32_t set1, int32_t set2);
    void RefreshReverse();  // each side's box stands where its team plays
    // A point for that team, with how it came about. The banner at the side tells whose it was.
    RoutineHandle AddScore(uint8_t team, bool isSetWin, BattleScoreType scoreType);
    bool IsPlaying() const { return _coPlay.IsRunning(); }
    std::string GetTeamName(uint8_t team) const;  // as it stands there

    enum class Saying { Banner, Board };  // two ways to name the kind of a point
    static std::string GetScoreText(BattleScoreType type, Saying saying);

  private:
    Routine CoPlayScore(uint8_t team, bool isSetWin, BattleScoreType scoreType);
    Routine CoPlayEffect(int32_t schoolId, bool isAway, std::string text);

    Children<BattleScoreTeamBox> NAMED(teamBoxes, 2);
    Child<Label> NAMED(setLabel);
    Child<Label> NAMED(timeLabel);
    Child<Widget> NAMED(effectObj, StartsOff);  // how the point came about
    Child<ColorPlate> NAMED(effectPlate, Inside(effectObj));
    Child<Picture> NAMED(schoolMark, Inside(effectObj));
    Child<Label> NAMED(stateLabel, Inside(effectObj));
    Ref<BattleManager> _manager;
    std::array<int32_t, 2> _schoolIds{};
    bool _isSameSchool = false;  // the second team wears its other shirt
    int32_t _finalScore = 0, _time = 0;
    RoutineHandle _coPlay;
};

}  // namespace vyr

// All who were drawn, before they are told one by one: they run into the hall, line up as shadows, and the
// light tells their grades. A tap in the line-up leads to the next change of light.
#pragma once
#include <vector>

#include "data/tables/RewardGood.h"
#include "engine/widgets/Widget.h"
#include "lobby/gacha/film/FilmBrush.h"
#include "lobby/gacha/film/FilmGrade.h"

namespace vyr {

class GachaShowManager;
class GachaShowUnitShowObj;

class GachaShowUnitShow : public Widget {
  public:
    void Init(GachaShowManager* manager);
    void Set(const std::vector<RewardGoodFixed>& gachaList);  // the first eleven
    void Show();
    Routine CoShow();
    void Hide();

    void Draw(const Brush& brush) const override;

    Child<Object> NAMED(moveCameraObj);  // moved by the timeline GachaCamera

  private:
    struct Place {
        glm::vec2 Foot;
        float Height;
    };
    // Where they stand: the best one in the middle.
    Place PlaceOf(size_t index) const;
    Routine CoRunAndJump(size_t index, float delay, bool hasSound);
    void Rise(size_t index, float delay);
    Routine CoHearLamps();
    Routine CoUntilLight(float seconds);
    bool ChangeUnitType(UnitType type);
    void DrawRun(const FilmBrush& film) const;
    void DrawLineUp(const FilmBrush& film) const;

    GachaShowManager* _manager = nullptr;
    std::vector<Ref<GachaShowUnitShowObj>> _unitObjList;
    std::vector<size_t> _goodIndexes;  // of each one in the draw
    size_t _best = 0;
    enum { Hidden, Running, LinedUp } _phase = Hidden;
    UnitType _light = UnitType::Normal;  // what the hall tells by now
    double _startedAt = 0, _toldAt = -1;
    std::vector<int> _sounds;  // that play
    RoutineHandle _coHearLamps;
    mutable FilmSets _sets;
};

}  // namespace vyr

// The box with drawn gear: it flies in, waits, and opens. Which box it is tells the best piece in it.
#pragma once
#include <vector>

#include "data/tables/RewardGood.h"
#include "engine/widgets/Widget.h"
#include "lobby/gacha/film/FilmBrush.h"

namespace vyr {

class GachaShowManager;
class ScreenFill;

class GachaShowBoxShow : public Widget {
  public:
    void Init(GachaShowManager* manager);
    void SetPackages(const std::vector<RewardGoodFixed>& gachaList);
    Routine CoPlayBoxThrow();
    Routine CoPlayBoxOpen();
    void Hide() { Off(); }

    void Draw(const Brush& brush) const override;

    Child<ScreenFill> NAMED(blindSprite);

  private:
    void DrawBox(const FilmBrush& film, FilmTime thrown, FilmTime opened) const;

    GachaShowManager* _manager = nullptr;
    int _tier = 1;
    double _thrownAt = -1, _openedAt = -1;  // below 0: not yet
    mutable FilmSets _sets;
};

}  // namespace vyr

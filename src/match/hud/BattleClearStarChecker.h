// The points to reach, and a stage's conditions for stars with how far they have come. A tap folds them away;
// a new star unfolds them for a while.
#pragma once
#include <span>
#include <vector>

#include "data/tables/StageClearStarInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;
class VyrBattlePlay;

class BattleClearStarChecker : public Component {
  public:
    using Exceptions = std::span<const StageClearStarInfo::ClearStarType>;

    void Init(BattleManager& manager);
    void SetBattlePlay(VyrBattlePlay& battlePlay) { _battlePlay = &battlePlay; }
    void SetClearStarChecker(bool useDeuce);
    void SetFinalScore(int32_t finalScore);
    void InitClearStarProgressText(const std::vector<int32_t>& progress);
    // Conditions of the excepted types can't be decided yet.
    void Check(const std::vector<int32_t>& progress, Exceptions exceptions);
    void OnOffTargetScoreBoard(bool isAutoOpen);
    void SetLock(bool isLock) { _isLock = isLock; }  // nothing is checked
    void Show();
    void Hide() { Off(); }

  private:
    void ClickTargetScoreBoard() { OnOffTargetScoreBoard(false); }
    void Fold(bool isFolded);
    void RefreshTexts();
    Routine CoFoldLater();

    Click NAMED(foldButton, &BattleClearStarChecker::ClickTargetScoreBoard);
    Children<Widget> NAMED(rows, 3);
    Children<Sprite> NAMED(starSprites, 3, Inside(rows));
    Children<Label> NAMED(rowLabels, 3, Inside(rows));
    Child<Label> NAMED(targetLabel);
    Child<Sprite> NAMED(foldSprite);
    Ref<BattleManager> _manager;
    VyrBattlePlay* _battlePlay = nullptr;  // of the match; none when the server decides
    std::vector<const StageClearStarInfo*> _conditions;
    std::vector<int32_t> _progress;
    std::vector<bool> _hasStar;
    bool _useDeuce = false, _isLock = true, _isFolded = false;
    bool _isOpenForAWhile = false;
    RoutineHandle _coFold;
};

}  // namespace vyr

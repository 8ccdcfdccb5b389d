// The points to reach, and a stage's conditions for stars with how far they have come.
#pragma once
#include <span>
#include <vector>

#include "data/tables/StageClearStarInfo.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;
class VyrBattlePlay;

class BattleClearStarChecker : public Component {
  public:
    using Exceptions = std::span<const StageClearStarInfo::ClearStarType>;

    void Init(BattleManager& manager) {}
    void SetBattlePlay(VyrBattlePlay& battlePlay, int32_t stageClassId, uint32_t actEventId,
                       uint32_t eventStageId) {}
    void SetClearStarChecker(bool useDeuce) {}
    void SetFinalScore(int32_t finalScore) {}
    void InitClearStarProgressText(const std::vector<int32_t>& progress) {}
    void Check(const std::vector<int32_t>& progress, Exceptions exceptions) {}
    void OnOffTargetScoreBoard(bool isAutoOpen) {}
    void SetLock(bool isLock) {}
    void Show() {}
    void Hide() {}
};

}  // namespace vyr

/*
 * Shows the target score and the stage's star conditions, and marks a star as soon as play fulfils
 * its condition. Init comes first, since SetClearStarChecker reads the stage through the manager;
 * that in turn must precede SetFinalScore, whose text depends on _useDeuce. Conditions, stars,
 * progress and rows share one index, so the i-th entry of each belongs together. Check does
 * nothing until SetLock(false) and SetBattlePlay have been called. A new star unfolds the board
 * through OnOffTargetScoreBoard, and CoFoldLater folds it again.
 */
#include "match/hud/BattleClearStarChecker.h"

#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleStars.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::BattleClearStarChecker)

namespace vyr {

using ClearStarType = StageClearStarInfo::ClearStarType;

// Only the end of the match decides them.
static bool IsOfResult(ClearStarType type) {
    switch (type) {
        case ClearStarType::Always:
        case ClearStarType::SetWin:
        case ClearStarType::FinalScore:
        case ClearStarType::WinWithScoreGap:
        case ClearStarType::WinWithLostPoint:
        case ClearStarType::ClearWithAutoPlay:
        case ClearStarType::ClearWithFastMode:
        case ClearStarType::ClearWithCameraIndex: return true;
        // The remaining types can come true while play goes on, so Check puts them to the battle
        // play.
        default: return false;
    }
}

void BattleClearStarChecker::Init(BattleManager& manager) {
    _manager = &manager;
    Show();
}

void BattleClearStarChecker::SetClearStarChecker(bool useDeuce) {
    _useDeuce = useDeuce;
    _conditions.clear();
    const StageInfo* stage = _manager->Stage();
    // Without a stage the loop runs over an empty array; _conditions stays empty and the board
    // can't be unfolded.
    for (int32_t id : stage ? stage->ClearStars : Array<int32_t>())
        _conditions.push_back(InfoManager::StageClearStarInfos().At(id));
    uint8_t held = static_cast<uint8_t>(_manager->stars->Held());
    _hasStar.assign(_conditions.size(), false);
    // Bit i of the mask is star i: held = 5 (binary 101) marks the first and third conditions, not
    // the second.
    for (size_t i = 0; i < _conditions.size(); i++) _hasStar[i] = held >> i & 1;
    Fold(true);
    RefreshTexts();
}

void BattleClearStarChecker::SetFinalScore(int32_t finalScore) {
    std::string text = FormatText(LanguageManager::GetText(LanguageKey::TargetScoreText), finalScore);
    if (!_useDeuce) text += " " + LanguageManager::GetText(LanguageKey::NoDuece);
    targetLabel->SetText(text);
}

void BattleClearStarChecker::InitClearStarProgressText(const std::vector<int32_t>& progress) {
    _progress = progress;
    RefreshTexts();
}

void BattleClearStarChecker::RefreshTexts() {
    for (int row = 0; row < rows.Count(); row++) {
        size_t i = static_cast<size_t>(row);
        if (i >= _conditions.size()) continue;
        // A star already won shows no progress, and neither does a condition beyond the end of
        // _progress.
        bool hasProgress = !_hasStar[i] && i < _progress.size();
        rowLabels[row].SetText(GameTexts::GetStageClearStarText(*_conditions[i], *_manager->Stage(),
                                                                hasProgress, hasProgress ? _progress[i] : 0));
        starSprites[row].SetName(_hasStar[i] ? "star_on" : "star_off");
    }
}

void BattleClearStarChecker::Check(const std::vector<int32_t>& progress, Exceptions exceptions) {
    if (_isLock || !_battlePlay) return;
    _progress = progress;
    bool isNew = false;
    for (size_t i = 0; i < _conditions.size(); i++) {
        ClearStarType type = _conditions[i]->Type;
        // A star once won is not tested again, so it stays even if its condition stops holding.
        if (_hasStar[i] || IsOfResult(type) || std::ranges::count(exceptions, type) ||
            !_battlePlay->IsClearStar(*_conditions[i]))
            continue;
        _hasStar[i] = isNew = true;
        Object* star = starSprites[static_cast<int>(i)].GetObject();
        CommonEffect::Make(star, UIEffect::UIBattleGetStar)->Play();
        CommonEffect::Make(star, UIEffect::UIBattleGetStarFanfare)->Play();
    }
    RefreshTexts();
    if (isNew && _isFolded) OnOffTargetScoreBoard(true);
}

// ---- Folded, only the points to reach show ----

void BattleClearStarChecker::Fold(bool isFolded) {
    _isFolded = isFolded;
    for (int row = 0; row < rows.Count(); row++)
        rows[row].SetActive(static_cast<size_t>(row) < _conditions.size() && !isFolded);
    foldSprite->SetActive(!_conditions.empty());
    foldSprite->SetName(isFolded ? "fold_open" : "fold_close");
    LayOutAgain(*GetObject());
}

// What has waited while all this was hidden goes on.
void BattleClearStarChecker::Show() {
    On();
    // The wait starts over at its full 2.5 seconds, not with what was left of it.
    if (_isOpenForAWhile && !_coFold.IsRunning()) StartRoutine(_coFold, CoFoldLater());
}

void BattleClearStarChecker::OnOffTargetScoreBoard(bool isAutoOpen) {
    if (_conditions.empty()) return;
    bool wasFolded = _isFolded;
    _coFold.Stop();
    // An automatic opening gives Fold(false) whatever the state was; a tap gives the opposite of
    // wasFolded.
    Fold(!isAutoOpen && !wasFolded);
    // Just the automatic opening of a folded board is temporary; a tap clears the flag, so the
    // board then stays as the player left it.
    _isOpenForAWhile = isAutoOpen && wasFolded;
    if (_isOpenForAWhile) StartRoutine(_coFold, CoFoldLater());
}

Routine BattleClearStarChecker::CoFoldLater() {
    co_await RealSeconds(2.5f);
    _isOpenForAWhile = false;
    Fold(true);
}

}  // namespace vyr

/*
 * Keeps a tab's difficulty and lock, draws both together, and on a click either hands the
 * difficulty to the owner or, while locked, only shows a toast.
 */
#include "lobby/stage/LobbyGameStoryDifficultyBtn.h"

#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyGameStoryDifficultyBtn)

namespace vyr {

void LobbyGameStoryDifficultyBtn::Init(Difficulty shown, std::function<void(Difficulty)> clickAction) {
    difficulty = shown;
    _clickAction = std::move(clickAction);
    // Has to follow the assignment of difficulty, because SetLock draws the text from it.
    SetLock(false);
}

void LobbyGameStoryDifficultyBtn::SetLock(bool isLock) {
    _isLock = isLock;
    Set(GameTexts::GetDifficultyText(difficulty), isLock ? "kit/icon lock/F33E" : "");
}

void LobbyGameStoryDifficultyBtn::ClickSelf() {
    if (_isLock) return FrontUiManager::ShowToast(LanguageKey::LockDifficulty);
    if (_clickAction) _clickAction(difficulty);
}

}  // namespace vyr

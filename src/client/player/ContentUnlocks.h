// Which parts of the game are open to the player, and whether that was shown. What the server opens for all
// stands in ContentSwitches.cpp.
#pragma once
#include <functional>

#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/enums/SceneType.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class ContentUnlocks {
  public:
    std::shared_ptr<ContentsOpenInstance> ContentOpen;                // what the server has opened for all
    Dict<OpenContentType, bool> FrontUiOpenContentShowDict{Present};  // whether the notice was shown
    int32_t LevelShown = 0;  // the team's level of which the player knows
    bool RealFinishTutorial = false;

    void SetContentOpen(std::shared_ptr<ContentsOpenInstance> contentOpen);  // and switches them on or off
    bool IsOpenContentLevel(OpenContentType type) const;
    bool IsOpenContentStage(OpenContentType type) const;
    bool IsOpenedContent(OpenContentType type) const;  // by both
    bool IsTournamentOpen() const;
    bool IsOpenFanCoinContent(BattleType type) const;
    void NoteOpenContents();  // at the login: only what opens later is news
    bool HasNewLevel() const;
    void SetFrontUiOpenContentShow(OpenContentType type) { FrontUiOpenContentShowDict.Set(type, true); }

    // Each unlock is shown once on each of its screens.
    void InitLocalSceneUnlockBool();
    bool IsUnlockEffectShow(SceneType scene, OpenContentType type) const;
    void SetUnlock(SceneType scene, OpenContentType type);

    // Asks whether the player likes the game, and leads to the market or to the support.
    void StarReviewStepCheck();
    // A day dungeon has closed meanwhile: tells so, and leads back to the world map.
    void ResetDayDungeonStepCheck();
    void SetResetDayDungeonEnterErrorAction(std::function<void()> action) {
        _resetDayDungeonEnterErrorAction = std::move(action);
    }

  private:
    Dict<std::pair<SceneType, OpenContentType>, bool> _shownUnlocks;
    std::function<void()> _resetDayDungeonEnterErrorAction;

  public:
    KEPT(FrontUiOpenContentShowDict, LevelShown, _resetDayDungeonEnterErrorAction)
};

}  // namespace vyr

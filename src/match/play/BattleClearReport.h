// The end of a match: tells the server how it went, takes what it gives, and hands all to the result scene.
#pragma once
#include "client/Gains.h"
#include "core/common/Collections.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/ResultCode.h"
#include "engine/Component.h"
#include "net/Listener.h"

namespace vyr {
using namespace engine;

class BattleManager;
class Rewards;
struct ResponseDayDungeonStageClear;
struct ResponseStageClear;

class BattleClearReport : public Component {
  public:
    void Init(BattleManager& manager) { _manager = &manager; }

    void Report();           // by the kind of match; those that the server runs are settled there
    void ReportForcedWin();  // of a tutorial: with all stars

    // To the result scene, with what the player has gained.
    void ShowResult(const Gains& gains = {}, int32_t showDialogId = 0);

    // To the home screen, without a result but with what the player has gained.
    void LeaveWith(LanguageKey text, const Gains& gains = {});
    // Its result comes unasked, so it is lost with the connection.
    bool IsWaitingForPush() const { return _pvpError != nullptr; }

  private:
    // The stages that a clear can open, and what the player had before it.
    struct Before {
        bool IsCleared = false, IsNextOpen = true, IsHiddenOpen = true;
    };

    Routine CoEndBroadcast();
    void ReportStage();
    static void GoBackToSquad(int32_t stageClassId);
    void ReportDayDungeon();
    template <class Order>
    Order ReportOfSeason() const;  // how the squad has played for its place in the ranking
    void ReportPvp();
    void ReportTournament();
    void ReportDailyMatch();
    void ReportDailyStage();
    void ResultStage(const ResponseStageClear& answer, const Gains& gains);
    void ResultDayDungeon(const ResponseDayDungeonStageClear& answer, const Gains& gains);
    void ResultMatch(const Gains& gains) { ShowResult(gains); }
    void Refused(ResultCode code);  // tells why, and goes to the home screen

    bool IsWin() const;           // as the server is told
    bool IsWinForResult() const;  // as the player is
    uint8_t GetStars() const;
    uint64_t GetMvpUnitId() const;  // 0 unless it is the player's
    Dict<uint64_t, int32_t> GetAddUnitFanCoins() const;
    Dict<uint64_t, uint8_t> GetDeckUnitHealth() const;
    int32_t GetNextStage() const;  // 0: none
    bool IsOpen(int32_t stageClassId) const;
    Before LookAtStages() const;
    void NoteOpenedStages();
    bool IsCleared() const;

    Ref<BattleManager> _manager;
    ListenerHandle _pvpError;
    bool _isForcedWin = false;
    Before _before;
    int32_t _openStageClassId = 0, _openHiddenStageClassId = 0;
};

}  // namespace vyr

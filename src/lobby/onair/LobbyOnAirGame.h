// A match of the league on its screen: how it stands, also while it is on the air, and the way to watch it or
// to see who will play.
#pragma once
#include <memory>

#include "core/common/DateTime.h"
#include "data/records/OnAirInstances.h"
#include "engine/Component.h"
#include "lobby/onair/OnAirLiveScore.h"

namespace vyr {
using namespace engine;

enum class LanguageKey : int32_t;
class LobbyOnAirManager;
class OnAirTeam;
class PickButton;

// What the button of a match does: nothing as long as only the day before is shown, or when it is over.
ENUM(OnAirShowState, int32_t, None, FinishGame, Lock, Show, Preview)

class LobbyOnAirGame : public Component {
  public:
    void Init(LobbyOnAirManager* manager);
    virtual void TimeCheck();  // once a second

    Children<OnAirTeam> NAMED(teams, 2);
    Child<PickButton> NAMED(watchButton);

  protected:
    void SetGame(std::shared_ptr<const OnAirGameLeagueInstance> game);  // of today; none: it is one of before
    void ShowResult(const OnAirGameResult& result);
    const OnAirGameLeagueInstance* Game() const { return _game.get(); }
    DateTime StartDate() const { return _startDate; }
    DateTime EndDate() const { return _endDate; }
    // What a button will be for, and from when on.
    static void ShowOpening(PickButton& button, LanguageKey use, DateTime time);
    virtual void NoteEnd(const OnAirGameResult& result) {}  // once
    LobbyOnAirManager* _manager = nullptr;

  private:
    void ShowWatchBtn(OnAirShowState state);
    void ShowBroadcast(DateTime now);
    void ShowEnd();
    void ClickWatch();
    void OpenPreview();
    void ShowPreviewData(int32_t error);

    std::shared_ptr<const OnAirGameLeagueInstance> _game;
    DateTime _startDate, _endDate;
    OnAirLiveScore _live;
    OnAirShowState _showState{};
    bool _isEndSet = false;
};

}  // namespace vyr

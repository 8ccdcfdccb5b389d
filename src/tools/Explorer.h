// Plays by itself, through taps: goes to a screen, and finds all that can be seen from there: its views, the
// popups that its buttons open, and those that open there.
//
//   Explorer::GoTo(SceneType::LobbyStore);
//   Explorer explorer([](const std::string& popup) { …; return false; });  // true: that was it
//   explorer.Explore();
//
// It makes frames itself, so it can't be called from inside of one. To look at pictures:
//
//   ./play --headless --go LobbyStore --screenshot store.png
//   ./play --headless --go LobbySquad --popup DeckCoachSelect --screenshot coaches.png
//   ./play --headless --go Battle --seconds 20 --screenshot match.png      a stage of the story
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/enums/SceneType.h"

namespace vyr {

struct ScreenEntry;

class Explorer {
  public:
    // Gets the name of the uppermost popup, or none, whenever there may be something new to see.
    using Visitor = std::function<bool(const std::string& popup)>;
    // Buttons that led to something new. With those of another walk it takes only these.
    using Route = std::set<std::string>;
    explicit Explorer(Visitor visit, std::shared_ptr<Route> route = nullptr)
        : _visit(std::move(visit)), _route(std::move(route)), _isFollowing(_route && !_route->empty()) {}

    // From wherever the game is, as whoever plays on this device. What greets the player is closed.
    static bool GoTo(SceneType screen);
    // The same by names, and on to a popup. ArgumentError when there is no such thing, or no way to it.
    static void Open(const std::string& screen, const std::string& popup);
    // Waits until nothing moves by itself: answers, covers, entries. False when that does not end.
    static bool Settle();

    static void EndShows();  // of a draw, and stories: they cover all else

    // Whether the visitor has found what he looked for.
    bool Explore(SceneType screen);  // through each of its entries
    bool Explore(SceneType screen, const ScreenEntry& entry);
    bool Explore();                          // from where the game is now
    std::vector<std::string> Stuck() const;  // popups that no button and no back key has closed
    const std::string& LastTap() const { return _lastTap; }

  private:
    struct Place {
        SceneType Screen{};
        std::string Popup;
        friend bool operator==(const Place&, const Place&) = default;
    };
    struct Tried;
    static Place Now();
    Tried& TriedAt(const Place& place);
    std::vector<std::string> InSight() const;
    static bool Enter(SceneType screen, const ScreenEntry& entry);
    bool ExploreGreeting();
    bool ExplorePlace();
    bool ComeBack(const Place& place);
    bool BeginAgain();
    bool Reveal(const std::string& button, int doors = 5);
    std::optional<std::string> Next(Tried& tried);
    void Tap(const std::string& button);

    Visitor _visit;
    std::shared_ptr<Route> _route;
    bool _isFollowing;
    std::function<bool()> _enter;   // the screen, as it was
    std::vector<std::string> _way;  // taps that lead from the screen to where it explores
    std::map<std::string, std::shared_ptr<Tried>> _tried;  // by popup
    std::string _lastTap;
    bool _isBeginning = false;
};

}  // namespace vyr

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
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/enums/SceneType.h"

namespace vyr {

class Explorer {
  public:
    // Gets the name of the uppermost popup, or none, whenever there may be something new to see.
    using Visitor = std::function<bool(const std::string& popup)>;
    explicit Explorer(Visitor visit) : _visit(std::move(visit)) {}

    // From wherever the game is, as whoever plays on this device. What greets the player is closed.
    static bool GoTo(SceneType screen);
    // The same by names, and on to a popup. ArgumentError when there is no such thing, or no way to it.
    static void Open(const std::string& screen, const std::string& popup);
    // Waits until nothing moves by itself: answers, covers, entries. False when that does not end.
    static bool Settle();

    bool Explore();  // whether the visitor has found what he looked for
    const std::string& LastTap() const { return _lastTap; }

  private:
    struct Place {
        SceneType Screen{};
        std::string Popup;
        friend bool operator==(const Place&, const Place&) = default;
    };
    struct Tried;
    static Place Now();
    bool ExplorePlace();
    bool ComeBack(const Place& place);
    void Follow(const std::string& button);

    Visitor _visit;
    SceneType _screen{};
    std::vector<std::string> _way;  // taps that lead from the screen to where it explores
    std::set<std::string> _seen;    // popups
    std::string _lastTap;
};

}  // namespace vyr

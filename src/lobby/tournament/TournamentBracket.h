// The bracket of a tournament: the schools of each round, closer to the cup from round to round, with the way
// of those who won. After a victory it plays how they move on.
//
//   bracket->Show(tournament, schoolClassId, true);
#pragma once
#include <vector>

#include "ui/Rows.h"

namespace engine {
class Widget;
}

namespace vyr {

class BracketLine;
class LobbyGameTournamentMatchSchoolObj;
class TournamentInstance;

class TournamentBracket : public Component {
  public:
    void Show(const TournamentInstance& tournament, int32_t mySchoolId, bool isWon);

  private:
    using Schools = std::vector<int32_t>;  // as TournamentInstance::GetRoundSchools tells them
    struct Place {
        int Index = 0;  // in both lists
        glm::vec2 At{0.0f};
    };
    void LayOut(int depth);
    void ShowStage(int stage, bool isCurrent);
    void ShowResults(int stage);
    bool HasWon(int stage, size_t index) const;
    void SetSchool(LobbyGameTournamentMatchSchoolObj& obj, int32_t school) const;
    Routine CoAdvance(int stage);
    void RemoveTravellers();

    int32_t _mySchoolId = 0;
    std::vector<Schools> _schools;             // of each round that is known
    std::vector<std::vector<Place>> _columns;  // of each round, the first one outside
    Rows<LobbyGameTournamentMatchSchoolObj> _objList;
    Rows<BracketLine> _lines;
    std::vector<Ref<LobbyGameTournamentMatchSchoolObj>> _travellers;
    RoutineHandle _coAdvance;

    Beside<Widget> NAMED(_room);
    Template<BracketLine> NAMED(linePattern);
    Template<LobbyGameTournamentMatchSchoolObj> NAMED(schoolPattern);
};

}  // namespace vyr

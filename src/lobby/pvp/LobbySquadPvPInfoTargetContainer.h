// The opponents, of whom the one in the middle is chosen. The list has no end: it turns either way.
#pragma once
#include <vector>

#include "lobby/pvp/RankedPlayerObj.h"

namespace engine {
class Panel;
class ScrollView;
}  // namespace engine

namespace vyr {

class LobbySquadPvPPlayerObj : public RankedPlayerObj {
  public:
    Beside<TouchBox> NAMED(touches);
};

class LobbySquadPvPInfoTargetContainer : public Component {
  public:
    using Targets = std::vector<std::shared_ptr<PlayerPvpTargetInstance>>;
    void Refresh(const Targets& targets);                    // the same place stays in the middle
    const PlayerPvpTargetInstance* GetFocusPlayer() const;  // none without any

    void OnWake() override;

  private:
    // Lines are counted from the first one, without end. Five are there at a time.
    int LineAt(float way) const;
    int OpponentAt(int line) const;
    void Turn();
    void ShowLine(int line);
    void MoveTo(int line);
    void Settle();

    Targets _targetPlayers;
    std::vector<int> _lines;  // that the objects show
    int _focusLine = 0;
    glm::vec3 _start{0.0f};

    Child<ScrollView> NAMED(scrollView);
    Children<LobbySquadPvPPlayerObj> NAMED(objs, 5, Inside(scrollView));
    Child<Label> NAMED(emptyLabel);
    Child<Panel> NAMED(selectObj);
};

}  // namespace vyr

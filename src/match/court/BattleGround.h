// The measures of a volleyball court: everybody on it asks here.
//
// Court points are (x, y): x runs along the court, the net stands at x = 0, y runs across. A court point (x,
// y) lies in the scene at (x, 0, y). Side 0 is the half at negative x. Team 1 plays there, team 2 on side 1;
// on a reversed court they have changed ends. Rotation positions 1 to 3 are the back row and 4 to 6 the front
// row.
#pragma once
#include <array>
#include <glm/vec3.hpp>

#include "core/common/Vectors.h"

namespace vyr {

struct BattleGroundData {
    // Half the length of the court, its width, and how far from the net the halves begin.
    BattleGroundData(float courtWidth, float courtHeight, float netWidth, float personScale);

    float PersonScale;        // people are larger than the court asks for: one tells them apart
    float NetHeight = 1.95f;  // of its top edge
    float BasicSpeed = 2.5f;  // of running units, per second
    QzRect GroundRect;        // both halves and the gap between them

    // By side:
    std::array<glm::vec3, 2> InOutPositions;             // in the scene: where units come on and go off
    std::array<QzRect, 2> Grounds;                       // the halves
    std::array<std::array<QzRect, 6>, 2> PositionRects;  // by rotation position - 1
    std::array<Vec2, 2> ServePositions;
};

class BattleGround {
  public:
    static const BattleGroundData BattleData;  // the court of matches
    static const BattleGroundData LobbyData;   // the shorter one of the home screen

    // The scene that was set up last decides which court the questions below are about.
    static void SetBattleData() { _data = &BattleData; }
    static void SetLobbyData() { _data = &LobbyData; }
    static const BattleGroundData& Data() { return *_data; }

    static float PersonScale() { return _data->PersonScale; }
    static float NetHeight() { return _data->NetHeight; }
    static float BasicSpeed() { return _data->BasicSpeed; }
    static const QzRect& GroundRect() { return _data->GroundRect; }

    static size_t GetCourtIndex(int32_t team, bool isReverseCourt) {
        return (team == 1) == isReverseCourt ? 1 : 0;
    }
    static const QzRect& GetGround(int32_t team, bool isReverseCourt) {
        return _data->Grounds[GetCourtIndex(team, isReverseCourt)];
    }
    // 1 to 6, else IndexError
    static const QzRect& GetPositionRect(int32_t team, int32_t rotation, bool isReverseCourt);
    static Vec2 GetServePosition(int32_t team, bool isReverseCourt) {
        return _data->ServePositions[GetCourtIndex(team, isReverseCourt)];
    }
    static const glm::vec3& GetInOutPosition(int32_t team, bool isReverseCourt) {
        return _data->InOutPositions[GetCourtIndex(team, isReverseCourt)];
    }

  private:
    static const BattleGroundData* _data;
};

}  // namespace vyr

/*
 * Works out the zones of a court once from four measures, for a match court and a shorter lobby
 * court. Lookups go through one shared pointer, which starts at the match court, so their answers
 * change when the other court is set.
 */
#include "match/court/BattleGround.h"

#include "core/common/Errors.h"

namespace vyr {

BattleGroundData::BattleGroundData(float courtWidth, float courtHeight, float netWidth, float personScale)
    : PersonScale(personScale) {
    float low = -courtHeight / 2;
    float half = courtWidth - netWidth;
    float row = courtHeight * 0.33f;  // a narrow strip along one side line belongs to no position
    float back = half * 0.6f;
    float front = half * 0.4f;

    GroundRect = {-courtWidth, low, 2 * courtWidth, courtHeight};
    Grounds = {QzRect{-courtWidth, low, half, courtHeight}, QzRect{netWidth, low, half, courtHeight}};
    // Side 1 is side 0 turned half round, so position 1 lies at low y on the left but at high y on
    // the right. In matches the left back row spans x -8 to -3.62, the front row -3.62 to -0.7.
    PositionRects = {
        {{QzRect{-courtWidth, low, back, row}, QzRect{-courtWidth, low + row, back, row},
          QzRect{-courtWidth, low + 2 * row, back, row}, QzRect{back - courtWidth, low + 2 * row, front, row},
          QzRect{back - courtWidth, low + row, front, row}, QzRect{back - courtWidth, low, front, row}},
         {QzRect{front + netWidth, low + 2 * row, back, row}, QzRect{front + netWidth, low + row, back, row},
          QzRect{front + netWidth, low, back, row}, QzRect{netWidth, low, front, row},
          QzRect{netWidth, low + row, front, row}, QzRect{netWidth, low + 2 * row, front, row}}}};
    ServePositions = {Vec2{-1 - courtWidth, 0}, Vec2{courtWidth + 1, 0}};
    InOutPositions = {glm::vec3{-6, 0, -20}, glm::vec3{6, 0, -20}};
}

const BattleGroundData BattleGround::BattleData(8, 8.6f, 0.7f, 1.2f);
const BattleGroundData BattleGround::LobbyData(6, 8.6f, 0.7f, 1);
const BattleGroundData* BattleGround::_data = &BattleData;

const QzRect& BattleGround::GetPositionRect(int32_t team, int32_t rotation, bool isReverseCourt) {
    // Positions count from 1 but the array from 0, hence the shift in both lines.
    if (rotation < 1 || rotation > 6) ThrowIndex(rotation - 1, 6);
    return _data->PositionRects[GetCourtIndex(team, isReverseCourt)][static_cast<size_t>(rotation - 1)];
}

}  // namespace vyr

/*
 * Reads the balls of the merging game from their XML element into a dictionary keyed by
 * BallClassId.
 */
#include "data/tables/WaterMelGameInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

WaterMelGameInfo::BallData::BallData(const XElement& e)
    : BallClassId(GetInt(e, "BallClassId")),
      Radius(GetFloat(e, "Radius")),
      Friction(GetFloat(e, "Friction")),
      Elasticity(GetFloat(e, "Elasticity")),
      Weight(GetFloat(e, "Weight")),
      FileName(GetString(e, "FileName")) {}

WaterMelGameInfo::WaterMelGameInfo(const XElement& category) {
    XElement game = category.Element("WaterMelGame");
    // A category without this element leaves BallDatas empty instead of failing.
    if (!game) return;
    BallDatas = ReadChildren<BallData>(game, "Ball", &BallData::BallClassId);
}

}  // namespace vyr

// The balls of the game in which two of a kind merge into the next bigger one.
#pragma once
#include <string>

#include "core/common/Collections.h"
#include "core/common/XElement.h"

namespace vyr {
using namespace engine;

class WaterMelGameInfo {
  public:
    struct BallData {
        int32_t BallClassId;  // two of them merge into the next one
        float Radius;
        float Friction;
        float Elasticity;
        float Weight;
        std::string FileName;  // of its picture

        explicit BallData(const XElement& e);
    };
    Dict<int32_t, BallData> BallDatas;

    explicit WaterMelGameInfo(const XElement& category);
};

}  // namespace vyr

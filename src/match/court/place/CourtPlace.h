// The places where matches are played: what each looks like, and which one a match is in.
//
//   match.Place().Id == CourtPlace::Beach
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "match/court/BattleBackgroundData.h"

namespace engine {
class Drawing;
}

namespace vyr {

class StandsSketch;

struct CourtPlace {
    enum Map { Gym = 2, Hall, Arena, Beach };  // as the maps are numbered

    Map Id;
    const char* Pictures;       // how the names of its own begin
    Color FloorFar, FloorNear;  // around the court
    Color Dust;                 // over where a ball lands
    BattleBackgroundData Background;
    void (*PaintStands)(StandsSketch&);

    float Crowd;                             // how loud, of 1
    std::vector<const char*> Calls;          // of the crowd, before serves
    std::vector<const char*> LastCalls = {};  // near the end of a set; empty: the same
    bool HasSqueaks;                         // of shoes
    const char* Air = nullptr;               // what is heard on and on besides

    static const CourtPlace& Of(int32_t mapId);  // the hall for a map that isn't known

    // "bench_front"; what has none of its own is the hall's.
    std::shared_ptr<engine::Drawing> FindPicture(const std::string& name) const;
};

}  // namespace vyr

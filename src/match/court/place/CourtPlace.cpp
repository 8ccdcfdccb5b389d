/*
 * Holds the fixed table of places and answers two questions about it: which place a map id means,
 * and which picture a place uses for a name. The floor, the net, the furniture and the stands all
 * take their looks from these entries. Of hands out references into the static table, so callers
 * may keep them, as CourtStands does.
 */
#include "match/court/place/CourtPlace.h"

#include <algorithm>
#include <iterator>

#include "engine/Engine.h"
#include "engine/draw/Drawings.h"
#include "match/court/place/PlaceStands.h"

namespace vyr {

// The hall has to stay first, because Of falls back to the first entry. An entry without LastCalls
// leaves that list empty.
static const CourtPlace places[] = {
    {.Id = CourtPlace::Hall,
     .Pictures = "",
     .FloorFar = Color::Hex(0x35599A),
     .FloorNear = Color::Hex(0x4474BE),
     .Dust = {},
     .Background = {},
     .PaintStands = PaintHall,
     .Crowd = 0.7f,
     .Calls = {"claps_five", "chant_hey", "claps_steady"},
     .LastCalls = {"drum_rhythm", "chant_oh", "horn_fan"},
     .HasSqueaks = true},
    {.Id = CourtPlace::Gym,
     .Pictures = "gym_",
     .FloorFar = Color::Hex(0xC98F52),
     .FloorNear = Color::Hex(0xDDA968),
     .Dust = {},
     .Background = {.Above = Color::Hex(0x8C6238), .Threshold = 0.95f, .Intensity = 0.25f},
     .PaintStands = PaintGym,
     .Crowd = 0.4f,
     .Calls = {"claps_five", "claps_steady"},
     .HasSqueaks = true},
    {.Id = CourtPlace::Arena,
     .Pictures = "arena_",
     .FloorFar = Color::Hex(0x241F5C),
     .FloorNear = Color::Hex(0x3A3390),
     .Dust = {},
     .Background = {.Above = Color::Hex(0x070A1E), .Threshold = 0.85f, .Intensity = 0.5f},
     .PaintStands = PaintArena,
     .Crowd = 1,
     .Calls = {"drum_rhythm", "chant_oh"},
     .LastCalls = {"horn_fan", "drum_rhythm", "chant_oh"},
     .HasSqueaks = true},
    {.Id = CourtPlace::Beach,
     .Pictures = "beach_",
     .FloorFar = Color::Hex(0xE6BE7C),
     .FloorNear = Color::Hex(0xF0CE92),
     .Dust = Color::Hex(0xFFE6B8),
     .Background = {.Above = Color::Hex(0x2C86DC),
                    .Threshold = 0.97f,
                    .Intensity = 0.2f,
                    .ShadowColor = Color::Hex(0x4D2B14, 0.42f),
                    .ShadowDirs = std::vector<glm::vec4>(7, {1, 0, 0.35f, 1.3f})},
     .PaintStands = PaintBeach,
     .Crowd = 0.3f,
     .Calls = {"claps_five", "claps_steady"},
     .HasSqueaks = false,
     .Air = "beach_waves"}};

const CourtPlace& CourtPlace::Of(int32_t mapId) {
    // The ids begin at 2 and the table isn't sorted by them, so an id can't serve as an index: 2
    // is the gym, the second entry.
    const CourtPlace* place = std::ranges::find(places, mapId, [](const CourtPlace& other) { return int32_t{other.Id}; });
    return place == std::end(places) ? places[0] : *place;
}

std::shared_ptr<Drawing> CourtPlace::FindPicture(const std::string& name) const {
    Drawings& drawings = Engine::Get<Drawings>();
    // For the gym, "bench_front" is sought as "match/gym_bench_front" and then as
    // "match/bench_front". If neither is found the result is null, which callers have to check
    // before they make a texture.
    auto own = drawings.Find("match/" + (Pictures + name));
    return own ? own : drawings.Find("match/" + name);
}

}  // namespace vyr

/*
 * Sets up the things beside the court as flat pictures, from one table that serves all places.
 * SetPlace clears what stood there, then makes an object for each entry that belongs to the place
 * and has a picture. It keeps the entry's Seen value with the object, and SetEnd later goes by
 * that value alone to turn, show or hide it. OnWake furnishes the hall only if nothing has been
 * set before.
 */
#include "match/court/place/CourtFurniture.h"

#include <optional>

#include "engine/draw/Texture.h"
#include "engine/world/Renderer.h"
#include "match/court/place/CourtFloor.h"
#include "match/court/place/CourtPlace.h"

COMPONENT(vyr::CourtFurniture)

namespace vyr {

namespace {

using Seen = CourtFurniture::Seen;

// Flat is tipped by 90 degrees about x. Across stands upright but is turned by 90 degrees about y,
// so its width runs along z, as for the ends of a bench or table.
enum class Lies { Upright, Flat, Across };

// An entry that names only a picture and a place stands upright, is always seen and belongs to
// every place.
struct Thing {
    const char* Picture;
    glm::vec3 Place;  // the middle of its lower edge; of what lies flat the middle
    Lies How = Lies::Upright;
    Seen From = Seen::Always;
    std::optional<CourtPlace::Map> Only = std::nullopt;
};

// What is Turned has to be Upright, as all such entries here are: SetEnd overwrites all three
// angles and would undo the tilt of Flat or the turn of Across. The order matters as well, because
// DrawOnGround gives everything the same queue and a _Depth of 0. The referee's chair, for one,
// lists its front at z 5.9 before the one at 5.3.
constexpr Thing things[] = {{"marks", {-9.8f, 0, -5.9f}, Lies::Flat, Seen::Always, CourtPlace::Beach},
                            {"marks", {1.5f, 0, -6.1f}, Lies::Flat, Seen::Always, CourtPlace::Beach},
                            {"marks", {12.2f, 0, -5.2f}, Lies::Flat, Seen::Always, CourtPlace::Beach},
                            {"marks", {-12.4f, 0, 2.2f}, Lies::Flat, Seen::Always, CourtPlace::Beach},
                            {"marks", {13, 0, 3.2f}, Lies::Flat, Seen::Always, CourtPlace::Beach},
                            {"starfish", {6.6f, 0, -5.3f}, Lies::Flat, Seen::FromSide, CourtPlace::Beach},
                            {"cannon", {-11.7f, 0, 7.6f}, Lies::Upright, Seen::Turned, CourtPlace::Arena},
                            {"cannon", {11.7f, 0, 7.6f}, Lies::Upright, Seen::Turned, CourtPlace::Arena},
                            {"mats", {-13.2f, 0, 7.4f}, Lies::Upright, Seen::Turned, CourtPlace::Gym},
                            {"cart", {12.6f, 0, 7.2f}, Lies::Upright, Seen::Turned, CourtPlace::Gym},
                            {"box", {-11.7f, 0, 7.3f}, Lies::Upright, Seen::Turned, CourtPlace::Beach},
                            {"box", {11.7f, 0, 7.3f}, Lies::Upright, Seen::Turned, CourtPlace::Beach},
                            {"bench_front", {-8.5f, 0, 7.1f}},
                            {"bench_front", {8.3f, 0, 7.1f}},
                            {"bench_top", {-8.5f, 0.5f, 7.35f}, Lies::Flat},
                            {"bench_top", {8.3f, 0.5f, 7.35f}, Lies::Flat},
                            {"bottles", {-6.3f, 0, 7.1f}, Lies::Upright, Seen::Turned},
                            {"scorer_1", {-2.45f, 0, 8}, Lies::Upright, Seen::Turned},
                            {"scorer_2", {-1.45f, 0, 8}, Lies::Upright, Seen::Turned},
                            {"table_top", {-1.8f, 0.8f, 7.35f}, Lies::Flat},
                            {"table_front", {-1.8f, 0, 7}},
                            {"table_end", {-0.65f, 0, 7.35f}, Lies::Across},
                            {"table_board", {-0.97f, 0.8f, 7.2f}, Lies::Upright, Seen::Turned},
                            {"referee_chair_front", {0, 0, 5.9f}},
                            {"referee_chair_top", {0, 0.9f, 5.6f}, Lies::Flat},
                            {"referee_chair_front", {0, 0, 5.3f}},
                            {"referee_chair_end", {-0.45f, 0, 5.6f}, Lies::Across, Seen::FromEnd},
                            {"bench_end", {-10.3f, 0, 7.35f}, Lies::Across, Seen::FromEnd},
                            {"bench_end", {10.1f, 0, 7.35f}, Lies::Across, Seen::FromEnd}};

}  // namespace

void CourtFurniture::OnWake() {
    if (_things.empty()) SetPlace(CourtPlace::Of(CourtPlace::Hall));
}

void CourtFurniture::SetPlace(const CourtPlace& place) {
    // The objects go first, since clearing the list alone would leave them standing with nothing
    // here to reach them by.
    for (const Placed& thing : _things) thing.Thing->Destroy();
    _things.clear();
    for (const Thing& thing : things) {
        // Without Only, value_or yields the place's own id and the test holds. In the gym, "marks"
        // compares Beach with Gym and is skipped, while "bench_front" compares Gym with Gym and is
        // looked up. A picture that isn't found skips the entry too.
        auto drawing = thing.Only.value_or(place.Id) == place.Id ? place.FindPicture(thing.Picture) : nullptr;
        if (!drawing) continue;
        Object* object = Object::Create(thing.Picture, GetObject());
        object->SetLayer(GetObject()->Layer());
        object->SetLocalPosition(thing.Place);
        object->SetLocalAngles({thing.How == Lies::Flat ? 90 : 0, thing.How == Lies::Across ? 90 : 0, 0});
        PictureRenderer* picture = object->AddComponent<PictureRenderer>();
        picture->SetPicture(std::make_shared<Texture>(std::move(drawing)));
        // Matches the meaning of Place: the middle for what lies flat, else the middle of the
        // lower edge.
        picture->Pivot = {0.5f, thing.How == Lies::Flat ? 0.5f : 0};
        CourtFloor::DrawOnGround(picture->OwnMaterial());
        _things.push_back({object, thing.From});
    }
    // Starts from the side view, which hides what is FromEnd. Whoever looks from an end has to
    // call SetEnd again after SetPlace.
    SetEnd(0);
}

void CourtFurniture::SetEnd(int end) {
    for (const auto& [object, from] : _things) {
        // With end 1 or -1 this is a quarter turn one way or the other, and 0 faces the side
        // again. Things that are Always seen are left as they are.
        if (from == Seen::Turned) object->SetLocalAngles({0, 90 * end, 0});
        if (from == Seen::FromEnd) object->SetActive(end != 0);
        if (from == Seen::FromSide) object->SetActive(end == 0);
    }
}

}  // namespace vyr

/*
 * Builds the furniture beside the court from a fixed table, one flat picture an entry. OnWake
 * makes an object for each entry whose drawing is found and sorts some of them by name into two
 * lists; SetEnd then turns the things in one list and shows or hides those in the other. OnWake
 * ends with SetEnd(0), so the end pieces start hidden.
 */
#include "match/court/CourtFurniture.h"

#include "engine/Engine.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Texture.h"
#include "engine/world/Renderer.h"
#include "match/court/CourtFloor.h"

COMPONENT(vyr::CourtFurniture)

namespace vyr {

namespace {

// Flat turns a picture by 90 degrees about x, so that it lies like a table top; Across turns it by
// 90 about y, so that it stands along the depth of the court.
enum class Lies { Upright, Flat, Across };

struct Thing {
    const char* Picture;
    glm::vec3 Place;  // the middle of its lower edge; of what lies flat the middle
    Lies How = Lies::Upright;
};

constexpr Thing things[] = {{"bench_front", {-8.5f, 0, 7.1f}},
                            {"bench_front", {8.3f, 0, 7.1f}},
                            {"bench_top", {-8.5f, 0.5f, 7.35f}, Lies::Flat},
                            {"bench_top", {8.3f, 0.5f, 7.35f}, Lies::Flat},
                            {"bottles", {-6.3f, 0, 7.1f}},
                            {"scorer_1", {-2.45f, 0, 8}},
                            {"scorer_2", {-1.45f, 0, 8}},
                            {"table_top", {-1.8f, 0.8f, 7.35f}, Lies::Flat},
                            {"table_front", {-1.8f, 0, 7}},
                            {"table_end", {-0.65f, 0, 7.35f}, Lies::Across},
                            {"table_board", {-0.97f, 0.8f, 7.2f}},
                            {"referee_chair_front", {0, 0, 5.9f}},
                            {"referee_chair_top", {0, 0.9f, 5.6f}, Lies::Flat},
                            {"referee_chair_front", {0, 0, 5.3f}},
                            {"referee_chair_end", {-0.45f, 0, 5.6f}, Lies::Across},
                            {"bench_end", {-10.3f, 0, 7.35f}, Lies::Across},
                            {"bench_end", {10.1f, 0, 7.35f}, Lies::Across}};

}  // namespace

void CourtFurniture::SetEnd(int end) {
    // This replaces the whole rotation, so the list may hold upright things alone: a Flat or
    // Across one would lose its own angle.
    for (const Ref<Object>& person : _people) person->SetLocalAngles({0, 90 * end, 0});
    for (const Ref<Object>& thing : _ends) thing->SetActive(end != 0);
}

void CourtFurniture::OnWake() {
    for (const Thing& thing : things) {
        auto drawing = Engine::Get<Drawings>().Find(std::string("match/") + thing.Picture);
        if (!drawing) continue;
        Object* object = Object::Create(thing.Picture, GetObject());
        object->SetLayer(GetObject()->Layer());
        object->SetLocalPosition(thing.Place);
        object->SetLocalAngles({thing.How == Lies::Flat ? 90 : 0, thing.How == Lies::Across ? 90 : 0, 0});
        PictureRenderer* picture = object->AddComponent<PictureRenderer>();
        picture->SetPicture(std::make_shared<Texture>(std::move(drawing)));
        picture->Pivot = {0.5f, thing.How == Lies::Flat ? 0.5f : 0};
        CourtFloor::DrawOnGround(picture->OwnMaterial());
        std::string_view name = thing.Picture;
        if (name.starts_with("scorer") || name == "bottles" || name == "table_board") _people.push_back(object);
        // table_end stays out of the list and is thus visible at any end; the two bench_end and
        // the referee_chair_end are switched.
        if (name.ends_with("_end") && name != "table_end") _ends.push_back(object);
    }
    SetEnd(0);
}

}  // namespace vyr

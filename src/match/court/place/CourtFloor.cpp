#include "match/court/place/CourtFloor.h"

#include <algorithm>
#include <random>

#include "engine/draw/Drawing.h"
#include "engine/draw/Texture.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "match/court/place/CourtBench.h"
#include "match/court/place/CourtFurniture.h"
#include "match/court/place/CourtPlace.h"
#include "match/court/place/CourtStands.h"

COMPONENT(vyr::CourtFloor)

namespace vyr {

namespace {

constexpr Rect whole{-32, -23, 64, 32}, lines{-8.1f, -4.4f, 16.2f, 8.8f};  // metres: x, and z upwards

// Flat, with a part of a picture that covers `whole`.
void AddArea(Mesh& mesh, Rect area, Rect whole) {
    uint32_t first = static_cast<uint32_t>(mesh.Places.size());
    for (glm::vec2 corner :
         {glm::vec2(area.x, area.y), {area.x, area.Top()}, {area.Right(), area.Top()}, {area.Right(), area.y}}) {
        mesh.Places.push_back({corner.x, 0, corner.y});
        mesh.Uvs.push_back((corner - glm::vec2(whole.x, whole.y)) / glm::vec2(whole.width, whole.height));
    }
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.Triangles.push_back(first + corner);
}

void AddArea(Mesh& mesh, Rect area, Color color) {
    AddArea(mesh, area, whole);
    mesh.Colors.insert(mesh.Colors.end(), 4, color);
}

constexpr int stripes = 24;
constexpr float stripeDepth = (lines.Top() - whole.y) / stripes;

Color ColorOf(const CourtPlace& place, int stripe) {  // the first one is the farthest
    return Lerp(place.FloorFar, place.FloorNear, std::min(1.0f, static_cast<float>(stripe) / stripes * 1.6f));
}

void AddStripes(Mesh& mesh, const CourtPlace& place) {
    for (int i = 0; i < stripes; i++)
        AddArea(mesh, {whole.x, lines.Top() - stripeDepth * static_cast<float>(i + 1), whole.width, stripeDepth}, ColorOf(place, i));
}

// Single ones, lighter or darker than those around them, where one looks between the players and the viewer.
void AddPlanks(Mesh& mesh, const CourtPlace& place) {
    constexpr float width = 0.4f, difference = 0.045f, farthest = 17;
    std::minstd_rand chance(5);
    auto part = [&](float most) { return most * static_cast<float>(chance() % 1000) / 1000; };
    for (float z = lines.Top() - width; z > -13; z -= width) {
        for (float x = -farthest + part(5); x < farthest; x += 4 + part(9)) {
            float length = 1.8f + part(2.2f);
            bool isBesideCourt = z + width <= lines.y || x + length < lines.x || x > lines.Right();
            if (!isBesideCourt) continue;
            Color ground = ColorOf(place, static_cast<int>((lines.Top() - z) / stripeDepth));
            bool isLight = chance() % 2 == 0;
            AddArea(mesh, {x, z, length, width}, Lerp(ground, isLight ? Color() : Color{0, 0, 0}, difference));
        }
    }
}

// A line around the free zone; behind the court it is in the picture.
void AddFrame(Mesh& mesh) {
    constexpr Color pink = Color::Hex(0xFF7FB2);
    constexpr float side = 11.5f, front = -5.7f, width = 0.12f;
    AddArea(mesh, {-side - width / 2, front - width / 2, 2 * side + width, width}, pink);
    for (float x : {-side, side}) AddArea(mesh, {x - width / 2, front, width, lines.Top() - front}, pink);
}

void SetGround(MeshRenderer& renderer, std::shared_ptr<Drawing> drawing, std::shared_ptr<Mesh> mesh) {
    constexpr int flattened = 2;  // one looks along the floor: it needs less lines than columns
    renderer.Mesh = std::move(mesh);
    CourtFloor::DrawAsGround(renderer.OwnMaterial());
    if (drawing)
        renderer.OwnMaterial().SetMainTexture(
            std::make_shared<Texture>(drawing, drawing->Width(), drawing->Height() / flattened));
}

}  // namespace

// Everything stands before it: it is drawn first, and nothing asks how far away it is.
void CourtFloor::DrawAsGround(Material& material) {
    material.Queue = 1000;
    material.SetFloat("_Depth", 0);
}
void CourtFloor::DrawOnGround(Material& material) {
    DrawAsGround(material);
    material.Queue = 1002;
}

void CourtFloor::SetEnd(int end) {
    furniture->SetEnd(end);
    bench->SetEnd(end);
}

// Who comes in the middle of a match has been told where it is before he sees anything.
void CourtFloor::OnWake() {
    if (!Mesh) Lay(CourtPlace::Of(CourtPlace::Hall));
}

void CourtFloor::SetPlace(const CourtPlace& place) {
    Lay(place);
    furniture->SetPlace(place);
    stands->SetPlace(place);
}

void CourtFloor::Lay(const CourtPlace& place) {
    // Even colours, which are drawn much faster than the picture of the same floor; that one lies behind the court,
    // where lamps shine on it.
    auto floor = std::make_shared<engine::Mesh>();
    AddStripes(*floor, place);
    if (place.Id == CourtPlace::Gym) AddPlanks(*floor, place);
    if (place.Id == CourtPlace::Arena) AddFrame(*floor);
    Mesh = std::move(floor);
    DrawAsGround(OwnMaterial());
    auto behind = std::make_shared<engine::Mesh>();
    AddArea(*behind, {whole.x, lines.Top(), whole.width, whole.Top() - lines.Top()}, whole);
    SetGround(*back, place.FindPicture("surround"), std::move(behind));
    auto middle = std::make_shared<engine::Mesh>();
    AddArea(*middle, lines, lines);
    SetGround(*court, place.FindPicture("court"), std::move(middle));
}

}  // namespace vyr

/*
 * Draws seated players once into small pictures and sets these in a row on a bench beside the
 * court. Seat builds one bench as a child object named left or right, and that name is how a later
 * Seat replaces it and how SetReverse finds it. Seat puts the bench on its unreversed side, so
 * SetReverse has to be called after it when the halves are swapped. SetEnd turns the seats
 * collected in _seats about the vertical axis.
 */
#include "match/court/CourtBench.h"

#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/world/Figure.h"
#include "engine/world/FigurePicture.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "match/court/CourtFloor.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::CourtBench)

namespace vyr {

constexpr float benchMiddle = 8.4f;

void CourtBench::SetEnd(int end) {
    for (const Ref<Object>& seat : _seats) {
        // Seats of a bench that Seat has destroyed stay in the list, hence the check.
        if (seat) seat->SetLocalAngles({0, 90 * end, 0});
    }
}

void CourtBench::SetReverse(bool isReverse) {
    for (const char* name : {"left", "right"}) {
        Object* bench = GetObject()->Find(name);
        if (!bench) continue;
        // The names stay as they are and the places swap: reversed, left stands at +8.4.
        bool isLeft = (std::string_view(name) == "left") != isReverse;
        bench->SetLocalPosition({isLeft ? -benchMiddle : benchMiddle, 0, 7.2f});
    }
}

void CourtBench::Seat(int side, std::span<BattleUnit* const> units) {
    constexpr float seat = 0.85f, width = 1.1f, height = 1.9f;
    const std::string name = side == 0 ? "left" : "right";
    if (Object* before = GetObject()->Find(name)) before->Destroy();
    Object* bench = Object::Create(name, GetObject());
    bench->SetLocalPosition({side == 0 ? -benchMiddle : benchMiddle, 0, 7.2f});
    // Centres the row: six units start at -2.125 and end at 2.125.
    float place = -seat * static_cast<float>(units.size() - 1) / 2;
    int32_t turn = -20;
    for (const BattleUnit* unit : units) {
        float pixels = 2 * 60 * static_cast<float>(Screen::Height()) / 720;  // a metre, twice as fine
        // Even sizes halve to whole pixels: a screen 720 high gives 120 pixels a metre, so 132 by
        // 228.
        auto fine = std::make_shared<Texture>(static_cast<int>(width * pixels) / 2 * 2,
                                              static_cast<int>(height * pixels) / 2 * 2);
        StillFigure figure{unit->UnitAnimator()->SkinnedMeshRenderer()->Look,
                           PoseAt("room_Sit", 0, static_cast<float>(turn = -turn))};
        figure.Look.HasShadow = false;
        figure.Size = BattleGround::PersonScale();
        for (Joint& joint : figure.Bones) joint.Place *= figure.Size;
        DrawStill(fine, {&figure, 1}, {0, height / 2 - 0.05f}, height);
        Object* object = Object::Create("seat", bench);
        object->SetLocalPosition({place, -0.05f + 0.1f, 0});
        PictureRenderer* picture = object->AddComponent<PictureRenderer>();
        picture->Picture = Halved(*fine);
        picture->Size = {width, height};
        picture->Pivot = {0.5f, 0};
        CourtFloor::DrawOnGround(picture->OwnMaterial());
        _seats.push_back(object);
        place += seat;
    }
    bench->SetLayerOfAll(GetObject()->Layer());
}

}  // namespace vyr

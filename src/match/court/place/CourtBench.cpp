/*
 * Draws each substitute once, sitting, into a texture and shows it as a flat picture on a bench.
 * Seat builds the bench of a side and skips the work if the same classes already sit there.
 * SetReverse only moves the benches, and SetEnd only turns the seats; both keep their value, so
 * that benches built later follow it.
 */
#include "match/court/place/CourtBench.h"

#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/world/Figure.h"
#include "engine/world/FigurePicture.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "match/court/place/CourtFloor.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::CourtBench)

namespace vyr {

constexpr float benchMiddle = 8.4f;

void CourtBench::SetEnd(int end) {
    _end = end;
    for (const Ref<Object>& seat : _seats) {
        if (seat) seat->SetLocalAngles({0, 90 * end, 0});
    }
}

void CourtBench::SetReverse(bool isReverse) {
    _isReverse = isReverse;
    for (int side : {0, 1}) Place(side);
}

static std::string NameOf(int side) { return side == 0 ? "left" : "right"; }

void CourtBench::Place(int side) {
    // Changing ends flips the answer: side 1 is on the left when _isReverse is true.
    bool isLeft = (side == 0) != _isReverse;
    if (Object* bench = GetObject()->Find(NameOf(side)))
        bench->SetLocalPosition({isLeft ? -benchMiddle : benchMiddle, 0, 7.2f});
}

void CourtBench::Seat(int side, std::span<BattleUnit* const> units) {
    constexpr float seat = 0.85f, width = 1.1f, height = 1.9f;
    std::vector<int32_t> classes;
    for (const BattleUnit* unit : units) classes.push_back(unit->ClassId());
    // Stores the new classes and compares the old ones in one go. The order counts too, while a
    // change of look within the same class draws nothing anew.
    if (std::exchange(_seated.at(static_cast<size_t>(side)), classes) == classes) return;
    if (Object* before = GetObject()->Find(NameOf(side))) before->Destroy();
    std::erase(_seats, nullptr);
    Object* bench = Object::Create(NameOf(side), GetObject());
    // Finds the bench by its name, so it has to come after Create.
    Place(side);
    // Centres the row: three units sit at -0.85, 0 and 0.85.
    float place = -seat * static_cast<float>(units.size() - 1) / 2;
    int32_t turn = -20;
    for (const BattleUnit* unit : units) {
        float pixels = 2 * 60 * static_cast<float>(Screen::Height()) / 720;  // a metre, twice as fine
        // Both sides are cut to even numbers, since Halved takes the picture down afterwards. With
        // 720 lines a metre has 120 pixels, which makes 132 by 228.
        auto fine = std::make_shared<Texture>(static_cast<int>(width * pixels) / 2 * 2,
                                              static_cast<int>(height * pixels) / 2 * 2);
        // The sign of turn flips before each use, so neighbours turn by 20 and -20 in alternation.
        StillFigure figure{unit->UnitAnimator()->SkinnedMeshRenderer()->Look,
                           PoseAt("room_Sit", 0, static_cast<float>(turn = -turn))};
        figure.Look.HasShadow = false;
        figure.Size = BattleGround::PersonScale();
        for (Joint& joint : figure.Bones) joint.Place *= figure.Size;
        DrawStill(fine, {&figure, 1}, {0, height / 2 - 0.05f}, height);
        Object* object = Object::Create("seat", bench);
        // The -0.05 goes with the 0.05 by which the drawing's middle was lowered; 0.1 is the lift
        // that remains.
        object->SetLocalPosition({place, -0.05f + 0.1f, 0});
        object->SetLocalAngles({0, 90 * _end, 0});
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

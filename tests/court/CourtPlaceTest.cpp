// The places of matches, as the match camera sees them.
#include "match/court/place/CourtPlace.h"

#include <gtest/gtest.h>

#include "data/enums/CameraLayer.h"
#include "engine/Engine.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/world/Camera.h"
#include "match/court/BattleGround.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/place/CourtFloor.h"
#include "match/court/place/CourtFurniture.h"

namespace vyr {
namespace {

constexpr CourtPlace::Map maps[] = {CourtPlace::Gym, CourtPlace::Hall, CourtPlace::Arena, CourtPlace::Beach};

struct CourtPlaceTest : testing::Test {
    // Members are built in the order they are declared, so the engine exists before the floor's
    // object is created.
    Engine engine{{.Width = 1600}};  // a long screen sees most
    CourtFloor& floor = *Object::Create("floor")->AddComponent<CourtFloor>();

    CourtPlaceTest() { BattleGround::SetBattleData(); }

    // Gives the name and drawing path of each picture in the furniture. It also checks the layer
    // of each one, so every call is a test of that too.
    std::vector<std::string> Things() const {
        std::vector<std::string> names;
        for (const PictureRenderer* thing : floor.furniture->GetObject()->GetComponentsInChildren<PictureRenderer>(true)) {
            EXPECT_EQ(thing->GetObject()->Layer(), int(CameraLayer::BattleMap));
            names.push_back(thing->GetObject()->Name() + " " + thing->Picture->GetDrawing()->Path());
        }
        return names;
    }
};

TEST_F(CourtPlaceTest, IsAroundTheCourtWhereverOneLooksFrom) {
    // The background is painted in this colour, so a pixel that still has it after drawing is a
    // spot that no part of the place covers.
    constexpr Color nothing{1, 0, 1};
    BattleCamera& camera = *Object::Create("camera")->AddComponent<BattleCamera>();
    camera.Init({}, {});
    Painter painter(std::make_shared<Texture>(320, 144));
    auto countHoles = [&] {
        camera.mainCamera->Background = nothing;
        DrawCameras(painter);
        const Texture& picture = *painter.Target();
        return std::count(picture.Pixels(), picture.Pixels() + picture.Width() * picture.Height(), Texture::ToPixel(nothing));
    };
    for (CourtPlace::Map map : maps) {
        SCOPED_TRACE(map);
        floor.SetPlace(CourtPlace::Of(map));
        EXPECT_EQ(countHoles(), 0) << "from the side";
        for (bool isRight : {false, true}) {
            camera.LookFromBehind(isRight);
            EXPECT_EQ(countHoles(), 0) << "from behind " << (isRight ? "the right team" : "the left team");
        }
        // The camera is shared by all maps, and the first count of the next one is meant to be
        // from the side.
        camera.LookFromSide();
    }
}

// The list taken before any place is set must be that of the hall. The hall comes right after the
// gym in the maps, so a piece left over from the gym would make the lists differ; the other maps
// must differ from it.
TEST_F(CourtPlaceTest, LeavesNothingBehindWhenTheNextMatchIsElsewhere) {
    // Things expects this layer. It's set just once, so the pieces of later places have to get it
    // when they are made.
    floor.GetObject()->SetLayerOfAll(int(CameraLayer::BattleMap));
    std::vector<std::string> hall = Things();
    for (CourtPlace::Map map : maps) {
        floor.SetPlace(CourtPlace::Of(map));
        EXPECT_EQ(Things() == hall, map == CourtPlace::Hall) << map;
    }
    // The beach was set last, so the hall's list shows that an unknown number changes the place
    // too.
    floor.SetPlace(CourtPlace::Of(99));
    EXPECT_EQ(Things(), hall) << "for a map that nobody knows";
}

// Who joins a broadcast is told where it is while the court is still hidden.
TEST_F(CourtPlaceTest, StaysWhereItWasSaidToBe) {
    Object* hidden = Object::Create("hidden");
    hidden->Off();
    CourtFloor& later = *Object::Create("floor", hidden)->AddComponent<CourtFloor>();
    later.SetPlace(CourtPlace::Of(CourtPlace::Arena));
    std::shared_ptr<Mesh> arena = later.Mesh;
    hidden->On();
    // Compares the pointers, not the shapes: switching the parent on must keep the very mesh that
    // was made while it was hidden.
    EXPECT_EQ(later.Mesh, arena);
}

}  // namespace
}  // namespace vyr

/*
 * Checks how cameras turn places into screen points and rays and back, which of them draws over
 * which, and what a ray through the scene hits. The fixture gives each test its own Engine, in
 * which the helpers create objects and return plain pointers to their components. Drawing is
 * judged by reading pixels back, the rest by comparing places within a small tolerance.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/draw/Display.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/input/TouchBox.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"

using namespace engine;

namespace {

// The engine is a member, so it exists before a test creates its first object and goes only after
// the test body has ended.
class Cameras : public testing::Test {
  protected:
    Engine program;

    Camera* MakeCamera(const char* name, glm::vec3 place, glm::vec3 angles) {
        Object* object = Object::Create(name);
        object->SetPosition(place);
        object->SetAngles(angles);
        return object->AddComponent<Camera>();
    }
    // The camera of a match on its court.
    Camera* MakeMatchCamera() {
        Camera* camera = MakeCamera("Main Camera", {0, 7, -20}, {14, 0, 0});
        camera->FieldOfView = 30;
        return camera;
    }
    MeshRenderer* MakeBox(glm::vec3 place, Color color, int layer = 0) {
        Object* object = Object::Create("box");
        object->SetPosition(place);
        object->SetLayer(layer);
        MeshRenderer* box = object->AddComponent<MeshRenderer>();
        box->Mesh = std::make_shared<Mesh>(Mesh::Quad(1, 1));
        box->OwnMaterial().SetColor("_Color", color);
        return box;
    }
};

void ExpectNear(glm::vec3 a, glm::vec3 b, float most) {
    EXPECT_LT(glm::distance(a, b), most)
        << a.x << " " << a.y << " " << a.z << " is not " << b.x << " " << b.y << " " << b.z;
}

}  // namespace

TEST_F(Cameras, WhatIsDrawnNearerHidesOthersAndLooksTheSame) {
    constexpr Color red{1, 0, 0}, blue{0, 0, 1};
    MakeMatchCamera();
    MeshRenderer* ball = MakeBox({2, 1, 0}, red);
    // Takes a new picture at each call and counts the pixels that are exactly red, so a change to
    // the scene shows in the next count.
    auto countRed = [&] {
        std::shared_ptr<const Texture> picture = Engine::Get<Display>().TakePicture();
        return std::count(picture->Pixels(), picture->Pixels() + picture->Width() * picture->Height(),
                          Texture::ToPixel(red));
    };
    auto alone = countRed();
    // If the box were not in view, the count of 0 below would prove nothing.
    ASSERT_GT(alone, 100);
    // The place lies on the line from the camera at (0, 7, -20) to the red box at (2, 1, 0), at
    // 0.85 of the way: x = 2 * 0.85 = 1.7, y = 7 - 6 * 0.85 = 1.9, z = -20 + 17 = -3.
    MakeBox({1.7f, 1.9f, -3}, blue);  // between it and the viewer
    EXPECT_EQ(countRed(), 0);
    // Nearer may change only what hides what. A box really moved towards the camera would cover
    // more pixels, so the count has to come back to within 3 percent.
    ball->Nearer = 4;
    EXPECT_NEAR(double(countRed()), double(alone), 0.03 * double(alone));
}

TEST_F(Cameras, PlacesGoToTheScreenAndBack) {
    Camera* court = MakeMatchCamera();
    Camera* overlay = MakeCamera("Overlay", {3, 2, -10}, {0, 0, 0});
    overlay->IsOrthographic = true;
    overlay->Size = 360;
    // The picture uses only the middle 80 percent of the width, so the way to the screen and back
    // has to take the viewport into account.
    overlay->Viewport = {0.1f, 0, 0.8f, 1};
    for (Camera* camera : {court, overlay}) {
        for (glm::vec3 place : {glm::vec3(0, 0, 0), glm::vec3(-8, 0, 4.3f), glm::vec3(5, 3, -4)}) {
            // The way back works because z of a screen point keeps the distance from the camera.
            ExpectNear(camera->FromScreen(camera->ToScreen(place)), place, 0.01f);
            Ray ray = camera->RayThrough(camera->ToScreen(place));
            // The cross product is zero when the place lies on the ray.
            EXPECT_LT(glm::length(glm::cross(place - ray.Origin, ray.Direction)), 0.01f);
        }
    }
    // To the right is right, up is up, and a point of the court finds its place in the overlay.
    EXPECT_GT(court->ToScreen({1, 0, 0}).x, court->ToScreen({0, 0, 0}).x);
    EXPECT_GT(court->ToScreen({0, 1, 0}).y, court->ToScreen({0, 0, 0}).y);
    // The chain goes from the court to the screen, into the world of the overlay and to the screen
    // again, and must end at the same point.
    ExpectNear(overlay->ToScreen(overlay->FromScreen(court->ToScreen({4, 1, 0}))), court->ToScreen({4, 1, 0}),
               0.05f);
    EXPECT_LT(court->ToViewport({0, 7, -30}).z, 0) << "behind the camera";
    // The place is straight ahead of the overlay camera, so it lands in the middle of a 1280 by
    // 720 screen, with its distance of 10 as z.
    ExpectNear(overlay->ToScreen({3, 2, 0}), {640, 360, 10}, 0.01f);
}

TEST_F(Cameras, TheMatchCameraSeesTheCourtAndAHighBall) {
    Camera* camera = MakeMatchCamera();
    for (glm::vec3 place : {glm::vec3(-8, 0, -4.3f), glm::vec3(8, 0, 4.3f), glm::vec3(-9, 0, 0),
                            glm::vec3(9, 0, 0), glm::vec3(0, 7, 0)}) {
        // In viewport terms the picture runs from 0 to 1 both ways, so a place outside that range
        // is not visible.
        glm::vec3 point = camera->ToViewport(place);
        EXPECT_TRUE(point.x >= 0 && point.x <= 1 && point.y >= 0 && point.y <= 1)
            << point.x << " " << point.y;
    }
    EXPECT_LT(camera->ToViewport({-6, 0, -20}).y, 0) << "where figures come in";
}

TEST_F(Cameras, EachDrawsItsLayersOverThoseOfLowerDepth) {
    Camera* front = MakeCamera("front", {0, 0, -5}, {});
    Camera* back = MakeCamera("back", {0, 0, -5}, {});
    // Layers is a mask with one bit for each layer, so 1 << 3 draws layer 3 only. The depth of the
    // back camera is left at its default, which lies between the -1 and the 2 used for the front
    // one.
    front->Depth = 2, front->Layers = 1 << 3;
    back->Layers = 1 << 0, back->Background = Color{0, 0, 1};
    MakeBox({0, 0, -1}, {1, 0, 0});
    MeshRenderer* behind = MakeBox({0, 0, 3}, {0, 1, 0}, 3);  // farther, but drawn by the front camera
    auto picture = std::make_shared<Texture>(1280, 720);
    Painter painter(picture);
    // Draws all cameras anew before reading, so each check sees the changes made just before it.
    auto middle = [&] {
        DrawCameras(painter);
        return picture->GetPixel(640, 360);
    };
    EXPECT_EQ(middle(), (Color{0, 1, 0}));
    EXPECT_EQ(picture->GetPixel(5, 5), (Color{0, 0, 1}));
    EXPECT_EQ(Camera::Drawing(3), front);
    EXPECT_EQ(Camera::Drawing(5), nullptr);
    // Now the front camera draws first, and the other one paints over it.
    front->Depth = -1;
    EXPECT_EQ(middle(), (Color{1, 0, 0}));
    front->Depth = 2;
    // The front camera has no background set, so where it draws nothing the picture of the other
    // one stays.
    behind->SetEnabled(false);
    EXPECT_EQ(middle(), (Color{1, 0, 0}));
    behind->SetEnabled(true);
    front->Off();
    EXPECT_EQ(middle(), (Color{1, 0, 0}));
    // A camera whose object is off no longer counts as drawing its layer.
    EXPECT_EQ(Camera::Drawing(3), nullptr);
}

TEST_F(Cameras, ASwitchedOffCameraDrawsIntoItsTextureWhenTold) {
    Camera* camera = MakeCamera("shot", {0, 0, -3}, {});
    camera->SetEnabled(false);
    camera->Background = Color{1, 0, 1, 0};
    camera->Target = std::make_shared<Texture>(64, 32);
    MakeBox({0, 0, 0}, {1, 1, 0});
    // Render works on a disabled camera, which draws into its Target when called.
    camera->Render();
    EXPECT_EQ(camera->Target->GetPixel(32, 16), (Color{1, 1, 0}));
    // The background has an alpha of 0, and that must reach the texture where no box covers it.
    EXPECT_EQ(camera->Target->GetPixel(0, 0).a, 0);
    int drawn = 0;
    // Adding up the widths shows that the effect ran exactly once: a second run would make it 128.
    camera->Effect = [&](Texture& picture) { drawn += picture.Width(); };
    camera->Render();
    EXPECT_EQ(drawn, 64);
}

TEST_F(Cameras, RaysHitTheNearestBoxOfTheirLayers) {
    auto make = [](const char* name, glm::vec3 place, int layer) {
        Object* object = Object::Create(name);
        object->SetPosition(place);
        object->SetLayer(layer);
        return object->AddComponent<BoxCollider>();
    };
    BoxCollider* far = make("far", {0, 0, 10}, 2);
    BoxCollider* near = make("near", {0, 0, 5}, 4);
    near->Size = {2, 2, 0};  // flat, as touch boxes are
    // With a width of 2 around x = 1 the box reaches from 0 to 2, so the ray at 0.2 hits it only
    // if Center is taken into account.
    near->Center = {1, 0, 0};
    Ray ray{{0.2f, 0, 0}, {0, 0, 1}};
    RayHit hit = RayHit::Cast(ray, 100);
    EXPECT_EQ(hit.Target, near->GetObject());
    EXPECT_NEAR(hit.Distance, 5, 1e-4f);
    // The third argument is a mask of layers. With layer 2 alone the nearer box is passed over.
    EXPECT_EQ(RayHit::Cast(ray, 100, 1 << 2).Target, far->GetObject());
    EXPECT_FALSE(RayHit::Cast(ray, 9, 1 << 2)) << "out of reach";
    EXPECT_FALSE(RayHit::Cast({{0.2f, 0, 0}, {0, 0, -1}}, 100)) << "behind";
    // The turn also swings the centre from the x axis to the z axis. The flat box then stands at x
    // = 0, and the ray at 0.2 goes past it.
    near->GetObject()->SetAngles({0, 90, 0});  // now seen from its edge, and off to the side
    EXPECT_EQ(RayHit::Cast(ray, 100).Target, far->GetObject());
    // Scaling shrinks the box as well: a tenth of its width no longer reaches the ray at 0.2.
    far->GetObject()->SetLocalScale({0.1f, 1, 1});
    EXPECT_FALSE(RayHit::Cast(ray, 100));
    far->GetObject()->SetLocalScale({1, 1, 1});
    far->SetEnabled(false);
    EXPECT_FALSE(RayHit::Cast(ray, 100));

    Object* button = Object::Create("button");
    button->SetPosition({0, 0, 3});
    // A TouchBox is hit by rays like a collider, and at a distance of 3.
    button->AddComponent<TouchBox>()->SetArea({0, 0}, {1, 1});
    hit = RayHit::Cast(ray, 100);
    EXPECT_EQ(hit.Target, button);
    EXPECT_NEAR(hit.Distance, 3, 1e-4f);
}

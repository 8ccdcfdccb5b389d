/*
 * Checks effects, timelines, falling circles, materials and meshes. Where something takes time, a
 * test runs a known number of frames and looks at the state afterwards, often just before and just
 * after the expected end. The tests of materials and meshes run no frames and compare colours,
 * pixels and indexes directly.
 */
#include <gtest/gtest.h>

#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/draw/Texture.h"
#include "engine/media/Media.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/ParticleEffect.h"
#include "engine/world/Physics2D.h"
#include "engine/world/Renderer.h"
#include "engine/world/Timeline.h"

using namespace engine;

class World : public testing::Test {
  protected:
    Engine program;
};

TEST_F(World, EffectsLastAsLongAsTheirSpeedSays) {
    ParticleEffect* ring = MakeEffect("90297", nullptr);
    ParticleEffect* inner = MakeEffect("90001", ring->GetObject());
    EXPECT_EQ(ring->Duration, 5);
    EXPECT_FALSE(ring->IsPlaying());
    ring->SetSpeed(5 / 1.2f);  // over after 1.2 s
    ring->Play();
    EXPECT_TRUE(inner->IsPlaying());
    // 1.1 s, just short of the end. The half second in pause doesn't count, and two more frames
    // after it make 1.3.
    program.Frames(11, 0.1f);
    EXPECT_TRUE(ring->IsPlaying());
    EXPECT_FALSE(inner->IsPlaying());
    ring->Pause();
    program.Frames(5, 0.1f);
    EXPECT_TRUE(ring->IsPaused());
    ring->Play();
    program.Frames(2, 0.1f);
    EXPECT_FALSE(ring->IsPlaying());
    // Going on after a pause is no new start, so the log has one.
    EXPECT_EQ(Engine::Get<Media>().GetStartLog().Count(StartKind::Effect, "90297"), 1);

    ring->Loops = true;
    // With false the effects below are not started along with it.
    ring->Play(false);
    program.Frames(50, 0.1f);
    EXPECT_TRUE(ring->IsPlaying() && !inner->IsPlaying());
    ring->GetObject()->Off();
    ring->GetObject()->On();
    EXPECT_FALSE(ring->IsPlaying()) << "switched off it stops";
    inner->Duration = 0;
    inner->Play();
    EXPECT_FALSE(inner->IsPlaying()) << "one without length is over at once";
}

TEST_F(World, TimelinesMoveWhatIsBoundToThem) {
    EXPECT_EQ(TimelineAsset::Find("no such timeline"), nullptr);
    Timeline* timeline = Object::Create("timeline")->AddComponent<Timeline>();
    timeline->Play();
    EXPECT_FALSE(timeline->IsPlaying()) << "without an asset";
    timeline->SetAsset(TimelineAsset::Find("NormalHit3"));
    EXPECT_NEAR(timeline->Duration(), 1.7f, 1e-5f);
    EXPECT_EQ(timeline->Asset()->Outputs(),
              (std::vector<std::string>{"Animation Track BattleBall", "Animation Track TargetSprite"}));
    Object *ball = Object::Create("ball"), *target = Object::Create("target");
    target->SetLocalPosition({100, 50, 0});
    timeline->Bind("Animation Track BattleBall", ball);
    timeline->Bind("Animation Track TargetSprite", target);
    timeline->Bind("Nothing of this name", target);
    // Setting the time is followed by Evaluate, which puts the bound objects in their places for
    // that time.
    timeline->SetTime(0.75f);
    timeline->Evaluate();
    EXPECT_LT(glm::distance(ball->LocalPosition(), {5.6f, 0, -1.9f}), 1e-3f);
    EXPECT_EQ(target->LocalPosition(), glm::vec3(100, 50, 0));
    // The track moves the target by -14 in y, added to its own place instead of replacing it.
    timeline->SetTime(0.8f);
    timeline->Evaluate();
    EXPECT_EQ(target->LocalPosition(), glm::vec3(100, 36, 0)) << "from where it stood";

    // Two seconds would be more than the 1.7 of the asset, but in manual mode frames don't move
    // the time, which stays at 0.8.
    timeline->IsManual = true;
    timeline->Play();
    program.Frames(20, 0.1f);
    EXPECT_TRUE(timeline->IsPlaying());
    timeline->IsManual = false;
    // A bound object may vanish while the timeline runs. One second on from 0.8 is past 1.7, and
    // the time stops exactly at the end.
    target->Destroy();
    program.Frames(10, 0.1f);
    EXPECT_FALSE(timeline->IsPlaying());
    EXPECT_EQ(timeline->Time(), timeline->Duration());
}

TEST_F(World, CirclesFallTouchAndRest) {
    Object::Create("floor")->AddComponent<Wall>()->Set({0, 0}, {20, 0});
    auto make = [](glm::vec3 place, float radius) {
        Object* object = Object::Create("ball");
        object->SetPosition(place);
        CircleBody* ball = object->AddComponent<CircleBody>();
        ball->Radius = radius;
        return ball;
    };
    CircleBody *low = make({10, 1, 0}, 1), *high = make({10.2f, 6, 0}, 1.5f), *held = make({3, 8, 0}, 1);
    held->IsSimulated = false;
    int lowTouched = 0, highTouched = 0;
    // One handler switches both bodies off; even so, each of the two must hear of the touch
    // exactly once. That low lies on the floor doesn't count as a touch.
    high->Touched.Add([&](CircleBody& other) {
        highTouched += &other == low;
        high->IsSimulated = low->IsSimulated = false;  // as those do that melt into one
    });
    low->Touched.Add([&](CircleBody&) { lowTouched++; });
    program.Frames(120);
    EXPECT_EQ(lowTouched, 1);
    EXPECT_EQ(highTouched, 1);
    // The centres are 1 + 1.5 = 2.5 apart at the touch and low is at 1, which gives 3.5; the 0.2
    // to the side takes off less than 0.01.
    EXPECT_NEAR(high->GetObject()->Position().y, 3.5f, 0.1f);
    EXPECT_EQ(held->GetObject()->Position(), glm::vec3(3, 8, 0));

    // With low out of the way, high falls to the floor and rests at the height of its radius.
    low->GetObject()->Off();
    high->GetObject()->SetPosition({5, 4, 0});
    high->IsSimulated = true;
    program.Frames(120);
    EXPECT_NEAR(high->GetObject()->Position().x, 5, 0.01f);
    EXPECT_NEAR(high->GetObject()->Position().y, 1.5f, 0.03f);
    Clock::SetScale(0);
    held->IsSimulated = true;
    program.Frames(10);
    EXPECT_EQ(held->GetObject()->Position().y, 8);
}

TEST_F(World, MaterialsAreSharedUntilOneIsOwn) {
    auto shared = std::make_shared<Material>(Shader::Find("Unlit/Color"));
    ASSERT_TRUE(shared->GetShader());
    shared->SetColor("_Color", {1, 0, 0});
    MeshRenderer* a = Object::Create("a")->AddComponent<MeshRenderer>();
    MeshRenderer* b = Object::Create("b")->AddComponent<MeshRenderer>();
    a->SetSharedMaterial(shared), b->SetSharedMaterial(shared);
    // The first call gives this renderer its own copy, so the other one keeps full alpha. Later
    // calls return the same copy, and SharedMaterial hands it out too.
    a->OwnMaterial().SetFloat("_Alpha", 0.5f);
    EXPECT_EQ(a->OwnMaterial().Tint(), (Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(b->SharedMaterial()->Tint(), (Color{1, 0, 0, 1}));
    EXPECT_EQ(&a->OwnMaterial(), a->SharedMaterial().get());
    Log::SetQuiet(true);
    EXPECT_EQ(Shader::Find("No/Such"), nullptr);
    Log::SetQuiet(false);
}

TEST_F(World, MaterialsChangeColoursAndPutFacesOnPictures) {
    auto picture = std::make_shared<Texture>(10, 20, Color{1, 0, 0});
    struct Case {
        const char* Name;
        float Value;
        Color Result;
    };
    // All start from pure red: inverted it is cyan, as grey it has the weight of red, 0.299, a
    // third of a turn in hue leads to green and a whole turn back to red.
    for (const Case& c : {Case{"_InvertColor", 1, {0, 1, 1}}, Case{"_Grayscale", 1, {0.299f, 0.299f, 0.299f}},
                          Case{"_Hue", 1 / 3.0f, {0, 1, 0}}, Case{"_Hue", 1, {1, 0, 0}},
                          Case{"_ColorProgress", 1, {1, 1, 1}}}) {
        Material material;
        material.SetFloat(c.Name, c.Value);
        // Textures and single colours must come out alike.
        for (Color color : {material.Apply(picture)->GetPixel(5, 5), material.Apply(Color{1, 0, 0})}) {
            EXPECT_NEAR(color.r, c.Result.r, 0.01f) << c.Name;
            EXPECT_NEAR(color.g, c.Result.g, 0.01f) << c.Name;
            EXPECT_NEAR(color.b, c.Result.b, 0.01f) << c.Name;
        }
    }
    Material material;
    EXPECT_EQ(material.Apply(picture), picture) << "nothing to do";
    material.SetTexture("_FaceTex", std::make_shared<Texture>(2, 2, Color{0, 0, 1}));
    // On 10 by 20 pixels this covers columns 2 to 5 and rows 10 to 13 from below, which are 6 to 9
    // from the top. The four points that must stay red lie just outside, one at each edge.
    material.SetVector("_FaceRect", {0.2f, 0.5f, 0.6f, 0.7f});  // left, lower, right, upper
    std::shared_ptr<const Texture> result = material.Apply(picture);
    EXPECT_EQ(result->GetPixel(3, 8), (Color{0, 0, 1}));
    for (auto [x, y] : {std::pair{1, 8}, {6, 8}, {3, 5}, {3, 10}})
        EXPECT_EQ(result->GetPixel(x, y), (Color{1, 0, 0})) << x << " " << y;
    EXPECT_EQ(material.Apply(picture), result) << "made once";
}

TEST_F(World, MeshesAreCombinedInOrder) {
    Mesh quad = Mesh::Quad(2, 2), ball = Mesh::Ball(1);
    glm::mat4 moved(1.0f);
    // glm stores columns, so index 3 is the shift, here 10 in x.
    moved[3] = {10, 0, 0, 1};
    Mesh both = Mesh::Combine(std::vector<Mesh::Entry>{{&quad, glm::mat4(1.0f)}, {&ball, moved}});
    EXPECT_EQ(both.Places.size(), quad.Places.size() + ball.Places.size());
    // The quad takes places 0 to 3 and indexes 0 to 5. The ball follows, with its indexes raised
    // by 4 so that they still point at its own places.
    EXPECT_EQ(both.Places[4], ball.Places[0] + glm::vec3(10, 0, 0));
    EXPECT_EQ(both.Triangles[6], ball.Triangles[0] + 4);
    EXPECT_EQ(both.Normals.size(), both.Places.size());
    EXPECT_TRUE(both.Colors.empty());
}

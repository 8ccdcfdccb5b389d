/*
 * Checks how objects place themselves in the world: angles, the way between local and world values
 * below a parent, changes of parent, and turns about own or world axes. A parent and its child are
 * set up afresh for each test, and the results are read back through the child. Places are
 * compared with a tolerance, since they pass through rotations and their inverses.
 */
#include <gtest/gtest.h>

#include <glm/gtc/quaternion.hpp>

#include "engine/Engine.h"
#include "engine/Object.h"
#include "engine/Random.h"

using namespace engine;

namespace {

struct Places : testing::Test {
    // Declared first and so built first: the engine is there before the objects are created and
    // goes only after the test.
    Engine program;
    Object* parent = Object::Create("parent");
    Object* child = Object::Create("child", parent);
};

void ExpectNear(const glm::vec3& a, const glm::vec3& b, float tolerance = 1e-4f) {
    for (int i = 0; i < 3; i++) EXPECT_NEAR(a[i], b[i], tolerance) << "axis " << i;
}

}  // namespace

TEST_F(Places, TurnsAreLeftHandedAndReadBackFromZeroTo360) {
    child->SetLocalAngles({0, 90, 0});
    ExpectNear(child->Forward(), {1, 0, 0});
    child->SetLocalAngles({90, 0, 0});
    ExpectNear(child->Forward(), {0, -1, 0});
    child->SetLocalAngles({0, 0, 90});
    ExpectNear(child->Right(), {0, 1, 0});
    // In the last two the object looks straight down or up. Turns about y and z then have the same
    // effect, and the whole turn must be read back as y, with z at 0.
    for (glm::vec3 angles : {glm::vec3(10, 200, 350), glm::vec3(300, 20, 90), glm::vec3(0, 0, 0),
                             glm::vec3(90, 30, 0), glm::vec3(270, 30, 0)}) {
        child->SetLocalAngles(angles);
        ExpectNear(child->LocalAngles(), angles, 0.1f);
    }
    child->SetLocalAngles({0, -90, 720});
    ExpectNear(child->LocalAngles(), {0, 270, 0}, 0.01f);
}

TEST_F(Places, WorldAndLocalAgreeBelowAnyParent) {
    // A fixed seed gives the same 50 places in each run, so a failure can be repeated.
    Random::SetSeed(5);
    for (int i = 0; i < 50; i++) {
        parent->SetLocalPosition(Random::InSphere() * 10.0f);
        parent->SetLocalAngles(Random::InSphere() * 360.0f);
        // The same scale on all axes: an uneven one would skew a turned child, and its angles
        // could not be read back. It stays above 0.1, so that the way back to local values exists.
        parent->SetLocalScale(glm::vec3(Random::Between(0.1f, 3.0f)));
        glm::vec3 place = Random::InSphere() * 10.0f;
        child->SetPosition(place);
        child->SetAngles({20, 40, 60});
        ExpectNear(child->Position(), place, 1e-3f);
        ExpectNear(child->Angles(), {20, 40, 60}, 0.1f);
        ExpectNear(child->ToLocal(child->ToWorld({1, 2, 3})), {1, 2, 3}, 1e-2f);
        child->LookAt(place + glm::vec3(0, 0, -5));
        ExpectNear(child->Forward(), {0, 0, -1}, 1e-3f);
        EXPECT_GT(child->Up().y, 0.99f);
    }
}

TEST_F(Places, ReparentingKeepsWhatIsAskedFor) {
    parent->SetLocalPosition({5, 0, 0});
    parent->SetLocalScale({2, 2, 2});
    child->SetLocalPosition({1, 0, 0});
    ExpectNear(child->Position(), {7, 0, 0});
    // The version must change with the parent even though the position in the world stays.
    uint32_t version = child->WorldVersion();
    child->SetParentKeepingPlace(nullptr);
    ExpectNear(child->Position(), {7, 0, 0});
    ExpectNear(child->LocalScale(), {2, 2, 2});
    EXPECT_NE(child->WorldVersion(), version);
    // This keeps the local position instead, which is 7 by now: 5 + 2 * 7 = 19.
    child->SetParent(parent);
    ExpectNear(child->Position(), {19, 0, 0});
    child->SetParentAtOrigin(parent);
    ExpectNear(child->Position(), {5, 0, 0});
    // Shrunk to nothing, a parent still leads to finite places.
    parent->SetLocalScale({0, 0, 0});
    // The local place would be found by dividing by the parent's scale, which is zero here.
    child->SetPosition({6, 1, 1});
    EXPECT_TRUE(std::isfinite(child->LocalPosition().x));
}

TEST_F(Places, TurnsAboutOwnAndForeignAxes) {
    child->SetLocalAngles({0, 90, 0});
    child->Turn({0, 0, 90});
    ExpectNear(child->Forward(), {1, 0, 0});
    // After the roll the child's own up points along z, so a turn about that axis would tip it up
    // or down. Only the world's y takes it from x to negative z.
    child->TurnInWorld({0, 1, 0}, 90);
    ExpectNear(child->Forward(), {0, 0, -1});
}

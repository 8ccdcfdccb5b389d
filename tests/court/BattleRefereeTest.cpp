// Who stands around the ball: referees and the net.
#include <glm/geometric.hpp>

#include "court/Court.h"
#include "data/tables/BattleMapInfo.h"
#include "engine/media/Media.h"
#include "engine/world/Animator.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleReferees.h"
#include "match/court/place/BattleNet.h"

namespace vyr {
namespace {

// The map row holds one referee, of type 0, standing at z = 5 and turned by 180 degrees, so he
// looks along -z. The directions in the tests are measured against that.
class BattleRefereeTest : public testing::Test {
  protected:
    League league{
        {{"extraunitmodel", "<ExtraUnitModel ClassId='1' FileName='referee'/>"},
         {"sound", "<Sound ClassId='1' FileName='short'/><Sound ClassId='2' FileName='long'/>"},
         {"sfxsound",
          "<SfxSound Type='RefereeWhistle01' SoundId='1'/><SfxSound Type='RefereeWhistle02' SoundId='2'/>"},
         {"battlemap",
          "<BattleMap ClassId='2'><RefereeUnit ExtraUnitId='1' RefereeType='0' Position='0,0,5' Rotation='0,180,0'/></BattleMap>"}}};
    Engine engine;
    BattleReferees& referees = *Object::Create("referees")->AddComponent<BattleReferees>();

    BattleRefereeTest() { referees.Make(*InfoManager::BattleMapInfos().At(2)); }
};

TEST_F(BattleRefereeTest, KeepsHisEyesOnTheBallAsFarAsHisNeckAllows) {
    Object* head = referees.GetObject()->Find("Bip001 Head");
    Object* ball = Object::Create("ball");
    engine.Frames(1);
    // Puts the ball five units from the head, gives the neck 60 frames to turn and returns where
    // the face points, which is the head bone's own y axis.
    auto getFront = [&](glm::vec3 way) {
        referees.Follow(ball);
        ball->SetPosition(head->Position() + 5.0f * way);
        engine.Frames(60);
        return head->ToWorldDirection({0, 1, 0});
    };
    for (glm::vec3 way : {glm::vec3(0, 0, -1), {0.7f, 0, -0.7f}, {-0.7f, 0, -0.7f}})
        EXPECT_GT(glm::dot(getFront(way), way), 0.95f);
    // Both places lie behind him, so the head has to stop at its limit: the yaw stays within 20 to
    // 160 degrees, with a tenth of a degree allowed.
    for (glm::vec3 way : {glm::vec3(1, 0, 1), {-1, 0, 1}}) {
        EXPECT_LT(getFront(way).z, -0.2f) << "not behind him";
        EXPECT_GT(head->Angles().y, 19.9f);
        EXPECT_LT(head->Angles().y, 160.1f);
    }
    // The target is taken away while he is hidden, so he must not look for the old one when he is
    // shown again.
    referees.HideReferee();
    referees.Follow(nullptr);
    referees.ShowReferee();
    engine.Frames(60);
    EXPECT_LT(head->ToWorldDirection({0, 1, 0}).z, -0.95f) << "straight on again";
    // -10 wraps to 350, while 100 and 230 come back as the limits 20 and 320.
    EXPECT_EQ(BattleReferee::GetRangeVector({-10, 100, 230}), glm::vec3(350, 20, 320));
}

TEST_F(BattleRefereeTest, SignalsAndWhistles) {
    using Type = BattleReferee::RefereeType;
    engine::Animator* animator = referees.GetObject()->GetComponentInChildren<engine::Animator>();
    const StartLog& started = Engine::Get<Media>().GetStartLog();
    auto count = [&](const char* sound) { return started.Count(StartKind::Sound, sound); };
    referees.PlayReferee(Type::Main, RefereeAniType::ReadyServe_1);
    // The signal starts after the 29th frame and by the 33rd; its whistle follows within the next
    // 30.
    engine.Frames(29);
    EXPECT_TRUE(animator->IsPlaying("idle"));
    engine.Frames(4);
    EXPECT_TRUE(animator->IsPlaying("readyserve_1"));
    EXPECT_EQ(count("short"), 0);
    engine.Frames(30);
    EXPECT_EQ(count("short"), 1);
    // The map has no Team_1 referee, yet his call must still whistle.
    referees.PlayReferee(Type::Team_1, RefereeAniType::Ball_Out);
    referees.PlayReferee(Type::Main, RefereeAniType::Idle);
    engine.Frames(33);
    EXPECT_EQ(count("long"), 1) << "one hears the whistle of who is not there";
    EXPECT_TRUE(animator->IsPlaying("idle"));
}

TEST_F(BattleRefereeTest, TheNetSwingsWhereItIsHit) {
    BattleGround::SetBattleData();
    BattleNet& net = *Object::Create("net")->AddComponent<BattleNet>();
    // At rest the net lies in the plane x = 0, so the largest |x| on one side of z = 0 tells how
    // far that side is pushed out.
    auto getBend = [&](bool isLeft) {
        float bend = 0;
        for (glm::vec3 place : net.cloth->Mesh->Places) {
            if ((place.z < 0) == isLeft) bend = std::max(bend, std::abs(place.x));
        }
        return bend;
    };
    for (float z : {-2.0f, 0.0f, 2.0f}) {
        net.PlayNet({0, 1.5f, z});
        EXPECT_TRUE(net.animator->IsPlaying(z < 0 ? "Left" : "Right"));
        engine.Frames(5);
        EXPECT_GT(getBend(z < 0), 0.1f);
        EXPECT_LT(getBend(z >= 0), getBend(z < 0));
        // The hit in the middle is broken off, so a single frame must flatten the cloth; the other
        // two get 60 to swing out.
        if (z == 0) net.StopNet();
        engine.Frames(z == 0 ? 1 : 60);
        EXPECT_EQ(getBend(true) + getBend(false), 0) << "at rest again";
    }
    float top = 0;
    for (glm::vec3 place : net.cloth->Mesh->Places) top = std::max(top, place.y);
    EXPECT_EQ(top, BattleGround::NetHeight());
}

}  // namespace
}  // namespace vyr

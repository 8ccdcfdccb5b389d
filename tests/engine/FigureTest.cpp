/*
 * Plays moves on a figure and checks its timing, its bones and its pixels. The fixture builds a
 * unit with an animator that has two looping and two single states; tests call Play(), let frames
 * pass and read the part of the move reached, the places of bones or the states entered. Other
 * tests leave the animator out: they solve the joints of a clip themselves and draw them with a
 * Painter into a small texture, whose pixels they count or compare. A request to play takes effect
 * with the next frame or with Apply(), so one of these has to come before bones are read.
 */
#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/media/Media.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "engine/world/FigurePaper.h"
#include "engine/world/FigureShape.h"
#include "engine/world/Material.h"
#include "engine/world/Timeline.h"

using namespace engine;

namespace {

class Figures : public testing::Test {
  protected:
    Figures() {
        unit = Object::Create("unit");
        animator = MakeFigure("model", unit);
        animator->AddState("wait", "c_Wait", true);
        animator->AddState("run", "c_Run", true);
        animator->AddState("block", "c_Block");
        animator->AddState("serve", "c_Serve");
        // Added before the first frame, so that the record begins with the state in which the
        // figure starts.
        animator->Entered.Add([this](const std::string& state) { entered += state + " "; });
        // No time passes in this frame, but the figure enters "wait" and its bones get a first
        // pose.
        program.Frame(0);
    }
    float HipHeight() { return animator->GetBone(Bone::Pelvis)->Position().y; }

    Engine program;
    Object* unit;
    Animator* animator;
    std::string entered;
};

}  // namespace

TEST_F(Figures, AnActionEndsInWaitingAndSaysSo) {
    EXPECT_EQ(entered, "wait ");
    animator->Play("block");
    EXPECT_TRUE(animator->IsPlaying("block"));
    // The move lasts one second: nine frames bring it to 0.9, and two more carry it past its end
    // and back into waiting.
    program.Frames(9, 0.1f);
    EXPECT_NEAR(animator->Part(), 0.9f, 1e-3f);
    EXPECT_EQ(entered, "wait block ");
    program.Frames(2, 0.1f);
    EXPECT_EQ(entered, "wait block wait ");
    EXPECT_TRUE(animator->IsPlaying("wait"));

    animator->Play("run");
    program.Frames(10, 0.1f);
    EXPECT_TRUE(animator->IsPlaying("run")) << "what loops goes on";
    // The part of a looping move is not wrapped at 1 but goes on counting through its rounds.
    EXPECT_GT(animator->Part(), 1);
    animator->Play("block");
    animator->Play("run", 0.5f);  // the last call of a frame counts
    program.Frame(0);
    EXPECT_NEAR(animator->Part(), 0.5f, 1e-4f);
    EXPECT_EQ(entered, "wait block wait run run ");
    // The block that was replaced within its frame was never entered, yet it stands in the start
    // log: Play() itself writes there, not the entering of the state.
    EXPECT_EQ(Engine::Get<Media>().GetStartLog().Count(StartKind::Move, "c_Block"), 2);
}

TEST_F(Figures, TimeIsScaledRealOrHeld) {
    animator->Play("block");
    animator->Speed = 2;
    program.Frame(0.1f);
    // 0.1 s at double speed is 0.2 of a move that lasts one second. The held clock then adds
    // nothing, and real time adds another 0.2 although the scale is still 0.
    EXPECT_NEAR(animator->Part(), 0.2f, 1e-4f);
    Clock::SetScale(0);
    program.Frame(0.1f);
    EXPECT_NEAR(animator->Part(), 0.2f, 1e-4f);
    animator->IsRealTime = true;
    program.Frame(0.1f);
    EXPECT_NEAR(animator->Part(), 0.4f, 1e-4f);
    float height = HipHeight();
    animator->SetEnabled(false);
    // Two seconds would be more than enough to end the move, so a pose and state that stay as they
    // were show that a disabled animator stands still.
    program.Frames(20, 0.1f);
    EXPECT_EQ(HipHeight(), height);
    EXPECT_TRUE(animator->IsPlaying("block"));
}

TEST_F(Figures, ASlotTakesOtherClips) {
    EXPECT_NEAR(animator->SecondsOf("serve"), 1.9f, 1e-4f);
    animator->SetClip("serve", "300003");
    EXPECT_NEAR(animator->SecondsOf("serve"), 2.1f, 1e-4f);
    // The expected error is kept off the output only; the log still holds it for the check below.
    Log::SetQuiet(true);
    animator->SetClip("serve", "no such clip");
    EXPECT_EQ(animator->SecondsOf("serve"), 1) << "the default";
    Log::SetQuiet(false);
    EXPECT_TRUE(Log::Contains("no such clip"));
    animator->Play("serve");
    animator->SetClip("serve", "");
    EXPECT_EQ(animator->ClipOf("serve"), "c_Serve");
}

// The part that plays the ball is where the ball is, at the time when it is.
TEST_F(Figures, HandsMeetTheBall) {
    // One row is a clip, the bone that plays the ball, the time in seconds and the place in the
    // unit's own space at which the two meet, and the distance allowed between them.
    struct Case {
        const char* Clip;
        Bone Part;
        Contact Ball;
        float Apart;  // the middles of ball and part
    };
    const Case cases[] = {
        {"c_SpikeHit", Bone::RightHand, {0.1f, {0.3f, 2.7f, 0.4f}}, 0.02f},
        {"c_SpikeHit_L", Bone::LeftHand, {0.3f, {-0.2f, 2.4f, 0.5f}}, 0.02f},
        {"c_SpikeReady", Bone::RightHand, {0.3f, {0, 1, 0}}, 0.02f},
        {"c_Receive", Bone::LeftHand, {0.3f, {0, 0.6f, 0.5f}}, 0.07f},
        {"c_HReceive", Bone::RightHand, {0.4f, {0.1f, 0.2f, 1.2f}}, 0.07f},
        {"c_TossHit", Bone::RightHand, {0.2f, {0, 1.9f, 0.1f}}, 0.07f},
        {"c_Block", Bone::LeftHand, {0.5f, {0.2f, 2.5f, 0.3f}}, 0.07f},
        {"c_FaceReceive", Bone::Head, {0.25f, {0, 1.5f, 0.3f}}, 0.25f},
        {"c_FootReceive", Bone::RightFoot, {0.25f, {0.1f, 0.5f, 0.7f}}, 0.02f},
        {"300003", Bone::RightHand, {1.2f, {0.3f, 2.6f, 1.1f}}, 0.02f},
    };
    // Away from the origin and turned, so that a contact taken for a place in the world would
    // miss. The ball at {0, 1, 0} of the unit, for example, is at {-3, 1, 2} here.
    unit->SetPosition({-3, 0, 2});
    unit->SetAngles({0, 90, 0});
    for (const Case& c : cases) {
        animator->SetClip("serve", c.Clip);
        animator->SetTouch("serve", c.Ball);
        // Play() starts from a part of the move, so the seconds are divided by the clip's length.
        // SetClip() has to come first, since SecondsOf() answers for the clip that is in the slot
        // now.
        animator->Play("serve", c.Ball.Time / animator->SecondsOf("serve"));
        // Poses the bones at once; a frame would let time pass beyond the moment of contact.
        animator->Apply();
        glm::vec3 ball = unit->ToWorld(c.Ball.Place);
        EXPECT_LT(glm::distance(animator->GetBone(c.Part)->Position(), ball), c.Apart) << c.Clip;
        if (c.Part != Bone::Head) {
            EXPECT_LT(glm::distance(animator->GetBone(Bone::Prop)->Position(), ball), 0.1f) << c.Clip;
        }
    }
}

TEST_F(Figures, JumpsLiftTheHipsAndServesCarryThemAhead) {
    float standing = HipHeight(), highest = 0;
    animator->Play("block");
    // Sixty frames of 1/60 s cover the whole block, which lasts one second.
    for (int i = 0; i < 60; ++i) program.Frame(1 / 60.0f), highest = std::max(highest, HipHeight());
    EXPECT_GT(highest, standing + 0.4f);

    // After a serve the unit is put where its hips are: the figure does not move then.
    animator->Entered.Add([this](const std::string& state) {
        // The hips are read while the bones still have the last pose of the move that ended. In
        // the waiting pose they would be back over the unit, and the way covered by the serve
        // would be lost.
        glm::vec3 hips = animator->GetBone(Bone::Pelvis)->Position();
        if (state == "wait") unit->SetPosition({hips.x, 0, hips.z});
    });
    program.Frames(30);
    // The end of the block runs the new handler too and may shift the unit, so it is put back
    // before the serve is measured.
    unit->SetPosition({0, 0, 0});
    animator->Play("serve");
    float last = 0;
    // Three seconds, longer than the serve with its 1.9 s, so the change to waiting is among the
    // frames compared. There the unit steps ahead by 0.56 while the pose gives up as much, and the
    // hips may not jump by 0.05 or more.
    for (int i = 0; i < 180; ++i) {
        program.Frame(1 / 60.0f);
        float ahead = animator->GetBone(Bone::Pelvis)->Position().z;
        EXPECT_LT(std::abs(ahead - last), 0.05f) << "frame " << i;
        last = ahead;
    }
    EXPECT_TRUE(animator->IsPlaying("wait"));
    EXPECT_NEAR(unit->Position().z, 0.56f, 0.02f);
}

TEST_F(Figures, AMeshCanBeBoundToOtherBones) {
    Figure* figure = unit->GetComponentInChildren<Figure>();
    // Kept to give the figure its own bones back before the stage is destroyed.
    std::vector<Ref<Object>> own = figure->Bones();
    ASSERT_EQ(own.size(), size_t(BoneCount));
    Timeline* stage = MakeStage("skill", nullptr);
    ASSERT_TRUE(stage);
    Object* root = stage->GetObject()->FindPath("Unit/Bip001");
    ASSERT_TRUE(root);
    EXPECT_TRUE(stage->GetObject()->FindPath("Unit_3/Bip001") && stage->GetObject()->Find("SkillNameText"));
    Camera* camera = stage->GetObject()->GetComponentInChildren<Camera>();
    EXPECT_TRUE(camera->Sees(5) && !camera->Sees(0) && camera->Background);
    EXPECT_EQ(root->Layer(), 5);
    // The bones are looked up by name below the new root: the head becomes the stage's "Bip001
    // Head".
    figure->ChangeBones(*root);
    EXPECT_EQ(figure->Bones()[int(Bone::Head)].Get(), root->Find("Bip001 Head"));
    // From here on the test sets the time itself and Evaluate() poses the bones for it.
    stage->IsManual = true;
    stage->SetTime(0);
    stage->Evaluate();
    float low = figure->Bones()[int(Bone::Pelvis)]->Position().y;
    stage->SetTime(1.15f);  // at the hit
    stage->Evaluate();
    EXPECT_GT(figure->Bones()[int(Bone::Pelvis)]->Position().y, low + 0.4f);
    // Has to come before Destroy(), or the figure would be left with bones that go away together
    // with the stage.
    figure->SetBones(own);
    stage->GetObject()->Destroy();
    program.Frame(0);
    EXPECT_TRUE(figure->Bones()[0]);
}

TEST_F(Figures, HeadsTurnedByCodeStayTurned) {
    Object* head = animator->GetBone(Bone::Head);
    EXPECT_GT((head->Rotation() * glm::vec3(0, 1, 0)).z, 0.9f) << "the face is at the bone's y";
    EXPECT_GT((head->Rotation() * glm::vec3(-1, 0, 0)).y, 0.9f) << "the next bone along its -x";
    // Hands the turn of this one bone over to the code; otherwise the next frame would write the
    // clip's turn over it.
    animator->LeaveTurn(Bone::Head);
    // The four numbers have a squared length of 0.79 and are a pure rotation only once normalized.
    glm::quat turn = glm::normalize(glm::quat(0.5f, 0.1f, 0.7f, 0.2f));
    head->SetRotation(turn);
    program.Frames(3);
    // A quaternion and its negative are the same turn, so the sign of the product doesn't matter.
    EXPECT_GT(std::abs(glm::dot(head->Rotation(), turn)), 0.9999f);
}

// It is drawn where it stands, in its colours, and a copy of it lives on its own bones.
TEST_F(Figures, AreSeenAndCanBeCopied) {
    // Set before the copy is made, so that the copy wears the same red shirt.
    unit->GetComponentInChildren<Figure>()->Look.Shirt = {1, 0, 0};
    Camera* camera = Object::Create("camera")->AddComponent<Camera>();
    // Standing at x = 1, the camera has the unit at 0 in the left half of the picture and the copy
    // at 2 in the right half.
    camera->GetObject()->SetPosition({1, 1, -6});
    camera->Background = Color{0, 0, 0};
    auto picture = std::make_shared<Texture>(1280, 720);
    Painter painter(picture);
    // Draws anew on each call and looks at every fourth pixel both ways. A count of 50 thus stands
    // for roughly 800 red pixels.
    auto countRed = [&](int from, int to) {
        DrawCameras(painter);
        int count = 0;
        for (int y = 0; y < 720; y += 4) {
            for (int x = from; x < to; x += 4) count += picture->GetPixel(x, y) == Color{1, 0, 0};
        }
        return count;
    };
    EXPECT_GT(countRed(0, 640), 50);
    EXPECT_EQ(countRed(640, 1280), 0);
    Object* copy = MakeInstance(*unit, nullptr);
    copy->SetPosition({2, 0, 0});
    // With the unit off, red on the right can only come from the copy, posed by its own animator
    // on its own bones.
    unit->Off();
    program.Frame(0);
    copy->GetComponentInChildren<Animator>()->Play("run");
    program.Frame(0.1f);
    EXPECT_EQ(countRed(0, 640), 0);
    EXPECT_GT(countRed(640, 1280), 50);
    Material& material = copy->GetComponentInChildren<Figure>()->OwnMaterial();
    // The region is given in parts of the screen. This one is the left half, and the copy stands
    // in the right.
    material.SetVector("_ClipScreen", {0, 0, 0.5f, 1});
    EXPECT_EQ(countRed(0, 1280), 0) << "outside of its panel";
    material.SetVector("_ClipScreen", {0, 0, 1, 1});
    EXPECT_GT(countRed(0, 1280), 50);
    material.SetFloat("_Alpha", 0);
    EXPECT_EQ(countRed(0, 1280), 0);
}

// In every move and from every side a figure is one piece with a dark line all around: no limb comes loose.
TEST_F(Figures, FromAboveWhatLiesAheadIsUp) {
    View view{.Eye = {0, 1, 1.2e-7f, 0}};  // as straight down as a camera can be turned
    Joints joints;
    FigurePaper paper(view, {joints, 1, 0}, Color(), 0.02f, true);
    // Seen from above, a step ahead must go up in the picture. Taking up from the world's y alone
    // would turn it round here: {0, 1, 0} without its share along the eye leaves about {0, 0,
    // -1.2e-7}, which points back. A z as tiny as this has to count as straight down.
    EXPECT_NEAR(paper.Across({0, 0, 1}).y, 1, 1e-3f);
    EXPECT_NEAR(paper.Across({1, 0, 0}).x, 1, 1e-3f);
}

TEST_F(Figures, OneLineRunsAroundTheWholeFigure) {
    constexpr int Size = 200;
    auto picture = std::make_shared<Texture>(Size, Size);
    Painter painter(picture);
    View view;
    view.Area = {0, 0, Size, Size};
    view.Eye = {0, 0.25f, -0.97f, 0};
    // The top byte is the alpha; a pixel belongs to the figure when it is at least half covered.
    auto isInside = [&](int x, int y) { return (picture->Row(y)[x] >> 24) >= 128; };
    // Fills one connected patch after the other and counts the starts. Pixels that touch only at a
    // corner are connected too, so a thin slanted limb isn't taken for many pieces.
    auto countParts = [&] {
        std::vector<bool> isSeen(Size * Size);
        int parts = 0;
        for (int start = 0; start < Size * Size; start++) {
            if (isSeen[start] || !isInside(start % Size, start / Size)) continue;
            parts++;
            for (std::vector<int> open{start}; !open.empty();) {
                int at = open.back();
                open.pop_back();
                // A pixel can be put on the list by several neighbours before its turn comes, so
                // it is checked again when taken off.
                if (isSeen[at]) continue;
                isSeen[at] = true;
                for (int next : {at - Size - 1, at - Size, at - Size + 1, at - 1, at + 1, at + Size - 1,
                                 at + Size, at + Size + 1}) {
                    if (next >= 0 && next < Size * Size && isInside(next % Size, next / Size))
                        open.push_back(next);
                }
            }
        }
        return parts;
    };
    // Counts the pixels at the figure's rim that are too bright for its line. A rim pixel has at
    // least one of its four neighbours outside; the loops leave out the border of the picture so
    // that all four exist.
    auto countGaps = [&] {
        int gaps = 0;
        for (int y = 1; y < Size - 1; y++) {
            for (int x = 1; x < Size - 1; x++) {
                bool isEdge = isInside(x, y) && !(isInside(x - 1, y) && isInside(x + 1, y) &&
                                                  isInside(x, y - 1) && isInside(x, y + 1));
                Color color = picture->GetPixel(x, y);
                gaps += isEdge && color.r + color.g + color.b > 1;
            }
        }
        return gaps;
    };
    int number = 0;
    for (const char* name :
         {"c_Wait",        "c_Wait_2",      "c_Idle_1",      "c_Run",         "c_Walk",    "c_EmoteCry",
          "c_EmoteGreat",  "c_SpikeReady",  "c_SpikeHit",    "c_TossHit",     "c_Receive", "c_HReceive",
          "c_LeftReceive", "c_FaceReceive", "c_ReceiveMiss", "c_FootReceive", "c_Block",   "c_Serve",
          "300002",        "ball_out",      "score_1"}) {
        std::shared_ptr<const Clip> clip = Clip::Load(Engine::Get<Media>().GetLengths(), name);
        for (int turned = 0; turned < 360; turned += 80) {
            // The running number spreads the moments over the clips in sevenths: number 9 is drawn
            // at 2/7 of its clip. Five turns for each of 21 names make 105 pictures, and the same
            // number picks the haircut.
            float seconds = clip->Seconds() * float(number % 7) / 7;
            Joints joints = Solve(clip->At(seconds));
            glm::quat turn = glm::angleAxis(glm::radians(float(turned)), glm::vec3(0, 1, 0));
            glm::vec3 hips = joints[int(Bone::Pelvis)].Place;
            // Moves the hips to the origin, at which the view looks, and turns the figure around
            // them. The places and the turns of the joints have to be rotated alike, or the limbs
            // would twist.
            for (Joint& joint : joints) joint = {turn * (joint.Place - hips), turn * joint.Turn};
            view.ToClip = glm::orthoLH_ZO(-1.25f, 1.25f, -1.25f, 1.25f, -9.0f, 9.0f) *
                          glm::lookAtLH(glm::vec3(view.Eye), glm::vec3(0), glm::vec3(0, 1, 0));
            FigureLook look;
            look.HairCut = number++;
            // The counts take in whatever is drawn, so a shadow would change them.
            look.HasShadow = false;
            // Empties the picture, alpha included, as remains of the pose before would be counted
            // with the new one.
            for (int y = 0; y < Size; y++) std::fill_n(picture->Row(y), Size, 0);
            painter.Begin(view);
            DrawFigure(painter, view, {}, {joints}, look, Material());
            painter.End();
            EXPECT_EQ(countParts(), 1) << name << " after " << seconds << " s, turned by " << turned;
            EXPECT_LE(countGaps(), 4) << name << " after " << seconds << " s, turned by " << turned;
        }
    }
}

// Widgets have hardly any room before the camera; a figure that leans towards it there is whole all the same.
TEST_F(Figures, AmongWidgetsNothingOfThemIsCutOff) {
    // Draws the same pose at 40 pixels for each unit and returns the pixels. Only the room before
    // and behind the origin differs between calls, so equal pictures mean that neither plane cut
    // anything off, even with 0.01 on each side.
    auto draw = [](float depth) {
        constexpr int Size = 80;
        auto picture = std::make_shared<Texture>(Size, Size);
        Painter painter(picture);
        View view;
        view.Area = {0, 0, Size, Size};
        view.Eye = {0, 0, -1, 0};
        view.ToClip = glm::orthoLH_ZO(-1.0f, 1.0f, -0.2f, 1.8f, -depth, depth);
        Material material;
        material.SetFloat("_Depth", 0);
        Joints joints = Solve(Clip::Load(Engine::Get<Media>().GetLengths(), "c_EmoteLaugh")->At(0.5f));
        painter.Begin(view);
        DrawFigure(painter, view, {.Queue = 3000}, {joints}, {}, material);
        painter.End();
        return picture->GetBlock(0, 0, Size, Size);
    };
    EXPECT_EQ(draw(0.01f), draw(9));
}

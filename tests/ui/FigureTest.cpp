/*
 * Checks the figures on the court and the effects around them against a handful of table rows
 * written into the fixture. Each test makes a figure or effect, lets the engine run for a known
 * time, and then looks at the object itself or at the start log, which records the clips, effects
 * and sounds that were begun. Time moves only through the engine's frames, so the times in the
 * rows decide what a test can expect after how many frames. The rows, the engine and the log are
 * set up in that order for every test.
 */
#include <gmock/gmock.h>

#include "core/common/Log.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/media/Media.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "engine/world/ParticleEffect.h"
#include "tables/LoadTables.h"
#include "ui/effect/CommonEffect.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/ExtraUnitAnimator.h"
#include "ui/figure/GraphicLevelManager.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

class Figures : public testing::Test {
  protected:
    // Declared before the engine, so the tables are loaded first and cleared last, when the engine
    // is gone. Only "constant" comes from the frozen set; the other tables are these rows. Unit
    // 101 has a left-handed model with a serve clip of its own, and unit 102 a model with eye keys
    // for Receive.
    LoadTables tables{
        {"constant"},
        {{"unit", R"(<Unit ClassId="101" Position="WS" School="1" Type="Normal" ModelIds="1"/>
                                   <Unit ClassId="102" Position="Li" School="1" Type="Normal" ModelIds="2"/>)"},
         {"unitmodel",
          R"(<UnitModel ClassId="1" HandType="Left" HairModel="3" HairTex="5" BodyTex="2" BackNumber="9"><AniData><Ani Type="Serve" AniName="300003"/></AniData></UnitModel>
                                        <UnitModel ClassId="2" BackNumber="4"><AniData/>
                                          <EyeWrap AniType="Receive" InitEyeId="3"><EyeData Time="0.2" EyeId="4"/><EyeData Time="0.4" EyeId="0"/></EyeWrap></UnitModel>)"},
         {"school", R"(<School ClassId="1" HomeBgRgba="FF0000" AwayBgRgba="0000FF"/>
                                   <School ClassId="2" HomeBgRgba="101010" AwayBgRgba="F0F0F0"/>)"},
         {"commonani", R"(<Data AniType="SpikeHit" HitTime="0.1" HitPos="0.14,2.1,0.2"/>
                                        <Data AniType="SpikeHit_L" HitTime="0.1" HitPos="-0.14,2.1,0.2"/>
                                        <Data AniType="Receive" HitTime="0.25" HitPos="0,0.6,0.55"/>)"},
         {"commonanieffect", R"(<CommonAniEffect><Data AniType="Wait_2" EffectId="3"/></CommonAniEffect>)"},
         {"extraunitmodel", R"(<ExtraUnitModel ClassId="1" FileName="referee"/>)"},
         {"effecttext", ""},
         {"effect", R"(<Effect ClassId="1" PackageId="1" FileName="spark" PlaySound="5"/>
                                     <Effect ClassId="2" PackageId="2" FileName="dust" IsLooping="true" PlaySound="5" IsFront="true"/>
                                     <Effect ClassId="3" PackageId="3" FileName="sweat" IsLooping="true"/>
                                     <Effect ClassId="4" PackageId="4" FileName="dust" PlaySound="5" IsOptional="true"/>)"},
         {"sound", R"(<Sound ClassId="5" FileName="hit"/>)"}}};
    Engine engine;
    // A reference into the engine's media, so it has to stand after the engine.
    StartLog& started = Engine::Get<Media>().GetStartLog();

    UnitAnimator& Make(int32_t unitClassId = 101, bool isAway = false, int32_t school = 1) {
        UnitAnimator& figure = *UnitAnimator::MakeNewUnit(unitClassId, school, false, isAway, 0);
        // A frame of no length lets the new figure take part in the engine without moving its time
        // on.
        engine.Frame(0);
        return figure;
    }
};

TEST_F(Figures, AnActionEndsInWaitingAndTells) {
    UnitAnimator& figure = Make();
    std::string told;
    figure.SetWaitAction([&] { told += "wait "; });
    figure.SetServeFinishedAction([&] { told += "served "; });
    EXPECT_TRUE(figure.IsWaiting());

    figure.PlayAni(UnitAniType::Serve);
    EXPECT_FALSE(figure.IsWaiting());
    EXPECT_EQ(figure.LastPlayAni(), UnitAniType::Serve);
    // 2.5 seconds, enough for the serve to end. The text told then shows the order: first the
    // serve is reported, then the waiting.
    engine.Frames(25, 0.1f);
    EXPECT_TRUE(figure.IsWaiting());
    EXPECT_EQ(figure.LastPlayAni(), UnitAniType::Wait);
    EXPECT_EQ(told, "served wait ");

    // Running does not fall back into waiting by itself, so nothing more is told until Wait is
    // played.
    figure.PlayAni(UnitAniType::Run);
    engine.Frames(25, 0.1f);
    EXPECT_FALSE(figure.IsWaiting()) << "running goes on";
    figure.PlayAni(UnitAniType::Wait);
    engine.Frame(0.1f);
    EXPECT_TRUE(figure.IsWaiting());
    EXPECT_EQ(told, "served wait wait ");
}

TEST_F(Figures, UnitsHitWithTheirOwnHandAndClips) {
    UnitAnimator& figure = Make();
    figure.PlayAni(UnitAniType::SpikeHit);
    figure.PlayAni(UnitAniType::Serve);
    figure.SetCustomAni(UnitAniType::Serve, "300002");
    figure.PlayAni(UnitAniType::Serve);
    figure.ResetCustomAni(UnitAniType::Serve);
    figure.PlayAni(UnitAniType::Serve);
    std::vector<std::string> clips;
    for (const auto& entry : started.Entries()) clips.push_back(entry.Name);
    // The left-handed model gets the _L clip, and its serve is the 300003 of its row until a
    // custom clip replaces it; the reset brings that back. The match is exact, so an additional
    // start of any kind would fail it.
    EXPECT_THAT(clips, testing::ElementsAre("c_SpikeHit_L", "300003", "300002", "300003"));

    figure.PlayAni(UnitAniType::SpikeHit);
    // After 0.1, the HitTime of the SpikeHit_L row, the hand must be within 0.03 of that row's
    // HitPos.
    engine.Frame(0.1f);
    EXPECT_LT(glm::distance(figure.GetBone("Bip001 L Hand")->Position(), glm::vec3(-0.14f, 2.1f, 0.2f)),
              0.03f)
        << "the hand is at the ball";
}

TEST_F(Figures, WearTheColoursOfTheirSchool) {
    const FigureLook& home = Make().SkinnedMeshRenderer()->Look;
    const FigureLook& away = Make(101, true).SkinnedMeshRenderer()->Look;
    const FigureLook& libero = Make(102).SkinnedMeshRenderer()->Look;
    // School 1 has FF0000 at home and 0000FF away, which are these two colours.
    EXPECT_EQ(home.Shirt, Color(1, 0, 0));
    EXPECT_EQ(away.Shirt, Color(0, 0, 1));
    EXPECT_NE(libero.Shirt, home.Shirt);
    EXPECT_EQ(home.Hair, away.Hair) << "the same person";
    EXPECT_EQ(home.HairCut, away.HairCut);
    EXPECT_TRUE(home.Hair != libero.Hair && home.HairCut != libero.HairCut && home.Skin != libero.Skin);
    // The numbers are texts, so 9 and 4 join to "94" instead of adding up.
    EXPECT_EQ(home.Number + libero.Number, "94");
}

TEST_F(Figures, TheVisitorsLiberoLooksLikeNobodyAtHome) {
    constexpr int32_t other = 101, libero = 102, schools[] = {1, 2};  // one of them dark
    auto shirt = [&](int32_t unit, bool isAway, int32_t school) {
        return Make(unit, isAway, school).SkinnedMeshRenderer()->Look.Shirt;
    };
    for (int32_t home : schools) {
        EXPECT_NE(shirt(libero, false, home), shirt(other, false, home));
        // Includes a school against itself, so all four pairings are tried. The visiting libero
        // must differ from both shirts of the home team.
        for (int32_t away : schools) {
            EXPECT_NE(shirt(libero, true, away), shirt(other, false, home));
            EXPECT_NE(shirt(libero, true, away), shirt(libero, false, home));
        }
    }
}

TEST_F(Figures, EyesFollowTheAnimation) {
    UnitAnimator& figure = Make(102);
    // A reference, so each check below reads the face as it is at that moment.
    const int& face = figure.SkinnedMeshRenderer()->Look.Face;
    figure.PlayAni(UnitAniType::Receive);
    // InitEyeId applies at once, before any frame; the key at 0.2 then brings eye 4, which is
    // there after 0.25.
    EXPECT_EQ(face, 3);
    engine.Frame(0.25f);
    EXPECT_EQ(face, 4);
    // Block has no eye keys here, so those of Receive run on: after 0.5 in all, the key at 0.4 has
    // set eye 0.
    figure.PlayAni(UnitAniType::Block);
    EXPECT_EQ(face, 4) << "what does not loop goes on to its end";
    engine.Frame(0.25f);
    EXPECT_EQ(face, 0);

    // Receive would begin with eye 3 again, but under the lock the face stays at 0.
    figure.eyeLock = true;
    figure.PlayAni(UnitAniType::Receive);
    EXPECT_EQ(face, 0);
}

TEST_F(Figures, TheTiredWaitBent) {
    UnitAnimator& figure = Make();
    figure.PlayAni(UnitAniType::Wait);
    // 49 is just below the limit and 50 just on it. Below it the wait becomes Wait_2, whose row in
    // commonanieffect adds effect 3, the sweat; at 50 the effect stops without a new clip being
    // played.
    figure.SetHealth(49, true);
    figure.PlayAni(UnitAniType::Wait);
    engine.Frame(0.1f);
    EXPECT_EQ(started.Count(StartKind::Move, "c_Wait_2"), 1);
    EXPECT_EQ(started.Count(StartKind::Effect, "sweat"), 1);
    EXPECT_TRUE(figure.GetObject()->GetComponentInChildren<CommonEffect>()->IsPlaying());
    figure.SetHealth(50);
    EXPECT_FALSE(figure.GetObject()->GetComponentInChildren<CommonEffect>(true)->IsPlaying());
}

TEST_F(Figures, RefereesHaveTheirSignals) {
    Animator* main = ExtraUnitAnimator::MakeRefereeUnitAnimator(1, true);
    // The idle clip differs between the main and the second referee, while ball_out carries no
    // such ending.
    EXPECT_EQ(main->ClipOf("idle") + main->ClipOf("ball_out"), "idle_mainball_out");
    EXPECT_EQ(ExtraUnitAnimator::MakeRefereeUnitAnimator(1, false)->ClipOf("idle"), "idle_sub");
}

TEST_F(Figures, EffectsAreUsedAgainWhenTheyHaveEnded) {
    VyrEffectManager::PlayEffect(1, {1, 0, 2}, {0, 90, 0});
    engine.Frame(0.33f);  // both are to be heard
    VyrEffectManager::PlayEffect(1, {3, 0, 4});
    // Both earlier effects are still running, so a third has to be made. Asking for it starts no
    // sound: the count stays at 2.
    ParticleEffect* third = VyrEffectManager::GetEffect(1);
    const std::vector<Object*>& effects = VyrEffectManager::GetInstance()->GetObject()->Children();
    ASSERT_EQ(effects.size(), 3u);
    EXPECT_EQ(effects[0]->Position(), glm::vec3(1, 0, 2));
    EXPECT_EQ(started.Count(StartKind::Sound, "hit"), 2);
    // After another 1.2 seconds the effects are over, so the next request takes one from the pool
    // and adds no child.
    engine.Frames(12, 0.1f);
    EXPECT_NE(VyrEffectManager::GetEffect(1), third) << "the first one is free again";
    EXPECT_EQ(effects.size(), 3u);

    // Neither 0 nor an unknown id may add an effect; the unknown one is reported in the log.
    VyrEffectManager::PlayEffect(0, {});
    VyrEffectManager::PlayEffect(77, {});
    EXPECT_EQ(effects.size(), 3u);
    EXPECT_TRUE(Log::Contains("There is no effect 77"));

    // Effect 4 is optional, so on the poorest level it is not made, but its sound still starts.
    GraphicLevelManager::SetLevel(GraphicLevel::Poor);
    VyrEffectManager::PlayEffect(4, {});
    EXPECT_EQ(effects.size(), 3u);
    EXPECT_EQ(started.Count(StartKind::Sound, "hit"), 3) << "it is heard, though not seen";
}

TEST_F(Figures, AnEffectFollowsABoneUntilThatGoes) {
    UnitAnimator& figure = Make();
    VyrEffectManager::PlayBoneEffect(2, figure.PelvisTran());
    // The effect is a child of the manager and not of the figure, so this reference still holds
    // after the figure is destroyed.
    Object& effect = *VyrEffectManager::GetInstance()->GetObject()->GetChild(0);
    figure.GetObject()->SetPosition({5, 0, 0});
    // Effect 2 loops, so after 3 seconds it is still active, and at the figure's new place. The
    // tolerance leaves room for the pelvis, which need not be exactly above the figure's origin.
    engine.Frames(30, 0.1f);
    EXPECT_NEAR(effect.Position().x, 5, 0.3f);
    EXPECT_TRUE(effect.IsActive());
    figure.GetObject()->Destroy();
    engine.Frame(0.1f);
    EXPECT_FALSE(effect.IsActive());
}

TEST_F(Figures, AnEffectOfAPlaceHidesItselfWhenItIsOver) {
    auto& effect = *Object::Create("effect")->AddComponent<CommonEffect>();
    Sound& sound = Engine::Get<Media>().GetSound();
    // Init alone leaves the object hidden; Play shows it, and a one-time effect hides it again
    // within these 1.2 seconds.
    effect.Init(1);
    EXPECT_FALSE(effect.IsActive());
    effect.Play();
    EXPECT_TRUE(effect.IsPlaying() && effect.IsActive());
    engine.Frames(12, 0.1f);
    EXPECT_FALSE(effect.IsPlaying() || effect.IsActive());

    // The same component now takes a looping effect, which must outlast 3 seconds. Its sound goes
    // on with it until Hide ends both.
    effect.Init(2);
    effect.Play();
    engine.Frames(30, 0.1f);
    EXPECT_TRUE(effect.IsPlaying());
    EXPECT_TRUE(sound.IsAnyPlaying(SoundChannel::Effect)) << "it loops with its effect";
    effect.Hide();
    EXPECT_FALSE(sound.IsAnyPlaying(SoundChannel::Effect));
}

}  // namespace vyr

/*
 * Sets living figures and effects into widgets and checks where they are drawn, how they move and
 * which pose and rim they take. The fixture makes one figure below place, and most tests give it
 * the first unit of the table before looking at its animator or material. Drawing order is read
 * from the display's list of drawn parts, and movement from the media start log or from the clip
 * of the current animator state. All of it needs frames to pass, because figures, effects and the
 * draw list follow the engine's time.
 */
#include <gmock/gmock.h>

#include "LeagueTables.h"
#include "data/enums/UIEffect.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/draw/Display.h"
#include "engine/draw/Drawings.h"
#include "engine/input/TouchBox.h"
#include "engine/media/Media.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"
#include "engine/world/ParticleEffect.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/GradeGround.h"
#include "ui/figure/UnitAnimator.h"
#include "ui/icon/CommonUnitObj.h"

namespace vyr {

class LiveFigures : public LeagueTables {
  protected:
    Object* place = Object::Create("place");
    CommonUnitAnimator* figure = MakeInstance(GetTemplate<CommonUnitAnimator>(), place);
    int32_t unitId = InfoManager::UnitInfos().begin()->first;

    // The height of 300 gives the numbers used below: centred on 0, the widget reaches from -150
    // at the feet to 150 at the top.
    LiveFigures() { figure->widget->SetSize(200, 300); }

    // The paths keep the order of drawing, so a part that comes later in the list lies over the
    // earlier ones.
    std::vector<std::string> Drawn() {
        std::vector<std::string> paths;
        for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) paths.push_back(part.Subject);
        return paths;
    }
};

TEST_F(LiveFigures, StandsInItsWidgetBetweenItsNeighbours) {
    Sprite* below = Object::Create("below", place)->AddComponent<Sprite>();
    Sprite* above = Object::Create("above", place)->AddComponent<Sprite>();
    below->SetDepth(-1), above->SetDepth(1);
    below->SetName("kit/row"), above->SetName("kit/row");
    figure->SetUnit(unitId, 0, 0);
    engine.Frames(3);
    Figure& mesh = *figure->UnitAnimator()->SkinnedMeshRenderer();
    glm::vec3 feet = figure->UnitAnimator()->GetObject()->Position();
    EXPECT_NEAR(feet.y, -150, 1);
    float head = figure->UnitAnimator()->GetBone("Bip001 Head")->Position().y;
    // The head has to be well up in the upper half but still inside the widget, whose upper edge
    // is at 150.
    EXPECT_GT(head, 50);
    EXPECT_LT(head, 150);

    std::vector<std::string> drawn = Drawn();
    // Gives the place in the drawing order, or the length of the list if no path ends that way.
    auto indexOf = [&](const std::string& end) {
        return std::ranges::find_if(drawn, [&](const std::string& path) { return path.ends_with(end); }) -
               drawn.begin();
    };
    EXPECT_LT(indexOf("below"), indexOf("Mesh"));
    EXPECT_LT(indexOf("Mesh"), indexOf("above"));

    place->GetComponentInParents<Panel>()->SetAlpha(0.5f);
    figure->SetAlpha(0.5f);
    figure->SetGrey(true);
    // Passes on alpha and grey without any time going by. The alpha of the panel and of the figure
    // multiply, 0.5 * 0.5 = 0.25.
    engine.Frame(0);
    EXPECT_FLOAT_EQ(mesh.SharedMaterial()->GetFloat("_Alpha"), 0.25f);
    EXPECT_EQ(mesh.SharedMaterial()->GetFloat("_Grayscale"), 1);
}

TEST_F(LiveFigures, MovesNowAndThenUnlessToldToStandStill) {
    figure->SetUnit(unitId, 0, 0);
    StartLog& started = Engine::Get<Media>().GetStartLog();
    auto emotes = [&] {
        int count = 0;
        for (const char* clip : {"c_EmoteNice", "c_EmoteGreat", "c_EmoteFighting", "c_EmoteLaugh"})
            count += started.Count(StartKind::Move, clip);
        return count;
    };
    figure->isRandomAni = false;
    // Twenty seconds must go by without one emote. The log counts from its start, so this 0 is
    // also what the later count builds on.
    engine.Frames(200, 0.1f);
    EXPECT_EQ(emotes(), 0);
    figure->isRandomAni = true;
    engine.Frames(400, 0.1f);
    EXPECT_GE(emotes(), 2);
}

TEST_F(LiveFigures, WhoActsDoesSoAgainAfterEveryOtherMoveWithTheSameFace) {
    figure->SetUnit(unitId, 0, 0);
    figure->Cheer(1);
    UnitAnimator& unit = *figure->UnitAnimator();
    auto face = [&] { return Mood(unit.SkinnedMeshRenderer()->Look.Face); };
    auto clip = [&] { return unit.Animator()->ClipOf(unit.Animator()->State()); };
    // Twenty seconds in which a figure without a task would be free to emote, whereas one that
    // cheers has to keep its clip and its face.
    engine.Frames(200, 0.1f);  // nothing else now and then
    EXPECT_EQ(clip(), "win_2");
    EXPECT_EQ(face(), Mood::Glad);
    unit.PlayAni(UnitAniType::EmoteCry);
    engine.Frames(3);
    EXPECT_EQ(clip(), "c_EmoteCry");
    // Letting go of the figure must lead back to the cheer and not to plain standing.
    figure->Hold(true);  // for a show, and free again
    figure->Hold(false);
    engine.Frames(200, 0.1f);
    EXPECT_EQ(clip(), "win_2");
    EXPECT_EQ(face(), Mood::Glad);
}

TEST_F(LiveFigures, InASquadTheirPoseTellsTheirForm) {
    CommonUnitObj* member = MakeInstance(GetTemplate<CommonUnitObj>(), place);
    member->unitAnimator->SetUnit(unitId, 0, 0);
    UnitAnimator& unit = *member->unitAnimator->UnitAnimator();
    auto rim = [&] { return unit.Material().GetColor("_OutLineColor"); };
    // Condition picks the number of the pose, but below a health of 50 it drops to 0: condition 4
    // at 49 gives squad_0, while condition 2 at exactly 50 keeps its 2. Only condition 4 with
    // enough health has a rim, in either line.
    const struct {
        int32_t Condition, Health;
        bool IsInBackLine;
        const char* Pose;
        bool IsTop;
    } cases[] = {{4, 100, false, "squad_4", true},
                 {4, 49, false, "squad_0", false},
                 {2, 50, true, "squad_back_2", false},
                 {4, 80, true, "squad_back_4", true}};
    for (const auto& a : cases) {
        SCOPED_TRACE(a.Pose);
        // A plain field that changes nothing by itself, so it is set before the two setters, after
        // which the pose is read.
        member->IsInBackLine = a.IsInBackLine;
        member->SetHealth(a.Health);
        member->SetCondition(a.Condition);
        EXPECT_EQ(unit.Animator()->ClipOf(unit.Animator()->State()), a.Pose);
        // Clearing a chosen outline must give back the rim that belongs to the form. In the first
        // and last case it is visible again, in the other two it is gone.
        member->SetOutLine({0, 1, 1}, 10);  // chosen, and no longer
        member->ClearOutLine();
        EXPECT_EQ(rim().a > 0, a.IsTop);
    }
}

TEST_F(LiveFigures, EachGradeHasItsGround) {
    // Runs over the whole enum, so a new grade without its two drawings fails here.
    for (UnitType grade : EnumMembers<UnitType>()) {
        EXPECT_TRUE(Engine::Get<Drawings>().Find(GradeGround::Below(grade))) << EnumName(grade);
        EXPECT_TRUE(Engine::Get<Drawings>().Find(GradeGround::Behind(grade))) << EnumName(grade);
    }
}

TEST_F(LiveFigures, AnEffectBeginsAgainWithWhatItBelongsTo) {
    Sprite* button = Object::Create("button", place)->AddComponent<Sprite>();
    button->SetName("kit/button:sun");
    CommonEffect* glow = CommonEffect::Make(button->GetObject(), 90173);
    glow->Play();
    engine.Frames(3);
    EXPECT_TRUE(glow->IsPlaying());
    button->Off();
    engine.Frames(3);
    // Play is not called a second time: the effect has to start again by itself when its button
    // comes back.
    button->On();
    engine.Frames(3);
    EXPECT_TRUE(glow->IsPlaying());
    // Playing alone is not enough, the effect must also be among the parts that are drawn.
    EXPECT_THAT(Drawn(), testing::Contains(testing::EndsWith("90173")));
}

TEST_F(LiveFigures, WhatHappensOnceLiesOverItsWholeScreenAndBelowPopups) {
    auto add = [&](const char* name) {
        Object* object = Object::Create(name, place);
        object->AddComponent<Panel>();
        Object::Create("card", object)->AddComponent<Sprite>()->SetName("kit/panel");
        return object;
    };
    Object* list = add("list");
    add("neighbour");
    Object* popup = add("popup");
    popup->GetComponent<Panel>()->SetDepth(10);
    // A region this small would cut off an effect that kept to its own panel. A one-time effect
    // must instead come after the neighbour, which was added later, and still before the popup at
    // depth 10.
    list->GetComponent<Panel>()->SetClipRegion({0, 0}, {20, 20});
    CommonEffect* reward = CommonEffect::Make(list->GetChild(0), UIEffect::UIStageClearItem);
    reward->Play();
    engine.Frames(3);
    std::vector<std::string> drawn = Drawn();
    auto placeOf = [&](const std::string& end) {
        return std::ranges::find_if(drawn, [&](const std::string& path) { return path.ends_with(end); }) -
               drawn.begin();
    };
    EXPECT_LT(placeOf("neighbour/card"), placeOf("/90087"));
    EXPECT_LT(placeOf("/90087"), placeOf("popup/card"));
    // Moves the card by 100, well outside the region of 20 by 20, so the effect has to vanish with
    // it.
    list->GetChild(0)->SetLocalPosition({100, 0, 0});
    engine.Frames(3);
    EXPECT_EQ(reward->Effect()->Alpha, 0) << "its card has been scrolled away";
}

}  // namespace vyr
